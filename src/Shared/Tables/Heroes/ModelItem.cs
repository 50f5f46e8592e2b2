/*
 * Describes a game mode by its texts, type, time and head count, as plain data that GameTables
 * serves by mID.
 */
using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Game modes.</summary>
[Table("Model", nameof(mID))]
[ProtoContract]
public sealed class ModelItem
{
    /// <summary>
    /// Single-column key, so Index keeps 0 and negative ids too; only combined keys drop them.
    /// </summary>
    [ProtoMember(1)] public int mID { get; set; }
    [ProtoMember(2)] public int mLocModelNameID { get; set; }
    [ProtoMember(3)] public int mLocModelDesID { get; set; }
    [ProtoMember(4), DefaultValue("")] public string mModelColorBg { get; set; } = "";
    /// <summary>
    /// Text held in the row itself, beside the numeric mLocModelNameID.
    /// </summary>
    [ProtoMember(5), DefaultValue("")] public string mLocModelName { get; set; } = "";
    [ProtoMember(6), DefaultValue("")] public string mLocModelDes { get; set; } = "";
    [ProtoMember(7), DefaultValue("")] public string mModelType { get; set; } = "";
    [ProtoMember(8)] public int mModelTime { get; set; }
    [ProtoMember(9)] public int mModelTotalPeople { get; set; }
    [ProtoMember(10)] public int mModelReLiveTime { get; set; }
    [ProtoMember(11), DefaultValue("")] public string mModelNote { get; set; } = "";
}

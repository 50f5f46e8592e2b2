using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Chat expressions.</summary>
[Table("ChatExpression")]
[ProtoContract]
public sealed class ChatExpressionItem
{
    /// <summary>Text put into the chat input when the expression is picked.</summary>
    [ProtoMember(1), DefaultValue("")] public string mExpressionID { get; set; } = "";
    /// <summary>Sprite name of the expression.</summary>
    [ProtoMember(2), DefaultValue("")] public string mExpressionIcon { get; set; } = "";
}

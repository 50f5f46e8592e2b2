using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Texts of one language. There is one such table a language, named by LocalizationItem.mLanguage.</summary>
[Table("Language", nameof(mID))]
[ProtoContract]
public sealed class LanguageItem
{
    [ProtoMember(1)] public int mID { get; set; }
    [ProtoMember(2), DefaultValue("")] public string mValue { get; set; } = "";
}

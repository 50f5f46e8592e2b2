using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>The languages.</summary>
[Table("Localization", nameof(mID))]
[ProtoContract]
public sealed class LocalizationItem
{
    /// <summary>Language id; key; the stored preference "LanguageType" holds one of these ids.</summary>
    [ProtoMember(1)] public int mID { get; set; }
    /// <summary>Name of the language's table of texts.</summary>
    [ProtoMember(2), DefaultValue("")] public string mLanguage { get; set; } = "";
    /// <summary>Name of the language as shown in the language lists.</summary>
    [ProtoMember(3), DefaultValue("")] public string mLanguageDes { get; set; } = "";
}

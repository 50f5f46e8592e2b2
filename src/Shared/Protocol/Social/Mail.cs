using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_MAIL_LIST_CS : Extensible;

[ProtoContract]
public sealed class CMD_MAIL_LIST_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public List<MailUnit> mailList { get; } = [];
}

[ProtoContract]
public sealed class CMD_MAIL_DELETE_CS : Extensible
{
    [ProtoMember(1)] public List<string> mailList { get; } = [];
}

[ProtoContract]
public sealed class CMD_MAIL_DELETE_SC : Extensible
{
    [ProtoMember(1)] public List<string> mailList { get; } = [];
}

[ProtoContract]
public sealed class CMD_MAIL_GET_ATTACHMENT_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strMailUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_MAIL_GET_ATTACHMENT_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2, IsRequired = true)] public string strMailUUID { get; set; } = "";
    [ProtoMember(3)] public List<AwardUnit> szAwardList { get; } = [];
}

[ProtoContract]
public sealed class CMD_MAIL_READ_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strMailUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_MAIL_READ_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_MAIL_RED_NOTICE_CS : Extensible;

[ProtoContract]
public sealed class CMD_MAIL_RED_NOTICE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public bool bNeedNotice { get; set; }
}

[ProtoContract]
public sealed class MailUnit : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strMailUUID { get; set; } = "";
    /// <summary>Row of the mail table; for 1000 the parameters carry title and text.</summary>
    [ProtoMember(2, IsRequired = true)] public int iMailId { get; set; }
    [ProtoMember(3, IsRequired = true)] public bool bHaveRead { get; set; }
    /// <summary>Seconds since 1970. What a clock that was ahead has left here harms nobody, and one that is years behind must not make letters old.</summary>
    [ProtoMember(4, IsRequired = true)] public long iSendSec { get; set; }
    [ProtoMember(5)] public List<mailParam> paramList { get; } = [];
    /// <summary>Seconds until the mail expires.</summary>
    [ProtoMember(6, IsRequired = true)] public int iRemaindSec { get; set; }
    [ProtoMember(7)] public List<AwardUnit> szAttachment { get; } = [];
}

[ProtoContract]
public sealed class mailParam : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iKey { get; set; }
    [ProtoMember(2, IsRequired = true)] public string strVal { get; set; } = "";
}

public enum enParamKey
{
    enParamKey_AttachMent = 1,
    enParamKey_Link = 2,
}

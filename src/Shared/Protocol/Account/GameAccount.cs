/*
 * Describes who a player is to the login: his UUID, the type of his account and the proof from an
 * outside login service. GameAccount holds one nullable record for each service, and iAccountType
 * tells the reader which to look at. The same message serves the segment query and the binding
 * messages, so the login data can travel with those too. A new service needs an enum number, a
 * record class and a field with an unused tag.
 */
using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Protocol;

/// <summary>A player as the login knows him. What an outside login service handed out is kept in one record per service.</summary>
[ProtoContract]
public sealed class GameAccount : Extensible
{
    /// <summary>Empty before the first login.</summary>
    [ProtoMember(1), DefaultValue("")] public string strUUID { get; set; } = "";
    /// <summary>
    /// Serves two account types, WX and QQ, so the record alone doesn't tell which of them it is;
    /// iAccountType does.
    /// </summary>
    [ProtoMember(2)] public AccountMsSDK? qqwxAccount { get; set; }
    /// <summary>Says which of the records below is set; none for a guest.</summary>
    [ProtoMember(3)] public enAccountType iAccountType { get; set; }
    /// <summary>
    /// From here on the tag is the account type plus 1: GOOGLE is type 3 and tag 4, CUSTOM is type
    /// 9 and tag 10. Don't use one number for the other.
    /// </summary>
    [ProtoMember(4)] public AccountGoogle? googleAccount { get; set; }
    [ProtoMember(5)] public AccountGameCenter? gameCenterAccount { get; set; }
    [ProtoMember(6)] public AccountChannelSix? channelSixAccount { get; set; }
    [ProtoMember(7)] public AccountUC? ucAccount { get; set; }
    [ProtoMember(8)] public AccountMI? miAccount { get; set; }
    [ProtoMember(9)] public AccountOppo? oppoAccount { get; set; }
    [ProtoMember(10)] public AccountCustom? customAccount { get; set; }
}

public enum enAccountType
{
    /// <summary>
    /// As 0 this is also what a new GameAccount starts with and what a reader gets when the field
    /// is missing, so an account without a type counts as a guest.
    /// </summary>
    enAccountType_Guest = 0,
    enAccountType_WX = 1,
    enAccountType_QQ = 2,
    enAccountType_GOOGLE = 3,
    enAccountType_GAMECENTER = 4,
    enAccountType_CHANNELSIX = 5,
    enAccountType_UC = 6,
    enAccountType_MI = 7,
    enAccountType_OPPO = 8,
    enAccountType_CUSTOM = 9,
}

/// <summary>The login of the platform that sells this build.</summary>
[Secret]
[ProtoContract]
public sealed class AccountCustom : Extensible
{
    /// <summary>Kind of login on that platform.</summary>
    [ProtoMember(1, IsRequired = true)] public string channelKey { get; set; } = "";
    /// <summary>
    /// Required like the other two fields here, so all three are written whatever they hold.
    /// </summary>
    [ProtoMember(2, IsRequired = true)] public string userSid { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public string userToken { get; set; } = "";
}

[Secret]
[ProtoContract]
public sealed class AccountGameCenter : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strPlayerID { get; set; } = "";
    /// <summary>
    /// Optional, unlike the player id: a record may come without a token, and the initialiser then
    /// keeps the string from being null.
    /// </summary>
    [ProtoMember(2), DefaultValue("")] public string strAccessToken { get; set; } = "";
}

[Secret]
[ProtoContract]
public sealed class AccountGoogle : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strID { get; set; } = "";
    [ProtoMember(2), DefaultValue("")] public string strIDToken { get; set; } = "";
}

[Secret]
[ProtoContract]
public sealed class AccountMI : Extensible
{
    /// <summary>
    /// Belongs to the outside login. The player's own UUID is the field of the same name in
    /// GameAccount.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public string strUUID { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public string strSession { get; set; } = "";
}

[Secret]
[ProtoContract]
public sealed class AccountMsSDK : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strOpenID { get; set; } = "";
    [ProtoMember(2), DefaultValue("")] public string strAccessToken { get; set; } = "";
}

[Secret]
[ProtoContract]
public sealed class AccountOppo : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string ssoid { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public string strToken { get; set; } = "";
}

[Secret]
[ProtoContract]
public sealed class AccountUC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string sid { get; set; } = "";
}

[Secret]
[ProtoContract]
public sealed class AccountChannelSix : Extensible
{
    /// <summary>
    /// Neither field is required here, so a record with nothing set is sent as an empty message. It
    /// still arrives as an object and not as null, so a null check on channelSixAccount doesn't
    /// prove that there is a token.
    /// </summary>
    [ProtoMember(1), DefaultValue("")] public string strToken { get; set; } = "";
    [ProtoMember(2), DefaultValue("")] public string strUDID { get; set; } = "";
}

using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

public readonly record struct EventArgs_Social(CMD_QUERY_FOLLOW_SC mQueryFollowRes);

/// <summary>A profile has arrived. Without one, neither a reply that can be read nor a record comes with it.</summary>
public readonly record struct EventArgs_PlayerInfoRefreshInfo(
    CMD_QUERY_PLAYERINFO_SC? mPlayerInfoRes,
    PlayInfoData? mPlayerInfo,
    int isSuccess);

public readonly record struct EventArgs_ChatAdd(ChatItemData data, enChatTab enChatChannelType);

public readonly record struct EventArgs_ChatRed(bool bIsAddRedNum);

public readonly record struct EventArgs_Mail_Open(CMD_MAIL_LIST_SC data);

/// <param name="awards">What has come with the answer: nothing when it was taken before.</param>
public readonly record struct EventArgs_Mail_GetAttachment(string uuid, List<AwardUnit> awards);

public readonly record struct EventArgs_Mail_Delete(CMD_MAIL_DELETE_SC data);

public readonly record struct EventArgs_Mail_RedNotice(bool b);

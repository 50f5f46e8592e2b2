using Pimm.Shared.Protocol;

namespace Pimm.Game.Core;

public readonly record struct EventArgs_Social(CMD_QUERY_FOLLOW_SC mQueryFollowRes);

public readonly record struct EventArgs_ChatRed(bool bIsAddRedNum);

public readonly record struct EventArgs_Mail_Open(CMD_MAIL_LIST_SC data);

public readonly record struct EventArgs_Mail_GetAttachment(string uuid);

public readonly record struct EventArgs_Mail_Delete(CMD_MAIL_DELETE_SC data);

public readonly record struct EventArgs_Mail_RedNotice(bool b);

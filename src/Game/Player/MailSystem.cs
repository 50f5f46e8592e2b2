using Pimm.Core.Events;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <summary>The player's mail, handed on to whoever shows it.</summary>
public sealed class MailSystem : DataSubSystem
{
    protected override void OnRecvPackage(SCMessage msg)
    {
        switch (msg.iCmd)
        {
            case GAMECMD.CMD_MAIL_LIST when msg.scMailList is { iResult: 0 } mails:
                Fire(GlobalEventDef.EVENT_MAIL_OPEN, new EventArgs_Mail_Open(mails));
                break;

            case GAMECMD.CMD_MAIL_GET_ATTACHMENT when msg.scMailGetAttachment is { iResult: 0 } attachment:
                Fire(GlobalEventDef.EVENT_MAIL_GETATTACHMENT, new EventArgs_Mail_GetAttachment(attachment.strMailUUID, attachment.szAwardList));
                break;

            case GAMECMD.CMD_MAIL_DELETE when msg.scMailDelete is { } deleted:
                Fire(GlobalEventDef.EVENT_MAIL_DELETE, new EventArgs_Mail_Delete(deleted));
                break;

            case GAMECMD.CMD_MAIL_RED_NOTICE when msg.scMailNotice is { } notice:
                Fire(GlobalEventDef.EVENT_MAIL_REDPOINT, new EventArgs_Mail_RedNotice(notice.bNeedNotice));
                break;
        }
    }
}

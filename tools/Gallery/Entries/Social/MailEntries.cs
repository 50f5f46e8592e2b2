using Pimm.Game.Screens.Social;

namespace Pimm.Gallery.Entries;

internal sealed class MailNewEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(12);
        var list = new CMD_MAIL_LIST_SC();
        list.mailList.AddRange(
        [
            Letter(1, false, (1, 1, 500), (1, 2, 20), (2, 2001, 3), (3, 13, 1), (7, 201, 2), (2, 3001, 1)),
            Letter(13, true, (2, 1103, 2)),
            Letter(11, false),
            Letter(5, true),
            Letter(99, true),
            Letter(7777, true),
            Letter(2, true),
        ]);
        list.mailList[2].paramList.Add(new() { strVal = "12" });
        list.mailList[4].paramList.Add(new() { strVal = "Rosie#tea" });
        shown.Get<MailMainScript>()!.Open(list);
    }

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) => [("None", () => shown.Get<MailMainScript>()!.Open(new()))];

    private static MailUnit Letter(int id, bool isRead, params (int Type, int Id, int Count)[] gifts)
    {
        var letter = new MailUnit { strMailUUID = $"{id}", iMailId = id, bHaveRead = isRead, iSendSec = 1_790_000_000 - id, iRemaindSec = 1_000_000 };
        letter.szAttachment.AddRange(gifts.Select(gift => new AwardUnit { iType = (enAwardType)gift.Type, iId = gift.Id, iVal = gift.Count }));
        return letter;
    }
}

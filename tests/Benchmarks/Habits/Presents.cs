using Pimm.Game.Player;

namespace Pimm.Benchmarks.Habits;

/// <summary>What there is for being here: for signing in, the first seven days, the gifts of the day, letters and free chests.</summary>
internal sealed class Presents(PlayedGame game) : Habit(game, "presents")
{
    private const int FreeChest = 25, OfToken = 1004, ForFirstPurchase = 1005, FirstDays = 7, DoorOfGifts = 22;

    /// <summary>Those that lie in the bag until they are opened.</summary>
    private static readonly int[] Chests = [1101, 1102, 1103];

    protected override void Do()
    {
        Game.Ask(1, new CSMessage { iCmd = GAMECMD.CMD_SIGNIN_GETAWARD });
        for (var day = 1; day <= FirstDays; day++)
        {
            Game.Ask(0.5f, new CSMessage { iCmd = GAMECMD.CMD_SEVEN_DAYAWARD_GETAWARD, csSevenDayAwardGet = new() { iGetAwardDay = day } });
        }

        Game.Buy(FreeChest);
        Game.Buy(OfToken);
        Game.Buy(ForFirstPurchase);
        foreach (var gift in PlayedGame.Profile.mEveryDayGiftShop.ToList())
        {
            if (PlayedGame.Profile.IsGiftWaiting && PlayedGame.IsOpen(DoorOfGifts))
            {
                Game.Buy(gift.iProductID);
            }
        }

        foreach (var letter in Game.Ask(1, new CSMessage { iCmd = GAMECMD.CMD_MAIL_LIST })?.scMailList?.mailList
            .Where(letter => letter.szAttachment.Count > 0) ?? [])
        {
            Game.Ask(1, new CSMessage { iCmd = GAMECMD.CMD_MAIL_GET_ATTACHMENT, csMailGetAttachment = new() { strMailUUID = letter.strMailUUID } });
        }

        foreach (var chest in Chests)
        {
            for (var left = Holdings.Of(chest); left > 0; left--)
            {
                // The game itself asks for what is inside.
                Game.Ask(0, new CSMessage
                {
                    iCmd = GAMECMD.CMD_ITEMBAG,
                    csItemBag = new() { iItemID = chest, iItemCount = 1, iAction = enITEMBAGType.enITEMBAGType_Use },
                });
                Game.WaitFor(() => Holdings.Of(chest) < left);
            }
        }
    }
}

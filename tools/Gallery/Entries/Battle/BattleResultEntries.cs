using Pimm.Core;
using Pimm.Game.Hud;

namespace Pimm.Gallery.Entries;

/// <summary>A battle that has ended, with what it has brought.</summary>
internal abstract class BattleResultEntry(enGameResule result) : GalleryEntry
{
    public override string Template => "DraskResult";

    public override void Fill(SceneObject shown) => shown.Get<PimmBattleResultScript>()!.Open(new Pimm_Battle_ResultData(
        result == enGameResule.enGameResule_Win ? UIResultTip.UIResultTip_Win : UIResultTip.UIResultTip_Loss, Finish()));

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown)
    {
        yield return ("New level", () =>
            shown.Get<PimmBattleResultScript>()!.Open(new Pimm_Battle_ResultData(UIResultTip.UIResultTip_Up, oldLevel: 1, newLevel: 2)));
        yield return ("Only room", () =>
            shown.Get<PimmBattleResultScript>()!.Open(new Pimm_Battle_ResultData(UIResultTip.UIResultTip_Up, oldLevel: 17, newLevel: 18)));
    }

    protected virtual CMD_GAME_FINISH_SC Finish()
    {
        var profile = SamplePlayer.Make(1);
        (CurrentGame.Now.mPVEFight, CurrentGame.Now.mPVELevelID) = (true, 1);
        (profile.mPlayerLevel, profile.mMedalCount) = (3, 8);
        profile.mChestList = [new() { iChestId = 152, iMedalToOpen = 10, iType = enChestType.enChestType_Medal }];
        var hasWon = result == enGameResule.enGameResule_Win;
        var finish = new CMD_GAME_FINISH_SC
        {
            result = new()
            {
                iGameResult = result,
                segment = new(),
                iAddExp = hasWon ? 40 : 15,
                iGetGold = hasWon ? 150 : 0,
                iGetDiamond = hasWon ? 2 : 0,
                iIron = hasWon ? 75 : 0,
                iSource = hasWon ? 30 : 0,
                iMedalCount = hasWon ? 3 : 0,
                strAward = hasWon ? "13" : "",
                strAwardItem = hasWon ? "1#2#10#2#2001#1#2#1202#1" : "",
            },
        };
        finish.memberList.Add(new()
        {
            strUUID = profile.mUUID,
            strPlayerName = "Rosie",
            iPlayerLV = 3,
            iPlayerEXP = 70,
        });
        if (hasWon)
        {
            finish.memberList[0].vecNationalFlag.Add("br");
        }

        return finish;
    }
}

internal sealed class BattleWonEntry() : BattleResultEntry(enGameResule.enGameResule_Win);

/// <summary>The player owns too much for the things that he has won.</summary>
internal sealed class BagFullEntry() : BattleResultEntry(enGameResule.enGameResule_Win)
{
    protected override CMD_GAME_FINISH_SC Finish()
    {
        var finish = base.Finish();
        (finish.result!.strAward, finish.result.strAwardItem, finish.result.iWithoutRoom) = ("", "", enPrizeWithoutRoom.enPrizeWithoutRoom_InLetter);
        return finish;
    }
}

internal sealed class BattleLostEntry() : BattleResultEntry(enGameResule.enGameResule_Fail);

/// <summary>The other player of a duel has given up.</summary>
internal sealed class BattleGivenUpEntry() : BattleResultEntry(enGameResule.enGameResule_Win)
{
    protected override CMD_GAME_FINISH_SC Finish()
    {
        var finish = base.Finish();
        var game = CurrentGame.Now;
        (game.mPVEFight, game.mPVELevelID, game.mFightRule) = (false, 0, RoomGameRule.enRoomGameRule_Commander);
        finish.result = new() { iGameResult = enGameResule.enGameResule_Win, segment = new() };
        finish.memberList[0].vecNationalFlag.Clear();
        finish.memberList.Add(new() { strUUID = "other", strPlayerName = "Countess Late", bHasGivenUp = true });
        return finish;
    }
}

/// <summary>A fight against the clan's boss, who pays for each portion of damage.</summary>
internal sealed class ClanBossFoughtEntry() : BattleResultEntry(enGameResule.enGameResule_Win)
{
    private const int FirstBoss = 5001;

    protected override CMD_GAME_FINISH_SC Finish()
    {
        var finish = base.Finish();
        CurrentGame.Now.mPVELevelID = FirstBoss;
        finish.result = new() { iGameResult = enGameResule.enGameResule_Win, segment = new(), iBossDamage = 64_300, strAwardItem = "2#1502#240" };
        finish.result.segment.lstGamePVEData.Add(new() { iGamePVENodeID = FirstBoss, iChests = 6 });
        finish.memberList[0].vecNationalFlag.Clear();
        return finish;
    }
}

using Pimm.Game.Actors;
using Pimm.Game.Battle;
using Pimm.Game.Player;
using Pimm.Game.Screens;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <content>
/// The end of a battle. The room says who has won, then the server what it has brought. Without a word of the server the player
/// gets home too.
/// </content>
public sealed partial class UIBattle
{
    private const float LongestWait = 15;

    /// <summary>The field is left to the winners for a moment.</summary>
    private const float SecondsOfTriumph = 3;

    private const int Victory = 68, Defeat = 69, GoOn = 8;

    private bool m_bResultSglOpened;

    /// <summary>How the battle has ended; null while it goes on.</summary>
    [NotAValue]
    public CMD_GAME_FINISH_SC? mData { get; private set; }

    /// <summary>Nothing can be done in the battle any more.</summary>
    [NotAValue]
    public bool bIsFinish { get; private set; }

    private void OnFinish(CMD_FINISH_GAME_SC finish)
    {
        if (mData is null)
        {
            var best = finish.gameResult.MaxBy(side => side.iScore);
            var result = TankActorManager.GetLocalPlayer() is not { } player ? enGameResule.enGameResule_Draw
                : player.GetRoomSide() == (best?.iSide ?? RoomSide.enRoomSide_Red) ? enGameResule.enGameResule_Win
                : enGameResule.enGameResule_Fail;
            mData = new CMD_GAME_FINISH_SC { result = new() { iGameResult = result } };
        }

        bIsFinish = true;
        AwaitResult();
    }

    /// <summary>The first full result counts.</summary>
    private void OnResult(CMD_GAME_FINISH_SC finish)
    {
        if (mData?.result?.segment is null)
        {
            (mData, bIsFinish) = (finish, true);
            AwaitResult();
            After(isForcedefeat ? 0 : SecondsOfTriumph, OpenResult, realTime: true);
        }
    }

    private void AwaitResult()
    {
        Cancel(OpenResult);
        After(LongestWait, OpenResult, realTime: true);
    }

    private void OpenResult()
    {
        if (m_bResultSglOpened)
        {
            return;
        }

        Cancel(OpenResult);
        (m_bResultSglOpened, bIsFinish) = (true, true);
        GameManager.GetInstance().mGameOver = true;
        UIRootCacheManager.DoClear();
        var result = mData?.result ?? new PlayerGameResult { iGameResult = enGameResule.enGameResule_Fail };
        var isWin = result.iGameResult == enGameResule.enGameResule_Win;
        if (isWin && Spoils(result) is { Count: > 0 } spoils)
        {
            Feedback.GoodNews(Victory);
            UIRewardsShowSgl.GetInstance().Open(spoils, e: _ => WayHome.Leave());
            return;
        }

        UIMessageBoxSgl.GetInstance().Open(
            new MessageBoxData
            {
                mMessageBoxType = enMessageBoxType.enType_OK,
                mTitle = Text(isWin ? Victory : Defeat),
                mMidBtnDes = Text(GoOn),
                mShowClose = false,
            },
            _ =>
            {
                UIMessageBoxSgl.PopHidden();
                WayHome.Leave();
            });
    }

    private static List<AwardUnit> Spoils(PlayerGameResult result)
    {
        (enPropId Currency, int Count)[] money =
        [
            (enPropId.enPropId_Gold, result.iGetGold), (enPropId.enPropId_Diamond, result.iGetDiamond),
            (enPropId.enPropId_CostIron, result.iIron), (enPropId.enPropId_CostSource, result.iSource),
        ];
        var things = Cells.Triples(result.strAwardItem).Concat(Cells.Triples(result.strAwardEquipment));
        return
        [
            .. Cells.Int(result.strAward) is > 0 and var hero ? [new AwardUnit { iType = enAwardType.enAwardType_Tank, iId = hero, iVal = 1 }] : Array.Empty<AwardUnit>(),
            .. money.Where(pile => pile.Count > 0).Select(pile => new AwardUnit { iType = enAwardType.enAwardType_Prop, iId = (int)pile.Currency, iVal = pile.Count }),
            .. things.Select(thing => new AwardUnit { iType = (enAwardType)thing.Type, iId = thing.Id, iVal = thing.Count }),
        ];
    }
}

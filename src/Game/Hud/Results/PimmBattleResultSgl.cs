using Pimm.Core;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>What a page of the result tells.</summary>
public enum UIResultTip
{
    UIResultTip_None = 0,
    UIResultTip_Win = 1,
    UIResultTip_Loss = 2,
    UIResultTip_Up = 3,
}

/// <param name="resultData">Of a battle.</param>
/// <param name="newLevel">Of the player, when that is what the page tells.</param>
public sealed record Pimm_Battle_ResultData(UIResultTip type, CMD_GAME_FINISH_SC? resultData = null, int oldLevel = 0, int newLevel = 0);

/// <summary>Shows how a battle has ended, and the levels that the player has reached with it.</summary>
[Screen("DraskResult", enFuncName.enFuncName_DraskBattleResult, hidesBottom: true)]
public sealed class PimmBattleResultSgl : ScreenSgl<PimmBattleResultSgl, PimmBattleResultScript>
{
    private Pimm_Battle_ResultData? _level;

    public void Open(CMD_GAME_FINISH_SC finish)
    {
        var result = finish.result ?? new() { iGameResult = enGameResule.enGameResule_Fail };
        Open(new Pimm_Battle_ResultData(
            result.iGameResult == enGameResule.enGameResule_Win ? UIResultTip.UIResultTip_Win : UIResultTip.UIResultTip_Loss, finish));
        AnalyticsManager.GetInstance().PlayBattleEvent(CurrentGame.Now.mFightRule, result.iGameResult, UIBattle.FailedCause);
    }

    public void Open(Pimm_Battle_ResultData page) => Show()?.Open(page);

    /// <summary>Tells of a new level after a while.</summary>
    public void Open(int iOldLevel, int iNewLevel, float fWait)
    {
        _level = new Pimm_Battle_ResultData(UIResultTip.UIResultTip_Up, oldLevel: iOldLevel, newLevel: iNewLevel);
        Cancel(OpenLevelDetail);
        After(fWait, OpenLevelDetail);
    }

    private void OpenLevelDetail()
    {
        if (_level is not null)
        {
            Open(_level);
        }
    }
}

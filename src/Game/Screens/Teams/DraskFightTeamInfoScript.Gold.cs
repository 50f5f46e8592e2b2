using Pimm.Engine.Ui;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Teams;

/// <content>Members give gold, with which the clan rises.</content>
public sealed partial class DraskFightTeamInfoScript
{
    private const int GiveSomething = 1841, GiveMuch = 94811;

    /// <summary>How many steps lead to all that can be given.</summary>
    private const int Steps = 5;

    /// <summary>A held button goes on after this time.</summary>
    private const float FirstRepeat = 0.4f, NextRepeat = 0.25f;

    public SceneObject? mContributionObj;
    public Label? mLabelContribution;

    private int iContributionGold;
    private int _step;

    private static int Gold => Own.Info?.mGold ?? 0;

    /// <summary>What the player has, but never more than the next level needs.</summary>
    private int Most
    {
        get
        {
            var clans = FightTeamFactory.GetInstance();
            var needed = Own.Clan?.mOtherTeamInfo is { } team && team.strTeamUUID == mStrTeamUUID
                && clans.GetTeamGroupItem(team.iTeamLevel) is { mUpCost: > 0 } level
                ? level.mUpCost - clans.curUpFightTeamGold(team.iTeamLevel, team.iTeamLevelProcess)
                : Gold;
            var points = (Math.Max(needed, 0) + ClanRules.GoldOfPoint - 1) / ClanRules.GoldOfPoint;
            return Math.Min(points, Gold / ClanRules.GoldOfPoint) * ClanRules.GoldOfPoint;
        }
    }

    /// <summary>A round sum that suits what can be given: 10, 100, 1,000.</summary>
    private int Step => (int)Math.Max(Math.Pow(10, Math.Floor(Math.Log10(Math.Max(Most / Steps, 1)))), ClanRules.GoldOfPoint);

    public void OnContributionClick()
    {
        mContributionObj.IfExists()?.Active = true;
        iContributionGold = 0;
        Change(0);
    }

    public void OnContributionLeftClick() => Begin(-Step);

    public void OnContributionRightClick() => Begin(Step);

    /// <summary>The finger has left the button.</summary>
    public void OnContributionRelease() => Cancel(GoOn);

    public void OnContributionConfirm()
    {
        if (iContributionGold == 0)
        {
            Feedback.Warn(GiveSomething);
            return;
        }

        if (iContributionGold > Gold / 2)
        {
            Question.Ask(LocManager.GetInstance().Format(GiveMuch, GameTool.Grouped(iContributionGold), GameTool.Grouped(Gold)), Give);
        }
        else
        {
            Give();
        }
    }

    public void OnContributionCloseClick()
    {
        Cancel(GoOn);
        mContributionObj.IfExists()?.Active = false;
    }

    private void Give()
    {
        OnContributionCloseClick();
        Own.Clan?.SendContributionConfirmRequest(iContributionGold, MyClan.UUID, Own.Info?.mUUID ?? "");
    }

    private void Begin(int step)
    {
        _step = step;
        Change(step);
        Cancel(GoOn);
        Every(FirstRepeat, NextRepeat, GoOn, realTime: true);
    }

    private void GoOn() => Change(_step);

    private void Change(int step)
    {
        iContributionGold = Math.Clamp(iContributionGold + step, 0, Most);
        mLabelContribution.IfExists()?.Text = GameTool.Grouped(iContributionGold);
    }
}

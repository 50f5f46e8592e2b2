using Pimm.Engine.Ui;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Rules;

namespace Pimm.Game.Screens.Teams;

/// <content>Members give gold, with which the clan rises.</content>
public sealed partial class DraskFightTeamInfoScript
{
    private const int GiveSomething = 1841;

    /// <summary>A held button goes on after this time, ever faster.</summary>
    private const float FirstRepeat = 0.35f, NextRepeat = 0.08f;

    public SceneObject? mContributionObj;
    public Label? mLabelContribution;

    private int iContributionGold;
    private int _step;

    private static int Most => (MyClan.Profile?.mGold ?? 0) / ClanRules.GoldOfPoint * ClanRules.GoldOfPoint;

    public void OnContributionClick()
    {
        mContributionObj.IfExists()?.Active = true;
        iContributionGold = 0;
        Change(0);
    }

    public void OnContributionLeftClick() => Begin(-ClanRules.GoldOfPoint);

    public void OnContributionRightClick() => Begin(ClanRules.GoldOfPoint);

    /// <summary>The finger has left the button.</summary>
    public void OnContributionRelease() => Cancel(GoOn);

    public void OnContributionConfirm()
    {
        if (iContributionGold == 0)
        {
            Feedback.Warn(GiveSomething);
            return;
        }

        OnContributionCloseClick();
        Own.Clan?.SendContributionConfirmRequest(iContributionGold, MyClan.UUID, MyClan.Profile?.mUUID ?? "");
    }

    public void OnContributionCloseClick()
    {
        Cancel(GoOn);
        mContributionObj.IfExists()?.Active = false;
    }

    private void Begin(int step)
    {
        _step = step;
        Change(step);
        Cancel(GoOn);
        Every(FirstRepeat, NextRepeat, GoOn, realTime: true);
    }

    private void GoOn()
    {
        // Steps stay multiples of the smallest one, so that every coin counts.
        _step += _step / ClanRules.GoldOfPoint / 5 * ClanRules.GoldOfPoint + Math.Sign(_step) * ClanRules.GoldOfPoint;
        Change(_step);
    }

    private void Change(int step)
    {
        iContributionGold = Math.Clamp(iContributionGold + step, 0, Most);
        mLabelContribution.IfExists()?.Text = GameTool.Grouped(iContributionGold);
    }
}

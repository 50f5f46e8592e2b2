using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Tasks;

/// <summary>How the season goes for the player, and what its end will bring.</summary>
public sealed class DraskSeasonRewardView : Component
{
    public DraskSeasonLevelScript? mSeasonLevel;
    public Label? mLabelSeasonNameLoc;
    public Label? mLabelFinishLeftTime;
    public RewardRow? mCurrentRewardObj;
    public RewardRow? mNextRewards;
    public SceneObject? mNextLevelObj;
    public SceneObject? mMaxLevelObj;

    /// <summary>The rewards, and the rules.</summary>
    public SceneObject? mPage1;
    public SceneObject? mPage2;

    public void Open()
    {
        OnHelpClose();
        ShowLevel();
    }

    /// <summary>With a new day the next season may have begun, and the player with fewer points.</summary>
    protected override void Created() => this.Listen(GlobalEventDef.EVENT_GLOBAL_SEGMENT_EVENT, (_, _) => ShowLevel());

    private void ShowLevel()
    {
        if (Own.Info is not { } profile)
        {
            return;
        }

        var seasons = PlayerFactory.GetInstance();
        var level = seasons.GetPlayerSeasonPointLevelByNum(profile.mSeasonPoints);
        mSeasonLevel.IfExists()?.SetDisplay(profile.mSeasonPoints, false, 1);
        if (seasons.GetSeasonPointLevelItemByLevel(level) is not { } row)
        {
            return;
        }

        mLabelSeasonNameLoc.IfExists()?.Text = LocManager.GetInstance().GetText(row.mSeasonLevelNameLoc);
        mCurrentRewardObj.IfExists()?.SetDisPlay(row.mSeasonReward);
        var next = seasons.GetSeasonPointLevelItemByLevel(level + 1);
        var isTop = next is null || next.mSeasonPointLevel == row.mSeasonPointLevel;
        mNextLevelObj.IfExists()?.Active = !isTop;
        mMaxLevelObj.IfExists()?.Active = isTop;
        if (!isTop)
        {
            mNextRewards.IfExists()?.SetDisPlay(next!.mSeasonReward);
        }
    }

    protected override void SwitchedOn() => Every(0, 1, ShowTime, realTime: true);

    protected override void SwitchedOff() => Cancel(ShowTime);

    private void ShowTime() => mLabelFinishLeftTime.IfExists()?.Text = GameTool.GetInstance().GetDscTimeLeft(Own.Info?.mSeasonFinishLeftTime ?? 0);

    public void OnCloseClick() => DraskSeasonRewardViewSgl.Hidden();

    public void OnRuleHelpClick() => ShowPage(isRules: true);

    public void OnHelpClose() => ShowPage(isRules: false);

    private void ShowPage(bool isRules)
    {
        mPage1.IfExists()?.Active = !isRules;
        mPage2.IfExists()?.Active = isRules;
    }
}

[Screen("SeasonRewardView", goesWithScreens: true)]
public sealed class DraskSeasonRewardViewSgl : OpenerSgl<DraskSeasonRewardViewSgl, DraskSeasonRewardView>
{
    public void Open() => Show()?.Open();

    [Door(enFunctionOpen.KEY_PLACE_SEASON)]
    private static void Enter(enFunctionOpen function) => GetInstance().Open();
}

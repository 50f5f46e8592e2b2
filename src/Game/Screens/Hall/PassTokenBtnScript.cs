using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Hall;

/// <summary>The button of the token chest: the victories that it still takes, or the time until the next one.</summary>
public sealed class PassTokenBtnScript : Component
{
    private const int NextChest = 117, TokenChest = 528, Collect = 1727, AllTaken = 98305, NewIn = 98306;
    private const float Dimmed = 0.35f;

    /// <summary>One for each victory.</summary>
    public List<Sprite> mPassTiTanProgresses = [];

    public Label? mLabelDes;
    public Label? mLabelTime;
    public Label? mLabelTokenDes;
    public SceneObject? mProgressObj;

    private int mLeftPassTokenTime;

    /// <summary>A level was reached whose reward nobody has taken.</summary>
    private bool _hasReward;

    /// <summary>How many levels the season's track has.</summary>
    private static int Levels => PlayerFactory.GetInstance().GetAchievementItemByType((int)enAchievementItemType.enAchievementItemType_TokenChest)
        .Select(static row => row.mMaxProgress).DefaultIfEmpty(int.MaxValue).Max();

    public void SetDisplay()
    {
        if (Own.Info is not { } profile)
        {
            return;
        }

        Cancel(PassTokenCountdown);
        Cancel(ShowRest);
        var isDone = profile.mTokenChestLevel >= Levels;
        var isWaiting = !isDone && profile.mTokenChestLeftTime != 0;
        mProgressObj.IfExists()?.Active = !isWaiting && !isDone;
        mLabelTime.IfExists()?.Object.Active = isWaiting || isDone;
        mLabelTokenDes.IfExists()?.Text = LocManager.GetInstance().GetText(isDone && !_hasReward ? AllTaken : isWaiting ? NextChest : TokenChest);
        if (isDone)
        {
            Every(0, 1, ShowRest, realTime: true);
            return;
        }

        if (isWaiting)
        {
            mLeftPassTokenTime = profile.mTokenChestLeftTime;
            Every(0, 1, PassTokenCountdown, realTime: true);
            return;
        }

        var needed = PlayerFactory.GetInstance().GetGlobalInt(enGlobal.KEY_PASSREWARD_VICTORYSESSION);
        var won = profile.mTokenChestCount - profile.mTokenChestLevel * needed;
        foreach (var (index, piece) in mPassTiTanProgresses.Index())
        {
            piece.Object.Active = index < needed;
            piece.Alpha = index < won ? 1 : Dimmed;
        }

        mLabelDes.IfExists()?.Text = $"{won}/{needed}";
    }

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_LANGUAGE_CONFIG_CHANGE, (_, _) => SetDisplay());
        this.Listen(GlobalEventDef.EVENT_PLAYERINFO_ACHIEVEMENTRED, (_, args) =>
        {
            if (args is EventArgs_AchievementeRed { data: { iAchievementItemType: enAchievementItemType.enAchievementItemType_TokenChest } reply })
            {
                _hasReward = reply.bIsRed;
                SetDisplay();
            }
        });
    }

    /// <summary>The next season brings new levels.</summary>
    private void ShowRest() => mLabelTime.IfExists()?.Text = _hasReward
        ? LocManager.GetInstance().GetText(Collect)
        : LocManager.GetInstance().Format(NewIn, GameTool.GetInstance().GetDscTimeLeft(Own.Info?.mSeasonFinishLeftTime ?? 0));

    private void PassTokenCountdown()
    {
        if (mLeftPassTokenTime < 1)
        {
            Cancel(PassTokenCountdown);
            Own.Heroes?.SendQueryAssetsRequest();
            return;
        }

        mLabelTime.IfExists()?.Text = GameTool.GetInstance().GetFreeChestDscTimeBySecond(mLeftPassTokenTime);
        mLeftPassTokenTime--;

        // Shown again, the button goes on from here.
        if (Own.Info is { } profile)
        {
            profile.mTokenChestLeftTime = mLeftPassTokenTime;
        }
    }
}

using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Tasks;

/// <summary>A level of the season's track, with a reward for everybody and one for players with the season token.</summary>
public sealed class DraskTokenChestItemScript : ZqBaseCellScript
{
    private const float Dimmed = 0.3f;

    public TrackRewardScript? mReward;
    public TrackRewardScript? mTokenReward;
    public Label? mLabelDes;

    /// <summary>The way to the level before it, and from here on.</summary>
    public SceneObject? mPropressSlider;

    /// <summary>Lights the level that the player is filling.</summary>
    public SceneObject? mBgLong;
    public SceneObject? mPropressObj;

    /// <summary>One for each win that the level takes.</summary>
    public List<Sprite> mPropressSprite = [];
    public Label? mLabelPropress;

    private int mLeftPassTokenTime;

    [NotAValue]
    public Action<int, bool>? Claimed { get; set; }

    [NotAValue]
    public AchievementItem? mData { get; private set; }

    public void SetDisPlay(AchievementItem data, PlayInfoData player)
    {
        mData = data;
        if (PlayerFactory.GetInstance().GetAchievementItem(data.iAchievementID) is not { } row)
        {
            return;
        }

        var isReached = player.mTokenChestLevel >= row.mMaxProgress;
        var isCurrent = player.mTokenChestLevel == row.mMaxProgress - 1;
        mLabelDes.IfExists()?.Text = $"{row.mMaxProgress}";
        mPropressSlider.IfExists()?.Active = isReached;
        mBgLong.IfExists()?.Active = isCurrent;
        mReward.IfExists()?.SetDisplay(row.mReward, isReached, data.bGetReward);
        mTokenReward.IfExists()?.SetDisplay(row.mTokenReward, isReached, data.bTokenChest, isLocked: !player.mTokenChestEnable);
        mReward.IfExists()?.Claimed = () => Claimed?.Invoke(data.iAchievementID, false);
        mTokenReward.IfExists()?.Claimed = () => Claimed?.Invoke(data.iAchievementID, true);

        Cancel(CountDown);
        mPropressObj.IfExists()?.Active = false;
        mLabelPropress.IfExists()?.Object.Active = isCurrent;
        if (isCurrent && player.mTokenChestLeftTime > 0)
        {
            mLeftPassTokenTime = player.mTokenChestLeftTime;
            Every(0, 1, CountDown, realTime: true);
        }
        else if (isCurrent)
        {
            ShowWins(player);
        }
    }

    /// <summary>Asks what fills a level.</summary>
    public void OnInfo()
    {
        if (mLabelPropress.Exists())
        {
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_CHESTTOKEN_INFOPOSITION, mLabelPropress.Object.Position);
        }
    }

    public void PlayAnimation(bool isToken, Func<enPropId, SceneObject?> counterOf) => (isToken ? mTokenReward : mReward).IfExists()?.PlayAnimation(counterOf);

    private void ShowWins(PlayInfoData player)
    {
        mPropressObj.IfExists()?.Active = true;
        var needed = PlayerFactory.GetInstance().GetGlobalInt(enGlobal.KEY_PASSREWARD_VICTORYSESSION);
        var won = player.mTokenChestCount - player.mTokenChestLevel * needed;
        foreach (var (place, win) in mPropressSprite.Index())
        {
            win.Object.Active = place < needed;
            win.Alpha = place < won ? 1 : Dimmed;
        }

        mLabelPropress.IfExists()?.Text = $"{won}/{needed}";
    }

    private void CountDown()
    {
        if (mLeftPassTokenTime > 0)
        {
            mLabelPropress.IfExists()?.Text = GameTool.GetInstance().GetFreeChestDscTimeBySecond(mLeftPassTokenTime--);
            return;
        }

        // The hall asks how it goes on, and the track shows it.
        Cancel(CountDown);
        if (Own.Info is { } player)
        {
            ShowWins(player);
        }
    }
}

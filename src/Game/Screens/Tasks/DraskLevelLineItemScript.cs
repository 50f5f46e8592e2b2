using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Tasks;

/// <summary>A level of the player that brings a reward, and the way to it.</summary>
public sealed class DraskLevelLineItemScript : ZqBaseCellScript
{
    private const float HalfMarker = 46;

    /// <summary>Parts of the way on which the marker would lie under a level or beyond the edge of the list.</summary>
    private const float Margin = 0.25f;

    public TrackRewardScript? mReward;
    public Label? mLabelDes;
    public ProgressBar? mPropressSlider;

    /// <summary>Shown on the way that the player is on, about where the bar ends.</summary>
    public SceneObject? mLevelBarObj;
    public Label? mPlayLevel;

    [NotAValue]
    public Action<int>? Claimed { get; set; }

    [NotAValue]
    public AchievementItem? mData { get; private set; }

    /// <param name="mbeforeLevel">The level at which the way to this one begins.</param>
    public void SetDisPlay(AchievementItem data, int mbeforeLevel, PlayInfoData player)
    {
        mData = data;
        if (PlayerFactory.GetInstance().GetAchievementItem(data.iAchievementID) is not { } row)
        {
            return;
        }

        var level = Math.Max(player.mPlayerLevel, 1);
        mLabelDes.IfExists()?.Text = GameTool.ShortLevel(row.mMaxProgress);
        mPlayLevel.IfExists()?.Text = $"{level}";
        var way = GetExpBarValue(level, mbeforeLevel, row.mMaxProgress, Math.Max(player.mCurPlayerExp, 0));
        mPropressSlider.IfExists()?.Value = way;
        mLevelBarObj.IfExists()?.Get<Stack>()?.Left = new Edge(Math.Clamp(way, Margin, 1 - Margin), -HalfMarker);
        mLevelBarObj.IfExists()?.Active = level >= mbeforeLevel && level < row.mMaxProgress;
        mReward.IfExists()?.SetDisplay(row.mReward, level >= row.mMaxProgress, data.bGetReward);
        mReward.IfExists()?.Claimed = () => Claimed?.Invoke(data.iAchievementID);
    }

    /// <summary>The player has got the reward, and can't take it again.</summary>
    public void PlayAnimation(Func<enPropId, SceneObject?> counterOf)
    {
        mData?.bGetReward = true;
        mReward.IfExists()?.PlayAnimation(counterOf);
    }

    /// <summary>How much of the experience between two levels the player has.</summary>
    private static float GetExpBarValue(int curLevel, int mbeforeLevel, int maxLevel, int exp)
    {
        if (curLevel < mbeforeLevel || curLevel >= maxLevel)
        {
            return curLevel < mbeforeLevel ? 0 : 1;
        }

        var all = Sum(maxLevel);
        return all > 0 ? Math.Min((float)(exp + Sum(curLevel)) / all, 1) : 1;

        int Sum(int end) => Enumerable.Range(mbeforeLevel, end - mbeforeLevel).Sum(level => PlayerFactory.GetInstance().GetExpItem(level)?.mPlayerExp ?? 0);
    }
}

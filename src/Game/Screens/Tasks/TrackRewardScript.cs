using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Shared.Protocol;
using Pimm.Game.Screens.Shared;

namespace Pimm.Game.Screens.Tasks;

/// <summary>A reward on a way of many levels: ahead, ready, taken, or locked.</summary>
public sealed class TrackRewardScript : Component
{
    public RewardRow? mGrid;
    public SceneObject? mGetBtn;
    public SceneObject? mCompleteObj;
    public SceneObject? mSuoObj;

    /// <summary>Shines while the reward waits.</summary>
    public SceneObject? mChestEffectObj;
    public TweenRotation? mItemRotation;

    private string _awards = "";

    [NotAValue]
    public Action? Claimed { get; set; }

    public bool IsLocked { get; private set; }

    public void SetDisplay(string awards, bool isReached, bool isTaken, bool isLocked = false)
    {
        _awards = awards;
        mGrid.IfExists()?.SetDisPlay(awards);
        IsLocked = isLocked;
        Mark(isReached && !isTaken && !isLocked, isTaken);
        mSuoObj.IfExists()?.Active = isLocked && !isTaken;
    }

    public void OnReceiveAchievementClick() => Claimed?.Invoke();

    /// <summary>The player has got it: coins fly to their counters, and the rest is shown.</summary>
    public void PlayAnimation(Func<enPropId, SceneObject?> counterOf)
    {
        Mark(isReady: false, isTaken: true);
        var awards = ItemFactory.GetInstance().CSVStringToAwardUnitList(_awards);
        Gains.Bring(awards);
        if (!mGrid.Exists() || !Gains.Fly(awards, mGrid.Object, counterOf))
        {
            UIRewardsShowSgl.GetInstance().Open(awards);
        }
    }

    private void Mark(bool isReady, bool isTaken)
    {
        mGetBtn.IfExists()?.Active = isReady;
        mCompleteObj.IfExists()?.Active = isTaken;
        mChestEffectObj.IfExists()?.Active = isReady;
        mGrid.IfExists()?.Object.Get<Widget>()?.Alpha = isTaken ? 0.5f : 1;
        if (mItemRotation.Exists())
        {
            mItemRotation.Enabled = isReady;
            if (!isReady)
            {
                mItemRotation.Object.LocalAngles = Vector3.Zero;
            }
        }
    }
}

using Pimm.Engine.Ui;
using Pimm.Game.Player;

namespace Pimm.Game.Screens.Tasks;

/// <summary>A chest on the way to a full day. It moves while it waits to be opened.</summary>
public sealed class UIDayTaskRewardItemScript : Component
{
    private static readonly Color Dark = Color.FromBytes(150, 160, 190);

    public Label? mLabelNum;
    public Sprite? mTextureIcon;
    public SceneObject? mRewarded;
    public TweenRotation? mItemRotation;
    public SceneObject? mParticleSys;

    private int mShopId;
    private int _need;
    private bool isCanGet;

    public void SetDisPlay(Rows.VitalityRewardItem row, int cur)
    {
        (_need, mShopId) = (row.mNeed, Cells.Awards(row.mAward) is [var chest, ..] ? chest.Count : 0);
        mLabelNum.IfExists()?.Text = $"{_need}";
        SetData(cur);
    }

    /// <param name="cur">The points that the player sees.</param>
    public void SetData(int cur)
    {
        var isTaken = Own.Info?.HasBought(mShopId) == true;
        isCanGet = cur >= _need && !isTaken;
        mRewarded.IfExists()?.Active = isTaken;
        mParticleSys.IfExists()?.Active = isCanGet;
        mTextureIcon.IfExists()?.Color = cur >= _need ? Color.White : Dark;
        if (mItemRotation.Exists())
        {
            mItemRotation.Enabled = isCanGet;
            if (!isCanGet)
            {
                mItemRotation.Object.LocalAngles = Vector3.Zero;
            }
        }
    }

    public void OnReceiveAchievementClick()
    {
        if (!isCanGet)
        {
            return;
        }

        // A second touch would be refused.
        isCanGet = false;
        Own.Shop?.SendBuyShopItemRequest(mShopId, onEnd: static _ =>
        {
            // Tells the red dots, too.
            Own.Profile?.SendTaskRequest();
        });
    }
}

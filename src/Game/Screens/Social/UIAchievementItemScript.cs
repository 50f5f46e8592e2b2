using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Social;

/// <summary>An achievement on a player's page.</summary>
public sealed class UIAchievementItemScript : ZqBaseCellScript
{
    public Label? mLabelName;
    public Label? mLabelDes;
    public UITextureInfo? mTextureIcon;
    public ProgressBar? mPropressSlider;
    public Label? mLabelPropress;
    public SceneObject? mPropressObj;
    public SceneObject? mGetBtn;
    public SceneObject? mRewardObj;
    public SceneObject? mCompleteObj;
    public List<Sprite> mStars = [];

    /// <summary>The things that it brings, one or two.</summary>
    public List<UITextureInfo> mTextureItems = [];
    public List<Label> mLabelItemNums = [];

    private AchievementItem mData = new();

    /// <param name="strUUID">Whose achievement it is: only one's own can be claimed.</param>
    public void SetDisPlay(AchievementItem? data, string strUUID)
    {
        if (data is null || PlayerFactory.GetInstance().GetAchievementItem(data.iAchievementID) is not { } row
            || Own.Info is not { } own)
        {
            return;
        }

        mData = data;
        var texts = LocManager.GetInstance();
        var (progress, most) = (data.iCurProgress, Math.Max(row.mMaxProgress, 1));
        var isReached = progress >= row.mMaxProgress;
        mLabelName.IfExists()?.Text = texts.Format(row.mAchievementTitleID, GameTool.Grouped(row.mMaxProgress));
        mLabelDes.IfExists()?.Text = texts.Format(row.mAchievementDesID, GameTool.Grouped(row.mMaxProgress));
        mLabelDes.IfExists()?.Object.Active = row.mIsHide != 1;
        mTextureIcon.IfExists()?.SetDisplay(row.mAchievementIcon);
        mPropressSlider.IfExists()?.Value = (float)progress / most;
        mLabelPropress.IfExists()?.Text = $"{GameTool.Grouped(progress)}/{GameTool.Grouped(row.mMaxProgress)}";

        mGetBtn.IfExists()?.Active = own.mUUID == strUUID && isReached && !data.bGetReward;
        mRewardObj.IfExists()?.Active = !data.bGetReward;
        mPropressObj.IfExists()?.Active = !data.bGetReward;
        mCompleteObj.IfExists()?.Active = data.bGetReward;

        var lit = isReached ? row.mStar : PlayerFactory.GetInstance().IsOneStarAchievementItem(row.mAchievementID) ? 0 : row.mStar - 1;
        foreach (var (place, star) in mStars.Index())
        {
            star.Image = place < lit ? "achieve_star_on" : "achieve_star_off";
        }

        ShowRewards(ItemFactory.GetInstance().CSVStringToAwardUnitList(row.mReward));
    }

    public AchievementItem GetAchievementItem() => mData;

    public void OnReceiveAchievementClick() => Own.Profile?.SendAchievementRewardRequest(mData.iAchievementID, false);

    private void ShowRewards(List<AwardUnit> rewards)
    {
        for (var place = 0; place < mTextureItems.Count && place < mLabelItemNums.Count; place++)
        {
            var isThere = place < rewards.Count;
            mTextureItems[place].Object.Active = mLabelItemNums[place].Object.Active = isThere;
            if (isThere)
            {
                var reward = rewards[place];
                mTextureItems[place].SetDisplay(ItemFactory.GetInstance().GetItem(reward.iId, reward.iType, 0)?.mSmallArtID ?? "");
                mLabelItemNums[place].Text = GameTool.Grouped(reward.iVal);
            }
        }
    }
}

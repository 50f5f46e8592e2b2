using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Teams;

/// <content>Wins of the members fill a chest. At the end of the week everybody who helped gets a share.</content>
public sealed partial class DraskFightTeamInfoScript
{
    private const int EndsIn = 1924, BeginsIn = 1925, NoCrowns = 10074, Rules = 1963;

    public Label? mLabelChestName;
    public UITextureInfo? mTextureChest;
    public HitArea? mChestArea;

    /// <summary>Shakes a chest that waits for the player.</summary>
    public TweenRotation? mChestTween;
    public Label? mLabelCrown;
    public ProgressBar? mCrownBar;
    public SceneObject? mTimeObj;
    public Label? mLabelNextTime;
    public Label? mLabelChestTime;

    private int mChestCountDown;

    /// <summary>Shares are handed out now.</summary>
    private bool IsClaiming => mOtherData is { iChestLeftEndSec: < 1, iChestLeftBeginSec: > 0 };

    private int CrownsNeeded => FightTeamFactory.GetInstance().GetTeamGroupItem(mOtherData?.iTeamLevel ?? 0)?.mChestOpenNeedCrown ?? 0;

    public void OnFightTeamChestClick()
    {
        if (GetPlayerCrownNum() == 0)
        {
            Feedback.Warn(NoCrowns);
        }
        else if (mOtherData is { } team)
        {
            mChestArea.IfExists()?.Enabled = false;
            mChestTween.IfExists()?.Enabled = false;
            Own.Shop?.SendBuyShopItemRequest(team.iChestID, onEnd: HandleShare);
        }
    }

    public void OnRuleHelpClick() => UIHelpSgl.GetInstance().Open(
        LocManager.GetInstance().GetText(enLanguage.KEY_CHEST) ?? "", LocManager.GetInstance().GetText(Rules) ?? "");

    /// <summary>The chest shows by itself what was in it.</summary>
    private void HandleShare(EventArgs_Buy_ShopItem_Finish? purchase)
    {
        if (this.Exists())
        {
            Ask();
        }
    }

    private void ShowChest(CMD_TEAM_GET_TEAMINFO_SC team)
    {
        if (ShopFactory.GetInstance().GetShopItem(team.iChestID) is { } offer && ItemFactory.GetInstance().GetItem(offer.mItemID) is { } chest)
        {
            mLabelChestName.IfExists()?.Text = LocManager.GetInstance().GetText(chest.mNameLocID);
            mTextureChest.IfExists()?.SetDisplay(chest.mUIArtID);
        }

        mChestCountDown = IsClaiming ? team.iChestLeftBeginSec : team.iChestLeftEndSec;
        mLabelNextTime.IfExists()?.Text = LocManager.GetInstance().GetText(IsClaiming ? BeginsIn : EndsIn);
        mTimeObj.IfExists()?.Active = mChestCountDown > 0;
        Cancel(FightTeamChestCountDown);
        if (mChestCountDown > 0)
        {
            Every(0, 1, FightTeamChestCountDown, realTime: true);
        }

        mLabelCrown.IfExists()?.Text = $"{Math.Min(team.iChestCrownNum, CrownsNeeded)}/{CrownsNeeded}";
        mCrownBar.IfExists()?.Value = team.iChestCrownNum / (float)Math.Max(CrownsNeeded, 1);
        UpdateChestState();
    }

    private void FightTeamChestCountDown()
    {
        if (mChestCountDown > 0)
        {
            mLabelChestTime.IfExists()?.Text = GameTool.GetInstance().GetDscTimeLeft(--mChestCountDown);
        }
        else
        {
            Cancel(FightTeamChestCountDown);
            Ask();
        }
    }

    private void UpdateChestState()
    {
        var canClaim = IsOwn && IsClaiming && mOtherData!.iChestCrownNum >= CrownsNeeded && Me?.bChestgot != true;
        mChestArea.IfExists()?.Enabled = canClaim;
        mChestTween.IfExists()?.Enabled = canClaim && GetPlayerCrownNum() > 0;
    }
}

using System.Globalization;
using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Audio;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens.Hall;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;
using Pimm.Shared.Tables;

namespace Pimm.Game.Hud;

/// <summary>The chest that medals fill. A full one wobbles and opens; for diamonds it opens before its time.</summary>
public sealed class BattleChestScript : Component
{
    public UITextureInfo? mTextureInfo;

    /// <summary>Medals so far, and how many it needs.</summary>
    public DraskNumAnimationScript? mLabelValue;
    public Label? mLabelMax;
    public ProgressBar? mProgressBar;

    /// <summary>Shines when it can be opened.</summary>
    public SceneObject? mEffectObj;

    /// <summary>What the last battle has brought.</summary>
    public Label? mLableIncreaseNum;

    private ChestItem? mChestItem;
    private int mCount;

    /// <summary>There are enough medals.</summary>
    public bool mIsCanOpen => mChestItem is { iChestId: >= 0 } chest && mCount >= chest.iMedalToOpen;

    /// <param name="medals">All that the player has, those just won included.</param>
    public void SetDisplay(ChestItem chest, int medals, int justWon)
    {
        // Those above stay for the next chest.
        (mChestItem, mCount) = (chest, Math.Min(medals, chest.iMedalToOpen));
        if (Goods(chest) is { } goods && ItemFactory.GetInstance().GetItem(goods.mItemID) is { } item)
        {
            mTextureInfo.IfExists()?.SetDisplay(item.mSmallArtID);
        }

        mEffectObj.IfExists()?.Active = mIsCanOpen;
        if (mTextureInfo.Exists() && mTextureInfo.Object.Has<TweenRotation>(out var wobble))
        {
            wobble.Enabled = mIsCanOpen;
            mTextureInfo.Object.LocalAngles = mIsCanOpen ? mTextureInfo.Object.LocalAngles : Vector3.Zero;
        }

        mLabelMax.IfExists()?.Text = "/" + Text(chest.iMedalToOpen);
        if (mLableIncreaseNum.Exists())
        {
            (mLableIncreaseNum.Text, mLableIncreaseNum.Object.Active) = ("+" + Text(justWon), justWon > 0);
        }

        StopRoutines();
        var before = Math.Clamp(medals - Math.Max(justWon, 0), 0, Math.Max(mCount, 0));
        mLabelValue.IfExists()?.SetCurNum(before);
        ShowPart(before);
        if (before < mCount)
        {
            mLabelValue.IfExists()?.SetNumByAnimation(mCount, enSound.KEY_COIN, bMuteFirst: false);
            Run(MainTapScript.BoxItemProgressAnimation(mCount, chest.iMedalToOpen, mProgressBar, mLabelValue, 0, isBoxThere: chest.iChestId >= 0));
        }
    }

    public void OnChestClick()
    {
        if (mChestItem is not { } chest)
        {
            return;
        }

        if (chest.iChestId < 0)
        {
            Feedback.Warn(DraskBattleChestItemScript.NextComesLater);
        }
        else if (mIsCanOpen)
        {
            Own.Shop?.SendBuyShopItemRequest(chest.iChestId);
        }
        else
        {
            var rate = PlayerFactory.GetInstance().GetGlobalValue(enGlobal.KEY_DIAMOND_MEDAL);
            ChestOffer.Open(chest.iChestId, new() { mCost = Prices.Medals(chest.iMedalToOpen - mCount, rate) });
        }
    }

    /// <summary>The player's chests have changed.</summary>
    public void HandleBuyShopFinishEvent(int eventID, object? args)
    {
        if (args is EventArgs_Buy_ShopItem_Finish { assets: { szChestList: [var chest, ..] } assets })
        {
            SetDisplay(chest, assets.iMedalCount, justWon: 0);
        }
    }

    protected override void Created() => this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_BUY_SHOPITEM_FINISH, HandleBuyShopFinishEvent);

    /// <summary>A new level is told over the result, and ends the count.</summary>
    protected override void SwitchedOff() => ShowPart(mCount);

    private static Rows.ShopItem? Goods(ChestItem chest) =>
        ShopFactory.GetInstance().GetShopItem(chest.iChestId < 0 ? KnownNumbers.MedalChest : chest.iChestId);

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);

    private void ShowPart(double medals) =>
        mProgressBar.IfExists()?.Value = mChestItem is { iMedalToOpen: > 0 and var needed } ? (float)(medals / needed) : 1;
}

using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Creatures;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Shops;

public enum enBagBtnType
{
    enBagBtnType_Null,
    enBagBtnType_Use,
    enBagBtnType_Sell,
    enBagBtnType_Buy,
}

/// <summary>One thing of the bag: what it is, and what can be done with it. Shops ask here whether to buy it.</summary>
public sealed class BagMessageBoxScript : Component
{
    private const int Buy = 738, Sell = 1029, Use = 1244;

    public DraskBagItemScript? mBagItem;
    public Label? mTitle;
    public Label? mLabelDes;

    /// <summary>Left, middle, right.</summary>
    public List<SceneObject> mBtnArray = [];
    public List<Label> mBtnLabelArray = [];

    /// <summary>For goods of a shop.</summary>
    public PriceTag? mPrice;

    /// <summary>Asks how many to sell.</summary>
    public SceneObject? mPopObj;
    public DraskBagItemScript? mBagItemPop;
    public Label? mTitlePop;
    public Label? mLabelNumPop;
    public Label? mUesNumPop;
    public Label? mCostPop;

    private readonly NewPrice _price = new();
    private ShopItemInfo? mData;
    private Action<enClickType>? mOnEventCallBack;
    private enBagBtnType mMiddleBtnType;
    private enBagBtnType mPopBtnType;
    private int mCost;
    private int mUesNum = 1;

    /// <inheritdoc cref="BagMessageBoxSgl.Open"/>
    public void Open(ShopItemInfo data, Action<enClickType>? callback, bool isBuy)
    {
        (mData, mOnEventCallBack, mUesNum) = (data, callback, 1);
        _price.BeginBox();
        mPopObj.IfExists()?.Active = false;
        var words = DraskBagItemScript.Describe(data).Text.Split('\n', 2);
        mTitle.IfExists()?.Text = words[0];
        mLabelDes.IfExists()?.Text = words.ElementAtOrDefault(1) ?? "";
        mBagItem.IfExists()?.SetDisPlay(data);

        var row = isBuy || data.mEnShopType != enShopItemType.enShopItemType_Item ? null : ItemFactory.GetInstance().GetItem(data.mID);
        mCost = row?.mCost ?? 0;
        var (isUse, isSell) = (row?.mIsUse == 1, row?.mIsSell == 1);
        mMiddleBtnType = isBuy ? enBagBtnType.enBagBtnType_Buy
            : isUse && !isSell ? enBagBtnType.enBagBtnType_Use
            : isSell && !isUse ? enBagBtnType.enBagBtnType_Sell
            : enBagBtnType.enBagBtnType_Null;
        ShowButton(0, isUse && isSell, Use);
        ShowButton(1, mMiddleBtnType != enBagBtnType.enBagBtnType_Null, mMiddleBtnType switch
        {
            enBagBtnType.enBagBtnType_Buy => Buy,
            enBagBtnType.enBagBtnType_Use => Use,
            _ => Sell,
        });
        ShowButton(2, isUse && isSell, Sell);
        mPrice.IfExists()?.SetDisplay(isBuy ? Purchases.PriceOf(data.mShopID) : null);
    }

    public void OnLeftBtnClick() => Do(enBagBtnType.enBagBtnType_Use);

    public void OnMiddleBtnClick()
    {
        if (mMiddleBtnType != enBagBtnType.enBagBtnType_Buy || _price.IsSeen())
        {
            Do(mMiddleBtnType);
        }
    }

    public void OnRightBtnClick() => Do(enBagBtnType.enBagBtnType_Sell);

    public void OnCloseBtnClick() => BagMessageBoxSgl.PopHidden();

    public void OnPopLeftBtnClick() => ShowNumber(mUesNum - 1);

    public void OnPopRightBtnClick() => ShowNumber(mUesNum + 1);

    public void OnPopCloseBtnClick() => mPopObj.IfExists()?.Active = false;

    /// <summary>The player has decided.</summary>
    public void OnPopBtnClick()
    {
        // What the answer opens comes on top.
        BagMessageBoxSgl.PopHidden();
        mOnEventCallBack?.Invoke(enClickType.enType_YES);
        if (mData is { } data && Own.Bag is { } bag)
        {
            if (mPopBtnType == enBagBtnType.enBagBtnType_Sell)
            {
                bag.SendBagItemInfo(data.mID, mUesNum, enITEMBAGType.enITEMBAGType_Sell);
            }
            else if (mPopBtnType == enBagBtnType.enBagBtnType_Use)
            {
                bag.SendBagItemInfo(data.mID, 1, enITEMBAGType.enITEMBAGType_Use);
            }
        }
    }

    private void ShowButton(int place, bool isShown, int text)
    {
        mBtnArray.ElementAtOrDefault(place)?.Active = isShown;
        mBtnLabelArray.ElementAtOrDefault(place)?.Text = LocManager.GetInstance().GetText(text);
    }

    /// <summary>Only selling asks how many.</summary>
    private void Do(enBagBtnType type)
    {
        mPopBtnType = type;
        if (type != enBagBtnType.enBagBtnType_Sell)
        {
            OnPopBtnClick();
        }
        else if (mData is { } data && mPopObj.Exists())
        {
            mPopObj.Active = true;
            mTitlePop.IfExists()?.Text = mTitle.IfExists()?.Text ?? "";
            mLabelNumPop.IfExists()?.Text = $"/{GameTool.Grouped(data.mOwnCount)}";
            mBagItemPop.IfExists()?.SetDisPlay(data);
            ShowNumber(mUesNum);
        }
    }

    private void ShowNumber(int number)
    {
        mUesNum = Math.Clamp(number, 1, Math.Max(mData?.mOwnCount ?? 1, 1));
        mUesNumPop.IfExists()?.Text = GameTool.Grouped(mUesNum);
        mCostPop.IfExists()?.Text = GameTool.Grouped((long)mCost * mUesNum);
    }
}

[Screen("BagMessageBox", enFuncName.enFuncName_BoxMessageBox)]
public sealed class BagMessageBoxSgl : ScreenSgl<BagMessageBoxSgl, BagMessageBoxScript>
{
    /// <summary>What the tables call things that are shown with their values.</summary>
    private const int Equipment = 2;

    /// <param name="callback">Told when the player has decided for it.</param>
    /// <param name="isBuy">Offers to buy it, in place of what can be done with things that one has.</param>
    public void Open(ShopItemInfo data, Action<enClickType>? callback = null, bool isBuy = false) => Show()?.Open(data, callback, isBuy);

    /// <summary>Shows a good of a shop, and buys it if the player wants it.</summary>
    /// <inheritdoc cref="Purchases.Buy"/>
    public void Offer(int shop, PurchaseEnd? onEnd = null)
    {
        var good = PimmShopItemScript.GoodOf(shop);
        if (ItemFactory.GetInstance().GetEquipItemByID(good.mID) is { mItemShowType: Equipment, mEquipPart: > 0 } equipment)
        {
            Pimm_EquipDetailSgl.GetInstance().Offer(equipment, shop, onEnd);
            return;
        }

        Open(good, _ => Purchases.Buy(shop, onEnd), isBuy: true);
    }
}

using System.Globalization;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Shared;

/// <summary>What is in a chest, and the price for opening it before its time. All other questions are for <see cref="UIMessageBoxScript"/>.</summary>
public sealed class UIMessageBoxScript_new : Component
{
    private const int CostSlot = 3;
    private const int WinFirst = 2340;

    /// <summary>Left, middle, right, and the one with a price, which alone is used here.</summary>
    public List<SceneObject> mBtnArray = [];
    public List<Label> mBtnLabelArray = [];
    public List<Sprite> mBtnSpriteArray = [];
    public Label? mLabelCostBtn;

    public Label? mTitle;
    public Label? mContent;
    public Label? mContent1;
    public Label? mTime;
    public SceneObject? mCloseBtnObj;
    public SceneObject? mShowContext1;

    public UITextureInfo? mTextureChest;
    public Label? mLabelChestName;

    /// <summary>A chest with gold and cards.</summary>
    public SceneObject? mAward1;
    public Label? mLabelGoldNum;
    public List<Label> mLabelCardNums = [];

    /// <summary>A chest with cards of heroes and of skills.</summary>
    public SceneObject? mAward2;
    public SceneObject? HeroRoot2;
    public List<Label> mLabelCardNum2s = [];
    public List<Label> mLabelCardNum3s = [];

    public List<Label> mHintLabel = [];
    public Label? mLabelCost;
    public Sprite? mSpriteCostIcon;

    public Label? mLabelMedalNum;
    public ProgressBar? mProgressBar;
    public Sprite? mWinpoint;
    public Motion? mAnimator;
    public Motion? animator;
    public List<SceneObject> mGuideObjs = [];

    private readonly Dictionary<Label, Color> _ownColors = [];
    private enMonetaryUnitType mUnit = enMonetaryUnitType.enMonetaryUnitType_GEM;
    private int mCost;
    private MessageBoxData _data = new();
    private OnEventCallBack? onEventCallBack;

    public void Open(MessageBoxData data, OnEventCallBack? callback)
    {
        Object.Active = true;
        Refresh_new(data, callback);
        animator.IfExists()?.Play("OpenWindow");
        mGuideObjs.ForEach(marker => Show(marker, false));
    }

    public void OpenGetMore(enMessageGetMoreType type, OnEventCallBack? callback)
    {
        Refresh_new(GetMore.Describe(type, enLanguage.KEY_BUY_HERO_FAILDES), callback);
        animator.IfExists()?.Play("OpenWindow");
    }

    public void Refresh_new(MessageBoxData data, OnEventCallBack? callback)
    {
        if (data != _data)
        {
            PutBack();
        }

        (_data, onEventCallBack) = (data, callback);
        Show(mCloseBtnObj, data.mShowClose);
        mTitle.IfExists()?.Text = data.mTitle;
        if (ShopFactory.GetInstance().GetShopItem(data.mShopId) is not { } goods)
        {
            return;
        }

        ShowContents(goods.mChestDetail);
        mLabelChestName.IfExists()?.Text = NameOf(goods);
        if (ItemFactory.GetInstance().GetItem(goods.mItemID) is { } chest)
        {
            mTextureChest.IfExists()?.SetDisplay(chest.mUIArtID + "_on");
        }

        mUnit = (enMonetaryUnitType)Cells.Int(Cells.List(goods.mShopCost).ElementAtOrDefault(1));
        mCost = ShopFactory.GetInstance().GetNeedDiamondValue(data.mTimeToOpen);
        mSpriteCostIcon.IfExists()?.Image = ShopFactory.GetInstance().GetStrMonetarySprite(mUnit);
        mAnimator.IfExists()?.Play("OpenWindow");
        if (GameManager.GetInstance().GetActor() is not { } actor || actor.GetPlayInfoData() is not { } profile)
        {
            ShowPrice(mLabelCost, mCost, int.MaxValue);
            return;
        }

        ShowPrice(mLabelCost, mCost, mUnit switch
        {
            enMonetaryUnitType.enMonetaryUnitType_GEM => actor.GetDiamond(),
            enMonetaryUnitType.enMonetaryUnitType_Gold => actor.GetGold(),
            _ => int.MaxValue,
        });
        switch ((enShopItemType)goods.mItemType)
        {
            case enShopItemType.enShopItemType_Chest_BattleExt:
                ShowMedals(profile, actor.GetDiamond());
                break;
            case enShopItemType.enShopItemType_Chest_Battle or enShopItemType.enShopItemType_Chest_Online:
                ShowTimed(actor.GetDiamond());
                break;
            case enShopItemType.enShopItemType_Chest_FirstWin when data.mstrTime < 0:
                ShowProgress(profile.mMedalCountFirstWin, data.mFristWinToOpen);
                mWinpoint.IfExists()?.Image = "ic_winpoint3";
                ShowCostButton(data.mRightBtnDes, actor.GetDiamond());
                ShowText(mContent1, LocManager.GetInstance().GetText(WinFirst));
                break;
        }
    }

    /// <summary>Shows the amounts of a list from a place on, and hides the cells that have none. Returns how many there are.</summary>
    public int SetLable(string[] details, List<Label> labels, int start)
    {
        var shown = 0;
        for (var i = 0; i < labels.Count; i++)
        {
            var amount = i < start ? 0 : Cells.Int(details.ElementAtOrDefault(i));
            if (i >= start)
            {
                Show(labels[i].IfExists()?.Object.Parent, amount > 0);
            }

            if (amount > 0)
            {
                labels[i].IfExists()?.Text = string.Create(CultureInfo.InvariantCulture, $"x{amount}");
                shown++;
            }
        }

        return shown;
    }

    /// <summary>One second less to wait, and the price falls with it.</summary>
    public void ShowTime()
    {
        _data.mstrTime--;
        mTime.IfExists()?.Text = GameTool.GetInstance().GetFreeChestDscTimeBySecond(_data.mstrTime);
        if (_data.mstrTime < 1)
        {
            onEventCallBack?.Invoke(enClickType.enType_YES);
            return;
        }

        After(1, ShowTime, realTime: true);
        mLabelCostBtn.IfExists()?.Text = GameTool.Grouped(ShopFactory.GetInstance().GetNeedDiamondValue(_data.mstrTime));
    }

    public void OnLeftBtnEvent() => onEventCallBack?.Invoke(enClickType.enType_NO);

    public void OnRightBtnEvent() => onEventCallBack?.Invoke(enClickType.enType_YES);

    public void OnMidBtnEvent()
    {
        if (_data.mMessageBoxType == enMessageBoxType.enType_CANCEL)
        {
            onEventCallBack?.Invoke(enClickType.enType_NO);
        }
        else if (_data.mMessageBoxType == enMessageBoxType.enType_OK && onEventCallBack is { } callback)
        {
            callback(enClickType.enType_YES);
        }
        else if (_data.mMessageBoxType == enMessageBoxType.enType_OK)
        {
            OnCloseEvent();
        }
    }

    public void OnCloseEvent() => UIMessageBoxSgl_New.PopHidden();

    /// <summary>The name of the item that is sold, or of the offer.</summary>
    private static string? NameOf(Rows.ShopItem? goods) => goods is null ? ""
        : ItemFactory.GetInstance().GetItem(goods.mItemID) is { } item ? ItemFactory.NameOf(item)
        : LocManager.GetInstance().GetText(goods.mNameLocID);

    private static void Show(SceneObject? item, bool isShow) => item.IfExists()?.Active = isShow;

    private static void ShowText(Label? label, string? text)
    {
        if (label.Exists())
        {
            (label.Text, label.Color, label.Object.Active) = (text, Color.White, true);
        }
    }

    /// <summary>Another chest begins anew: the clock of the last one must not open it.</summary>
    private void PutBack()
    {
        Cancel(ShowTime);
        Show(mTime.IfExists()?.Object.Parent, false);
        Show(mProgressBar.IfExists()?.Object, false);
        Show(mWinpoint.IfExists()?.Object, false);
        Show(mContent.IfExists()?.Object, false);
        Show(mContent1.IfExists()?.Object, false);
        Show(mBtnArray.ElementAtOrDefault(CostSlot), false);
    }

    private void ShowContents(string details)
    {
        var lists = details.Split('|');
        var first = lists[0].Split('#');
        Show(mAward1, lists.Length == 1);
        Show(mAward2, lists.Length > 1);
        if (lists.Length == 1)
        {
            mLabelGoldNum.IfExists()?.Text = first[0];
            SetLable(first, mLabelCardNums, 1);
            return;
        }

        mLabelCardNum2s.FirstOrDefault().IfExists()?.Text = first[0];
        var heroes = SetLable(first, mLabelCardNum2s, 1);
        Show(HeroRoot2, heroes > 0);
        Show(mHintLabel.FirstOrDefault().IfExists()?.Object, heroes > 0);
        SetLable(lists[1].Split('#'), mLabelCardNum3s, 0);
    }

    private void ShowMedals(PlayInfoData profile, int diamonds)
    {
        var chest = profile.GetSequenceChest();
        if (chest.iMedalToOpen <= 0)
        {
            // No chest waits for medals.
            return;
        }

        ShowProgress(profile.mMedalCount, chest.iMedalToOpen);
        var texts = LocManager.GetInstance();
        ShowText(mContent1, texts.Format(
            enLanguage.KEY_CHEST_OPEN_NEEDKEY, chest.iMedalToOpen, NameOf(ShopFactory.GetInstance().GetShopItem(chest.iChestId))));
        if (profile.mMedalCount < chest.iMedalToOpen)
        {
            ShowCostButton(texts.GetText(enLanguage.KEY_BATTLE_CHEST_CLICK_RIGHTBTN_DES2), diamonds);
        }
        else
        {
            onEventCallBack?.Invoke(enClickType.enType_YES);
        }
    }

    private void ShowTimed(int diamonds)
    {
        if (_data.mstrTime == 0)
        {
            onEventCallBack?.Invoke(enClickType.enType_YES);
            return;
        }

        ShowCostButton(_data.mRightBtnDes, diamonds);
        if (_data.mstrTime < 0)
        {
            ShowText(mContent1, LocManager.GetInstance().GetText(enLanguage.KEY_BATTLE_CHEST_CLICK_CONTENT3));
            return;
        }

        ShowText(mContent, _data.mContent);
        Show(mTime.IfExists()?.Object.Parent, true);
        if (!IsPending(ShowTime))
        {
            ShowTime();
        }
    }

    private void ShowProgress(int have, int need)
    {
        ShowText(mLabelMedalNum, string.Create(CultureInfo.InvariantCulture, $"{have}/{need}"));
        Show(mWinpoint.IfExists()?.Object, true);
        if (mProgressBar.Exists())
        {
            (mProgressBar.Value, mProgressBar.Object.Active) = (need > 0 ? (float)have / need : 0, true);
        }
    }

    private void ShowCostButton(string? text, int diamonds)
    {
        Show(mBtnArray.ElementAtOrDefault(CostSlot), true);
        mBtnLabelArray.ElementAtOrDefault(CostSlot).IfExists()?.Text = text;
        mBtnSpriteArray.ElementAtOrDefault(CostSlot).IfExists()?.Image = "btn_yellow_L";
        ShowPrice(mLabelCostBtn, _data.mCost, diamonds);
    }

    /// <summary>Red if the player has less than that.</summary>
    private void ShowPrice(Label? label, int price, int has)
    {
        if (label.Exists())
        {
            _ownColors.TryAdd(label, label.Color);
            (label.Text, label.Color) = (GameTool.Grouped(price), has < price ? GameTool.Missing : _ownColors[label]);
        }
    }
}

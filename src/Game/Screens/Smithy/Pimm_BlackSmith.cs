using System.Globalization;
using Pimm.Core.Events;
using Pimm.Engine.Drawing;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Smithy;

/// <summary>What the smith is doing.</summary>
public enum BlackSmithActionType
{
    BlackSmithType_Normal,

    /// <summary>He works, and can be hurried.</summary>
    BlackSmithType_SpeedUp,

    /// <summary>A finished piece waits for the player.</summary>
    BlackSmithType_Reward,
}

/// <summary>The smith makes a fine piece of equipment out of a good one and some materials. It takes him hours.</summary>
public sealed partial class Pimm_BlackSmith : Component
{
    private const int ForgeText = 2982, HurryText = 2983, CollectText = 1997;
    private const int SmithIsBusy = 2963, CollectFirst = 2984, TakesTime = 98308;

    /// <summary>Power, agility, intelligence, everybody: the page t shows the pieces of type t + 1.</summary>
    private static readonly int[] Pages = [2399, 2401, 2400, 1745];

    public ZqGridScript? mGrid;
    public UITabList? mUITabList;
    public PimmCurrencyPropertyScript? mCurrencyProperty;

    public Sprite? mTargetQuilty;
    public UITextureInfo? mTextureInfoTarget;
    public Label? mLabelName;

    /// <summary>The good piece that goes into the fire.</summary>
    public Sprite? mSourceQuilty;
    public UITextureInfo? mTextureInfoSource;
    public SceneObject? mStateSource;
    public List<SceneObject> mSourceStars = [];

    /// <summary>The materials, a place each.</summary>
    public List<Sprite> mSpriteQuilties = [];
    public List<UITextureInfo> mTextureInfos = [];
    public List<Label> mLabelNums = [];

    /// <summary>Shown while the smith works.</summary>
    public List<SceneObject> mSpeedUpObj = [];
    public ProgressBar? mProgressBar;
    public Label? mLabelSpeedUpValue;
    public Label? mLabelSpeedUpCost;
    public Label? mLabelActionBtn;

    /// <summary>How long the smith will work on it, before he begins.</summary>
    public Label? mLabelNeedTime;
    public Particles? mParticleSys;

    private List<TargetEquip> mTargetEquipList = [];
    private List<TargetEquip> mTargetEquipTypeList = [];
    private List<GameItem> mMaterialItemList = [];
    private BlackSmithActionType actionType;
    private int blackSmithType;
    private int iSelectIndex;
    private double _readyAt = -1;

    /// <summary>The button sells haste where it took the order.</summary>
    private readonly NewPrice _haste = new();

    private int fBlackSmithTime = 1;
    private int iCostDiamond;

    private static stPlayerAction? Work => Own.Info?.mBlackSmith is { itemComposeEquipmentDst.iItemID: not 0 } work ? work : null;

    /// <summary>The piece that is shown on the anvil; 0 for none.</summary>
    private int Target => actionType == BlackSmithActionType.BlackSmithType_Normal
        ? mTargetEquipTypeList.ElementAtOrDefault(iSelectIndex)?.iEquipID ?? 0
        : Work?.itemComposeEquipmentDst?.iItemID ?? 0;

    public void Open()
    {
        GuideManager.GuideStepFinish(enGuide.GuideBlackSmith, 2);
        if (mUITabList.Exists())
        {
            mUITabList.SetTabList(Pages);
            mUITabList.SetDisplay(blackSmithType, HandleSelectStateCallback);
        }

        mCurrencyProperty.IfExists()?.SetDisplay(KnownNumbers.ScrapIron, KnownNumbers.SilverIngot, Currencies.Diamonds, Currencies.Gold);
        SetData(isNew: true);
    }

    public void OnCloseClick() => Pimm_BlackSmithSgl.PopHidden();

    /// <summary>Has the smith begin, hurry, or hand over what he has made.</summary>
    public void OnBlackSmithClick()
    {
        if (Target is not (> 0 and var target) || Own.Bag is not { } bag)
        {
            return;
        }

        if (actionType != BlackSmithActionType.BlackSmithType_Normal)
        {
            if ((iCostDiamond == 0 || _haste.IsSeen())
                && CoinInfoPanelSgl.isEnoughItem(ItemFactory.GetInstance().GetItem(Currencies.Diamonds), iCostDiamond, isShowCoinInfo: true))
            {
                bag.SendBlacksmithRequest(target, 0, 0, enComposeEquipmenttype.enComposeEquipmenttype_Accelerate);
            }
        }
        else if (mEquipMaterial is not { } source)
        {
            AskForSource(mLabelActionBtn);
        }
        else if (mMaterialItemList.Find(material => !IsEnough(material)) is { } missing)
        {
            CoinInfoPanelSgl.GetInstance().Open(missing.ID, isMoreTips: true, missing.Count);
        }
        else if (source.mLevel > 0 || source.mOwnerUUID > 0)
        {
            Question.Ask(
                WhatBurns(source),
                () =>
                {
                    // By now it may lie elsewhere in the bag.
                    if (SourcesFor(target).Find(piece => IsSame(piece, source)) is { } same)
                    {
                        Begin(same);
                    }
                },
                isLoss: true);
        }
        else
        {
            Begin(source);
        }

        void Begin(EquipInfo piece) => bag.SendBlacksmithRequest(
            target, EntryId.Place(piece.mUUID), piece.mOwnerUUID, enComposeEquipmenttype.enComposeEquipmenttype_Active);
    }

    public void OnTargetEquipClick() => ShowProperties(Target, 0);

    /// <summary>Says what a material is.</summary>
    public void OnMaterialClick(SceneObject place)
    {
        if (mMaterialItemList.ElementAtOrDefault(mSpriteQuilties.FindIndex(slot => slot.Object == place)) is not { } material)
        {
            return;
        }

        var texts = LocManager.GetInstance();
        var text = material.itemData is { } item
            ? $"{ItemFactory.NameOf(item)}\n{ItemFactory.DescriptionOf(item)}"
            : $"{texts.GetText(material.equipItem?.mEquipNameLoc ?? 0)}\n{texts.GetText(material.equipItem?.mEquipDesLoc ?? 0)}";
        Explain(text, place, InfoShowType.InfoShowType_Normal, null);
    }

    public void HandleBlackSmithRefreshEvent(int iEventID, object? args)
    {
        if (args is not CMD_COMPOSE_EQUIPMENT_SC reply)
        {
            return;
        }

        SetData(isNew: false);
        _haste.Begin();
        if (reply.iAction == enComposeEquipmenttype.enComposeEquipmenttype_Accelerate)
        {
            UIRewardsShowSgl.GetInstance().Open([new AwardUnit { iType = enAwardType.enAwardType_Item, iId = reply.iEquipDst, iVal = 1 }]);
        }
    }

    /// <summary>The hammer comes down.</summary>
    public void OnStrike() => mParticleSys.IfExists()?.Play();

    protected override void Created()
    {
        if (mGrid.Exists())
        {
            mGrid.onSetCell += cell => (cell as Pimm_BlackSmithItem)?.SetDisplay(mTargetEquipTypeList[cell.Index]);
            mGrid.onCellClick += HandleCellClick;
        }

        if (mMaterialEquipGrid.Exists())
        {
            mMaterialEquipGrid.onSetCell += HandleMaterialSetCallBack;
            mMaterialEquipGrid.onCellClick += HandleMaterialCellClick;
        }

        this.Listen(GlobalEventDef.EVENT_PIMM_COMPOSE_EQUIPMENT, HandleBlackSmithRefreshEvent);

        // Any answer can give the things of the bag other numbers. Heroes and smithy follow within the same frame.
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_SELL_BAGITEM_FINISH, (_, _) => After(0, ReadAnew));
    }

    protected override void EachFrame()
    {
        if (_readyAt < 0)
        {
            return;
        }

        if (_readyAt > Clock.RealNow)
        {
            ShowTime();
        }
        else
        {
            // The player's data has counted, too. If it isn't there yet, it says how long it still takes.
            SetSpeedUpState();
        }
    }

    private void HandleSelectStateCallback(int iIndex, UITabListItem tabItem, bool bSelected, int iSelectIndex)
    {
        tabItem.mSprite.IfExists()?.Image = bSelected ? "tab_on" : "tab";
        if (bSelected && iIndex != blackSmithType)
        {
            blackSmithType = iIndex;
            this.iSelectIndex = 0;
            SetTabData(isNew: true);
            SetSpeedUpState();
        }
    }

    private void HandleCellClick(int row, int col, SceneObject cell)
    {
        if (actionType == BlackSmithActionType.BlackSmithType_Normal)
        {
            Select(mGrid!.IndexOf(row, col));
        }
        else
        {
            Feedback.Warn(actionType == BlackSmithActionType.BlackSmithType_SpeedUp ? SmithIsBusy : CollectFirst);
        }
    }

    /// <summary>Reads everything anew: heroes and bag are other ones after each answer of the server.</summary>
    private void SetData(bool isNew)
    {
        mMaterialEquipObj.IfExists()?.Active = false;
        mTargetEquipList =
        [
            .. from row in ItemFactory.GetInstance().GetEquipItemDic()
               where !string.IsNullOrEmpty(row.mNeedMaterial)
               let hasSource = Own.Bag?.isHaveEquip(EquipmentRules.SourceQuality, row.mEquipPart - 1, row.mEquipType) == true
               select new TargetEquip(row.mID, hasSource && MaterialsOf(row).TrueForAll(IsEnough)),
        ];
        SetTabData(isNew);
        SetSpeedUpState();
    }

    private void ReadAnew() => SetData(isNew: false);

    private void SetTabData(bool isNew)
    {
        var type = blackSmithType + 1;
        mTargetEquipTypeList = mTargetEquipList.FindAll(target => ItemFactory.GetInstance().GetEquipItemByID(target.iEquipID)?.mEquipType == type);
        if (mGrid.Exists())
        {
            mGrid.SetCount(mTargetEquipTypeList.Count, bResetMode: isNew);
            foreach (var (place, cell) in isNew ? mGrid.GetListData().Index() : [])
            {
                cell?.PopIn(place);
            }
        }
    }

    private void Select(int index)
    {
        iSelectIndex = index;
        foreach (var (place, cell) in (mGrid.IfExists()?.GetListData() ?? []).Index())
        {
            (cell as Pimm_BlackSmithItem)?.Mark(place == index && actionType == BlackSmithActionType.BlackSmithType_Normal);
        }

        SetSelectEquip();
        ShowSource(null);
    }

    /// <summary>Shows the piece to be made, and what the smith wants for it unless he has it already.</summary>
    private void SetSelectEquip()
    {
        if (ItemFactory.GetInstance().GetEquipItemByID(Target) is not { } row)
        {
            return;
        }

        mTargetQuilty.IfExists()?.Image = GameTool.GetItemQualityBg((itemQuality)row.mEquipQuilty);
        mTextureInfoTarget.IfExists()?.SetDisplay(row.mUIArtID);
        if (mLabelName.Exists())
        {
            (mLabelName.Text, mLabelName.Color) = (LocManager.GetInstance().GetText(row.mEquipNameLoc), GameTool.GetItemQualityColor(row.mEquipQuilty));
        }

        mLabelNeedTime.IfExists()?.Text = actionType == BlackSmithActionType.BlackSmithType_Normal
            ? LocManager.GetInstance().Format(TakesTime, BuildingLvUpFactory.GetInstance().GetTimeStr(row.mNeedTime))
            : "";
        mMaterialItemList = MaterialsOf(row);
        for (var place = 0; place < mTextureInfos.Count; place++)
        {
            var material = mMaterialItemList.ElementAtOrDefault(place);
            mSpriteQuilties[place].Object.Active = material is not null;
            if (material is not null)
            {
                var (item, equip) = (material.itemData, material.equipItem);
                mSpriteQuilties[place].Image = GameTool.GetItemQualityBg((itemQuality)Math.Max(item?.mQuility ?? equip?.mEquipQuilty ?? 0, 1));
                mTextureInfos[place].SetDisplay(item?.mSmallArtID ?? equip?.mUIArtID);
                mLabelNums[place].Text = actionType == BlackSmithActionType.BlackSmithType_Normal ? GameTool.Grouped(material.Count) : "";
                mLabelNums[place].Color = IsEnough(material) ? Color.White : GameTool.Missing;
            }
        }
    }

    private void SetSpeedUpState()
    {
        var left = Work?.iComposeEquipmentLeft ?? 0;
        actionType = Work is null ? BlackSmithActionType.BlackSmithType_Normal
            : left > 0 ? BlackSmithActionType.BlackSmithType_SpeedUp
            : BlackSmithActionType.BlackSmithType_Reward;
        var isWorking = actionType == BlackSmithActionType.BlackSmithType_SpeedUp;
        _readyAt = isWorking ? Clock.RealNow + left : -1;
        fBlackSmithTime = Math.Max(ItemFactory.GetInstance().GetEquipItemByID(Work?.itemComposeEquipmentDst?.iItemID ?? 0)?.mNeedTime ?? 0, 1);
        iCostDiamond = 0;
        mSpeedUpObj.ForEach(part => part.Active = isWorking);
        mLabelActionBtn.IfExists()?.Text = LocManager.GetInstance().GetText(actionType switch
        {
            BlackSmithActionType.BlackSmithType_SpeedUp => HurryText,
            BlackSmithActionType.BlackSmithType_Reward => CollectText,
            _ => ForgeText,
        });
        Select(iSelectIndex);
        if (Work?.itemComposeEquipmentSrc is { } source)
        {
            ShowSource(new EquipInfo { mEquipID = source.iItemID, mLevel = source.iLevel - 1 });
        }

        if (isWorking)
        {
            ShowTime();
        }
    }

    private void ShowTime()
    {
        var left = _readyAt - Clock.RealNow;
        var seconds = (int)Math.Ceiling(left);
        var secondsOfDiamond = Math.Max(Cells.Int(PlayerFactory.GetInstance().GetGlobalValue(enGlobal.KEY_DIAMOND_SMITHGTIME)), 1);
        iCostDiamond = (seconds + secondsOfDiamond - 1) / secondsOfDiamond;
        mProgressBar.IfExists()?.Value = (float)(1 - (left / fBlackSmithTime));
        mLabelSpeedUpValue.IfExists()?.Text = GameTool.GetInstance().GetFreeChestDscTimeBySecond(seconds);
        mLabelSpeedUpCost.IfExists()?.Text = iCostDiamond.ToString(CultureInfo.InvariantCulture);
    }

    private static List<GameItem> MaterialsOf(Rows.EquipItem row) =>
        ItemFactory.GetInstance().CSVStringToItemList(row.mNeedMaterial);

    private static bool IsEnough(GameItem material) => Holdings.Of(material.ID) >= material.Count;

    private void ShowProperties(int piece, int level)
    {
        if (ItemFactory.GetInstance().GetEquipItemByID(piece) is { } row
            && ItemFactory.GetEquipPropertyDic(piece, level) is { Count: > 0 } properties
            && mTextureInfoTarget.Exists())
        {
            Explain($"{LocManager.GetInstance().GetText(row.mEquipNameLoc)}\n", mTextureInfoTarget.Object, InfoShowType.InfoShowType_Property, properties);
        }
    }

    private static void Explain(string text, SceneObject beside, InfoShowType type, Dictionary<Pimm_Role_Property, int>? properties)
    {
        var panel = beside.GetAbove<Panel>();
        InfoShowSgl.GetInstance().Open(
            text, beside.Position, 0, (panel?.SortingOrder ?? 0) + 2, (panel?.Depth ?? 0) + 2, enType: type, dic: properties);
    }

    /// <param name="isCanCast">The player has all that the smith wants for it.</param>
    internal sealed record TargetEquip(int iEquipID, bool isCanCast);
}

[Screen("PimmBlackSmith", enFuncName.enFuncName_Pimm_BlackSmith, hidesBottom: true)]
public sealed class Pimm_BlackSmithSgl : ScreenSgl<Pimm_BlackSmithSgl, Pimm_BlackSmith>
{
    public void Open() => Show()?.Open();

    [Door(enFunctionOpen.KEY_FUNCTION_IRON_SMITHY)]
    private static void Enter(enFunctionOpen function) => GetInstance().Open();
}

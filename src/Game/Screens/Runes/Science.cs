using System.Globalization;
using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Audio;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Runes;

/// <summary>Makes all heroes of a job stronger for good, level by level, for wood and energy.</summary>
public sealed class Science : Component
{
    private const int LevelText = 1449, HomeText = 1465, NeedsLevelText = 127, DoneText = 1295;
    private const enSound Learnt = (enSound)160;

    public UITabList? mTabList;
    public Sprite? mSpritePos;
    public SceneObject? mSelectSlotObj;
    public SciPropertySlotScript[] mSlots = [];
    public Label? mLabelPropertyName;
    public Label? mLabelPropertyLevel;
    public UITextureInfo? mPropertyTexture;
    public UIRichText? mRichText;

    /// <summary>The two faces of the detail: with a next level, and at the highest.</summary>
    public SceneObject? mNormalPropertyShow;
    public SceneObject? mMaxPropertyShow;
    public Label? mLabelMaxProperty;
    public SceneObject? mLabelMaxDes;

    public Label? mLabelCurrentValue;
    public Label? mLabelNextValue;
    public CostItem? mCost;
    public CostItem? mCost1;
    public SceneObject? mUpgradeObj;

    /// <summary>Says that the home is too small.</summary>
    public Label? mLabelBaseLevel;

    public SceneObject? mUpgradeParticle;

    public PimmCurrencyPropertyScript? mCurrencies;

    private int mRolePosType;
    private int mCurrentSlot = 1;
    private int mNextRuneID;

    private static RuneFactory Tables => RuneFactory.GetInstance();

    public void Open()
    {
        mCurrencies.IfExists()?.SetDisplay([Currencies.Wood, Currencies.Energy, Currencies.Diamonds]);
        Array.ForEach(mSlots, slot => slot.mSciSlotEvent = OnSlotChange);
        mTabList.IfExists()?.SetTabList(Enumerable.Range(0, RuneRules.Jobs));
        mTabList.IfExists()?.SetDisplay(mRolePosType, OnRoleTabStateChange);
        RuneSystem.SendQueryScienceInfo();
    }

    public void OnCloseClick() => ScienceSgl.PopHidden();

    /// <summary>The list calls it for each of its tabs.</summary>
    public void OnRoleTabStateChange(int iIndex, UITabListItem tabItem, bool bSelected, int iSelectIndex)
    {
        tabItem.mSprite.IfExists()?.Image = bSelected ? "btn_class_filter_on" : "btn_class_filter";
        if (!bSelected)
        {
            return;
        }

        mRolePosType = iIndex;
        mSpritePos.IfExists()?.Image = $"cardclass_{iIndex}";
        var count = Tables.GetSlotNumByPageSlot(iIndex);
        foreach (var (place, slot) in mSlots.Index())
        {
            slot.SetEnabled(place < count);
        }

        OnSlotChange(mCurrentSlot);
    }

    public void OnSlotChange(int iSlot)
    {
        mCurrentSlot = mSlots.ElementAtOrDefault(iSlot - 1)?.IsEnabled == true ? iSlot : 1;
        if (mSlots.ElementAtOrDefault(mCurrentSlot - 1) is { } chosen)
        {
            mSelectSlotObj.IfExists()?.SetParent(chosen.Object, keepWorld: false);
        }

        SetDisplay();
    }

    public void SetDisplay()
    {
        if (Own.Runes?.GetRunePageData(RuneRules.SciencePage(mRolePosType)) is not { } page)
        {
            return;
        }

        foreach (var (place, slot) in mSlots.Index().Where(static slot => slot.Item.IsEnabled))
        {
            var rune = page.stRunePageInfoDetailList.ElementAtOrDefault(place)?.iRuneEquipItemId ?? 0;
            var first = Tables.GetRuneItemByPosSlotLevel(mRolePosType, place + 1, 1)?.mID ?? 0;
            slot.SetDisPlay(rune > 0 ? rune : first, isInit: rune < 1);
            if (place + 1 == mCurrentSlot)
            {
                SetPropertyDetail(rune, rune > 0 ? rune + 1 : first);
            }
        }
    }

    /// <summary>What a property gains: health counts in percent.</summary>
    public static string parsingProp(PropData prop) => prop.id switch
    {
        1 => prop.value.ToString(CultureInfo.InvariantCulture) + "%",
        2 => prop.value.ToString(CultureInfo.InvariantCulture),
        _ => "",
    };

    public void OnUpgradeClick()
    {
        var costs = new[] { mCost, mCost1 }.OfType<CostItem>().Where(static cost => cost.Exists() && cost.Object.Active).ToArray();
        var (next, page, slot) = (mNextRuneID, RuneRules.SciencePage(mRolePosType), mCurrentSlot);
        var diamonds = costs.Sum(DiamondsFor);
        if (CostItem.ExecuteCostDetection(costs, answer =>
        {
            UIMessageBoxSgl.PopHidden();
            if (answer != enClickType.enType_YES)
            {
                return;
            }

            if (GameManager.GetInstance().CheckMoney(enMonetaryUnitType.enMonetaryUnitType_GEM, diamonds))
            {
                RuneSystem.SendUpgradeProperty(next, page, slot, diamonds);
            }
            else
            {
                UIMessageBoxSgl.GetInstance().Open(enMessageGetMoreType.enType_Diamond);
            }
        }))
        {
            RuneSystem.SendUpgradeProperty(next, page, slot);
        }
    }

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_QUERY_SCIENCE_INFO, (_, _) => SetDisplay());
        this.Listen(GlobalEventDef.EVENT_SCIENCE_UPGRADE_FINISH, (_, _) => HandleScienceUpgradeCallBack());
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => RuneSystem.SendQueryScienceInfo());
    }

    private static void Show(SceneObject? part, bool isShown) => part.IfExists()?.Active = isShown;

    private static int DiamondsFor(CostItem cost) => BuildingLvUpFactory.GetInstance().GetNeedDiamondByType(
        cost.iLackValue, cost.mPropId == enPropId.enPropId_CostIron ? eChangeDiamondType.eTYPY_Icon : eChangeDiamondType.eTYPY_Source);

    private static string ValueOf(Rows.RuneItem? rune) =>
        RuneFactory.CSVStringToPropDataList(rune?.mProperty ?? "") is [var first, ..] ? parsingProp(first) : "";

    private void SetPropertyDetail(int current, int next)
    {
        var (now, then) = (Tables.GetRuneItemByID(current), Tables.GetRuneItemByID(next));
        var isHighest = now is not null && (then is null || then.mSlot != now.mSlot || then.mCardType != now.mCardType);
        Show(mNormalPropertyShow, !isHighest);
        Show(mMaxPropertyShow, isHighest);
        Show(mLabelMaxProperty.IfExists()?.Object, isHighest);
        Show(mLabelMaxDes, isHighest);
        ShowHeader(isHighest ? now : then);
        if (isHighest || then is null)
        {
            mLabelMaxProperty.IfExists()?.Text = ValueOf(now);
            ShowCosts([]);
            Show(mUpgradeObj, false);
            Show(mLabelBaseLevel.IfExists()?.Object, false);
            return;
        }

        mNextRuneID = next;
        mLabelCurrentValue.IfExists()?.Text = now is null && RuneFactory.CSVStringToPropDataList(then.mProperty) is [var first, ..]
            ? parsingProp(first with { value = 0 }) : ValueOf(now);
        mLabelNextValue.IfExists()?.Text = ValueOf(then);
        ShowCosts(ItemFactory.GetInstance().CSVStringToAwardUnitList(then.mCost));
        var isLarge = (TileMapEditorManager.GetInstanceWithoutCreate()?.BaseHandler.IfExists()?.BaseParam.base_lv ?? 0) >= then.mBaseLevelLimit;
        Show(mUpgradeObj, isLarge);
        if (mLabelBaseLevel.Exists())
        {
            var texts = LocManager.GetInstance();
            mLabelBaseLevel.Object.Active = !isLarge;
            mLabelBaseLevel.Text = texts.Format(NeedsLevelText, texts.GetText(HomeText) ?? "", then.mBaseLevelLimit);
        }
    }

    private void ShowHeader(Rows.RuneItem? rune)
    {
        if (rune is not null)
        {
            var texts = LocManager.GetInstance();
            mLabelPropertyName.IfExists()?.Text = texts.GetText(rune.mName);
            mLabelPropertyLevel.IfExists()?.Text = texts.Format(LevelText, rune.mLevel);
            mPropertyTexture.IfExists()?.SetDisplay(rune.mArtID);
            mRichText.IfExists()?.Set(texts.GetText(rune.mPropertyDes), Color.White);
        }
    }

    private void ShowCosts(List<AwardUnit> costs)
    {
        foreach (var (place, cost) in new[] { mCost, mCost1 }.Index())
        {
            Show(cost.IfExists()?.Object, place < costs.Count);
            if (place < costs.Count)
            {
                cost.IfExists()?.SetDisplay(costs[place]);
            }
        }
    }

    private void HandleScienceUpgradeCallBack()
    {
        if (mUpgradeParticle.Exists())
        {
            mUpgradeParticle.Active = false;
            mUpgradeParticle.Active = true;
        }

        ZqAudioSgl.GetInstance().PlayUISoundEffect(Learnt);
        Feedback.GoodNews(DoneText);
        SetDisplay();
    }
}

/// <summary>A property that science can raise, and how far it has come.</summary>
public sealed class SciPropertySlotScript : Component
{
    private const int LevelOf = 2392;

    public UITextureInfo? mTextureInfo;
    public Label? mLabelLevel;
    public SceneObject? mLockObj;

    private int iSlot = 1;

    /// <summary>Told the slot when the player chooses it.</summary>
    public Action<int>? mSciSlotEvent { get; set; }

    /// <summary>Whether the job has such a slot.</summary>
    [NotAValue]
    public bool IsEnabled { get; private set; } = true;

    public void SetEnabled(bool enabled)
    {
        IsEnabled = enabled;
        mLockObj.IfExists()?.Active = !enabled;
        mLabelLevel.IfExists()?.Object.Active = enabled;
        if (!enabled)
        {
            mTextureInfo.IfExists()?.SetDisplay("yanjiuyuan_0");
        }
    }

    /// <param name="isInit">Nothing was learnt here yet.</param>
    public void SetDisPlay(int iRuneID, bool isInit)
    {
        if (RuneFactory.GetInstance().GetRuneItemByID(iRuneID) is { } rune)
        {
            iSlot = rune.mSlot;
            mTextureInfo.IfExists()?.SetDisplay(rune.mArtID);
            mLabelLevel.IfExists()?.Text = LocManager.GetInstance().Format(
                LevelOf, isInit ? 0 : rune.mLevel, RuneFactory.GetInstance().GetMaxLevelByPosAndSlot(rune.mCardType, rune.mSlot));
        }
    }

    public void OnSciClick() => mSciSlotEvent?.Invoke(iSlot);
}

[Screen("Science", enFuncName.enFuncName_Science, hidesBottom: true)]
public sealed class ScienceSgl : ScreenSgl<ScienceSgl, Science>
{
    [Door(enFunctionOpen.KEY_FUNCTION_SCIENCE)]
    private static void Enter(enFunctionOpen function) => GetInstance().Open();

    public void Open() => Show()?.Open();
}

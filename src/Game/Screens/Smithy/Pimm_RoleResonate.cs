using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Smithy;

/// <summary>The tower of harmony: the five best heroes lend their level to those who stand in its places.</summary>
public sealed class Pimm_RoleResonate : Component
{
    private const int Places = 80;
    private const int BeReadyNow = 1340, OpenEarly = 1341, OpenPlace = 1342, JustToBeSure = 571, AllRight = 724;
    private const int Title = 2463, Rules = 2378, NobodyIsFree = 93652;

    /// <summary>Where the best stand, the very best first, and their levels.</summary>
    public List<UISmallPartItemScript> mHeroRoot = [];
    public List<SceneObject> mLabelObj = [];
    public List<Label> mLabels = [];

    public ZqGridScript? mHeroGrid;
    public ResonateChoose? mChoosePanel;
    public ResonateRemove? mRemovePanel;
    public ResonateComplete? mResonateComplete;
    public PimmCurrencyPropertyScript? mCurrency;

    /// <summary>How many heroes are there, and how many places are open.</summary>
    public Label? mLabelHeroCount;
    public Label? mLabelResonateCount;
    public Label? mLabelInfo;

    private List<TankItemInfo> mIncomingList = [];
    private List<TankItemInfo> mUseHeroItemInfoList = [];

    private static List<TankInfoResonate> Records => Own.Info?.mTankResonateList ?? [];

    public void Open()
    {
        GuideManager.GuideStepFinish(enGuide.GuideMoonTemple, 2);
        mCurrency.IfExists()?.SetDisplay(Currencies.Diamonds);
        mLabelInfo.IfExists()?.Text = LocManager.GetInstance().GetText(Rules);
        ReadHeroes();
        ShowBest();
        SetRightData();
    }

    public void OnClose() => Pimm_RoleResonateSgl.PopHidden();

    public void OnInfo()
    {
        var texts = LocManager.GetInstance();
        HelpInforSgl.GetInstance().Open(texts.GetText(Title) ?? "", texts.GetText(Rules) ?? "");
    }

    public void HandleCellClick(int row, int col, SceneObject obj)
    {
        if (obj.Get<ResonateItemScript>() is not { } place)
        {
            return;
        }

        var index = place.GetResonateItemIndex();
        switch (place.GetResonateItemType())
        {
            case enResonateItemType.enResonate_Open when TankFactory.GetInstance().GetCrystalLatticeItem(index + 1) is { } price:
                Ask(price.mOpenLv == 0 ? OpenPlace : OpenEarly, price.mOpenCost, index, enResonate.enResonate_OpenByDiamond);
                break;

            case enResonateItemType.enResonate_Up when mUseHeroItemInfoList.Count == 0:
                Feedback.Warn(NobodyIsFree);
                break;

            case enResonateItemType.enResonate_Up:
                mChoosePanel.IfExists()?.SetDisPlay(mUseHeroItemInfoList, index);
                break;

            case enResonateItemType.enResonate_Down when TankSystem.GetTankItemInfoByUUID(place.GetResonateData()?.iTankUUID ?? 0) is { } hero:
                mRemovePanel.IfExists()?.SetDisPlay(hero, index);
                break;

            case enResonateItemType.enResonate_ResetTime:
                Ask(BeReadyNow, place.GetLeftTimeNeedDiamond(), index, enResonate.enResonate_ResetLeftTime);
                break;
        }
    }

    /// <summary>Something has changed in one place, or with an index below 0 everywhere.</summary>
    public void HandleCurrencyRefreshEvent(int iEventID, object? args)
    {
        if (args is not EventArgs_Resonate change)
        {
            return;
        }

        ReadHeroes();
        SetRightData();
        if (change.type == (int)enResonate.enResonate_UP && Records.ElementAtOrDefault(change.index) is { } record)
        {
            mResonateComplete.IfExists()?.SetDisPlay(record);
        }
    }

    protected override void Created()
    {
        if (mHeroGrid.Exists())
        {
            mHeroGrid.onSetCell += HandleSetCell;
            mHeroGrid.onCellClick += HandleCellClick;
        }

        this.Listen(GlobalEventDef.EVENT_PIMM_HERO_RESONATE_REFRESH, HandleCurrencyRefreshEvent);
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => HandleAssets());
    }

    /// <summary>Heroes are other ones now, so nobody can be chosen in a panel from before.</summary>
    private void HandleAssets()
    {
        mChoosePanel.IfExists()?.Cancel();
        mRemovePanel.IfExists()?.Cancel();
        ReadHeroes();
        SetRightData();
    }

    private void HandleSetCell(ZqBaseCellScript cell)
    {
        var index = cell.Index;
        (cell as ResonateItemScript)?.SetDisplay(Records.ElementAtOrDefault(index), index, Records.Count);
    }

    private void ReadHeroes()
    {
        mIncomingList = HarmonyTower.Rank();
        mUseHeroItemInfoList = HarmonyTower.FindFree(mIncomingList);
    }

    /// <summary>Fewer than five leave the first places empty.</summary>
    private void ShowBest()
    {
        var empty = mHeroRoot.Count - Math.Min(mIncomingList.Count, mHeroRoot.Count);
        for (var place = 0; place < mHeroRoot.Count; place++)
        {
            mLabelObj[place].Active = place >= empty;
            if (place >= empty)
            {
                var hero = mIncomingList[place - empty];
                mLabels[place].Text = LocManager.GetInstance().Format(enLanguage.KEY_ROLEDETAIL_LEVEL, hero.iHealthLv);
                mHeroRoot[place].Setdisplay(TankFactory.GetInstance().GetTankSkinItemByID(hero.iCurSkin), place);
            }
        }
    }

    private void SetRightData()
    {
        mHeroGrid.IfExists()?.SetCount(Places, bResetMode: false);
        mLabelHeroCount.IfExists()?.Text = $"{HarmonyTower.Count}";
        mLabelResonateCount.IfExists()?.Text = $"{Records.Count}/{Places}";
    }

    private static void Ask(int question, int cost, int index, enResonate command)
    {
        var texts = LocManager.GetInstance();
        UIMessageBoxSgl.PayWithDiamonds(
            new MessageBoxData
            {
                mMessageBoxType = enMessageBoxType.enType_OK,
                mMessageBoxShowType = enMessageBoxShowType.enType_Cost,
                strCostXml = $"{(int)enAwardType.enAwardType_Prop}#{(int)enPropId.enPropId_Diamond}#{cost}",
                mTitle = texts.GetText(JustToBeSure),
                mContent = texts.Format(question, cost, index + 1),
                mMidBtnDes = texts.GetText(AllRight),
                mCost = cost,
            },
            () => Own.Heroes?.SendHeroResonate(command, 0, index));
    }
}

[Screen("RoleResonate", enFuncName.enFuncName_Pimm_RoleResonate, hidesBottom: true)]
public sealed class Pimm_RoleResonateSgl : ScreenSgl<Pimm_RoleResonateSgl, Pimm_RoleResonate>
{
    public void Open() => Show()?.Open();

    [Door(enFunctionOpen.KEY_FUNCTION_RESONANCE)]
    private static void Enter(enFunctionOpen function) => GetInstance().Open();
}

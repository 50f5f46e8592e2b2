using System.Globalization;
using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.LineUp;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Stages;

/// <summary>
/// A stage: who waits there, what a win brings, and how often it may still be fought. A window of its own, and a card in the list of
/// bosses, which has a picture of the boss.
/// </summary>
public sealed class DraskMapStageInfoScript : Component
{
    private const int MostFightsLeft = 3;
    private const int FirstWin = 165, EveryWin = 166, AreaAndStage = 473, FastestIn = 564, Buy = 602, FightsLeft = 921;
    private const int BuyOneMoreFight = 922, OneMoreFight = 926, StillAhead = 928;
    public Widget? mTopGrid;
    public Template? mTopItem;
    public Widget? mBottomGrid;
    public Template? mBottomItem;
    public Label? mLabelTitle;

    /// <summary>The fights that are left.</summary>
    public Label? mLabelCDTime;

    public SceneObject? mLabelNoReward;

    /// <summary>First win or every win; on a closed card, what opens it.</summary>
    public Label? mBottomTitle;

    public SceneObject? mButtonChallengeObj;

    /// <summary>What every fight here costs. Most cost nothing.</summary>
    public SceneObject? mButtonFightobj;
    public Sprite? mTextureCost;
    public Label? mLabelCost;
    public SceneObject? mBottomRightObj;
    public SceneObject? mBottomRightAddObj;

    /// <summary>Only boss cards have it.</summary>
    public UITextureInfo? mTextureTank;

    public SceneObject? mMapStageInfoRoot;
    public PassInfoScript? passInfo;

    private Rows.PvELevelItem? mPvELevelItem;
    private bool mIsBoss;
    private int mFightCost;
    private int mCostIndex;
    private int mFightLeft = 1;
    private bool mIsClick = true;

    private static PVEFactory Levels => PVEFactory.GetInstance();

    private static LocManager Texts => LocManager.GetInstance();

    /// <param name="num">The place of the stage in its area.</param>
    /// <param name="isView">Nothing can be done but look.</param>
    public void Open(int index, int num, bool isBoss, bool isView)
    {
        if (Levels.PvELevelItem(index) is not { } level)
        {
            return;
        }

        (mPvELevelItem, mIsBoss) = (level, isBoss);
        var isFirst = index >= Levels.GetPveNodeID();
        var area = Texts.GetText(level.mAreaName);
        mLabelTitle.IfExists()?.Text = isBoss ? area : Texts.Format(AreaAndStage, area, num);
        mBottomRightObj.IfExists()?.Active = isBoss && !isFirst;
        ShowFights();
        ShowEnemies(index);
        mBottomTitle.IfExists()?.Text = Texts.GetText(isFirst ? FirstWin : EveryWin);
        var rewards = StageRewards.OfNextWin(level);
        StageRewards.Show(rewards, mBottomItem, mBottomGrid, mTextureTank.Exists() ? 0.66f : 0.8f);
        mLabelNoReward.IfExists()?.Active = rewards.Count == 0;
        ShowCost(level);
        mButtonChallengeObj.IfExists()?.Active = !isView;
        if (mTextureTank.Exists())
        {
            ShowBoss(level);
        }

        SwitchStageInfoState(true);
    }

    public void OnBtnBattel()
    {
        if (mPvELevelItem is not { } level)
        {
            return;
        }

        if (!mIsClick)
        {
            UIMessageBoxSgl.GetInstance().Open(enMessageGetMoreType.enType_Gold);
            return;
        }

        if (mIsBoss && level.mID < Levels.GetPveNodeID() && mFightLeft == 0)
        {
            OnFightCost();
            return;
        }

        if (!mTextureTank.Exists())
        {
            WorldMapStageInfoSgl.PopHidden();
        }

        TeamToPrepareSgl.GetInstance().Open(level.mID);
    }

    /// <summary>Offers one more fight against the boss.</summary>
    public void OnFightCost() => UIMessageBoxSgl.PayWithDiamonds(
        new MessageBoxData
        {
            mTitle = Texts.GetText(OneMoreFight),
            mContent = Texts.GetText(BuyOneMoreFight),
            mRightBtnDes = Texts.GetText(Buy),
            mCost = mFightCost,
        },
        BuyFight);

    public void OnPassRankClick()
    {
        if (mPvELevelItem is { } level)
        {
            passInfo.IfExists()?.SetDisplay(level.mID, Texts.Format(FastestIn, level.mAreaId, Levels.GetAreaIndex(level.mID)));
            SwitchStageInfoState(false);
        }
    }

    public void OnStageClick() => SwitchStageInfoState(true);

    public void OnClose() => WorldMapStageInfoSgl.PopHidden();

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_BUY_SHOPITEM_FINISH, HandleBuyFinishEvent);

        // At midnight there is a new fight, and nobody should pay for one then.
        this.Listen(GlobalEventDef.EVENT_GLOBAL_SEGMENT_EVENT, (_, _) => ShowFights());
    }

    private void SwitchStageInfoState(bool isShowMapStage)
    {
        mMapStageInfoRoot.IfExists()?.Active = isShowMapStage;
        passInfo.IfExists()?.Object.Active = !isShowMapStage;
    }

    private void BuyFight()
    {
        if (mPvELevelItem is { } level)
        {
            Own.Shop?.SendElementChangeItemRequest(level.mID, enExchangeCommand.enExchange_DiamondToBossBattleCapability, 0);
        }
    }

    /// <summary>Every card hears of every purchase.</summary>
    private void HandleBuyFinishEvent(int iEventID, object? args)
    {
        if (args is not EventArgs_Buy_ShopItem_Finish { command: enExchangeCommand.enExchange_DiamondToBossBattleCapability } bought
            || bought.mShopID != mPvELevelItem?.mID
            || Own.Info is not { } profile)
        {
            return;
        }

        var record = Levels.GetPveBossDataById(bought.mShopID);
        if (record is null)
        {
            profile.mPveBossDataList.Add(record = new() { iGamePVENodeID = bought.mShopID });
        }

        record.iLeftCount = bought.leftCount;
        record.iCostIndex = mCostIndex + 1;
        ShowFights();
    }

    private void ShowFights()
    {
        if (mPvELevelItem is not { } level)
        {
            return;
        }

        var record = Levels.GetPveBossDataById(level.mID);
        (mFightLeft, mCostIndex) = (record?.iLeftCount ?? 1, record?.iCostIndex ?? 0);
        var prices = Cells.Ints(level.mFightCost);
        mFightCost = prices.Length == 0 ? 0 : prices[Math.Min(mCostIndex, prices.Length - 1)];
        mLabelCDTime.IfExists()?.Text = string.Create(
            CultureInfo.InvariantCulture, $"{Texts.GetText(FightsLeft)}: {mFightLeft}/{level.mFightCount}");
        mBottomRightAddObj.IfExists()?.Active = mFightLeft < MostFightsLeft;
    }

    private void ShowCost(Rows.PvELevelItem level)
    {
        mIsClick = true;
        var costs = Cells.Triples(level.mCost).ToArray();
        mButtonFightobj.IfExists()?.Active = costs.Length > 0;
        if (costs is [var cost, ..])
        {
            mIsClick = GameManager.GetInstance().CheckMoney((enMonetaryUnitType)cost.Id, cost.Count);
            mTextureCost.IfExists()?.Image = ItemFactory.GetInstance().GetItem(cost.Id, (enAwardType)cost.Type, 0)?.mSmallArtID;
            mLabelCost.IfExists()?.Text = GameTool.Grouped(cost.Count);
            mLabelCost.IfExists()?.Color = mIsClick ? Color.White : GameTool.Missing;
        }
    }

    private void ShowEnemies(int level)
    {
        if (!mTopGrid.Exists())
        {
            return;
        }

        mTopGrid.Object.DestroyChildren();
        foreach (var enemy in HeroCells.EnemiesOf(level).OfType<TankItemInfo>())
        {
            mTopItem?.Create(mTopGrid.Object)?.Get<MapStageCardItem>()?.SetDisPlay(enemy.mTankID, enemy.iHealthLv);
        }
    }

    /// <summary>A boss can be fought once the player has come to it.</summary>
    private void ShowBoss(Rows.PvELevelItem level)
    {
        mTextureTank.IfExists()?.SetDisplay(TankFactory.GetInstance().GetTankItem(HeroCells.BossOf(level.mID)?.mTankID ?? 0)?.mUIArtName);
        if (level.mID > Levels.GetPveNodeID())
        {
            mButtonChallengeObj.IfExists()?.Active = false;
            mBottomRightObj.IfExists()?.Active = false;
            mBottomTitle.IfExists()?.Text = Texts.Format(StillAhead, Texts.GetText(level.mAreaName));
        }
    }
}

[Screen("PVEStagePanel", enFuncName.enFuncName_WorldMapStageInfo)]
public sealed class WorldMapStageInfoSgl : ScreenSgl<WorldMapStageInfoSgl, DraskMapStageInfoScript>
{
    /// <inheritdoc cref="DraskMapStageInfoScript.Open"/>
    public void Open(int index, int num, bool isBoss, bool isView) => Show()?.Open(index, num, isBoss, isView);

    public void OnPassRankClick() => mPrefaObj.IfExists()?.Get<DraskMapStageInfoScript>()?.OnPassRankClick();
}

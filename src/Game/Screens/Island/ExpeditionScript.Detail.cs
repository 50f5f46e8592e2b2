using System.Globalization;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Island;

/// <content>One expedition: who goes, what it brings, and its start.</content>
public sealed partial class ExpeditionScript
{
    private const int TooFew = 1381, TooWeak = 1382, NotBack = 3111;

    private static readonly Color Enough = Color.FromBytes(139, 224, 102);

    /// <summary>Title and description of each place on the map.</summary>
    private static readonly (int Title, int Description)[] Texts =
        [(2002, 2003), (2004, 2005), (1984, 1985), (1982, 1983), (1978, 1979), (1980, 1981), (1986, 1987)];

    public SceneObject? mExpeditionDetailInfo;
    public Label? mLabelExpeditionItemTitle;
    public Label? mLabelDes;
    public Sprite? mSpriteTitleBg;
    public UITextureInfo? mTextureIconInfo;

    /// <summary>How many there are of each thing that the heroes bring, and where it is shown.</summary>
    public Label?[] mLabelRewardNums = [];
    public SceneObject?[] mRewardModels = [];

    public SceneObject? mInfoObj1;
    public SceneObject? mInfoObj2;
    public Label? mLabelNeedFightValue;
    public SceneObject? mNeedFightValueObj;
    public Label? mLabelTime;
    public Label? mLabelTime2;

    /// <summary>Start; the way to the season token; start for diamonds.</summary>
    public SceneObject? mBtnObj1;
    public SceneObject? mBtnObj2;
    public SceneObject? mBtnObj3;
    public Label? mLabelDiamondCost;

    public SceneObject? mHeroesObj;
    public ZqGridScript? mHeroGrid;
    public PrepareHeroItemScript?[] mSelectHeroItems = [];
    public SceneObject?[] mNoSelectHeroItems = [];
    public Label? mSelectHeroFightValue;
    public SceneObject? mFightValueObj;

    private readonly List<TankItemInfo> mUseHeroItemInfoList = [];
    private readonly List<int> mSelectHeroUUIDList = [];

    private ExpeditionItemData? mCurrentExpedition;
    private int iCurrentFightValue;
    private int iLeftTime;

    private static int Diamonds =>
        Cells.Awards(PlayerFactory.GetInstance().GetGlobalValue(enGlobal.KEY_EXPEDTTION_GIFT113)) is [var price, ..] ? price.Count : 0;

    public void HandleExpeditionItemClickCallBack(ExpeditionItemData data)
    {
        if (data.mStateType == ExpeditionStateType.ExpeditionStateType_Reward)
        {
            Claim(data);
            return;
        }

        mExpeditionDetailInfo.IfExists()?.Active = true;
        Show(data);
    }

    public void OnCloseExpeditionDetailClick()
    {
        mCurrentExpedition = null;
        Cancel(WaitTime);
        mExpeditionDetailInfo.IfExists()?.Active = false;
    }

    /// <summary>The button that starts: for some expeditions something is missing before.</summary>
    public void OnBtnClick()
    {
        switch (mCurrentExpedition?.mType)
        {
            case ExpeditionType.ExpeditionType_Token when Own.Info?.mTokenChestEnable != true:
                CoinInfoPanel.JumpToFunction((int)enFunctionOpen.KEY_FUNCTION_YUESHENENCI);
                break;

            case ExpeditionType.ExpeditionType_Diamond
                when !CoinInfoPanelSgl.isEnoughItem(
                    ItemFactory.GetInstance().GetItem(Currencies.Item(enPropId.enPropId_Diamond) ?? 0), Diamonds, isShowCoinInfo: true):
                break;

            default:
                OnExpeditionClick();
                break;
        }
    }

    public void OnExpeditionClick()
    {
        if (mCurrentExpedition is not { mStateType: ExpeditionStateType.ExpeditionStateType_Enemy } current)
        {
            return;
        }

        switch (ExpeditionRules.RefusalFor(mSelectHeroUUIDList.Count, iCurrentFightValue, current.iFightValue))
        {
            case 0:
                Start(current);
                break;

            case ErrorCode.en_ErrorCode_HeroesTooWeak:
                Feedback.Warn(TooWeak);
                break;

            default:
                Feedback.Warn(TooFew);
                break;
        }
    }

    /// <summary>Tells what a thing is that the heroes bring.</summary>
    public void OnRewardClick(int place)
    {
        if (RewardAt(place) is { } goods && ElementFactory.GetInstance().ElementItem(goods.mItemID) is { } element
            && mRewardModels[place].IfExists() is { } model)
        {
            InfoShowSgl.GetInstance().Open($"{ElementFactory.NameOf(element)}\n{ElementFactory.DescriptionOf(element)}", model.Position);
        }
    }

    private void Start(ExpeditionItemData expedition)
    {
        var request = new CMD_ACTIVE_ARCHIVE_CS { iArchiveID = expedition.iAchievementID, iArchiveType = (int)Kind };
        request.lstTankUUID.AddRange(mSelectHeroUUIDList);
        if (expedition.mType != ExpeditionType.ExpeditionType_Diamond)
        {
            Own.Profile?.SendActiveArchiveRequest(request);
            return;
        }

        Own.Shop?.SendElementChangeItemRequest(
            Diamonds,
            enExchangeCommand.enExchange_DiamondConsume,
            0,
            paid =>
            {
                if (paid is not null)
                {
                    Own.Profile?.SendActiveArchiveRequest(request);
                }
            },
            payment => payment.csActiveArchive = request);
    }

    private static void Claim(ExpeditionItemData expedition) =>
        Own.Profile?.SendAchievementRewardRequest(expedition.iAchievementID, isToken: false);

    private static TankItemInfo? HeroOf(int uuid) => Own.Heroes?.GetTankItemInfo(uuid);

    private Rows.ShopItem? RewardAt(int place) =>
        mCurrentExpedition?.iRewardShopIDs is { } rows && place < rows.Length ? ShopFactory.GetInstance().GetShopItem(rows[place]) : null;

    private void Show(ExpeditionItemData data)
    {
        var isNew = mCurrentExpedition?.iAchievementID != data.iAchievementID || mCurrentExpedition.mStateType != data.mStateType;
        mCurrentExpedition = data;
        Cancel(WaitTime);
        if (data.mStateType is ExpeditionStateType.ExpeditionStateType_Reward or ExpeditionStateType.ExpeditionStateType_Finish)
        {
            OnCloseExpeditionDetailClick();
            if (data.mStateType == ExpeditionStateType.ExpeditionStateType_Reward)
            {
                // They have come back while the player was waiting for them.
                Claim(data);
            }

            return;
        }

        if (PlayerFactory.GetInstance().GetAchievementItem(data.iAchievementID) is { } row)
        {
            mSpriteTitleBg.IfExists()?.Image = row.mAchievementIcon;
        }

        mTextureIconInfo.IfExists()?.SetDisplay($"yz_map_{data.index + 1}");
        if (data.index < Texts.Length)
        {
            mLabelExpeditionItemTitle.IfExists()?.Text = LocManager.GetInstance().GetText(Texts[data.index].Title);
            mLabelDes.IfExists()?.Text = LocManager.GetInstance().GetText(Texts[data.index].Description);
        }

        if (isNew)
        {
            ShowRewards();
            ShowState(data);
        }
        else if (data.mStateType == ExpeditionStateType.ExpeditionStateType_Fight)
        {
            Wait(data.iTime);
        }

        ShowNeed(data);
        UpdateSelectHeroInfo();
    }

    /// <summary>A new day may ask for more, also while the player chooses his heroes.</summary>
    private void ShowNeed(ExpeditionItemData data)
    {
        mFightValueObj.IfExists()?.Active = data.mStateType != ExpeditionStateType.ExpeditionStateType_Fight && data.iFightValue > 0;
        mNeedFightValueObj.IfExists()?.Active = data.iFightValue > 0;
        mLabelNeedFightValue.IfExists()?.Text = GameTool.Grouped(data.iFightValue);
    }

    private void ShowState(ExpeditionItemData data)
    {
        var isAway = data.mStateType == ExpeditionStateType.ExpeditionStateType_Fight;
        var needsToken = data.mType == ExpeditionType.ExpeditionType_Token && Own.Info?.mTokenChestEnable != true;
        var needsDiamonds = data.mType == ExpeditionType.ExpeditionType_Diamond;
        mInfoObj1.IfExists()?.Active = !isAway;
        mInfoObj2.IfExists()?.Active = isAway;
        mHeroesObj.IfExists()?.Active = !isAway;
        mBtnObj1.IfExists()?.Active = !isAway && !needsToken && !needsDiamonds;
        mBtnObj2.IfExists()?.Active = !isAway && needsToken;
        mBtnObj3.IfExists()?.Active = !isAway && needsDiamonds;
        mLabelDiamondCost.IfExists()?.Text = Diamonds.ToString(CultureInfo.InvariantCulture);
        mSelectHeroUUIDList.Clear();
        if (isAway)
        {
            mSelectHeroUUIDList.AddRange(data.heroUUIDList.Where(hero => HeroOf(hero) is not null));
            Wait(data.iTime);
            return;
        }

        mLabelTime.IfExists()?.Text = GameTool.GetInstance().GetFreeChestDscTimeBySecond(data.iTime);
        mHeroGrid.IfExists()?.SetCount(mUseHeroItemInfoList.Count, bResetMode: true);
    }

    private void ShowRewards()
    {
        for (var i = 0; i < mRewardModels.Length; i++)
        {
            if (mRewardModels[i].IfExists() is not { Parent: { } cell } model)
            {
                continue;
            }

            cell.Active = i < mCurrentExpedition!.iRewardShopIDs.Length;
            model.DestroyChildren();
            if (RewardAt(i) is { } goods)
            {
                ElementDisplay.ShowModel(goods.mItemID, model);
                mLabelRewardNums.ElementAtOrDefault(i).IfExists()?.Text = goods.mCount > 1 ? GameTool.Grouped(goods.mCount) : "";
            }
        }
    }

    private void UpdateSelectHeroInfo()
    {
        iCurrentFightValue = 0;
        for (var i = 0; i < mSelectHeroItems.Length; i++)
        {
            var hero = i < mSelectHeroUUIDList.Count ? HeroOf(mSelectHeroUUIDList[i]) : null;
            mSelectHeroItems[i].IfExists()?.Object.Active = hero is not null;
            mNoSelectHeroItems.ElementAtOrDefault(i).IfExists()?.Active = hero is null;
            if (hero is not null)
            {
                mSelectHeroItems[i].IfExists()?.SetDisPlay(hero, -1, isResonate: true);
                iCurrentFightValue += TankSystem.ValueOf(hero);
            }
        }

        if (mSelectHeroFightValue.Exists())
        {
            mSelectHeroFightValue.Text = GameTool.Grouped(iCurrentFightValue);
            mSelectHeroFightValue.Color = iCurrentFightValue >= mCurrentExpedition?.iFightValue ? Enough : Color.White;
        }
    }

    private void Wait(int seconds)
    {
        iLeftTime = seconds;
        WaitTime();
        Every(1, 1, WaitTime);
    }

    private void WaitTime()
    {
        if (iLeftTime < 1)
        {
            Cancel(WaitTime);
            Query();
            return;
        }

        mLabelTime2.IfExists()?.Text = GameTool.GetInstance().GetFreeChestDscTimeBySecond(iLeftTime--);
    }

    private void HandleSetCell(ZqBaseCellScript shown)
    {
        if (shown is not PrepareHeroItemScript cell)
        {
            return;
        }

        var hero = mUseHeroItemInfoList[cell.Index];
        cell.SetDisPlay(hero, -1, isResonate: true);
        var away = _shown.Find(data => data.mStateType == ExpeditionStateType.ExpeditionStateType_Fight && data.heroUUIDList.Contains(hero.mTankUUID));
        cell.SetWaitState(away is null ? 0 : mExpeditionItems[away.index]?.LeftTime ?? 0);
    }

    private void HandleCellClick(int row, int col, SceneObject shown)
    {
        if (shown.Get<PrepareHeroItemScript>() is not { } cell || cell.GetTankItemInfo() is not { } hero)
        {
            return;
        }

        var isSelected = cell.GetSelectState();
        if (cell.GetLock() || cell.IsWait())
        {
            Feedback.Warn(cell.GetLock() ? PrepareHeroItemScript.SameHero : NotBack);
            return;
        }

        if (!isSelected && mSelectHeroUUIDList.Count >= ExpeditionRules.Team)
        {
            return;
        }

        cell.SetSelectState(!isSelected);
        if (isSelected)
        {
            mSelectHeroUUIDList.Remove(hero.mTankUUID);
        }
        else
        {
            mSelectHeroUUIDList.Add(hero.mTankUUID);
        }

        // Two of a kind never travel together.
        foreach (var other in mHeroGrid!.GetListData().OfType<PrepareHeroItemScript>())
        {
            if (other.GetHeroID() == hero.mTankID && !other.bIsHero(hero.mTankUUID) && !other.IsWait())
            {
                other.SetLock(!isSelected, spends: false);
            }
        }

        UpdateSelectHeroInfo();
    }
}

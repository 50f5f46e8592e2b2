using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.LineUp;
using Pimm.Game.Screens.Rankings;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Screens.Shops;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Arena;

/// <summary>
/// Fights against the line-ups of other players. The ladder of goals is in Pimm_ArenaScript.Ladder.cs, further fights for diamonds in
/// Pimm_ArenaScript.Tickets.cs.
/// </summary>
public sealed partial class Pimm_ArenaScript : Component
{
    private const int HelpTitle = 2542, Help = 2540;

    public Label? mLabelTitle;
    public Label? mLabelName;
    public Label? mLabelLevel;
    public Label? mLabelFightValue;

    /// <summary>The fight value once more, on the defence button.</summary>
    public Label? mLabelFightValue2;
    public Label? mLabelRank;
    public Label? mLabelScore;

    /// <summary>Who defends the player.</summary>
    public LineUpHeads? mDefenders;

    /// <summary>Without them, nobody finds the player.</summary>
    public SceneObject? mNoDefenceObj;

    /// <summary>Tickets.</summary>
    public Label? mLabelCoin;
    public ZqGridScript? mGrid;
    public UITextureInfo? mTextureInfo;
    public ArenaReward? mArenaRewardObj;
    public ArenaRecord? mArenaRecordObj;

    /// <summary>The guide points at it.</summary>
    public SceneObject? mDefensiveObj;

    /// <summary>Opponents or ladder: one of the two is shown.</summary>
    public SceneObject? mFightObj;
    public SceneObject? mLadderObj;
    public List<Toggle> mPageTabs = [];
    public SceneObject? mHistoryRedObj;

    private readonly List<stArenaPlayerInfo> mArenalist = [];
    private int mScore;

    public void Open()
    {
        GuideManager.GuideStepFinish(enGuide.GuideArena, 2);
        ShowPlayer();
        BuildLadder();
        ShowPage(isLadder: false);
        Query();
        HandleQueryArenaRecordEvent();
    }

    /// <summary>Asks for other opponents.</summary>
    public void OnRefresh() => Own.Profile?.SendQueryArenaList();

    public void OnDefense() => TeamToPrepareSgl.GetInstance().Open(0, enSaveCommanderType.enSaveCommanderType_Arena);

    public void OnRank() => PimmRankSgl.GetInstance().Open();

    public void OnReward() => mArenaRewardObj.IfExists()?.SetDisPlay(mScore);

    public void OnRecord() => mArenaRecordObj.IfExists()?.SetDisPlay();

    public void OnShop() => PimmShopSgl.GetInstance().Open(PimmShopTap.PimmShopTap_Arena);

    public void OnInfoBtn()
    {
        var texts = LocManager.GetInstance();
        HelpInforSgl.GetInstance().Open(texts.GetText(HelpTitle) ?? "", (texts.GetText(Help) ?? "").Replace("\\n", "\n"));
    }

    public void OnFightOpen() => ShowPage(isLadder: false);

    public void OnFightClose() => ShowPage(isLadder: true);

    public void OnBack() => Pimm_ArenaSgl.PopHidden();

    public Vector3 GetDefensiveBtnPos() => mDefensiveObj.IfExists()?.Position ?? Vector3.Zero;

    public void SetDisplay(List<stArenaPlayerInfo> list)
    {
        mArenalist.Clear();
        mArenalist.AddRange(list);
        mGrid.IfExists()?.SetCount(mArenalist.Count, bResetMode: false);
    }

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_PIMM_QUERY_ARENA_LIST, (_, args) => SetDisplay((List<stArenaPlayerInfo>)args!));
        this.Listen(GlobalEventDef.EVENT_PIMM_ROLE_ARMY_SAVE, (_, _) => ShowDefence());
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_BUY_SHOPITEM_FINISH, (_, _) => ShowTickets());
        this.Listen(GlobalEventDef.EVENT_PLAYERINFO_REFRESHACHIEVEMENT, (_, args) =>
            HandlePlayerRefreshAchievementEvent(((EventArgs_PlayerAchievemnetQueue)args!).data));
        this.Listen(GlobalEventDef.EVENT_PLAYERINFO_ACHIEVEMENT_RECEIVE, (_, args) =>
            HandleAchievementReceiveEvent(((EventArgs_AchievementeReceive)args!).data));
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_RANKUPDATE, (_, _) => HandleRankRefreshEvent());
        this.Listen(GlobalEventDef.EVENT_PIMM_QUERY_ARENA_RECORD_LIST, (_, _) => HandleQueryArenaRecordEvent());
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => HandleAssetsEvent());
        if (mGrid.Exists())
        {
            mGrid.onSetCell += HandleSetCell;
        }

        ListenToLadder();
    }

    private static void Query()
    {
        Own.Profile?.SendQueryArenaList();
        SendAchievementQuery();
        Own.Profile?.SendRankRequest(RankType.enRankType_Valiant, 0, RankStatPeriod.enRankStatPeriod_forever);
    }

    private void ShowPlayer()
    {
        if (Own.Info is not { } profile)
        {
            return;
        }

        mTextureInfo.IfExists()?.SetDisplay(PlayerFactory.GetInstance().GetHeadPortraitIcon(profile.mPortraitID == 0 ? 1 : profile.mPortraitID));
        mLabelName.IfExists()?.Text = profile.mName;
        mLabelLevel.IfExists()?.Text = GameTool.ShortLevel(profile.mPlayerLevel);
        mScore = profile.mSeasonPoints;
        mLabelScore.IfExists()?.Text = GameTool.Grouped(mScore);
        mLabelRank.IfExists()?.Text = ArenaRank.Find(mScore) is { } rank ? GameTool.Grouped(rank) : "–";
        ShowDefence();
        ShowTickets();
    }

    private void ShowDefence()
    {
        var team = Own.Heroes?.GetFightArmyInfoList(enSaveCommanderType.enSaveCommanderType_Arena) ?? [];
        var defenders = team.Where(hero => hero.mTankID > 0).ToList();
        var value = GameTool.Grouped(GameTool.CalculateTotleFightValue(defenders));
        mDefenders.IfExists()?.SetDisplay(defenders);
        mNoDefenceObj.IfExists()?.Active = defenders.Count == 0;
        mLabelFightValue.IfExists()?.Text = value;
        mLabelFightValue2.IfExists()?.Text = value;
    }

    private void ShowPage(bool isLadder)
    {
        mFightObj.IfExists()?.Active = !isLadder;
        mLadderObj.IfExists()?.Active = isLadder;
        foreach (var (place, tab) in mPageTabs.Index())
        {
            tab.On = place == (isLadder ? 1 : 0);
        }

        if (isLadder)
        {
            ShowLadder();
        }
    }

    private void HandleSetCell(ZqBaseCellScript cell)
    {
        if (cell is Pimm_ArenaItem item && mArenalist.ElementAtOrDefault(cell.Index) is { } opponent)
        {
            item.SetDisPlay(opponent);
        }
    }

    private void HandleRankRefreshEvent()
    {
        // Other rankings don't say where the player stands in this one.
        if (Own.Profile?.mRankListData is not { iRankType: RankType.enRankType_Valiant } ranking)
        {
            return;
        }

        // The list ends long before the last place.
        var own = ranking.szRankList.Find(entry => entry.strUUID == Own.Info?.mUUID)?.iRankPos ?? ranking.iSelfRank;
        if (own > 0)
        {
            ArenaRank.Keep(mScore, own);
            mLabelRank.IfExists()?.Text = GameTool.Grouped(own);
        }
    }

    /// <summary>With the records comes what points the player has now: a season may have ended, or somebody has attacked.</summary>
    private void HandleQueryArenaRecordEvent()
    {
        mHistoryRedObj.IfExists()?.Active = Own.Profile?.bBattleHistoryRedPoint == true;
        if (Own.Info is { } profile && profile.mSeasonPoints != mScore)
        {
            ShowPlayer();
            Query();
        }
    }

    /// <summary>A new day has begun, or the player has logged in anew: answers may have got lost.</summary>
    private void HandleAssetsEvent()
    {
        ShowPlayer();
        ShowOnLine();
        if (mArenalist.Count == 0)
        {
            Query();
        }
        else
        {
            SendAchievementQuery();
        }
    }
}

[Screen("PimmArena", enFuncName.enFuncName_Pimm_Arena, hidesBottom: true)]
public sealed class Pimm_ArenaSgl : ScreenSgl<Pimm_ArenaSgl, Pimm_ArenaScript>
{
    private Pimm_ArenaScript? Script => mPrefaObj.IfExists()?.Get<Pimm_ArenaScript>();

    public void Open() => Show()?.Open();

    [Door(enFunctionOpen.KEY_FUNCTION_ARENA)]
    [Door(enFunctionOpen.KEY_FUNCTION_ARENA_PLAYBACK)]
    private static void Enter(enFunctionOpen function)
    {
        GetInstance().Open();
        if (function == enFunctionOpen.KEY_FUNCTION_ARENA_PLAYBACK)
        {
            GetInstance().OnRecord();
        }
    }

    /// <summary>Shows the battle records of the open arena.</summary>
    public void OnRecord() => Script.IfExists()?.OnRecord();

    public Vector3 GetDefensiveBtnPos() => Script.IfExists()?.GetDefensiveBtnPos() ?? Vector3.Zero;
}

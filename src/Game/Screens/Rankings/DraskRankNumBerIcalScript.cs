using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Heroes;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Rankings;

/// <summary>An event in which one thing counts: who has most of it, what that brings, and a present for everybody who comes far enough.</summary>
public sealed class DraskRankNumBerIcalScript : Component
{
    private const int Taken = 1;
    private const float SecondsOfRow = 0.1f;

    public Motion? mRoot;
    public Label? mLabelTitle;
    public Label? mLabelHelp;
    public Label? mParticipateDes;

    /// <summary>What must be reached for the two rewards by place, and the rewards.</summary>
    public Label? mLabelMinRewardGet;
    public Label? mLabelMaxRewardGet;
    public RewardRow? mMinReward;
    public RewardRow? mMaxReward;

    public RewardRow? mParticipateReward;
    public SceneObject? mProgressObj;
    public ProgressBar? mProgressBarParticipateValue;
    public Label? mLabelParticipateValue;
    public SceneObject? mButtonRewardObj;

    public Label? mLabelMyScore;
    public Label? mLabelRank;
    public ZqGridScript? mGrid;
    public SceneObject? mNoRankObj;

    private int mModelEventID;
    private RankType mRankType = RankType.enHeroKillCount;
    private RankType RewardType;
    private CMD_RANK_SC mData = new();
    private bool IsListTween = true;

    /// <summary>For an event of a hero the event's id, which is the hero's.</summary>
    private int Hero => mRankType == RankType.enHeroKillCount ? mModelEventID : 0;

    public void Open(int iModelEventID, RankType rankType)
    {
        (mModelEventID, mRankType) = (iModelEventID, rankType);
        RewardType = rankType == RankType.enHeroKillCount ? (RankType)iModelEventID : rankType;
        mRoot.IfExists()?.Play("OpenWindow");
        mProgressObj.IfExists()?.Active = false;
        mButtonRewardObj.IfExists()?.Active = false;
        Query();
    }

    public void OnGetReward()
    {
        mButtonRewardObj.IfExists()?.Active = false;
        Own.Profile?.SendGetRankRewardRequest(RewardType);
    }

    public void OnCloseClick() => DraskRankNumBerIcalSgl.PopHidden();

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_RANKUPDATE, (_, _) => HandleRankRefreshEvent());
        this.Listen(GlobalEventDef.EVENT_RANKNUMBERICAL_REWARD, (_, args) => HandleRankRewardEvent(((EventArgs_RankNumberIcal_Reward)args!).data));
        this.Listen(GlobalEventDef.EVENT_RECEIVE_RANKNUMBERICAL_REWARD, (_, args) =>
            HandleReceiveRankRewardEvent(((EventArgs_Receive_RankNumberIcal_Reward)args!).data));
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => Query());

        // The list of events lies below, and asks for them with each new day.
        this.Listen(GlobalEventDef.EVENT_QUERY_RANKNUMBERICAL, (_, args) =>
            FollowWeek((args as EventArgs_Query_RankNumberIcal_Rewaed?)?.data?.lstRankType ?? []));
        if (mGrid.Exists())
        {
            mGrid.onSetCell += HandleSetCell;
            mGrid.onCellClick += HandleCellClick;
        }
    }

    /// <summary>With a new week, its event of the same kind takes the place of one that is over.</summary>
    private void FollowWeek(List<curRankNumbericalInfo> events)
    {
        if (!events.Exists(known => DraskRankNumBerIcalSgl.IdOf(known) == mModelEventID)
            && events.Find(known => (known.iRankType == RankType.enHeroKillCount) == (mRankType == RankType.enHeroKillCount)) is { } next)
        {
            Open(DraskRankNumBerIcalSgl.IdOf(next), next.iRankType);
        }
    }

    private void Query() => Own.Profile?.SendRankRequest(mRankType, Hero, RankStatPeriod.enRankStatPeriod_forever);

    private void HandleRankRefreshEvent()
    {
        if (Own.Profile?.mRankListData is { } reply && reply.iRankType == mRankType && reply.iHeroId == Hero
            && PlayerFactory.GetInstance().GetModelEventItemByID(mModelEventID) is { } row)
        {
            mData = reply;
            Describe(row);
            ShowProgress(row.mScoreValue);
            ShowRanking();
        }
    }

    private void Describe(Rows.Model_EventItem row)
    {
        var texts = LocManager.GetInstance();
        var hero = row.mType == KnownNumbers.EventOfHero ? texts.GetText(TankFactory.GetInstance().GetTankItem(row.mID)?.mNameLocID ?? 0) ?? "" : "";
        mLabelTitle.IfExists()?.Text = texts.Format(row.mName, hero);
        mLabelHelp.IfExists()?.Text = texts.Format(row.mHelp, hero);
        mParticipateDes.IfExists()?.Text = texts.Format(row.mParticipateHelp, row.mScoreValue);
        mLabelMinRewardGet.IfExists()?.Text = texts.GetText(row.mCondition1);
        mLabelMaxRewardGet.IfExists()?.Text = texts.GetText(row.mCondition2);
        mMinReward.IfExists()?.SetDisPlay(row.mMinReward);
        mMaxReward.IfExists()?.SetDisPlay(row.mMaxReward);
        mParticipateReward.IfExists()?.SetDisPlay(row.mParticipateReward);
    }

    private void ShowProgress(int goal)
    {
        // What a hero has done counts, also when he was merged into another one since.
        var score = Math.Max(Own.Profile?.GetActivityRankScore(mData.iRankType, mData.iHeroId) ?? 0, mData.iSelfRankValue);
        var isReached = score >= goal;
        mLabelMyScore.IfExists()?.Text = GameTool.Grouped(score);
        mLabelParticipateValue.IfExists()?.Text = $"{score}/{goal}";
        mProgressBarParticipateValue.IfExists()?.Value = isReached ? 1 : (float)score / goal;
        mProgressObj.IfExists()?.Active = !isReached;
        if (isReached)
        {
            Own.Profile?.SendRankRewardRequest(RewardType);
        }
        else
        {
            mButtonRewardObj.IfExists()?.Active = false;
        }
    }

    private void ShowRanking()
    {
        mLabelRank.IfExists()?.Text = mData.iSelfRank > 0 && mData.iSelfRank <= mData.szRankList.Count
            ? LocManager.GetInstance().Format(enLanguage.KEY_RANKING_MYRANK, mData.iSelfRank)
            : LocManager.GetInstance().GetText(enLanguage.KEY_RANKING_OUTRANK);
        mNoRankObj.IfExists()?.Active = mData.szRankList.Count == 0;
        mGrid.IfExists()?.SetCount(mData.szRankList.Count, bResetMode: false);
        IsListTween &= mData.szRankList.Count == 0;
    }

    private void HandleRankRewardEvent(CMD_QUERY_RANKNUMBERICAL_REWARD_SC reply)
    {
        if (reply.iRankType == RewardType)
        {
            mButtonRewardObj.IfExists()?.Active = reply.iResult != Taken;
        }
    }

    private void HandleReceiveRankRewardEvent(CMD_RECEIVE_RANKNUMBERICAL_REWARD_SC reply)
    {
        if (reply.iRankType != RewardType)
        {
            return;
        }

        if (reply.iResult == 0)
        {
            UIRewardsShowSgl.GetInstance().Open(reply.szAwardList);
            Own.Heroes?.SendQueryAssetsRequest();
        }
        else
        {
            // Such as in the first minute of the next week.
            Feedback.Warn();
            Query();
        }
    }

    private void HandleSetCell(ZqBaseCellScript cell)
    {
        var place = cell.Index;
        if (cell is DraskPlayerItemScript item && mData.szRankList.ElementAtOrDefault(place) is { } player)
        {
            item.SetDisPlay(place, player, PlayerRankingMode.ActivityMode);
            if (IsListTween)
            {
                cell.FadeIn(place, SecondsOfRow);
            }
        }
    }

    private void HandleCellClick(int row, int col, SceneObject obj)
    {
        if (mData.szRankList.ElementAtOrDefault(mGrid!.IndexOf(row, col)) is { } player)
        {
            DraskActorSgl.GetInstance().Open(player.strUUID);
        }
    }
}

[Screen("DraskRankNumBerIcalList", enFuncName.enFuncName_DraskRankNumBerIcal, hidesBottom: true)]
public sealed class DraskRankNumBerIcalSgl : ScreenSgl<DraskRankNumBerIcalSgl, DraskRankNumBerIcalScript>
{
    /// <param name="iModelEventID">A row of the table Model_Event; for an event of a hero it has the hero's id.</param>
    public void Open(int iModelEventID, RankType rankType) => Show()?.Open(iModelEventID, rankType);

    /// <summary>The row of the table Model_Event that tells of an event.</summary>
    public static int IdOf(curRankNumbericalInfo activity) =>
        activity.iRankType == RankType.enHeroKillCount ? activity.iHeroID : (int)activity.iRankType;
}

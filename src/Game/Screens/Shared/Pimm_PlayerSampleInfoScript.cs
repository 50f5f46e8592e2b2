using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Shared;

public enum PimmPlayerSampleInfoShowMode
{
    /// <summary>The player with the strongest heroes.</summary>
    PimmPlayerSampleInfoShowMode_Normal,

    /// <summary>The player with the strongest heroes, and what one may do with him as a member of the own clan.</summary>
    PimmPlayerSampleInfoShowMode_FightTeam,

    /// <summary>The player with the heroes who defend in the arena.</summary>
    PimmPlayerSampleInfoShowMode_Arena,
}

/// <summary>A player's small card, beside the head or the row that was touched.</summary>
public sealed class Pimm_PlayerSampleInfoScript : Component
{
    private const int Heroes = 1592, LineUp = 1517, NoDuties = 1839;
    private const int PromoteQuestion = 1531, DemoteQuestion = 1532, HandOverQuestion = 1533, ExpelQuestion = 1534;
    private const int NoClan = 52;

    /// <summary>What first mates, elders and members may do.</summary>
    private static readonly int[] mRightDes = [1535, 1536, 1537];

    public UITextureInfo? mTextureInfoHead;
    public Label? mLabelName;
    public Label? mLabelLevel;
    public Label? mLabelFightTeam;
    public Label? mLabelDuty;
    public Label? mLabelFightValue;
    public List<PrepareHeroItemScript> mHeroItems = [];
    public Widget? mBg;
    public SceneObject? mMangerBtnObj;

    /// <summary>Holds "DutyUpBtn", "DutyDownBtn" and "FireBtn".</summary>
    public SceneObject? mFightTeamManagerObjs;

    public Label? mLabelArmyDes;
    public SceneObject? mVisitBtnObj;
    public SceneObject? mWatchBtnObj;

    /// <summary>Outside the clan, where a visit leads back to the clan's screen.</summary>
    public FriendWays? mWays;

    /// <summary>Moves with what the card belongs to.</summary>
    public SceneObject? mRoot;

    private PimmPlayerSampleInfoShowMode mShowType;
    private Vector3 _place;
    private string _asked = "";

    /// <summary>Whom the player has, the strongest first. The card has room for a few.</summary>
    [NotAValue]
    public List<TankItemInfo> mAllHeroes { get; private set; } = [];

    // Whom the card shows
    private TeamMemberRight mTeamMemberRight = TeamMemberRight.en_Right_Member;
    private string mPlayerName = "";
    private string mPlayerUUID = "";
    private string mFightTeamUUID = "";

    private static LocManager Texts => LocManager.GetInstance();

    public void Open(string strUUID, SceneObject anchor, PimmPlayerSampleInfoShowMode showType)
    {
        (mShowType, _place) = (showType, anchor.Position);
        Setdisplay(strUUID);
    }

    public void Setdisplay(string strUUID)
    {
        _asked = strUUID;
        Own.Profile?.SendQueryPlayerInfoRequest(strUUID);
    }

    public void OnFightTeamManagerClick()
    {
        if (mFightTeamManagerObjs.Exists())
        {
            mFightTeamManagerObjs.Active = !mFightTeamManagerObjs.Active;
            KeepInside();
        }
    }

    public void OnUpDutyRight()
    {
        var rank = mTeamMemberRight - 1;
        AskForRank(rank, rank == TeamMemberRight.en_Right_Captain
            ? Texts.Format(HandOverQuestion, UIRichText.Plain(mPlayerName), FightTeamFactory.GetJobNameByType(rank))
            : Texts.Format(
                PromoteQuestion, UIRichText.Plain(mPlayerName), FightTeamFactory.GetJobNameByType(rank), Texts.GetText(mRightDes[(int)rank - 1]) ?? ""));
    }

    public void OnDownDutyRight()
    {
        var rank = mTeamMemberRight + 1;
        AskForRank(rank, Texts.Format(DemoteQuestion, UIRichText.Plain(mPlayerName), FightTeamFactory.GetJobNameByType(rank)));
    }

    public void OnForceQuitFightTeam()
    {
        var (player, clan) = (mPlayerUUID, mFightTeamUUID);
        Question.Ask(
            Texts.Format(ExpelQuestion, UIRichText.Plain(mPlayerName)),
            () =>
            {
                Pimm_PlayerSampleInfoSgl.PopHidden();
                Own.Clan?.SendForceQuitFightTeamMemberRequest(clan, player);
            },
            isLoss: true);
    }

    public void VisitOtherCamp()
    {
        var player = mPlayerUUID;
        GoingAway.Ask(() =>
        {
            TileMapEditorManager.QueryPlayerMap(player);
            Pimm_PlayerSampleInfoSgl.PopHidden();
        });
    }

    public void OnWatchClick() => FriendWays.Watch(mPlayerUUID);

    public void OnCloseClick() => Pimm_PlayerSampleInfoSgl.PopHidden();

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_PLAYERINFOREFRESH, (_, args) => HandlePlayerInfoRefreshEvent((EventArgs_PlayerInfoRefreshInfo)args!));
        this.Listen(GlobalEventDef.EVENT_PIMM_FIGHTTEAM_RIGHT_REFRESH, (_, _) => Setdisplay(_asked));

        // After a new login: the card shows nothing at all until it is answered.
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => Setdisplay(_asked));
        mHeroItems.ForEach(cell => cell.onCellSelect = (_, _, _) => RichLink.Show("heroes", mPlayerUUID, Object));
    }

    private void HandlePlayerInfoRefreshEvent(EventArgs_PlayerInfoRefreshInfo reply)
    {
        // Other screens ask for players, too.
        if (reply.mPlayerInfoRes is not { actorBaseInfo: { } person } player || person.strUUID != _asked)
        {
            return;
        }

        var progress = player.accountSegmentInfo ?? new();
        (mPlayerUUID, mPlayerName) = (person.strUUID, person.strActorName);
        (mFightTeamUUID, mTeamMemberRight) = (progress.strTeamUUID, (TeamMemberRight)progress.teamSegRight);

        mTextureInfoHead.IfExists()?.SetDisplay(PlayerFactory.GetInstance().GetHeadPortraitIcon(person.iHeadId));
        mLabelName.IfExists()?.Text = mPlayerName;
        mLabelLevel.IfExists()?.Text = GameTool.ShortLevel(progress.iPlayerLevel);
        var hasClan = progress.strTeamName.Length > 0;
        mLabelFightTeam.IfExists()?.Text = hasClan ? progress.strTeamName : Texts.GetText(NoClan);
        mLabelDuty.IfExists()?.Text = hasClan ? FightTeamFactory.GetJobNameByType(mTeamMemberRight) : Texts.GetText(NoDuties);

        ShowHeroes(player);
        ShowOrders(player.bCanWatch);
        mBg.IfExists()?.Object.Active = true;
        KeepInside();
    }

    private void ShowHeroes(CMD_QUERY_PLAYERINFO_SC player)
    {
        var isArena = mShowType == PimmPlayerSampleInfoShowMode.PimmPlayerSampleInfoShowMode_Arena;
        mLabelArmyDes.IfExists()?.Text = Texts.GetText(isArena ? LineUp : Heroes);

        mAllHeroes = Own.Heroes?.GetBestHeroesOf(player) ?? [];
        var places = (isArena ? Defenders(player) : mAllHeroes).Take(mHeroItems.Count).ToList();
        for (var i = 0; i < mHeroItems.Count; i++)
        {
            mHeroItems[i].Object.Active = i < places.Count;
            if (i < places.Count)
            {
                mHeroItems[i].SetDisPlay(places[i], -1, isResonate: true);
            }
        }

        mLabelFightValue.IfExists()?.Text = GameTool.Grouped(places.Sum(TankSystem.ValueOf));
    }

    private static IEnumerable<TankItemInfo> Defenders(CMD_QUERY_PLAYERINFO_SC player)
    {
        var heroes = Own.Heroes?.GetTankItemInfoListByHeroInfo(player.szTankList, null, player.actorBaseInfo?.strUUID ?? "", player.lstTankResonate) ?? [];
        return player.lstDefenseTankListCommander.Where(place => place.iTankID != 0)
            .Select(place => heroes.Find(hero => hero.mTankUUID == place.iTankUUID)).OfType<TankItemInfo>();
    }

    /// <summary>What the player may do with this one: nothing that an earlier player allowed may remain.</summary>
    private void ShowOrders(bool canWatch)
    {
        var isMember = mShowType == PimmPlayerSampleInfoShowMode.PimmPlayerSampleInfoShowMode_FightTeam;
        mVisitBtnObj.IfExists()?.Active = isMember && mPlayerUUID != Own.Info?.mUUID && !TileMapEditorManager.IsAt(mPlayerUUID)
            && UIRootCacheManager.GetInstance().isUIExist(enFuncName.enFuncName_Pimm_FightTeamDetail);
        var isInClan = mVisitBtnObj.IfExists()?.Active == true;
        mWatchBtnObj.IfExists()?.Active = isInClan && canWatch;
        mWays.IfExists()?.Show(isInClan ? "" : mPlayerUUID, mPlayerName, canWatch);

        var own = Own.Info is { mFightTeamUUID: { Length: > 0 } clan } profile && clan == mFightTeamUUID
            ? profile.mFightMemberRight
            : TeamMemberRight.en_Right_Member;
        var isBelow = isMember && ClanRules.Outranks(own, mTeamMemberRight);
        mMangerBtnObj.IfExists()?.Active = isBelow;
        if (mFightTeamManagerObjs.Exists())
        {
            mFightTeamManagerObjs.Active &= isBelow;
            SetBtnState(mFightTeamManagerObjs.Child("DutyUpBtn"), ClanRules.MayRank(own, mTeamMemberRight, mTeamMemberRight - 1));
            SetBtnState(mFightTeamManagerObjs.Child("DutyDownBtn"), ClanRules.MayRank(own, mTeamMemberRight, mTeamMemberRight + 1));
        }
    }

    private static void SetBtnState(SceneObject? button, bool isActive) => button?.Get<Button>()?.Usable = isActive;

    private void AskForRank(TeamMemberRight rank, string question)
    {
        var (player, clan) = (mPlayerUUID, mFightTeamUUID);
        Question.Ask(question, () => Own.Clan?.SendChangeFightTeamRightRequest(rank, player, clan), isLoss: rank == TeamMemberRight.en_Right_Captain);
    }

    private void KeepInside()
    {
        if (mRoot.Exists() && mBg.Exists())
        {
            InfoShowScript.Place(mRoot, _place, mBg.Extent * GrowsInTallWindows.ScaleOf(mBg));
        }
    }
}

[Screen("PlayerSampleInfo", enFuncName.enFuncName_Pimm_PlayerSampleInfo)]
public sealed class Pimm_PlayerSampleInfoSgl : ScreenSgl<Pimm_PlayerSampleInfoSgl, Pimm_PlayerSampleInfoScript>
{
    /// <summary>Who speaks in a chat may be in the player's clan.</summary>
    [Link("card")]
    internal static void Open(string strUUID, SceneObject? anchor)
    {
        if (anchor.Exists())
        {
            GetInstance().Open(strUUID, anchor, PimmPlayerSampleInfoShowMode.PimmPlayerSampleInfoShowMode_FightTeam);
        }
    }

    /// <param name="anchor">What was touched: the card hangs there.</param>
    public void Open(string strUUID, SceneObject anchor, PimmPlayerSampleInfoShowMode showType) => ShowOnTop()?.Open(strUUID, anchor, showType);
}

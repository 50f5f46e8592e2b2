using Pimm.Core.Events;
using Pimm.Engine.Drawing;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.LineUp;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Teams;

/// <summary>The bosses that a clan can wake.</summary>
public sealed class Pimm_FightTeamBoss : Component
{
    private const int HelpTitle = 2543, HelpText = 93289;

    public List<Pimm_RoleAnimationScript> mBosses = [];
    public Pimm_FightTeamBossItemScript? mFightTeamBossItem;

    /// <summary>Around each boss who is awake, with the fights that the player has left, and over those who sleep.</summary>
    public List<SceneObject> mLights = [];
    public List<SceneObject> mFights = [];
    public List<Label> mLabelFights = [];
    public List<SceneObject> mSleeps = [];

    private static readonly Color Night = Color.FromBytes(96, 104, 150);

    private static List<stBossInfo> Bosses => Own.Clan?.mPlayerTeamInfo?.lstBossInfo ?? [];

    /// <summary>The hero as which a boss shows itself: the first one of its team that there is.</summary>
    public static Rows.TankSkinItem? LookOf(int level) => (
        from card in Cells.Triples(string.Join('#', PVEFactory.GetInstance().GetPveRobot(level)))
        let hero = TankFactory.GetInstance().GetTankItem(card.Type)
        where hero is not null
        select TankFactory.GetInstance().GetTankSkinItemByID(hero.mTankDefaultSkinID)).FirstOrDefault(skin => skin is not null);

    /// <summary>How often the player can fight a boss today, and how often in all.</summary>
    public static (int Left, int Most) FightsOf(Rows.PvELevelItem level) =>
        (PVEFactory.GetInstance().GetPveBossDataById(level.mID)?.iLeftCount ?? level.mFightCount, level.mFightCount);

    /// <summary>The chests that a boss can still pay the player today.</summary>
    public static int ChestsOf(int level) => ClanRules.ChestsOfBoss - (PVEFactory.GetInstance().GetPveBossDataById(level)?.iChests ?? 0);

    public void OnBossItemClick(SceneObject clicked)
    {
        var place = mBosses.FindIndex(figure => figure.Object == clicked);
        if (Bosses.ElementAtOrDefault(place) is { } boss)
        {
            mFightTeamBossItem.IfExists()?.SetDisplay(boss);
        }
    }

    public void OnBossItemClose() => mFightTeamBossItem.IfExists()?.Object.Active = false;

    public void OnInfoBtn() => HelpInforSgl.GetInstance().Open(
        LocManager.GetInstance().GetText(HelpTitle) ?? "", LocManager.GetInstance().GetText(HelpText) ?? "");

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_PIMM_FIGHTTEAM_BOSS_REFRESH, (_, _) => ShowBosses());
        ShowBosses();
    }

    private void ShowBosses()
    {
        for (var i = 0; i < mBosses.Count; i++)
        {
            var boss = Bosses.ElementAtOrDefault(i);
            var look = LookOf(boss?.iPVEID ?? 0);
            mBosses[i].Object.Active = look is not null;
            if (look is not null)
            {
                mBosses[i].SetDisplay(look.mID, LocManager.GetInstance().GetText(look.mNameLocID) ?? "");
                ShowState(i, boss!);
            }
        }
    }

    /// <summary>Whoever is awake stands in the light.</summary>
    private void ShowState(int place, stBossInfo boss)
    {
        mLights.ElementAtOrDefault(place).IfExists()?.Active = boss.bEnable;
        mFights.ElementAtOrDefault(place).IfExists()?.Active = boss.bEnable;
        mSleeps.ElementAtOrDefault(place).IfExists()?.Active = !boss.bEnable;
        if (PVEFactory.GetInstance().PvELevelItem(boss.iPVEID) is { } level)
        {
            var (left, most) = FightsOf(level);
            mLabelFights.ElementAtOrDefault(place).IfExists()?.Text = $"{left}/{most}";
        }

        foreach (var renderer in mBosses[place].Object.GetAllBelow<Renderer>(hidden: true))
        {
            renderer.Material.Color = boss.bEnable ? Color.White : Night;
        }
    }
}

/// <summary>One of them: what it takes to wake it, what there is to win, and the way to fight it.</summary>
public sealed class Pimm_FightTeamBossItemScript : Component
{
    private const int OfficersOnly = 2437, NoMoreFights = 2438, WaysToWake = 98004, ToWin = 93265, AllTaken = 98660;

    public Label? mLabelName;
    public UITextureInfo? mTextureInfo;
    public Label? mLabelDes;
    public SceneObject? mGrid;
    public Label? mLabelReward;
    public Template? mPrefabReward;
    public Label? mLabelActive;

    /// <summary>What members do for it.</summary>
    public Label? mLabelWays;
    public Label? mLabelChallenges;
    public SceneObject? mNumberOfChallenges;
    public SceneObject? mNumberOfActive;

    /// <summary>Wakes the boss, and fights the one that is awake.</summary>
    public SceneObject? mBtnObj;
    public SceneObject? mBtnObj2;

    private int iNumberOfChallenges;
    private int iPveID;

    private static CMD_TEAM_GET_PLAYER_TEAM_INFO_SC? Clan => Own.Clan?.mPlayerTeamInfo;

    public void SetDisplay(stBossInfo bossInfo)
    {
        iPveID = bossInfo.iPVEID;
        Object.Active = true;
        if (PVEFactory.GetInstance().PvELevelItem(iPveID) is { } level)
        {
            var texts = LocManager.GetInstance();
            if (Pimm_FightTeamBoss.LookOf(iPveID) is { } look)
            {
                mLabelName.IfExists()?.Text = texts.GetText(look.mNameLocID);
                mTextureInfo.IfExists()?.SetDisplay(look.mUIArtName);
                mLabelDes.IfExists()?.Text = texts.GetText(look.mDesLocID);
            }

            var hasChests = Pimm_FightTeamBoss.ChestsOf(iPveID) > 0;
            mLabelReward.IfExists()?.TextId = hasChests ? ToWin : AllTaken;
            ShowRewards(hasChests ? level.mFightTeamBossRewardClient : "");
            iNumberOfChallenges = Pimm_FightTeamBoss.FightsOf(level).Left;
            mLabelActive.IfExists()?.Text = $"{GameTool.Grouped(Clan?.iTeamActivity ?? 0)}/{GameTool.Grouped(level.mOpenCost)}";
            mLabelChallenges.IfExists()?.Text = $"{iNumberOfChallenges}/{level.mFightCount}";
        }

        mNumberOfChallenges.IfExists()?.Active = bossInfo.bEnable;
        mBtnObj2.IfExists()?.Active = bossInfo.bEnable;
        mNumberOfActive.IfExists()?.Active = !bossInfo.bEnable;
        mLabelWays.IfExists()?.Object.Active = !bossInfo.bEnable;
        mLabelWays.IfExists()?.Text = LocManager.GetInstance().Format(WaysToWake, ClanRules.ActivityOfFight, ClanRules.ActivityOfWin);
        mBtnObj.IfExists()?.Active = !bossInfo.bEnable;

        // A touch says who may.
        mBtnObj.IfExists()?.Get<Widget>()?.Grey = !ClanRules.MayWakeBoss(MyClan.Right);
    }

    public void OnOpenBossClick()
    {
        if (!ClanRules.MayWakeBoss(MyClan.Right))
        {
            Feedback.Warn(OfficersOnly);
        }
        else if (PVEFactory.GetInstance().PvELevelItem(iPveID) is { } level)
        {
            var activity = Clan?.iTeamActivity ?? 0;
            if (activity >= level.mOpenCost)
            {
                Own.Clan?.SendOpenTeamBossRequest(iPveID, MyClan.UUID);
            }
            else
            {
                CoinInfoPanelSgl.GetInstance().Open(KnownNumbers.ActivityItem, isMoreTips: true, level.mOpenCost, activity);
            }
        }
    }

    public void OnChallengesClick()
    {
        if (iNumberOfChallenges < 1)
        {
            Feedback.Warn(NoMoreFights);
        }
        else
        {
            TeamToPrepareSgl.GetInstance().Open(iPveID, enSaveCommanderType.enSaveCommanderType_TeamBoss);
        }
    }

    public void OnRankClick() => Pimm_BossDemageInfoSgl.GetInstance().Open(iPveID);

    protected override void Created() => this.Listen(GlobalEventDef.EVENT_PIMM_FIGHTTEAM_BOSS_REFRESH, (_, _) => Refresh());

    /// <summary>Each answer of the server brings new records.</summary>
    private void Refresh()
    {
        if (Object.Active && Clan?.lstBossInfo.Find(boss => boss.iPVEID == iPveID) is { } now)
        {
            SetDisplay(now);
        }
    }

    private void ShowRewards(string rewards)
    {
        if (mGrid.Exists())
        {
            mGrid.DestroyChildren();
            foreach (var item in ItemFactory.GetInstance().CSVStringToShopItemList(rewards))
            {
                mPrefabReward?.Create(mGrid).Get<DraskBagItemScript>()?.SetDisPlay(item);
            }
        }
    }
}

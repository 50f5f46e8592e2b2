using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Engine.Ui;
using Pimm.Game.Battle;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens.Advance;
using Pimm.Game.Screens.Arena;
using Pimm.Game.Screens.Creatures;
using Pimm.Game.Screens.Hall;
using Pimm.Game.Screens.Heroes;
using Pimm.Game.Screens.Runes;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Screens.Shops;
using Pimm.Game.Screens.Smithy;
using Pimm.Game.Screens.Stages;
using Pimm.Game.Screens.Tasks;
using Pimm.Game.Startup;
using Pimm.Game.Tests.Base;
using Pimm.Game.Tests.Restless;
using Pimm.Game.Ui;
using Pimm.Shared.Rules;
using Pimm.Shared.Tables;

namespace Pimm.Game.Tests.Screens;

/// <summary>The line breaks while a screen waits for the server.</summary>
public sealed class LostLineTests : IslandJourney
{
    private const int FineCannon = 3003, EggBasket = 1201;

    private int _goldBefore;
    private int _goal;

    private static Actor Me => GameManager.GetInstance().GetActor()!;

    /// <summary>The server has started anew, or the others have fought to the end.</summary>
    [Fact]
    public void Whoever_finds_his_battle_with_friends_gone_hears_why_he_is_in_the_hall()
    {
        Arrive();
        WayHome.HasLostFriends.Value = true;
        LoginManager.GetInstance().ReConnect();
        Play("expect SampleTips \"The connection broke\"");
    }

    [Theory]
    [InlineData("level", false)]
    [InlineData("level", true)]
    [InlineData("purchase", false)]
    [InlineData("purchase", true)]
    [InlineData("exchange", false)]
    [InlineData("exchange", true)]
    [InlineData("pieces", false)]
    [InlineData("pieces", true)]
    [InlineData("skin", false)]
    [InlineData("skin", true)]
    [InlineData("token", false)]
    [InlineData("token", true)]
    [InlineData("reward", false)]
    [InlineData("reward", true)]
    [InlineData("chest", false)]
    [InlineData("chest", true)]
    [InlineData("merge", false)]
    [InlineData("merge", true)]
    [InlineData("task", false)]
    [InlineData("task", true)]
    [InlineData("sign in", false)]
    [InlineData("sign in", true)]
    [InlineData("science", false)]
    [InlineData("science", true)]
    [InlineData("smithy", false)]
    [InlineData("smithy", true)]
    [InlineData("forge", false)]
    [InlineData("forge", true)]
    [InlineData("first days", false)]
    [InlineData("first days", true)]
    [InlineData("ladder", false)]
    [InlineData("ladder", true)]
    public void Screens_show_what_the_server_knows_after_the_next_login_and_go_on(string what, bool isHeard)
    {
        StartServer(options =>
        {
            // The first chest needs no medals.
            options.Tables.Find<GlobalItem>((int)enGlobal.KEY_BOX_UNLOCKORDER)!.mValue1 = "151#0#152#4";

            // Enough for the season token, or a skin.
            options.Tables.Find<GlobalItem>((int)enGlobal.KEY_DEFALT_ITEM)!.mValue1 += "#1#2#300";

            if (IsForRich(what))
            {
                Riches.Create(options);
            }

            // Others of the day's pieces may cost more gold than there is.
            options.Tables.Find<GlobalItem>((int)enGlobal.KEY_DAY_SHOPHERO)!.mValue1 = "1214";
            return options;
        });
        if (IsForRich(what))
        {
            StartGame();
            Play("wait BtnBattle");

            // Baskets with eggs open by themselves, once the bag has come.
            var bag = Me.GetSubSystem<BagSystem>()!;
            Until(() => bag.GetItemInfoList().Count > 0 && bag.GetSameItemCount(EggBasket) == 0);
        }
        else
        {
            Arrive();
        }

        var logins = 0;
        GlobalEventManager.GetInstance().Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => logins++);
        Open(what);
        Await(GAMECMD.CMD_QUERY_STORELIST);
        var (before, received, loads) = (Owned(), ZqNetworkManager.getTotalRcvLen(), Island.Loads);
        Ask(what);
        if (isHeard)
        {
            // The answer has come as far as this computer, and nobody has read it.
            Host.Frame();
            Assert.True(SpinWait.SpinUntil(() => ZqNetworkManager.getTotalRcvLen() > received, LongWait.Time));
        }

        ZqNetworkManager.GiveUp();
        Until(() => logins > 0);
        if (isHeard)
        {
            Until(() => IsShown(what));
            Assert.NotEqual(before, Owned());
        }
        else
        {
            Await(GAMECMD.CMD_QUERY_STORELIST);
            Assert.Equal((before, false), (Owned(), IsShown(what)));

            // The island has come back, too, and must leave the bag alone now.
            Until(() => Island.Loads > loads && Island.IsOpen);
            Ask(what);
            Until(() => Owned() != before);
        }

        Play("wait no NetTips");
    }

    [Fact]
    public void The_clan_tells_what_it_has_said_and_done_meanwhile()
    {
        StartServer(options =>
        {
            // Whoever begins is old enough for clans, and can pay for one.
            options.Tables.Find<GlobalItem>((int)enGlobal.KEY_DEFALT_ITEM)!.mValue1 += "#1#5#6000#1#1#20000";
            return options;
        });
        Arrive();
        using var bo = Meet("Bo");
        var clan = bo.Ask(new CSMessage
        {
            iCmd = GAMECMD.CMD_CREATE_TEAM,
            csCreateTeam = new() { strTeamName = "Toads", iTeamFlagID = 1 },
        }).scCreateTeam!.stTeamInfo!.strTeamUUID;
        var (profile, lines) = (Me.GetPlayInfoData()!, Own.Profile!.mFightChatItemData);
        Own.Clan!.SendApplyJoinFightTeamRequest(clan);
        Until(() => profile.mFightTeamUUID == clan);
        bo.Send(new()
        {
            iCmd = GAMECMD.CMD_TEAM_CHANGE_RIGHT,
            csTeamChangeRight = new() { iRight = TeamMemberRight.en_Right_Elder, strUUID = profile.mUUID, strTeamUUID = clan },
        });
        Until(() => lines.Exists(line => line.IsTeamNews));
        Await(GAMECMD.CMD_TEAM_CHATHISTORY_QUEUE);
        var news = lines.FindAll(line => line.IsTeamNews);

        ZqNetworkManager.GiveUp();
        bo.Send(new()
        {
            iCmd = GAMECMD.CMD_TEAM_CHAT_SEND,
            csTeamChatSend = new() { iChatChannel = ChatChannelType.en_ChatChannel_FightTeam, strChatSend = "ahoy" },
        });
        bo.Hear(GAMECMD.CMD_TEAM_CHAT_NOTICE);
        Until(() => lines.Exists(line => line.strChatItemContext == "ahoy"));
        Assert.Equal(news, lines.Where(line => line.IsTeamNews));

        ZqNetworkManager.GiveUp();
        bo.Send(new() { iCmd = GAMECMD.CMD_QUIT_FORCE_TEAM, csQuitForceFightTeam = new() { strTeamUUID = clan, strUUID = profile.mUUID } });
        bo.Hear(GAMECMD.CMD_QUIT_FORCE_TEAM);
        Until(() => profile.mFightTeamUUID == "");
        Assert.Empty(lines);
        Play("expect SampleTips \"The clan has gone on without you\"");
    }

    [Fact]
    public void Who_has_asked_of_others_still_gets_an_answer()
    {
        Arrive();
        using var bo = Meet("Bo");
        DraskActorSgl.GetInstance().Open(bo.Account);
        ZqNetworkManager.GiveUp();
        Play("""
            expect RoleInfo "Bo"
            wait no NetTips
            key Escape
            """);

        WorldMapStageInfoSgl.GetInstance().Open(1, 1, isBoss: false, isView: false);
        WorldMapStageInfoSgl.GetInstance().OnPassRankClick();
        ZqNetworkManager.GiveUp();
        Play("expect PVEStagePanel \"Nobody has won here yet\"");
    }

    [Fact]
    public void A_window_that_was_asked_for_on_a_lost_line_opens_no_more()
    {
        Arrive();
        var logins = 0;
        GlobalEventManager.GetInstance().Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => logins++);
        Own.Runes!.Show(GAMECMD.CMD_REQ_ITEMBAG_INFO);
        Own.Gifts!.SendQueryActivityRequest(isToOpen: true);
        ZqNetworkManager.GiveUp();
        Until(() => logins > 0);
        Own.Gifts.SendQueryActivityRequest();
        Await(GAMECMD.CMD_REQ_ITEMBAG_INFO);
        Host.Frames(5);
        Assert.Null(UIRootCacheManager.GetInstance().Peek());
    }

    [Fact]
    public void Who_is_thrown_out_while_a_battle_is_being_loaded_hears_of_it_there_and_after_it()
    {
        Arrive();
        Play("""
            click BtnBattle
            click BtnFight
            click BtnStart
            """);
        Until(() => World.Find(UIRoots.Screens) is null);
        using var elsewhere = LogInElsewhere();
        Play("expect MessageBox \"Somebody else has logged in\"");
        Scenes.Load("UILogin");
        Play("""
            wait 1
            expect MessageBox "Somebody else has logged in"
            click "All right"
            """);
        Until(() => Device.IsQuitting);
    }

    private static bool IsForRich(string what) => what is "smithy" or "forge" or "ladder";

    /// <summary>Answers come in the order of their requests, so all earlier ones are there, too.</summary>
    private void Await(GAMECMD command)
    {
        var isThere = false;
        PBNetworkWrapper.mRecvEvent += message => isThere |= message.iCmd == command;
        PBNetworkWrapper.SendData(new CSMessage { iCmd = command });
        Until(() => isThere);
    }

    private void Open(string what)
    {
        switch (what)
        {
            case "level":
                Play("""
                    click TabRole
                    wait 1
                    click HeroCard
                    wait RoleDetail
                    wait 1
                    """);
                break;

            case "purchase":
                PimmShopSgl.GetInstance().Open(PimmShopTap.PimmShopTap_Main);
                Play("""
                    wait PimmShopItem
                    wait 1
                    """);
                break;

            case "exchange":
                _goldBefore = Me.GetGold();
                DraskShopSgl.GetInstance().Open(enMessageGetMoreType.enType_Gold);
                break;

            case "pieces":
                DraskShopSgl.GetInstance().Open(enMessageGetMoreType.enType_Piece);
                Until(() => Pieces.mID > 0);
                break;

            case "skin":
                UITankShopSgl.GetInstance().Open(enShopTab.enShopTab_Skin);
                Play("wait TankShopItem");
                break;

            case "token":
                PimmStorelSgl.GetInstance().Open(0);
                break;

            case "reward":
                DraskTotalCardSgl.GetInstance().Open();
                Play("wait BtnClaim");
                break;

            case "merge":
                Unlock(enFunctionOpen.KEY_FUNCTION_CATHEDRAL);
                Unfold();
                Play("click BtnAdvance");
                break;

            case "task":
                DraskTaskSgl.GetInstance().Open(enTypeDraskTaskTab.enTypeDraskTaskTab_DayTask);
                Play("""
                    wait 1.5
                    click TabDay
                    wait DayTaskItem
                    wait 1
                    """);
                break;

            case "science":
                ScienceSgl.GetInstance().Open();
                break;

            case "smithy":
                Pimm_BlackSmithSgl.GetInstance().Open();
                break;

            case "forge":
                var hero = Me.GetSubSystem<TankSystem>()!.GetOwnedHeroes()
                    .First(hero => TankFactory.GetInstance().GetTankItem(hero.mTankID)!.mTendency == 1).mTankUUID;
                EquipSystem.SendWearEquipRequest(
                    hero, Me.GetSubSystem<BagSystem>()!.GetItemInfo(FineCannon)!.mUUID, 0, 0, enEquipmentActionType.enEquipmentActionType_Normal, 0, 0);
                Until(() => EquipSystem.GetEquipByPos(0, hero)!.mEquipID == FineCannon);
                Pimm_EquipForgeSgl.GetInstance().Open(EquipSystem.GetEquipByPos(0, hero)!);
                break;

            case "first days":
                SevenRewardSgl.GetInstance().Open();
                Until(() => FirstDay.mIsSelect);
                break;

            case "ladder":
                Pimm_ArenaSgl.GetInstance().Open();
                World.First<Pimm_ArenaScript>()!.OnFightClose();
                Until(() => World.FindAll<Pimm_ArenaTaskItem>().Any(goal => goal.mBtnObj!.Active));
                _goal = World.FindAll<Pimm_ArenaTaskItem>().First(goal => goal.mBtnObj!.Active).GetDayTaskID();
                break;

            case "sign in":
                Play("""
                    click BtnSignIn
                    wait 1
                    """);
                break;
        }
    }

    private void Ask(string what)
    {
        switch (what)
        {
            case "level":
                World.First<DraskRoleDetailScript>()!.OnBuyUpSkill();
                break;

            case "purchase":
                World.FindAll<PimmShopItemScript>()
                    .First(cell => cell.mPrice!.Price is { Currency.mID: 1007 } price && price.Count <= Me.GetGold()).OnShopDesClick();
                World.First<BagMessageBoxScript>()?.OnMiddleBtnClick();
                World.First<Pimm_EquipDetail>()?.OnBuyEquipClick();
                break;

            case "exchange":
                World.FindAll<DraskShopItemScript>().First(cell => cell.mEnType == enDraskShopItemType.enDraskShopItemType_VAULT).OnBuyClick();
                World.First<UIMessageBoxScript>()!.OnRightBtnEvent();
                break;

            case "pieces":
                Pieces.OnBuyClick();
                World.First<DraskBuyChipMessageScript>()!.ConfirmBuy();
                break;

            case "skin":
                World.First<UITankShopTankItemScript>()!.OnBuyClick();
                World.First<UITankAttachmentBuyBoxScript>()!.OnMidBtnEvent();
                break;

            case "token":
                World.First<PimmStoreToken>()!.OnBuyClick();
                World.First<UIMessageBoxScript>()!.OnRightBtnEvent();
                break;

            case "reward":
                World.First<DraskTotalCardItemScript>()!.OnReceiveAchievementClick();
                break;

            case "chest":
                Chest.OnOpenChestClick();
                break;

            case "task":
                Task.OnReceiveAchievementClick();
                break;

            case "sign in":
                World.First<SignInScript>()!.OnSignIn();
                break;

            case "first days":
                FirstDay.OnReceiveClick();
                break;

            case "ladder":
                Goal.OnReceiveAchievementClick();
                break;

            case "science":
                World.First<Science>()!.OnUpgradeClick();
                break;

            case "smithy":
                Smith.OnMaterialEquipOpenClick();
                Smith.mMaterialEquipGrid!.GetData(0)!.OnClick();
                Smith.OnBlackSmithClick();
                break;

            case "forge":
                World.First<Pimm_EquipForge>()!.OnOnceForgeClick();
                World.First<Pimm_EquipForge>()!.OnForgeClick();
                break;

            case "merge":
                World.First<Pimm_RoleAdvance>()!.mGrid!.GetListData().Take(2).ToList().ForEach(cell => cell!.OnCellOnClick());
                Play("""
                    click BtnUp
                    wait 0.3
                    """);
                World.First<Pimm_RoleAdvanceConfirm>()!.OnUp();
                break;
        }
    }

    /// <summary>Without what the island unpacks: one kind of it whenever it comes, after each login, too.</summary>
    private static string Owned() => $"{Me.GetGold()} {Me.GetDiamond()} {Me.GetIron()} {Me.GetPlayInfoData()!.mArenaMoney} "
        + $"{Me.GetSubSystem<BagSystem>()!.GetItemInfoList().Where(item => !IsElement(item.mID)).Sum(item => item.mOwnCount)} "
        + string.Join(' ', Me.GetSubSystem<TankSystem>()!.GetOwnedHeroes().Select(hero => $"{hero.mTankID}/{hero.iHealthLv}/{hero.iCurQuilty}"));

    private static bool IsElement(int item) => ItemFactory.GetInstance().GetItem(item) is { mItemType: (int)enItemType.enItemType_Element };

    private static DraskShopItemScript Pieces => World.First<DraskShopScript>()!.mBuyHeroItems[0];

    private static DraskBattleChestItemScript Chest => HomePageScript.GetInstance().mDraskBattleChestItems[0];

    /// <summary>The one that is done by coming by.</summary>
    private static UIDayTaskItemScript Task => World.FindAll<UIDayTaskItemScript>().First(row => row.GetDayTaskID() == 1);

    private static SevenRewardItem FirstDay => World.First<SevenRewardScript>()!.mSzSevenRewardList[0];

    private Pimm_ArenaTaskItem Goal => World.FindAll<Pimm_ArenaTaskItem>().First(goal => goal.GetDayTaskID() == _goal);

    private static Pimm_BlackSmith Smith => World.First<Pimm_BlackSmith>()!;

    /// <summary>The screen knows that the player has got it.</summary>
    private bool IsShown(string what) => what switch
    {
        "level" => World.First<DraskRoleDetailScript>()!.mHeroItemInfo!.iHealthLv == 2,
        "purchase" => World.FindAll<PimmShopItemScript>().Any(cell => !cell.Object.Get<Button>()!.Usable),
        "exchange" => World.First<DraskShopScript>()!.mLabelGold!.Text == GameTool.Grouped(_goldBefore + 1000),
        "pieces" => Pieces.mLabelAlreadyBuy!.Object.Active,
        "skin" => !World.First<UITankShopTankItemScript>()!.mBuySpriteBtn!.Usable,
        "token" => World.First<PimmStoreToken>()!.mToken!.Active,
        "reward" => World.First<DraskTotalCardItemScript>()!.mCompleteObj!.Active,
        "chest" => !Chest.mEffectObj!.Active,
        "task" => Task.mCompleteObj!.Active,
        "first days" => FirstDay is { mIsSelect: false, mGetObj.Active: true },
        "ladder" => Goal.mFinishObj!.Active,
        "sign in" => World.First<SignInScript>()!.mSignInItems[0].mHaveGet!.Active,
        "smithy" => Smith.mSpeedUpObj[0].Active,
        "forge" => World.First<Pimm_EquipForge>()!.mLabelCurrentLevel!.Text == "Level 1",
        "science" => World.First<Science>()!.mSlots[0].mLabelLevel!.Text is ['1', '/', ..],
        _ => World.First<Pimm_RoleAdvance>()!.mGrid!.mCnt == 1,
    };
}

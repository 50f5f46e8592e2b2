using System.Xml.Linq;
using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Game.Battle;
using Pimm.Game.Config;
using Pimm.Game.Effects;
using Pimm.Game.Hud;
using Pimm.Game.Player;
using Pimm.Game.Startup;
using Pimm.Game.Tests.Ui;

namespace Pimm.Game.Tests.Battle;

/// <summary>The line was lost in a battle among friends, which went on meanwhile. Now the player is back in it.</summary>
public sealed class ComeBackTests : ContentTest
{
    private const int HandleOfOwn = 1, Opponent = 2;

    public ComeBackTests() => _ = new SceneObject("SceneRoot");

    [Fact]
    public void The_fallen_of_both_line_ups_are_known_as_before()
    {
        CurrentGame.Now.mFightRule = RoomGameRule.enRoomGameRule_Commander;
        var (heroes, top) = (Make<HeroSkillControlScript>("HeroBar"), Make<DraskCommanderInfoScript>("BattleTop"));
        var banner = Templates.Create("BattleNews", Root)!.GetBelow<UIKill>(hidden: true)!;
        banner.Object.Parent!.Add<KillNotices>().mKill = banner;
        Join(
            new PlayerBase { iHP = 1, iMaxHP = 1 },
            Hero(11, RoomSide.enRoomSide_Blue, 0),
            Hero(12, RoomSide.enRoomSide_Blue, 50, anger: 104),
            Hero(13, RoomSide.enRoomSide_Blue, 100),
            Hero(21, RoomSide.enRoomSide_Red, 0),
            Hero(22, RoomSide.enRoomSide_Red, 100));

        var cards = heroes.mGrid!.Object.GetAllBelow<HeroSkillControlItemScript>();
        Assert.Equal([false, true, true], cards.Select(card => card.mSpriteHeroBg!.Usable));
        Assert.Equal([false, true, false], cards.Select(card => card.IsReady));
        Assert.Equal((0.5f, 0.5f), (top.mLeftPvEProgressScript!.mSpriteProgress!.Value, top.mRightPvEProgressScript!.mSpriteProgress!.Value));
        Assert.Equal([HandleOfOwn, Opponent, 12, 13, 22], TankActorManager.GetAllTank().Select(tank => tank.GetHandle()).Order());
        Assert.False(TankActorManager.GetPlayer(11)!.Object.Active);

        PBNetworkWrapper.OnRecvLocalPackage(new SCMessage
        {
            iCmd = GAMECMD.CMD_NPC_DISAPPEAR, scNpcDisAppear = new() { entityKiller = 22, szNpcDelList = { 13 } },
        });
        Assert.NotEqual("First knockout!", banner.mAchievementKill!.mContent!.Text);
    }

    /// <summary>The answer to coming back is another one there.</summary>
    [Theory]
    [InlineData(GAMECMD.CMD_RESUME_CURSTATE)]
    [InlineData(GAMECMD.CMD_CHAMPIONSHIP_CLICK_ATTEND)]
    public void Whoever_gave_up_as_the_line_broke_says_so_once_more_in_a_championship_too(GAMECMD back)
    {
        var room = new Requests();
        PBNetworkWrapper.FindLocalRoom = () => room;
        CurrentGame.Now.m_bClientGame = true;
        _ = BattleEntry.GetInstance();
        WayHome.GiveUp();
        room.Sent.Clear();
        for (var time = 0; time < 2; time++)
        {
            PBNetworkWrapper.OnRecvLocalPackage(new() { iCmd = back, scResumtState = new(), scClickAttendSc = new() });
            Assert.True(Assert.Single(room.Sent).csFinishGame!.bForcedefeat);
        }
    }

    [Fact]
    public void A_beaten_tank_stays_off_the_field_until_it_is_back_and_the_clock_has_gone_on()
    {
        CurrentGame.Now.mFightRule = RoomGameRule.enRoomGameRule_Team;
        TankActorManager.mScJoinMsg = new() { scFastJoinGame = new() { playerInfo = Player(new() { iMaxHP = 100, gameLeftTime = 60, iGamePassTime = 30 }) } };
        Host.Frames(4 * Clock.FramesPerSecond);
        LoginManager.GetInstance().CreateLocalPlayer();
        Host.Frames(2);
        var player = TankActorManager.GetLocalPlayer()!;
        Assert.Equal((true, false, true), (player.HasStarted, player.Object.Active, CurrentGame.Now.mBanMove));
        Assert.InRange(player.mLocalPlayerBase!.gameLeftTime, 55, 56);

        PBNetworkWrapper.OnRecvLocalPackage(new SCMessage
        {
            iCmd = GAMECMD.CMD_RELIVE,
            scRelive = new() { entityOldHandle = HandleOfOwn, entityNewHandle = HandleOfOwn, playerInfo = Player(new() { iHP = 100, iMaxHP = 100 }) },
        });
        Host.Frames(2);
        Assert.Equal((true, 100, false), (player.Object.Active, player.GetHp(), CurrentGame.Now.mBanMove));
    }

    [Fact]
    public void A_point_that_was_taken_while_the_field_was_loading_has_its_holder()
    {
        const int Bell = 1;
        BattleEntry.GetInstance();
        CurrentGame.Now.mFortressList.Add(new() { iFortressID = Bell, iHoldSide = (RoomSide)(-1) });
        PBNetworkWrapper.OnRecvLocalPackage(
            new SCMessage { iCmd = GAMECMD.CMD_FINISH_HOLD, scFinishHold = new() { iFortressID = Bell, iSide = RoomSide.enRoomSide_Blue } });
        HoldPoints.Now.Find();
        HoldPoints.Now.Show(CurrentGame.Now.mFortressList);
        Assert.Equal((int)RoomSide.enRoomSide_Blue, HoldPoints.Now.GetStandInfoSide(Bell));
    }

    [Fact]
    public void The_score_stays_when_somebody_comes_back_as_another_hero()
    {
        CurrentGame.Now.mFightRule = RoomGameRule.enRoomGameRule_Team;
        var top = Make<DraskCommanderInfoScript>("BattleTop");
        Join(new() { iHP = 1, iMaxHP = 1 });
        PBNetworkWrapper.OnRecvLocalPackage(
            new SCMessage { iCmd = GAMECMD.CMD_UPDATE_TEAMSCORTE, scUpdateTeamScore = new() { iBlueScore = 5, iRedScore = 3 } });
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_COMMANDER_TOP_UI, TankActorManager.GetPlayer(Opponent));
        Assert.Equal(("5", "3"), (top.mTeamScore!.mLeftValue!.Text, top.mTeamScore.mRightValue!.Text));
    }

    [Fact]
    public void The_own_goals_count_on_blue_also_on_the_right()
    {
        CurrentGame.Now.mFightRule = RoomGameRule.enRoomGameRule_Soccer;
        var top = Make<DraskCommanderInfoScript>("BattleTop");
        Join(new() { iHP = 1, iMaxHP = 1 });
        Assert.Equal("side_blue", HalfOf(top.mSoccerBoard!.mScore!.mLabelLeft!));
        PBNetworkWrapper.OnRecvLocalPackage(
            new SCMessage { iCmd = GAMECMD.CMD_UPDATE_TEAMSCORTE, scUpdateTeamScore = new() { iBlueScore = 5, iRedScore = 3 } });
        Assert.Equal(("5", "3"), (top.mSoccerBoard.mScore.mLabelLeft!.Text, top.mSoccerBoard.mScore.mLabelRight!.Text));
        TankActorManager.GetLocalPlayer()!.SetLocalPlayerData(new() { entityHandle = HandleOfOwn, iSide = RoomSide.enRoomSide_Red });
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_COMMANDER_TOP_UI, TankActorManager.GetPlayer(Opponent));
        Assert.Equal(("side_red", "side_blue"), (HalfOf(top.mSoccerBoard.mScore.mLabelLeft!), HalfOf(top.mSoccerBoard.mScore.mLabelRight!)));

        static string? HalfOf(Label score) => score.Object.Parent!.Get<Sprite>()!.Image;
    }

    [Fact]
    public void A_boss_keeps_the_whole_name()
    {
        const int BossOfClans = 5003;
        CurrentGame.Now.mPVELevelID = BossOfClans;
        var top = Make<DraskCommanderInfoScript>("BattleTop");
        Join(new() { iHP = 1, iMaxHP = 1 });
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_COMMANDER_TOP_UI, TankActorManager.GetPlayer(Opponent));
        Assert.Equal("Countess Late", top.mLabelNameRight!.Text);
    }

    [Fact]
    public void Who_is_beaten_in_a_team_chooses_the_hero_who_comes_back()
    {
        const int First = 1, Next = 13, NewHandle = 9, HealsItself = 13;
        CurrentGame.Now.mFightRule = RoomGameRule.enRoomGameRule_Team;
        GameManager.GetInstance().CreateActorFromNet("me");
        var assets = new AccountAssets();
        assets.szTankList.AddRange(new[] { First, Next }.Select(hero => new TankInfo { iTankID = hero }));
        Own.Heroes!.RefreshTankSystem(assets);
        _ = new SceneObject("UIBattle", Root).Add<UIBattle>();
        var choice = Make<NextHeroScript>("NextHero");
        Join(new() { iHP = 100, iMaxHP = 100 });
        Assert.False(choice.mChoiceObj!.Active);

        PBNetworkWrapper.OnRecvLocalPackage(
            new SCMessage { iCmd = GAMECMD.CMD_DEATH, scDeath = new() { entityHandle = HandleOfOwn, killerHandle = Opponent, iReliveTime = 3 } });
        Host.Frames(2);
        Assert.True(choice.mChoiceObj.Active);
        Assert.Equal([First, Next], choice.mHeroes.Where(hero => hero.Object.Active).Select(hero => hero.TankID).Order());
        Assert.Equal("3", choice.mSeconds!.Text);

        PBNetworkWrapper.OnRecvLocalPackage(new SCMessage { iCmd = GAMECMD.CMD_CHANGE_TANK_IN_BATTLE, scChangeTankInBattle = new() { iTankID = Next } });
        Assert.Equal(Next, choice.mHeroes.Single(hero => hero.mHighLight!.Object.Active).TankID);

        var back = Player(new() { iHP = 80, iMaxHP = 100 });
        (back.entityHandle, back.iTankID) = (NewHandle, Next);
        back.szBuffList.Add(new() { iBuffID = HealsItself });
        Host.Frames(5 * Clock.FramesPerSecond);
        while (IsHeard())
        {
            // What was heard of the defeat comes to its end.
        }

        PBNetworkWrapper.OnRecvLocalPackage(new SCMessage
        {
            iCmd = GAMECMD.CMD_RELIVE, scRelive = new() { entityOldHandle = HandleOfOwn, entityNewHandle = NewHandle, playerInfo = back },
        });
        Assert.True(IsHeard());
        Host.Frames(2);
        var own = TankActorManager.GetLocalPlayer()!;
        Assert.Equal((NewHandle, Next, 80, true), (own.GetHandle(), own.GetTankID(), own.GetHp(), own.Object.Active));
        Assert.Single(own.mRotationBody!.Children.ToArray(), child => child.GetBelow<Skeleton>(hidden: true).Exists());
        Assert.True(BuffFactory.bIsAddBuff(HealsItself, NewHandle));
        Assert.False(choice.mChoiceObj.Active);
    }

    private static bool IsHeard()
    {
        var samples = new float[2000];
        Mixer.Fill(samples);
        return samples.Any(static sample => sample != 0);
    }

    private static PlayerBase Player(PlayerBase record)
    {
        (record.entityHandle, record.strUserUUID, record.iTankID, record.iSide, record.pos) = (HandleOfOwn, "me", 1, RoomSide.enRoomSide_Blue, new());
        return record;
    }

    private static SceneNpcBase Hero(int handle, RoomSide side, int hp, int anger = 0) => new()
    {
        iBaseID = 3, iHandle = handle, iSide = side, iHP = hp, iMaxHP = 100, iAnger = anger, bCanMoveInClient = true, pos = new(),
    };

    private void Join(PlayerBase player, params SceneNpcBase[] heroes)
    {
        var join = new CMD_FAST_JOINGAME_SC { playerInfo = Player(player) };
        join.otherPlayerList.Add(new() { objectHandle = Opponent, iTankID = 1, iSide = RoomSide.enRoomSide_Red, iHP = 1, iMaxHP = 1, pos = new() });
        join.szNpcList.AddRange(heroes);
        TankActorManager.mScJoinMsg = new() { scFastJoinGame = join };
        LoginManager.GetInstance().CreateLocalPlayer();
        Host.Frames(3);
    }

    private T Make<T>(string name)
        where T : Component => Template.Read(name, new XElement(name), Templates.Kit, (_, fault) => Assert.Fail(fault)).Create(Root).GetBelow<T>(hidden: true)!;

    private sealed class Requests : ILocalRoom
    {
        public List<CSMessage> Sent { get; } = [];

        public void onMessage(OrvMessage message) => Sent.Add((CSMessage)message.pMsgDataBuff!);
    }
}

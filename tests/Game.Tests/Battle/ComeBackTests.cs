using System.Xml.Linq;
using Pimm.Core;
using Pimm.Core.Net;
using Pimm.Engine;
using Pimm.Game.Actors;
using Pimm.Game.Battle;
using Pimm.Game.Hud;
using Pimm.Game.Startup;
using Pimm.Game.Tests.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Tests.Battle;

/// <summary>The line was lost in a battle among friends, which went on meanwhile. Now the player is back in it.</summary>
public sealed class ComeBackTests : ContentTest
{
    private const int Own = 1, Opponent = 2;

    public ComeBackTests() => _ = new SceneObject("SceneRoot");

    [Fact]
    public void The_fallen_of_both_line_ups_are_known_as_before()
    {
        CurrentGame.Now.mFightRule = RoomGameRule.enRoomGameRule_Commander;
        var (heroes, top, banner) = (Make<HeroSkillControlScript>("HeroBar"), Make<DraskCommanderInfoScript>("BattleTop"), Templates.Create("BattleNews", Root)!.GetBelow<UIKill>(hidden: true)!);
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
        Assert.Equal([Own, Opponent, 12, 13, 22], TankActorManager.GetAllTank().Select(tank => tank.GetHandle()).Order());
        Assert.False(TankActorManager.GetPlayer(11)!.Object.Active);

        PBNetworkWrapper.OnRecvLocalPackage(new SCMessage
        {
            iCmd = GAMECMD.CMD_NPC_DISAPPEAR, scNpcDisAppear = new() { entityKiller = 22, szNpcDelList = { 13 } },
        });
        Assert.NotEqual("First knockout!", banner.mAchievementKill!.mContent!.Text);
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
            scRelive = new() { entityOldHandle = Own, entityNewHandle = Own, playerInfo = Player(new() { iHP = 100, iMaxHP = 100 }) },
        });
        Host.Frames(2);
        Assert.Equal((true, 100, false), (player.Object.Active, player.GetHp(), CurrentGame.Now.mBanMove));
    }

    private static PlayerBase Player(PlayerBase record)
    {
        (record.entityHandle, record.strUserUUID, record.iTankID, record.iSide, record.pos) = (Own, "me", 1, RoomSide.enRoomSide_Blue, new());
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
}

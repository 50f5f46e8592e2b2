using Pimm.Core;
using Pimm.Engine.Drawing;
using Pimm.Game.Actors;
using Pimm.Game.Config;

namespace Pimm.Game.Tests.Actors;

public sealed class TankActorTests : BattleTest
{
    private const int Guard = 70, Tower = 71, OnlyOfServer = 59;

    [Theory]
    [InlineData(RoomGameRule.enRoomGameRule_Team, 3, true)]
    [InlineData(RoomGameRule.enRoomGameRule_Team, OnlyOfServer, true)]
    [InlineData(RoomGameRule.enRoomGameRule_Misc, 3, false)]
    [InlineData(RoomGameRule.enRoomGameRule_Misc, Tower, true)]
    [InlineData(RoomGameRule.enRoomGameRule_Misc, Guard, false)]
    [InlineData(RoomGameRule.enRoomGameRule_Team, Guard, true)]
    [InlineData(RoomGameRule.enRoomGameRule_MoveEat, 3, false)]
    [InlineData(RoomGameRule.enRoomGameRule_WarOfDeath, Guard, true)]
    public void Who_is_a_friend_depends_on_the_rule_and_on_what_it_is(RoomGameRule rule, int tank, bool sameSideIsFriend)
    {
        var other = Hero(1, RoomSide.enRoomSide_Blue, tank);
        CurrentGame.Now.mFightRule = rule;
        Assert.Equal(sameSideIsFriend, Player.IsFriend(other, other.GetRoomSide()));
        Assert.False(Player.IsFriend(other, RoomSide.enRoomSide_Red));
        other.mNPCMasterHandle = Own;
        Assert.Equal(sameSideIsFriend || tank == Guard, Player.IsFriend(other, other.GetRoomSide()));
    }

    [Fact]
    public void A_broken_move_holds_nobody_up_and_a_backlog_is_made_up_for()
    {
        var hero = Hero(1, RoomSide.enRoomSide_Red);
        Move(1, (float.NaN, 0.1f), (1, 0), (9, float.PositiveInfinity), (2, 0.08f));
        Steps(3);
        Assert.Equal(2, hero.Object.Position.X, 0.001f);

        // Two seconds of moves are shown in far less, but they are shown.
        Move(1, [.. Enumerable.Range(1, 50).Select(i => (2 + i * 0.1f, 0.04f))]);
        Steps(2);
        Assert.InRange(hero.Object.Position.X, 2.1f, 6);
        Steps(23);
        Assert.Equal(7, hero.Object.Position.X, 0.3f);
    }

    [Fact]
    public void Tracks_run_only_while_the_tank_drives()
    {
        var tracks = Hero(1, RoomSide.enRoomSide_Red).Object.GetBelow<TankUV>()!.Object.Get<Renderer>()!;
        Steps(5);
        Assert.Equal(0, tracks.Material.Offset.X);
        for (var i = 1; i <= 25; i++)
        {
            Move(1, (i * 0.1f, 0.04f));
            Steps(1);
        }

        // Two and a half units, of which a link takes a quarter.
        Assert.Equal(10, tracks.Material.Offset.X, 2f);
    }

    [Fact]
    public void A_dead_player_is_shown_again_when_he_is_back()
    {
        CurrentGame.Now.mFightRule = RoomGameRule.enRoomGameRule_Team;
        var other = new PlayerAppear { objectHandle = 7, iTankID = 3, iHP = 5, iMaxHP = 9, iSide = RoomSide.enRoomSide_Red };
        Hear(new() { iCmd = GAMECMD.CMD_PLAYER_APPEAR, scAppear = new() { szPlayerList = { other } } });
        foreach (var handle in new[] { 7, Own })
        {
            Hear(new() { iCmd = GAMECMD.CMD_DEATH, scDeath = new() { entityHandle = handle, killerHandle = handle } });
            Assert.False(TankActorManager.GetPlayer(handle)!.Object.Active);
        }

        Assert.NotEmpty(World.FindAll<FractureDieTimer>());
        Assert.True(CurrentGame.Now.mBanMove);
        Relive(Own, Own, 10);
        Assert.All(Player.Object.GetAllBelow<Model>(), static part => Assert.True(part.Enabled));
        Assert.Equal((true, false, 10), (Player.Object.Active, CurrentGame.Now.mBanMove, Player.GetHp()));

        // With another hero, the tank is another one.
        Relive(7, 8, 20);
        Assert.Null(TankActorManager.GetPlayer(7));
        Assert.True(TankActorManager.GetPlayer(8)!.Object.Active);
    }

    [Fact]
    public void Whoever_comes_back_while_he_is_beaten_has_no_more_defeats_for_it()
    {
        var record = Player.mLocalPlayerBase!;
        (record.iHP, record.deathCount) = (0, 2);
        Player.SetLocalPlayerData(record);
        Die();
        Assert.Equal(2, record.deathCount);
        Relive(Own, Own, 10);
        Die();
        Assert.Equal(3, record.deathCount);

        void Die() => Hear(new() { iCmd = GAMECMD.CMD_DEATH, scDeath = new() { entityHandle = Own } });
    }

    [Fact]
    public void Whoever_comes_back_into_a_battle_can_use_what_he_had_picked_up()
    {
        const int Mines = 75;
        var tank = TankActor.Create(Assets.Get<Template>("Rusty")!, 1);
        tank.SetLocalPlayerData(new() { entityHandle = Own, szTmpSkillList = { Mines } });
        Host.Frame();
        Assert.Equal(Mines, tank.GetCollectBuffArray()[0]?.iId);
    }

    /// <summary>Some passive skills add hit points as soon as their hero is there.</summary>
    [Fact]
    public void What_changes_before_the_first_frame_stays_changed()
    {
        Hear(new() { iCmd = GAMECMD.CMD_NPC_APPEAR, scNpcAppear = new() { szNpcList = { new() { iBaseID = 3, iHandle = 1, iHP = 100, iMaxHP = 100 } } } });
        var more = new CMD_ATT_CHANGE_SC { iHandle = 1 };
        more.szChangeList.AddRange(
            [new() { iPropID = enClientAtt.enClientAtt_MaxHP, iIntValue = 140 }, new() { iPropID = enClientAtt.enClientAtt_HP, iIntValue = 130 }]);
        Hear(new() { iCmd = GAMECMD.CMD_ATT_CHANGE, scAttChange = more });
        Host.Frames(3);
        Assert.Equal((130, 140), (TankActorManager.GetPlayer(1)!.GetHp(), TankActorManager.GetPlayer(1)!.GetMaxHp()));
    }

    [Fact]
    public void Who_appears_twice_is_there_once()
    {
        var first = Hero(1, RoomSide.enRoomSide_Red);
        var second = Hero(1, RoomSide.enRoomSide_Red);
        Assert.Equal((false, true), (first.Exists(), second.Exists()));
    }

    [Fact]
    public void A_hero_that_dies_breaks_up_and_leaves_nothing_behind()
    {
        var before = World.Find("SceneRoot")!.Children.Count;
        TankActor.addPimmLightObj(Hero(1, RoomSide.enRoomSide_Red), 3);
        Hear(new() { iCmd = GAMECMD.CMD_NPC_DISAPPEAR, scNpcDisAppear = new() { entityKiller = Own, szNpcDelList = { 1 } } });
        Assert.Equal((null, 1), (TankActorManager.GetPlayer(1), Player.mKillCount));
        Host.Frames(30);
        Assert.True(World.Find("SceneRoot")!.Children.Count > before + 3, "The pieces lie about");
        Assert.DoesNotContain(World.Find("SceneRoot")!.Children.ToArray(), static piece => piece.Name is "Ring" or "Stars");
        Host.Frames(7 * Clock.FramesPerSecond);
        Assert.Equal(before, World.Find("SceneRoot")!.Children.Count);
    }

    [Fact]
    public void Whoever_dies_during_a_skill_leaves_nothing_of_it_among_the_wrecks()
    {
        var (tanks, handle) = (TankFactory.GetInstance(), 1000);
        var wrong = new List<string>();
        foreach (var hero in tanks.GetTankItemList().FindAll(static row => row.mIsHero == 1))
        {
            var skill = tanks.GetTankSkinItemByID(hero.mTankDefaultSkinID)!.mSuperSkillID;
            var plain = Pieces(hero.mID, 0, 8);
            foreach (var frames in new[] { 4, 12, 24 })
            {
                if (Pieces(hero.mID, skill, frames) is var pieces && pieces != plain)
                {
                    wrong.Add($"{hero.mName} after {frames} frames: {pieces} instead of {plain}");
                }
            }
        }

        Assert.Empty(wrong);

        int Pieces(int tank, int skill, int frames)
        {
            var now = ++handle;
            Hero(now, RoomSide.enRoomSide_Red, tank);
            if (skill > 0)
            {
                Hear(new() { iCmd = GAMECMD.CMD_USE_SKILL, scUseSkill = new() { iHandle = now, iSkillID = skill, pos = new() { x = 4 } } });
            }

            Host.Frames(frames);
            Hear(new() { iCmd = GAMECMD.CMD_NPC_DISAPPEAR, scNpcDisAppear = new() { entityKiller = Own, szNpcDelList = { now } } });
            var most = 0;
            for (var i = 0; i < 30; i++)
            {
                Host.Frame();
                most = Math.Max(most, World.FindAll<FractureDieTimer>().Count());
            }

            foreach (var piece in World.FindAll<FractureDieTimer>().ToArray())
            {
                piece.Object.Destroy();
            }

            Host.Frame();
            return most;
        }
    }

    private void Relive(int old, int now, int hp) => Hear(new()
    {
        iCmd = GAMECMD.CMD_RELIVE,
        scRelive = new()
        {
            entityOldHandle = old, entityNewHandle = now, playerInfo = new() { entityHandle = now, iHP = hp, iMaxHP = hp },
            szPlayerList = new() { objectHandle = now, iTankID = 5, iHP = hp, iMaxHP = hp },
        },
    });
}

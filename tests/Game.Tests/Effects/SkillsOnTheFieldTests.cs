using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Game.Actors;
using Pimm.Game.Battle;
using Pimm.Game.Config;
using Pimm.Game.Effects;
using Pimm.Game.Hud;
using Pimm.Game.Maps;
using Pimm.Game.Player;
using Pimm.Game.Tests.Actors;
using Pimm.Game.Ui;
using Pimm.Shared.Wire;

namespace Pimm.Game.Tests.Effects;

public sealed class SkillsOnTheFieldTests : BattleTest
{
    private const int Whisper = 26, NotHere = 1526, Overtime = 355;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_jump_takes_the_model_through_the_air_and_back_onto_its_tank(bool isThereAtOnce)
    {
        var hero = Hero(1, RoomSide.enRoomSide_Red, Whisper, x: 20);
        var body = hero.mRotationBody!;
        Hear(new() { iCmd = GAMECMD.CMD_USE_SKILL, scUseSkill = new() { iHandle = 1, iSkillID = NotHere, pos = new() { x = 26 } } });
        if (isThereAtOnce)
        {
            Move(1, (25, 0));
        }

        Steps(6);
        Assert.InRange(body.Position.X, 21, 25);
        Assert.InRange(body.Position.Y, 0.5f, 3);
        Steps(30);
        Assert.Same(hero.Object, body.Parent);
        Assert.Equal(0, Vector3.Distance(hero.Object.Position, body.Position), 0.01f);
    }

    [Fact]
    public void What_a_tank_has_fired_arrives_though_the_tank_has_gone()
    {
        var hero = Hero(1, RoomSide.enRoomSide_Red);
        SkillPlayback.Start(
            [new CActionPlayCurve { mEffectName = "ShotShell", mEffectNameSJ = "HitShell" }], new() { mMainObj = hero.Object, mEndPos = new(8, 0, 0) });
        Host.Frames(6);
        hero.Object.Active = false;
        Host.Frames(20);
        Assert.Equal(8, World.FindAll<ZqObjectPoolRes>().Single(effect => effect.mPrefab!.Name == "HitShell").Object.Position.X, 0.01f);
    }

    [Fact]
    public void An_effect_shows_how_far_a_skill_reaches_whatever_size_the_tank_has()
    {
        var hero = Hero(1, RoomSide.enRoomSide_Red);
        SkillPlayback.Start([new CActionPlayEffect { mEffectName = "FullBeam", mEffectPos = "BOTTOM" }], new() { mMainObj = hero.Object });
        Host.Frames(3);
        var effect = World.FindAll<ZqObjectPoolRes>().Single(effect => effect.mPrefab!.Name == "FullBeam").Object;
        Assert.Equal(hero.TankActorCenterTra("BOTTOM"), effect.Parent);
        Assert.Equal(1, effect.Scale.X, 0.001f);
    }

    [Fact]
    public void Who_wins_cheers_until_something_else_is_played()
    {
        var hero = Hero(1, RoomSide.enRoomSide_Blue);
        Host.Frames(2);
        hero.PlayWinAnimation();
        Host.Frames(10);
        var cheer = Assert.Single(World.FindAll<ZqObjectPoolRes>(), effect => effect.mPrefab!.Name == "Cheer");
        hero.GetTankAnimator()!.Object.Send("OnInterrupt");
        Assert.True(cheer.mbFree);
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(5003, false)]
    [InlineData(0, false)]
    public void Winners_cheer_at_the_end_of_every_battle_and_losers_burst_at_that_of_a_level(int level, bool losersBurst)
    {
        CurrentGame.Now.mPVELevelID = level;
        var (winner, _) = (Hero(1, RoomSide.enRoomSide_Red), Hero(2, RoomSide.enRoomSide_Blue, x: 4));
        _ = new SceneObject("UIBattle", Root).Add<UIBattle>();
        var finish = new CMD_FINISH_GAME_SC();
        finish.gameResult.AddRange([new() { iSide = RoomSide.enRoomSide_Red, iScore = 1 }, new() { iSide = RoomSide.enRoomSide_Blue }]);
        PBNetworkWrapper.OnRecvLocalPackage(new() { iCmd = GAMECMD.CMD_FINISH_GAME, scFinishGame = finish });
        Host.Frames(2);
        Assert.Equal(("win", losersBurst), (winner.GetTankAnimator()!.Clip, TankActorManager.GetPlayer(2) is null));
    }

    [Theory]
    [InlineData(true, "HitWall")]
    [InlineData(false, "HitPepper")]
    public void A_shell_bursts_on_the_wall_that_it_hits_or_else_on_a_shield_in_the_air(bool hitsWall, string burst)
    {
        Hero(1, RoomSide.enRoomSide_Red);
        Scenes.Load("wood", onTop: true);
        Host.Frames(2);
        var map = World.First<TileMap>()!;
        var wall = World.FindAll<BoxCollider>().Select(box => box.Object).First(block =>
            block.Layer == Layers.ColBrick && map.IsFree(block.Position - Vector3.UnitX) && map.IsFree(block.Position - Vector3.UnitX * 2)).Position;
        var shell = ZqObjectPoolManager.GetInstance().Aquire("ShotPepper")!.Object.Get<BulletMove>()!;
        shell.SetMasterHandle(1);
        shell.AddMoveInfo(new() { pos = new() { x = wall.X - 1.5f, y = 0.8f, z = wall.Z }, rotation = hitsWall ? 0 : MathF.PI });
        shell.HitTarget(null, true, 0);
        var shown = World.FindAll<ZqObjectPoolRes>().Single(effect => effect.mPrefab!.Name == burst).Object;
        Assert.Equal(hitsWall ? wall.X - 0.5f : wall.X - 1.5f, shown.Position.X, 0.01f);
    }

    [Theory]
    [InlineData(RoomGameRule.enRoomGameRule_Commander)]
    [InlineData(RoomGameRule.enRoomGameRule_Misc)]
    public void Shells_are_seen_in_every_battle_and_turn_where_they_bounce(RoomGameRule rule)
    {
        Hero(1, RoomSide.enRoomSide_Red);
        CurrentGame.Now.mFightRule = rule;
        var record = new BulletListMsg { count = 1, szBulletList = { new() { bulletHandle = 7, masterHandle = 1, speed = 10 } } };
        Player.OnBulletAppear(record);
        var shell = TankActorManager.GetBullet(7)!.Object;
        Steps(5);
        Assert.Equal(record.szBulletList[0].pos.x + 2, shell.Position.X, 0.4f);

        record.szBulletList[0].rotation = MathF.PI;
        Player.OnBulletMove(record);
        Steps(5);
        Assert.Equal(record.szBulletList[0].pos.x - 2, shell.Position.X, 0.4f);
    }

    [Fact]
    public void Shells_that_are_in_the_air_at_the_end_fly_no_further()
    {
        Hero(1, RoomSide.enRoomSide_Red);
        Player.OnBulletAppear(new() { count = 1, szBulletList = { new() { bulletHandle = 7, masterHandle = 1, speed = 10 } } });
        var shell = TankActorManager.GetBullet(7)!.Object;
        Steps(2);
        Assert.True(shell.Active);
        GameManager.GetInstance().mGameOver = true;
        Steps(2);
        Assert.Equal((false, 0), (shell.Active, TankActorManager.GetBulletObjsCount()));
    }

    [Fact]
    public void A_wall_that_broke_while_the_map_was_loading_is_gone_until_it_is_built_again()
    {
        BattleEntry.GetInstance();
        Scenes.Load("wood", onTop: true);
        Host.Frames(2);
        var wall = World.FindAll<BoxCollider>().Select(static box => box.Object).First(static block => TileMap.TryGetTile(block, out _, out _));
        Tell(isBroken: true);
        Assert.NotEmpty(World.FindAll<RigidBody>());

        // As it stands in a map that has only now been made.
        wall.Active = true;
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_DEL_BROKEN_TILES);
        Assert.False(wall.Active);
        Tell(isBroken: false);
        Assert.True(wall.Active);
        Assert.NotNull(World.Find("SceneRoot/WallBack"));
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_DEL_BROKEN_TILES);
        Assert.True(wall.Active);

        void Tell(bool isBroken)
        {
            TileMap.TryGetTile(wall, out var x, out var y);
            var news = new CMD_NOTIFY_BRICK_STATE_SC { iDestroyOrCreate = isBroken };
            news.tilePosList.Add(new() { x = x, y = y });
            PBNetworkWrapper.OnRecvLocalPackage(new() { iCmd = GAMECMD.CMD_NOTIFY_BRICK_STATE, scNotifyBrickState = news });
        }
    }

    [Fact]
    public void A_buff_is_seen_on_heroes_but_not_where_their_commander_is()
    {
        const int Shield = 19;
        var hero = Hero(1, RoomSide.enRoomSide_Blue);
        BuffFactory.AddBuff(new() { iHandleID = Own, iBuffID = Shield, mainObj = Player.Object });
        BuffFactory.AddBuff(new() { iHandleID = 1, iBuffID = Shield, mainObj = hero.Object });
        var name = BuffFactory.GetInstance().GetBuffItem(Shield)!.mEffectShow;
        Assert.Equal(hero.Object, Assert.Single(World.FindAll<ZqObjectPoolRes>(), effect => effect.mPrefab!.Name == name).Object.Parent);
    }

    [Theory]
    [InlineData(2500, 2)]
    [InlineData(0, 0)]
    public void Energy_is_counted_while_a_buff_brings_it_again_and_again(int interval, int times)
    {
        var heard = 0;
        GlobalEventManager.GetInstance().SubscribeEvent(GlobalEventDef.EVENT_ADDITIONAL_ENERGY, (_, _) => heard++);
        _ = new SceneObject("Panel_Dy", new SceneObject("UI Root"));
        var hero = Hero(1, RoomSide.enRoomSide_Blue);
        BuffFactory.GetInstance().GetBuffItem(Overtime)!.mIntervalTime = interval;
        BuffFactory.AddBuff(new() { iHandleID = 1, iBuffID = Overtime, mainObj = hero.Object });
        Steps(110);
        BuffFactory.RemoveBuff(Overtime, 1);
        Steps(110);
        Assert.Equal(times, heard);
    }

    [Theory]
    [InlineData(RoomSide.enRoomSide_Red, "2 3")]
    [InlineData(RoomSide.enRoomSide_Blue, "4")]
    public void Lightning_jumps_from_enemy_to_enemy_of_whoever_sends_it(RoomSide side, string hit)
    {
        var caster = Hero(1, side);
        TankActor[] others = [Hero(2, RoomSide.enRoomSide_Blue, x: 4), Hero(3, RoomSide.enRoomSide_Blue, x: 8), Hero(4, RoomSide.enRoomSide_Red, x: 4, z: 6)];
        SkillPlayback.Start([new CActionPlayChainLight { mEffectName = "ChainBolt" }], new() { mMainObj = caster.Object, mTankHandleID = 1 });
        var reached = new List<int>();
        for (var i = 0; i < 120; i++)
        {
            Host.Frame();
            reached.AddRange(from bolt in Bolts() from tank in others where Vector3.Distance(bolt, tank.Object.Position) < 1.3f select tank.mEntityHandle);
        }

        Assert.Equal(hit, string.Join(' ', reached.Distinct()));
        Assert.Empty(Bolts());

        static IEnumerable<Vector3> Bolts() => World.FindAll<SkillChainLightning>().Select(bolt => bolt.Object.Position);
    }

    [Fact]
    public void A_way_leads_through_all_its_points()
    {
        List<Vector3> points = [new(1, 1, 0), new(3, 2, 0), new(4, 0, 0)];
        Assert.Equal(["<1, 1>", "<3, 2>", "<4, 0>"], new[] { 0, 0.5f, 1 }.Select(t => Bezier.GetPointAtTimeByFixedPoint(t, points).ToString()));
    }
}

using Pimm.Core;
using Pimm.Game.Actors;

namespace Pimm.Game.Tests.Actors;

/// <summary>What lies and grows on the field, and the camera over it.</summary>
public sealed class FieldTests : BattleTest
{
    private const int Fruit = 1, Ball = 10, Mine = 24, LeftGoal = 65, RightGoal = 66;

    [Fact]
    public void Things_go_back_to_their_pool_however_they_go_and_the_next_ones_stay_where_they_are_put()
    {
        var things = SceneEntityManager.GetInstance();
        var first = Put(1, 3);
        Move(1, (9, 1));
        var second = Put(1, 4);
        Assert.Equal((false, 1), (first.Object.Active, things.GetAllSceneEntity().Count));

        things.Initlize();
        Assert.False(second.Object.Active);
        Put(2, 5);
        Put(3, 6);
        Steps(5);
        Assert.Equal([5f, 6f], things.GetAllSceneEntity().Select(thing => thing.Object.Position.X));
        things.RemoveSceneEntity(2, []);
        Assert.Single(things.GetAllSceneEntity());
    }

    [Theory]
    [InlineData(RoomGameRule.enRoomGameRule_Team, Own, "ThingMine")]
    [InlineData(RoomGameRule.enRoomGameRule_Team, 1, "ThingMine")]
    [InlineData(RoomGameRule.enRoomGameRule_Misc, Own, "ThingMine")]
    [InlineData(RoomGameRule.enRoomGameRule_Misc, 1, "ThingMineFoe")]
    public void Mines_look_like_enemies_where_they_hurt(RoomGameRule rule, int master, string look)
    {
        Hero(1, RoomSide.enRoomSide_Blue);
        CurrentGame.Now.mFightRule = rule;
        var things = SceneEntityManager.GetInstance();
        things.AddSceneEntity(new() { iBaseID = Mine, iHandle = 7, pos = new(), iMasterHandle = master });
        Assert.Equal(look, things.GetSceneEntity(7)!.Object.Name);
    }

    [Theory]
    [InlineData(RoomSide.enRoomSide_Blue, "GoalLeft", "GoalRightFoe")]
    [InlineData(RoomSide.enRoomSide_Red, "GoalLeftFoe", "GoalRight")]
    public void The_goal_to_defend_is_blue_for_both_sides(RoomSide own, string left, string right)
    {
        Player.SetLocalPlayerData(new() { entityHandle = Own, iSide = own });
        var things = SceneEntityManager.GetInstance();
        things.AddSceneEntity(new() { iBaseID = LeftGoal, iHandle = 7, pos = new() });
        things.AddSceneEntity(new() { iBaseID = RightGoal, iHandle = 8, pos = new() });
        Assert.Equal((left, right), (things.GetSceneEntity(7)!.Object.Name, things.GetSceneEntity(8)!.Object.Name));
    }

    [Fact]
    public void A_player_takes_things_when_he_comes_near_and_not_when_he_only_commands()
    {
        Put(1, Player.Object.Position.X);
        Steps(2);
        Assert.Single(SceneEntityManager.GetInstance().GetAllSceneEntity());
        Player.mRotationBody!.Active = true;
        Steps(2);
        Assert.Empty(SceneEntityManager.GetInstance().GetAllSceneEntity());
    }

    [Theory]
    [InlineData(Mine, Own)]
    [InlineData(Mine, 1)]
    [InlineData(Ball, 0)]
    public void Whoever_stands_on_a_mine_or_kicks_a_ball_sees_it_until_the_room_takes_it_away(int thing, int master)
    {
        CurrentGame.Now.mFightRule = RoomGameRule.enRoomGameRule_Team;
        Hero(1, RoomSide.enRoomSide_Red);
        Player.mRotationBody!.Active = true;
        SceneEntityManager.GetInstance().AddSceneEntity(
            new() { iBaseID = thing, iHandle = 7, pos = new() { x = Player.Object.Position.X }, iMasterHandle = master });
        Steps(5);
        Assert.True(SceneEntityManager.GetInstance().GetSceneEntity(7)!.Object.IsShown);
        Hear(new() { iCmd = GAMECMD.CMD_SCENEENTITY_DISAPPEAR, scSceneEntityDisApp = new() { delEntityList = { 7 } } });
        Assert.Empty(SceneEntityManager.GetInstance().GetAllSceneEntity());
    }

    [Fact]
    public void The_camera_comes_to_rest_where_it_stood_whatever_shakes_it()
    {
        var camera = new SceneObject("Camera") { LocalPosition = new(1, 2, 3) };
        var shake = camera.Add<CameraShake>();
        shake.DoStartShake(0.3f, 0.5f);
        Host.Frames(2);
        Assert.NotEqual(new(1, 2, 3), camera.LocalPosition);
        shake.DoStartShake(0.3f, 2);
        Host.Frames(3);
        shake.DoStopShake();
        Assert.Equal(new(1, 2, 3), camera.LocalPosition);
        shake.DoStartShake(0, 2);
        Host.Frames(2);
        Assert.Equal(new(1, 2, 3), camera.LocalPosition);
    }

    [Fact]
    public void Grass_hides_enemies_until_they_fire_or_a_friend_comes()
    {
        new SceneObject("Grass") { Position = new(5, 0, 5) }.Add<SceneGrassID>();
        var enemy = Hero(1, RoomSide.enRoomSide_Red, x: 5.2f, z: 4.8f);
        Host.Frames(2);
        Assert.True(enemy.mIsHiddenState);
        enemy.mAttackStatus = true;
        Host.Frames(2);
        Assert.False(enemy.mIsHiddenState);
        enemy.mAttackStatus = false;
        Host.Frames(2);
        Assert.True(enemy.mIsHiddenState);
        Hero(2, RoomSide.enRoomSide_Blue, x: 6, z: 5);
        Host.Frames(2);
        Assert.False(enemy.mIsHiddenState);
    }

    private static SceneEntity Put(int handle, float x)
    {
        SceneEntityManager.GetInstance().AddSceneEntity(new() { iBaseID = Fruit, iHandle = handle, pos = new() { x = x }, iMasterHandle = -1 });
        return SceneEntityManager.GetInstance().GetSceneEntity(handle)!;
    }
}

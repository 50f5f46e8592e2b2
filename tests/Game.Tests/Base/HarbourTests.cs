using Pimm.Core.Events;
using Pimm.Engine.Input;
using Pimm.Engine.Ui;
using Pimm.Game.Base;
using Pimm.Game.Screens.WorldMap;

namespace Pimm.Game.Tests.Base;

/// <summary>The buildings outside the player's tiles.</summary>
public sealed class HarbourTests : IslandJourney
{
    [Fact]
    public void A_tap_opens_a_building_and_a_swipe_moves_the_view()
    {
        Arrive();
        Assert.Equal(3, World.FindAll<ArenaRoleAnimation>().Count(place => place.Object.Children.Count == 1));
        Play("""
            drag ArenaRole by 0 200
            wait 0.5
            drag ArenaRole by 0 200
            wait 0.5
            drag ArenaRole by 0 150
            wait 0.5
            drag ShopDoor by -300 100
            wait 0.5
            drag ClanDoor to ArenaDoor
            wait 0.5
            wait no FunctionLockPanel
            """);
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_EDIT_MOVEALL_ON_OFF, true);
        Play("""
            click ClanDoor
            wait 0.5
            wait no FunctionLockPanel
            """);
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_EDIT_MOVEALL_ON_OFF, false);
        Play("""
            click ClanDoor
            wait FunctionLockPanel
            """);
    }

    [Fact]
    public void Buildings_below_the_map_of_the_world_open_nothing()
    {
        Arrive();
        var door = World.Find("ClanDoor")!;
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_EDIT_MAP_CAMERA_FOCUS_ON, door);
        Host.Frames(60);
        var seen = Island.EditCamera!.WorldToScreen(door.Position + Vector3.UnitY);
        WorldMapSgl.GetInstance().Open();
        Host.Frames(30);
        Assert.Null(Interface.AreaAt(new Vector2(seen.X, seen.Y)));
        Devices.Press(new Vector2(seen.X, seen.Y));
        Host.Frames(2);
        Devices.Release(new Vector2(seen.X, seen.Y));
        Host.Frames(2);
        Assert.Null(World.Find("FunctionLockPanel"));
    }

    [Fact]
    public void Two_fingers_on_a_building_bring_it_nearer_and_one_that_trembles_opens_it()
    {
        Arrive();
        var door = World.Find("ClanDoor")!;
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_EDIT_MAP_CAMERA_FOCUS_ON, door);
        Host.Frames(60);
        var size = Island.EditCamera!.OrthographicSize;
        var (first, second) = (PlaceOf(door), PlaceOf(door) - new Vector2(60, 0));
        Devices.Press(first);
        Devices.Pinch(first, second);
        Host.Frame();
        Devices.Pinch(first, second - new Vector2(100, 0));
        Host.Frame();
        Devices.Release(first);
        Devices.EndPinch();
        Host.Frames(2);
        Assert.Equal(size - 1, Island.EditCamera.OrthographicSize, 0.01f);
        Assert.Null(World.Find("FunctionLockPanel"));

        Devices.Press(PlaceOf(door));
        Devices.Release(PlaceOf(door) - new Vector2(0, 7));
        Host.Frames(2);
        Assert.NotNull(World.Find("FunctionLockPanel"));

        Vector2 PlaceOf(SceneObject building) => Island.EditCamera!.WorldToScreen(building.Position).AsVector2();
    }

    [Fact]
    public void The_wheel_counts_also_while_the_view_flies()
    {
        Arrive();
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_EDIT_MAP_CAMERA_FOCUS_ON, World.Find("MapDoor"));
        Host.Frames(4);
        var size = Island.EditCamera!.OrthographicSize;
        Devices.Move(new Vector2(Screen.Width, Screen.Height) / 2);
        Devices.Wheel(2);
        Host.Frames(30);
        Assert.True(Island.EditCamera.OrthographicSize < size - 0.5f);
    }

    [Fact]
    public void A_building_out_of_sight_calls_from_where_the_hall_covers_nothing()
    {
        Arrive();
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_EDIT_MAP_CAMERA_FOCUS_ON, World.Find("MapDoor"));
        Host.Frames(60);
        World.Find("ShoresDoor")!.Child("ic_sign")!.Active = true;
        Host.Frame();
        var place = Interface.ToScreen(World.Find("ShoresDoorCall")!.Position);
        Assert.InRange(place.Y / Interface.PixelsPerUnit, 170, Screen.Height / Interface.PixelsPerUnit - 130);

        // Two beside each other can both be read.
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_EDIT_MAP_CAMERA_FOCUS_ON, World.Find("ExpeditionDoor"));
        Host.Frames(60);
        World.Find("GiftDoor")!.Child("ic_sign")!.Active = true;
        World.Find("SmithyDoor")!.Child("ic_sign")!.Active = true;
        Host.Frame();
        var (gift, smithy) = (World.Find("GiftDoorCall")!, World.Find("SmithyDoorCall")!);
        var apart = Vector2.Distance(Interface.ToScreen(gift.Position), Interface.ToScreen(smithy.Position));
        Assert.True(apart / Interface.PixelsPerUnit > gift.Get<Widget>()!.Height);

        // There is nothing to call to on the map of the world.
        WorldMapSgl.GetInstance().Open();
        Host.Frames(2);
        Assert.Equal(Vector3.Zero, World.Find("ShoresDoorCall")!.LocalScale);
    }
}

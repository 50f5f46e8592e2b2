using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Engine.Input;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Maps;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Tests.Base;

/// <summary>Somebody looks at a neighbour's island, which changes nothing for either of them.</summary>
public sealed class VisitTests : IslandJourney
{
    /// <summary>A tree that nobody has on the first day.</summary>
    private const int Rare = 205;

    [Fact]
    public void What_a_neighbour_has_is_no_discovery_and_no_way_into_the_own_screens()
    {
        ArriveAs("Neighbour");
        var neighbour = Preferences.GetString(LocalConstKey.UserUUID);
        Until(IsSaved);
        Assert.True(Island.CreateBlock(Rare).Exists());
        Host.Frames(5);
        Until(IsSaved);
        RestartGame(isKilled: false);
        ArriveAs("Visitor");
        Until(IsSaved);

        TileMapEditorManager.QueryPlayerMap(neighbour);
        Until(() => Island.IsGuest);
        Host.Frames(60);
        var door = World.Find("MapDoor")!;
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_EDIT_MAP_CAMERA_FOCUS_ON, door);
        Host.Frames(60);
        var seen = Island.EditCamera!.WorldToScreen(door.Position + new Vector3(0, 0.5f, 0));
        Devices.Press(new Vector2(seen.X, seen.Y));
        Host.Frames(3);
        Devices.Release(new Vector2(seen.X, seen.Y));
        Host.Frames(30);
        Assert.Null(UIRootCacheManager.GetInstance().Peek());

        TileMapEditorManager.QueryMyDiyMap(eMapMode.eBMD_Commander);
        Until(() => Island is { IsGuest: false, IsOpen: true });
        Host.Frames(60);
        Assert.Equal((true, 0), (TileMapEditorManager.IsElementLocked(Rare), CountOf(Rare)));
    }

    [Fact]
    public void Guests_come_to_the_house_wherever_they_looked_before()
    {
        const int House = 7;
        ArriveAs("Neighbour");
        var neighbour = Preferences.GetString(LocalConstKey.UserUUID);
        RestartGame(isKilled: false);
        ArriveAs("Visitor");
        Island.EditCamera!.Object.LocalPosition += new Vector3(12, 0, 12);

        TileMapEditorManager.QueryPlayerMap(neighbour);
        Until(() => Island.IsGuest);
        Host.Frames(90);
        var house = Island.AllBlocks.Keys.First(static block => TileMapEdit.GetBlockType(block) == House);
        var seen = Island.EditCamera.WorldToScreen(house.Position);
        Assert.InRange(seen.X / Screen.Width, 0.3f, 0.7f);
        Assert.InRange(seen.Y / Screen.Height, 0.3f, 0.7f);
    }

    [Fact]
    public void What_is_bought_on_a_visit_is_there_at_home()
    {
        const int House = 513;
        ArriveAs("Neighbour");
        var neighbour = Preferences.GetString(LocalConstKey.UserUUID);
        RestartGame(isKilled: false);
        ArriveAs("Visitor");
        Until(IsSaved);
        var things = Things();
        TileMapEditorManager.QueryPlayerMap(neighbour);
        Until(() => Island.IsGuest);
        Host.Frames(60);
        var isDone = false;
        Own.Shop!.SendBuyShopItemRequest(House, 0, 0, "", purchase => isDone = purchase is not null);
        Until(() => isDone);
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_BUILD_BLOCK, ShopFactory.GetInstance().GetShopItem(House)!.mItemID);
        Host.Frames(60);
        TileMapEditorManager.QueryMyDiyMap(eMapMode.eBMD_Commander);
        Until(() => Island is { IsGuest: false, IsOpen: true });
        Assert.Equal(things.Values.Sum() + 1, Things().Values.Sum());
    }
}

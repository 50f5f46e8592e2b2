using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Engine.Input;
using Pimm.Engine.Ui;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.Game.Maps;
using Pimm.Game.Player;
using Pimm.Game.Screens.Heroes;
using Pimm.Game.Screens.Island;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Startup;
using Pimm.Game.Tests.Restless;
using Pimm.Game.Ui;
using Pimm.LocalServer;
using Pimm.Shared.Rules;
using Pimm.Shared.Tables;

namespace Pimm.Game.Tests.Base;

/// <summary>The player's island between the real game and a server of its own.</summary>
public sealed class IslandJourneyTests : IslandJourney
{
    private const int HillGem = 588, RaceGem = 589;

    /// <summary>What sells a house.</summary>
    private const int House = 513;

    private static PlayInfoData Profile => GameManager.GetInstance().GetActor()!.GetPlayInfoData()!;

    [Fact]
    public void What_was_moved_stays_there_and_what_was_merged_comes_once()
    {
        Arrive();
        var things = Things();
        var gem = Island.m_tileMapEdit.FindBlockInMap(HillGem)!;
        TileMap.TryGetTile(gem, out var x, out var y);
        var (toX, toY) = (x, y);
        Island.m_tileMapEdit.FindEmptyBlockPredistribution(ref toX, ref toY, 1, 1);
        Assert.True(Island.m_tileMapEdit.TryMoveSelectedBlockTo(gem, toX, toY));
        Host.Frames(40);
        Until(IsSaved);

        FetchAgain();
        Assert.Equal(HillGem, TileMapEdit.GetBlockId(Island.m_tileMapEdit.GetBlock(toX, toY)));
        Assert.Equal(things, Things());

        // Three gems are a hero. The server gives it, and the island doesn't get its gems back.
        var heroes = Heroes();
        Assert.True(Island.UICombine(RaceGem, 3));
        Until(() => Heroes() > heroes);
        Until(IsSaved);
        FetchAgain();
        Assert.Equal((heroes + 1, 0), (Heroes(), CountOf(RaceGem)));
    }

    [Fact]
    public void The_view_goes_to_a_building_that_another_one_needs()
    {
        Arrive();
        var middle = new Vector2(Screen.Width, Screen.Height) / 2;
        var far = Island.AllBlocks.Keys.MaxBy(block => Distance(block))!;
        Assert.True(Distance(far) > middle.Y);
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_JUMP_TO_BUILDING, new EventArgs_JumpToBuilding(TileMapEdit.GetBlockId(far)));
        Host.Frames(60);
        Assert.True(Distance(Island.CurBlock!) < middle.Y);

        float Distance(SceneObject block)
        {
            var seen = Island.EditCamera!.WorldToScreen(block.Position);
            return Vector2.Distance(middle, new(seen.X, seen.Y));
        }
    }

    [Fact]
    public void New_land_appears_before_the_players_eyes()
    {
        const int Hero = 5, Level = 3, Cloud = 100 + Level;
        ArriveAs("Rosie");
        Until(IsSaved);
        var loads = Island.Loads;
        StopServer();
        using (var accounts = new Accounts(new(ServerData, GameRes.Tables)))
        {
            accounts.Change(Preferences.GetString(LocalConstKey.UserUUID), static account => account.Segment.iPlayerLevel = Level);
        }

        StartServer();
        Until(() => Island.Loads > loads && Island.IsOpen);

        // The same victory has brought a hero, and his card lies over the island.
        PlayerNews.Now.Greet(Hero);
        UIRootCacheManager.GetInstance().SetFuncActiveState();
        Play("""
            wait UnLockTank
            wait 3
            """);
        Assert.Equal(1, Island.GetBlockUnlockLV());
        var land = Island.m_tileClouds.GetBlocksInMap(Cloud);

        // Nor does anything happen behind a question.
        UIMessageBoxSgl.GetInstance().Open(new MessageBoxData { mContent = "Is it open?" });
        World.First<DraskRoleUnLockScript>()!.OnCloseClick();
        Play("wait 2");
        Assert.Equal(1, Island.GetBlockUnlockLV());
        UIMessageBoxSgl.Hidden();
        Until(() => Island.GetBlockUnlockLV() == Level);
        var (x, y) = land[0];
        Until(() => Island.m_tileClouds.GetBlock(x, y) is null);
        var seen = Island.EditCamera!.WorldToScreen(Island.m_tileMapEdit.Object.ToWorld(Island.m_tileMapEdit.getTilePos(x, y)));
        Assert.InRange(seen.X, 0, Screen.Width);
        Assert.InRange(seen.Y, 0, Screen.Height);
        Until(() => land.TrueForAll(static tile => Island.m_tileClouds.GetBlock(tile.X, tile.Y) is null));
    }

    [Fact]
    public void The_island_comes_as_soon_as_a_full_disk_has_room_again()
    {
        Arrive();
        Until(IsSaved);
        FillDisk(true);
        TileMapEditorManager.LoadSceneSync(eMapMode.eBMD_Commander);
        Host.Frames(100);
        Assert.False(Island.IsOpen);
        FillDisk(false);
        Until(static () => Island.IsOpen);
    }

    [Fact]
    public void What_no_table_knows_is_kept()
    {
        const int Thing = 1998, Creature = 2998;
        ArriveAs("Rosie");
        Island.CreateElementBubble(Thing);
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_PIMM_UITOMAP_ELEMENT, new EventArgs_UI2Map_element(Creature, default));
        Until(IsSaved);
        var player = Preferences.GetString(LocalConstKey.UserUUID);
        RestartGame(isKilled: false);
        StopServer();
        using (var accounts = new Accounts(new(ServerData, GameRes.Tables)))
        {
            accounts.Change(player, static account => account.Island!.Creatures.Add(new() { iBlockID = Creature, iUID = 1 }));
        }

        StartServer();
        StartGame();
        Until(static () => TileMapEditorManager.GetInstanceWithoutCreate()?.IsOpen == true);
        Until(IsSaved);
        StopServer();
        using var after = new Accounts(new(ServerData, GameRes.Tables));
        var kept = after.Find(player)!.Island!;
        Assert.Contains(kept.Bubbles, static bubble => bubble.iBlockID == Thing);
        Assert.Contains(kept.Creatures, static creature => creature.iBlockID == Creature);
        Assert.DoesNotContain(kept.Bubbles, static bubble => bubble.iBlockID == Creature);
    }

    [Fact]
    public void The_right_button_and_keys_move_the_view_and_carry_nothing()
    {
        Arrive();
        var middle = new Vector2(Screen.Width, Screen.Height) / 2;
        var block = Island.AllBlocks.Keys.Where(item => Interface.AreaAt(Seen(item)) is null).MinBy(item => Vector2.Distance(middle, Seen(item)))!;
        var (things, start, place) = (Things(), Seen(block), block.Position);
        Devices.PressRight(start);
        Host.Frame();
        Devices.Move(start + new Vector2(60, 0));
        Host.Frame();
        Devices.ReleaseRight(start + new Vector2(60, 0));
        Host.Frames(2);
        var moved = Seen(block);
        Assert.Equal(start.X + 60, moved.X, 2f);

        foreach (var key in new[] { Key.Right, Key.D })
        {
            moved = Seen(block);
            Devices.Press(key);
            Host.Frames(5);
            Devices.Release(key);
            Host.Frame();
            Assert.True(Seen(block).X < moved.X - 10);

            // The next one finds a sign in the middle.
            var sign = Island.AreaSigns[0];
            (sign.Place!.Position, sign.Object.Get<Pinned>()!.Offset) = (block.Position, default);
            Island.EditCameraObject!.Get<CameraHandler>()!.StartMoveCameraToTarget(new(block.Position.X, block.Position.Z), 5, bIsAnimation: false);
            Host.Frames(2);
            Assert.Same(sign.Object, Interface.AreaAt(middle)?.Object);
        }

        Assert.Equal(things, Things());
        Assert.Equal(place, block.Position);

        // Whoever pulls the island by a sign doesn't choose that, though it stays under the finger.
        var (pulled, clicks) = (Island.AreaSigns[1], 0);
        pulled.Object.Get<HitArea>()!.Click.Add(_ => clicks++);
        pulled.Object.Get<Pinned>()!.Offset = default;
        Island.EditCameraObject!.Get<CameraHandler>()!.StartMoveCameraToTarget(new(pulled.Place!.Position.X, pulled.Place.Position.Z), 5, bIsAnimation: false);
        Host.Frames(2);
        var sight = Seen(pulled.Place);
        Assert.Same(pulled.Object, Interface.AreaAt(sight)?.Object);
        Devices.Press(sight);
        Devices.Move(sight - new Vector2(100, 0));
        Host.Frame();
        Assert.Equal(sight.X - 100, Seen(pulled.Place).X, 2f);
        Devices.Release(sight - new Vector2(100, 0));
        Host.Frames(2);
        Assert.Equal(0, clicks);

        Vector2 Seen(SceneObject item) => Island.EditCamera!.WorldToScreen(item.Position) is var point ? new(point.X, point.Y) : default;
    }

    [Fact]
    public void Nothing_is_lost_when_the_line_breaks()
    {
        Arrive();
        var heroes = Heroes();
        Assert.True(Island.UICombine(HillGem, 3));
        Host.Frames(5);
        StopServer();
        Host.Frames(60);
        StartServer();
        Until(() => PBNetworkWrapper.GetSocketState() == SocketState.Connected);
        Until(() => Island.IsOpen);
        Until(() => Heroes() > heroes || CountOf(HillGem) == 3);
        Assert.Equal(1, Heroes() - heroes + CountOf(HillGem) / 3);
    }

    [Fact]
    public void What_is_sold_without_a_line_comes_back()
    {
        const int Seeds = 201;
        Arrive();
        Until(IsSaved);
        var (things, gold, loads) = (Things(), Profile.mGold, Island.Loads);
        StopServer();
        Until(() => PBNetworkWrapper.GetSocketState() != SocketState.Connected);
        Island.CurBlock = Island.m_tileMapEdit.FindBlockInMap(Seeds);
        Island.SellSelected(HillGem); // The player was asked about something that has gone since.
        Assert.Equal(things[Seeds], CountOf(Seeds));
        Island.SellSelected(Seeds);
        Assert.Equal(things[Seeds] - 1, CountOf(Seeds));
        StartServer();
        Until(() => Island.Loads > loads && Island.IsOpen);
        Assert.Equal((things[Seeds], gold), (CountOf(Seeds), Profile.mGold));
    }

    [Fact]
    public void A_creature_that_is_picked_up_while_it_lies_down_stays_in_the_hand()
    {
        Arrive();
        var layer = Island.m_freeLayer;
        var creature = layer.m_Pimms.Values.First();
        var house = Island.m_tileMapEdit.FindBlockInMap(1301)!;
        (creature.m_SleepingTarget, creature.Object.LocalPosition) = (house, house.LocalPosition);
        Assert.True(creature.StartSleep());
        var seen = Island.EditCamera!.WorldToScreen(creature.Object.Position);
        Devices.Press(new Vector2(seen.X, seen.Y));
        Host.Frames(60);
        Assert.Equal((true, false), (creature.Object.Active, creature.IsSleeping()));
        Devices.Release(new Vector2(seen.X, seen.Y));
    }

    [Fact]
    public void A_creature_waits_under_the_finger_and_is_chosen_until_another_place_is_touched()
    {
        Arrive();
        var layer = Island.m_freeLayer;
        var creature = layer.m_Pimms.Values.First();
        var middle = new Vector2(Screen.Width, Screen.Height) / 2;
        var ray = Island.EditCamera!.ScreenToRay(middle);
        var start = creature.Object.LocalPosition = ray.At(-ray.Start.Y / ray.Direction.Y);
        Host.Frames(1);
        Devices.Press(middle);
        Host.Frames(90);
        Assert.Equal(start, creature.Object.LocalPosition, (one, other) => Vector3.Distance(one, other) < 0.2f);

        // What is in the hand is saved where it was.
        Devices.Move(middle + new Vector2(250, 0));
        Host.Frames(3);
        Assert.True(creature.OnDrag && Vector3.Distance(start, creature.Object.LocalPosition) > 3);
        creature.SavePimm();
        Until(IsSaved);
        FetchAgain();
        creature = layer.m_Pimms[creature.UID];
        Assert.True(Vector3.Distance(start, creature.Object.LocalPosition) < 2);
        Devices.Release(middle);
        Host.Frames(2);

        creature.Object.LocalPosition = start;
        Host.Frames(1);
        Devices.Press(middle);
        Devices.Release(middle);
        Host.Frames(2);
        Assert.Equal((creature, false), (layer.CurActor, creature.IsPaused));
        creature.Object.LocalPosition = start + new Vector3(0, 0, 4);
        Host.Frames(1);
        Devices.Press(middle);
        Devices.Release(middle);
        Host.Frames(2);
        Assert.Null(layer.CurActor);
    }

    [Fact]
    public void A_heart_waits_until_somebody_sleeps_and_then_makes_the_night_shorter()
    {
        const int Heart = 1711;
        Arrive();
        var (x, y) = (16, 12);
        Assert.True(Island.m_tileMapEdit.FindEmptyBlockPredistribution(ref x, ref y, 1, 1));
        var heart = Island.m_tileMapEdit.CreateBlockAt(x, y, Heart)!;
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_CLICK_BLOCK, heart);
        Host.Frames(30);
        Assert.True(heart.Exists());

        var creature = Island.m_freeLayer.m_Pimms.Values.First();
        var house = Island.m_tileMapEdit.FindBlockInMap(1301)!;
        (creature.m_SleepingTarget, creature.Object.LocalPosition) = (house, house.LocalPosition);
        Assert.True(creature.StartSleep());
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_CLICK_BLOCK, heart);
        Host.Frames(90);
        Assert.Equal((false, false), (heart.Exists(), creature.IsSleeping()));
    }

    [Fact]
    public void A_chest_that_drifts_by_has_no_more_time_when_the_island_comes_back()
    {
        const int Chest = 605;
        StartServer(options =>
        {
            Riches.Create(options);
            using var accounts = new Accounts(options);
            accounts.Try(Preferences.GetString(LocalConstKey.UserUUID), holding =>
            {
                holding.Give(new Award((int)enAwardType.enAwardType_Element, Chest, 1));
                return true;
            });
            return options with { KnownGuides = GuideManager.AllGuides };
        });
        StartGame();
        Until(() => TileMapEditorManager.GetInstanceWithoutCreate()?.IsOpen == true);
        Island.m_freeLayer.m_Bubbles.Values.First(bubble => bubble.m_BlockId == Chest).ReleaseBubble();
        Until(() => Island.m_tileMapEdit.FindBlockInMap(Chest) is not null);
        Assert.InRange(TimeLeft(), 590, 600);
        Host.Frames(40 * 30);
        Until(IsSaved);
        FetchAgain();
        Assert.InRange(TimeLeft(), 500, 561);
        Assert.True(BlockProgress.Find(Island.m_tileMapEdit.FindBlockInMap(Chest)!, "count_down_bar").Exists());

        // The next one has all of its time.
        TileMap.TryGetTile(Island.m_tileMapEdit.FindBlockInMap(Chest)!, out var x, out var y);
        Island.m_tileMapEdit.RemoveBlockAt(x, y);
        Assert.True(Island.CreateBlock(Chest).Exists());
        Assert.Equal(600, TimeLeft());

        static float TimeLeft() => Island.m_tileMapEdit.FindBlockInMap(Chest)!.Get<TimerDisappear>()!.m_Timer;
    }

    [Fact]
    public void Baskets_that_have_gathered_in_the_bag_are_not_opened_all_at_once()
    {
        const int Basket = 1201;
        StartServer(options =>
        {
            Riches.Create(options);
            using var accounts = new Accounts(options);
            accounts.Try(Preferences.GetString(LocalConstKey.UserUUID), holding =>
            {
                holding.Give(Holding.Item(Basket, 2 * IslandRules.ManyBubbles));
                return true;
            });
            return options with { KnownGuides = GuideManager.AllGuides };
        });
        StartGame();
        Until(() => TileMapEditorManager.GetInstanceWithoutCreate()?.m_freeLayer.m_Bubbles.Count >= IslandRules.ManyBubbles);
        Assert.Equal(IslandRules.ManyBubbles, Island.m_freeLayer.m_Bubbles.Count);
    }

    [Fact]
    public void Gifts_without_room_come_once_there_is_some_and_only_once()
    {
        const int Fence = 811, Gem = 588, Gifts = 5;
        StartServer(options => options with
        {
            Tables = new(
                name => name == "CDkeyAward" ? TableInfo.All[name].Pack($"mID,mReward,mIsRepeatable\n1,7#{Gem}#{Gifts},", name) : Assets.Data("tables", name)?.ToArray(),
                _ => { }),
        });
        Arrive();
        while (Island.m_tileMapEdit.HasEmptyBlockPredistribution())
        {
            Assert.True(Island.CreateBlock(Fence).Exists());
        }

        while (Island.m_freeLayer.m_Bubbles.Count < IslandRules.ManyBubbles)
        {
            Island.CreateElementBubble(Fence);
        }

        var before = CountOf(Gem);
        List<AwardUnit>? gifts = null;
        PBNetworkWrapper.mRecvEvent += reply => gifts ??= reply.scConvertCDKey?.szAwardList;
        Own.Rewards!.SendCDKeyCovertReward("TEATIME");
        Until(() => gifts is not null);
        ElementFactory.SendElementsToMap(gifts);
        Assert.Equal(before, CountOf(Gem));

        // The server knows nothing of so many fences, and takes them away.
        FetchAgain();
        Until(IsSaved);
        FetchAgain();
        Assert.Equal(before + Gifts, CountOf(Gem));
        Until(IsSaved);
        FetchAgain();
        Assert.Equal(before + Gifts, CountOf(Gem));
    }

    [Fact]
    public void Work_of_an_earlier_visit_counts_also_where_nobody_has_gone_on()
    {
        const int Site = 1300;
        Arrive();
        var layer = Island.m_freeLayer;

        // Else somebody may go to work there by himself.
        layer.m_Pimms.Values.ToList().ForEach(pimm => pimm.Enabled = false);
        var (old, next) = (Island.CreateBlock(Site)!, Island.CreateBlock(Site)!);
        Host.Frames(40);
        var key = Profile.mUUID + LocalConstKey.BuildSites;
        Preferences.Set(key, $"{old.Name}#5|1_1#7");
        var creature = layer.m_Pimms.Values.First();
        (creature.m_ActionTarget, creature.Object.LocalPosition) = (next, next.LocalPosition);
        Assert.True(layer.DoBuild(creature));
        layer.Clear();
        Assert.Equal([$"{next.Name}#0", $"{old.Name}#5"], Preferences.GetString(key).Split('|'));
    }

    [Fact]
    public void Ground_that_is_not_well_says_for_a_while_what_it_needs()
    {
        Folders.Data = ServerData;
        Arrive();
        var tiles = new List<(int X, int Y)>();
        Assert.True(Island.FindTreatTarget(16, 4, tiles));
        var (x, y) = tiles[0];
        Island.TreatBlock(x, y, 1);
        Play("""expect blockProsess "1/4" """);
        Host.Frames(20);
        Island.m_tileHealth.ShowHealthBar(x, y, seconds: 1);
        Host.Frames(20);
        Assert.NotNull(World.Find("blockProsess"));
        Host.Frames(20);
        Assert.Null(World.Find("blockProsess"));

        // What it has been given stays.
        Until(IsSaved);
        RestartGame(isKilled: false);
        StartGame();
        Until(static () => TileMapEditorManager.GetInstanceWithoutCreate()?.IsOpen == true);
        Assert.Equal(1, Island.Ground.m_CurHealthInfo[y][x]);
    }

    [Fact]
    public void Who_has_no_tile_left_hears_once_how_to_make_room()
    {
        const int Fence = 811;
        Arrive();
        while (Island.m_tileMapEdit.HasEmptyBlockPredistribution())
        {
            Assert.True(Island.CreateBlock(Fence).Exists());
        }

        Host.Frames(20 * 30);
        Play("""
            wait PimmClearBlock
            key Escape
            wait no PimmClearBlock
            """);
        Host.Frames(20 * 30);
        Assert.Null(World.Find("PimmClearBlock"));

        // Weeks later, so also whoever knows the game.
        for (var i = 0; i < 20; i++)
        {
            Island.CreateElementBubble(Fence);
        }

        Play("""
            wait "So many bubbles, and nowhere to land! Merge three of a kind, Pimms too, sell what you don't need, or heal new land."
            click Anywhere
            wait no BattleGuideChat
            wait 6
            """);
        Assert.Null(World.Find("BattleGuideChat"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_tap_on_free_ground_sends_the_chosen_block_there_and_a_swipe_moves_the_view(bool isTap)
    {
        Arrive();
        var (map, camera) = (Island.m_tileMapEdit, Island.EditCamera!);
        var block = map.FindBlockInMap(HillGem)!;
        var before = TileMap.TryGetTile(block, out var x, out var y) ? (x, y) : default;
        var goal = map.FindEmptyBlockPredistribution(ref x, ref y, 1, 1) ? (x, y) : default;
        var view = camera.Object.Position;
        Island.CurBlock = block;
        Host.Frames(2);
        var finger = camera.WorldToScreen(map.Object.ToWorld(map.getTilePos(x, y)));
        var point = new Vector2(finger.X, finger.Y);
        Devices.Press(point);
        Host.Frames(2);
        for (var i = 1; i <= 5 && !isTap; i++)
        {
            Devices.Move(point + new Vector2(0, 12 * i));
            Host.Frame();
        }

        Devices.Release(isTap ? point : point + new Vector2(0, 60));
        Host.Frames(30);
        Assert.Equal(isTap ? goal : before, TileMap.TryGetTile(block, out x, out y) ? (x, y) : default);
        Assert.Equal(isTap, camera.Object.Position == view);
    }

    [Fact]
    public void A_tap_counts_though_the_panel_of_the_block_comes_up_below_the_finger()
    {
        const int Flower = 423;
        Arrive();
        var map = Island.m_tileMapEdit;
        var finger = new Vector2(Screen.Width / 2, Screen.Height * 0.27f);
        var ray = Island.EditCamera!.ScreenToRay(finger);
        map.getTileByPos(ray.At(-ray.Start.Y / ray.Direction.Y), out var x, out var y);
        for (var tile = 0; tile < 9; tile++)
        {
            map.RemoveBlockAt(x - 1 + tile % 3, y - 1 + tile / 3);
        }

        Island.SetAllPimmAiEnable(false);
        map.CreateBlockAt(x, y, Flower);
        Devices.Press(finger);
        Host.Frames(4);
        Devices.Release(finger);
        Host.Frames(4);
        Assert.Null(map.GetBlock(x, y));
    }

    [Fact]
    public void What_stands_before_ill_ground_is_chosen_by_its_top()
    {
        Arrive();
        var (map, camera) = (Island.m_tileMapEdit, Island.EditCamera!);
        var (block, shape) = Island.AllBlocks.Where(pair => pair.Value.m_blockSizeX == 1 && map.IsBlockMoveable(pair.Key)).MaxBy(pair => pair.Value.Height);
        var seen = camera.WorldToScreen(block.Position + new Vector3(0, shape.Height * 0.9f, 0));
        var (finger, ray) = (new Vector2(seen.X, seen.Y), camera.ScreenToRay(new Vector2(seen.X, seen.Y)));
        map.getTileByPos(ray.At(-ray.Start.Y / ray.Direction.Y), out var x, out var y);
        Assert.False(TileMap.TryGetTile(block, out var ownX, out var ownY) && (x, y) == (ownX, ownY));
        Island.Ground.m_RequireHealthInfo[y][x] = 9;
        Island.Ground.m_CurHealthInfo[y][x] = 0;
        Assert.False(map.CheckHealth(x, y));
        Devices.Press(finger);
        Host.Frames(2);
        Assert.Equal(block, Island.CurBlock);
    }

    [Fact]
    public void A_temple_shows_its_price_while_it_is_chosen_and_grows_when_that_is_paid()
    {
        const int Overgrown = 1701;
        Arrive();
        var (map, camera) = (Island.m_tileMapEdit, Island.EditCamera!.Object);
        var temple = map.FindBlockInMap(Overgrown)!;
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_EDIT_MAP_CAMERA_FOCUS_ON, temple);
        Host.Frames(40);
        bool[] shows = [.. Enumerable.Range(0, 3).Select(_ =>
        {
            Tap(temple);
            Host.Frames(15);
            return World.First<UpgradeBuild>().Exists();
        })];
        Assert.Equal([true, false, true], shows);

        // At the edge of the picture, the hall's buttons would lie over it.
        var (edge, sign) = (new Vector2(20, Screen.Height / 2), World.First<UpgradeBuild>()!);
        var seen = Island.EditCamera.WorldToScreen(temple.Position).AsVector2();
        camera.Position += Island.EditCamera.ScreenToRay(seen).Start - Island.EditCamera.ScreenToRay(edge).Start;
        Host.Frame();
        Assert.Equal(250, Interface.ToScreen(sign.Object.Position).X / Interface.PixelsPerUnit, 1f);

        // Another one like it comes first on the map, but it isn't the one that was chosen.
        var (x, y) = (0, 0);
        map.FindEmptyBlockPredistribution(ref x, ref y, 1, 1);
        var other = map.CreateBlockAt(x, y, Overgrown);
        Assert.Equal(other, map.FindBlockInMap(Overgrown));
        sign.OnUpgrade();
        Play("click BtnUpgrade");
        Until(() => CountOf(Overgrown + 1) == 1);
        Assert.True(other.Exists());

        // It grows also when it is in the player's hand while the diamonds are on their way.
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_EDIT_MAP_CAMERA_FOCUS_ON, other);
        Host.Frames(40);
        var hand = Island.EditCamera.WorldToScreen(other.Position).AsVector2();
        Devices.Press(hand);
        Host.Frame();
        Devices.Move(hand + new Vector2(60, 0));
        Host.Frame();
        Assert.True(Island.IsBlockInDragState(other));
        Island.OnCostDiamondSuccessSelectedBlock(Overgrown, other);
        Assert.Equal(Overgrown + 1, TileMapEdit.GetBlockId(map.GetBlock(x, y)));
        Devices.Release(hand);
        map.RemoveBlockAt(x, y);
        map.SaveMap();
        Until(IsSaved);
        FetchAgain();
        Assert.Equal((0, 1), (CountOf(Overgrown), CountOf(Overgrown + 1)));

        // The next one gives an egg more often than not, and sometimes a gem with it.
        PimmUpgradeBuildSgl.GetInstance().Open(Overgrown + 1);
        Assert.Equal(
            [(302, 1), (561, 1), (581, 1)],
            World.FindAll<DraskBagItemScript>().Select(static cell => (cell.mDate!.mID, cell.mDate.mOwnCount)).Order());
    }

    [Fact]
    public void A_building_rises_for_time_or_diamonds_and_is_rewarded_as_a_discovery()
    {
        const int Home = 1001, Bed = 1301;
        Arrive();

        // What isn't there can't rise, and the home doesn't in its place.
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_EDIT_SEND_UPGRADE_BEGIN, Bed + 1);
        Host.Frames(20);
        Assert.Null(Island.RunningUpgrade);
        DraskBuildInfoSgl.GetInstance().Open(Home, isUpgrade: true);
        Play("click BtnBegin");
        Until(() => Island.RunningUpgrade is { blockID: Home, curTime: > 0 });
        Assert.False(DraskBuildInfoSgl.HasInstance());

        // The work goes on while the player is elsewhere, and can be seen when he is back.
        Leave();
        Play("click BtnSpeedUp");
        Until(() => CountOf(Home + 1) == 1);
        Assert.Equal((0, null), (CountOf(Home), Island.RunningUpgrade));

        // Found for the first time: the reward comes once.
        var gold = Profile.mGold;
        Play("""
            click BtnElement
            click BtnClaim
            wait no BtnClaim
            """);
        Assert.Equal(gold + 100, Profile.mGold);

        // The game may have ended before it could note that.
        Preferences.Set($"Element{Home + 1}{Preferences.GetString(LocalConstKey.UserUUID)}", "true");
        ElementShowSgl.GetInstance().Open(Home + 1, isNew: false);
        Play("""
            click BtnClaim
            wait no BtnClaim
            """);
        Assert.Equal(gold + 100, Profile.mGold);
        Play("key Escape");

        // Only the higher home lets beds rise. At once, one costs the wood and the time, and a second press doesn't order the other.
        Buy(House);
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_BUILD_BLOCK, Bed);
        Exchange(Home + 1);
        var wood = Profile.mIron;

        // Who sleeps there doesn't notice.
        var sleepers = Island.m_freeLayer.m_Pimms.Values.Zip(Island.m_SleepBlocks.Keys).ToList();
        foreach (var (creature, bed) in sleepers)
        {
            (creature.m_SleepingTarget, creature.Object.LocalPosition) = (bed, bed.LocalPosition);
            Assert.True(creature.StartSleep());
        }

        DraskBuildInfoSgl.GetInstance().Open(Bed, isUpgrade: true);
        World.First<DraskBuildInfoScript>()!.OnBtnCompleteUpgrade();

        // The panel goes also from below what was opened over it, which stays.
        UIRootCacheManager.DoPush(new Func(enFuncName.enFuncName_Help, new SceneObject("Help")), isHideBottom: false, UIPriority.Default);
        Play("click BtnFinish");
        Until(() => CountOf(Bed + 1) == 1);
        Assert.False(DraskBuildInfoSgl.HasInstance());
        Assert.True(UIRootCacheManager.GetInstance().isUIExist(enFuncName.enFuncName_Help));
        UIRootCacheManager.DoClear();
        Assert.All(sleepers, static sleeper => Assert.True(sleeper.First.IsSleeping() && sleeper.First.m_SleepingTarget.Exists()));
        Assert.True(Profile.mIron < wood);
        Until(IsSaved);
        FetchAgain();
        Assert.Equal((1, 1, 1), (CountOf(Home + 1), CountOf(Bed + 1), CountOf(Bed)));
    }

    /// <summary>From the fifth home on that is the usual case.</summary>
    [Fact]
    public void A_home_that_rose_meanwhile_stores_more_and_says_so_once()
    {
        const int Home = 1001;
        var clock = new ServerClock();
        StartServer(options => options with { Time = clock });
        ArriveAs("Owner");
        Until(IsSaved);
        var stores = Profile.mGoldMax;
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_EDIT_SEND_UPGRADE_BEGIN, Home);
        Until(() => Island.RunningUpgrade is not null);
        Until(IsSaved);
        var news = $"{Preferences.GetString(LocalConstKey.UserUUID)}_BuildRedTip_1";
        foreach (var isNew in new[] { true, false })
        {
            Preferences.Set(news, "true");
            RestartGame(isKilled: false);
            clock.Ahead += TimeSpan.FromHours(1);
            ArriveAs("Owner");
            Until(IsSaved);
            Assert.Equal((1, true, isNew ? "false" : "true"), (CountOf(Home + 1), Profile.mGoldMax > stores, Preferences.GetString(news)));
        }
    }

    [Fact]
    public void What_is_done_without_a_line_counts_for_the_tasks_of_the_day()
    {
        const int Merged = 122, Egg = 561;
        StartServer(static options => options with { Time = new GameTime() });
        ArriveAs("Rosie");
        Until(IsSaved);
        StopServer();
        Until(() => PBNetworkWrapper.GetSocketState() != SocketState.Connected);
        Assert.True(Island.UICombine(Egg, 3));
        for (var i = 1; i < 7; i++)
        {
            TileMapEditorManager.playerArchiveAdd(Merged, 1);
        }

        var loads = Island.Loads;
        StartServer(static options => options with { Time = new HastyTime() });
        Until(() => Island.Loads > loads && Island.IsOpen);
        var end = Clock.Now + 3;
        Until(() => Clock.Now > end);

        // Once it has answered this, it has heard all before.
        var isAnswered = false;
        PBNetworkWrapper.mRecvEvent += reply => isAnswered |= reply.iCmd == GAMECMD.CMD_DAY_TASK_REQ;
        Own.Profile!.SendTaskRequest();
        Until(() => isAnswered);
        StopServer();
        using var accounts = new Accounts(new(ServerData, GameRes.Tables));
        Assert.Equal(7, accounts.Find(Preferences.GetString(LocalConstKey.UserUUID))!.DayCounts[Merged]);
    }

    [Fact]
    public void The_end_of_the_work_is_told_until_the_server_agrees()
    {
        const int Home = 1001;
        var clock = new ServerClock();
        StartServer(options => options with { Time = clock });
        Arrive();
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_EDIT_SEND_UPGRADE_BEGIN, Home);
        Until(() => Island.RunningUpgrade is not null);

        // Frames pass faster here than the server's time.
        Until(() => Island.RunningUpgrade is { curTime: 0 });
        Host.Frames(60);
        Assert.Equal(1, CountOf(Home));
        clock.Ahead = TimeSpan.FromMinutes(1);
        Until(() => CountOf(Home + 1) == 1);
        Assert.Null(Island.RunningUpgrade);
    }

    [Fact]
    public void The_chosen_house_rises_wherever_it_was_moved()
    {
        const int Home = 1001, Bed = 1301;
        var clock = new ServerClock();
        StartServer(options => options with { Time = clock });
        Arrive();
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_EDIT_SEND_UPGRADE_IMMEDIATE, Home);
        Until(() => CountOf(Home + 1) == 1);
        Buy(House);
        var others = Island.AllBlocks.Keys.ToHashSet();
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_BUILD_BLOCK, Bed);
        var chosen = Assert.Single(Island.AllBlocks.Keys, block => !others.Contains(block));
        Exchange(Bed);
        Island.CurBlock = chosen;
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_EDIT_SEND_UPGRADE_BEGIN, Bed);
        Until(() => Island.m_UpgradingBlock == chosen);

        // To where the server would look last.
        var (x, y) = (20, 13);
        Island.m_tileMapEdit.FindEmptyBlockPredistribution(ref x, ref y, 2, 2);
        Assert.True(Island.m_tileMapEdit.TryMoveSelectedBlockTo(chosen, x, y));
        Host.Frames(40);
        Until(IsSaved);
        clock.Ahead = TimeSpan.FromDays(1);
        FetchAgain();
        Assert.Equal((1, Bed + 1), (CountOf(Bed), TileMapEdit.GetBlockId(Island.m_tileMapEdit.GetBlock(x, y))));
    }

    [Fact]
    public void Of_two_equal_houses_the_chosen_one_rises_and_the_other_is_a_house_like_all_others()
    {
        const int Home = 1001, Bed = 1301;
        Arrive();
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_EDIT_SEND_UPGRADE_IMMEDIATE, Home);
        Until(() => CountOf(Home + 1) == 1);
        for (var i = 0; i < 2; i++)
        {
            Buy(House);
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_BUILD_BLOCK, Bed);
            Exchange(Bed);
        }

        // The map finds another one first.
        var beds = Island.AllBlocks.Where(static block => block.Value.BlockId == Bed).Select(static block => block.Key).ToList();
        var paid = beds.First(bed => bed != Island.m_tileMapEdit.FindBlockByBlockID(Bed));
        TileMap.TryGetTile(paid, out var x, out var y);
        Until(IsSaved);
        Island.CurBlock = paid;

        // The line breaks while the player reads, and the map comes anew.
        Play("click BtnLvUp");
        FetchAgain();
        Play("click BtnFinish");
        Until(() => CountOf(Bed + 1) == 1);
        Assert.Equal(Bed + 1, TileMapEdit.GetBlockId(Island.m_tileMapEdit.GetBlock(x, y)));

        // While one rises, the other can't, but it can be sold.
        beds = [.. Island.AllBlocks.Where(static block => block.Value.BlockId == Bed).Select(static block => block.Key)];
        Exchange(Bed);
        Island.CurBlock = beds[0];
        Play("""
            click BtnLvUp
            click BtnBegin
            """);
        Until(() => Island.m_UpgradingBlock == beds[0]);
        Play("wait BtnStop");
        Island.CurBlock = beds[1];
        var diamonds = Profile.mDiamond;
        Play("""
            wait no BtnStop
            click BtnLvUp
            wait 0.1
            """);
        var time = World.First<DraskBuildInfoScript>()!.mLabelTime!.Text;
        Play("wait 2");
        Assert.Equal(time, World.First<DraskBuildInfoScript>()!.mLabelTime!.Text);
        Play("""
            click BtnFinish
            wait 1
            wait BtnFinish
            key Escape
            click BtnSell
            click "All right"
            """);
        Until(() => !beds[1].Exists());
        Until(IsSaved);
        FetchAgain();
        Assert.Equal((diamonds, 1, Bed), (Profile.mDiamond, CountOf(Bed), Island.GetUpgradingBlockId()));
    }

    [Fact]
    public void Diamonds_buy_what_is_missing_for_a_building_and_start_no_other()
    {
        const int Home = 1001;
        Arrive();
        while (Profile.mIron >= 250)
        {
            Buy(House);
        }

        var (wood, diamonds) = (Profile.mIron, Profile.mDiamond);
        DraskBuildInfoSgl.GetInstance().Open(Home, isUpgrade: true);

        // Materials that others buy start nothing here.
        GlobalEventManager.GetInstance().SetEvent(
            GlobalEventDef.EVENT_GLOBAL_CMD_BUY_SHOPITEM_FINISH,
            new EventArgs_Buy_ShopItem_Finish(Home, command: enExchangeCommand.enExchange_DiamondToMaterial_BeginUpgradeItem));
        Host.Frames(20);
        Assert.Null(Island.RunningUpgrade);
        Play("""
            click BtnBegin
            click "Buy"
            """);
        Until(() => Island.RunningUpgrade is { blockID: Home });
        Assert.True(
            wood < 250 && Profile.mIron < wood && Profile.mDiamond < diamonds,
            $"{wood} to {Profile.mIron} wood, {diamonds} to {Profile.mDiamond} diamonds");
    }

    /// <summary>A battle begins, or the game starts anew, while blocks are on their way to each other.</summary>
    [Fact]
    public void What_merges_while_the_scene_changes_is_not_lost()
    {
        Arrive();
        Until(IsSaved);
        var heroes = Heroes();
        Assert.True(Island.UICombine(HillGem, 3));
        Assert.False(Island.m_tileMapEdit.IsSettled);
        Island.SaveMap(SaveMapFlags.TileLayer1);
        Leave();
        Until(() => Heroes() > heroes || CountOf(HillGem) == 3);
        Assert.Equal(1, Heroes() - heroes + CountOf(HillGem) / 3);
    }

    /// <summary>The server hears nothing of a merge, and then knows the player again before the game has noticed.</summary>
    [Fact]
    public void What_merges_without_a_line_is_not_lost_when_the_game_ends_while_it_logs_in()
    {
        ArriveAs("Rosie");
        Until(IsSaved);
        var heroes = Heroes();
        LoginManager.GetInstance().ReConnect();
        Assert.True(Island.UICombine(HillGem, 3));
        Island.m_tileMapEdit.Settle();
        Until(() => LoginManager.GetInstance().mLoginState == enLoginState.enLoginState_ConnetedFastRs);
        RestartGame(isKilled: false);
        ArriveAs("Rosie");
        Assert.Equal(1, Heroes() - heroes + CountOf(HillGem) / 3);
    }

    /// <summary>The server has sent the map, and then gives something before all of the map is there.</summary>
    [Fact]
    public void What_comes_while_the_map_loads_is_not_lost()
    {
        const int Spring = 383;
        Arrive();
        Until(IsSaved);
        var loads = Island.Loads;
        TileMapEditorManager.QueryMyDiyMap(eMapMode.eBMD_Commander);
        Until(() => Island.Loads > loads);
        Assert.False(Island.IsOpen);
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_PIMM_UITOMAP_ELEMENT, new EventArgs_UI2Map_element(Spring, default));
        Until(() => Island.IsOpen);
        Assert.Equal(loads + 2, Island.Loads);
    }

    /// <summary>Another player's island can be looked at and not touched, and there is a way home.</summary>
    [Fact]
    public void Visitors_look_and_go_home()
    {
        ArriveAs("Neighbour");
        var neighbour = Preferences.GetString(LocalConstKey.UserUUID);
        RestartGame(isKilled: false);
        ArriveAs("Visitor");
        Until(IsSaved);
        var things = Things();

        TileMapEditorManager.QueryPlayerMap(neighbour);
        Play("""
            wait VisitBar/Visit
            expect VisitBar "Neighbour"
            wait no BtnBattle
            drag TileMapEdit/13_14 to TileMapEdit/13_12
            click BtnOwner
            wait BtnWrite
            wait no BtnGuest
            key Escape
            wait no BtnWrite
            """);
        Host.Frames(30);
        Assert.True(Island.IsGuest);
        Assert.Equal(HillGem, TileMapEdit.GetBlockId(Island.m_tileMapEdit.GetBlock(13, 14)));

        Play("""
            click BtnHome
            wait no VisitBar/Visit
            wait BtnBattle
            """);
        Until(() => Island.IsOpen);
        Assert.Equal(things, Things());
    }

    private static ShopSystem Shop => Own.Shop!;

    private void Buy(int row)
    {
        var isDone = false;
        Shop.SendBuyShopItemRequest(row, 0, 0, "", purchase => isDone = purchase is not null);
        Until(() => isDone);
    }

    /// <summary>Buys the wood that a building lacks.</summary>
    private void Exchange(int building)
    {
        var isDone = false;
        Shop.SendElementChangeItemRequest(
            building, enExchangeCommand.enExchange_DiamondToMaterial_BeginUpgradeItem, 0, purchase => isDone = purchase is not null);
        Until(() => isDone);
    }

    private void Leave()
    {
        var old = Island;
        Scenes.Load("campsite");
        Scenes.Load("UILogin", onTop: true);
        Until(() => Island != old && Island.IsOpen);
    }

    private static int Heroes() => Own.Heroes?.GetOwnedHeroes().Count() ?? 0;

    /// <summary>
    /// Each look at it is a second later. The server believes a few deeds a second, and seconds of the game pass before it has heard of them.
    /// </summary>
    private sealed class HastyTime : TimeProvider
    {
        private static readonly DateTimeOffset Start = Noon.GetUtcNow();
        private int _looks;

        public override DateTimeOffset GetUtcNow() => Start.AddSeconds(Interlocked.Increment(ref _looks));
    }
}

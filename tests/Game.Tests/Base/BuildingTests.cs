using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Engine.Input;
using Pimm.Game.Base;
using Pimm.Game.Maps;
using Pimm.Game.Player;
using Pimm.Game.Screens.Island;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Screens.Shops;

namespace Pimm.Game.Tests.Base;

/// <summary>What the player does with the things to build.</summary>
public sealed class BuildingTests : IslandJourney
{
    private const int Seeds = 201, PriceOfSeeds = 30, Home = 1001;

    private static PlayInfoData Profile => GameManager.GetInstance().GetActor()!.GetPlayInfoData()!;

    [Fact]
    public void What_was_bought_stands_on_the_island_until_it_is_sold()
    {
        Arrive();
        var (seeds, wood) = (CountOf(Seeds), Profile.mIron);

        // The panel may close before the answer is there.
        Play("""
            click BtnEdit
            click Garden
            click "Seeds"
            click BtnClose
            """);
        Until(() => CountOf(Seeds) > seeds);
        Until(IsSaved);
        FetchAgain();
        Assert.Equal((seeds + 1, wood - PriceOfSeeds), (CountOf(Seeds), Profile.mIron));

        var gold = Profile.mGold;
        Island.CurBlock = Island.m_tileMapEdit.FindBlockInMap(Seeds);
        Play("click BtnSell");
        Until(() => Profile.mGold > gold);
        Until(IsSaved);
        FetchAgain();
        Assert.Equal(seeds, CountOf(Seeds));
    }

    [Fact]
    public void The_things_to_build_count_what_was_built_and_sold_meanwhile()
    {
        const int Bed = 1301;
        Arrive();
        Play("click BtnEdit");
        var before = Count();
        Play("""
            click "Pimm house"
            wait BtnPutAway
            """);
        Assert.Equal(before with { Standing = before.Standing + 1 }, Count());
        Play("click BtnPutAway");
        Until(IsSaved);
        World.First<DraskEditBuildScript>()!.JumpTo(0);
        Assert.Equal(before with { Standing = before.Standing + 1 }, Count());

        Island.CurBlock = Island.m_tileMapEdit.FindBlockInMap(Bed);
        Island.SellSelected(Bed);
        Until(() => Count() == before);

        static (int Standing, int Most) Count()
        {
            var text = World.FindAll<DraskEditMapItemNewScript>().First(static thing => thing.m_BlockID == Bed).mLabelShopCount!.Text!.Split('/');
            return (int.Parse(text[0]), int.Parse(text[1]));
        }
    }

    [Fact]
    public void Diamonds_fill_in_for_the_wood_that_a_building_lacks()
    {
        const int Bed = 1301, PriceOfBed = 120, WoodForDiamond = 60;
        Arrive();
        Play("click BtnEdit");
        while (Profile.mIron >= PriceOfBed)
        {
            var wood = Profile.mIron;
            Play("click \"Pimm house\"");
            Until(() => Profile.mIron < wood);
        }

        Play("""
            click "Pimm house"
            click "Other ways"
            wait CoinInfoPanel
            wait no MessageBox
            key Escape
            wait no CoinInfoPanel
            """);
        var (beds, diamonds, missing) = (CountOf(Bed), Profile.mDiamond, PriceOfBed - Profile.mIron);
        Play("""
            click "Pimm house"
            wait MessageBox
            """);
        Assert.Equal("ic_wood", World.First<UIMessageBoxScript>()!.mCostSpriteArray[0]!.Image);
        Play("click \"Buy\"");
        Until(() => CountOf(Bed) > beds);
        Assert.Equal((0, diamonds - (missing + WoodForDiamond - 1) / WoodForDiamond), (Profile.mIron, Profile.mDiamond));
    }

    [Fact]
    public void What_was_just_built_stays_unless_the_player_puts_it_away()
    {
        Arrive();
        var (seeds, bubbles) = (CountOf(Seeds), Island.m_freeLayer.m_Bubbles.Count);

        // Whoever only wants to build needn't press more than that.
        Play("""
            click BtnEdit
            click Garden
            click "Seeds"
            wait BtnKeep
            click "Seeds"
            wait 1
            click BtnPutAway
            wait no BtnKeep
            click BtnClose
            """);
        Until(IsSaved);
        Assert.Equal((seeds + 2, bubbles + 1, null), (CountOf(Seeds), Island.m_freeLayer.m_Bubbles.Count, Island.CurBlock));
    }

    [Fact]
    public void Whoever_clears_the_island_is_asked_for_each_block_and_keeps_the_home()
    {
        Arrive();
        var (count, seeds) = (CountOf(Seeds), Island.m_tileMapEdit.FindBlockInMap(Seeds)!);
        Play("""
            click BtnEdit
            click BtnClear
            wait BtnClearing
            """);
        TapAt(Island.m_tileMapEdit.FindBlockInMap(Home)!);
        Play("""
            wait SampleTips
            wait no SampleTips
            """);
        TapAt(seeds);
        Play("click \"All right\"");
        Until(() => !seeds.Exists());
        Assert.Equal((count - 1, 1), (CountOf(Seeds), CountOf(Home)));
        Play("""
            click BtnClose
            wait BtnEdit
            """);
        Assert.False(Island.EraseState);

        void TapAt(SceneObject block)
        {
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_EDIT_MAP_CAMERA_FOCUS_ON, block);
            Host.Frames(30);
            Tap(block);
        }
    }

    [Fact]
    public void Everything_moves_by_its_tile_with_all_who_live_there()
    {
        const int Bed = 1301;
        Arrive();
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_EDIT_SEND_UPGRADE_BEGIN, Home);
        Until(() => Island.RunningUpgrade is not null);
        var layer = Island.m_freeLayer;
        var (sleeper, worker) = (layer.m_Pimms.Values.First(), layer.m_Pimms.Values.Last());
        var (bed, bush) = (Island.m_tileMapEdit.FindBlockInMap(Bed)!, Island.m_CollectableBlocks.Keys.First(Island.m_tileMapEdit.IsBlockMoveable));
        (sleeper.m_SleepingTarget, sleeper.Object.LocalPosition) = (bed, bed.LocalPosition);
        Assert.True(sleeper.StartSleep());
        worker.Object.LocalPosition = bush.LocalPosition;
        Assert.True(layer.DoActionOnCurPostion(worker));
        var bubble = Island.CreateElementBubble(Seeds);
        var (before, place) = (Tiles(), bubble.Object.LocalPosition);

        // The second press comes while all still glide.
        Play("""
            click BtnEdit
            wait 0.3
            click BtnMoveAll
            click BtnLeft
            click BtnLeft
            key Escape
            click BtnClose
            wait BtnEdit
            """);
        Assert.True(worker.IsCollecting());
        Host.Frames(20);
        Assert.Equal((bush, place - new Vector3(2, 0, 0)), (layer.BlockBelow(worker), bubble.Object.LocalPosition));
        Until(IsSaved);

        stUpgradeItem? upgrade = null;
        PBNetworkWrapper.Listen((SCMessage message) => upgrade = message.scQueryPlayerDIYMap?.upgradingItem ?? upgrade, this);
        FetchAgain();
        Assert.Equal(before.Select(static block => (block.Id, block.X + 2, block.Y)), Tiles());
        Assert.Contains((Home, upgrade!.posX, upgrade.posY), Tiles());
        Assert.Single(layer.m_Pimms.Values, static creature => creature.IsSleeping());
    }

    [Fact]
    public void Who_looks_for_diamonds_while_he_builds_comes_back_to_all_his_tools()
    {
        Arrive();
        Play("click BtnEdit");
        PimmStorelSgl.GetInstance().Open(-1);
        Play("""
            wait no BtnMoveAll
            key Escape
            wait BtnMoveAll
            wait no BtnEdit
            click BtnClose
            wait BtnEdit
            wait no BtnMoveAll
            """);
    }

    [Fact]
    public void Two_quick_clicks_choose_a_building_and_a_later_one_lets_go_of_it()
    {
        const int Bed = 1301;
        Arrive();
        var bed = Island.m_tileMapEdit.FindBlockInMap(Bed)!;
        Tap(bed);
        Tap(bed);
        Assert.Equal(bed, Island.CurBlock);
        Host.Frames(30);
        Tap(bed);
        Assert.Null(Island.CurBlock);
    }

    /// <summary>Whoever takes in what his houses have made goes quickly from one to the next, and the chosen one covers a part of that.</summary>
    [Fact]
    public void Quick_clicks_on_two_neighbours_reach_both()
    {
        const int Store = 1504, Mine = 1404;
        Arrive();
        var (x, y, map, clicked) = (0, 0, Island.m_tileMapEdit, new List<object?>());
        Assert.True(map.FindEmptyBlockPredistribution(ref x, ref y, 2, 1));
        SceneObject[] houses = [map.CreateBlockAt(x, y, Store)!, map.CreateBlockAt(x + 1, y, Mine)!];
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_EDIT_MAP_CAMERA_FOCUS_ON, houses[0]);
        Host.Frames(40);
        GlobalEventManager.GetInstance().Listen(GlobalEventDef.EVENT_MAP_CLICK_BLOCK, (_, block) => clicked.Add(block));
        foreach (var house in houses)
        {
            var middle = TileMapEditorManager.getBlockCenterPos(house) + new Vector3(0, house.Get<OrientedBlock>()!.Height / 2, 0);
            var finger = Island.EditCamera!.WorldToScreen(middle).AsVector2();
            Devices.Press(finger);
            Host.Frames(2);
            Devices.Release(finger);
            Host.Frames(5);
        }

        Assert.Equal(houses, clicked);
    }

    /// <summary>Everybody hears of every purchase.</summary>
    [Fact]
    public void What_others_buy_builds_nothing()
    {
        const int Seedlings = 517;
        Arrive();
        Play("click BtnEdit");
        var things = Things();
        var isBought = false;
        Own.Shop!.SendBuyShopItemRequest(Seedlings, 0, 0, "", purchase => isBought = purchase is not null);
        Until(() => isBought);
        Host.Frames(30);
        Assert.Equal(things, Things());
    }

    private static List<(int Id, int X, int Y)> Tiles() =>
        [.. Island.AllBlocks.Values.Select(static block => TileMap.TryGetTile(block.Object, out var x, out var y) ? (block.BlockId, x, y) : default).Order()];
}

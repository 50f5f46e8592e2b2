using Pimm.Game.Player;
using Pimm.Game.Config;
using Pimm.Game.Maps;
using Pimm.Shared.Rules;

namespace Pimm.Game.Tests.Maps;

/// <summary>Where blocks land that nobody puts down. Players get used to the order in which places are tried.</summary>
public sealed class PlaceTests : IslandTest
{
    [Theory]
    [InlineData("", 1, 1, 1, "1 1")]
    [InlineData("///...t", 3, 3, 1, "2 2")]
    [InlineData("//..t/...t", 3, 3, 1, "3 2")]
    [InlineData("//..tt/...t", 3, 3, 1, "4 2")]
    [InlineData("//..ttt/...t", 3, 3, 1, "2 3")]
    [InlineData("//..ttt/..tt", 3, 3, 1, "4 3")]
    [InlineData("//..ttt/..ttt", 3, 3, 1, "2 4")]
    [InlineData("//..ttt/..ttt/..ttt", 3, 3, 1, "1 1")]
    [InlineData("t", -3, -3, 1, "1 0")] // From the nearest tile of the map.
    [InlineData("", 40, 40, 2, "32 22")]
    [InlineData("t", 0, 0, 2, "1 0")]
    [InlineData("A", 0, 0, 2, "2 0")]
    [InlineData(".A", 1, 0, 1, "0 0")]
    public void The_nearest_place_is_tried_first_and_the_upper_left_one_of_equals(string blocks, int x, int y, int size, string expected)
    {
        Draw(blocks);
        Assert.True(Map.FindEmptyBlockPredistribution(ref x, ref y, size, size));
        Assert.Equal(expected, $"{x} {y}");
    }

    [Theory]
    [InlineData("#0#", "", 0, "1 0")]
    [InlineData("4444/4444", "", 0, "0 2")]
    [InlineData("", "9", 0, "1 0")]
    public void Places_are_on_open_and_healthy_ground(string land, string clouds, int x, string expected)
    {
        Land(land);
        Island.m_tileClouds.setMapInfo(TileMap.DecodeStringToMapInfo(clouds.Length > 0 ? "109" : "0"));
        var y = 0;
        Assert.True(Map.FindEmptyBlockPredistribution(ref x, ref y, 1, 1));
        Assert.Equal(expected, $"{x} {y}");
    }

    [Fact]
    public void New_things_touch_what_they_come_from_or_continue_a_row()
    {
        Draw("///...a/..tatt");
        var (x, y) = (3, 4);
        Assert.True(Map.FindEmptyBlockPredistribution3X3(ref x, ref y, 1, 1));
        Assert.Equal((2, 3), (x, y));

        // The one above is alike: the new one belongs below.
        (x, y) = (3, 4);
        Assert.True(Map.FindEmptyBlockAround(ref x, ref y, IdOf('a')));
        Assert.Equal((3, 5), (x, y));
        Assert.Equal([(3, 5)], Map.FindEmptyBlocksAround(3, 4));

        Draw("ttt/tat/ttt");
        (x, y) = (1, 1);
        Assert.False(Map.FindEmptyBlockPredistribution3X3(ref x, ref y, 1, 1));
    }

    [Fact]
    public void Things_that_fly_out_of_a_chest_land_on_tiles_of_their_own()
    {
        Load("t");
        for (var i = 0; i < 2; i++)
        {
            ElementFactory.SendElementToMap(IdOf('a'), new Vector3(9, 0, 9));
        }

        Assert.Equal(2, Shown().Count('a'));
        Assert.All(Island.AllBlocks.Keys, block => Assert.Equal(Map.getBlockCenterPos(block.LocalPosition), block.LocalPosition));
        Assert.Equal(3, Island.AllBlocks.Keys.Select(block => block.LocalPosition).Distinct().Count());
    }

    [Fact]
    public void Gifts_wait_with_the_server_while_hundreds_of_others_float_over_a_full_island()
    {
        Load(string.Join('/', Enumerable.Repeat(new string('t', 34), 24)));
        for (var i = 0; i < IslandRules.ManyBubbles + 9; i++)
        {
            ElementFactory.SendElementToMap(IdOf('a'));
        }

        Assert.Equal(IslandRules.ManyBubbles, Island.m_freeLayer.m_Bubbles.Count);
    }

    [Fact]
    public void Nobody_gets_a_tile_that_is_promised()
    {
        Draw("a...a");
        Assert.True(Map.TryMoveSelectedBlockTo(At(0, 0), 2, 0));
        Host.Frame();
        Assert.False(Map.TryMoveSelectedBlockTo(At(4, 0), 2, 0));
        var (x, y) = (2, 0);
        Assert.True(Map.FindEmptyBlockPredistribution(ref x, ref y, 1, 1));
        Assert.Equal((1, 0), (x, y));

        // While a block is in the player's hand, its own tile stays free for it.
        Hold(At(4, 0), 9, 9);
        (x, y) = (4, 0);
        Assert.True(Map.FindEmptyBlockPredistribution(ref x, ref y, 1, 1));
        Assert.Equal((3, 0), (x, y));
    }

    [Fact]
    public void New_blocks_come_all_or_none()
    {
        Land("000/000", around: '#');
        Draw("a");
        Assert.False(Map.CreateBlocksAround([IdOf('A'), IdOf('A')], 0, 0, At(0, 0)));
        Assert.Equal("a", Cells());
        Assert.True(Map.CreateBlocksAround([IdOf('A'), IdOf('t')], 0, 0, At(0, 0)));
        Assert.Equal("aA/t", Shown());
        Assert.False(Map.HasEmptyBlockPredistribution());
    }
}

using Pimm.Game.Maps;

namespace Pimm.Game.Tests.Maps;

/// <summary>Ground that has to be healed, and areas that a level opens.</summary>
public sealed class GroundTests : IslandTest
{
    [Theory]
    [InlineData(3, 0, 7)]
    [InlineData(6, 0, 10)]
    [InlineData(10, 4, 10)]
    public void Ground_takes_the_health_that_it_needs(int given, int left, int now)
    {
        Land("0/0" + (char)('0' + 10));
        Island.Ground.m_CurHealthInfo[1][1] = 4;
        Assert.Equal(left, Island.m_tileHealth.TreatBlock(1, 1, given));
        Assert.Equal(now, Island.Ground.m_CurHealthInfo[1][1]);
        Assert.Equal(SaveMapFlags.TileLayer3, Island.m_SaveMapFlag);
        Assert.Equal(5, Island.m_tileHealth.TreatBlock(0, 0, 5));
        Assert.Equal(5, Island.m_tileHealth.TreatBlock(50, 0, 5));
    }

    [Fact]
    public void A_block_comes_to_life_when_all_the_ground_below_it_is_well()
    {
        Land("40/04");
        Draw("A.a");
        Assert.Equal(2, Island.m_tileHealth.Object.Children.Count);
        Assert.False(Map.IsBlockMoveable(Block('A')));
        Assert.False(Map.checkTilePosValid(1, 0, Block('a')));

        Island.m_tileHealth.TreatBlock(0, 0, 4);
        Assert.False(Map.IsBlockMoveable(Block('A')));
        var near = new List<(int, int)>();
        Assert.True(Map.FindNeedTreatBlock(0, 0, near));
        Assert.Equal([(1, 1)], near);

        Island.m_tileHealth.TreatBlock(1, 1, 9);
        Host.Frames(30);
        Assert.True(Map.IsBlockMoveable(Block('A')));
        Assert.Empty(Island.m_tileHealth.Object.Children.ToArray());
    }

    [Fact]
    public void Clouds_hide_what_lies_below_them_until_they_open()
    {
        Island.m_tileClouds.setMapInfo(TileMap.DecodeStringToMapInfo("0,103,104\n0,103,104"));
        Land("0004");
        Draw("aaa");
        Assert.Equal(4, Island.m_tileClouds.Object.Children.Count);
        Assert.Equal([true, false, false], Enumerable.Range(0, 3).Select(x => At(x, 0).Active));
        Assert.Equal(1, Map.GetBlockNumInMap(IdOf('a')));
        Assert.False(Map.checkTilePosValid(1, 1, At(0, 0)));

        Profile.m_unlockBlockLV = 3;
        foreach (var layer in (TileMapEdit[])[Island.m_tileHealth, Map, Island.m_tileClouds])
        {
            layer.unlockBlock(1, 0);
        }

        Host.Frames(60);
        Assert.Equal([true, true, false], Enumerable.Range(0, 3).Select(x => At(x, 0).Active));
        Assert.Equal(3, Island.m_tileClouds.Object.Children.Count);
        Assert.Equal(2, Map.GetBlockNumInMap(IdOf('a')));
    }

    /// <summary>The ground belongs to the game and may change; the blocks belong to the player.</summary>
    [Fact]
    public void Blocks_without_ground_get_another_place_or_a_bubble()
    {
        Land("0000/0000", around: '#');
        Draw("Aa.../...b/////....B");
        Assert.Equal("A.a/...b", Shown());
        Assert.Equal(IdOf('B'), Assert.Single(Island.m_freeLayer.m_Bubbles.Values).m_BlockId);
    }

    [Fact]
    public void Ids_that_nobody_knows_stay_in_their_cells()
    {
        Map.setMapInfo(TileMap.DecodeStringToMapInfo("450000250,150,999\n201"));
        Assert.Equal("450000250,0,999", TileMap.EncodeMapInfoToString(Map.m_mapInfo)[..15]);
        Assert.Equal((450000250, 250), (TileMapEdit.GetBlockId(At(0, 0)), At(0, 0).Get<OrientedBlock>()!.m_freeNum));
    }
}

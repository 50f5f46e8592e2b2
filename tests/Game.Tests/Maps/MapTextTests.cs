using Pimm.Game.Maps;

namespace Pimm.Game.Tests.Maps;

/// <summary>Maps are kept and sent as text.</summary>
public sealed class MapTextTests : GameTest
{
    [Theory]
    [InlineData("0,205,0\n0,0,207", "0,205,0\n0,0,207")]
    [InlineData("0,1,\n2,3\n\n", "0,1\n2,3")]
    [InlineData("", "0")]
    [InlineData("1,,x\n7000000000,-1", "1,0,0\n0,-1")]
    public void Texts_are_read_and_written(string text, string again) =>
        Assert.Equal(again, TileMap.EncodeMapInfoToString(TileMap.DecodeStringToMapInfo(text)));
}

/// <summary>The battle map that a player designs is smaller, and all of it is ground.</summary>
public sealed class SmallMapTests() : IslandTest(eMapMode.eMM_DiyChampionship)
{
    [Fact]
    public void Blocks_stand_from_edge_to_edge()
    {
        Assert.True(new TileGround(eMapMode.eMM_DiyChampionship).CheckHealth(17, 17));
        Assert.Equal((18, 18), (Map.m_mapInfo.Length, Map.m_mapInfo[0].Length));
        var corners = "a" + new string('.', 16) + "b" + new string('/', 17) + "b" + new string('.', 16) + "a";
        Draw(corners);
        Assert.Equal(corners, Shown());
        Assert.Equal(default, At(17, 17).LocalPosition);
        Assert.True(Drag(At(0, 0), 17, 1));
        Assert.Equal((17, 1), Assert.Single(Map.GetBlocksInMap(IdOf('a'))[..1]));
        Assert.False(Map.CanHold(TileMap.DecodeStringToMapInfo(new string(',', 18) + "1")));
    }
}

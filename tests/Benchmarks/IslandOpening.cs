using BenchmarkDotNet.Attributes;
using Pimm.Game;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Maps;
using Pimm.Shared.Tables;

namespace Pimm.Benchmarks;

/// <summary>The home island of a new player takes the place of another map, with all its models. The game spreads it over eleven frames.</summary>
[MemoryDiagnoser]
public class IslandOpening
{
    private Host _host = null!;
    private TileMapEditorManager _island = null!;
    private int[][][] _layers = null!;

    [GlobalSetup]
    public void Prepare()
    {
        _host = OwnContent.Open();
        TableOwners.Init();
        TileMapEditorManager.m_MapMode = eMapMode.eBMD_Commander;
        _island = TileMapEditorManager.GetInstance();
        _layers = NewIsland();
    }

    [GlobalCleanup]
    public void End() => _host.Dispose();

    [Benchmark]
    public void Open()
    {
        Lay(_island, _layers);
        _host.Frame();
    }

    /// <summary>Clouds, ground and blocks that a new player gets.</summary>
    internal static int[][][] NewIsland() => [Rows(row => row.mClouds), Rows(row => row.mGround), Rows(row => row.mBlocks)];

    internal static void Lay(TileMapEditorManager island, int[][][] layers)
    {
        island.m_tileClouds.setMapInfo(layers[0]);
        island.m_tileHealth.setMapInfo(layers[1]);
        island.m_tileMapEdit.setMapInfo(layers[2]);
    }

    private static int[][] Rows(Func<IslandItem, string> layer) =>
        TileMap.DecodeStringToMapInfo(string.Join('\n', GameRes.GetData<IslandItem>().Values.Select(row => layer(row).Replace(' ', ','))));
}

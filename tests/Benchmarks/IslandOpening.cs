using BenchmarkDotNet.Attributes;
using Pimm.Engine;
using Pimm.Game;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Maps;
using Pimm.Packer;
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
        _host = new Host();
        GameCode.NameComponents();
        var packer = new ContentPacker(Repository.Find()!);
        packer.Pack();
        packer.OpenAll();
        TableOwners.Init();
        TileMapEditorManager.m_MapMode = eMapMode.eBMD_Commander;
        _island = TileMapEditorManager.GetInstance();
        _layers = [Rows(row => row.mClouds), Rows(row => row.mGround), Rows(row => row.mBlocks)];
    }

    [GlobalCleanup]
    public void End() => _host.Dispose();

    [Benchmark]
    public void Open()
    {
        _island.m_tileClouds.setMapInfo(_layers[0]);
        _island.m_tileHealth.setMapInfo(_layers[1]);
        _island.m_tileMapEdit.setMapInfo(_layers[2]);
        _host.Frame();
    }

    private static int[][] Rows(Func<IslandItem, string> layer) =>
        TileMap.DecodeStringToMapInfo(string.Join('\n', GameRes.GetData<IslandItem>().Values.Select(row => layer(row).Replace(' ', ','))));
}

using BenchmarkDotNet.Attributes;
using Pimm.Game;
using Pimm.Game.Base;
using Pimm.Game.Maps;

namespace Pimm.Benchmarks;

/// <summary>A home island without a free tile but one: at rest, and with a block in the player's hand that moves on by a tile each frame.</summary>
[MemoryDiagnoser]
public class IslandBenchmarks
{
    private const int Width = 34, Height = 24;

    /// <summary>Five kinds that merge, so that nearly every tile has neighbours who nod.</summary>
    private static readonly int[] Kinds = [201, 202, 301, 311, 561];

    private Host _host = null!;
    private TileMapEditorManager _island = null!;
    private SceneObject _hand = null!;
    private int _tile;

    [GlobalSetup]
    public void Fill()
    {
        _host = OwnContent.Open();
        Assets.Open(new Blocks());
        TableOwners.Init();
        TileMapEditorManager.m_MapMode = eMapMode.eBMD_Commander;
        _island = TileMapEditorManager.GetInstance();
        _island.m_tileHealth.setMapInfo(Rows(_ => 101));
        _island.m_tileMapEdit.setMapInfo(Rows(tile => tile == 0 ? 0 : Kinds[tile * 7919 % 31 % Kinds.Length]));
        _hand = _island.m_tileMapEdit.GetBlock(1, 0)!;
        _host.Frames(60);
        if (_island.AllBlocks.Count != Width * Height - 1)
        {
            throw new InvalidOperationException($"Only {_island.AllBlocks.Count} blocks stand");
        }
    }

    [GlobalCleanup]
    public void Empty() => _host.Dispose();

    [Benchmark]
    public void Rest() => _host.Frame();

    [Benchmark]
    public void Drag()
    {
        var map = _island.m_tileMapEdit;
        if (_island.CurBlock is null)
        {
            _island.CurBlock = _hand;
            map.PickUp(_hand);
        }

        _tile = (_tile + 1) % (Width * Height);
        var (x, y) = (_tile % Width, _tile / Width);
        _hand.LocalPosition = map.getTilePos(x, y);
        map.CheckPassiveMovedBlock(x, y, 1, 1, _hand);
        map.CheckCombine(_hand);
        _host.Frame();
    }

    private static int[][] Rows(Func<int, int> id) =>
        [.. Enumerable.Range(0, Height).Select(y => Enumerable.Range(0, Width).Select(x => id(y * Width + x)).ToArray())];

    /// <summary>All look like boxes here.</summary>
    private sealed class Blocks : IAssetStore
    {
        public IReadOnlyCollection<string> Names => [];

        public ReadOnlyMemory<byte>? Read(string folder, string name) =>
            folder == "templates" && name.StartsWith("Block", StringComparison.Ordinal)
                ? "<Object><OrientedBlock/><Object><Box/></Object></Object>"u8.ToArray()
                : (ReadOnlyMemory<byte>?)null;
    }
}

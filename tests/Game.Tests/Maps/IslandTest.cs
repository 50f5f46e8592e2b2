using System.Text;
using Pimm.Game.Base;
using Pimm.Game.Maps;
using Pimm.Game.Tests.Player;
using Pimm.Shared.Wire;

namespace Pimm.Game.Tests.Maps;

/// <summary>
/// An island that is drawn and read as text: a letter for each block in the cell of its first tile. Three a make b, three b
/// make c. A, B and C are the same two tiles wide and high. e are eggs, g gems that the server takes, t trees that do nothing, and three k make an A.
/// At w two creatures build an h, in which they sleep, and an m is where they fetch a t.
/// </summary>
public abstract class IslandTest : PlayerTest
{
    private const string Letters = ".abcABCegtkwhm";

    /// <summary>What only a later version has.</summary>
    protected const int Unknown = 999;

    private static readonly int[] Ids = [0, 201, 202, 203, 211, 212, 213, 561, 581, 300, 204, 1300, 1301, 222];

    protected IslandTest(eMapMode mode = eMapMode.eBMD_Commander)
    {
        GameCode.NameComponents();
        Begin(("Element", """
            mBlockID,mBlockLv,mTypeId,mNextId,mPimmEggNextId,mShopItemId,mPimmEnergy,mbNewFound,mActionPimmsLimit,mNeedActionPoint,mBuildBlockId,mSleepTime,mPimmActionSpeed,mCollectId
            201,1,1,202,,,,1
            202,2,1,203,,,,1
            203,3,1,,,,,1
            204,1,4,211,,,,
            211,1,2,212,,,,1
            212,2,2,213,,,,1
            213,3,2,,,,,1
            222,1,30,,,,,,1,100,,,,300#1
            300,1,3,,,,,
            561,1,8,,2010#3|2020#1|2010#1|x|5,,,
            581,1,9,581,,601,,
            1300,1,22,,,,,,2,100,1301
            1301,1,22,,,,,,,,,100
            2010,1,101,2011,,,50,,,,,,10
            2011,2,101,,,,65,,,,,,13
            2020,1,102,,,,50,,,,,,10
            450000000,1,5,,,,,
            """));
        Engine.Assets.Open(new Blocks());
        TileMapEditorManager.m_MapMode = mode;
        Island = TileMapEditorManager.GetInstance();
        Profile.mHeroBagNum = Profile.mPimmBagNum = 100;
        Land("");
    }

    protected TileMapEditorManager Island { get; }

    protected TileMapEdit Map => Island.m_tileMapEdit;

    protected static char LetterOf(SceneObject block) => Letters[Array.IndexOf(Ids, TileMapEdit.GetBlockId(block))];

    protected static int IdOf(char letter) => Ids[Letters.IndexOf(letter)];

    /// <summary>Sets the health that the tiles need, from the first one on: a digit, or "#" for no ground.</summary>
    protected void Land(string rows, char around = '0') => Island.m_tileHealth.setMapInfo(Rows(rows, Ground, Ground(around)));

    /// <summary>Sets the blocks, from the first tile on.</summary>
    protected void Draw(string rows) => Map.setMapInfo(Rows(rows, IdOf, fill: 0));

    /// <summary>Lets the server send the player's own map, with these blocks, and waits until it may be saved.</summary>
    protected void Load(string blocks)
    {
        var map = new CMD_QUERY_PLAYER_DIY_MAP_SC { iGameRule = RoomGameRule.enRoomGameRule_Commander, strQueryUUID = "me" };
        int[][][] layers = [Rows("", Ground, Ground('0')), Rows(blocks, IdOf, 0), Rows("", IdOf, 0), Rows("", IdOf, 0)];
        map.lstPlayerMap.AddRange(layers.Select(layer => new stPlayerDIYMap { strMap = ZipHelper.ZipString(TileMap.EncodeMapInfoToString(layer))! }));
        Receive(new() { iCmd = GAMECMD.CMD_QUERY_PLAYER_DIY_MAP, scQueryPlayerDIYMap = map });
        Host.Frames(15);
        Assert.True(Island.IsOpen);
    }

    /// <summary>The block that is drawn with a letter; the first of several.</summary>
    protected SceneObject Block(char letter) => Map.FindBlockByBlockID(IdOf(letter))!;

    protected SceneObject At(int x, int y) => Map.GetBlock(x, y) ?? throw new InvalidOperationException($"Nothing at {x}, {y}");

    /// <summary>Drags a block to a tile, step by step as a finger does, and lets go.</summary>
    protected bool Drag(SceneObject block, int x, int y, bool mustMerge = false)
    {
        Hold(block, x, y);
        var isDown = Map.DragEndCheck(block, x, y, mustMerge);
        Island.CurBlock = null;
        return isDown;
    }

    protected void Hold(SceneObject block, int x, int y)
    {
        Island.CurBlock = block;
        Map.PickUp(block);
        Map.getTileByPos(block.LocalPosition, out var tx, out var ty);
        while ((tx, ty) != (x, y))
        {
            (tx, ty) = (tx + Math.Sign(x - tx), ty + Math.Sign(y - ty));
            Over(block, tx, ty);
        }

        Over(block, x, y);
    }

    /// <summary>What stands where when all has come to rest, without what is empty at the ends.</summary>
    protected string Shown()
    {
        Host.Frames(60);
        return Cells();
    }

    protected string Cells()
    {
        Check();
        return string.Join('/', Map.m_mapInfo.Select(row => string.Concat(row.Select(id => Letters[Array.IndexOf(Ids, id)])).TrimEnd('.'))).TrimEnd('/');
    }

    /// <summary>Cells, names, places and the list of all blocks say the same, and no two blocks share a tile.</summary>
    protected void Check()
    {
        var blocks = Island.AllBlocks.Values.Where(block => !block.IsMerging && block.Object != Island.CurBlock).ToArray();
        foreach (var block in blocks)
        {
            Assert.True(TileMap.TryGetTile(block.Object, out var x, out var y));
            Assert.Equal((block.BlockId, x, y), (Map.m_mapInfo[y][x], x, y));
            Assert.Same(block.Object, Map.GetBlock(x, y));
        }

        if (Map.IsSettled)
        {
            Assert.Equal(blocks.Length, Map.m_mapInfo.Sum(row => row.Count(id => id != 0)));
        }

        var zones = blocks.Select(block =>
        {
            TileMap.TryGetTile(block.Object, out var x, out var y);
            return UneditableZone.Of(x, y, block.m_blockSizeX, block.m_blockSizeY);
        }).ToArray();
        Assert.DoesNotContain(zones, zone => zones.Count(zone.Intersect) > 1);
    }

    private static int Ground(char letter) => letter == '#' ? 0 : 100 + letter - '0';

    private static int[][] Rows(string rows, Func<char, int> read, int fill)
    {
        var lines = rows.Split('/');
        return [.. Enumerable.Range(0, 24).Select(y => Enumerable.Range(0, 34)
            .Select(x => y < lines.Length && x < lines[y].Length ? read(lines[y][x]) : fill).ToArray())];
    }

    private void Over(SceneObject block, int x, int y)
    {
        block.LocalPosition = Map.getTilePos(x, y);
        var size = block.Get<OrientedBlock>()!;
        Map.CheckPassiveMovedBlock(x, y, size.m_blockSizeX, size.m_blockSizeY, block);
        Map.CheckCombine(block);
        Map.StopScaleEffect(block);
        Host.Frame();
    }

    private sealed class Blocks : IAssetStore
    {
        public IReadOnlyCollection<string> Names => [];

        public ReadOnlyMemory<byte>? Read(string folder, string name)
        {
            if (folder != "templates" || !name.StartsWith("Block", StringComparison.Ordinal))
            {
                return folder == "templates" ? "<Object/>"u8.ToArray() : (ReadOnlyMemory<byte>?)null;
            }

            if (name == $"Block{Unknown}")
            {
                return null;
            }

            var size = name is "Block211" or "Block212" or "Block213" ? 2 : 1;
            var health = int.TryParse(name["Block".Length..], out var id) && id < 200 ? id - 100 : 0;
            return Encoding.UTF8.GetBytes(
                $"<Object><OrientedBlock m_blockSizeX='{size}' m_blockSizeY='{size}' m_RequireTreatPoint='{health}'/><Object name='Model'/></Object>");
        }
    }
}

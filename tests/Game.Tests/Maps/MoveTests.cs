using Pimm.Core.Events;
using Pimm.Game.Base;
using Pimm.Game.Maps;

namespace Pimm.Game.Tests.Maps;

/// <summary>Pushing wooden toys across a table.</summary>
public sealed class MoveTests : IslandTest
{
    [Theory]
    [InlineData("at", 1, 0, "ta")] // They change places.
    [InlineData("a.bct", 3, 0, "..bat/..c")]
    [InlineData("A//abc", 0, 1, "/A.b/..c/a")]
    public void Others_make_room(string before, int x, int y, string after)
    {
        Draw(before);
        Assert.True(Drag(At(0, 0), x, y));
        Assert.Equal(after, Shown());
        Assert.Equal(SaveMapFlags.TileLayer1, Island.m_SaveMapFlag);
    }

    [Theory]
    [InlineData("a..t", 33, 24)] // Beyond the map.
    [InlineData("A..t", 33, 0)]
    [InlineData("a..t", 0, 1)] // No ground.
    [InlineData("a..t", 1, 1)] // Not well.
    [InlineData("a..t", 3, 0, true)] // It should have merged.
    [InlineData("a..../..t", 2, 1)] // Who lies there can't move.
    public void What_can_t_stay_flies_back_and_nothing_has_changed(string before, int x, int y, bool mustMerge = false)
    {
        Draw(before);
        Land("00000/#14##");
        Events.Clear();
        Island.m_SaveMapFlag = 0;
        Assert.False(Drag(At(0, 0), x, y, mustMerge));
        Assert.Equal(before.Split('/').Aggregate("", (all, row) => all + "/" + row.TrimEnd('.'))[1..], Shown());
        Assert.Equal(SaveMapFlags.None, Island.m_SaveMapFlag);
        Assert.False(Fired(GlobalEventDef.EVENT_MAP_EDIT_BLOCK_MOVED) || Fired(GlobalEventDef.EVENT_MAP_EDIT_BLOCK_PUT_SUCCESS));
        Assert.Equal(Map.getTilePos(0, 0), At(0, 0).LocalPosition);
    }

    [Fact]
    public void What_the_server_never_answers_is_sent_again()
    {
        const int FramesUntilLate = 300;
        Load("a");
        var sent = Island.m_CurSaveMapStat;
        Assert.True(sent.HasFlag(SaveMapFlags.TileLayer1));
        Host.Frames(4 * FramesUntilLate + 10);
        Assert.Equal(sent, Island.m_CurSaveMapStat);
        Assert.InRange(Island.m_SaveMapStatNZeroFrameCount, 0, 20);
    }

    [Fact]
    public void Each_move_is_told_once_with_the_new_tile()
    {
        Draw("at");
        Events.Clear();
        Drag(At(0, 0), 1, 0);
        Map.TryMoveSelectedBlockTo(At(1, 0), 5, 5);
        Assert.Equal(["t 0 0", "a 1 0", "a 5 5"], Events.Where(fired => fired.Id == GlobalEventDef.EVENT_MAP_EDIT_BLOCK_MOVED)
            .Select(fired => (EventArgs_BlockMoved)fired.Args!).Select(move => $"{LetterOf(move.blockObj)} {move.tx} {move.ty}"));
    }

    [Fact]
    public void Who_is_still_on_the_way_lands_and_makes_room()
    {
        Draw("t..b");
        Map.TryMoveSelectedBlockTo(At(0, 0), 1, 0);
        Assert.True(Drag(At(3, 0), 1, 0));
        Assert.Equal("tb", Shown());
    }

    [Fact]
    public void Whoever_is_led_to_a_building_leaves_no_marker_below_the_last_one()
    {
        Draw("A..B");
        Island.CurBlock = Block('A');
        Host.Frames(2);
        var marker = Block('A').Get<OrientedBlock>()!.m_EditPlane!;
        Assert.True(marker.Active);
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_JUMP_TO_BUILDING, new EventArgs_JumpToBuilding(IdOf('B')));
        Host.Frames(2);
        Assert.Equal((false, Block('B')), (marker.Active, Island.CurBlock));
    }

    [Fact]
    public void A_paid_building_that_is_cancelled_waits_in_a_bubble()
    {
        Draw("ab");
        Island.CurBlock = At(0, 0);
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_BUILD_BLOCK_CANCEL);
        Assert.Equal(".b", Shown());
        Assert.Equal(IdOf('a'), Assert.Single(Island.m_freeLayer.m_Bubbles.Values).m_BlockId);
    }

    [Fact]
    public void Blocks_below_the_hand_rise_and_sink()
    {
        Draw("a.b");
        Hold(At(0, 0), 2, 0);
        Host.Frames(6);
        Assert.Equal(0.3f, At(2, 0).LocalPosition.Y, 0.001f);
        Hold(At(0, 0), 3, 0);
        Host.Frames(6);
        Assert.Equal(0, At(2, 0).LocalPosition.Y);
    }

    [Fact]
    public void The_whole_map_moves_until_something_would_fall_off()
    {
        Draw("//..A/....b");
        Assert.True(Map.MoveAllBlocks(eBlockMoveDir.eBMD_Left));
        Assert.True(Map.MoveAllBlocks(eBlockMoveDir.eBMD_Up));
        Assert.Equal("/.A/...b", Cells());
        Assert.True(Map.MoveAllBlocks(eBlockMoveDir.eBMD_Left));
        Assert.False(Map.MoveAllBlocks(eBlockMoveDir.eBMD_Left));
        Assert.True(Map.MoveAllBlocks(eBlockMoveDir.eBMD_Down));
        Assert.True(Map.MoveAllBlocks(eBlockMoveDir.eBMD_Right));
        Assert.Equal("//.A/...b", Shown());

        // What a later version has put there is nobody's to replace.
        Map.m_mapInfo[3][4] = Unknown;
        Map.setMapInfo(TileMap.DecodeStringToMapInfo(TileMap.EncodeMapInfoToString(Map.m_mapInfo)));
        Assert.False(Map.MoveAllBlocks(eBlockMoveDir.eBMD_Right));
        Assert.True(Map.MoveAllBlocks(eBlockMoveDir.eBMD_Left));
        Assert.Equal(Unknown, Map.m_mapInfo[3][4]);
    }

    /// <summary>
    /// Merging three lowest into one keeps what they are worth, and five or eight gain a little: with that measure nothing may
    /// ever get lost, whatever comes in whatever order.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void However_blocks_are_pushed_about_none_gets_lost(int seed)
    {
        Chance.Seed(seed);
        for (var round = 0; round < 20; round++)
        {
            Land(Random("00000000#4", 14, 10), around: '#');
            Draw(Random("..aaabbtABe", 14, 10));
            for (var (move, worth) = (0, Worth()); move < 170; move++)
            {
                PlaySomething();
                Host.Frames(Chance.Range(0, 12));
                Check();
                Assert.InRange(Worth(), worth, worth + 20);
                worth = Worth();
            }
        }
    }

    private static string Random(string letters, int width, int height) => string.Join('/', Enumerable.Range(0, height)
        .Select(_ => string.Concat(Enumerable.Range(0, width).Select(_ => letters[Chance.Range(0, letters.Length)]))));

    private void PlaySomething()
    {
        var blocks = Island.AllBlocks.Values.Where(block => !block.IsMerging && Map.IsBlockMoveable(block.Object)).ToArray();
        var (x, y) = (Chance.Range(-1, 16), Chance.Range(-1, 12));
        if (blocks.Length == 0)
        {
            return;
        }

        var block = blocks[Chance.Range(0, blocks.Length)].Object;
        switch (Chance.Range(0, 10))
        {
            case 0:
                Map.TryMoveSelectedBlockTo(block, x, y);
                break;
            case 1:
                Map.MoveAllBlocks((eBlockMoveDir)Chance.Range(0, 4));
                break;
            case 2:
                Map.UICombine(IdOf('e'), 3);
                break;
            case 3:
                Map.Settle();
                break;
            case 4:
                Map.Settle();
                Map.setMapInfo(TileMap.DecodeStringToMapInfo(TileMap.EncodeMapInfoToString(Map.m_mapInfo)));
                break;
            default:
                Drag(block, x, y, mustMerge: Chance.Range(0, 5) == 0);
                break;
        }
    }

    /// <summary>In lowest blocks: those on tiles, and those that found none.</summary>
    private int Worth()
    {
        int[] ids = [.. Island.AllBlocks.Values.Select(block => block.m_blockID), .. Island.m_freeLayer.m_Bubbles.Values.Select(bubble => bubble.m_BlockId)];
        return ids.Sum(static id => id switch { 202 or 212 => 3, 203 or 213 => 9, 422 => 0, _ => 1 }) + 3 * Island.m_freeLayer.m_Pimms.Count;
    }
}

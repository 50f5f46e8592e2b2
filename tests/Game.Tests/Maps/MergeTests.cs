using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Game.Base;
using Pimm.Game.Maps;

namespace Pimm.Game.Tests.Maps;

/// <summary>Three equal things that lie together become a better one.</summary>
public sealed class MergeTests : IslandTest
{
    [Theory]
    [InlineData("aa.a", 2, 0, "..b")]
    [InlineData("aaa.a", 3, 0, "..ab")]
    [InlineData("aaaa.a", 4, 0, "...bb")]
    [InlineData("aaaaaaa.a", 7, 0, ".......c")] // Three b, which meet at once.
    [InlineData("a/a.a", 1, 1, "/.b")]
    [InlineData("aa/....a", 2, 1, "aa/..a")] // Corners don't count.
    [InlineData("aa", 2, 0, "a.a")]
    [InlineData("tt.t", 2, 0, "ttt")]
    [InlineData("aa.a", 1, 0, ".b")] // On top of one like it.
    [InlineData("A.A//....A", 4, 0, "....B")]
    public void What_lies_together_merges(string before, int x, int y, string after)
    {
        Draw(before);
        Assert.True(Drag(Island.AllBlocks.Keys.Last(), x, y));
        Assert.Equal(after, Shown());
    }

    [Fact]
    public void What_finds_no_room_waits_in_a_bubble()
    {
        Land("0000", around: '#');
        Draw("kk.k");
        Drag(At(3, 0), 2, 0);
        Assert.Equal("", Shown());
        Assert.Equal(IdOf('A'), Assert.Single(Island.m_freeLayer.m_Bubbles.Values).m_BlockId);
        Assert.Equal(SaveMapFlags.Bubble | SaveMapFlags.TileLayer1 | SaveMapFlags.ElementFlag, Island.m_SaveMapFlag);
    }

    [Fact]
    public void Blocks_on_their_way_together_are_out_of_reach()
    {
        Draw("aa.a.a");
        Drag(At(3, 0), 2, 0);
        Assert.False(Map.IsSettled);
        Assert.Equal(1, Map.GetBlockNumInMap(IdOf('a')));
        Assert.False(Map.TryMoveSelectedBlockTo(Island.AllBlocks.Keys.First(), 9, 9));
        Assert.True(Drag(At(5, 0), 0, 0));

        // One of them vanishes on the way: the others part again.
        Island.AllBlocks.Values.First(block => block.IsMerging).Object.DestroyNow();
        Assert.Equal("aaa", Shown());
    }

    [Fact]
    public void What_the_player_holds_merges_only_when_it_is_put_down()
    {
        Draw("aa.a");
        Hold(At(0, 0), 0, 0);
        Map.TryMoveSelectedBlockTo(At(3, 0), 2, 0);
        Host.Frames(60);
        Assert.True(Map.IsSettled);
        Assert.Equal(".aa", Cells());
        Assert.True(Map.DragEndCheck(At(0, 0), 0, 0, mustMerge: true));
        Island.CurBlock = null;
        Assert.Equal("b", Shown());
    }

    /// <summary>A selected block merges, and then the player does something with the selection.</summary>
    [Fact]
    public void What_merges_can_t_be_sold_or_put_away()
    {
        Draw("aa.a");
        Drag(At(3, 0), 2, 0);
        foreach (var act in new Action[]
        {
            Island.RemoveCurrentSelectedBlock,
            Island.ExitSelectBlockState,
            () => GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_BUILD_BLOCK_CANCEL),
        })
        {
            Island.CurBlock = Island.AllBlocks.Keys.First();
            act();
        }

        Island.CurBlock = null;
        Assert.Equal("..b", Shown());
        Assert.Empty(Island.m_freeLayer.m_Bubbles);
    }

    [Fact]
    public void Whoever_can_t_wait_gets_the_end_at_once()
    {
        Draw("aaaaaaa.a");
        Drag(At(8, 0), 7, 0);
        Map.Settle();
        Assert.Equal("......bbb", Cells());
    }

    [Fact]
    public void Whoever_wants_no_merges_in_a_row_has_none()
    {
        TileMapEditorManager.s_EnableComoboCombine = false;
        TileMapEditorManager.SaveUserSetting();
        TileMapEditorManager.LoadUserSetting();
        Draw("aaaaaaa.a");
        Drag(At(8, 0), 7, 0);
        Assert.Equal("......bbb", Shown());
    }

    [Fact]
    public void Merging_again_on_the_same_tile_brings_a_bubble_of_gold()
    {
        Draw("aa.a//bb");
        Drag(At(3, 0), 2, 0);
        Drag(At(0, 2), 1, 0);
        Assert.Equal(".bb//.b", Shown());
        Assert.Empty(Island.m_freeLayer.m_Bubbles);
        Drag(At(1, 2), 2, 0);
        Assert.Equal("..c", Shown());
        Assert.Equal(422, Assert.Single(Island.m_freeLayer.m_Bubbles.Values).m_BlockId);
    }

    [Fact]
    public void Eggs_hatch_as_often_as_their_weights_say()
    {
        Draw("ee.e");
        Drag(At(3, 0), 2, 0);
        Assert.Equal("", Shown());
        Assert.InRange(Assert.Single(Island.GetAllPimms().Values).m_BlockId, 2010, 2020);
        Assert.Equal(SaveMapFlags.Pimm | SaveMapFlags.TileLayer1, Island.m_SaveMapFlag);

        var hatched = Enumerable.Range(0, 5000).CountBy(_ => TileMapEdit.RandomParam("2010#3|2020#1|2010#1|x|5")).ToDictionary();
        Assert.InRange(hatched[2010], 3800, 4200);
        Assert.Equal(5000, hatched[2010] + hatched[2020]);
        Assert.Equal(-1, TileMapEdit.RandomParam(""));
        Assert.Equal(-1, TileMapEdit.RandomParam("5#0"));
    }

    [Theory]
    [InlineData('e', false)]
    [InlineData('g', true)]
    public void A_full_bag_stops_eggs_and_gems_before_they_fly(char letter, bool isHero)
    {
        Profile.mHeroBagNum = Profile.mPimmBagNum = 0;
        Draw("ee.e".Replace('e', letter));
        Events.Clear();
        Drag(At(3, 0), 2, 0);
        Assert.Equal(isHero, Event<bool>(GlobalEventDef.EVENT_PIMM_ADVANCE_BAG_ENOUGH));
        Assert.False(Map.UICombine(IdOf(letter), 3));
        Assert.Equal("eee".Replace('e', letter), Shown());
    }

    /// <summary>The server gives what gems are worth. Until it has, they aren't lost.</summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 3)]
    [InlineData(null, 3)] // Its disk is full.
    public void Gems_come_back_when_the_server_refuses_them(int? result, int bubbles)
    {
        Load("gg.g/..g");
        Drag(At(3, 0), 2, 0);
        Assert.Equal("..g", Shown());
        Receive(new()
        {
            iCmd = GAMECMD.CMD_GETAWARD_TANK,
            scGetawardTank = result is { } known ? new() { iResult = known, iElementID = IdOf('g'), iElementCount = 4, iGetAwardCount = 1 } : null,
        });
        Assert.Equal(bubbles, Island.m_freeLayer.m_Bubbles.Count);
        Assert.All(Island.m_freeLayer.m_Bubbles.Values, bubble => Assert.Equal(IdOf('g'), bubble.m_BlockId));
    }

    [Fact]
    public void Gems_without_an_answer_come_back_with_the_map()
    {
        Draw("gg.g");
        Drag(At(3, 0), 2, 0);
        Assert.Equal("", Shown());
        PBNetworkWrapper.OnWebSocketConnectResult("lost");
        Assert.Empty(Island.m_freeLayer.m_Bubbles);
        Load("");
        Assert.Equal(3, Island.m_freeLayer.m_Bubbles.Count);
    }

    [Fact]
    public void Screens_merge_what_lies_far_apart()
    {
        Draw("e..g/.g/e/...g/..e");
        Assert.Equal(2, Map.CheckUICombine());
        Assert.False(Map.UICombine(IdOf('e'), 4));
        Assert.True(Map.UICombine(IdOf('e'), 3));
        Assert.Equal(1, Map.CheckUICombine());
        Assert.Equal("...g/.g//...g", Shown());
    }

    [Fact]
    public void Each_kind_is_found_once()
    {
        Draw("aa.a");
        Assert.True(TileMapEditorManager.IsElementLocked(202));
        Events.Clear();
        Drag(At(3, 0), 2, 0);
        Shown();
        Island.CheckFindNewElement(202);
        Assert.Equal(202, Event<int>(GlobalEventDef.EVENT_MAP_FOUND_NEW_BLOCK));
        Assert.Equal([0, 0, 0, 0, 0, 0, 1 << 10], TileMapEditorManager.s_ElementFlag);

        // What was stored is added when the map has loaded.
        TileMapEditorManager.InitElementFlag([1]);
        Assert.Equal([1, 0, 0, 0, 0, 0, 1 << 10], TileMapEditorManager.s_ElementFlag);
    }
}

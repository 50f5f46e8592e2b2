using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Engine.Ui;
using Pimm.Game.Maps;
using Pimm.Game.Player;
using Pimm.Game.Screens.Rooms;
using Pimm.Shared.Rules;

namespace Pimm.Game.Tests.Base;

/// <summary>The battle field that a player draws, over the island, between the real game and a server of its own.</summary>
public sealed class DrawingJourneyTests : IslandJourney
{
    private const int Gem = 588, LevelOfDrawing = 9;

    [Fact]
    public void A_field_and_the_island_are_saved_at_once_and_both_are_kept()
    {
        Arrive();
        Until(IsSaved);
        GameManager.GetInstance().GetActor()!.GetPlayInfoData()!.mPlayerLevel = LevelOfDrawing;

        // Whoever opens the board at once is faster than his island.
        var home = Island.BaseHandler!.BaseParam;
        Island.BaseHandler = null;
        DrawingBoardSgl.GetInstance().Enter();
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_LOAD_BASE, home);
        Play("""
            wait Hint
            drag at 460,200 to 460,300
            """);
        var gem = Island.m_tileMapEdit.FindBlockInMap(Gem)!;
        TileMap.TryGetTile(gem, out var x, out var y);
        Island.m_tileMapEdit.FindEmptyBlockPredistribution(ref x, ref y, 1, 1);
        Assert.True(Island.m_tileMapEdit.TryMoveSelectedBlockTo(gem, x, y));

        // The second save leaves before the first is answered.
        Play("click BtnSave");
        Play("""
            drag at 300,200 to 300,300
            click BtnSave
            """);
        var left = TextOf("Piece12");
        Assert.NotEmpty(left);
        Until(() => Island.m_CurSaveMapStat.HasFlag(SaveMapFlags.TileLayer1) || IsSaved());
        if (!IsSaved())
        {
            // What the server says of the field is none of the island's business.
            PBNetworkWrapper.OnRecvLocalPackage(new()
            {
                iCmd = GAMECMD.CMD_SAVE_PLAYER_DIY_MAP,
                scSavePlayerDIYMap = new() { iIndex = KnownNumbers.BlockLayer, iGameRule = RoomGameRule.enRoomGameRule_DIYChampionship },
            });
            Assert.False(IsSaved());
        }

        Until(() => IsSaved() && World.Find("BtnCancel")!.Get<Button>() is { Usable: false });
        Play("""
            key Escape
            wait no DrawingBoard
            """);
        FetchAgain();
        Assert.Equal(Gem, TileMapEdit.GetBlockId(Island.m_tileMapEdit.GetBlock(x, y)));
        DrawingBoardSgl.GetInstance().Enter();
        Until(() => TextOf("Piece12") == left);
    }

    private static string TextOf(string cell) => World.Find(cell)?.GetBelow<Label>()?.Text ?? "";
}

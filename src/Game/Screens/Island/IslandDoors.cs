using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.Game.Player;
using Pimm.Game.Screens.Guide;
using Pimm.Game.Screens.Shared;

namespace Pimm.Game.Screens.Island;

/// <summary>The ways to the island: what can be built there, and where things come from.</summary>
internal static class IslandDoors
{
    private const int MazeIsBeingDug = 2675, HereAlready = 2677, IslandIsRight = 2934, IslandIsRightToo = 2935;

    /// <summary>They are there while the island is.</summary>
    private static DraskEditMapScript? IslandTools => DraskEditMapScript.GetInstanceWithoutCreate();

    /// <summary>It has the view and the blocks to itself. Whoever comes to the island finds it going on.</summary>
    private static bool IsLesson => GuideManager.GetInstance().IsLeading();

    [Door(enFunctionOpen.KEY_FUNCTION_BUILD)]
    private static void OpenBuildMenu(enFunctionOpen function)
    {
        if (!IsLesson)
        {
            IslandTools.IfExists()?.OnBuildClick();
        }
    }

    [Door(enFunctionOpen.KEY_FUNCTION_MAZE, IsClosed = true)]
    private static void TellOfMaze(enFunctionOpen function) => Feedback.Warn(MazeIsBeingDug);

    [Door(enFunctionOpen.KEY_FUNCTION_CITY), Door(enFunctionOpen.KEY_FUNCTION_CITY1), Door(enFunctionOpen.KEY_FUNCTION_CITY2)]
    private static void TellOfCity(enFunctionOpen function) => Feedback.GoodNews(function switch
    {
        enFunctionOpen.KEY_FUNCTION_CITY => HereAlready,
        enFunctionOpen.KEY_FUNCTION_CITY1 => IslandIsRight,
        _ => IslandIsRightToo,
    });

    /// <summary>Points at what there is of an element on the island, or shows what brings it forth.</summary>
    [Door(enFunctionOpen.KEY_FUNCTION_COLLECT_WOOD), Door(enFunctionOpen.KEY_FUNCTION_COLLECT_TREE), Door(enFunctionOpen.KEY_FUNCTION_COLLECT_WORKSHOP)]
    [Door(enFunctionOpen.KEY_FUNCTION_COLLECT_STONE), Door(enFunctionOpen.KEY_FUNCTION_BUILD_HERO_ALTAR), Door(enFunctionOpen.KEY_FUNCTION_COLLECT_TEMPLE)]
    [Door(enFunctionOpen.KEY_PLACE_BUSHES)]
    private static void OpenWayToElement(enFunctionOpen function)
    {
        if (IsLesson)
        {
            return;
        }

        IslandTools.IfExists()?.HideBottomUI();
        if (World.First<HallGuide>() is { } guide
            && FindOnIsland(Cells.Ints(PlayerFactory.GetInstance().GetFunctionOpenItem((int)function)?.mFindElements ?? "")) is { } block)
        {
            guide.PointAtFind(block);
        }
        else
        {
            ElementForConditionsSgl.GetInstance().Open((int)function);
        }
    }

    private static SceneObject? FindOnIsland(int[] kinds)
    {
        var island = TileMapEditorManager.GetInstanceWithoutCreate();
        return island.Exists()
            ? kinds.Select(kind => island.AllBlocks.FirstOrDefault(block => block.Value.BlockId == kind && island.m_tileMapEdit.IsBlockMoveable(block.Key)).Key)
                .FirstOrDefault(static block => block.Exists())
            : null;
    }
}

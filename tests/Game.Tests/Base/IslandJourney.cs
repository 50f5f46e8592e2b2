using Pimm.Engine.Input;
using Pimm.Game.Base;
using Pimm.Game.Maps;
using Pimm.Game.Startup;
using Pimm.Game.Tests.Startup;

namespace Pimm.Game.Tests.Base;

/// <summary>A new player on the island, in the real game.</summary>
public abstract class IslandJourney : JourneyTest
{
    protected static TileMapEditorManager Island => TileMapEditorManager.GetInstance();

    protected void Arrive()
    {
        StartNew();
        Until(() => Island.IsOpen);
    }

    /// <summary>Comes in with an account of this name, as somebody who has been here before.</summary>
    protected void ArriveAs(string account)
    {
        (Folders.Data, Launch.Account) = (Path.Combine(ServerData, account), account);
        StartGame();
        Until(() => TileMapEditorManager.GetInstanceWithoutCreate()?.IsOpen == true);
    }

    /// <summary>Has the server say what it knows of the island.</summary>
    protected void FetchAgain()
    {
        var loads = Island.Loads;
        TileMapEditorManager.QueryMyDiyMap(eMapMode.eBMD_Commander);
        Until(() => Island.Loads > loads && Island.IsOpen);
    }

    protected void Tap(SceneObject block)
    {
        var place = Island.EditCamera!.WorldToScreen(TileMapEditorManager.getBlockCenterPos(block));
        Devices.Press(new Vector2(place.X, place.Y));
        Host.Frames(2);
        Devices.Release(new Vector2(place.X, place.Y));
        Host.Frames(2);
    }

    protected static bool IsSaved() => (Island.m_SaveMapFlag, Island.m_CurSaveMapStat) == (0, 0);

    protected static int CountOf(int element) => Things().GetValueOrDefault(element);

    protected static SortedDictionary<int, int> Things() => new(Island.AllBlocks.Values.Select(block => block.BlockId)
        .Concat(Island.m_freeLayer.m_Bubbles.Values.Select(bubble => bubble.m_BlockId))
        .Where(element => element is < 300 or > 400).CountBy(element => element).ToDictionary());

    protected sealed class ServerClock : TimeProvider
    {
        public TimeSpan Ahead { get; set; }

        public override DateTimeOffset GetUtcNow() => Noon.GetUtcNow() + Ahead;
    }
}

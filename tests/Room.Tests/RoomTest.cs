using Pimm.Core.Bundles;
using Pimm.Packer;
using Pimm.Room.Framework;
using Pimm.Shared.Tables;

namespace Pimm.Room.Tests;

/// <summary>
/// A test with the battle rules on an empty field. They read the game's own tables; a test can put small ones in their place.
/// One process holds one game at a time, so these run one after the other.
/// </summary>
[Collection("One world at a time")]
public abstract class RoomTest : IDisposable
{
    private static readonly GameTables Content = GameTables.FromCsv(Repository.Find()!.FullPath("content/tables"), Log.Warning);

    protected RoomTest()
    {
        Host = new Host();
        Log.ConsoleLevel = LogLevel.None;
        Log.AddReader((level, text) =>
        {
            if (level != LogLevel.Info)
            {
                Faults.Add(text);
            }
        });
        RoomCode.NameComponents();
        BundleTables.Use(Content);
        _ = new SceneObject("PhysicRoot");
        new SceneObject("NavMeshLayer").Add<NoMinds>();
        Start();
    }

    protected Host Host { get; }

    /// <summary>Warnings and errors of the log.</summary>
    protected List<string> Faults { get; } = [];

    /// <summary>Starts the rules anew with these tables, each given as CSV. All others are the game's own.</summary>
    protected static void Load(params (string Name, string Csv)[] tables)
    {
        TestTables.Use(tables);
        World.Find("PhysicRoot")!.DestroyNow();
        _ = new SceneObject("PhysicRoot");
        Start();
    }

    public virtual void Dispose()
    {
        Host.Dispose();
        GC.SuppressFinalize(this);
    }

    private static void Start() => Assert.True(Global.InitGameServer(seed: 1, new RoomClock(0)));

    private sealed class NoMinds : IBehaviourTreeFactory;
}

using System.Collections.Frozen;
using System.Globalization;
using Pimm.Core.Net;
using Pimm.Shared.Rules;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Framework;

/// <summary>Where the battle rules find everything: services by name, entities by handle, time, chance and small helpers.</summary>
public static class Global
{
    /// <summary>The crystals of both sides, rows of the table Tank.</summary>
    public const int D_HCB_1 = KnownNumbers.RedCrystal;

    public const int D_HCB_2 = KnownNumbers.BlueCrystal;

    /// <summary>An empty map of commander mode.</summary>
    public static readonly string D_COMMANDER_DEFAULTMAP = EmptyMap(rows: 12, columns: 14);

    /// <summary>An empty map of the championship on maps that players have built.</summary>
    public static readonly string D_DIYCHAMPIONSHIP_DEFAULTMAP = EmptyMap(rows: 18, columns: 18);

    /// <summary>For broadcasts that leave out nobody.</summary>
    public static readonly IReadOnlySet<HEntity> g_EmpetyHEntityHashSet = FrozenSet<HEntity>.Empty;

    private static readonly Static<GameServer> Current = new(() => new GameServer());

    /// <summary>Below it stands everything that the rules deal with. Ask whether it exists: it goes with its scene.</summary>
    public static SceneObject? g_PhysicRoot => Current.Value.PhysicRoot;

    /// <summary>Answers what lies where in the battle.</summary>
    public static PhysicsSpace Space => Current.Value.Space!;

    /// <summary>How many cards a commander holds.</summary>
    public static int g_iCommanderTankMax
    {
        get => Current.Value.CommanderTankMax;
        set => Current.Value.CommanderTankMax = value;
    }

    public static RoomChance Chance => Current.Value.Chance;

    public static RoomClock Clock => Current.Value.Clock;

    public static IRoomOutlet Outlet => Current.Value.Outlet;

    /// <summary>
    /// Starts the services of the battle rules below the object "PhysicRoot" of the loaded scene. False when the scene has none.
    /// </summary>
    /// <param name="seed">The same seed and clock give the same battle again.</param>
    /// <param name="outlet">Where the room's messages go; into this client, unless told otherwise.</param>
    public static bool InitGameServer(int? seed = null, RoomClock? clock = null, IRoomOutlet? outlet = null)
    {
        if (World.Find("PhysicRoot") is not { } root || World.Find("NavMeshLayer")?.Get<IBehaviourTreeFactory>() is not { } minds)
        {
            Log.Error("The scene has no PhysicRoot, or no NavMeshLayer with a host for behaviour trees: no battle can run in it");
            return false;
        }

        var server = Current.Value;
        server.Begin(root, new RoomChance(seed ?? Random.Shared.Next()), clock ?? RoomClock.Start(), outlet ?? new ClientOutlet());
        Log.Info($"A battle room starts with seed {server.Chance.Seed}");
        server.Components.initAllComponent(root);
        server.Components.Register(ComponentConstDef.COMPNAME_BehaviourTreeFactory, minds);
        PBNetworkWrapper.FindLocalRoom = FindLocalRoom;
        return true;
    }

    /// <summary>Puts a recorded game into the loaded scene. It waits there until the client has loaded the battle.</summary>
    /// <param name="replay">What <see cref="GameReplay.Read"/> has found.</param>
    public static bool InitGameReplay(GameMessage replay)
    {
        if (World.Find("PhysicRoot") is not { } root)
        {
            Log.Error("The scene has no PhysicRoot: no recorded battle can be shown in it");
            return false;
        }

        Current.Value.PhysicRoot = root;
        PBNetworkWrapper.FindLocalRoom = FindLocalRoom;
        root.Ensure<GameReplay>().InitGameReplay(replay);
        return true;
    }

    public static void UnloadGameServer() => Current.Value = new GameServer();

    /// <summary>The service of this name; null before a game has started.</summary>
    public static T? getComponent<T>(string strComponentName)
        where T : class => Current.Value.Components.find(strComponentName) as T;

    public static ComponentManagerImp getCompomentObjectManager() => Current.Value.Components;

    /// <summary>The living entity of a handle; null when it has gone.</summary>
    public static IEntity? getEntityFromHandle(HEntity? hEntity) => hEntity?.getHandle().IfExists();

    /// <summary>The number of an entity in messages: 1, 2, 3 in the order of their first mention. 0 stands for none.</summary>
    public static int HEntityToInt(HEntity? hEntity) => hEntity is null ? 0 : Current.Value.NumberOf(hEntity);

    public static HEntity? IntToHEntity(int iEntity) => Current.Value.HandleOf(iEntity);

    /// <summary>Whoever stands behind an entity: of a bullet the tank that has fired it, of a tank itself.</summary>
    public static IEntity? getTopMasterIEntity(HEntity? hEntity)
    {
        var entity = getEntityFromHandle(hEntity);
        while (entity is not null && getEntityFromHandle(entity.getObjectProperty(PROP_ENTITY_MASTER) as HEntity) is { } master && master != entity)
        {
            entity = master;
        }

        return entity;
    }

    public static HEntity? getTopMaster(HEntity? hEntity) => getTopMasterIEntity(hEntity)?.getHandle();

    /// <summary>The battle's own clock in milliseconds, which goes on with each tick of the room.</summary>
    public static long TimeNowMS() => Current.Value.Clock.Now;

    public static int TimeNowS() => (int)(TimeNowMS() / 1000);

    /// <summary>From where a tank's body stands to the middle of its collider; nothing for other bodies.</summary>
    public static Vector3 g_GetCenterPos(SceneObject? body) => body is null ? Vector3.Zero : Current.Value.CenterOf(body);

    /// <summary>How a bullet bounces off a surface.</summary>
    public static Vector3 computeReflectionDirection(Vector3 direction, Vector3 normal) => direction - 2 * Vector3.Dot(direction, normal) * normal;

    /// <summary>The wins that a match point stands for: its lower 16 bits, of which 11 count.</summary>
    public static int g_getWinCount(int iMatchPoint) => Math.Min(BitOperations.PopCount((uint)iMatchPoint & 0xFFFF), 11);

    /// <summary>A decimal number, else a hexadecimal one, else 0.</summary>
    public static int AdvanceAtoi(string text) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value)
        || int.TryParse(text, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out value) ? value : 0;

    /// <summary>The numbers of a text; one that can't be read is 0.</summary>
    public static List<int> SplitToIntArray(string src, char c) =>
        src.Length == 0 ? [] : [.. src.Split(c).Select(text => Cells.Int(text))];

    public static List<float> SplitToFloatArray(string src, char c) =>
        src.Length == 0 ? [] : [.. src.Split(c).Select(text => Cells.Float(text))];

    public static int HIG_WORD(int v) => v >> 16;

    public static int LOW_WORD(int v) => v & 0xFFFF;

    /// <summary>One of several heroes with the same tank.</summary>
    public static int GENERATE_TANKUUID(int tankid, int index) => tankid | index << 16;

    /// <summary>A room whose game is over stays until its scene goes, but hears nothing more.</summary>
    private static ILocalRoom? FindLocalRoom() =>
        g_PhysicRoot.Exists() && g_PhysicRoot.Get<ILocalRoom>() is { } room and Component { Enabled: true } ? room : null;

    private static string EmptyMap(int rows, int columns) =>
        string.Join('\n', Enumerable.Repeat(string.Join(',', Enumerable.Repeat('0', columns)), rows));
}

namespace Pimm.Room.Framework;

/// <summary>What <see cref="Global"/> knows of the game that runs inside the client. Begins anew with each.</summary>
internal sealed class GameServer
{
    private readonly Dictionary<SceneObject, Vector3> s_centerPosMap = [];
    private readonly List<HEntity> g_IntToHEntityMap = [];
    private uint m_games;

    public ComponentManagerImp Components { get; } = new();

    public SceneObject? PhysicRoot
    {
        get;
        set => (field, Space) = (value, value?.Space);
    }

    /// <summary>Where everything below the root is found.</summary>
    public PhysicsSpace? Space { get; private set; }

    public RoomChance Chance { get; private set; } = new(0);

    public RoomClock Clock { get; private set; } = new(0);

    public IRoomOutlet Outlet { get; private set; } = new ClientOutlet();

    public int CommanderTankMax { get; set; } = 4;

    public void Begin(SceneObject root, RoomChance chance, RoomClock clock, IRoomOutlet outlet)
    {
        (PhysicRoot, Chance, Clock, Outlet) = (root, chance, clock, outlet);
        m_games++;
        g_IntToHEntityMap.Clear();
        s_centerPosMap.Clear();
    }

    /// <summary>A handle carries its number, and the game in which it got it.</summary>
    public int NumberOf(HEntity handle)
    {
        if (handle.getMagicNum() != m_games)
        {
            g_IntToHEntityMap.Add(handle);
            handle.init((uint)g_IntToHEntityMap.Count, m_games);
        }

        return (int)handle.getIndex();
    }

    public HEntity? HandleOf(int number) => number > 0 && number <= g_IntToHEntityMap.Count ? g_IntToHEntityMap[number - 1] : null;

    public Vector3 CenterOf(SceneObject body)
    {
        if (!s_centerPosMap.TryGetValue(body, out var center))
        {
            center = body.Layer == Layers.ColPlayer && body.Get<Collider>() is { } collider ? collider.Bounds.Center - body.Position : Vector3.Zero;
            s_centerPosMap.Add(body, center);
        }

        return center;
    }
}

namespace Pimm.Engine;

/// <summary>Somebody in a <see cref="Crowd"/>. Whoever owns the crowd moves the body where the agent is pushed.</summary>
public sealed class CrowdAgent(int number, SceneObject body, float radius)
{
    public int Number { get; } = number;

    public SceneObject Body { get; } = body;

    public float Radius { get; } = radius;

    /// <summary>On the ground.</summary>
    public Vector3 Position { get; set; } = body.Position with { Y = 0 };

    /// <summary>Where it last went, of length 1.</summary>
    public Vector3 Way { get; set; } = Vector3.UnitX;
}

/// <summary>Those who walk together, and make way for each other when they come too near. Finding their ways is not for it.</summary>
public sealed class Crowd(int size = 128)
{
    private const int Rounds = 4;

    /// <summary>How much of an overlap a round takes away.</summary>
    private const float Resolve = 0.75f;

    /// <summary>Spares a root where no rounding could bring the two together.</summary>
    private const float SurelyApart = 1.001f;

    private const float SamePlace = 0.0001f;
    private const float SamePlacePush = 0.01f;

    private readonly CrowdAgent?[] _agents = new CrowdAgent?[size];
    private readonly (Vector3 Position, float Radius, int Number)[] _seen = new (Vector3, float, int)[size];
    private readonly (Vector3 Sum, int Count)[] _pushes = new (Vector3, int)[size];
    private int _end;

    /// <summary>In the order of their numbers; null where one has left.</summary>
    public ReadOnlySpan<CrowdAgent?> Agents => _agents.AsSpan(0, _end);

    /// <summary>Null when the crowd is full.</summary>
    public CrowdAgent? Add(SceneObject body, float radius = 0.25f)
    {
        var place = Array.IndexOf(_agents, null);
        if (place < 0)
        {
            return null;
        }

        _end = Math.Max(_end, place + 1);
        return _agents[place] = new CrowdAgent(place, body, radius);
    }

    public void Remove(CrowdAgent agent)
    {
        if (_agents[agent.Number] == agent)
        {
            _agents[agent.Number] = null;
        }
    }

    /// <summary>Pushes apart who overlaps.</summary>
    public void Separate()
    {
        for (var round = 0; round < Rounds && FindPushes(); round++)
        {
            foreach (var agent in Agents)
            {
                if (agent is not null && _pushes[agent.Number] is { Count: > 0 } push)
                {
                    agent.Position += push.Sum / push.Count;
                }
            }
        }
    }

    /// <returns>False when nobody overlaps any more, as most of the time.</returns>
    private bool FindPushes()
    {
        var (count, isPushed) = (0, false);
        foreach (var agent in Agents)
        {
            if (agent is null)
            {
                continue;
            }

            var (position, radius) = (agent.Position, agent.Radius);
            _pushes[agent.Number] = default;
            foreach (ref readonly var other in _seen.AsSpan(0, count))
            {
                var room = radius + other.Radius;
                if (Vector3.DistanceSquared(position, other.Position) <= room * room * SurelyApart)
                {
                    isPushed |= Push(_agents[other.Number]!, agent);
                }
            }

            _seen[count++] = (position, radius, agent.Number);
        }

        return isPushed;
    }

    private bool Push(CrowdAgent first, CrowdAgent second)
    {
        var (away, room) = (second.Position - first.Position, first.Radius + second.Radius);
        var distance = away.Length();
        if (distance >= room)
        {
            return false;
        }

        // On top of each other: each to its own side.
        var push = away / distance * ((room - distance) / 2 * Resolve);
        var isSamePlace = distance < SamePlace;
        Add(first, isSamePlace ? Aside(first) * SamePlacePush : -push);
        Add(second, isSamePlace ? -Aside(second) * SamePlacePush : push);
        return true;
    }

    private void Add(CrowdAgent agent, Vector3 push)
    {
        ref var all = ref _pushes[agent.Number];
        all = (all.Sum + push, all.Count + 1);
    }

    private static Vector3 Aside(CrowdAgent agent) => new(agent.Way.Z, 0, -agent.Way.X);
}

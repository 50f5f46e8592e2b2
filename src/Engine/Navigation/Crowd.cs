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
    private readonly (Vector3 Position, float Radius)[] _circles = new (Vector3, float)[size];
    private readonly Vector3[] _pushes = new Vector3[size];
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
        for (var round = 0; round < Rounds && DoAnyMeet(); round++)
        {
            var isPushed = false;
            for (var i = 0; i < _end; i++)
            {
                _pushes[i] = _agents[i] is { } agent ? PushOn(agent) : Vector3.Zero;
                isPushed |= _pushes[i] != Vector3.Zero;
            }

            if (!isPushed)
            {
                // Nobody overlaps any more, as most of the time.
                return;
            }

            for (var i = 0; i < _end; i++)
            {
                _agents[i]?.Position += _pushes[i];
            }
        }
    }

    /// <summary>Mostly nobody does, which is quickly found out.</summary>
    private bool DoAnyMeet()
    {
        var count = 0;
        foreach (var agent in Agents)
        {
            if (agent is null)
            {
                continue;
            }

            var (position, radius) = (agent.Position, agent.Radius);
            foreach (var (other, otherRadius) in _circles.AsSpan(0, count))
            {
                var room = radius + otherRadius;
                if (Vector3.DistanceSquared(position, other) <= room * room * SurelyApart)
                {
                    return true;
                }
            }

            _circles[count++] = (position, radius);
        }

        return false;
    }

    private Vector3 PushOn(CrowdAgent agent)
    {
        var (sum, count) = (Vector3.Zero, 0);
        foreach (var other in Agents)
        {
            if (other is null || other == agent)
            {
                continue;
            }

            var (away, room) = (agent.Position - other.Position, agent.Radius + other.Radius);
            if (away.LengthSquared() > room * room * SurelyApart)
            {
                continue;
            }

            var distance = away.Length();
            if (distance >= room)
            {
                continue;
            }

            if (distance < SamePlace)
            {
                // On top of each other: each to its own side.
                var aside = new Vector3(agent.Way.Z, 0, -agent.Way.X);
                sum += (agent.Number > other.Number ? -aside : aside) * SamePlacePush;
            }
            else
            {
                sum += away / distance * ((room - distance) / 2 * Resolve);
            }

            count++;
        }

        return count > 0 ? sum / count : sum;
    }
}

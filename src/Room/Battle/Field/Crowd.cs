namespace Pimm.Room.Battle.Field;

/// <summary>Somebody in a <see cref="Crowd"/>, and the body that goes where it is pushed.</summary>
internal sealed class CrowdAgent(SceneObject body, int index)
{
    public SceneObject Body { get; } = body;

    public int Index { get; } = index;

    public Vector3 Position { get; set; } = body.Position with { Y = 0 };

    /// <summary>Where it last wanted to go.</summary>
    public Vector3 Way { get; set; } = Vector3.UnitX;
}

/// <summary>Keeps those apart who have come too near to each other.</summary>
internal sealed class Crowd
{
    public const int MAX_AGENTS = 128;

    private const float Radius = 0.25f;
    private const int Rounds = 4;

    /// <summary>How much of an overlap a round takes away.</summary>
    private const float Resolve = 0.75f;

    private const float SamePlace = 0.0001f;
    private const float SamePlacePush = 0.01f;

    private readonly CrowdAgent?[] m_agents = new CrowdAgent?[MAX_AGENTS];
    private readonly Vector3[] m_pushes = new Vector3[MAX_AGENTS];
    private int m_end;

    public ReadOnlySpan<CrowdAgent?> Agents => m_agents.AsSpan(0, m_end);

    /// <summary>Null when the crowd is full.</summary>
    public CrowdAgent? Add(SceneObject body)
    {
        var place = Array.IndexOf(m_agents, null);
        if (place < 0)
        {
            return null;
        }

        m_end = Math.Max(m_end, place + 1);
        return m_agents[place] = new CrowdAgent(body, place);
    }

    public void Remove(CrowdAgent agent)
    {
        if (m_agents[agent.Index] == agent)
        {
            m_agents[agent.Index] = null;
        }
    }

    public void Separate()
    {
        for (var round = 0; round < Rounds; round++)
        {
            for (var i = 0; i < m_end; i++)
            {
                m_pushes[i] = m_agents[i] is { } agent ? PushOn(agent) : Vector3.Zero;
            }

            for (var i = 0; i < m_end; i++)
            {
                m_agents[i]?.Position += m_pushes[i];
            }
        }
    }

    private Vector3 PushOn(CrowdAgent agent)
    {
        var (sum, count) = (Vector3.Zero, 0);
        for (var i = 0; i < m_end; i++)
        {
            if (m_agents[i] is not { } other || other == agent)
            {
                continue;
            }

            var away = agent.Position - other.Position;
            var distance = away.Length();
            if (distance > 2 * Radius)
            {
                continue;
            }

            if (distance < SamePlace)
            {
                // On top of each other: each to its own side.
                var aside = new Vector3(agent.Way.Z, 0, -agent.Way.X);
                sum += (agent.Index > other.Index ? -aside : aside) * SamePlacePush;
            }
            else
            {
                sum += away / distance * ((2 * Radius - distance) / 2 * Resolve);
            }

            count++;
        }

        return count > 0 ? sum / count : sum;
    }
}

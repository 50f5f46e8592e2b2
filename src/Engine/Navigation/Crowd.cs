namespace Pimm.Engine;

/// <summary>A table of those who walk together. It only keeps them; whoever owns it moves them.</summary>
public sealed class Crowd(int size = 128)
{
    private readonly CrowdAgent?[] _agents = new CrowdAgent?[size];

    /// <summary>The agents in order of their numbers.</summary>
    public IEnumerable<CrowdAgent> Agents => _agents.OfType<CrowdAgent>();

    public CrowdAgent? this[int number] => number >= 0 && number < _agents.Length ? _agents[number] : null;

    /// <summary>Gives the agent's number, or -1 when the crowd is full.</summary>
    public int Add(Vector3 position, float radius = 0.25f, float height = 2)
    {
        var number = Array.IndexOf(_agents, null);
        if (number >= 0)
        {
            _agents[number] = new CrowdAgent(number) { Position = position, Radius = radius, Height = height };
        }

        return number;
    }

    public void Remove(int number)
    {
        if (number >= 0 && number < _agents.Length)
        {
            _agents[number] = null;
        }
    }
}

public sealed class CrowdAgent(int number)
{
    public int Number { get; } = number;

    public Vector3 Position { get; set; }

    public Vector3 Velocity { get; set; }

    public float Radius { get; init; }

    public float Height { get; init; }

    public bool Walks { get; set; }
}

namespace Pimm.Room.Framework;

/// <summary>All chance of a battle. The same seed gives the same battle, so nothing in the room asks for other random numbers.</summary>
public sealed class RoomChance(int seed)
{
    private readonly Random m_random = new(seed);

    public int Seed => seed;

    /// <summary>An integer below the upper end; the lower end when there is nothing between them.</summary>
    public int Range(int from, int below) => below <= from ? from : m_random.Next(from, below);

    /// <summary>A real number from the lower end on, below the upper one.</summary>
    public float Range(float from, float below) => from + (below - from) * m_random.NextSingle();
}

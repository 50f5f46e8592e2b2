using Pimm.Game.Base;

namespace Pimm.Game.Screens.Advance;

/// <summary>Creatures by how far they have risen, highest first. The last digit of a creature's block says it. Who is gone comes before all others.</summary>
public sealed class ComparePimmInfoInfo : IComparer<ActorAI?>
{
    public int Compare(ActorAI? x, ActorAI? y) => KeyOf(x).CompareTo(KeyOf(y));

    private static (bool IsThere, int Rank, int Block) KeyOf(ActorAI? creature) =>
        creature.Exists() ? (true, -(creature.m_BlockId % 10), creature.m_BlockId) : default;
}

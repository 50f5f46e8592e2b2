namespace Pimm.Room.Tests.Hunt;

/// <summary>
/// Heroes, rules and players meet in more ways than anybody thinks of beforehand. So battles of all kinds are drawn and fought, and looked at
/// for what is true in all of them.
/// </summary>
public sealed class HuntTests : BattleTest
{
    /// <summary>
    /// One battle in sixty had a tank that stood still before a wall, or as nobody was to be seen.
    /// These did. In the last one a dash ended in the bricks before a pond.
    /// </summary>
    private static readonly int[] OfTanksThatStood = [383, 842, 1757, 2199, 761755];

    /// <summary>
    /// Each seed is a battle. They are the same ones each time, so that nobody's change fails by chance;
    /// PIMM_BATTLES=2000-2999 fights others.
    /// </summary>
    private static IEnumerable<int> Seeds => Environment.GetEnvironmentVariable("PIMM_BATTLES")?.Split('-') is [var first, var last]
        ? Enumerable.Range(int.Parse(first), int.Parse(last) - int.Parse(first) + 1)
        : Enumerable.Range(0, 45).Concat(OfTanksThatStood);

    /// <summary>PIMM_GROWN=1 draws players who have played for months.</summary>
    private static bool IsGrown => Environment.GetEnvironmentVariable("PIMM_GROWN") == "1";

    [Fact]
    public void Whatever_meets_in_a_battle_some_things_are_always_true()
    {
        var faults = new List<string>();
        foreach (var seed in Seeds)
        {
            var battle = Fight(seed);
            faults.AddRange(battle.Faults.Concat(Faults).Select(fault => $"Seed {seed}, {battle.Kind.Rule}: {fault}"));
            Faults.Clear();
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void The_same_players_with_the_same_luck_fight_the_same_battle()
    {
        // So that each has another kind.
        const int Step = 11;
        foreach (var seed in Seeds.Where(seed => seed % Step == 0))
        {
            Assert.Equal((seed, Fight(seed).Course), (seed, Fight(seed).Course));
        }
    }

    private DrawnBattle Fight(int seed)
    {
        OpenField();
        var battle = new DrawnBattle(seed, IsGrown);
        battle.Fight(Host);
        return battle;
    }
}

namespace Pimm.Benchmarks.Habits;

/// <summary>Beats the bosses of the world map again.</summary>
internal sealed class OldBosses(PlayedGame game, Campaign campaign) : Habit(game, "fights")
{
    protected override void Do() => campaign.FightBosses();
}

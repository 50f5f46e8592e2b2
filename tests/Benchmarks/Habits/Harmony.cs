using Pimm.Game.Player;

namespace Pimm.Benchmarks.Habits;

/// <summary>Puts heroes into harmony with the five best ones.</summary>
internal sealed class Harmony(PlayedGame game) : Habit(game, "harmony", Door)
{
    private const int Door = 24, Lenders = 5;

    protected override void Do()
    {
        var others = new Queue<TankItemInfo>(PlayedGame.Heroes.GetOwnedHeroes().Where(static hero => !hero.mIsResonate)
            .OrderByDescending(static hero => hero.iHealthLv).Skip(Lenders).OrderByDescending(PlayedGame.ValueOf));
        foreach (var (place, _) in PlayedGame.Profile.mTankResonateList.Index().Where(static slot => slot.Item is { iTankUUID: 0, iLeftTime: 0 }).ToList())
        {
            if (others.TryDequeue(out var hero))
            {
                Game.Ask(PlayedGame.SecondsForStep, () => PlayedGame.Heroes.SendHeroResonate(enResonate.enResonate_UP, hero.mTankUUID, place));
            }
        }
    }
}

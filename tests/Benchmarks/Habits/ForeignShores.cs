using Pimm.Game.Config;
using Pimm.Shared.Tables;

namespace Pimm.Benchmarks.Habits;

/// <summary>Fights in the foreign lands, where only some peoples may go, until a battle is lost.</summary>
internal sealed class ForeignShores(PlayedGame game, Battlefield field) : Habit(game, "foreign shores", Door)
{
    private const int Door = 18, FightsOfDay = 3, Heroes = 5;

    /// <summary>The number before the first level of each land, and the line-up that goes there.</summary>
    private static readonly (int Before, enSaveCommanderType LineUp)[] Lands =
        [(3000, enSaveCommanderType.enSaveCommanderType_baseCircleArray), (4000, enSaveCommanderType.enSaveCommanderType_ExoticBoss_B)];

    protected override void Do()
    {
        foreach (var (place, land) in Lands.Index())
        {
            for (var fights = 0; fights < FightsOfDay; fights++)
            {
                var next = 1 + (PlayedGame.Profile.mExoticList.ElementAtOrDefault(place)?.iExoticNodeID ?? land.Before);
                if (PVEFactory.GetInstance().PvELevelItem(next) is not { } level || level.mOpenLevel > PlayedGame.Profile.mPlayerLevel)
                {
                    break;
                }

                var peoples = Cells.Ints(level.mFightRace);
                var team = PlayedGame.Heroes.GetOwnedHeroes().Where(hero => peoples.Contains(TankFactory.GetInstance().GetTankItem(hero.mTankID)!.mRaceType))
                    .OrderByDescending(PlayedGame.ValueOf).DistinctBy(static hero => hero.mTankID).Take(Heroes).ToList();
                if (team.Sum(PlayedGame.ValueOf) < level.mLevelFightValue * 0.9 || !field.Fight(next, land.LineUp, team))
                {
                    break;
                }
            }
        }
    }
}

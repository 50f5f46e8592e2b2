using System.Numerics;
using System.Text.Json;
using Pimm.Core.Bundles;
using Pimm.Room.Ai;
using Pimm.Room.Framework;
using Pimm.Room.Team;
using Pimm.Shared.Tables;

namespace Pimm.Benchmarks.Tournaments;

/// <summary>
/// Battles of three tanks against three. In every second one the tanks of side 1 think like those of players, who don't drive either;
/// both kinds should win as often.
/// </summary>
internal static class TeamArena
{
    private const int Tanks = 6, Level = 20;
    private const float Together = 6;
    private const int FramesBetweenLooks = 10;

    public static void Run(string content, int first, int count)
    {
        using var host = OwnContent.Open(content);
        var heroes = BundleTables.Now.Rows<TankItem>().Values.Where(row => row.mIsHero == 1).ToArray();
        for (var seed = first; seed < first + count; seed++)
        {
            var random = new Random(seed / 2);
            var drawn = heroes.OrderBy(_ => random.Next()).Take(Tanks).Select(hero => new TrialHero(hero.mID, Level: Level)).ToArray();
            Console.WriteLine(JsonSerializer.Serialize(Fight(host, drawn, seed)));
        }
    }

    public static void Write(IReadOnlyCollection<TeamOutcome> outcomes)
    {
        foreach (var kind in outcomes.GroupBy(outcome => outcome.HasPlayers).OrderBy(kind => kind.Key))
        {
            Console.WriteLine(
                $"{(kind.Key ? "players against neighbours" : "neighbours among themselves")}: "
                + $"{kind.Count(battle => battle.Blue > battle.Red)} to {kind.Count(battle => battle.Blue < battle.Red)}, "
                + $"{kind.Count(battle => battle.Blue == battle.Red)} draws, {kind.Average(battle => battle.Seconds):0} s, "
                + $"{kind.Average(battle => battle.Blue):0.0} to {kind.Average(battle => battle.Red):0.0} fruits, "
                + $"{kind.Average(battle => battle.Kills):0.0} kills, {kind.Average(battle => battle.Together):P0} together");
        }
    }

    private static TeamOutcome Fight(Host host, TrialHero[] heroes, int seed)
    {
        Scenes.Load("Physic");
        host.Frame();
        var game = (TeamTankGame)TrialBattle.Start(RoomGameRule.enRoomGameRule_Team, heroes, seed, new RoomClock(0), isHeard: false)!;
        var hasPlayers = seed % 2 == 1;
        var (begin, looks, near, kills, isReady) = (Global.TimeNowMS(), 0, 0, 0, !hasPlayers);
        while (!game.m_bFinish)
        {
            host.Frames(FramesBetweenLooks);
            var minds = World.FindAll<TankAI>();
            if (!isReady && minds.Count == Tanks)
            {
                isReady = true;
                minds.FindAll(mind => SideOf(Global.getEntityFromHandle(mind.m_hEntity)!) == 1).ForEach(mind => mind.UseTree("TeamPlay"));
            }

            var tanks = minds.Select(mind => Global.getEntityFromHandle(mind.m_hEntity)).OfType<IEntity>().ToList();
            kills = Math.Max(kills, tanks.Sum(tank => tank.getProperty(EntityPropDef.PROP_ENTITY_KILLCOUNT, 0)));
            var alive = tanks.FindAll(tank => tank.getProperty(EntityPropDef.PROP_ENTITY_HP, 0) > 0);
            looks += alive.Count;
            near += alive.Count(tank => alive.Exists(other =>
                other != tank && SideOf(other) == SideOf(tank) && Vector3.Distance(other.BodyPosition(), tank.BodyPosition()) < Together));
        }

        return new TeamOutcome(
            hasPlayers, game.getTeamScore(0), game.getTeamScore(1), (Global.TimeNowMS() - begin) / 1000.0, kills, near / (double)Math.Max(looks, 1));
    }

    private static int SideOf(IEntity tank) => tank.getProperty(EntityPropDef.PROP_ENTITY_SIDE, -1);
}

/// <param name="HasPlayers">On side 1.</param>
/// <param name="Together">The part of its time that a tank has spent near a friend.</param>
internal sealed record TeamOutcome(bool HasPlayers, int Red, int Blue, double Seconds, int Kills, double Together);

using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>Whom the arena proposes: some weaker, some stronger, and others each time.</summary>
internal static class Opponents
{
    /// <summary>Neighbours are chosen among so many who come nearest.</summary>
    private const int Choice = 12;

    /// <summary>How many may be players of this server, and how many points more or less they may have.</summary>
    private const int MostPlayers = 2, Distance = 150;

    /// <summary>What they have more than the player, as it is at the end of a season.</summary>
    private static readonly int[] Steps = [-120, -60, 0, 40, 80];

    /// <summary>A neighbour who is about as good.</summary>
    public static Account? VisitorFor(Services services, Account player) =>
        Near([.. services.NeighbourScores.All(Scores.Points, Period.Forever)], player.Segment.iValiantPoint)
            .Shuffle().Take(1).Select(services.Neighbours.Make).FirstOrDefault();

    /// <summary>The best hero of an account's line-up: who fights for it where one does, unless it has chosen another; null without a line-up.</summary>
    public static TankInfo? BestHeroOf(Services services, Account account) => OpenRooms.HeroesOf(account).MaxBy(hero => ValueOf(services, account, hero));

    /// <summary>What the best hero of an account's line-up is worth.</summary>
    public static int BestOf(Services services, Account account) => BestHeroOf(services, account) is { } best ? ValueOf(services, account, best) : 0;

    /// <summary>What one of an account's heroes is worth.</summary>
    public static int ValueOf(Services services, Account account, TankInfo hero) =>
        FightValue.Of(services.Tables, account.Assets, account.Assets.szTankList.IndexOf(hero));

    /// <summary>What the line-up of a neighbour is worth whose heroes are worth so much each.</summary>
    public static int WorthOfFive(double hero) => (int)(Neighbours.Positions.Length * hero);

    /// <summary>
    /// A neighbour who is a match for a player, to fight beside or against him for fun. Against beginners he takes weaker heroes than he
    /// defends himself with.
    /// </summary>
    /// <param name="worth">That of the line-up.</param>
    /// <param name="others">Who is there already.</param>
    public static Account MatchFor(Services services, int worth, List<string> others)
    {
        var number = Near([.. services.NeighbourScores.All(Scores.Points, Period.Forever)], services.Neighbours.PointsFor(worth))
            .Where(number => !others.Contains(Neighbours.IdOf(number))).Shuffle().First();
        return services.Neighbours.MakeMatch(number, worth);
    }

    /// <summary>A certain neighbour, with a line-up of this worth.</summary>
    public static Account Match(Services services, int worth, string neighbour) =>
        services.Neighbours.MakeEqual(services.Neighbours.NumberOf(neighbour), worth);

    public static List<Account> For(Services services, Account player)
    {
        var points = player.Segment.iValiantPoint;
        var all = services.NeighbourScores.All(Scores.Points, Period.Forever).ToArray();
        var chosen = new List<int>();
        var day = services.DayOf(services.Now).Day;
        foreach (var wanted in Steps.Select(step =>
            SeasonRules.PointsOn(services.Tables, day, Math.Max(SeasonRules.PointsAtEnd(services.Tables, points, day) + step, SeasonRules.FirstPoints))))
        {
            chosen.AddRange(Near(all, wanted).Except(chosen).Shuffle().Take(1));
        }

        var opponents = chosen.ConvertAll(services.Neighbours.Make);
        var players = services.Standings.Near(Scores.Defenders, points, Distance, MostPlayers + 1)
            .Where(other => other.Id != player.Id)
            .Take(MostPlayers)
            .Select(other => services.Accounts.Find(other.Id))
            .OfType<Account>();
        foreach (var other in players)
        {
            var nearest = opponents.Where(opponent => services.Neighbours.Has(opponent.Id))
                .MinBy(opponent => Math.Abs(opponent.Segment.iValiantPoint - other.Segment.iValiantPoint));
            if (nearest is not null)
            {
                opponents.Remove(nearest);
            }

            opponents.Add(other);
        }

        return [.. opponents.OrderBy(opponent => opponent.Segment.iValiantPoint)];
    }

    /// <summary>They are in order, so the nearest stand side by side.</summary>
    private static IEnumerable<int> Near((int Number, int Value)[] all, int points)
    {
        var first = Math.Clamp(Array.FindIndex(all, entry => entry.Value <= points) - Choice / 2, 0, Math.Max(all.Length - Choice, 0));
        return all.Skip(first).Take(Choice).Select(entry => entry.Number);
    }
}

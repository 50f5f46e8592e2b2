using System.Text.Json;
using Pimm.Core.Bundles;
using Pimm.LocalServer;
using Pimm.Packer;
using Pimm.Room.Battle;
using Pimm.Room.Framework;
using Pimm.Room.Team;
using Pimm.Shared.Tables;

namespace Pimm.Benchmarks.Tournaments;

/// <summary>Robots play cards against each other, five heroes that chance draws and three helpers that both sides have.</summary>
internal static class CardArena
{
    private const int Heroes = 5, Helpers = 3;

    /// <param name="isLesson">Side 1 is a player who lets his cards fly out by themselves, and the robot gives way as in the lesson.</param>
    public static void Run(string content, int first, int count, bool isLesson)
    {
        using var host = OwnContent.Open(content);
        var heroes = BundleTables.Now.Rows<TankItem>().Values.Where(row => row.mIsHero == 1).Select(row => row.mID).ToArray();
        for (var seed = first; seed < first + count; seed++)
        {
            Console.WriteLine(JsonSerializer.Serialize(Fight(host, heroes, seed, isLesson)));
        }
    }

    public static void Write(IReadOnlyCollection<CardOutcome> outcomes)
    {
        var seconds = outcomes.Select(outcome => outcome.Seconds).Order().ToArray();
        Console.WriteLine(
            $"red won {outcomes.Count(one => one.Winner == 0)}, blue {outcomes.Count(one => one.Winner == 1)}, nobody {outcomes.Count(one => one.Winner < 0)}; "
            + $"{outcomes.Average(one => one.Seconds is >= 60 and <= 180 ? 1.0 : 0):0 %} take 60 to 180 s, "
            + $"{seconds[seconds.Length / 2]:0} in the middle, {seconds[^1]:0} at most; "
            + $"{outcomes.Average(one => one.Plays.Sum(side => side.Values.Sum()) / 2.0):0} cards a side, "
            + $"{outcomes.Max(one => one.Tanks)} tanks at most, {outcomes.Average(one => one.Tanks):0} on average");
        var tables = GameTables.FromCsv(Repository.Find()!.FullPath("content/tables"), Console.WriteLine);
        var cards =
            from outcome in outcomes
            from side in new[] { 0, 1 }
            from card in outcome.Plays[side]
            group (Won: outcome.Winner == side, Times: card.Value) by card.Key into battles
            orderby battles.Average(battle => battle.Won ? 1.0 : 0) descending
            select (
                Card: tables.Find<TankItem>(battles.Key)!,
                Battles: battles.Count(),
                Wins: battles.Average(battle => battle.Won ? 1.0 : 0),
                Times: battles.Average(battle => battle.Times));
        Console.WriteLine("card               cost  battles  times  wins");
        foreach (var (card, battles, wins, times) in cards)
        {
            Console.WriteLine(
                $"{card.mID,3} {card.mName,-16}{card.mEnergyPoint,3}{battles,9}{times,7:0.0}{wins,6:0 %}{(wins is < 0.35 or > 0.65 ? "  !" : "")}");
        }
    }

    private static CardOutcome Fight(Host host, int[] heroes, int seed, bool isLesson)
    {
        Scenes.Load("Physic");
        host.Frame();
        var random = new Random(seed);
        var helpers = CardDecks.Helpers.OrderBy(_ => random.Next()).Take(Helpers).ToArray();
        var game = TrialBattle.StartCards(Deck(), Deck(), seed, new RoomClock(0), hasPlayer: isLesson, isLesson)!;
        if (isLesson)
        {
            game.SetPlayerAutoFight(true);
        }

        var hands = new[] { 0, 1 }.Select(side => game.GetUsableCommandCard(game.getPlayerEntityBySide(side)!.getHandle(), [])!).ToArray();
        var last = Array.ConvertAll(hands, LastOf);
        var plays = new Dictionary<int, int>[] { [], [] };
        var (begin, most) = (Global.TimeNowMS(), 0);
        while (!game.m_bFinish)
        {
            host.Frame();
            foreach (var (side, hand) in hands.Index())
            {
                // A played card goes to the end.
                if (LastOf(hand) is var card && card != last[side])
                {
                    last[side] = card;
                    plays[side][card] = plays[side].GetValueOrDefault(card) + 1;
                    most = Math.Max(most, World.FindAll<Actor>().Count(IsFightingTank));
                }
            }
        }

        return new CardOutcome(
            game.getTeamScore(0).CompareTo(game.getTeamScore(1)) switch { > 0 => 0, < 0 => 1, _ => -1 },
            (Global.TimeNowMS() - begin) / 1000.0,
            plays,
            most);

        TrialHero[] Deck() =>
        [
            .. heroes.OrderBy(_ => random.Next()).Take(Heroes).Concat(helpers)
                .Select(card => new CardDecks(BundleTables.Now).ForEverybody(new TankInfo { iTankID = card }))
                .Select(card => new TrialHero(card.iTankID, card.iQuality, card.iLevel)),
        ];
    }

    private static int LastOf(stCommanderObj hand) => hand.m_lstCommmanderTank[^1].iTankID;

    private static bool IsFightingTank(Actor tank) =>
        tank.getProperty(EntityPropDef.PROP_ENTITY_ISHERO, 0) == 1
        && tank.getProperty(EntityPropDef.PROP_ENTITY_BASEUUID, 0) != 0 && tank.getProperty(EntityPropDef.PROP_ENTITY_HP, 0) > 0;
}

/// <param name="Winner">The side that has won, or -1.</param>
/// <param name="Plays">How often each side has played which card.</param>
/// <param name="Tanks">The most heroes that were on the field at once.</param>
internal sealed record CardOutcome(int Winner, double Seconds, Dictionary<int, int>[] Plays, int Tanks);

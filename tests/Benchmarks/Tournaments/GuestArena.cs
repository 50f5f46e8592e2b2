using System.Text.Json;
using Pimm.LocalServer.Tests;
using Pimm.Shared.Rules;
using Rows = Pimm.Shared.Tables;

namespace Pimm.Benchmarks.Tournaments;

/// <summary>
/// Players who open a room, send the hero that it proposes, and fight for themselves among the neighbours whom the server chooses, or
/// with their line-up against one of them. They steer nothing, and should come first about as often as anybody else.
/// </summary>
internal static class GuestArena
{
    private const int LineUp = 5;

    private static readonly RoomGameRule[] Rules =
    [
        RoomGameRule.enRoomGameRule_Misc, RoomGameRule.enRoomGameRule_StarFight, RoomGameRule.enRoomGameRule_Survive, RoomGameRule.enRoomGameRule_Commander,
    ];
    private static readonly int[] Levels = [5, 10, 20];

    /// <summary>Each rule at each level.</summary>
    public static int Kinds => Rules.Length * Levels.Length;

    public static async Task Run(int first, int count)
    {
        await using var server = new TestServer(options: options => options with { StartBattle = BattleServant.Start });
        var tables = server.Options.Tables;
        var maps = Rules.ToDictionary(rule => rule, rule => tables.Rows<Rows.SceneItem>().Values
            .Where(map => map.mIsBan != 1 && map.mRule == (int)rule && BattleKinds.Of(rule, map.mID) is { Map: 0 }).Select(map => map.mID).ToArray());
        var players = new List<(int Seed, string Account, string Token)>();
        await server.Restart(accounts =>
        {
            for (var seed = first; seed < first + count; seed++)
            {
                var account = accounts.Create(out var token);
                players.Add((seed, account.Id, token));
                accounts.Change(account.Id, own => Raise(own.Assets.szTankList, LevelOf(seed), new Random(seed)));
            }
        });
        foreach (var (seed, account, token) in players)
        {
            var rule = Rules[seed % Rules.Length];
            using var player = server.Connect();
            player.Login(account, token);
            player.Rename("Ada");
            var (hero, place) = Fight(player, rule, maps[rule][seed / Kinds % maps[rule].Length]);
            Console.WriteLine(JsonSerializer.Serialize(new GuestOutcome((int)rule, LevelOf(seed), hero, place)));

            // By then others are about as good as the next one.
            server.Time.Ahead += TimeSpan.FromDays(1);
        }

        BattleServant.Dismiss();
    }

    public static void Write(IReadOnlyCollection<GuestOutcome> outcomes)
    {
        foreach (var kind in outcomes.GroupBy(outcome => (outcome.Rule, outcome.Level)).OrderBy(kind => kind.Key))
        {
            Console.WriteLine(
                $"{$"{(RoomGameRule)kind.Key.Rule}"["enRoomGameRule_".Length..],-10} heroes of level {kind.Key.Level,2}: "
                + $"first {kind.Average(battle => battle.Place == 1 ? 100.0 : 0):0} of 100 times, "
                + $"{kind.Average(battle => battle.Place):0.0} on average in {kind.Count()} battles");
        }

        Console.WriteLine($"By hero: {string.Join(", ", outcomes.GroupBy(outcome => outcome.Hero).OrderBy(hero => hero.Key)
            .Select(hero => $"{hero.Key}: {hero.Average(battle => battle.Place == 1 ? 100.0 : 0):0} ({hero.Count()})"))}");
    }

    private static int LevelOf(int seed) => Levels[seed / Rules.Length % Levels.Length];

    /// <summary>On the lowest level, all have the heroes that the first minutes give; later on, chance has given each others.</summary>
    private static void Raise(List<TankInfo> heroes, int level, Random random)
    {
        var owned = level == Levels[0] ? StageArena.Newcomers[^1] : [.. heroes.Select(hero => hero.iTankID).OrderBy(_ => random.Next()).Take(LineUp)];
        foreach (var hero in heroes)
        {
            hero.bisLock = !owned.Contains(hero.iTankID);
            hero.iLevel = hero.iHealthLv = hero.iCommonAttackLv = hero.iSuperSkillLv = level;
        }
    }

    /// <returns>Whom the room has proposed, and his place.</returns>
    private static (int Hero, int Place) Fight(TestClient player, RoomGameRule rule, int map)
    {
        player.Send(new() { iCmd = GAMECMD.CMD_CREATE_ROOM, createRoom = new() { iRule = rule, iMap = map, iRoomType = RoomType.RoomType_PlayerRoom } });
        var hero = player.Hear(heard => heard.scCreateRoom).ownerData!.iTankID;
        player.Send(new() { iCmd = GAMECMD.CMD_ROOM_START, startRoom = new() });
        player.Hear(heard => heard.scFastJoinGame);
        player.Send(new() { iCmd = GAMECMD.CMD_SCENE_LOADFINISH });
        player.Send(new() { iCmd = GAMECMD.CMD_TANK_GAMECTRL, csTankGamectrl = new() { bAutoUseBigSkill = true } });
        var result = player.Hear(heard => heard.scGameResult).result!;

        // In a duel both have the first place.
        return (hero, rule == RoomGameRule.enRoomGameRule_Commander && result.iGameResult != enGameResule.enGameResule_Win ? 2 : result.iRank);
    }
}

/// <param name="Place">1 for who has won.</param>
internal sealed record GuestOutcome(int Rule, int Level, int Hero, int Place);

using BenchmarkDotNet.Running;
using System.Globalization;
using Pimm.Benchmarks;
using Pimm.Benchmarks.Duo;
using Pimm.Benchmarks.Pictures;
using Pimm.Benchmarks.Tournaments;
using Pimm.Engine.Desktop;
using Pimm.Packer;

// What needs a crowd, a process or a clock of its own has a name here; all else is a benchmark class.
switch (args)
{
    case ["clans"]:
        await ClanCosts.Run();
        break;

    case ["championships", ..]:
        await Championships.Run(
            int.Parse(args.ElementAtOrDefault(1) ?? "20", CultureInfo.InvariantCulture),
            int.Parse(args.ElementAtOrDefault(2) ?? "1", CultureInfo.InvariantCulture));
        break;

    case ["clan-screens"]:
        ClanScreens.Run();
        break;

    case ["server"]:
        await ServerLoad.Run();
        break;

    case ["battle"]:
        BattleSpeed.Run();
        break;

    case ["fight"]:
        FightCosts.Run();
        break;

    case ["battles", ..]:
        BattleMemory.Run(int.Parse(args.ElementAtOrDefault(1) ?? "100", CultureInfo.InvariantCulture));
        break;

    case ["rooms"]:
        await RoomBattles.Run();
        break;

    case ["hosts"]:
        await HostedBattles.Run();
        break;

    case ["lists"]:
        await ArenaLists.Run();
        break;

    case ["frames", var program]:
        LongFrames.Run(program);
        break;

    case ["memory", var program, ..]:
        PlayedMemory.Run(program, int.Parse(args.ElementAtOrDefault(2) ?? "30", CultureInfo.InvariantCulture));
        break;

    case ["hour", ..]:
        FirstHour.Run(
            int.Parse(args.ElementAtOrDefault(1) ?? "0", CultureInfo.InvariantCulture),
            !args.Contains("tokenless"),
            args.Contains("gaps"),
            args.Skip(2).FirstOrDefault(static word => word is not ("tokenless" or "gaps")));
        break;

    case ["servant", var port]:
        BattleServant.Serve(int.Parse(port, CultureInfo.InvariantCulture));
        break;

    case ["mix"]:
        BattleMix.Run();
        break;

    case ["music"]:
        PackedPieces.Run();
        break;

    case ["pictures", ..]:
        PictureCosts.Run(
            (args.ElementAtOrDefault(1) ?? "Battle,island,clouds,TeamToPrepare").Split(','),
            [.. (args.ElementAtOrDefault(2) ?? "low").Split(',').Select(quality => Enum.Parse<Quality>(quality, ignoreCase: true))],
            int.Parse(args.ElementAtOrDefault(3) ?? "60", CultureInfo.InvariantCulture));
        break;

    case ["rest", var situation]:
        PictureCosts.Rest(situation, seconds: 5);
        break;

    case ["restless", ..]:
        Restless.Run(
            int.Parse(args.ElementAtOrDefault(1) ?? "10000", CultureInfo.InvariantCulture),
            int.Parse(args.ElementAtOrDefault(2) ?? "1", CultureInfo.InvariantCulture),
            args.ElementAtOrDefault(3) switch
            {
                "day" => RankStatPeriod.enRankStatPeriod_Day,
                "week" => RankStatPeriod.enRankStatPeriod_week,
                "month" => RankStatPeriod.enRankStatPeriod_month,
                _ => null,
            });
        break;

    case ["duo", "player", var folder, var server, var seed]:
        TwoFriends.Play(folder, server, int.Parse(seed, CultureInfo.InvariantCulture));
        break;

    case ["duo", ..]:
        TwoFriends.Run(
            int.Parse(args.ElementAtOrDefault(1) ?? "600", CultureInfo.InvariantCulture),
            int.Parse(args.ElementAtOrDefault(2) ?? "1", CultureInfo.InvariantCulture));
        break;

    case ["half-year", ..]:
        await HalfYear.Run(int.Parse(args.ElementAtOrDefault(1) ?? "183", CultureInfo.InvariantCulture));
        break;

    case ["rich", var folder]:
        RichPlayer.Create(folder);
        break;

    case ["grown", var folder]:
        RichPlayer.Grow(folder);
        break;

    case ["screens", ..]:
        ScreenTour.Run(args.Contains("pictures"), args.Contains("quick"), [.. args.Skip(1).Except(["pictures", "quick"])]);
        break;

    case ["long", ..]:
        LongPlay.Run(int.Parse(args.ElementAtOrDefault(1) ?? "60", CultureInfo.InvariantCulture));
        break;

    case ["tables"]:
        TableStart.Run();
        break;

    case ["tables", var way, var content]:
        TableStart.Load(way, content);
        break;

    case ["tournament", "watch", var seed]:
        Arena.Watch(Repository.Find()!.Packed, int.Parse(seed, CultureInfo.InvariantCulture));
        break;

    case ["tournament", "watch", var seed, var rule]:
        FriendsArena.Run(
            Repository.Find()!.Packed,
            int.Parse(seed, CultureInfo.InvariantCulture),
            1,
            int.Parse(rule, CultureInfo.InvariantCulture),
            level: null,
            isWatched: true);
        break;

    case ["tournament", "tune", ..]:
        Tournament.TuneStages(int.Parse(args.ElementAtOrDefault(2) ?? "12000", CultureInfo.InvariantCulture), [.. args.Skip(3)]);
        break;

    case ["tournament", "stages", ..]:
        Tournament.RunStages(int.Parse(args.ElementAtOrDefault(2) ?? "4000", CultureInfo.InvariantCulture), [.. args.Skip(3)]);
        break;

    case ["tournament", "runes", ..]:
        Tournament.RunStrengthened(int.Parse(args.ElementAtOrDefault(2) ?? "4000", CultureInfo.InvariantCulture));
        break;

    case ["tournament", "teams", ..]:
        Tournament.RunTeams(int.Parse(args.ElementAtOrDefault(2) ?? "400", CultureInfo.InvariantCulture));
        break;

    case ["tournament", "friends", ..]:
        Tournament.RunFriends(int.Parse(args.ElementAtOrDefault(2) ?? "200", CultureInfo.InvariantCulture), [.. args.Skip(3)]);
        break;

    case ["tournament", "guests", ..]:
        Tournament.RunGuests(int.Parse(args.ElementAtOrDefault(2) ?? "200", CultureInfo.InvariantCulture));
        break;

    case ["tournament", "cards", ..]:
        Tournament.RunCards(int.Parse(args.ElementAtOrDefault(2) ?? "600", CultureInfo.InvariantCulture), [.. args.Skip(3)]);
        break;

    case ["bosses", ..]:
        StageArena.TryBosses(Repository.Find()!.Packed, int.Parse(args.ElementAtOrDefault(1) ?? "4", CultureInfo.InvariantCulture));
        break;

    case ["tournament", ..]:
        Tournament.Run(int.Parse(args.ElementAtOrDefault(1) ?? "1000", CultureInfo.InvariantCulture));
        break;

    case ["arena", var content, var first, var count]:
        Arena.Run(content, int.Parse(first, CultureInfo.InvariantCulture), int.Parse(count, CultureInfo.InvariantCulture));
        break;

    case ["strengthened", var content, var first, var count]:
        Arena.RunStrengthened(content, int.Parse(first, CultureInfo.InvariantCulture), int.Parse(count, CultureInfo.InvariantCulture));
        break;

    case ["teams", var content, var first, var count]:
        TeamArena.Run(content, int.Parse(first, CultureInfo.InvariantCulture), int.Parse(count, CultureInfo.InvariantCulture));
        break;

    case ["cards", var content, var first, var count, ..]:
        CardArena.Run(content, int.Parse(first, CultureInfo.InvariantCulture), int.Parse(count, CultureInfo.InvariantCulture), args.Contains("lesson"));
        break;

    case ["drawn", var first, var count]:
        DrawnArena.Run(int.Parse(first, CultureInfo.InvariantCulture), int.Parse(count, CultureInfo.InvariantCulture));
        break;

    case ["friends", var content, var first, var count, .. var rule]:
        FriendsArena.Run(
            content,
            int.Parse(first, CultureInfo.InvariantCulture),
            int.Parse(count, CultureInfo.InvariantCulture),
            rule is [var only, ..] ? int.Parse(only, CultureInfo.InvariantCulture) : null,
            rule is [_, var level] ? int.Parse(level, CultureInfo.InvariantCulture) : null);
        break;

    case ["guests", _, var first, var count]:
        await GuestArena.Run(int.Parse(first, CultureInfo.InvariantCulture), int.Parse(count, CultureInfo.InvariantCulture));
        break;

    case ["stages" or "trials", var content, var first, var count, .. var stages]:
        StageArena.Run(
            content,
            int.Parse(first, CultureInfo.InvariantCulture),
            int.Parse(count, CultureInfo.InvariantCulture),
            [.. stages.Select(stage => int.Parse(stage, CultureInfo.InvariantCulture))],
            isTrial: args[0] == "trials");
        break;

    default:
        BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args);
        break;
}

using System.Globalization;
using Pimm.Benchmarks.Habits;
using Pimm.Game.Player;
using Pimm.Game.Screens.Hall;
using Pimm.Game.Startup;
using Pimm.Game.Ui;

namespace Pimm.Benchmarks;

/// <summary>
/// Takes a new player through the first hour, and through as many days as are wanted: the real game and server, without a window and as fast
/// as the frames go. The player fights stage after stage, and in between does for the heroes and on the island what there is to do. Tells how
/// far that leads, when what opens and what comes from where, and whether the player ever had nothing to do.
/// </summary>
internal sealed partial class FirstHour : IDisposable
{
    private const float SecondsForStep = PlayedGame.SecondsForStep;

    private const int MinutesOfDay = 30;

    private static readonly double[] Reports = [10, 30, 60];

    /// <summary>A season begins, so that it lasts for the month.</summary>
    private static readonly DateTime FirstDay = new(2027, 3, 1, 17, 0, 0, DateTimeKind.Utc);

    private readonly PlayedGame _game;
    private readonly Battlefield _field;
    private readonly Campaign _campaign;
    private readonly Wishes _wishes;
    private readonly ArenaFights _arena;
    private readonly Smithy _smithy;
    private readonly Science _science;
    private readonly Shopping _shopping;
    private readonly List<Habit> _habits;

    /// <summary>Where the ends of weeks are kept, each in a folder that has the number of its last day.</summary>
    private readonly string? _weeks;

    private readonly int _lastKept;

    private FirstHour(bool wantsToken, string? weeks)
    {
        _weeks = weeks;
        _lastKept = (Directory.Exists(weeks) ? Directory.GetDirectories(weeks) : [])
            .Select(static day => int.Parse(Path.GetFileName(day), CultureInfo.InvariantCulture)).DefaultIfEmpty().Max();
        _game = new(weeks is null ? null : FolderOf(_lastKept));
        Launch.Account = "Rusty";
        var field = _field = new(_game);
        (_campaign, _arena, _smithy, _science, _shopping, _wishes) =
            (new(_game, field), new(_game, field), new(_game), new(_game), new(_game, wantsToken), new(_game.Ledger));
        _habits =
        [
            new Presents(_game), new WeekEvents(_game), new Tasks(_game), new HeroCare(_game), _science, _smithy, new RuneZone(_game), new Harmony(_game),
            _shopping, new ClanLife(_game, field), _arena, new OldBosses(_game, _campaign),
            new ForeignShores(_game, field),
        ];
        if (wantsToken)
        {
            _habits.Insert(0, new SeasonToken(_game));
        }
    }

    private static Actor Me => PlayedGame.Me;

    private static TankSystem Heroes => PlayedGame.Heroes;

    private static double Minutes => PlayedGame.Minutes;

    /// <param name="days">How many days the player comes back, for half an hour each.</param>
    /// <param name="wantsToken">Buys the season's token.</param>
    /// <param name="missesDays">Doesn't come on every third day.</param>
    /// <param name="weeks">A folder to keep the end of each week in, and to go on from the last one that is there.</param>
    public static void Run(int days, bool wantsToken, bool missesDays, string? weeks)
    {
        using var hour = new FirstHour(wantsToken, weeks);
        hour.Play(days, missesDays);
    }

    public void Dispose() => _game.Dispose();

    private void Play(int days, bool missesDays)
    {
        if (_lastKept == 0)
        {
            PlayFirstHour();
        }

        // The first hour has enough that is new.
        _habits.Add(new Friends(_game, _field));
        var away = 0;
        for (var day = Math.Max(_lastKept, 1) + 1; day < days + 2; day++)
        {
            away++;
            if (missesDays && day % 3 == 0)
            {
                continue;
            }

            if (day == _lastKept + 1)
            {
                GoOn(away);
            }
            else
            {
                _game.Ledger.During("island", () => SleepOverNight(day, away));
            }

            away = 0;
            PlayUntil(Minutes + MinutesOfDay);
            ComeHome();
            ReportDay(day);
            if (day % 7 == 1)
            {
                Report($"On day {day}");
            }
        }

        Report("At the end");
        Judge();
    }

    private void PlayFirstHour()
    {
        Clock.WallTime = FirstDay;
        Scenes.Load(UILogo.SceneName);
        _game.Script("""
            expect NickName "Rusty"
            wait no NetTips
            """);
        Arrive();
        foreach (var end in Reports)
        {
            PlayUntil(end);
            Report($"After {end} minutes");
        }

        TellPauses();
        _today.Clear();
    }

    private void PlayUntil(double end)
    {
        while (Minutes < end)
        {
            _game.Ledger.During("island", Tend);
            _habits.ForEach(static habit => habit.Follow());
            _campaign.Fight();
        }
    }

    private string FolderOf(int day) => Path.Combine(_weeks!, day.ToString(CultureInfo.InvariantCulture));

    /// <summary>Comes back after the last day that was kept.</summary>
    private void GoOn(int days)
    {
        Clock.WallTime = FirstDay.AddDays(_lastKept + days - 1).AddMinutes(MinutesOfDay);
        LogIn();
        Arrive();
        LookAround();
        _today.Clear();
    }

    /// <summary>Comes back at the same time of a later day, and logs in again.</summary>
    private void SleepOverNight(int day, int days)
    {
        Tend();
        _smithy.Order();
        for (var tries = 0; (Island.m_SaveMapFlag, Island.m_CurSaveMapStat) != (0, 0) && tries < 100; tries++)
        {
            Ask(0.1f, static () => { });
        }

        if (_weeks is not null && (day - days) % 7 == 1)
        {
            _game.Keep(FolderOf(day - days));
        }

        Clock.WallTime = Clock.WallTime.AddDays(days).AddMinutes(-MinutesOfDay);
        _shopping.Gems.Clear();
        LogIn();
    }

    private void LogIn()
    {
        Scenes.Load(UILogo.SceneName);
        Ask(1, static () => { });
        while (World.First<MainTapScript>() is null)
        {
            Ask(1, static () => { });
        }

        ComeHome();
    }

    private void Report(string when)
    {
        var profile = PlayedGame.Profile;
        var fights = $"{_campaign.Won} won and {_campaign.Lost} lost, {_arena.Won} and {_arena.Lost} in the arena";
        var best = PlayedGame.Best.Select(static hero => $"{hero.mName} {hero.iHealthLv} of quality {hero.iCurQuilty}");
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"""
            {when}: next stage {profile.mPVENodeID}, player level {profile.mPlayerLevel}, {fights}
              {Heroes.GetOwnedHeroes().Count} heroes, fight value {PlayedGame.Worth}: {string.Join(", ", best)}
              {profile.mGold} gold, {profile.mDiamond} diamonds, {Holdings.Of(2001)} potions, {Holdings.Of(2002)} dust
            """));
        _game.Ledger.Report();
        ReportIsland();
    }

    /// <summary>A line for those who compare many days.</summary>
    private void ReportDay(int day)
    {
        var profile = PlayedGame.Profile;
        var wanted = Wanted().ToList();
        var wishes = _wishes.Near(wanted);
        if (wishes.Count == 0)
        {
            _faults.Add($"Day {day} ends without a wish that can soon be paid");
        }

        _faults.AddRange(Wishes.Useless(wanted).Select(money => $"Day {day} ends with nothing to buy for {money}"));

        Console.WriteLine(string.Create(
            CultureInfo.InvariantCulture,
            $"Day {day}: stage {profile.mPVENodeID}, level {profile.mPlayerLevel}, value {PlayedGame.Worth}, {profile.mGold} gold, "
            + $"{profile.mDiamond} diamonds, {profile.mIron} wood, {profile.mSource} energy, arena {profile.mSeasonPoints} points, "
            + $"place {GameTool.GetInstance().GetArenaRankByScore(profile.mSeasonPoints)}, near: {string.Join(", ", wishes)}; "
            + $"new: {string.Join(", ", _today)}"));
        _today.Clear();
    }

    /// <summary>The next levels of heroes and science, and what could be built next.</summary>
    private IEnumerable<(string What, int[] Prices)> Wanted() =>
        HeroCare.Growing().Where(static hero => hero.iHealthLv < HeroLevels.TopOfQuality(hero))
            .Select(static hero => ($"{hero.mName} {hero.iHealthLv + 1}", new[] { HeroLevels.CostsOfNext(hero)[0].Need }))
            .Concat(Steps(isForLater: true).Concat(SoulGems(areLast: true))
                .Select(static step => ($"{NameOf(step.Building)} {step.Building}", new[] { 0, step.Wood, step.Energy })))
            .Concat(_science.Wanted());

    private void Ask(float seconds, Action send) => _game.Ask(seconds, send);
}

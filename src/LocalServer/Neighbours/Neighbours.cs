using System.Globalization;
using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>
/// The people of the Drift, or whoever plays alone would be alone in the whole game. There are as many as the arena's ranking has places.
/// None is stored: each is made out of a number, the tables and the day, and is always the same. On average, neighbour 7 stands at place 7.
/// </summary>
internal sealed class Neighbours(GameTables tables, TimeProvider time)
{
    /// <summary>Behind the number in every neighbour's id, which so looks like that of a player.</summary>
    private const string Ending = "7b4d1ea94c2f06b5d83e17";

    /// <summary>What all their ids are like, for the database.</summary>
    public const string Ids = "%" + Ending;

    /// <summary>From day to day a neighbour has so much more or less, in per mille.</summary>
    private const int Moves = 30;

    /// <summary>They are as strong as the opponents of a stage: this one at first, and one further for so many points.</summary>
    private const int FirstStage = 8, LastStage = 79, PointsPerStage = 35;

    /// <summary>How many share the admiration for the best.</summary>
    private const int Admired = 20;

    /// <summary>Cups begin to count later.</summary>
    private const int PointsWithoutCups = 500;

    /// <summary>How many seconds one of their battles with others lasts, and in how many such spans there is one.</summary>
    private const int SpanOfBattle = 600, BetweenBattles = 4;

    /// <summary>Who fights in the arena has reached this level.</summary>
    private const int LowestLevel = 10;

    /// <summary>No hero gets further.</summary>
    private const int TopLevel = 100;

    /// <summary>Where five heroes stand, the first two or three jobs in front.</summary>
    internal static readonly int[] Positions = [1, 0, 2, 3, 5];

    private readonly List<int> _usualPoints =
    [
        .. from band in SeasonRules.Bands(tables).Reverse()
           where band.First > 0
           from place in Enumerable.Range(band.First, band.Last - band.First + 1)
           select band.PointsAt(place),
    ];

    private readonly Rows.TankItem[] _heroes = [.. tables.Rows<Rows.TankItem>().Values.Where(row => row.mIsHero == 1)];

    private readonly string[] _firstWords = WordsOf(tables, row => row.mName1), _secondWords = WordsOf(tables, row => row.mName2);

    /// <summary>The level of players who have come to a stage, and have won each before it once.</summary>
    private readonly int[] _levels = LevelsOf(tables);

    private enum Trait
    {
        Portrait, Sex, Points, Hero, Login, Country, Flags, Wins, Mines,
    }

    /// <summary>They have the numbers from 1 to this one.</summary>
    public int Count => _usualPoints.Count;

    private int Now => (int)time.GetUtcNow().ToUnixTimeSeconds();

    private DateOnly Today => DateOnly.FromDateTime(time.GetLocalNow().DateTime);

    public static string IdOf(int number) => number.ToString("x10", CultureInfo.InvariantCulture) + Ending;

    /// <summary>A neighbour's number; 0 for the id of anybody else.</summary>
    public int NumberOf(string id) =>
        id.Length == Ending.Length + 10 && id.EndsWith(Ending, StringComparison.Ordinal)
            && int.TryParse(id.AsSpan(0, 10), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var number) && number >= 1 && number <= Count
            ? number
            : 0;

    /// <summary>Whether an id belongs to a neighbour, who keeps nothing of what happens to him.</summary>
    public bool Has(string id) => NumberOf(id) > 0;

    /// <summary>Points in the arena, today.</summary>
    public int PointsOf(int number) => PointsOf(number, Today);

    public int PointsOf(int number, DateOnly day) => SeasonRules.PointsOn(tables, day.Day, UsualPointsOf(number, day));

    public int CupsOf(int number) => UsualPointsOf(number, Today) - PointsWithoutCups;

    /// <summary>Who fights well alone is good in a team, too.</summary>
    public int TeamPointsOf(int number) => PointsOf(number) - SeasonRules.FirstPoints;

    /// <summary>Each of them fights with others in every fourth of all tens of minutes.</summary>
    public bool IsFighting(string id) => NumberOf(id) is > 0 and var number && IsFighting(number, Now / SpanOfBattle);

    public Account? Find(string id) => NumberOf(id) is > 0 and var number ? Make(number) : null;

    /// <param name="beginning">The first ten digits of an id.</param>
    public Account? FindByBeginning(string beginning) => Find(beginning + Ending);

    /// <summary>How many follow a neighbour, apart from players: the better they are, the more.</summary>
    public int FollowersOf(int number) => Count / (number + Admired);

    public Account Make(int number) => Make(number, null);

    /// <summary>A neighbour who wants to be no stronger than a line-up of this worth. Only against beginners he has to hold back for that.</summary>
    public Account MakeMatch(int number, int worth) => Make(number, StageWorth(worth) is { mID: < FirstStage } stage ? stage : null);

    /// <summary>A neighbour who is as strong as a line-up of this worth, whatever his place.</summary>
    public Account MakeEqual(int number, int worth) => Make(number, StageWorth(worth));

    /// <summary>How many points those have in the arena who are as strong as a line-up of this worth.</summary>
    public int PointsFor(int worth) =>
        SeasonRules.PointsOn(tables, Today.Day, SeasonRules.FirstPoints + Math.Max(StageWorth(worth).mID - FirstStage, 0) * PointsPerStage);

    /// <summary>What a neighbour has at the end of a season. He is as strong as that also while he climbs.</summary>
    private int UsualPointsOf(int number, DateOnly day)
    {
        var usual = _usualPoints[number - 1];
        return Math.Max(usual + usual * (Fate.Choose(2 * Moves + 1, number, (int)Trait.Points, day.DayNumber) - Moves) / 1000, SeasonRules.FirstPoints);
    }

    /// <param name="easier">The stage whose opponents he is like, if not the one that goes with his points.</param>
    private Account Make(int number, Rows.PvELevelItem? easier)
    {
        var stage = StageFor(UsualPointsOf(number, Today));
        var countries = Flags.All(tables).ToList();
        var account = new Account
        {
            Id = IdOf(number),
            Profile = new()
            {
                strName = NameOf(number),
                iHeadId = Choose(
                    tables.Rows<Rows.HeadPortraitItem>().Keys.Where(portrait => portrait != Rows.HeadPortraitItem.OfTheGame), number, Trait.Portrait),
                iSex = Fate.Choose(2, number, (int)Trait.Sex),
                strFlag = countries.Count == 0 ? "" : countries[Fate.Choose(countries.Count, number, (int)Trait.Country)],
            },
            Segment =
            {
                iPlayerLevel = Math.Max(_levels.ElementAtOrDefault(stage.mID), LowestLevel),
                iGamePVENodeID = stage.mID,
                iValiantPoint = PointsOf(number),
                iCup = CupsOf(number),
                accMaxRecord = CupsOf(number),
                iLastLoginTime = LastLoginOf(number),
            },
        };
        account.LastSeen = LastSeenOf(number);
        // Who wins more has more flags.
        account.Flags.AddRange(countries.Where((_, place) => Fate.Choose(Count, number, (int)Trait.Flags, place) > number));
        Remember(account.Segment, number);
        Scores.ShowTier(account.Segment, tables);
        TeamTiers.SetPoints(account.Segment, tables, TeamPointsOf(number));
        LineUp(account.Assets, number, easier ?? stage);
        account.Assets.szItemList.Add(new() { iItemID = KnownNumbers.Mine, iCount = Fate.Choose(KnownNumbers.MinesInBattle + 1, number, (int)Trait.Mines) });
        return account;
    }

    /// <summary>Nobody has cups without the battles that brought them. Half of these were won, or a few more.</summary>
    private void Remember(AccountSegment player, int number)
    {
        var share = (50 + Fate.Choose(15, number, (int)Trait.Wins)) / 100f;
        var cupsOfBattle = share * Scores.CupsFor(tables, isWin: true) + (1 - share) * Scores.CupsFor(tables, isWin: false);
        var battles = (int)((_usualPoints[number - 1] - PointsWithoutCups) / Math.Max(cupsOfBattle, 1));
        var wins = (int)(battles * share);
        player.szActorFightRecord.Add(
            new() { iModeId = (int)RoomGameRule.enRoomGameRule_Commander, iBattleCount = battles, iWinCount = wins, iMVPCount = wins / 5 });
        (player.iKillCount, player.iDeathCount) = (wins, battles - wins);
    }

    private static int[] LevelsOf(GameTables tables)
    {
        var levels = new int[LastStage + 1];
        var (level, experience) = (1, 0);
        for (var stage = 1; stage <= LastStage; stage++)
        {
            experience += tables.Find<Rows.PvELevelItem>(stage - 1)?.mWinExp ?? 0;
            while (tables.Find<Rows.ExpItem>(level) is { mPlayerExp: > 0 and var needed }
                && experience >= needed && tables.Find<Rows.ExpItem>(level + 1) != null)
            {
                experience -= needed;
                level++;
            }

            levels[stage] = level;
        }

        return levels;
    }

    private static string[] WordsOf(GameTables tables, Func<Rows.NameItem, string> column) =>
        [.. tables.Rows<Rows.NameItem>().Values.Select(column).Where(word => word.Length > 0)];

    /// <summary>Two words. There are more pairs than neighbours, so nobody shares a name.</summary>
    private string NameOf(int number)
    {
        // Any step without a common divisor goes through all pairs before one comes again.
        const int Step = 167;
        var (first, second) = (_firstWords, _secondWords);
        var pair = (int)((long)number * Step % Math.Max(first.Length * second.Length, 1));
        return first.Length == 0 || second.Length == 0 ? "" : first[pair / second.Length] + second[pair % second.Length];
    }

    private Rows.PvELevelItem StageWorth(int worth) =>
        Enumerable.Range(1, LastStage).Select(tables.Find<Rows.PvELevelItem>).OfType<Rows.PvELevelItem>().Where(stage => stage.Kind != enPVEType.emPVEBoss)
            .MinBy(stage => Math.Abs(stage.mLevelFightValue - worth)) ?? new();

    private Rows.PvELevelItem StageFor(int points)
    {
        var stage = Math.Min(FirstStage + (int)Math.Round((points - SeasonRules.FirstPoints) / (double)PointsPerStage), LastStage);
        return tables.Find<Rows.PvELevelItem>(stage) is { } row && row.Kind != enPVEType.emPVEBoss ? row : tables.Find<Rows.PvELevelItem>(stage - 1) ?? new();
    }

    /// <summary>Everybody comes once a day, at an hour of his own.</summary>
    private int LastLoginOf(int number)
    {
        var now = time.GetLocalNow();
        var hour = TimeSpan.FromSeconds(Fate.Choose((int)TimeSpan.FromDays(1).TotalSeconds, number, (int)Trait.Login));
        return (int)(now - (now.TimeOfDay - hour + TimeSpan.FromDays(now.TimeOfDay < hour ? 1 : 0))).ToUnixTimeSeconds();
    }

    private static bool IsFighting(int number, int span) => Fate.Choose(BetweenBattles, number, span) == 0;

    /// <summary>Up to now, or to the end of his last battle, with others or for his clan.</summary>
    private int LastSeenOf(int number)
    {
        var (now, span) = (Now, Now / SpanOfBattle);
        while (!IsFighting(number, span))
        {
            span--;
        }

        return Math.Max(Math.Min((span + 1) * SpanOfBattle, now), ClanLife.LastFightOf(number, now));
    }

    /// <summary>Guards and fighters stand in front. No hero is of a lower quality than he is found with.</summary>
    private void LineUp(AccountAssets assets, int number, Rows.PvELevelItem stage)
    {
        var cards = Cells.Triples(stage.mCards).Where(card => card.Type > 0).ToList();
        var best = cards.Select(card => card.Id).DefaultIfEmpty().Max();
        var team = _heroes.Where(hero => hero.mQuilty <= best)
            .OrderBy(hero => Fate.Choose(int.MaxValue, number, (int)Trait.Hero, hero.mID))
            .Take(Positions.Length)
            .OrderBy(hero => hero.mPositioningShow);
        var places = Enumerable.Range(0, KnownNumbers.LineUpPlaces).Select(_ => new TankInfoCommander()).ToArray();
        foreach (var ((row, (_, quality, level)), position) in team.Zip(cards).Zip(Positions))
        {
            places[position] = new() { iTankID = row.mID, iTankUUID = EntryId.Of(assets.szTankList.Count, row.mID) };
            assets.szTankList.Add(Grow(Holding.NewHero(row, locked: false), Math.Max(quality, row.mQuilty), level));
        }

        assets.iCurrentTank = assets.szTankList.FirstOrDefault()?.iTankID ?? 0;
        assets.lstTankListCommander.AddRange(places);
        assets.lstDefenseTankListCommander.AddRange(places);
        assets.lstAttackTankListCommander.AddRange(places);
    }

    /// <summary>Has a neighbour who knows few heroes come with another one, as strong as his first.</summary>
    /// <param name="taken">Those who fight already. When there is nobody else, he brings his first.</param>
    public TankInfo Teach(Account neighbour, ICollection<int> taken)
    {
        var first = neighbour.Assets.szTankList.FirstOrDefault() ?? new();
        if (_heroes.Where(row => !taken.Contains(row.mID)).MinBy(row => row.mQuilty) is not { } row)
        {
            return first;
        }

        var hero = Grow(Holding.NewHero(row, locked: false), Math.Max(first.iQuality, row.mQuilty), first.iLevel);
        neighbour.Assets.szTankList.Add(hero);
        return hero;
    }

    /// <summary>
    /// Makes a neighbour's hero equal to one of a player. Alone, heroes are equal who have the same quality and level, whatever they are worth
    /// in a line-up. What the player's wears and has learnt is worth some levels more. Whoever is only found with a higher quality stays as he is.
    /// </summary>
    /// <param name="part">What he is to be worth, if not as much.</param>
    public void Equalize(TankInfo hero, Account player, TankInfo other, double part = 1)
    {
        if (!CanBe(hero, other.iQuality))
        {
            return;
        }

        var place = player.Assets.szTankList.IndexOf(other);
        var level = HeroState.Of(tables, player.Assets, place).Level;
        var more = Math.Max(FightValue.Of(tables, player.Assets, place) / (double)Math.Max(BareValueOf(other.iTankID, other.iQuality, level), 1), 1);
        var value = BareValueOf(hero.iTankID, other.iQuality, level) * more * part;
        while (level > 1 && BareValueOf(hero.iTankID, other.iQuality, level) > value)
        {
            level--;
        }

        while (level < TopLevel && BareValueOf(hero.iTankID, other.iQuality, level + 1) <= value)
        {
            level++;
        }

        Grow(hero, other.iQuality, level);
    }

    /// <summary>No hero is of a lower quality than he is found with.</summary>
    public bool CanBe(TankInfo hero, int quality) => tables.Find<Rows.TankItem>(hero.iTankID)?.mQuilty <= quality;

    /// <summary>What a hero is worth who wears nothing and has learnt nothing.</summary>
    private int BareValueOf(int hero, int quality, int level)
    {
        var grown = Grow(Holding.NewHero(tables.Find<Rows.TankItem>(hero) ?? new() { mID = hero }, locked: false), quality, level);
        return FightValue.Of(tables, new AccountAssets { szTankList = { grown } }, 0);
    }

    private static TankInfo Grow(TankInfo hero, int quality, int level)
    {
        hero.iQuality = quality;
        hero.iLevel = hero.iHealthLv = hero.iCommonAttackLv = hero.iSuperSkillLv = level;
        return hero;
    }

    private static int Choose(IEnumerable<int> from, int number, Trait what)
    {
        int[] all = [.. from];
        return all.Length == 0 ? 0 : all[Fate.Choose(all.Length, number, (int)what)];
    }
}

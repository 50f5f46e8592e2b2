using System.Globalization;
using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>
/// What neighbours do in a clan while time goes by. Nothing runs for it: whoever looks at the clan finds what has happened since it was last
/// looked at. It is decided by the clan and the minute, so all players find the same.
/// </summary>
internal sealed class ClanLife(Services services)
{
    /// <summary>What a neighbour's fights of a day are to his clan.</summary>
    public const int ActivityOfDay = 60;

    private const int Minute = 60, MinutesOfDay = 24 * 60, Week = 7 * MinutesOfDay * Minute;

    /// <summary>A neighbour fights every three hours, and wins every other time.</summary>
    private const int BetweenFights = 180;

    /// <summary>Of a neighbour's fights of a day, those that are against a boss, and the one after which he gives gold.</summary>
    private static readonly int[] AgainstBoss = [1, 3, 6];

    private const int Generous = 4, LeastGold = 50, MostGold = 300;

    /// <summary>One fight in so many makes somebody smile.</summary>
    private const int Smiles = 12;

    private static readonly string[] Expressions = ["#smile#", "#laugh#", "#wink#", "#cool#"];

    /// <summary>
    /// How many minutes pass until somebody else wants to join a player's clan, and how many places he may be away from its captain in the arena.
    /// </summary>
    private const int BetweenApplications = 10, NearPlaces = 150;

    /// <summary>A captain takes so many seconds for an answer.</summary>
    private const int SoonestAnswer = 20, LatestAnswer = 120;

    /// <summary>How many come into a clan with players each week. With fewer, most of the clan stands still beside a player who comes each day.</summary>
    private const int NewcomersOfWeek = 2;

    /// <summary>What the heroes of neighbours are worth today.</summary>
    private readonly Dictionary<int, int> _values = [];

    private DateTime _day;

    private enum Trait
    {
        Fights = 200, Luck, Gold, Smile, Damage, Applicant, Answer,
    }

    private Clans Clans => services.Clans;

    /// <summary>When a neighbour has fought for his clan last, if he has one.</summary>
    public static int LastFightOf(int neighbour, int now) => MinutesOf(now - BetweenFights * Minute, now, BetweenFights, MinuteOf(neighbour)).Last() * Minute;

    /// <summary>Lets a part of a day go by.</summary>
    /// <param name="since">Seconds since 1970; what happened up to then is done.</param>
    public void Live(Clan clan, int since, int until)
    {
        var code = CodeOf(clan);
        if (_day != services.Time.GetLocalNow().Date)
        {
            _day = services.Time.GetLocalNow().Date;
            _values.Clear();
        }

        var fights =
            from member in clan.Members
            let neighbour = services.Neighbours.NumberOf(member.strUUID)
            where neighbour > 0
            from minute in MinutesOf(since, until, BetweenFights, MinuteOf(neighbour))
            orderby minute
            select (member, neighbour, minute);
        WakeBoss(clan, since);
        foreach (var (member, neighbour, minute) in fights.ToList())
        {
            Fight(clan, member, neighbour, minute);
            WakeBoss(clan, minute * Minute);
        }

        LeadGroup(clan);
        MakeWay(clan);
        // The last day of a season may be looked at in the next one.
        var season = Period.Season(services.DayOf(since));
        foreach (var member in clan.Members)
        {
            member.iCupNum = services.Neighbours.NumberOf(member.strUUID) is > 0 and var neighbour
                ? services.NeighbourScores.CupsOf(neighbour, season)
                : member.iCupNum;
        }

        foreach (var member in clan.Members.Where(member => services.Neighbours.NumberOf(member.strUUID) > 0 && member.lstInvitation.Count > 0))
        {
            if (member.lstInvitation.Find(group => !clan.IsFullGroup(group)) is { } group)
            {
                Clan.EnterGroup(member, group);
            }
        }

        foreach (var minute in MinutesOf(since, until, BetweenApplications, 0))
        {
            Apply(clan, code, minute);
        }

        Answer(clan, code, until);
    }

    /// <summary>
    /// People come and go: with each week some come into a clan with players who are as strong as its best, for the weakest neighbours. A
    /// captain stays, and so does whom a player follows or has in his group. Nobody takes away crowns that would have filled the chest. Where a
    /// neighbour is captain, newcomers take over the ranks that become free; players appoint whom they like.
    /// </summary>
    /// <param name="now">When a day has just begun.</param>
    /// <returns>Who leaves.</returns>
    public List<string> Renew(Clan clan, int now)
    {
        var players = PlayersOf(clan).ToList();
        if (players.Count == 0 || clan.Stored.iTeamType is em_team_type.em_team_type_close
            // A captain who answers nobody would lose one neighbour after the other.
            || (clan.Applications.Count > 0 && !services.Neighbours.Has(clan.Captain.strUUID))
            || WeekOf(Math.Max(clan.Stored.iRenewTime, players.Min(player => clan.Member(player.Id)!.iJoinTeamTime))) >= WeekOf(now))
        {
            return [];
        }

        clan.Stored.iRenewTime = now;
        var best = players.Max(ValueOf);
        var groups = players.Select(player => clan.Member(player.Id)!.strGroupUUID).Where(group => group.Length > 0).ToHashSet();
        var weakest = clan.Members.Select(member => (Member: member, Number: services.Neighbours.NumberOf(member.strUUID)))
            .Where(entry => entry.Number > 0 && entry.Member != clan.Captain && !groups.Contains(entry.Member.strGroupUUID)
                && !players.Exists(player => services.Follows.Has(player.Id, entry.Member.strUUID)))
            .Select(entry => (entry.Member, Value: ValueOf(entry.Number)))
            .Where(entry => entry.Value < best)
            .OrderBy(entry => entry.Value).Take(NewcomersOfWeek).Select(entry => entry.Member);
        var points = services.Neighbours.PointsFor(best);
        var newcomers = services.NeighbourScores.All(Scores.Points, Period.Forever).OrderBy(entry => Math.Abs(entry.Value - points))
            .Select(entry => entry.Number).Where(number => CanCome(clan, number));
        var changes = weakest.Zip(newcomers).ToList();
        foreach (var (leaving, newcomer) in changes)
        {
            if (services.Neighbours.Has(clan.Captain.strUUID))
            {
                clan.Add(Neighbours.IdOf(newcomer), leaving.iRight, now);
            }
            else
            {
                Come(clan, newcomer, now);
            }
        }

        return changes.ConvertAll(change => change.First.strUUID);

        int WeekOf(int second) => ClanCalendar.WeekOf(services.DayOf(second));
    }

    /// <summary>All minutes since 1970 within a time that have the same rest when divided.</summary>
    private static IEnumerable<int> MinutesOf(int since, int until, int every, int rest)
    {
        var first = since / Minute + 1;
        for (var minute = first + ((rest - first) % every + every) % every; minute <= until / Minute; minute += every)
        {
            yield return minute;
        }
    }

    /// <summary>At which minute of three hours he fights.</summary>
    private static int MinuteOf(int neighbour) => Fate.Choose(BetweenFights, neighbour, (int)Trait.Fights);

    private static int CodeOf(Clan clan) =>
        int.TryParse(clan.Stored.strTeamUIDCode, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var code) ? code : 0;

    private void Fight(Clan clan, TeamMemberDbData member, int neighbour, int minute)
    {
        var turn = minute % MinutesOfDay / BetweenFights;
        var isWin = (turn + Fate.Choose(2, neighbour, (int)Trait.Luck, minute / MinutesOfDay)) % 2 == 0;
        clan.Fight(member, isWin, ClanCalendar.IsForClaiming(services.DayOf(minute * Minute)));
        if (turn == Generous)
        {
            // Whoever pays for a whole level can give more than the last one takes.
            var missing = Math.Max(ClanRules.MostGold(services.Tables) - clan.Stored.iTeamTotalContribution, 0);
            clan.Give(member, Math.Min(LeastGold + Fate.Choose(MostGold - LeastGold, neighbour, (int)Trait.Gold, minute), missing));
        }

        if (Fate.Choose(Smiles, neighbour, (int)Trait.Smile, minute) == 0)
        {
            clan.Say(member.strUUID, Expressions[Fate.Choose(Expressions.Length, neighbour, minute)], minute * Minute);
        }

        if (AgainstBoss.Contains(turn) && clan.Stored.lstBossInfo.LastOrDefault() is { } awake
            && services.Tables.Find<Rows.PvELevelItem>(awake.iPVEID) is { } boss)
        {
            // Nobody fights the same way twice.
            var luck = 70 + Fate.Choose(61, neighbour, (int)Trait.Damage, minute);
            Bosses.Hit(clan, boss.mID, member.strUUID, (int)(Bosses.UsualDamage(boss, ValueOf(neighbour)) * (luck / 100d)), minute * Minute);
        }
    }

    /// <summary>
    /// A neighbour who is captain wakes one boss a day, as soon as the clan can: one that all players can hurt who were here in the last week.
    /// </summary>
    private void WakeBoss(Clan clan, int now)
    {
        // Until it can pay for the first one, nobody has to be weighed.
        if (clan.Stored.lstBossInfo.Count == 0 && services.Neighbours.NumberOf(clan.Captain.strUUID) > 0
            && Clans.Bosses.All.FirstOrDefault() is { } first && first.mOpenCost <= clan.Stored.iTeamActivity)
        {
            var strength = PlayersOf(clan).Where(player => now < Math.Max(player.LastSeen, player.Segment.iLastLoginTime) + Week).Select(ValueOf)
                .DefaultIfEmpty(ValueOf(services.Neighbours.NumberOf(clan.Captain.strUUID))).Min();
            var boss = Clans.Bosses.All.LastOrDefault(boss => boss.mLevelFightValue <= strength && boss.mOpenCost <= clan.Stored.iTeamActivity) ?? first;
            if (Bosses.Wake(clan, boss))
            {
                clan.Say(clan.Captain.strUUID, ClanCards.BossLine, now);
            }
        }
    }

    /// <summary>Where a neighbour is captain, there is always a group: when its leader has gone, the strongest of the others leads a new one.</summary>
    private void LeadGroup(Clan clan)
    {
        if (clan.Stored.stGroupList.Count == 0 && services.Neighbours.Has(clan.Captain.strUUID)
            && clan.Group("").Where(member => member != clan.Captain && services.Neighbours.Has(member.strUUID))
                .MaxBy(member => ValueOf(services.Neighbours.NumberOf(member.strUUID))) is { } leader)
        {
            clan.Lead(leader);
        }
    }

    /// <summary>Friends who are in one clan both find a place: for a player who is in no group, a neighbour leaves the full one of another.</summary>
    private void MakeWay(Clan clan)
    {
        if (clan.Group("").Any(member => !services.Neighbours.Has(member.strUUID))
            && clan.Stored.stGroupList.TrueForAll(group => clan.IsFullGroup(group.strGroupID))
            && clan.Members.Find(member => !member.bDirector && services.Neighbours.Has(member.strUUID) && services.Neighbours.Has(member.strGroupUUID)
                && services.Championships.OfGroup(member.strGroupUUID) is null) is { } companion)
        {
            clan.LeaveGroup(companion);
        }
    }

    /// <summary>Neighbours without a clan want to join that of a player, until two thirds of it are full.</summary>
    private void Apply(Clan clan, int code, int minute)
    {
        if (services.Accounts.Find(clan.Captain.strUUID) is not { } captain || clan.Stored.iTeamType is em_team_type.em_team_type_close
            || (clan.Members.Count + clan.Applications.Count) * 3 >= clan.Level.mMaxMember * 2)
        {
            return;
        }

        var place = SeasonRules.PlaceAt(services.Tables, captain.Segment.iValiantPoint, services.DayOf(services.Now).Day)
            + Fate.Choose(2 * NearPlaces, code, (int)Trait.Applicant, minute) - NearPlaces;
        var neighbour = services.NeighbourScores.All(Scores.Points, Period.Forever)
            .ElementAtOrDefault(Math.Clamp(place, 0, services.Neighbours.Count - 1)).Number;
        if (CanCome(clan, neighbour))
        {
            Come(clan, neighbour, minute * Minute);
        }
    }

    /// <summary>Whoever has come a moment ago isn't in the file yet.</summary>
    private bool CanCome(Clan clan, int neighbour) => neighbour > 0 && NeighbourClans.IsFree(neighbour)
        && Neighbours.IdOf(neighbour) is var id && !clan.Has(id) && !Clans.HasClan(id);

    /// <summary>Where the captain wants to be asked, a neighbour waits for the answer.</summary>
    private static void Come(Clan clan, int neighbour, int now)
    {
        if (clan.Stored.iTeamType is em_team_type.em_team_type_open)
        {
            clan.Add(Neighbours.IdOf(neighbour), TeamMemberRight.en_Right_Member, now);
        }
        else
        {
            clan.Apply(Neighbours.IdOf(neighbour), now);
        }
    }

    /// <summary>Where a neighbour is captain, whoever asks is let in after a while.</summary>
    private void Answer(Clan clan, int code, int now)
    {
        if (services.Neighbours.NumberOf(clan.Captain.strUUID) > 0)
        {
            foreach (var application in clan.Applications.Where(application =>
                now >= application.iApplyTime + SoonestAnswer
                    + Fate.Choose(LatestAnswer - SoonestAnswer, code, (int)Trait.Answer, application.iApplyTime)).ToList())
            {
                if (!clan.IsFull)
                {
                    clan.Add(application.strUUID, TeamMemberRight.en_Right_Member, now);
                }
            }
        }
    }

    private IEnumerable<Account> PlayersOf(Clan clan) =>
        clan.Members.Where(member => !services.Neighbours.Has(member.strUUID)).Select(member => services.Accounts.Find(member.strUUID)).OfType<Account>();

    private int ValueOf(Account player) => FightValue.Of(services.Tables, player.Assets, OpenRooms.LineUpOf(player));

    private int ValueOf(int neighbour)
    {
        if (!_values.TryGetValue(neighbour, out var value))
        {
            var team = services.Neighbours.Make(neighbour).Assets;
            _values[neighbour] = value = FightValue.Of(services.Tables, team, team.lstTankListCommander);
        }

        return value;
    }
}

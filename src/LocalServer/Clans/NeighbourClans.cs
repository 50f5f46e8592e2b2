using System.Globalization;
using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>
/// The clans that neighbours have among themselves, alike in strength, the best first. Each is made out of its number and the day until a
/// player joins it; from then on it is stored like any other.
/// </summary>
internal sealed class NeighbourClans(Services services)
{
    private const enGlobal NamesOfClans = (enGlobal)420;

    /// <summary>Which neighbours are in clan 3: 600, 590, 580 and so on.</summary>
    private const int Apart = 200, Step = 10, FewestMembers = 6, MostMembers = 14;

    /// <summary>Room that is left for players.</summary>
    private const int FreePlaces = 5;

    /// <summary>Of so many clans, one is closed and some want to be asked.</summary>
    private const int Cycle = 20, Asked = 4;

    /// <summary>Behind the number in the ids of these clans, which so look like all others.</summary>
    private const string Ending = "c2e81f6a3d907b54";

    private DateTime _day;

    private List<Clan> _all = [];

    private string[] Names => field ??= Cells.List(services.Tables.Global(NamesOfClans));

    /// <summary>Seasons that a clan looks back on.</summary>
    private const int Honours = 4;

    private enum Trait
    {
        Size = 100, Flag, Code, Gold, Contribution,
    }

    /// <summary>All of them, as they were when the day began. They are to be looked at only.</summary>
    public IReadOnlyList<Clan> All
    {
        get
        {
            if (_day != services.Time.GetLocalNow().Date)
            {
                _day = services.Time.GetLocalNow().Date;
                _all =
                    [.. Enumerable.Range(1, Math.Min(Names.Length, services.Neighbours.Count / Apart)).Select(clan => new Clan(Make(clan), services.Tables))];
            }

            return _all;
        }
    }

    /// <summary>The clan that a neighbour has from the beginning; "" for those without one.</summary>
    public string IdOfMember(string player)
    {
        var number = services.Neighbours.NumberOf(player);
        var clan = (number + Apart - 1) / Apart;
        var place = clan * Apart - number;
        return number > 0 && clan <= Names.Length && place % Step == 0 && place / Step < SizeOf(clan) ? IdOf(clan) : "";
    }

    /// <summary>Whether somebody is a neighbour who belongs to none of these clans, and never will.</summary>
    public static bool IsFree(int neighbour) => neighbour % Step != 0;

    /// <summary>As it was when the day began.</summary>
    public TeamInfoDbData? Find(string id)
    {
        var number = id.EndsWith(Ending, StringComparison.Ordinal)
            && int.TryParse(id.AsSpan(0, id.Length - Ending.Length), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var code)
            ? Enumerable.Range(1, Names.Length).FirstOrDefault(clan => CodeOf(clan) == code)
            : 0;
        return number > 0 && number * Apart <= services.Neighbours.Count ? Make(number) : null;
    }

    private static int CodeOf(int clan) => Fate.Choose(int.MaxValue, clan, (int)Trait.Code);

    private static string IdOf(int clan) => CodeOf(clan).ToString("x16", CultureInfo.InvariantCulture) + Ending;

    private static int SizeOf(int clan) => FewestMembers + Fate.Choose(MostMembers - FewestMembers + 1, clan, (int)Trait.Size);

    private TeamInfoDbData Make(int clan)
    {
        var now = services.Time.GetLocalNow();
        var stored = new TeamInfoDbData
        {
            strTeamUID = IdOf(clan),
            strTeamUIDCode = CodeOf(clan).ToString("X8", CultureInfo.InvariantCulture),
            strTeamName = Names[clan - 1],
            iTeamFlagID = services.Tables.Rows<Rows.TeamFlagItem>().Keys
                .ElementAtOrDefault(Fate.Choose(Math.Max(services.Tables.Rows<Rows.TeamFlagItem>().Count, 1), clan, (int)Trait.Flag)),
            iTeamType = (clan % Cycle) switch
            {
                0 => em_team_type.em_team_type_close,
                <= Asked => em_team_type.em_team_type_aprove,
                _ => em_team_type.em_team_type_open,
            },
            iSettleTime = (int)(now - now.TimeOfDay).ToUnixTimeSeconds(),
        };
        var size = SizeOf(clan);
        // What yesterday has left is enough for a boss.
        stored.iTeamActivity = size * ClanLife.ActivityOfDay;
        for (var place = 0; place < size; place++)
        {
            var neighbour = clan * Apart - place * Step;
            stored.stMemberList.Add(new()
            {
                strUUID = Neighbours.IdOf(neighbour),
                // The strongest stand nearest to the top of the arena, and so come last here.
                iRight = (size - 1 - place) switch
                {
                    0 => TeamMemberRight.en_Right_Captain,
                    1 or 2 => TeamMemberRight.en_Right_ViceCaptain,
                    3 or 4 => TeamMemberRight.en_Right_Elder,
                    _ => TeamMemberRight.en_Right_Member,
                },
                iTotalContribution = Fate.Choose(3000, neighbour, (int)Trait.Contribution),
                iWeekContribution = 20 * (((int)now.DayOfWeek + 6) % 7),
                iCupNum = services.NeighbourScores.CupsOf(neighbour, Period.Season(now)),
            });
        }

        stored.strCreaterUUID = stored.stMemberList[^1].strUUID;
        AddHonours(stored, Period.Season(now));
        // Two of three: there is a place for a player.
        var made = new Clan(stored, services.Tables);
        made.Lead(stored.stMemberList[^2]);
        Clan.EnterGroup(stored.stMemberList[^4], stored.stMemberList[^2].strGroupUUID);
        // The smallest level with room for players, and a part of the way to the next one.
        foreach (var level in services.Tables.Rows<Rows.TeamGroupItem>().Values)
        {
            if (level.mMaxMember >= size + FreePlaces)
            {
                stored.iTeamTotalContribution += Fate.Choose(Math.Max(level.mUpCost / 2, 1), clan, (int)Trait.Gold);
                break;
            }

            stored.iTeamTotalContribution += level.mUpCost;
        }

        return stored;
    }

    /// <summary>What its members have reached together in the seasons before this one.</summary>
    private void AddHonours(TeamInfoDbData stored, Period season)
    {
        for (var i = 0; i < Honours; i++)
        {
            season = season.Before;
            var cups = stored.stMemberList.Sum(member => services.NeighbourScores.CupsOf(services.Neighbours.NumberOf(member.strUUID), season));
            if (Seasons.NumberOf(season.Begin.ToDateTime(TimeOnly.MinValue)) is > 0 and var number && services.Clans.Calendar.Reached(cups) is { } cap)
            {
                stored.stHonorList.Insert(0, new() { iSeasonID = number, iHonorLevel = cap.mID });
            }
        }
    }
}

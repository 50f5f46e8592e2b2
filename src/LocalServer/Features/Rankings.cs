using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>Who stands how high, players and neighbours together.</summary>
internal sealed class Rankings(Services services)
{
    private const int Shown = 100;

    /// <summary>The lists are the same for all, and cost more than anything else that a player can ask for.</summary>
    internal static readonly TimeSpan Fresh = TimeSpan.FromSeconds(5);

    private const int MostLists = 200;

    private readonly Dictionary<(RankType Type, int Hero, int Period), (DateTimeOffset Made, List<RankPlayerInfo> Lines)> _lists = [];

    [Answers(GAMECMD.CMD_RANK)]
    public SCMessage? Rank(Connection connection, CSMessage request)
    {
        var asked = request.csRankCommand ?? new();
        var reply = new CMD_RANK_SC { iRankType = asked.iRankType, iRankStatPeriod = asked.iRankStatPeriod, iHeroId = asked.iHeroId };
        if (asked.iRankType is not (RankType.enHeroKillCount or RankType.enRankType_HeroCupCnt))
        {
            // Or whoever names another hero each time would have the same list made each time.
            asked.iHeroId = 0;
        }

        var now = services.Time.GetLocalNow();
        var period = asked.iRankType == RankType.enHeroKillCount || HeroWeeks.IsForAll(asked.iRankType)
            ? Period.Week(now)
            : Period.Of(asked.iRankStatPeriod, now);
        var ending = period == Period.Forever ? Period.Season(now) : period;
        // At 0 the client would ask again and again.
        reply.iRankStatPeriodRemainHours = Math.Max((int)Math.Ceiling(ending.Left(now).TotalHours), 1);
        if (asked.iRankType == RankType.enRankType_FightTeam)
        {
            var clans = services.Clans.Ranking();
            reply.szRankList.AddRange(clans.Take(Shown).Select((clan, place) => Describe(clan, place + 1)));
            var own = services.Clans.Of(connection.AccountId)?.Id;
            reply.iSelfRank = clans.FindIndex(clan => clan.Id == own) + 1;
        }
        else if (RankingOf(asked) is { } ranking)
        {
            if (ranking == Scores.Followers)
            {
                CountFollowers(connection.AccountId);
            }

            var player = services.AccountOf(connection);
            reply.szRankList.AddRange(List(ranking, period, asked, saysStrength: asked.iRankType == RankType.enRankType_Valiant));
            (reply.iSelfRank, reply.iSelfRankValue) = PlaceOf(player, ranking, period);
            reply.szRankListLast.AddRange(List(ranking, ending.Before, asked, saysStrength: false));
            (reply.iSelfRankLast, _) = PlaceOf(player, ranking, ending.Before);
        }

        return new() { scRankCommand = reply };
    }

    private int? RankingOf(CMD_RANK_CS asked) => asked.iRankType switch
    {
        RankType.enRankType_Valiant or RankType.enRankType_Segment => Scores.Points,
        RankType.enRankType_TeamSegment => Scores.TeamPoints,
        RankType.enRankType_CpuCnt => Scores.Cups,
        RankType.enRankType_Fans => Scores.Followers,
        RankType.enHeroKillCount when IsHero(asked.iHeroId) => Scores.Hero(asked.iHeroId),
        RankType.enRankType_HeroCupCnt when IsHero(asked.iHeroId) => Scores.HeroCups(asked.iHeroId),
        _ when HeroWeeks.IsForAll(asked.iRankType) => (int)asked.iRankType,
        _ => null,
    };

    private bool IsHero(int id) => services.Tables.Find<Rows.TankItem>(id) is { mIsHero: 1 };

    /// <summary>Neighbours begin to follow a player without a word, so nobody else notes how many they are.</summary>
    private void CountFollowers(string player)
    {
        var followers = services.Follows.CountFollowersOf(player);
        if (Scores.Of(services.Accounts.Find(player)!, Scores.Followers, Period.Forever) != followers)
        {
            services.Accounts.Change(player, account => Scores.Set(account, Scores.Followers, Period.Forever, followers));
        }
    }

    /// <summary>The player's place, also beyond the list; 0 for who has done nothing for it.</summary>
    private (int Place, int Value) PlaceOf(Account player, int ranking, Period period) =>
        Scores.All(player).FirstOrDefault(score => score.Ranking == ranking && score.Period == period.Id) is { } score
            ? (services.Standings.PlaceOf(ranking, period, score.Value), score.Value)
            : default;

    private List<RankPlayerInfo> List(int ranking, Period period, CMD_RANK_CS asked, bool saysStrength)
    {
        var (now, key) = (services.Time.GetUtcNow(), (asked.iRankType, asked.iHeroId, period.Id));
        if (_lists.TryGetValue(key, out var known) && known.Made <= now && now < known.Made + Fresh)
        {
            return known.Lines;
        }

        var list = new List<RankPlayerInfo>();
        int? last = null;
        foreach (var (id, value) in services.Standings.Best(ranking, period, Shown))
        {
            if (services.Find(id) is { } account)
            {
                services.Clans.Show(account);
                // Equal ones share a place, as one's own place says it.
                var line = Describe(account, value == last ? list[^1].iRankPos : list.Count + 1, value, asked);
                last = value;
                line.iSecondRankData = saysStrength ? FightValue.Of(services.Tables, account.Assets, account.Assets.lstDefenseTankListCommander) : 0;
                list.Add(line);
            }
        }

        if (_lists.Count >= MostLists)
        {
            _lists.Clear();
        }

        _lists[key] = (now, list);
        return list;
    }

    private RankPlayerInfo Describe(Account account, int place, int value, CMD_RANK_CS asked) => new()
    {
        strUUID = account.Id,
        strName = account.Name,
        iRankPos = place,
        iHeadID = account.Head,
        iSex = account.Sex,
        iRankData = asked.iRankType switch
        {
            RankType.enRankType_Segment => SeasonRules.TierAt(services.Tables, value)?.mID ?? 1,
            RankType.enRankType_TeamSegment => TeamTiers.TierAt(services.Tables, value),
            _ => value,
        },
        iCupNum = account.Segment.iCup,
        iValiant = RankingOf(asked) == Scores.Points ? value : account.Segment.iValiantPoint,
        iHeroId = asked.iHeroId,
        sTeamName = account.Segment.strTeamName,
        bTokenChestValue = account.Assets.bTokenChestEnable,
        iPlayerLV = account.Segment.iPlayerLevel,
    };

    private static RankPlayerInfo Describe(Clan clan, int place) => new()
    {
        sFightTeamUUID = clan.Id,
        sTeamName = clan.Stored.strTeamName,
        iTeamFlagID = clan.Stored.iTeamFlagID,
        iNowMemberNum = clan.Members.Count,
        iMaxMemberNum = clan.Level.mMaxMember,
        iRankPos = place,
        iRankData = clan.Cups,
        iCupNum = clan.Cups,
    };
}

using System.Collections;
using System.Globalization;
using System.Reflection;
using Pimm.LocalServer;
using Pimm.LocalServer.Tests;
using Pimm.Shared.Rules;
using Pimm.Shared.Tables;
using ProtoBuf;
using Rows = Pimm.Shared.Tables;

namespace Pimm.Benchmarks;

/// <summary>
/// Somebody who comes again and again for half a year, takes all that there is to be had, and looks at every list. Tells what has stopped
/// coming, and what grows without end: whoever plays for a month sees neither.
/// </summary>
/// <param name="each">Comes every so many days.</param>
/// <param name="founds">A clan of his own, instead of joining one of neighbours.</param>
internal sealed class HalfYear(string name, int each, bool founds)
{
    private const int Plenty = 200_000, Enough = 100, ClanBoss = int.MaxValue;

    /// <summary>A list as long as that isn't looked at by anybody, and a message can become too long.</summary>
    private const int Long = 100;

    /// <summary>What comes only by chance may stay away for so many times its longest pause.</summary>
    private const int Patience = 3, ShortestPause = 14;

    private static readonly TimeSpan UntilFought = TimeSpan.FromMinutes(12), UntilAsked = TimeSpan.FromMinutes(2), FightOfBoss = TimeSpan.FromMinutes(1);

    private static readonly GAMECMD[] Lists =
    [
        GAMECMD.CMD_QUERY_ACTIVITY, GAMECMD.CMD_QUERY_SIGNIN, GAMECMD.CMD_QUERY_SEVEN_DAYAWARD, GAMECMD.CMD_DAY_TASK_REQ, GAMECMD.CMD_QUERY_SHOP,
        GAMECMD.CMD_QUERY_STORELIST, GAMECMD.CMD_QUERY_EVERYDAY_SHOP, GAMECMD.CMD_QUERY_ARENA_LIST, GAMECMD.CMD_QUERY_BATTLE_HISTORY,
        GAMECMD.CMD_TEAM_GET_GROUPLIST, GAMECMD.CMD_TEAM_GET_INVITELIST, GAMECMD.CMD_GET_TEAMLIST, GAMECMD.CMD_TEAM_HONOR_QUEUE,
        GAMECMD.CMD_QUERY_ROOMLIST, GAMECMD.CMD_TEAM_FIGHTTEAM_ROOMLIST, GAMECMD.CMD_MAIL_LIST, GAMECMD.CMD_QUERY_RANKNUMBERICAL,
        GAMECMD.CMD_CHAMPIONSHIP_QUERY_LIST, GAMECMD.CMD_SUGGEST_PLAYER, GAMECMD.CMD_QUERY_RANKPVE, GAMECMD.CMD_GET_PLAYERRECORD,
        GAMECMD.CMD_TEAM_CHATHISTORY_QUEUE, GAMECMD.CMD_REQ_RUNEPAGE_INFO, GAMECMD.CMD_REQ_ITEMBAG_INFO, GAMECMD.CMD_QUERY_SEGMENT,
        GAMECMD.CMD_QUERY_ASSETS, GAMECMD.CMD_TEAM_GET_APPLY_LIST,
    ];

    private readonly Dictionary<string, List<int>> _gains = [];
    private readonly SortedDictionary<string, List<int>> _lengths = new(StringComparer.Ordinal);
    private string _account = "", _token = "";

    /// <summary>Into a group of the clan. It comes among answers.</summary>
    private CMD_TEAM_NOTIFY_GROUP_INVITE_SC? _invitation;

    public static async Task Run(int days)
    {
        // Before a winter, so that the feast and the turn of the year lie in it.
        var time = new TestTime(new(2027, 9, 1, 17, 0, 0, TimeSpan.Zero));
        await using var server = new TestServer(GrownPlayers.Tables(), options => options with { Time = time });
        HalfYear[] players = [new("Daily", 1, founds: false), new("Captain", 1, founds: true), new("Weekly", 7, founds: false)];
        for (var day = 0; day < days; day++)
        {
            var comers = players.Where(player => day % player.Each == 0).ToList();
            // A new day forgets what was done before.
            comers.ForEach(player => player.Come(server).Dispose());
            await server.Restart(accounts => comers.ForEach(player => player.Prepare(accounts, server.Options.Tables, time.GetLocalNow())));
            foreach (var player in comers)
            {
                using var client = player.Come(server);
                player.Visit(client, server.Options.Tables, time, day);
            }

            time.Ahead += TimeSpan.FromDays(1);
        }

        var faults = players.Sum(player => player.Tell(days)) + server.Log.Distinct().Count();
        foreach (var line in server.Log.Distinct())
        {
            Console.WriteLine($"The server says: {line}");
        }

        Console.WriteLine($"{faults} faults");
    }

    private int Each => each;

    private TestClient Come(TestServer server)
    {
        var client = server.Connect();
        client.Login(_account, _token);
        if (_account.Length == 0)
        {
            (_account, _token) = (client.Account, client.Token);
            Settle(client);
        }

        Ask(client, new() { iCmd = GAMECMD.CMD_QUERY_ASSETS });
        return client;
    }

    /// <summary>He has fought, merged and worked today, and earned well.</summary>
    private void Prepare(Accounts accounts, GameTables tables, DateTimeOffset now)
    {
        accounts.Change(_account, account =>
        {
            (account.Assets.iGold, account.Assets.iDiamond) = (Plenty, Plenty);
            account.Assets.szTankList.ForEach(static hero => (hero.bisLock, hero.iQuality, hero.iHealthLv) = (false, 10, 100));
            foreach (var task in tables.Rows<Rows.DayTaskItem>().Values)
            {
                account.DayCounts[task.mTaskFinishType] = account.WeekCounts[task.mTaskFinishType] = Enough;
            }

            foreach (var row in HeroWeeks.All(tables, Period.Week(now)))
            {
                Scores.Set(account, HeroWeeks.RankingOf(row), Period.Week(now), Plenty);
            }
        });
    }

    private void Visit(TestClient client, GameTables tables, TestTime time, int day)
    {
        TakeGifts(client, tables, day);
        GoOnExpeditions(client, day);
        LiveInClan(client, time, day);
        foreach (var letter in Ask(client, new() { iCmd = GAMECMD.CMD_MAIL_LIST })?.scMailList?.mailList
            .Where(static letter => letter.szAttachment.Count > 0) ?? [])
        {
            Book("a letter with a present", day, Ask(client, new()
            {
                iCmd = GAMECMD.CMD_MAIL_GET_ATTACHMENT,
                csMailGetAttachment = new() { strMailUUID = letter.strMailUUID },
            })?.scMailGetAttachment?.iResult == 0);
        }

        foreach (var command in Lists)
        {
            Measure(Ask(client, new() { iCmd = command }), command.ToString());
        }
    }

    /// <summary>His first day: a name, a line-up for whatever needs one, and a clan.</summary>
    private void Settle(TestClient client)
    {
        client.Rename(name);
        foreach (var kind in Enum.GetValues<enSaveCommanderType>())
        {
            var lineUp = new CMD_SAVE_COMMANDER_TANK_CS { iCommanderType = kind };
            lineUp.lstTankListCommander.Add(new() { iTankID = 1, iTankUUID = 1 });
            Ask(client, new() { iCmd = GAMECMD.CMD_SAVE_COMMANDER_TANK, csSaveCommanderTank = lineUp });
        }

        if (founds)
        {
            Ask(client, new() { iCmd = GAMECMD.CMD_CREATE_TEAM, csCreateTeam = new() { strTeamName = "Old friends", iTeamFlagID = 1 } });
            Ask(client, new() { iCmd = GAMECMD.CMD_TEAM_APPOINT_COMMANDER, csAppointCommander = new() { strUUID = _account, bIsAppoint = true } });
        }
        else
        {
            var clan = Ask(client, new() { iCmd = GAMECMD.CMD_GET_TEAMLIST })!.scGetTeamList!.szTeamList[0];
            Ask(client, new() { iCmd = GAMECMD.CMD_REQ_JOIN_TEAM, csReqJoinTeam = new() { strTeamUUID = clan.strTeamUUID } });
        }
    }

    private void TakeGifts(TestClient client, GameTables tables, int day)
    {
        Book("signing in", day, Ask(client, new() { iCmd = GAMECMD.CMD_SIGNIN_GETAWARD })?.scSignInGetAward is not null);
        Book("the season token", day, Buy(client, KnownNumbers.SeasonToken));
        Book("the token's gift", day, Buy(client, KnownNumbers.TokenGift));
        var tasks = Ask(client, new() { iCmd = GAMECMD.CMD_DAY_TASK_REQ })!.scDayTaskReq!.stTaskDataList;
        Book("tasks", day, tasks.Count(task =>
            Ask(client, new()
            {
                iCmd = GAMECMD.CMD_DAY_TASK_GET_REWARD,
                csDayTaskGetReward = new() { iTaskID = task.iTaskID },
            })?.scDayTaskGetReward?.iResult == 0) > 0);
        Book("a chest for tasks", day, Sold(enShopItemType.enShopItemType_Chest_DayTask));
        Book("the free chest", day, Sold(enShopItemType.enShopItemType_Chest_Online));
        var assets = Ask(client, new() { iCmd = GAMECMD.CMD_QUERY_ASSETS })!.scQueryAssets!.assets!;
        Book("the gift of the day", day, assets.sEveryDayGift?.lstShopID.Exists(gift => Buy(client, gift.iProductID)) ?? false);
        foreach (var now in Ask(client, new() { iCmd = GAMECMD.CMD_QUERY_RANKNUMBERICAL })!.scQueryRankNumberical!.lstRankType)
        {
            var present = Ask(
                client, new() { iCmd = GAMECMD.CMD_RECEIVE_RANKNUMBERICAL_REWARD, csReceiveRanknumbericalReward = new() { iRankType = now.iRankType } });
            Book("the present of a week", day, present?.scReceiveRanknumbericalReward?.iResult == 0);
        }

        bool Sold(enShopItemType kind) => tables.Rows<Rows.ShopItem>().Values.Where(row => row.mItemType == (int)kind).Count(row => Buy(client, row.mID)) > 0;
    }

    private void GoOnExpeditions(TestClient client, int day)
    {
        var ways = Ask(client, new()
        {
            iCmd = GAMECMD.CMD_PLAYERINFO_ACHIEVEMENT,
            csPlayerInfoAchievement = new() { iAchievementItemType = enAchievementItemType.enAchievementItemType_Conquer, strPlayerUUID = _account },
        })!.scPlayerInfoAchievement!.szAchievementList.ConvertAll(static way => way.iAchievementID);
        Book("what an expedition has found", day, ways.Count(way =>
            Ask(client, new()
            {
                iCmd = GAMECMD.CMD_PLAYERINFO_ACHIEVEMENT_RECEIVE,
                csPlayerInfoAchievementReceive = new() { iAchievementID = way },
            })?.scPlayerInfoAchievementReceive?.iResult == 0) > 0);
        var heroes = Ask(client, new() { iCmd = GAMECMD.CMD_QUERY_ASSETS })!.scQueryAssets!.assets!.szTankList
            .Select(static (hero, place) => EntryId.Of(place, hero.iTankID)).ToList();
        Book("an expedition that sets out", day, ways.Exists(way =>
        {
            var order = new CMD_ACTIVE_ARCHIVE_CS { iArchiveID = way, iArchiveType = (int)enAchievementItemType.enAchievementItemType_Conquer };
            order.lstTankUUID.AddRange(heroes.Take(KnownNumbers.LineUpHeroes));
            return Ask(client, new() { iCmd = GAMECMD.CMD_ACTIVE_ARCHIVE, csActiveArchive = order })?.scActiveArchive?.iResult == 0;
        }));
    }

    private void LiveInClan(TestClient client, TestTime time, int day)
    {
        if (Ask(client, new() { iCmd = GAMECMD.CMD_TEAM_GET_PLAYER_TEAM_INFO })?.scReqPlayerTeamInfo is not { iResult: 0 } clan)
        {
            Book("a clan", day, isThere: false);
            return;
        }

        Book("a clan", day, isThere: true);
        if (clan.lstBossInfo.Find(static boss => boss.bEnable) is { } awake)
        {
            var isFought = Ask(client, new()
            {
                iCmd = GAMECMD.CMD_ROOM_START,
                startRoom = new() { iGamePVENodeID = awake.iPVEID, bClientGame = true },
            })?.scStartRoom?.iResult == 0;
            Book("a fight against the clan's boss", day, isFought);
            if (isFought)
            {
                time.Ahead += FightOfBoss;
                var report = new CMD_FINISH_GAME_CS();
                report.gameResult.Add(new() { iSide = RoomSide.enRoomSide_Blue });
                report.lstPlayerProperty.Add(new() { key = (int)enPlayerProperty.enPlayerProperty_BossDamageHP, value = ClanBoss });
                Ask(client, new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = report });
            }
        }

        if (!founds)
        {
            // Somebody who leads a group asks whoever has none, once he has been there for a moment.
            time.Ahead += UntilAsked;
            Ask(client, new() { iCmd = GAMECMD.CMD_QUERY_ASSETS });
            if (_invitation is { } invitation)
            {
                _invitation = null;
                Ask(client, new()
                {
                    iCmd = GAMECMD.CMD_TEAM_GROUP_INVITE_ANSWER,
                    csTeamGroupInviteAnswer = new() { strGoupUUID = invitation.strGroupUUID, strTeamUUID = invitation.strTeamUUID },
                });
            }
        }

        Book("a championship", day, Ask(client, new() { iCmd = GAMECMD.CMD_TEAM_JOIN_MATCH, csTeamJoinMatch = new() })?.scTeamJoinMatch?.iResult == 0);
        time.Ahead += UntilFought;
        if (!founds)
        {
            Ask(client, new() { iCmd = GAMECMD.CMD_TEAM_GROUP_LEAVE, csTeamGroupLeave = new() });
        }
    }

    private bool Buy(TestClient client, int row) =>
        Ask(client, new() { iCmd = GAMECMD.CMD_BUY_SHOPITEM, buyShopItem = new() { iShopID = row } })?.scBuyShopItem?.iResult == 0;

    /// <summary>The answer among all else that comes; null when there is none. The server answers in turn, so a ping ends the wait.</summary>
    private SCMessage? Ask(TestClient client, CSMessage request)
    {
        client.SendAll([request, new() { iCmd = GAMECMD.CMD_PING }]);
        SCMessage? answer = null;
        while (client.Receive() is { iCmd: not GAMECMD.CMD_PING } reply)
        {
            _invitation = reply.scTeamNotifyGroupInvite ?? _invitation;
            answer = reply.iCmd == request.iCmd ? reply : answer;
        }

        return answer;
    }

    private void Book(string gain, int day, bool isThere)
    {
        if (!_gains.TryGetValue(gain, out var days))
        {
            _gains[gain] = days = [];
        }

        if (isThere && (days.Count == 0 || days[^1] != day))
        {
            days.Add(day);
        }
    }

    /// <summary>Notes how long each list of a message is.</summary>
    private void Measure(object? value, string path)
    {
        foreach (var member in value?.GetType().GetProperties().Where(static member => member.IsDefined(typeof(ProtoMemberAttribute))) ?? [])
        {
            switch (member.GetValue(value))
            {
                case string or byte[] or null:
                    break;

                case ICollection list:
                    var place = $"{path}.{member.Name}";
                    if (!_lengths.TryGetValue(place, out var lengths))
                    {
                        _lengths[place] = lengths = [];
                    }

                    lengths.Add(list.Count);
                    break;

                case var inner when inner.GetType().IsClass:
                    Measure(inner, $"{path}.{member.Name}");
                    break;
            }
        }
    }

    /// <returns>How many faults there are.</returns>
    private int Tell(int days)
    {
        Console.WriteLine($"{name}:");
        var faults = 0;
        foreach (var (gain, came) in _gains)
        {
            var pause = came.Zip(came.Skip(1), static (one, next) => next - one).DefaultIfEmpty(ShortestPause).Max();
            var isOver = came.Count == 0 || days - came[^1] > Math.Max(pause * Patience, ShortestPause * each);
            faults += isOver ? 1 : 0;
            Console.WriteLine(string.Create(
                CultureInfo.InvariantCulture,
                $"  {came.Count,4} x {gain}{(came.Count > 0 ? $", last on day {came[^1] + 1}" : "")}{(isOver ? "  STOPPED" : "")}"));
        }

        foreach (var (place, lengths) in _lengths.Where(static list => list.Value[^1] > Long && list.Value[^1] > list.Value[list.Value.Count / 2] * 1.2))
        {
            faults++;
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"  {place} GROWS: {lengths[0]}, {lengths[lengths.Count / 2]}, {lengths[^1]}"));
        }

        return faults;
    }
}

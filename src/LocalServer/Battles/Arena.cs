using System.Text;
using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>Attacks on other players and on neighbours: who may begin one, what it costs, and what both sides win or lose.</summary>
internal sealed class Arena(Services services)
{
    private const int PointsWon = 20, PointsLost = 10;

    /// <summary>Also who was away for weeks was attacked in the last night, in seconds.</summary>
    private const int LongestAgo = 12 * 3600;

    /// <summary>Who beats somebody with so many points more gets another one.</summary>
    private const int StepOfPoints = 10;

    private readonly Fighters _fighters = new(services.Tables);

    /// <param name="opponentId">Another player or a neighbour.</param>
    /// <returns>The answer; null for somebody who is fighting already.</returns>
    public SCMessage? Begin(Connection connection, Rows.PvELevelItem level, string opponentId)
    {
        if (services.Hosts.Of(connection.AccountId) is Attack known && known.Seat.Viewer == connection)
        {
            return null;
        }

        var attacker = services.AccountOf(connection);
        if (services.Hosts.Of(attacker.Id) is not null || !HasHeroes(attacker.Assets.lstAttackTankListCommander) || opponentId == attacker.Id
            || services.Find(opponentId) is not { Profile: not null } opponent || !HasHeroes(opponent.Assets.lstDefenseTankListCommander))
        {
            return Refused();
        }

        if (!services.Hosts.MakeRoom(attacker.Id))
        {
            return new() { scStartRoom = new() { iResult = 1, iErrorCode = ErrorCode.en_ErrorCode_NoBattlefield } };
        }

        if (!Pay(attacker.Id, out var price))
        {
            return Refused();
        }

        // With the defence that he may have got just now: the records show it.
        var attack = new Attack(services, services.AccountOf(connection), opponent, services.Time.GetUtcNow(), price);
        attack.Seat.Viewer = connection;
        Start(attack, level, connection.ClientVersion);
        return new() { scStartRoom = new() };
    }

    /// <summary>
    /// A neighbour attacks a player who was away, at most once a day. It is fought when the player comes back, as it takes a moment, and is
    /// said to have been before.
    /// </summary>
    public void Raid(Connection connection)
    {
        var player = services.AccountOf(connection);
        if (player.AwaySince == 0 || services.Hosts.IsFull || !HasHeroes(player.Assets.lstDefenseTankListCommander)
            || services.Tables.Find<Rows.PvELevelItem>(KnownNumbers.ArenaLevel) is not { } level || Opponents.VisitorFor(services, player) is not { } visitor)
        {
            return;
        }

        var begun = services.Now - Random.Shared.Next(Math.Clamp(services.Now - player.AwaySince, 1, LongestAgo));
        var isFirstToday = !services.IsToday(player.LastRaid);
        services.Accounts.Change(player.Id, account => (account.AwaySince, account.LastRaid) = (0, services.Now));
        if (isFirstToday)
        {
            Start(new(services, visitor, player, DateTimeOffset.FromUnixTimeSeconds(begun), null), level, connection.ClientVersion);
        }
    }

    /// <summary>Books an attack.</summary>
    /// <param name="report">How it has ended; null when it was cut short.</param>
    public void End(Attack attack, CMD_FINISH_GAME_CS? report)
    {
        var reply = report is null ? CallOff(attack) : Book(attack, report);
        attack.Seat.Viewer?.Send(reply);
    }

    private static SCMessage Refused() => new() { scStartRoom = new() { iResult = 1 } };

    private static SCMessage Failed() => new() { iCmd = GAMECMD.CMD_ERROR_MSG, scErrorMsg = new() { iErrorCode = ErrorCode.en_ErrorCode_SYSERROR } };

    private static bool HasHeroes(List<TankInfoCommander> lineUp) => lineUp.Exists(position => position.iTankID > 0);

    private static int PointsOf(Account account) => Math.Max(account.Segment.iValiantPoint, SeasonRules.FirstPoints);

    private void Start(Attack attack, Rows.PvELevelItem level, int version)
    {
        var order = _fighters.Order(level, _fighters.Defender(attack.Defender), _fighters.Attacker(attack.Attacker, version));
        order.lstclientParam.Add(new() { strKey = "strGameUUID", strValue = attack.Game });
        services.Hosts.Start(attack, order);
    }

    /// <summary>A free fight of the day, or a ticket. Whoever attacks can be paid back, so he has a defence from then on.</summary>
    private bool Pay(string account, out Award? price)
    {
        Award? ticket = null;
        var hasPaid = services.Accounts.Try(account, holding =>
        {
            var defence = holding.Assets.lstDefenseTankListCommander;
            if (!HasHeroes(defence))
            {
                defence.Clear();
                defence.AddRange(holding.Assets.lstAttackTankListCommander);
            }

            if (holding.Assets.iArenaCount > 0)
            {
                holding.Assets.iArenaCount--;
                return true;
            }

            return holding.Take((ticket = Holding.Item(KnownNumbers.ArenaTicket, 1)).Value);
        });
        price = ticket;
        return hasPaid;
    }

    /// <summary>Nobody has won, so nothing has happened.</summary>
    private SCMessage CallOff(Attack attack)
    {
        Change(attack.Attacker, account =>
        {
            if (attack.Price is { } ticket)
            {
                new Holding(account, services.Tables).Give(ticket);
            }
            else
            {
                // A new day may have begun, with all of its fights.
                account.Assets.iArenaCount = Math.Min(account.Assets.iArenaCount + 1, Offers.ArenaFights(services.Tables));
            }
        });
        return attack.Seat.HasJoined
            ? Describe(attack, new() { iGameResult = enGameResule.enGameResule_Draw }, 0, 0)
            : Failed();
    }

    private SCMessage Book(Attack attack, CMD_FINISH_GAME_CS report)
    {
        var (red, blue) = (ScoreOf(RoomSide.enRoomSide_Red), ScoreOf(RoomSide.enRoomSide_Blue));
        var isWin = !attack.Seat.HasGivenUp && blue > red;
        var result = new PlayerGameResult
        {
            iRedScore = red,
            iBlueScore = blue,
            iGameResult = isWin ? enGameResule.enGameResule_Win : enGameResule.enGameResule_Fail,
            oldSegment = services.Find(attack.Attacker.Id)!.Segment,
        };
        var (won, lost) = MovePoints(attack, isWin);
        Change(attack.Attacker, account =>
        {
            if (!attack.Seat.HasGivenUp)
            {
                Deeds.Count(account, DayTaskType.en_DayTaskType_Play_PVEArena);
                Deeds.Count(account, DayTaskType.en_DayTaskType_JoinSenior_PVE);
            }

            if (isWin)
            {
                TokenTrack.Win(services, account);
            }

            FightRecords.Count(account.Segment, FightRecords.Attacks, isWin);
            var lineUp = attack.Attacker.Assets.lstAttackTankListCommander;
            Scores.AddCups(account, services.Tables, isWin, services.Time.GetLocalNow(), lineUp);
            HeroWeeks.Count(account, lineUp, Math.Min(blue, KnownNumbers.LineUpHeroes), services.Time.GetLocalNow());
        });
        if (!attack.Seat.HasGivenUp && !services.Neighbours.Has(attack.Attacker.Id))
        {
            var level = services.Tables.Find<Rows.PvELevelItem>(KnownNumbers.ArenaLevel)!;
            Spoils.Bring(
                services,
                attack.Attacker.Id,
                (holding, things) => Spoils.Book(holding, level, isWin, isFirst: true, services.Now, result, things),
                comesOnce: false,
                result);
        }

        if (!services.Neighbours.Has(attack.Attacker.Id))
        {
            services.Clans.Fought(attack.Attacker.Id, isWin);
        }

        var flags = WinFlag(attack, isWin);
        Remember(attack, attack.Attacker, attack.Defender, enBattleType.enBattleType_Active, won);
        Remember(attack, attack.Defender, attack.Attacker, enBattleType.enBattleType_Passive, lost);
        var reply = Describe(attack, result, won, lost);
        reply.scGameResult!.memberList[0].vecNationalFlag.AddRange(flags);
        return reply;

        int ScoreOf(RoomSide side) => report.gameResult.Find(score => score.iSide == side)?.iScore ?? 0;
    }

    /// <summary>Whoever has won gets the other's flag. Nobody was beaten who has given up.</summary>
    /// <returns>What is new to the attacker.</returns>
    private List<string> WinFlag(Attack attack, bool isWin)
    {
        List<string> flags = [];
        if (isWin)
        {
            Change(attack.Attacker, account => flags = Flags.Win(account, services.Tables, [attack.Defender.Profile?.strFlag ?? ""]));
        }
        else if (!attack.Seat.HasGivenUp)
        {
            Change(attack.Defender, account => Flags.Win(account, services.Tables, [attack.Attacker.Profile?.strFlag ?? ""]));
        }

        return flags;
    }

    /// <summary>
    /// The more the loser had, the more there is to win, and the loser pays half of it. So nobody gets far by beating a second account
    /// of his own, and everybody may be attacked at any time.
    /// </summary>
    /// <returns>What attacker and defender got.</returns>
    private (int Attacker, int Defender) MovePoints(Attack attack, bool isWin)
    {
        var (usual, half) = Cells.Ints(services.Tables.Global(enGlobal.KEY_ARENA_POINT)) is [> 0 and var more, var less, ..]
            ? (more, less)
            : (PointsWon, PointsLost);
        var (winner, loser) = isWin ? (attack.Attacker, attack.Defender) : (attack.Defender, attack.Attacker);
        var lead = PointsOf(services.Find(loser.Id)!) - PointsOf(services.Find(winner.Id)!);
        var prize = Math.Clamp(usual + lead / StepOfPoints, 0, usual * 3 / 2);
        var (won, lost) = (AddPoints(winner, isWin || IsFight(attack) ? prize : 0, isWin), AddPoints(loser, -prize * half / usual, !isWin));
        return isWin ? (won, lost) : (lost, won);
    }

    /// <summary>Whoever attacks and gives up, or hasn't come to the arena yet, is no opponent: to beat him brings nothing.</summary>
    private bool IsFight(Attack attack) => !attack.Seat.HasGivenUp
        && (services.Neighbours.Has(attack.Attacker.Id) || attack.Attacker.Segment.iPlayerLevel >= SeasonRules.OpenLevel(services.Tables));

    private int AddPoints(Account player, int count, bool isAttacker)
    {
        var change = 0;
        Change(player, account =>
        {
            var before = PointsOf(account);
            var tier = account.Segment.iSegment;
            var after = Math.Max(before + count, SeasonRules.FirstPoints);
            Scores.SetPoints(account, services.Tables, after, services.Time.GetLocalNow(), isAttacker);
            // The arena's ladder goes by the best score ever.
            account.Counts[(int)ArchiveType.en_ArchiveType_Valiant] = Math.Max(
                account.Counts.GetValueOrDefault((int)ArchiveType.en_ArchiveType_Valiant), after);
            change = after - before;
            if (account.Segment.iSegment > tier)
            {
                services.TellOfRise(account.Id, SystemMessageType.en_SystemMessageType_Segment, account.Segment.iSegment);
            }
        });
        return change;
    }

    /// <summary>Neighbours keep nothing of what happens to them.</summary>
    private void Change(Account player, Action<Account> change)
    {
        if (!services.Neighbours.Has(player.Id))
        {
            services.Accounts.Change(player.Id, change);
        }
    }

    /// <summary>Writes the battle into the history of one side. Who was attacked is told at once, or when he comes back.</summary>
    private void Remember(Attack attack, Account owner, Account other, enBattleType type, int change)
    {
        if (services.Neighbours.Has(owner.Id))
        {
            return;
        }

        var record = new stBattleHistoryInfo
        {
            strUUID = other.Id,
            iHeadId = other.Head,
            strActorName = Encoding.UTF8.GetBytes(other.Name),
            iSex = other.Sex,
            iPlayerLV = other.Segment.iPlayerLevel,
            iBattleBeginTime = (uint)attack.Begun.ToUnixTimeSeconds(),
            iValiantPointChange = change,
            iBattleType = type,
            strGameUUID = attack.Game,
        };
        var team = ShownTeam.Of(services.Tables, other);
        record.szTankList.AddRange(team.Heroes);
        record.lstDefenseTankListCommander.AddRange(team.LineUp);
        var isNews = type == enBattleType.enBattleType_Passive;
        services.History.Add(owner.Id, record, isNews);
        services.Follows.KeepFan(other.Id, owner.Id);
        if (isNews)
        {
            services.Players.Find(owner.Id)?.Send(
                new() { iCmd = GAMECMD.CMD_QUERY_BATTLE_HISTORY, scQueryBattleHistory = services.History.Describe(owner.Id, services.Now) });
        }
    }

    private SCMessage Describe(Attack attack, PlayerGameResult result, int change, int changeOfOpponent)
    {
        var (account, opponent) = (services.Find(attack.Attacker.Id)!, services.Find(attack.Defender.Id)!);
        (result.iGameRule, result.iSelfSide, result.iRank) = (RoomGameRule.enRoomGameRule_Commander, RoomSide.enRoomSide_Blue, 1);
        result.oldSegment ??= account.Segment;
        result.segment = account.Segment;
        var finish = new CMD_GAME_FINISH_SC { result = result };
        var (own, other) = (Features.Battles.MemberOf(services, account), Features.Battles.MemberOf(services, opponent));
        (own.iValiantPoint, own.iGetValiantPoint) = (PointsOf(account), change);
        (own.iPeerPlayerLV, own.iPeerValiantPoint, own.iPeerGetValiantPoint) = (opponent.Segment.iPlayerLevel, PointsOf(opponent), changeOfOpponent);
        (other.iSide, other.iValiantPoint, other.iGetValiantPoint) = (RoomSide.enRoomSide_Red, PointsOf(opponent), changeOfOpponent);
        finish.memberList.Add(own);
        finish.memberList.Add(other);
        return new() { iCmd = GAMECMD.CMD_GAME_FINISH, scGameResult = finish };
    }
}

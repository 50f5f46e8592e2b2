using System.Text;
using Pimm.Shared.Protocol;
using Pimm.Shared.Rules;

namespace Pimm.LocalServer;

/// <summary>Attacks on other players: who may begin one, what it costs, and what both sides win or lose.</summary>
internal sealed class Arena(Services services)
{
    /// <summary>The level that stands for all attacks.</summary>
    public const int Level = 2001;

    /// <summary>Lets a player fight once more when the free fights of the day are used up.</summary>
    private const int Ticket = 2008;

    private const int PointsWon = 20, PointsLost = 10;

    private readonly Fighters _fighters = new(services.Tables);

    /// <param name="opponentId">Another account, or a robot of the tables.</param>
    /// <returns>The answer; null for somebody who is fighting already.</returns>
    public SCMessage? Begin(Connection connection, Rows.PvELevelItem level, string opponentId)
    {
        if (services.Hosts.Of(connection.AccountId) is { } known && known.Viewer == connection)
        {
            return null;
        }
        var attacker = services.AccountOf(connection);
        if (services.Hosts.Of(attacker.Id) is not null || !HasHeroes(attacker.Assets.lstAttackTankListCommander)
            || FindOpponent(opponentId) is not { } opponent || opponent.Id == attacker.Id)
        {
            return Refused();
        }
        if (services.Options.StartBattle is null || services.Hosts.IsFull)
        {
            return Failed();
        }
        if (!Pay(attacker.Id, out var price))
        {
            return Refused();
        }

        var attack = new Attack(Guid.NewGuid().ToString("N"), attacker.Id, opponent, services.Time.GetUtcNow(), price) { Viewer = connection };
        var order = _fighters.Order(level, opponent.Fighter, Fighters.Attacker(attacker, connection.ClientVersion));
        order.lstclientParam.Add(new() { strKey = "strGameUUID", strValue = attack.Game });
        services.Hosts.Start(attack, order, End);
        return new() { scStartRoom = new() };
    }

    private static SCMessage Refused() => new() { scStartRoom = new() { iResult = 1 } };

    private static SCMessage Failed() => new() { iCmd = GAMECMD.CMD_ERROR_MSG, scErrorMsg = new() { iErrorCode = ErrorCode.en_ErrorCode_SYSERROR } };

    private static bool HasHeroes(List<TankInfoCommander> lineUp) => lineUp.Exists(position => position.iTankID > 0);

    private Opponent? FindOpponent(string id)
    {
        if (services.Accounts.Find(id) is { Profile: { } profile } account)
        {
            return HasHeroes(account.Assets.lstDefenseTankListCommander)
                ? new(account.Id, profile.strName, profile.iHeadId, profile.iSex, account.Segment.iPlayerLevel, PointsOf(account), false, Fighters.Defender(account))
                : null;
        }
        return services.Tables.Rows<Rows.PvELevelItem>().Values.FirstOrDefault(
                level => level.mRobotID.Length > 0 && level.mPvEType != Bosses.Kind && level.mRobotID.Equals(id, StringComparison.OrdinalIgnoreCase)) is { } home
            ? RobotOf(home)
            : null;
    }

    private Opponent RobotOf(Rows.PvELevelItem home)
    {
        var fighter = _fighters.Robot(home);
        fighter.AssetsData!.lstDefenseTankListCommander.AddRange(fighter.AssetsData.lstTankListCommander);
        var row = services.Tables.Rows<Rows.PvERobotItem>().Values.FirstOrDefault(row => row.mAccoutID == home.mRobotID);
        return new(fighter.strUUID, fighter.strNickName, Math.Max(row?.mPortrait ?? 0, 1), row?.mSex ?? 0, Math.Max(home.mOpenLevel, 1), SeasonRules.FirstPoints, true, fighter);
    }

    private static int PointsOf(Account account) => Math.Max(account.Segment.iValiantPoint, SeasonRules.FirstPoints);

    /// <summary>A free fight of the day, or a ticket.</summary>
    private bool Pay(string account, out Award? price)
    {
        Award? ticket = null;
        var hasPaid = services.Accounts.Try(account, holding =>
        {
            if (holding.Assets.iArenaCount > 0)
            {
                holding.Assets.iArenaCount--;
                return true;
            }
            return holding.Take((ticket = Holding.Item(Ticket, 1)).Value);
        });
        price = ticket;
        return hasPaid;
    }

    private void End(Attack attack, CMD_FINISH_GAME_CS? report)
    {
        var reply = report is null ? CallOff(attack) : Book(attack, report);
        attack.Viewer?.Send(reply);
    }

    /// <summary>Nobody has won, so nothing has happened.</summary>
    private SCMessage CallOff(Attack attack)
    {
        services.Accounts.Try(attack.Attacker, holding =>
        {
            if (attack.Price is { } ticket)
            {
                holding.Give(ticket);
            }
            else
            {
                holding.Assets.iArenaCount++;
            }
            return true;
        });
        return attack.HasJoined
            ? Describe(attack, new() { iGameResult = enGameResule.enGameResule_Draw }, 0, 0)
            : Failed();
    }

    private SCMessage Book(Attack attack, CMD_FINISH_GAME_CS report)
    {
        var (red, blue) = (ScoreOf(RoomSide.enRoomSide_Red), ScoreOf(RoomSide.enRoomSide_Blue));
        var isWin = !attack.IsGivenUp && blue > red;
        var before = services.Accounts.Find(attack.Attacker)!;
        var result = new PlayerGameResult();
        var level = services.Tables.Find<Rows.PvELevelItem>(Level)!;
        if (!attack.IsGivenUp && !services.Accounts.Try(attack.Attacker, holding =>
        {
            Spoils.Book(holding, level, isWin, isFirst: true, services.Now, result);
            return true;
        }))
        {
            // The player owns too much for more. The points count all the same.
            result = new();
        }
        (result.iRedScore, result.iBlueScore, result.oldSegment) = (red, blue, before.Segment);
        result.iGameResult = isWin ? enGameResule.enGameResule_Win : enGameResule.enGameResule_Fail;
        var won = Change(attack.Attacker, isWin);
        services.Accounts.Change(attack.Attacker, account => Deeds.AddToDay(account, DayTaskType.en_DayTaskType_Play_PVEArena, 1));
        services.Clans.Fought(attack.Attacker, isWin);
        var lost = attack.Opponent.IsRobot ? 0 : Change(attack.Opponent.Id, !isWin);

        services.History.Add(attack.Attacker, Record(attack, enBattleType.enBattleType_Active, won, attack.Opponent), isNews: false);
        if (!attack.Opponent.IsRobot)
        {
            var attacker = new Opponent(
                before.Id, before.Profile?.strName ?? "", before.Profile?.iHeadId ?? 0, before.Profile?.iSex ?? 0, before.Segment.iPlayerLevel, 0, false, Fighters.Defender(before));
            services.History.Add(attack.Opponent.Id, Record(attack, enBattleType.enBattleType_Passive, lost, attacker), isNews: true);
        }
        return Describe(attack, result, won, lost);

        int ScoreOf(RoomSide side) => report.gameResult.Find(score => score.iSide == side)?.iScore ?? 0;
    }

    /// <summary>Gives or takes points.</summary>
    /// <returns>How many.</returns>
    private int Change(string id, bool isWin)
    {
        var stakes = Cells.Ints(services.Tables.Global(enGlobal.KEY_ARENA_POINT));
        var change = isWin ? (stakes is [var won, ..] ? won : PointsWon) : -(stakes is [_, var lost, ..] ? lost : PointsLost);
        var (before, after) = (0, 0);
        services.Accounts.Change(id, account =>
        {
            before = PointsOf(account);
            after = Math.Max(before + change, SeasonRules.FirstPoints);
            account.Segment.iValiantPoint = after;
            account.Counts[(int)ArchiveType.en_ArchiveType_Valiant] = after;
        });
        return after - before;
    }

    private stBattleHistoryInfo Record(Attack attack, enBattleType type, int change, Opponent other)
    {
        var record = new stBattleHistoryInfo
        {
            strUUID = other.Id,
            iHeadId = other.Portrait,
            strActorName = Encoding.UTF8.GetBytes(other.Name),
            iSex = (enSex)other.Sex,
            iPlayerLV = other.Level,
            iBattleBeginTime = (uint)attack.Begun.ToUnixTimeSeconds(),
            iValiantPointChange = change,
            iBattleType = type,
            strGameUUID = attack.Game,
        };
        var (heroes, lineUp) = Fighters.LineUpOf(other.Fighter, other.IsRobot);
        record.szTankList.AddRange(heroes);
        record.lstDefenseTankListCommander.AddRange(lineUp);
        return record;
    }

    private SCMessage Describe(Attack attack, PlayerGameResult result, int change, int changeOfOpponent)
    {
        var account = services.Accounts.Find(attack.Attacker)!;
        var opponent = attack.Opponent;
        var points = opponent.IsRobot || services.Accounts.Find(opponent.Id) is not { } other ? opponent.Points : PointsOf(other);
        (result.iGameRule, result.iSelfSide, result.iRank) = (RoomGameRule.enRoomGameRule_Commander, RoomSide.enRoomSide_Blue, 1);
        result.oldSegment ??= account.Segment;
        result.segment = account.Segment;
        var finish = new CMD_GAME_FINISH_SC { result = result };
        var own = Features.Battles.MemberOf(account);
        (own.iValiantPoint, own.iGetValiantPoint) = (PointsOf(account), change);
        (own.iPeerPlayerLV, own.iPeerValiantPoint, own.iPeerGetValiantPoint) = (opponent.Level, points, changeOfOpponent);
        finish.memberList.Add(own);
        finish.memberList.Add(new()
        {
            strUUID = opponent.Id,
            strPlayerName = opponent.Name,
            iHeadID = opponent.Portrait,
            iSide = RoomSide.enRoomSide_Red,
            iTankID = opponent.Fighter.gameTank?.iTankID ?? 0,
            iRank = 1,
            iPlayerLV = opponent.Level,
            iValiantPoint = points,
            iGetValiantPoint = changeOfOpponent,
        });
        return new() { iCmd = GAMECMD.CMD_GAME_FINISH, scGameResult = finish };
    }
}

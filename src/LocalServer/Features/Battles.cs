using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>
/// Levels of the world map. The client runs these battles itself and says how they ended, so a result counts only for a
/// battle that was begun here, and only once. Attacks on other players begin and end here too, but the server plays them.
/// </summary>
internal sealed class Battles(Services services)
{
    /// <summary>No battle is over sooner.</summary>
    private static readonly TimeSpan ShortestBattle = TimeSpan.FromSeconds(1.5);

    private const int LessonLevel = 1;

    private readonly Fighters _fighters = new(services.Tables);
    private readonly Arena _arena = new(services);

    [Answers(GAMECMD.CMD_ROOM_START)]
    public SCMessage? Start(Connection connection, CSMessage request)
    {
        var asked = request.startRoom ?? new();
        var account = services.AccountOf(connection);
        // The lesson is fought on the first level, and like any level by the client, which doesn't say so.
        var level = services.Tables.Find<Rows.PvELevelItem>(asked.bGuideBattle ? LessonLevel : asked.iGamePVENodeID);
        if (level?.mID == Arena.Level)
        {
            return _arena.Begin(connection, level, asked.strActorUUID);
        }
        if (!(asked.bClientGame || asked.bGuideBattle) || level is null
            || !Campaign.MayFight(services.Tables, account, level)
            || (level.mCost.Length > 0 && !services.Accounts.Try(account.Id, holding => holding.Take(Cells.Triples(level.mCost)))))
        {
            connection.Battle = null;
            return new() { scStartRoom = new() { iResult = 1, bClientGame = asked.bClientGame } };
        }
        connection.Battle = new(account.Id, level, services.Time.GetUtcNow());
        connection.Send(new() { iCmd = GAMECMD.CMD_ROOM_START, scStartRoom = new() { bClientGame = true } });
        var order = _fighters.Order(level, _fighters.Robot(level), Fighters.Player(account, connection.ClientVersion));
        order.gameContext!.bGuideBattle = asked.bGuideBattle;
        return new() { iCmd = GAMECMD.CMD_CREATE_GAME, scCreateGame = order };
    }

    [Answers(GAMECMD.CMD_FINISH_GAME)]
    public SCMessage? Finish(Connection connection, CSMessage request)
    {
        // Whoever plays an attack knows how it stands; the player can only give up.
        if (services.Hosts.Pass(connection, new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = new() { bForcedefeat = true } }))
        {
            return null;
        }
        if (connection.Battle is not { } battle || battle.AccountId != connection.AccountId
            || services.Time.GetUtcNow() - battle.Begun < ShortestBattle)
        {
            // Most likely the second word about a battle that was given up.
            return null;
        }
        connection.Battle = null;
        var said = request.csFinishGame ?? new();
        var isWin = !said.bForcedefeat && ScoreOf(RoomSide.enRoomSide_Blue) > ScoreOf(RoomSide.enRoomSide_Red);
        var before = services.AccountOf(connection).Segment;
        var result = new PlayerGameResult();
        if (!services.Accounts.Try(connection.AccountId, holding =>
        {
            holding.Account.Segment.iGuideStep |= said.iGuideStep;
            if (!said.bForcedefeat)
            {
                Spoils.Book(holding, battle.Level, isWin, Campaign.IsFirst(holding.Account, battle.Level), services.Now, result);
                Campaign.Note(holding.Account, battle.Level, isWin, services.Now);
                Count(holding.Account.Segment, isWin);
                if (isWin)
                {
                    Passes.Note(holding.Account, battle.Level, (int)(services.Time.GetUtcNow() - battle.Begun).TotalSeconds);
                }
            }
            return true;
        }))
        {
            // The player owns too much for more.
            result = new();
        }
        var account = services.AccountOf(connection);
        (result.oldSegment, result.segment) = (before, account.Segment);
        result.iGameResult = isWin ? enGameResule.enGameResule_Win : enGameResule.enGameResule_Fail;
        result.iGameRule = RoomGameRule.enRoomGameRule_Commander;
        result.iSelfSide = RoomSide.enRoomSide_Blue;
        result.iRank = 1;
        (result.iRedScore, result.iBlueScore) = (ScoreOf(RoomSide.enRoomSide_Red), ScoreOf(RoomSide.enRoomSide_Blue));
        var finish = new CMD_GAME_FINISH_SC { result = result };
        finish.memberList.Add(MemberOf(account));
        return new() { iCmd = GAMECMD.CMD_GAME_FINISH, scGameResult = finish };

        int ScoreOf(RoomSide side) => said.gameResult.Find(score => score.iSide == side)?.iScore ?? 0;
    }

    /// <summary>The record that players show each other.</summary>
    /// <summary>How a result lists the player whom it is for.</summary>
    internal static GameMemberList MemberOf(Account account) => new()
    {
        strUUID = account.Id,
        strPlayerName = account.Profile?.strName ?? "",
        iHeadID = account.Profile?.iHeadId ?? 0,
        iSide = RoomSide.enRoomSide_Blue,
        iTankID = account.Assets.iCurrentTank,
        iRank = 1,
        iPlayerLV = account.Segment.iPlayerLevel,
        iPlayerEXP = account.Segment.iPlayerExp,
    };

    private static void Count(AccountSegment player, bool isWin)
    {
        const int Mode = (int)RoomGameRule.enRoomGameRule_Commander;
        if (player.szActorFightRecord.Find(record => record.iModeId == Mode) is not { } record)
        {
            player.szActorFightRecord.Add(record = new() { iModeId = Mode });
        }
        record.iBattleCount++;
        record.iWinCount += isWin ? 1 : 0;
    }
}

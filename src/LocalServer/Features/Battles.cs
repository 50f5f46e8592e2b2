using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>
/// Levels of the world map. The client runs these battles itself and says how they ended, so a result counts only for a
/// battle that was begun here, and only once.
/// </summary>
internal sealed class Battles(Services services)
{
    /// <summary>Rows of the crystals that both sides have.</summary>
    private const int RedCrystal = 150, BlueCrystal = 160;

    /// <summary>No battle is over sooner.</summary>
    private static readonly TimeSpan ShortestBattle = TimeSpan.FromSeconds(1.5);

    private readonly Fighters _fighters = new(services.Tables);

    [Answers(GAMECMD.CMD_ROOM_START)]
    public SCMessage? Start(Connection connection, CSMessage request)
    {
        var asked = request.startRoom ?? new();
        var account = services.AccountOf(connection);
        if (!asked.bClientGame || services.Tables.Find<Rows.PvELevelItem>(asked.iGamePVENodeID) is not { } level
            || !Campaign.MayFight(services.Tables, account, level)
            || (level.mCost.Length > 0 && !services.Accounts.Try(account.Id, holding => holding.Take(Cells.Triples(level.mCost)))))
        {
            connection.Battle = null;
            return new() { scStartRoom = new() { iResult = 1, bClientGame = asked.bClientGame } };
        }
        connection.Battle = new(account.Id, level, services.Time.GetUtcNow());
        connection.Send(new() { iCmd = GAMECMD.CMD_ROOM_START, scStartRoom = new() { bClientGame = true } });
        const RoomGameRule Rule = RoomGameRule.enRoomGameRule_Commander;
        var game = new CMD_CREATE_GAME_SC
        {
            gameContext = new()
            {
                iRuleID = Rule,
                iGamePVENodeID = level.mID,
                iMapID = MapOf(level, Cells.Ints(services.Tables.Find<Rows.ruleItem>((int)Rule)?.mRulemap ?? "")),
                iRedCrystalID = RedCrystal,
                iBlueCrystalID = BlueCrystal,
            },
        };
        game.gameContext.redSideList.Add(_fighters.Robot(level));
        game.gameContext.blueSideList.Add(Fighters.Player(account, connection.ClientVersion));
        game.lstclientParam.Add(new() { strKey = "iGameSecondType", strValue = $"{(int)GameSecondType.GameSecondType_PVE}" });
        return new() { iCmd = GAMECMD.CMD_CREATE_GAME, scCreateGame = game };
    }

    /// <summary>Each area of the world has a battle map of its own.</summary>
    private static int MapOf(Rows.PvELevelItem level, int[] maps) => maps.ElementAtOrDefault(level.mMapStyle - 1) is > 0 and var map ? map : maps.FirstOrDefault();

    [Answers(GAMECMD.CMD_FINISH_GAME)]
    public SCMessage? Finish(Connection connection, CSMessage request)
    {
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
        finish.memberList.Add(new()
        {
            strUUID = account.Id,
            strPlayerName = account.Profile?.strName ?? "",
            iHeadID = account.Profile?.iHeadId ?? 0,
            iSide = RoomSide.enRoomSide_Blue,
            iTankID = account.Assets.iCurrentTank,
            iRank = 1,
            iPlayerLV = account.Segment.iPlayerLevel,
            iPlayerEXP = account.Segment.iPlayerExp,
        });
        return new() { iCmd = GAMECMD.CMD_GAME_FINISH, scGameResult = finish };

        int ScoreOf(RoomSide side) => said.gameResult.Find(score => score.iSide == side)?.iScore ?? 0;
    }

    /// <summary>The record that players show each other.</summary>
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

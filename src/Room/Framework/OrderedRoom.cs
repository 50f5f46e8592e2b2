using Pimm.Room.Battle;
using Pimm.Shared.Protocol;

namespace Pimm.Room.Framework;

/// <summary>Makes a room as the game server has ordered it.</summary>
public static class OrderedRoom
{
    /// <summary>Makes the room. Its players are let in before this returns.</summary>
    /// <returns>Null when there can be no battle; the log says why.</returns>
    public static ITankGame? Create(CMD_CREATE_GAME_SC order)
    {
        try
        {
            var (rules, players, parameters) = GetCreateRoomParam(order);
            return Global.getComponent<IGameFactory>(ComponentConstDef.COMPNAME_GameFactory)?.createRoomGame(players, rules, parameters);
        }
        catch (Exception exception)
        {
            // Half a room is no room.
            Log.Error("The battle room can't be made", exception);
            return null;
        }
    }

    /// <summary>What the room has to know: its rules, the players of both sides, red ones first, and settings by name.</summary>
    public static (GameRuleContext Rules, List<GamePlayerRecord> Players, Dictionary<string, string> Parameters) GetCreateRoomParam(
        CMD_CREATE_GAME_SC msg)
    {
        var game = msg.gameContext!;
        var rules = new GameRuleContext
        {
            iRuleID = (int)game.iRuleID,
            redSideList = game.redSideList.ConvertAll(player => player.strUUID),
            blueSideList = game.blueSideList.ConvertAll(player => player.strUUID),
            bCustomRoom = game.bCustomRoom,
            iMapID = game.iMapID,
            bGuide = game.bGuide,
            bNewPlayerGame = game.bNewPlayerGame,
            bPlayerDIYMap = game.bPlayerDIYMap,
            redSideMap = game.redSideMap,
            blueSideMap = game.blueSideMap,
            redSidePlayer = game.redSidePlayer,
            blueSidePlayer = game.blueSidePlayer,
            iRedCrystalID = game.iRedCrystalID,
            iBlueCrystalID = game.iBlueCrystalID,
            bGuideBattle = game.bGuideBattle,
            iGamePVENodeID = game.iGamePVENodeID,
        };
        var parameters = new Dictionary<string, string>();
        foreach (var parameter in msg.lstclientParam)
        {
            parameters[parameter.strKey] = parameter.strValue;
        }

        return (rules, [.. game.redSideList.Concat(game.blueSideList).Select(ToRecord)], parameters);
    }

    /// <summary>A player as the room knows him.</summary>
    public static GamePlayerRecord ToRecord(stGamePlayer player) => new()
    {
        strUUID = player.strUUID,
        strNickName = player.strNickName,
        strRs = player.strRs,
        conid = player.conid,
        iVersion = player.iVersion,
        strSegmengInfo = player.segmentData ?? new(),
        useTank = ToTank(player.gameTank ?? new()),
        iRedBlutSide = (int)player.iSide,
        bLocalRobot = player.bLocalRobot,
        strCountry = player.strCountry,
        strRegion = player.strRegion,
        iRunePageID = player.iRunePageID,
        bBoss = player.bBoss,
        iCurRobotValiant = player.iCurRobotValiant,
        iCommanderListIndex = player.iCommanderListIndex,
        accAssets = player.AssetsData ?? new(),
        lstRuneList = player.lstRuneList,
    };

    private static GameTankData ToTank(stGameTankData tank)
    {
        var equipment = new Dictionary<int, int>();
        foreach (var piece in tank.lstequipMap)
        {
            equipment[piece.iKey] = piece.iValue;
        }

        return new GameTankData
        {
            iTankID = tank.iTankID,
            iLevel = tank.iLevel,
            equipMap = equipment,
            iBulletCount = tank.iBulletCount,
            iSkillCount = tank.iSkillCount,
            iSkinId = tank.iSkinId,
            iShellId = tank.iShellId,
            iHealthLv = tank.iHealthLv,
            iCommonAttackLv = tank.iCommonAttackLv,
            iSuperSkillLv = tank.iSuperSkillLv,
            iCups = tank.iCups,
        };
    }
}

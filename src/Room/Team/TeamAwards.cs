using Pimm.Room.Battle;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Team;

/// <summary>
/// Who was best in a team game, and what is counted for it. The server books results, so no game calls these by itself; they
/// are there for results that a room grants.
/// </summary>
internal sealed class TeamAwards(TeamTankGame game)
{
    private const int Win = (int)enGameResule.enGameResule_Win;

    private static IMessageLayer? Layer => TankGame.Messages;

    public void processTeamSegment(HEntity hEntity, int iGameResult, bool bMVP)
    {
        if (Global.getEntityFromHandle(hEntity) is not { } player
            || !game.Players.m_playerSegmentData.TryGetValue(player.getProperty(PROP_ENTITY_USERUUID, ""), out var segment))
        {
            return;
        }

        if (segment.iTeamSegment == 0)
        {
            (segment.iTeamSegment, segment.iTeamStar) = (1, 0);
        }

        if (game.m_iGameSecondType == (int)GameSecondType.GameSecondType_TeamTraining)
        {
            segment.iJoinTeamTraingCount++;
        }

        segment.iKillCount += player.getProperty(PROP_ENTITY_KILLCOUNT, 0);
        segment.iDeathCount += player.getProperty(PROP_ENTITY_DEATHCOUNT, 0);
        FightRecords.setActorFightRecord(segment, game.m_iGameRule, iGameResult == Win, bMVP, -1);
    }

    public int getTeamSize(int iSide) => TeamMembers(iSide).Count();

    public void getTeamMemberHEntity(List<HEntity> vecHEntity, int iSide) => vecHEntity.AddRange(TeamMembers(iSide).Select(player => player.getHandle()));

    public int getSideKillNum(int iSide) => TeamMembers(iSide).Sum(player => player.getProperty(PROP_ENTITY_KILLCOUNT, 0));

    /// <summary>Tells players whom they have met.</summary>
    public void pushRival(List<HEntity> playerList)
    {
        var notice = new SCMessage
        {
            iCmd = GAMECMD.CMD_RED_NOTICE, scRedNotice = new CMD_RED_NOTICE_SC { iResult = 0, bNoticeRival = true, iUpdateType = 4 },
        };
        foreach (var player in Living(playerList))
        {
            player.sendMessage(notice);
        }
    }

    /// <summary>The most valuable player: kills for each death, and hold points. Of equals the one whose last kill came first.</summary>
    public void getMvpUUID(List<HEntity> vecHEntiy, ref string strMvpUUID, int iWinSide)
    {
        if (iWinSide == -1)
        {
            return;
        }

        var (perDeath, perPoint) = (TankGame.Cfg?.getFloat("死亡系数", 0) ?? 0, TankGame.Cfg?.getFloat("占点系数", 0) ?? 0);
        var (best, bestTime) = (0f, 0L);
        foreach (var player in Living(vecHEntiy))
        {
            var deaths = (player.getProperty(PROP_ENTITY_DEATHCOUNT, 0) + 1) * perDeath;
            var value = (deaths > 0 ? player.getProperty(PROP_ENTITY_KILLCOUNT, 0) / deaths : 0) + player.getProperty(PROP_ENTITY_FORTRESS_COUNT, 0) * perPoint;
            var time = player.getInt64Property(PROP_ENTITY_LAST_KILLTIME);
            if (value > best || (value == best && (time < bestTime || bestTime == 0)))
            {
                (best, bestTime, strMvpUUID) = (value, time, player.getProperty(PROP_ENTITY_USERUUID, ""));
            }
        }
    }

    /// <summary>Who took most hold points; of equals the one who was done first.</summary>
    public void getHoldKingUUID(List<HEntity> vecHEntity, ref string strHoldUUID, int iWinSide)
    {
        var king = iWinSide == -1 ? null : Living(vecHEntity)
            .Where(player => player.getProperty(PROP_ENTITY_FORTRESS_COUNT, 0) > 0)
            .OrderByDescending(player => player.getProperty(PROP_ENTITY_FORTRESS_COUNT, 0))
            .ThenBy(player => player.getInt64Property(PROP_ENTITY_LAST_FORTRESSTIME))
            .FirstOrDefault();
        strHoldUUID = king?.getProperty(PROP_ENTITY_USERUUID, "") ?? strHoldUUID;
    }

    public void fillRedBlueMemberMsg(
        CMD_GAME_FINISH_SC pScFinish, string strMvpUUID, string strHoldKingUUID, List<HEntity> vecGetNationalFlagPlayer, List<string> vecNationalFlag)
    {
        foreach (var player in game.LivingPlayers)
        {
            var (uuid, side) = (player.getProperty(PROP_ENTITY_USERUUID, ""), player.getProperty(PROP_ENTITY_SIDE, -1));
            var member = RoomStandings.Describe(player);
            (member.iRank, member.iSide, member.iScore) = (1, (RoomSide)side, game.getTeamScore(side));
            member.iGoals = player.getProperty(PROP_ENTITY_NUMBERICALRANK_ENGOALCOUNT, 0);
            member.iFruits = player.getProperty(PROP_ENTITY_NUMBERICALRANK_ENGRABITEMCOUNT, 0);
            (member.bMVP, member.bHoldKing) = (uuid == strMvpUUID, uuid == strHoldKingUUID);
            if (vecGetNationalFlagPlayer.Contains(player.getHandle()))
            {
                member.vecNationalFlag.AddRange(vecNationalFlag);
            }

            pScFinish.memberList.Add(member);
        }
    }

    /// <summary>Those of the losing side who have the most kills of all.</summary>
    public void getMostKillUUID(int iLostSide, List<HEntity> vecMonstKillEntity, int iKillCount)
    {
        var players = game.LivingPlayers.ToList();
        if (players.Count < 3)
        {
            return;
        }

        var most = Math.Max(players.Max(player => player.getProperty(PROP_ENTITY_KILLCOUNT, 0)), iKillCount);
        if (most > iKillCount)
        {
            vecMonstKillEntity.Clear();
        }

        vecMonstKillEntity.AddRange(
            TeamMembers(iLostSide).Where(player => player.getProperty(PROP_ENTITY_KILLCOUNT, 0) == most).Select(player => player.getHandle()));
    }

    public bool checkLessDead(IEntity? pMostKillPlayer) =>
        pMostKillPlayer is not null && game.Players.m_playerList.Values.All(handle => Global.getEntityFromHandle(handle) is { } player
            && player.getProperty(PROP_ENTITY_DEATHCOUNT, 0) >= pMostKillPlayer.getProperty(PROP_ENTITY_DEATHCOUNT, 0));

    public int getPlayerTeamExp(int iGameResult) => Settlement(iGameResult, "经验");

    /// <summary>Team training pays twice.</summary>
    public bool checkCanGetReward(HEntity hEntity) => game.m_iGameSecondType != (int)GameSecondType.GameSecondType_TeamTraining
        || (Global.getEntityFromHandle(hEntity) is { } player
            && game.Players.m_playerSegmentData.TryGetValue(player.getProperty(PROP_ENTITY_USERUUID, ""), out var segment) && segment.iJoinTeamTraingCount < 2);

    public void notifyWinTeamBattleWithoutKill(string strUUID, int iKillCount) =>
        AddIf(iKillCount == 0 && CountsWins, strUUID, ArchiveType.en_ArchiveType_WinTeamBattleWithoutKill);

    public void notifyWinTeamBattleWithoutDead(string strUUID, int iDeadcount) =>
        AddIf(iDeadcount == 0 && CountsWins, strUUID, ArchiveType.en_Archivetype_WinTeamBattleWithoutDead);

    private bool CountsWins => !game.m_bCustomRoom && game.m_iGameRule != (int)RoomGameRule.enRoomGameRule_Championship;

    public void notifyWinTeamBattleWithoutTakeHold(IEntity? pPlayer) =>
        AddIf(
            pPlayer?.getProperty(PROP_ENTITY_FORTRESS_COUNT, 0) == 0,
            pPlayer?.getProperty(PROP_ENTITY_USERUUID, "") ?? "",
            ArchiveType.en_ArchiveType_WinTeamBattleWithoutPoints);

    private static void AddIf(bool earned, string uuid, ArchiveType achievement)
    {
        if (earned)
        {
            Layer?.playerArchiveAdd(uuid, achievement, 1);
        }
    }

    private static IEnumerable<IEntity> Living(IEnumerable<HEntity> handles) => handles.Select(Global.getEntityFromHandle).OfType<IEntity>();

    private IEnumerable<IEntity> TeamMembers(int side) => game.LivingPlayers.Where(player => player.getProperty(PROP_ENTITY_SIDE, -1) == side);

    /// <summary>A cell of the rule's table of results.</summary>
    private int Settlement(int result, string column) =>
        Global.getCompomentObjectManager().findTable(game.m_csvGameRule.m_csvstrSettlementTable) is { } table && table.findRecord(result) is >= 0 and var row
            ? table.getInt(row, column, 0)
            : 0;
}

using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle;

/// <summary>
/// Tells the server what players have achieved. Games that players have set up themselves count for little of it. Most of this
/// is for results that a room grants; the server books those of levels itself.
/// </summary>
internal sealed class RoomNotices(TankGame game)
{
    private RoomGameRule Rule => (RoomGameRule)game.m_iGameRule;

    /// <summary>Something that counts once each time, such as a shell that a shield has stopped.</summary>
    public void Add(string strUUID, ArchiveType achievement, int count = 1)
    {
        if (!game.m_bCustomRoom)
        {
            TankGame.Messages?.playerArchiveAdd(strUUID, achievement, count);
        }
    }

    /// <summary>Something of which the best value counts, such as the longest streak.</summary>
    public void Update(string strUUID, ArchiveType achievement, int value)
    {
        if (!game.m_bCustomRoom)
        {
            TankGame.Messages?.playerArchiveUpdate(strUUID, achievement, value);
        }
    }

    public void notifyPlayerTotalJoinMiscAndTeamBattle(string strUUID)
    {
        if (Rule is not (RoomGameRule.enRoomGameRule_OnePKOne or RoomGameRule.enRoomGameRule_Championship or RoomGameRule.enRoomGameRule_BossFight))
        {
            Add(strUUID, ArchiveType.en_ArchiveType_TotalMixAndTeamBattle);
        }
    }

    public void notifyPlayerSegmentAndTeamsegment(string strUUID, ArchiveType iArchiveType, int iSegment)
    {
        if (Rule is not (RoomGameRule.enRoomGameRule_OnePKOne or RoomGameRule.enRoomGameRule_Championship))
        {
            Update(strUUID, iArchiveType, iSegment);
        }
    }

    public void notifyPlayerWin1V1Battle(string strUUID, int iRank)
    {
        if (iRank == 1 && Rule == RoomGameRule.enRoomGameRule_OnePKOne)
        {
            Add(strUUID, ArchiveType.en_ArchiveType_Total1V1Wins);
        }
    }

    public void notifyPlayerKillWithoutSkill(string strUUID, int iUseSkillCount, int iKillCount)
    {
        if (iUseSkillCount == 0)
        {
            Update(strUUID, ArchiveType.en_ArchiveType_InBattleKillWithoutSkill, iKillCount);
        }
    }

    /// <summary>A battle is over for these players.</summary>
    public void TellBattle(IEnumerable<IEntity> players)
    {
        foreach (var player in players.Where(static player => player.getProperty(PROP_ENTITY_LOCAL_ROBOT, 0) == 0))
        {
            notifyDayTaskJoinBattle(player);
            var uuid = player.getProperty(PROP_ENTITY_USERUUID, "");
            TankGame.Messages?.playerDayTaskAdd(uuid, DayTaskType.en_DayTaskType_JoinSenior_PVP, 1);
            TankGame.Messages?.playerArchiveAdd(uuid, ArchiveType.en_ArchiveType_PlayCustonRoom, 1);
        }
    }

    public void TellWinners(IEnumerable<IEntity> winners)
    {
        foreach (var winner in winners.Where(static winner => winner.getProperty(PROP_ENTITY_LOCAL_ROBOT, 0) == 0))
        {
            notifyPlayerWinsInBattle(winner.getProperty(PROP_ENTITY_USERUUID, ""));
        }
    }

    /// <summary>Wins count in all rooms.</summary>
    public void notifyPlayerWinsInBattle(string strUUID)
    {
        ArchiveType? wins = Rule switch
        {
            RoomGameRule.enRoomGameRule_Misc => ArchiveType.en_ArchiveType_RankFirstInMiscBattle,
            RoomGameRule.enRoomGameRule_OnePKOne => ArchiveType.en_ArchiveType_Total1V1Wins,
            RoomGameRule.enRoomGameRule_Team or RoomGameRule.enRoomGameRule_Championship or RoomGameRule.enRoomGameRule_Soccer
                or RoomGameRule.enRoomGameRule_BossFight => ArchiveType.en_ArchiveType_TotalTeamWins,
            RoomGameRule.enRoomGameRule_Survive => ArchiveType.en_ArchiveType_TotalSurviveWins,
            RoomGameRule.enRoomGameRule_Defense => ArchiveType.en_ArchiveType_TotalDefenseWins,
            RoomGameRule.enRoomGameRule_StarFight => ArchiveType.en_ArchiveType_TotalStarFightWins,
            RoomGameRule.enRoomGameRule_DIYChampionship => ArchiveType.en_ArchiveType_TotalDIYChampionshipWins,
            RoomGameRule.enRoomGameRule_Commander => ArchiveType.en_ArchiveType_TotalCommandershipWins,
            RoomGameRule.enRoomGameRule_MoveEat => ArchiveType.en_ArchiveType_TotalMoveEatWins,
            RoomGameRule.enRoomGameRule_WarOfDeath => ArchiveType.en_ArchiveType_TotalWarOfDeathWins,
            _ => null,
        };
        if (wins is { } achievement)
        {
            TankGame.Messages?.playerArchiveAdd(strUUID, achievement, 1);
        }
    }

    /// <summary>Having played counts for tasks of the day.</summary>
    public void notifyDayTaskJoinBattle(IEntity player)
    {
        DayTaskType? task = Rule switch
        {
            RoomGameRule.enRoomGameRule_Misc => DayTaskType.en_DayTaskType_JoinMiscMatch,
            RoomGameRule.enRoomGameRule_Team => DayTaskType.en_DayTaskType_JoinGrabItemMatch,
            RoomGameRule.enRoomGameRule_OnePKOne => DayTaskType.en_DayTaskType_Join1V1Match,
            RoomGameRule.enRoomGameRule_Survive => DayTaskType.en_DayTaskType_JoinSurviveMatch,
            RoomGameRule.enRoomGameRule_Defense => DayTaskType.en_DayTaskType_JoinDefenseMatch,
            RoomGameRule.enRoomGameRule_StarFight => DayTaskType.en_DayTaskType_JoinStarFightMatch,
            RoomGameRule.enRoomGameRule_BossFight => DayTaskType.en_DayTaskType_JoinBossFightMatch,
            RoomGameRule.enRoomGameRule_Soccer => DayTaskType.en_DayTaskType_JoinSoccerMatch,
            RoomGameRule.enRoomGameRule_DIYChampionship => DayTaskType.en_DayTaskType_JoinDIYChampionshipMatch,
            RoomGameRule.enRoomGameRule_Commander => DayTaskType.en_DayTaskType_JoinCommanderMatch,
            RoomGameRule.enRoomGameRule_MoveEat => DayTaskType.en_DayTaskType_JoinMoveEatMatch,
            RoomGameRule.enRoomGameRule_WarOfDeath => DayTaskType.en_DayTaskType_JoinWarOfDeathMatch,
            _ => null,
        };
        if (task is { } played)
        {
            TankGame.Messages?.playerDayTaskAdd(player.getProperty(PROP_ENTITY_USERUUID, ""), played, 1);
        }
    }
}

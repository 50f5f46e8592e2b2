using Pimm.Room.Buffs;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle;

/// <summary>Tells of cures and deaths, and counts who has done what: kills, streaks, revenge and help.</summary>
internal sealed class RoomDeaths(TankGame game)
{
    /// <summary>Seconds for which whoever has hurt somebody counts as a helper.</summary>
    private const int m_assistantTime = 10;

    /// <summary>A streak from which on its end is worth a word.</summary>
    private const int GreatStreak = 3;

    private const int FireTank = 3;
    private const int FireSkillBuff = 26;

    // Skills whose kills count for achievements.
    private const int Grenade = 1;
    private const int Fire = 2;
    private const int Laser = 6;

    /// <summary>For each victim, when whom last hurt it.</summary>
    private readonly Dictionary<HEntity, Dictionary<HEntity, int>> m_damageMap = [];

    private bool m_bFirstBlood;

    public void onEventBeDamage(int iEventID, object? args)
    {
        if (args is EventArgs_BeDamage { hEntity: { } victim } damage && Global.getTopMaster(damage.hGiver) is { } attacker)
        {
            if (!m_damageMap.TryGetValue(victim, out var attackers))
            {
                m_damageMap.Add(victim, attackers = []);
            }

            attackers[attacker] = Global.TimeNowS();
        }
    }

    public void onEventBeCure(int iEventID, object? args)
    {
        if (args is EventArgs_BeCure cure && Global.getEntityFromHandle(cure.hEntity).Exists())
        {
            game.broadcastMsg(new SCMessage
            {
                iCmd = GAMECMD.CMD_BECURE,
                scBeCure = new CMD_BECURE_SC
                {
                    hBeCureEntity = Global.HEntityToInt(cure.hEntity), iBeCureHpVal = cure.iAddHpVal, iCurHp = cure.iNowHpVal,
                },
            });
        }
    }

    /// <summary>The killer may be gone already. Then nobody gets the credit.</summary>
    public void onEventDeath(EventArgs_Death death, IEntity victim)
    {
        victim.setProperty(PROP_ENTITY_TRANSLOCATION_TYPE, 0);
        victim.setProperty(PROP_ENTITY_DEATHTIME, Global.TimeNowS());
        victim.changeProperty(PROP_ENTITY_DEATHCOUNT, 1);
        var killer = TankOf(Global.getEntityFromHandle(death.hKiller) is { } direct && IsPlayer(direct) ? direct : Global.getTopMasterIEntity(death.hKiller));
        if (!game.Minds.m_tankAIMap.ContainsKey(victim.getHandle()))
        {
            CountSkill(victim, death.iSkillID);
        }

        var isDuel = killer is not null && IsPlayer(victim) && IsPlayer(killer);
        if (isDuel && killer != victim)
        {
            CountKill(victim, killer!);
        }

        game.boradCastEntityDeath(victim.getHandle(), killer?.getHandle());
        if (isDuel)
        {
            victim.setProperty(PROP_ENTITY_CONTINUE_KILLCOUNT, 0);
        }

        if (victim.getProperty(EVENT_HOLDSOCCER_STATE, 0) == 1)
        {
            game.EnterOrLeaveHoldSoccerState(victim.getHandle(), false);
            game.dropSoccer(victim.getHandle());
        }

        game.Relive.checkLiveState(victim);
        processAssistant(victim.getHandle(), killer?.getHandle());
        Score(victim, killer);
    }

    public void boradCastEntityDeath(HEntity? hEntity, HEntity? hKiller)
    {
        if (hEntity is null)
        {
            return;
        }

        game.broadcastMsg(new SCMessage
        {
            iCmd = GAMECMD.CMD_DEATH,
            scDeath = new CMD_DEATH_SC
            {
                entityHandle = Global.HEntityToInt(hEntity),
                killerHandle = Global.HEntityToInt(hKiller),
                iReliveTime = game.m_csvGameRule.m_csvbIsDieOut ? 0 : game.getReliveLeftSecond(hEntity),
                iKillFlag = (KillFlag)game.getKillFlag(hEntity, hKiller),
                iContinueKill = Global.getEntityFromHandle(hKiller)?.getProperty(PROP_ENTITY_CONTINUE_KILLCOUNT, 0) ?? 0,
            },
        });
    }

    /// <summary>What is special about a kill: the first one of the game, or the end of a streak.</summary>
    public int getKillFlag(HEntity? hEntity, HEntity? hKiller)
    {
        if (Global.getEntityFromHandle(hEntity) is not { } victim || Global.getEntityFromHandle(hKiller) is not { } killer
            || !IsPlayer(victim) || !IsPlayer(killer) || victim == killer)
        {
            return 0;
        }

        var flag = 0;
        if (!m_bFirstBlood)
        {
            m_bFirstBlood = true;
            flag = 1;
            TankGame.Messages?.playerArchiveAdd(killer.getProperty(PROP_ENTITY_USERUUID, ""), ArchiveType.en_ArchiveType_FirstBlood, 1);
        }

        return victim.getProperty(PROP_ENTITY_CONTINUE_KILLCOUNT, 0) >= GreatStreak ? 3 : flag;
    }

    private static bool IsPlayer(IEntity entity) => entity.getProperty(PROP_ENTITY_TYPE, 0) == (int)EntityType.enEntityType_Tank;

    private static string AccountOf(IEntity player) => player.getProperty(PROP_ENTITY_USERUUID, "");

    public void CountKill(IEntity victim, IEntity killer)
    {
        killer.changeProperty(PROP_ENTITY_KILLCOUNT, 1);
        killer.setInt64Property(PROP_ENTITY_LAST_KILLTIME, game.getMillonSecond());
        var streak = killer.getProperty(PROP_ENTITY_CONTINUE_KILLCOUNT, 0) + 1;
        killer.setProperty(PROP_ENTITY_CONTINUE_KILLCOUNT, streak);
        if (killer.getProperty(PROP_ENTITY_MAX_CONTINUE_KILL, 0) < streak)
        {
            killer.setProperty(PROP_ENTITY_MAX_CONTINUE_KILL, streak);
        }

        killer.addKillUUID(AccountOf(victim));
        if (victim.checkIsRevenge(AccountOf(killer)))
        {
            game.notifyBeKilled(AccountOf(victim), ArchiveType.en_ArchiveType_KilledByRevenge);
            victim.removeKillUUID(AccountOf(killer));
        }
    }

    private void CountSkill(IEntity victim, int iSkillID)
    {
        if (victim.getProperty(PROP_ENTITY_BASEID, 0) == FireTank && victim.Buffs?.getBuffFromBaseID(FireSkillBuff) is not null)
        {
            game.notifyBeKilled(AccountOf(victim), ArchiveType.en_ArchiveType_FireTankKilledAfterUseSkill);
        }

        if (game.m_iGameSecondType == (int)GameSecondType.GameSecondType_Training)
        {
            return;
        }

        switch (iSkillID)
        {
            case Grenade:
                game.notifyBeKilled(AccountOf(victim), ArchiveType.en_ArchiveType_KilledByGrenade);
                break;
            case Laser:
                game.notifyBeKilled(AccountOf(victim), ArchiveType.en_ArchiveType_KilledByLaser);
                break;
            case Fire:
                victim.changeProperty(PROP_ENTITY_KILLEDBYFIRESKILLCOUNT, 1);
                break;
        }
    }

    /// <summary>The tank in which a player fights now. What he has left behind with another one, such as a mine, counts for it.</summary>
    private IEntity? TankOf(IEntity? fighter) =>
        fighter is not null && IsPlayer(fighter) ? game.Players.getPlayerEntityByUUID(AccountOf(fighter)) ?? fighter : fighter;

    private void processAssistant(HEntity victim, HEntity? killer)
    {
        if (!m_damageMap.Remove(victim, out var attackers))
        {
            return;
        }

        var recent = attackers.Where(static attacker => attacker.Value >= Global.TimeNowS() - m_assistantTime);
        foreach (var helper in recent.Select(attacker => TankOf(Global.getEntityFromHandle(attacker.Key))).OfType<IEntity>().Distinct().ToList())
        {
            if (helper.getHandle() != killer)
            {
                helper.changeProperty(PROP_ENTITY_ASSISTANTCNT, 1);
            }
        }
    }

    private void Score(IEntity victim, IEntity? killer)
    {
        if (victim.getProperty(PROP_ENTITY_ISBOSS, 0) == 1)
        {
            ScoreBoss(victim, killer);
        }

        // Little turrets and the like are no trophies.
        if (killer is not null && IsPlayer(victim) && game.m_iGameRule == (int)RoomGameRule.enRoomGameRule_WarOfDeath)
        {
            killer.AddBuff(RoomBuffs.D_BUFF_DEATH);
            game.updateTeamScore(killer.getProperty(PROP_ENTITY_SIDE, -1), game.Score.m_iScoreWarOfDeath);
        }
    }

    /// <summary>A boss that has lasted long enough has won all the same.</summary>
    private void ScoreBoss(IEntity boss, IEntity? killer)
    {
        if (game.Score.m_iScoreBossKill > 0)
        {
            var side = boss.getProperty(PROP_ENTITY_SIDE, -1);
            var hasLasted = game.m_lastTickGameTime - game.m_gameBeginTime > game.Score.m_iTimeForWin;
            game.updateTeamScore(hasLasted ? side : side == 1 ? 0 : 1, game.Score.m_iScoreBossKill);
            game.m_bGameFinish = true;
        }

        if (IsPlayer(boss))
        {
            killer?.changeProperty(PROP_ENTITY_NUMBERICALRANK_ENKILLBOSSCOUNT, 1);
        }
    }
}

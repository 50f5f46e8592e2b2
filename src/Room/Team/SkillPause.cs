using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Team;

/// <summary>Some skills hold the breath of the whole field: everything stands still but their caster.</summary>
internal sealed class SkillPause(TeamTankGame game)
{
    /// <summary>Real seconds left.</summary>
    private float m_SkillPauseTimer;

    private bool m_SkillPauseStarted;

    public void StartSkillPause(HEntity? hEntity, float seconds)
    {
        game.SetGameSpeed(0);
        (m_SkillPauseTimer, m_SkillPauseStarted) = (seconds, true);
        LetMove(hEntity);
    }

    public void StopSkillPause()
    {
        game.SetGameSpeed(game.m_GameSpeed);
        (m_SkillPauseTimer, m_SkillPauseStarted) = (0, false);
        LetMove(null);
    }

    public void UpdateSkillPauseTime()
    {
        if (m_SkillPauseStarted && (m_SkillPauseTimer -= Clock.RealFrameTime) <= 0)
        {
            game.StopSkillPause();
        }
    }

    private void LetMove(HEntity? exempt)
    {
        var batch = new CMD_BATCH_ATT_CHANGE_SC();
        foreach (var tank in game.IsCommander ? game.LivingNpcs : game.LivingNpcs.Concat(game.LivingPlayers))
        {
            var moves = tank.getHandle() == exempt ? 1 : 0;
            tank.setProperty(PROP_ENTITY_IGNORE_TIMESCALE, moves);
            var change = new CMD_ATT_CHANGE_SC { iHandle = Global.HEntityToInt(tank.getHandle()) };
            change.szChangeList.Add(new AttData
            {
                iPropID = enClientAtt.enClientAtt_IGNORE_TIMESCALE, iType = enClientAttType.enClientAtt_Int, iIntValue = moves,
            });
            batch.lstHandleAtt.Add(change);
        }

        game.broadcastMsg(new SCMessage { iCmd = GAMECMD.CMD_BATCH_ATT_CHANGE, scBatchAttChange = batch });
    }
}

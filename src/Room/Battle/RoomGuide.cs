using Pimm.Room.Battle.Field;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EffectPropDef;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle;

/// <summary>A lesson: the client leads the player through it, and the room puts onto the field what each step needs.</summary>
internal sealed class RoomGuide(TankGame game)
{
    /// <summary>Seconds without a sign of the client after which nobody learns any more.</summary>
    private const int Patience = 20;

    private HEntity? m_guideRobot;
    private int m_lastClientTime = Global.TimeNowS();

    /// <summary>The client has shown that it is still there.</summary>
    public void OnPing() => m_lastClientTime = Global.TimeNowS();

    public bool IsAbandoned => game.isGuideGame() && m_lastClientTime + Patience < Global.TimeNowS();

    /// <summary>The robot with which the player trains stands still at its own place.</summary>
    public void TakeRobot(IEntity robot)
    {
        m_guideRobot = robot.getHandle();
        if (game.Ground.m_guideRobotBorn is { } place)
        {
            robot.Body()!.JumpTo(place.pos.ToVector3() with { Y = 0 }, Quaternion.Identity);
        }
    }

    /// <summary>The player has learned it all. What follows is an ordinary game, and it ends at once.</summary>
    public void processFinishGuide(IEntity player)
    {
        if (!game.m_bGuide || !game.Players.m_playerSegmentData.TryGetValue(player.getProperty(PROP_ENTITY_USERUUID, ""), out var segment))
        {
            return;
        }

        segment.bFinishGuide = game.m_bGuideFinish = true;
        game.Setup.BeginTime();
        game.doUseAI(m_guideRobot, "AIPlay");
        player.sendMessage(new SCMessage
        {
            iCmd = GAMECMD.CMD_FINISH_NEW_GUIDE, scFinishGuide = new CMD_FINISH_NEW_GUIDE_SC { iGameLeftTime = game.getGameLeftTime() },
        });
        game.finishGame();
    }

    /// <summary>Puts the NPCs and things of a step where the client wants them.</summary>
    public void changeGuildStep(IEntity player, int iStep, IReadOnlyList<PBVector3> posList)
    {
        player.setProperty(PROP_ENTITY_GUILDSTEP, iStep);
        if (TableRow.Find("GuideNpc", iStep) is not { } step)
        {
            return;
        }

        foreach (var (id, place) in Cells.Ints(step.Text("NPC")).Zip(posList))
        {
            if (game.createNpc(id, At(place), null) is { } npc)
            {
                game.Refresh.Remember(npc, new PreCreateNpc(id, place.x, place.z, "", 0));
            }
        }

        foreach (var (id, place) in Cells.Ints(step.Text("SceneEntity")).Zip(posList))
        {
            game.createSceneEntity(id, At(place));
        }
    }

    private static FastPropset2 At(PBVector3 place)
    {
        var context = new FastPropset2();
        context.setFloat(PROP_EFFECT_XPOS, place.x);
        context.setFloat(PROP_EFFECT_ZPOS, place.z);
        return context;
    }
}

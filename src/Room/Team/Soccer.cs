using Pimm.Room.Battle;
using Pimm.Room.Battle.Field;
using Pimm.Room.Buffs;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EffectPropDef;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Team;

/// <summary>A ball, two goals, and a short break after each hit.</summary>
internal sealed class Soccer(TeamTankGame game)
{
    /// <summary>What tanks put down and what must not lie on the pitch after a goal.</summary>
    private const int BallKeeper = 31;

    /// <summary>When the last goal fell, in seconds; 0 while the ball is in play.</summary>
    private int m_tBeginNewSoccer;

    /// <summary>Who stands still in the break. Casts and buffs hold tanks, too, and each lets go only of its own.</summary>
    private readonly List<IEntity> _held = [];

    /// <summary>A goal belongs to the side whose players begin nearer to it. From now on it looks out for the ball.</summary>
    public void Open(HEntity hGoal)
    {
        if (Global.getEntityFromHandle(hGoal) is { } goal)
        {
            goal.setProperty(PROP_ENTITY_SIDE, DistanceTo(0) <= DistanceTo(1) ? 0 : 1);
            game.Overlaps.setMoveableOverlap(hGoal, Layers.Mask(Layers.ColCommEntity));

            float DistanceTo(int side) =>
                game.Starts.First(side) is { } start ? Vector3.Distance(start.pos.ToVector3(), goal.BodyPosition()) : float.MaxValue;
        }
    }

    public void SoccerGoal(HEntity hEntityDoor, HEntity? hEntitySoccer, int iSoccerBaseID)
    {
        if (iSoccerBaseID != TankGame.D_SOCCER_ENTITY_ID || m_tBeginNewSoccer > 0)
        {
            return;
        }

        var goalSide = Global.getEntityFromHandle(hEntityDoor)?.getProperty(PROP_ENTITY_SIDE, -1);
        var side = goalSide == 0 ? 1 : 0;
        game.updateTeamScore(side, game.Score.m_iScorePlaySoccer);
        notifyEnterSoccer(side, 1, game.getTeamScore(side));
        (game.Overlaps.m_hEntitySoccer, m_tBeginNewSoccer) = (hEntitySoccer, Global.TimeNowS());
        foreach (var player in game.LivingPlayers)
        {
            game.Npcs.removeNpcByID(player.getHandle(), BallKeeper);
            player.changeProperty(PROP_ENTITY_BAN_MOVE, 1);
            _held.Add(player);
            player.AddBuff(RoomBuffs.m_iInvincibleBuff);
        }

        if (Global.getEntityFromHandle(game.Overlaps.m_hEntityPlayerGoal) is { } scorer && scorer.getProperty(PROP_ENTITY_SIDE, -1) == side)
        {
            scorer.changeProperty(PROP_ENTITY_NUMBERICALRANK_ENGOALCOUNT, 1);
        }
    }

    /// <summary>Three seconds after a goal the ball lies in the middle again and the players at their sides.</summary>
    public void tickSoccerGoalRestart()
    {
        if (m_tBeginNewSoccer < 1 || Global.TimeNowS() - m_tBeginNewSoccer <= 2)
        {
            return;
        }

        m_tBeginNewSoccer = 0;
        PutBall();
        _held.FindAll(static player => player.Exists()).ForEach(static player => player.changeProperty(PROP_ENTITY_BAN_MOVE, -1));
        _held.Clear();
        foreach (var player in game.LivingPlayers)
        {
            // A ball that was kicked in may have rolled on to somebody.
            player.Buffs?.delBuffByID(RoomBuffs.HasTheBall);
            player.setProperty(EVENT_HOLDSOCCER_STATE, 0);
            if (player.getProperty(PROP_ENTITY_HP, 0) > 0)
            {
                player.setProperty(PROP_ENTITY_HP, player.getProperty(PROP_ENTITY_MAXHP, 0));
                game.Starts.PutBack(player);
                TellPlace(player);
            }
        }
    }

    private void PutBall()
    {
        var place = game.Setup.Scene?.mapFixedRefreshItem.Values.FirstOrDefault(item => item.iFixedRefreshId == TankGame.D_SOCCER_ENTITY_ID);
        if (place is null)
        {
            return;
        }

        // One that was kicked in still lies in the goal.
        foreach (var old in game.Things.m_sceneEntityList.FindAll(static thing =>
            Global.getEntityFromHandle(thing)?.getProperty(PROP_ENTITY_BASEID, 0) == TankGame.D_SOCCER_ENTITY_ID))
        {
            game.removeSceneEntity(old, null);
        }

        var ctx = new FastPropset2();
        ctx.setFloat(PROP_EFFECT_XPOS, place.fFixedPosX);
        ctx.setFloat(PROP_EFFECT_YPOS, 0);
        ctx.setFloat(PROP_EFFECT_ZPOS, place.fFixedPosZ);
        game.createSceneEntity(TankGame.D_SOCCER_ENTITY_ID, ctx);
    }

    /// <summary>Others hear of it as of any move, the player's own client needs to be told.</summary>
    private void TellPlace(IEntity player)
    {
        game.Sight.replicateMove(player, 0);
        game.updatePlayerGrid(player.getHandle(), true);
        player.sendMessage(new SCMessage
        {
            iCmd = GAMECMD.CMD_MOVE,
            scMove = new CMD_MOVE_SC { bAckGood = true, serverPos = player.BodyPosition().ToProtocol(), serverRotation = player.BodyYaw() },
        });
    }

    private void notifyEnterSoccer(int side, int score, int total) => game.broadcastMsg(new SCMessage
    {
        iCmd = GAMECMD.CMD_ENTER_SOCCER,
        scEnterSoccer = new CMD_ENTER_SOCCER_SC { iSide = (RoomSide)side, iScore = score, iTotalScore = total },
    });
}

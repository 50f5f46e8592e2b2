using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Game.Audio;
using Pimm.Game.Config;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Actors;

/// <content>How it comes onto the field and leaves it.</content>
public sealed partial class TankActor
{
    private const string EffectTag = "Effect";
    private const string LevelLight = "light_jiban";

    /// <summary>How long a wreck is seen.</summary>
    private const float WreckSeconds = 5;

    private const float AppearSeconds = 2;

    /// <summary>Whoever comes back into a battle in which he is beaten hears of it once more, and his record has it already.</summary>
    private bool _isDeathNoted;

    /// <summary>Who fights by itself steps in.</summary>
    public void CreateNPC(SceneNpcBase sceneNpcBase)
    {
        if (TankActorManager.CreateNPC(sceneNpcBase) is not { } actor || TankFactory.GetInstance().GetTankItem(actor.mTankID) is not { } row)
        {
            return;
        }

        if (actor.mNPCType != (int)enNPCType.emNPCSkillCard
            && ZqObjectPoolManager.GetInstance().Aquire(PlayerFactory.GetInstance().GetGlobalValue(enGlobal.KEY_NPC_APPEAR_EFFECT)) is { } effect)
        {
            effect.Object.JumpTo(actor.Object.Position);
            effect.DelayRelease(effect.Object.GetBelow<Engine.Drawing.Particles>()?.Duration ?? AppearSeconds);
        }

        if (IsCommanderGame && row.mSfxStart.Length > 0)
        {
            // All step in at once.
            BattleSounds.Play(row.mSfxStart);
        }

        if (TankActorManager.GetLocalPlayer()?.IsFriend(actor, actor.GetRoomSide()) == true)
        {
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_NPC_APPEAR, new EventArgs_NpcAppear(actor.mEntityHandle));
        }

        if (LevelOfLight(sceneNpcBase, actor) is { } level)
        {
            addPimmLightObj(actor, level);
        }
    }

    /// <summary>A ring of light under a tank that tells its level.</summary>
    public static void addPimmLightObj(TankActor tankActor, int iLv)
    {
        var colors = ElementFactory.pimmColors;
        if (ZqObjectPoolManager.GetInstance().Aquire(LevelLight) is { } ring)
        {
            ring.Object.SetParent(tankActor.TankActorCenterTra("BOTTOM"), keepWorld: false);
            (ring.Object.LocalPosition, ring.Object.LocalScale) = (Vector3.Zero, Vector3.One);
            GameTool.SetElementColor(ring.Object, colors[Math.Clamp(iLv / 2, 0, colors.Count - 1)]);
        }
    }

    /// <summary>A player's tank is gone until it comes back.</summary>
    public void Death()
    {
        if (mLocalPlayer)
        {
            CurrentGame.Now.mBanMove = true;
        }

        Object.Active = false;
        if (Plate is { } plate)
        {
            mInVisible = 1;
            plate.Object.Active = false;
            plate.RetHp();
        }
    }

    /// <summary>Bursts, and leaves a wreck for a while.</summary>
    public void NPCDeath()
    {
        var sound = TankFactory.GetInstance().GetTankItem(mTankID)?.mSfxDie is { Length: > 0 } own
            ? own
            : SoundManager.GetInstance().GetSoundStr(enSound.KEY_ROLE_DEATH2);
        BattleSounds.Play(sound, Object, matters: true);

        GetCustomCharacterController().DoDeathAnimation();
        _smoke.IfExists()?.Destroy();
        _marks.IfExists()?.Destroy();
        Plate?.Object.Destroy();
        ReleaseEffects(Object);
        TankActorManager.RemoveNpc(mEntityHandle);
        Run(DestoryTankObj(WreckSeconds));
        Enabled = false;
    }

    private static void ReleaseEffects(SceneObject below)
    {
        foreach (var child in below.Children.ToArray())
        {
            if (child.Tag == EffectTag)
            {
                ZqObjectPoolManager.GetInstance().Release(child);
            }
            else
            {
                ReleaseEffects(child);
            }
        }
    }

    /// <summary>The level that the ring under it tells: that of its creature, or that of the level's robot.</summary>
    private static int? LevelOfLight(SceneNpcBase npc, TankActor actor)
    {
        if (npc.lstSpriteProp.FirstOrDefault() is { } creature)
        {
            return ElementFactory.GetInstance().ElementItem(creature.iSpriteID)?.mBlockLv;
        }

        if (TankActorManager.GetLocalPlayer() is not { } player || player.IsFriend(actor, actor.GetRoomSide()))
        {
            return null;
        }

        var robot = PVEFactory.GetInstance().PvELevelItem(CurrentGame.Now.mPVELevelID)?.mRobotID;
        var lights = Cells.Ints(robot is null ? "" : PVEFactory.GetInstance().PveRobotItem(robot)?.mPimmLight ?? "");
        for (var i = 0; i + 1 < lights.Length; i += 2)
        {
            if (lights[i] == actor.mTankID)
            {
                return lights[i + 1];
            }
        }

        return null;
    }

    /// <summary>When the battle is over meanwhile, everything stays as it is.</summary>
    private IEnumerator<Wait> DestoryTankObj(float fWaitTime)
    {
        yield return Wait.Seconds(fWaitTime);
        if (BattleStage.Screen?.bIsFinish != true)
        {
            Object.Destroy();
        }
    }

    private void Relive(PlayerBase player)
    {
        _isDeathNoted = false;
        Object.Active = true;
        Place(player.pos);
        mInVisible = player.bInVisible ? 1 : 0;
        if (mOtherPlayer is { } other)
        {
            // Whoever was beaten when the player came has his first frame now.
            (other.iHP, other.iMaxHP, other.bInVisible) = (player.iHP, player.iMaxHP, player.bInVisible);
        }

        SetMaxHP(player.iMaxHP);
        SetHP(player.iHP, enClientAtt.enClientAtt_HP);
        ShowPlate();
    }
}

using Pimm.Engine.Drawing;
using Pimm.Game.Actors;
using Pimm.Game.Audio;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Wire;

namespace Pimm.Game.Effects;

/// <summary>A shell on its way. The room says when it begins and ends, in between it flies straight on.</summary>
public sealed class BulletMove : Component
{
    /// <summary>What a shell hits when it strikes a wall.</summary>
    private const int Wall = 2;

    /// <summary>The room's shells are a little ahead, so the burst is looked for in front of the drawn one.</summary>
    private const float Ahead = 2.5f;

    private int mBulletEntityHandle;
    private int mMasterHandle;
    private float mSpeed;
    private Trail? mTrailRenderer;

    public int GetHandle() => mBulletEntityHandle;

    public void SetBulletHandle(int iHandle) => mBulletEntityHandle = iHandle;

    public void SetMasterHandle(int iMasterHandle) => mMasterHandle = iMasterHandle;

    public TankActor? GetMaster() => TankActorManager.GetPlayer(mMasterHandle);

    /// <summary>Begins to fly. The record is reused, so nothing of it is kept.</summary>
    public void AddMoveInfo(BulletBaseInfo baseInfo)
    {
        mSpeed = baseInfo.speed;
        Object.JumpTo(new Vector3(baseInfo.pos.x, baseInfo.pos.y, baseInfo.pos.z), Quaternion.CreateFromAxisAngle(Vector3.UnitY, baseInfo.rotation));
        mTrailRenderer.IfExists()?.Clear();
    }

    /// <summary>Flies on from a place of its way, at the height of the gun from which it came.</summary>
    public void PutRight(BulletBaseInfo baseInfo)
    {
        mSpeed = baseInfo.speed;
        Object.Position = new Vector3(baseInfo.pos.x, Object.Position.Y, baseInfo.pos.z);
        Object.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, baseInfo.rotation);
    }

    /// <summary>Ends the flight, at somebody, at a wall or in the air.</summary>
    /// <param name="iMasterHandle">Whom it hit; below 1 it was a wall or a shield.</param>
    public void HitTarget(TankActor? target, bool bHitTarget, int iMasterHandle)
    {
        TankActorManager.RemoveBullet(this);

        // Shields have no number either, but where they are there is no wall.
        var wall = bHitTarget && iMasterHandle < 1 ? FindWall() : null;
        var burst = ActionRun.Take(BurstOf(bHitTarget, wall is not null));
        if (burst is not null)
        {
            ActionRun.Put(burst, bHitTarget ? target?.TankActorCenterPos("CENTER") ?? wall ?? Object.Position : Object.Position);
            burst.Object.Rotation = Object.Rotation;
            burst.DelayRelease(EffectLength.Of(burst));
        }

        ZqObjectPoolManager.GetInstance().Release(Object);
    }

    protected override void Created() => mTrailRenderer = Object.GetBelow<Trail>();

    /// <summary>The same shells also fly by the curves of skills.</summary>
    protected override void SwitchedOff() => mSpeed = 0;

    protected override void EachStep()
    {
        if (mSpeed > 0 && GameManager.GetInstance().mGameOver)
        {
            // The room says nothing any more, and it would fly on through everybody.
            HitTarget(null, false, 0);
            return;
        }

        Object.Position += Object.Front * mSpeed * Clock.FrameTime;
    }

    /// <summary>Own shells look different from those of the others.</summary>
    private static bool? IsOwn(TankActor master)
    {
        if (TankActor.IsPlainGame)
        {
            return master.mLocalPlayer;
        }

        if (!TankActor.IsTeamGame)
        {
            return null;
        }

        if (TankActorManager.GetLocalPlayer() is not { } player)
        {
            Log.Info("CMD_BULLET_APPEAR GetLocalPlayer() is null!!!");
            return null;
        }

        return player.GetRoomSide() == master.GetRoomSide();
    }

    private string? BurstOf(bool bHitTarget, bool isWall)
    {
        if (GetMaster() is not { } master)
        {
            // Who fired it has gone; any burst is better than none.
            return TankActorManager.GetLocalPlayer() is { } player
                ? TankActorManager.GetObjName(player.mTankID, player.mBulletID, enObjType.NORMALBOMB)
                : null;
        }

        if (isWall)
        {
            BattleSounds.Play(SoundManager.GetInstance().GetSoundStr(enSound.KEY_WAR_SHOOTWALL), Object);
            return SceneFactory.GetInstance().GetSceneElementItem(Wall)?.mBeHitEffects;
        }

        return IsOwn(master) switch
        {
            true => TankActorManager.GetObjName(master.mTankID, master.mBulletID, bHitTarget ? enObjType.HITBOMB : enObjType.NORMALBOMB),
            false => TankActorManager.GetObjName(master.mTankID, master.mBulletID, bHitTarget ? enObjType.HITBOMB2 : enObjType.NORMALBOMB2),
            null => null,
        };
    }

    private Vector3? FindWall() =>
        Object.Space.Cast(new Ray(Object.Position, Object.Front), out var hit, Ahead, Layers.Mask(Layers.ColBrick)) ? hit.Point : null;
}

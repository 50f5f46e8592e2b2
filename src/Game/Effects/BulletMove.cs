using Pimm.Game.Actors;
using Pimm.Game.Ui;
using Pimm.Shared.Wire;

namespace Pimm.Game.Effects;

/// <summary>A shell on its way. The room says when it begins and ends, in between it flies straight on.</summary>
public sealed class BulletMove : Component
{
    private int mBulletEntityHandle;
    private int mMasterHandle;
    private float mSpeed;

    public int GetHandle() => mBulletEntityHandle;

    public void SetBulletHandle(int iHandle) => mBulletEntityHandle = iHandle;

    public void SetMasterHandle(int iMasterHandle) => mMasterHandle = iMasterHandle;

    public TankActor? GetMaster() => TankActorManager.GetPlayer(mMasterHandle);

    /// <summary>Begins to fly. The record is reused, so nothing of it is kept.</summary>
    public void AddMoveInfo(BulletBaseInfo baseInfo)
    {
        mSpeed = baseInfo.speed;
        Object.JumpTo(new Vector3(baseInfo.pos.x, baseInfo.pos.y, baseInfo.pos.z), Quaternion.CreateFromAxisAngle(Vector3.UnitY, baseInfo.rotation));
    }

    /// <summary>Ends the flight, at somebody, at a wall or in the air.</summary>
    public void HitTarget(TankActor? target, bool bHitTarget, int iMasterHandle)
    {
        TankActorManager.RemoveBullet(this);
        ZqObjectPoolManager.GetInstance().Release(Object);
    }

    protected override void EachStep() => Object.Position += Object.Front * mSpeed * Clock.FrameTime;
}

using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Game.Config;
using Pimm.Game.Effects;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;
using Pimm.Shared.Wire;
using BulletBaseInfo = Pimm.Shared.Wire.BulletBaseInfo;
using BulletHitInfo = Pimm.Shared.Wire.BulletHitInfo;

namespace Pimm.Game.Actors;

/// <content>Skills and shells that come from it. The player's own tank hears of all shells and hands them out.</content>
public sealed partial class TankActor
{
    private const int StepsWithoutRow = 13;

    private int mFrameCD = StepsWithoutRow;
    private int mStartCDFrame;
    private bool mStartCD;

    /// <summary>The muzzle of the next shell.</summary>
    [NotAValue]
    public AttackGun mAttackGun { get; private set; }

    /// <summary>Where the last skill went.</summary>
    [NotAValue]
    public Vector3 vLastFirePos { get; private set; }

    public Vector3 GetLastFirePos() => vLastFirePos;

    /// <summary>How many steps the gun needs between two shots.</summary>
    public void SetAttackCD(int iTankID) =>
        mFrameCD = TankFactory.GetInstance().GetTankItem(iTankID) is { } row ? (int)((row.mFrieCD + 200) / 1000f * 25) : StepsWithoutRow;

    public void StartFireCD() => (mStartCDFrame, mStartCD) = (0, true);

    public bool CanFire() => !mStartCD;

    public int GetMaxFramCD() => mFrameCD;

    public int GetCurFramCD() => mStartCDFrame;

    /// <summary>Makes the effects of a tank in advance.</summary>
    public void CreateObjectPool(int iTankID, int iTankSkinID)
    {
        if (mNPCType == (int)enNPCType.emNPCTypeNone && TankFactory.GetInstance().GetTankSkinItemByID(iTankSkinID) is { } skin)
        {
            var isFriend = mLocalPlayer || TankActorManager.GetLocalPlayer()?.IsFriend(this, GetRoomSide()) == true;
            TankActorManager.InitTankObj(0, iTankSkinID, skin.mAttackSkillID, isFriend);
            TankActorManager.InitTankObj(0, iTankSkinID, skin.mSuperSkillID, isFriend);
            EffectStock.GetInstance().Prepare(iTankID);
        }
    }

    /// <summary>Shows a skill. Cards that are no tanks show theirs at the base of their side.</summary>
    public void DoSkillEffect(SkillEffectCtx ctx)
    {
        vLastFirePos = ctx.mPos;
        ctx.mTankObj = Object;
        if (IsCommanderGame && mNPCType == (int)enNPCType.emNPCSkillCard)
        {
            var isFriend = TankActorManager.GetLocalPlayer()?.IsFriend(this, GetRoomSide()) == true;
            ctx.mTankObj = (isFriend ? TankActorManager.GetMyBase() : TankActorManager.GetEnemyBase())?.Object ?? Object;
        }

        SkillFactory.GetInstance().DoSkillEffect(mTankEntity, ctx);
    }

    public void DoTankSkillAnim(int iSkillID) => GetCustomCharacterController().DoSkillAnimation(iSkillID);

    public void OnReplicateMoveMsg(ReplicateMsg msg)
    {
        for (var i = 0; i < msg.count; i++)
        {
            Move(msg.szMoveList[i]);
        }
    }

    public void OnBulletAppear(BulletListMsg msg)
    {
        for (var i = 0; i < msg.count; i++)
        {
            processBulletAppear(msg.szBulletList[i]);
        }
    }

    /// <summary>Some have bounced off a wall, or slow down.</summary>
    public void OnBulletMove(BulletListMsg msg)
    {
        for (var i = 0; i < msg.count; i++)
        {
            processBulletMove(msg.szBulletList[i]);
        }
    }

    public void OnBulletDisApp(BulletHitInfoMsg msg)
    {
        for (var i = 0; i < msg.count; i++)
        {
            processBulletDisApp(msg.dataList[i]);
        }
    }

    /// <summary>Lets a shell fly from the muzzle of whoever fired it.</summary>
    public void processBulletAppear(BulletBaseInfo bulletBaseInfo)
    {
        if (GameManager.GetInstance().mGameOver || TankActorManager.GetLocalPlayer() is not { } player)
        {
            return;
        }

        if (!IsPlace(bulletBaseInfo.pos))
        {
            Log.Error($"A shell has no place: {bulletBaseInfo.pos.x}, {bulletBaseInfo.pos.y}, {bulletBaseInfo.pos.z}");
            return;
        }

        if (TankActorManager.GetPlayer(bulletBaseInfo.masterHandle) is not { } master)
        {
            Log.Info($"Nobody has fired the shell {bulletBaseInfo.bulletHandle}");
            return;
        }

        var isOwn = IsPlainGame ? master.mLocalPlayer : bulletBaseInfo.iSide == (int)player.GetRoomSide();
        var look = TankActorManager.GetObjName(master.mTankID, bulletBaseInfo.iBulletId, isOwn ? enObjType.SELFBULLET : enObjType.TARGETBULLET);
        if (string.IsNullOrEmpty(look) || ZqObjectPoolManager.GetInstance().Aquire(look) is not { } pooled)
        {
            return;
        }

        if (!pooled.Object.Has<BulletMove>(out var bullet))
        {
            Log.Error($"iBulletId:{bulletBaseInfo.iBulletId}");
            ZqObjectPoolManager.GetInstance().Release(pooled);
            return;
        }

        var muzzle = master.TakeMuzzle();
        bulletBaseInfo.pos = new() { x = muzzle.X, y = muzzle.Y, z = muzzle.Z };
        bullet.SetBulletHandle(bulletBaseInfo.bulletHandle);
        bullet.AddMoveInfo(bulletBaseInfo);
        bullet.SetMasterHandle(bulletBaseInfo.masterHandle);
        TankActorManager.AddBullet(bullet);
    }

    public void processBulletMove(BulletBaseInfo bulletBaseInfo) => TankActorManager.GetBullet(bulletBaseInfo.bulletHandle)?.PutRight(bulletBaseInfo);

    public void processBulletDisApp(BulletHitInfo hit) =>
        TankActorManager.GetBullet(hit.entityHandle)?.HitTarget(TankActorManager.GetPlayer(hit.targetHandle), hit.bHit, hit.targetHandle);

    protected override void EachStep()
    {
        if (mStartCD && ++mStartCDFrame >= mFrameCD)
        {
            (mStartCD, mStartCDFrame) = (false, 0);
        }
    }

    private static bool IsPlace(Shared.Wire.PBVector3 place) => float.IsFinite(place.x + place.y + place.z);

    private static void Move(ReplicateItem item) => TankActorManager.GetPlayer(item.entityHandle)?.GetCustomCharacterController().AddReplicateMove(item);

    /// <summary>Two muzzles take turns.</summary>
    private Vector3 TakeMuzzle()
    {
        mAttackGun = (AttackGun)(-(int)mAttackGun);
        return TankActorCenterPos(mAttackGun == AttackGun.AttackGun_Left ? "CUSTOM1" : "CUSTOM");
    }

    /// <summary>
    /// Takes what came before the player's own tank was there, in the order in which it came, and listens from then on. Were there a
    /// frame between the two, something would be heard twice or never.
    /// </summary>
    private void Replay()
    {
        this.Listen(OnRecvPackage);
        PBNetworkWrapper.Listen(OnReplicateMoveMsg, this);
        PBNetworkWrapper.Listen(OnBulletAppear, OnBulletMove, OnBulletDisApp, this);
        var held = TankActorManager.TakeHeld();
        held.Messages.ForEach(OnRecvPackage);
        held.Moves.ForEach(Move);
        held.NewBullets.ForEach(processBulletAppear);
        held.BulletMoves.ForEach(processBulletMove);
        held.BulletHits.ForEach(processBulletDisApp);
    }
}

/// <summary>Which of its muzzles a tank fires from.</summary>
public enum AttackGun
{
    AttackGun_Left = -1,
    AttackGun_Middle = 0,
    AttackGun_Right = 1,
}

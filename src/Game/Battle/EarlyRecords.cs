using Pimm.Core.Net;
using Pimm.Game.Actors;
using Pimm.Shared.Wire;

namespace Pimm.Game.Battle;

/// <summary>
/// Keeps the moves and bullets that come before the player's own tank is there to take them. Their records are used again, so
/// this makes copies.
/// </summary>
internal static class EarlyRecords
{
    public static void Keep()
    {
        PBNetworkWrapper.mReplicateEvent += OnReplicateMsg;
        PBNetworkWrapper.mBulletAppearEvent += OnBulletAppear;
        PBNetworkWrapper.mBulletMoveEvent += OnBulletMove;
        PBNetworkWrapper.mBulletDisappearEvent += OnBulletDisApp;
    }

    private static void OnReplicateMsg(ReplicateMsg msg) => TankActorManager.mReplicateList?.AddRange(msg.szMoveList.AsSpan(0, msg.count));

    private static void OnBulletAppear(BulletListMsg msg) => TankActorManager.mBulletAppearList?.AddRange(msg.szBulletList.Take(msg.count).Select(Copy));

    private static void OnBulletMove(BulletListMsg msg) => TankActorManager.mBulletMoveList?.AddRange(msg.szBulletList.Take(msg.count).Select(Copy));

    private static void OnBulletDisApp(BulletHitInfoMsg msg) => TankActorManager.mBulletDisappList?.AddRange(msg.dataList.Take(msg.count).Select(hit =>
        new BulletHitInfo { entityHandle = hit.entityHandle, targetHandle = hit.targetHandle, bHit = hit.bHit }));

    private static BulletBaseInfo Copy(BulletBaseInfo bullet) => new()
    {
        bulletHandle = bullet.bulletHandle,
        pos = bullet.pos,
        rotation = bullet.rotation,
        speed = bullet.speed,
        iSide = bullet.iSide,
        masterHandle = bullet.masterHandle,
        iBulletId = bullet.iBulletId,
    };
}

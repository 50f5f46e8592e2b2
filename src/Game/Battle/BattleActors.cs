using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Game.Actors;
using Pimm.Game.Config;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Battle;

/// <summary>Puts everybody onto the field whom the answer to joining names.</summary>
internal static class BattleActors
{
    /// <summary>Whoever commands heroes has a tank that nobody sees, and its skin.</summary>
    private const int UnseenTank = 1, UnseenSkin = 1;

    private const int FriendColor = 5, EnemyColor = 2;

    public static void CreateLocalPlayer()
    {
        var join = TankActorManager.mScJoinMsg?.scFastJoinGame;
        TankActorManager.mScJoinMsg = null;
        var (tank, skin) = HeroOf(join?.playerInfo);
        if (join?.playerInfo is not { } player || TankFactory.GetInstance().GetTank(tank, skin, bIsFirend: true) is not { } model)
        {
            // Whoever loads the battle sees that nobody is there, and leaves it.
            Log.Error($"{tank}|{skin}");
            return;
        }

        if (player.iGamePassTime > 0)
        {
            // The battle has gone on while the field was loaded.
            player.gameLeftTime = Math.Max(player.gameLeftTime - TankActorManager.SecondsSinceJoin, 0);
            player.iGamePassTime += TankActorManager.SecondsSinceJoin;
        }

        TakeSide(player);
        var actor = TankActor.Create(model, tank);
        (actor.mLocalPlayer, actor.mIsSpectator, actor.mSkinID) = (true, join.bSpectator, skin);
        (actor.mAssistant, actor.mBulletID) = (player.iAssistantCnt, player.iBulletId);
        actor.SetLocalPlayerData(player);
        TankActorManager.mCacheMsgList ??= [];
        TankActorManager.AddPlayer(actor);
        actor.SetAttackCD(tank);
        actor.CreateObjectPool(tank, skin);

        join.otherPlayerList.ForEach(other => TankActor.CreatePlayer(other));
        var heroes = join.szNpcList.Select(TankActorManager.CreateNPC).OfType<TankActor>().ToList();
        join.szBulletList.ForEach(bullet => actor.processBulletAppear(ToRecord(bullet)));
        SceneEntityManager.GetInstance().Initlize();
        join.szSceneEntityList.ForEach(SceneEntityManager.GetInstance().AddSceneEntity);

        // In teams the player is the only hero of his own. Others stand there already for who comes back into a battle.
        foreach (var own in actor.IsUnseenPlayer ? heroes.FindAll(hero => actor.IsFriend(hero, hero.GetRoomSide())) : [actor])
        {
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_NPC_APPEAR, new EventArgs_NpcAppear(own.mEntityHandle));
        }
    }

    private static (int Tank, int Skin) HeroOf(PlayerBase? player)
    {
        if (player is null || CurrentGame.Now.Kind is { BringsLineUp: true })
        {
            return (UnseenTank, UnseenSkin);
        }

        return (player.iTankID, player.iSkinId > 0 ? player.iSkinId : TankFactory.GetInstance().GetTankItem(player.iTankID)?.mTankDefaultSkinID ?? 0);
    }

    private static void TakeSide(PlayerBase player)
    {
        if (TankActor.IsTeamGame)
        {
            player.colorID = player.iSide == RoomSide.enRoomSide_Blue ? FriendColor : EnemyColor;
        }

        if (CurrentGame.Now.mBattleType == enBattleType.enBattleType_Passive)
        {
            // The recording of somebody who was attacked: seen from the other side.
            player.iSide = RoomSide.enRoomSide_Red;
            CurrentGame.Now.mBattleType = enBattleType.enBattleType_Active;
        }
    }

    private static Shared.Wire.BulletBaseInfo ToRecord(BulletBaseInfo bullet) => new()
    {
        bulletHandle = bullet.bulletHandle,
        pos = new() { x = bullet.pos?.x ?? 0, y = bullet.pos?.y ?? 0, z = bullet.pos?.z ?? 0 },
        rotation = bullet.rotation,
        speed = bullet.speed,
        iSide = (int)bullet.iSide,
        masterHandle = bullet.masterHandle,
        iBulletId = bullet.iBulletId,
    };
}

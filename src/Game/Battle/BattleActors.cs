using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Game.Actors;
using Pimm.Game.Config;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Battle;

/// <summary>Puts everybody onto the field whom the answer to joining names.</summary>
internal static class BattleActors
{
    /// <summary>The player's own tank and its skin, which nobody sees in levels.</summary>
    private const int OwnTank = 1, OwnSkin = 1;

    private const int FriendColor = 5, EnemyColor = 2;

    /// <summary>Under these rules there are sides; under all others everybody fights alone.</summary>
    private static bool HasSides => CurrentGame.Now.mFightRule
        is RoomGameRule.enRoomGameRule_Team
        or RoomGameRule.enRoomGameRule_Championship
        or RoomGameRule.enRoomGameRule_Defense
        or RoomGameRule.enRoomGameRule_BossFight
        or RoomGameRule.enRoomGameRule_Soccer
        or RoomGameRule.enRoomGameRule_DIYChampionship
        or RoomGameRule.enRoomGameRule_Commander;

    public static void CreateLocalPlayer()
    {
        var join = TankActorManager.mScJoinMsg?.scFastJoinGame;
        TankActorManager.mScJoinMsg = null;
        if (join?.playerInfo is not { } player || TankFactory.GetInstance().GetTank(OwnTank, OwnSkin, bIsFirend: true)?.Create() is not { } model)
        {
            // Whoever loads the battle sees that nobody is there, and leaves it.
            Log.Error($"{OwnTank}|{OwnSkin}");
            return;
        }

        TakeSide(player);
        var actor = model.Ensure<TankActor>();
        actor.SetTankID(OwnTank);
        (actor.mLocalPlayer, actor.mIsSpectator, actor.mSkinID) = (true, join.bSpectator, OwnSkin);
        (actor.mAssistant, actor.mBulletID) = (player.iAssistantCnt, player.iBulletId);
        actor.SetLocalPlayerData(player);
        actor.Listen(actor.OnRecvPackage);
        PBNetworkWrapper.Listen(actor.OnReplicateMoveMsg, actor);
        TankActorManager.AddPlayer(actor);

        join.otherPlayerList.ForEach(other => Add(other, player.iSide));
        join.szNpcList.ForEach(npc => TankActorManager.CreateNPC(npc));
    }

    private static void TakeSide(PlayerBase player)
    {
        if (HasSides)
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

    private static void Add(PlayerAppear other, RoomSide ownSide)
    {
        if (HasSides)
        {
            other.colorID = other.iSide == ownSide ? FriendColor : EnemyColor;
        }

        if (TankFactory.GetInstance().GetTank(other.iTankID, other.iSkinId, bIsFirend: true)?.Create() is not { } model)
        {
            return;
        }

        var actor = model.Ensure<TankActor>();
        actor.SetTankID(other.iTankID);
        (actor.mLocalPlayer, actor.mSkinID) = (false, other.iSkinId);
        (actor.mAssistant, actor.mBulletID) = (other.iAssistantCnt, other.iBulletId);
        actor.SetAppearData(other);
        TankActorManager.AddPlayer(actor);
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_COMMANDER_TOP_UI, actor);

        // The battle shows it when it steps in.
        actor.Object.Active = false;
    }
}

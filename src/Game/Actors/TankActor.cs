using Pimm.Core;
using Pimm.Engine.Drawing;
using Pimm.Game.Config;
using Pimm.Shared.Protocol;
using Pimm.Shared.Wire;

namespace Pimm.Game.Actors;

/// <summary>What the player sees of one tank of a battle. The player's own, which is unseen in levels, hears the messages for all.</summary>
public sealed class TankActor : Component
{
    [NotAValue]
    public bool mLocalPlayer { get; set; } = true;

    /// <summary>The player only watches.</summary>
    [NotAValue]
    public bool mIsSpectator { get; set; }

    [NotAValue]
    public int mEntityHandle { get; private set; }

    [NotAValue]
    public int mTankID { get; private set; }

    [NotAValue]
    public int mNPCType { get; private set; }

    [NotAValue]
    public int mSkinID { get; set; }

    [NotAValue]
    public int mBulletID { get; set; }

    [NotAValue]
    public int mAssistant { get; set; }

    [NotAValue]
    public bool mNPC { get; set; }

    [NotAValue]
    public RoomSide mNPCSide { get; set; } = RoomSide.enRoomSide_AllEnemy;

    [NotAValue]
    public int mNPCMasterHandle { get; set; }

    [NotAValue]
    public int mNPCGroupID { get; set; }

    /// <summary>What the join reply says of the player's own tank; null for all others.</summary>
    [NotAValue]
    public PlayerBase? mLocalPlayerBase { get; private set; }

    /// <summary>What the room says of any other tank.</summary>
    [NotAValue]
    public PlayerAppear? mOtherPlayer { get; private set; }

    /// <summary>The player's own tank has taken everything that came before it.</summary>
    [NotAValue]
    public bool HasStarted { get; private set; }

    public void SetTankID(int iTankID)
    {
        mTankID = iTankID;
        mNPCType = TankFactory.GetInstance().GetTankItem(iTankID)?.mNPCType ?? mNPCType;
    }

    public void SetLocalPlayerData(PlayerBase playerData)
    {
        mLocalPlayerBase = playerData;
        mEntityHandle = playerData.entityHandle;
        Place(playerData.pos, playerData.rotation);
    }

    public void SetAppearData(PlayerAppear playerAppear)
    {
        mOtherPlayer = playerAppear;
        mEntityHandle = playerAppear.objectHandle;
        Place(playerAppear.pos, playerAppear.rotation);
    }

    public RoomSide GetRoomSide() => mNPC ? mNPCSide : mLocalPlayerBase?.iSide ?? mOtherPlayer?.iSide ?? RoomSide.enRoomSide_None;

    /// <summary>Hears every message of the battle, for all tanks.</summary>
    public void OnRecvPackage(SCMessage msg)
    {
        switch (msg.iCmd)
        {
            case GAMECMD.CMD_NPC_APPEAR when msg.scNpcAppear is { } appear:
                appear.szNpcList.ForEach(npc => TankActorManager.CreateNPC(npc));
                break;

            case GAMECMD.CMD_NPC_DISAPPEAR when msg.scNpcDisAppear is { } gone:
                foreach (var handle in gone.szNpcDelList)
                {
                    TankActorManager.GetPlayer(handle)?.Object.Destroy();
                    TankActorManager.RemovePlayer(handle);
                }

                break;
        }
    }

    public void OnReplicateMoveMsg(ReplicateMsg msg)
    {
        for (var i = 0; i < msg.count; i++)
        {
            Move(msg.szMoveList[i]);
        }
    }

    protected override void FirstFrame()
    {
        if (!mNPC && CurrentGame.Now.mFightRule == RoomGameRule.enRoomGameRule_Commander)
        {
            // Whoever commands heroes isn't on the field.
            Object.GetAllBelow<Renderer>().ForEach(part => part.Enabled = false);
        }

        if (!mLocalPlayer)
        {
            return;
        }

        var (messages, moves) = (TankActorManager.mCacheMsgList, TankActorManager.mReplicateList);
        (TankActorManager.mCacheMsgList, TankActorManager.mReplicateList) = (null, null);
        (TankActorManager.mBulletAppearList, TankActorManager.mBulletMoveList, TankActorManager.mBulletDisappList) = (null, null, null);
        messages?.ForEach(OnRecvPackage);
        moves?.ForEach(Move);
        HasStarted = true;
    }

    private static void Move(ReplicateItem item)
    {
        if (TankActorManager.GetPlayer(item.entityHandle) is { } actor && float.IsFinite(item.posX) && float.IsFinite(item.posZ))
        {
            actor.Object.Position = new Vector3(item.posX, actor.Object.Position.Y, item.posZ);
            actor.Object.Rotation = Turn(float.DegreesToRadians(item.rotation));
        }
    }

    /// <summary>Messages turn tanks the other way round than headings.</summary>
    private static Quaternion Turn(float radians) => Quaternion.CreateFromAxisAngle(Vector3.UnitY, radians);

    private void Place(Shared.Protocol.PBVector3? place, float radians)
    {
        if (place is not null)
        {
            Object.JumpTo(new Vector3(place.x, Object.Position.Y, place.z));
        }

        Object.Rotation = Turn(radians);
    }
}

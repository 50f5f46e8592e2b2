using Pimm.Core.Events;
using Pimm.Game.Config;
using Pimm.Shared.Protocol;
using Pimm.Shared.Wire;
using BulletBaseInfo = Pimm.Shared.Wire.BulletBaseInfo;
using BulletHitInfo = Pimm.Shared.Wire.BulletHitInfo;

namespace Pimm.Game.Actors;

/// <summary>
/// The tanks that the player sees in a battle, by the numbers that the room gives them. While the battle is being loaded,
/// it also keeps what came too early.
/// </summary>
public static class TankActorManager
{
    private static readonly Static<State> Current = new(() => new State());

    /// <summary>The answer to joining a battle, until the player's own actor is built from it.</summary>
    public static SCMessage? mScJoinMsg
    {
        get => Current.Value.Join;
        set => Current.Value.Join = value;
    }

    /// <summary>What the server said before the player's own actor was there; null at any other time, and when a room of this program plays.</summary>
    public static List<SCMessage>? mCacheMsgList
    {
        get => Current.Value.Messages;
        set => Current.Value.Messages = value;
    }

    /// <summary>Battle records that came as early; null once the player's own actor has taken them.</summary>
    public static List<ReplicateItem>? mReplicateList
    {
        get => Current.Value.Moves;
        set => Current.Value.Moves = value;
    }

    /// <inheritdoc cref="mReplicateList"/>
    public static List<BulletBaseInfo>? mBulletAppearList
    {
        get => Current.Value.NewBullets;
        set => Current.Value.NewBullets = value;
    }

    /// <inheritdoc cref="mReplicateList"/>
    public static List<BulletBaseInfo>? mBulletMoveList
    {
        get => Current.Value.BulletMoves;
        set => Current.Value.BulletMoves = value;
    }

    /// <inheritdoc cref="mReplicateList"/>
    public static List<BulletHitInfo>? mBulletDisappList
    {
        get => Current.Value.BulletHits;
        set => Current.Value.BulletHits = value;
    }

    private static OrderedDictionary<int, TankActor> mTankActorMap => Current.Value.Actors;

    public static void AddPlayer(TankActor actor)
    {
        if (World.Find("SceneRoot") is { } root)
        {
            actor.Object.SetParent(root, keepWorld: true);
        }

        mTankActorMap[actor.mEntityHandle] = actor;
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_PLAYER_NUM_CHANGE);
    }

    public static void RemovePlayer(int handle)
    {
        mTankActorMap.Remove(handle);
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_PLAYER_NUM_CHANGE);
    }

    public static TankActor? GetPlayer(int handle) => mTankActorMap.GetValueOrDefault(handle).IfExists();

    public static TankActor? GetLocalPlayer()
    {
        foreach (var actor in mTankActorMap.Values)
        {
            if (actor.Exists() && actor.mLocalPlayer)
            {
                return actor;
            }
        }

        return null;
    }

    public static List<TankActor> GetAllTank() => [.. mTankActorMap.Values.Where(actor => actor.Exists())];

    /// <summary>Shows a tank that the room drives. Null for one that can't be seen.</summary>
    public static TankActor? CreateNPC(SceneNpcBase npc)
    {
        if (TankFactory.GetInstance().GetTankItem(npc.iBaseID) is not { } row)
        {
            Log.Error($"{npc.iBaseID} is not exist !!!");
            return null;
        }

        if (row.mNPCType == (int)enNPCType.emNPCSkillCard)
        {
            return null;
        }

        var isFriend = GetLocalPlayer()?.GetRoomSide() == npc.iSide;
        if (TankFactory.GetInstance().GetTank(npc.iBaseID, row.mTankDefaultSkinID, isFriend)?.Create() is not { } model)
        {
            Log.Error("NPC Create Failed !!!!");
            return null;
        }

        var actor = model.Ensure<TankActor>();
        actor.SetTankID(npc.iBaseID);
        (actor.mLocalPlayer, actor.mNPC, actor.mNPCSide) = (false, true, npc.iSide);
        (actor.mNPCMasterHandle, actor.mNPCGroupID, actor.mSkinID) = (npc.iMasterHandle, npc.iGroupID, row.mTankDefaultSkinID);
        actor.SetAppearData(new()
        {
            objectHandle = npc.iHandle,
            iTankID = npc.iBaseID,
            iHP = npc.iHP,
            iMaxHP = npc.iMaxHP,
            iSide = npc.iSide,
            pos = npc.pos,
            rotation = npc.rotation,
            shootRotation = npc.shootRotation,
            iSkinId = row.mTankDefaultSkinID,
            iBulletId = row.mTankDefaultShellID,
        });
        AddPlayer(actor);
        return actor;
    }

    /// <summary>Forgets the battle. Its objects go with their scene.</summary>
    public static void Clear() => Current.Value = new State();

    private sealed class State
    {
        public readonly OrderedDictionary<int, TankActor> Actors = [];
        public SCMessage? Join;
        public List<SCMessage>? Messages;
        public List<ReplicateItem>? Moves;
        public List<BulletBaseInfo>? NewBullets;
        public List<BulletBaseInfo>? BulletMoves;
        public List<BulletHitInfo>? BulletHits;
    }
}

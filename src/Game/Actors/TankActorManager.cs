using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Game.Config;
using Pimm.Game.Effects;
using Pimm.Game.Languages;
using Pimm.Game.Ui;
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
        set => (Current.Value.Join, Current.Value.JoinedAt) = (value, value is null ? Current.Value.JoinedAt : Clock.RealNow);
    }

    /// <summary>Seconds since that answer came.</summary>
    public static int SecondsSinceJoin => (int)(Clock.RealNow - Current.Value.JoinedAt);

    /// <summary>
    /// What the server said before the player's own actor was there; null at any other time.
    /// A room of this program says nothing of interest before that.
    /// </summary>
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

    private static Dictionary<int, BulletMove> mBulletMap => Current.Value.Bullets;

    /// <summary>Puts a tank onto the field, under its own number.</summary>
    public static void AddPlayer(TankActor actor)
    {
        const int FirstGuideName = 1595;
        actor.CreateEntity();
        if (BattleStage.GetSceneRoot() is { } root)
        {
            actor.Object.SetParent(root, keepWorld: true);
        }

        if (GetPlayer(actor.mEntityHandle) is { } old && old != actor)
        {
            // Nobody would ever take it off the field.
            old.Object.Destroy();
        }

        mTankActorMap[actor.mEntityHandle] = actor;
        TellNumber();
        if (CurrentGame.Now.mIsGuideBattle && actor is { mNPC: false, mLocalPlayer: false })
        {
            actor.SetName(LocManager.GetInstance().GetText(FirstGuideName + GetPlayerIndex(actor.mEntityHandle)) ?? "");
        }
    }

    public static void RemovePlayer(int handle)
    {
        mTankActorMap.Remove(handle);
        TellNumber();
    }

    public static void RemoveNpc(int handle) => RemovePlayer(handle);

    public static TankActor? GetPlayer(int handle) => mTankActorMap.GetValueOrDefault(handle).IfExists();

    public static TankActor? GetPlayer(string strUserUUID) =>
        mTankActorMap.Values.LastOrDefault(actor => actor.Exists() && (actor.mLocalPlayerBase?.strUserUUID ?? actor.mOtherPlayer?.strUUID) == strUserUUID);

    public static TankActor? GetLocalPlayer()
    {
        if (!Current.Value.Own.Exists())
        {
            Current.Value.Own = First(static actor => actor.mLocalPlayer);
        }

        return Current.Value.Own;
    }

    /// <summary>All tanks. The list is used again for the next question.</summary>
    public static List<TankActor> GetAllTank() => Fill(static actor => !actor.HasFallen);

    /// <inheritdoc cref="GetAllTank"/>
    public static List<TankActor> GetAllEnemyTankNpc() => Fill(static actor => actor.mNPC && !actor.HasFallen && !IsFriend(actor));

    /// <summary>The one enemy of a fight against a boss. The crystal that nobody sees is none.</summary>
    public static TankActor? GetEnemyHero() =>
        First(static actor =>
            actor is { mNPC: true, HasFallen: false } && actor.mNPCType != (int)enNPCType.emNPCTypeCrystal && actor.GetMaxHp() > 0 && !IsFriend(actor));

    /// <summary>Heroes who were beaten before the player came. The list is used again for the next question.</summary>
    public static List<TankActor> GetFallen() => Fill(static actor => actor.HasFallen);

    public static SceneObject[] GetAllTankObj() => [.. GetAllTank().Select(actor => actor.Object)];

    /// <summary>Heroes and bases that are no friends of the player, or of another tank.</summary>
    public static SceneObject[] GetEnemyTankObj(TankActor? of = null)
    {
        of ??= GetLocalPlayer();
        return
        [
            .. GetAllTank()
                .Where(actor => actor.mNPC && (enNPCType)actor.mNPCType is enNPCType.emNPCTypeNone or enNPCType.emNPCTypeCrystal)
                .Where(actor => of?.IsFriend(actor, actor.GetRoomSide()) != true)
                .Select(actor => actor.Object),
        ];
    }

    /// <summary>Who casts the spells of cards isn't seen: his side's crystal stands for him.</summary>
    public static TankActor? GetCaster(int handle) => Current.Value.Casters.TryGetValue(handle, out var side)
        ? side == GetLocalPlayer()?.GetRoomSide() ? GetMyBase() : GetEnemyBase() : null;

    /// <summary>What the player's side defends.</summary>
    public static TankActor? GetMyBase() => First(static actor => actor.mNPCType == (int)enNPCType.emNPCTypeCrystal && IsFriend(actor));

    /// <summary>Who of the player's side is farthest from where the player stands himself.</summary>
    public static TankActor? GetMostFarFriend() => GetLocalPlayer() is { } player
        ? GetAllTank().Where(actor => actor.mNPC && IsFriend(actor)).MaxBy(actor => Vector3.DistanceSquared(actor.Object.Position, player.Object.Position))
        : null;

    public static TankActor? GetEnemyBase() => First(static actor => actor.mNPCType == (int)enNPCType.emNPCTypeCrystal && !IsFriend(actor));

    /// <summary>The unseen tank of the opponent.</summary>
    public static TankActor? GetCommanderEnemyTank() => First(static actor => actor is { mLocalPlayer: false, mNPC: false });

    public static List<TankActor> GetMyBuildList() => [.. mTankActorMap.Values.Where(actor => actor.Exists() && IsBuilding(actor))];

    /// <summary>How many other players came onto the field before this one.</summary>
    public static int GetPlayerIndex(int handle) => mTankActorMap.Values
        .Where(static actor => actor.Exists() && actor is { mLocalPlayer: false, mNPCType: (int)enNPCType.emNPCTypeNone })
        .TakeWhile(actor => actor.mEntityHandle != handle).Count();

    /// <summary>Shows a tank that the room drives. Null for one that can't be seen.</summary>
    public static TankActor? CreateNPC(SceneNpcBase npc)
    {
        if (TankFactory.GetInstance().GetKnownTank(npc.iBaseID) is not { } row)
        {
            Log.Error($"{npc.iBaseID} is not exist !!!");
            return null;
        }

        if (row.mNPCType == (int)enNPCType.emNPCSkillCard)
        {
            Current.Value.Casters[npc.iHandle] = npc.iSide;
            return null;
        }

        var isFriend = TankActor.IsPlainGame || GetLocalPlayer()?.GetRoomSide() == npc.iSide;
        var model = TankActor.IsPlainGame || TankActor.IsTeamGame
            ? TankFactory.GetInstance().GetTank(npc.iBaseID, row.mTankDefaultSkinID, isFriend)
            : null;
        if (model is null)
        {
            Log.Error("NPC Create Failed !!!!");
            return null;
        }

        var actor = TankActor.Create(model, npc.iBaseID);
        (actor.mLocalPlayer, actor.mNPC, actor.mNPCSide) = (false, true, npc.iSide);
        (actor.mNPCMasterHandle, actor.mNPCGroupID) = (npc.iMasterHandle, npc.iGroupID);
        (actor.mSkinID, actor.mBulletID) = (row.mTankDefaultSkinID, row.mTankDefaultShellID);
        actor.mNPCCanMoveInClient = npc.bCanMoveInClient || (enNPCType)row.mNPCType is enNPCType.emNPCTypeGuard or enNPCType.emNPCTypeGas;
        actor.SetGunRotaion(float.DegreesToRadians(npc.shootRotation));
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
            iAnger = npc.iAnger,
            iSkinId = row.mTankDefaultSkinID,
            iBulletId = row.mTankDefaultShellID,
        });
        actor.mTankLevel = IsBuilding(actor) && BuildingLvUpFactory.GetInstance().BuildingLvUpItem(npc.iBaseID) is { } building
            ? building.mBuildingLevel
            : npc.iTankPropLevel;
        actor.SetMaxHP(npc.iMaxHP);
        actor.SetHP(npc.iHP, enClientAtt.enClientAtt_HP);
        actor.CreateObjectPool(npc.iBaseID, row.mTankDefaultSkinID);
        AddPlayer(actor);
        return actor;
    }

    /// <summary>Makes what a skill shows in advance.</summary>
    public static void InitTankObj(int iTankID, int iSkinID, int iSkillID, bool bIsFriend)
    {
        const int Copies = 10;
        if (TankFactory.GetInstance().GetTankSkinItemByID(iSkinID) is null || SkillFactory.GetInstance().GetSkillItem(iSkillID) is not { } skill)
        {
            return;
        }

        var names = Cells.Ints(skill.mBuffID).Select(buff => BuffFactory.GetInstance().GetBuffItem(buff)?.mEffectShow ?? "").ToList();
        if (TankFactory.GetInstance().GetTankShellItemByID(skill.mBulletID) is { } shell)
        {
            names.AddRange(bIsFriend
                ? [shell.mSelfBullet, shell.mNomalBombEffect, shell.mHitBombEffect]
                : [shell.mOtherBullet, shell.mNomalBombEffect2, shell.mHitBombEffect2]);
        }

        names.FindAll(name => name.Length > 0).ForEach(name => ZqObjectPoolManager.GetInstance().CreateObjectPool(name, Copies, false));
    }

    /// <summary>The template for a part of a shell; null when it has none.</summary>
    /// <param name="iBulletID">Below 1 the shell of the tank's kind.</param>
    public static string? GetObjName(int iTankID, int iBulletID, enObjType type)
    {
        var id = iBulletID < 1 ? TankFactory.GetInstance().GetTankItem(iTankID)?.mTankDefaultShellID ?? 0 : iBulletID;
        return TankFactory.GetInstance().GetTankShellItemByID(id) is not { } shell ? null : type switch
        {
            enObjType.NORMALBOMB => shell.mNomalBombEffect,
            enObjType.NORMALBOMB2 => shell.mNomalBombEffect2,
            enObjType.HITBOMB => shell.mHitBombEffect,
            enObjType.HITBOMB2 => shell.mHitBombEffect2,
            enObjType.SELFBULLET => shell.mSelfBullet,
            enObjType.TARGETBULLET => shell.mOtherBullet,
            _ => null,
        };
    }

    public static void AddBullet(BulletMove bullet) => mBulletMap[bullet.GetHandle()] = bullet;

    public static BulletMove? GetBullet(int handle) => mBulletMap.GetValueOrDefault(handle).IfExists();

    public static void RemoveBullet(BulletMove bullet) => mBulletMap.Remove(bullet.GetHandle());

    public static int GetBulletObjsCount() => mBulletMap.Count;

    /// <summary>A tank goes on under another number.</summary>
    internal static void Rename(TankActor actor, int handle)
    {
        if (handle != actor.mEntityHandle && handle != 0)
        {
            mTankActorMap.Remove(actor.mEntityHandle);
            actor.mEntityHandle = handle;
            mTankActorMap[handle] = actor;
        }
    }

    /// <summary>Gives out what was held for the player's own tank. From now on nothing is held.</summary>
    internal static (List<SCMessage> Messages, List<ReplicateItem> Moves, List<BulletBaseInfo> NewBullets, List<BulletBaseInfo> BulletMoves,
        List<BulletHitInfo> BulletHits) TakeHeld()
    {
        var held = (mCacheMsgList ?? [], mReplicateList ?? [], mBulletAppearList ?? [], mBulletMoveList ?? [], mBulletDisappList ?? []);
        (mCacheMsgList, mReplicateList, mBulletAppearList, mBulletMoveList, mBulletDisappList) = (null, null, null, null, null);
        return held;
    }

    private static bool IsFriend(TankActor actor) => GetLocalPlayer()?.IsFriend(actor, actor.GetRoomSide()) == true;

    private static bool IsBuilding(TankActor actor) => (enNPCType)actor.mNPCType
        is enNPCType.emNPCTypeTurret or enNPCType.emNPCTypeCrystal
        or enNPCType.emNPCResourceBuilding or enNPCType.emNPCSupportBuilding or enNPCType.emNPCDecorationBuilding or enNPCType.emNPCBattleBuilding;

    private static TankActor? First(Predicate<TankActor> which)
    {
        foreach (var actor in mTankActorMap.Values)
        {
            if (actor.Exists() && which(actor))
            {
                return actor;
            }
        }

        return null;
    }

    private static List<TankActor> Fill(Predicate<TankActor> which)
    {
        Current.Value.Found.Clear();
        foreach (var actor in mTankActorMap.Values)
        {
            if (actor.Exists() && which(actor))
            {
                Current.Value.Found.Add(actor);
            }
        }

        return Current.Value.Found;
    }

    private static void TellNumber() => GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_PLAYER_NUM_CHANGE);

    /// <summary>Forgets the battle. Its objects go with their scene.</summary>
    public static void Clear()
    {
        BuffFactory.Clear();
        EffectStock.GetInstanceWithoutCreate()?.Clear();
        Current.Value = new State();
    }

    private sealed class State
    {
        public readonly OrderedDictionary<int, TankActor> Actors = [];
        public readonly Dictionary<int, BulletMove> Bullets = [];
        public readonly Dictionary<int, RoomSide> Casters = [];
        public readonly List<TankActor> Found = [];
        public TankActor? Own;
        public SCMessage? Join;
        public double JoinedAt;
        public List<SCMessage>? Messages;
        public List<ReplicateItem>? Moves;
        public List<BulletBaseInfo>? NewBullets;
        public List<BulletBaseInfo>? BulletMoves;
        public List<BulletHitInfo>? BulletHits;
    }
}

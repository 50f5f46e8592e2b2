using Pimm.Core;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Actors;

/// <summary>
/// What the player sees of one tank of a battle: a player's, a hero that fights by itself, a tower, a base. Who it is stands
/// here; the other files hold its hit points, buffs, looks and shots, and the messages that change them.
/// </summary>
public sealed partial class TankActor : Component
{
    /// <summary>The object that turns with the hull; the model hangs below it.</summary>
    public const string Role = "Role";

    private CustomCharacterController? mCustomCharacterController;

    /// <summary>The player's own tank. It is unseen in levels, and hears the messages for all.</summary>
    [NotAValue]
    public bool mLocalPlayer { get; set; } = true;

    /// <summary>The player only watches.</summary>
    [NotAValue]
    public bool mIsSpectator { get; set; }

    [NotAValue]
    public int mEntityHandle { get; internal set; }

    [NotAValue]
    public int mTankID { get; private set; }

    /// <summary>An enNPCType.</summary>
    [NotAValue]
    public int mNPCType { get; private set; }

    [NotAValue]
    public int mSkinID { get; set; }

    /// <summary>Its shell, or 0 for that of its kind.</summary>
    [NotAValue]
    public int mBulletID { get; set; }

    [NotAValue]
    public int mAssistant { get; set; }

    /// <summary>No player drives it.</summary>
    [NotAValue]
    public bool mNPC { get; set; }

    [NotAValue]
    public RoomSide mNPCSide { get; set; } = RoomSide.enRoomSide_AllEnemy;

    [NotAValue]
    public int mNPCMasterHandle { get; set; }

    [NotAValue]
    public int mNPCGroupID { get; set; }

    /// <summary>What the room says of its way is played back.</summary>
    [NotAValue]
    public bool mNPCCanMoveInClient { get; set; }

    [NotAValue]
    public string mCountry { get; set; } = "";

    [NotAValue]
    public string mRegion { get; set; } = "";

    /// <summary>What the join reply says of the player's own tank; null for all others.</summary>
    [NotAValue]
    public PlayerBase? mLocalPlayerBase { get; private set; }

    /// <summary>What the room says of any other tank.</summary>
    [NotAValue]
    public PlayerAppear? mOtherPlayer { get; private set; }

    /// <summary>The hero with his skills.</summary>
    [NotAValue]
    public Entity? mTankEntity { get; private set; }

    /// <summary>The player's own tank has taken everything that came before it.</summary>
    [NotAValue]
    public bool HasStarted { get; private set; }

    /// <summary>In these games there are sides; in most others everybody fights alone.</summary>
    public static bool IsTeamGame => CurrentGame.Now.Kind is { HasSides: true };

    /// <summary>Everybody fights alone.</summary>
    public static bool IsPlainGame => CurrentGame.Now.Kind is { HasSides: false };

    /// <summary>A hero who was beaten before the player came into the battle. Only its card and the strength of its side tell of it.</summary>
    internal bool HasFallen => mNPC && mHp < 1 && !Object.Active;

    /// <summary>Whoever commands heroes isn't on the field.</summary>
    internal bool IsUnseenPlayer => !mNPC && IsCommanderGame;

    private static bool IsCommanderGame => CurrentGame.Now.Kind is { BringsLineUp: true };

    /// <summary>Puts a model onto the field, with all that makes it a tank of the battle.</summary>
    public static TankActor Create(Template model, int iTankID)
    {
        var tank = new SceneObject(model.Name);
        var role = new SceneObject(Role, tank);
        var shown = model.Create(role);
        var actor = tank.Add<TankActor>();
        actor.SetTankID(iTankID);
        actor.TakeModel(role, shown);
        return actor;
    }

    public int GetHandle() => mEntityHandle;

    public int GetTankID() => mTankID;

    public void SetTankID(int iTankID)
    {
        var row = TankFactory.GetInstance().GetKnownTank(iTankID);
        (mTankID, mNPCType) = (row?.mID ?? iTankID, row?.mNPCType ?? mNPCType);
    }

    public void SetLocalPlayerData(PlayerBase playerData)
    {
        mLocalPlayerBase = playerData;
        mEntityHandle = playerData.entityHandle;
        _isDeathNoted = playerData.iHP < 1;
        (mCountry, mRegion) = (playerData.strCountry, playerData.strRegion);
        SetLevel(playerData.iLevel);
        (mTankLevel, mExp, mAnger) = (playerData.iTankPropLevel, playerData.iCurExp, playerData.iAnger);
        Place(playerData.pos);
    }

    /// <summary>Who is dead when it appears stays hidden; only towers show their ruins.</summary>
    public void SetAppearData(PlayerAppear playerAppear)
    {
        mOtherPlayer = playerAppear;
        mEntityHandle = playerAppear.objectHandle;
        (mCountry, mRegion, mAnger) = (playerAppear.strCountry, playerAppear.strRegion, playerAppear.iAnger);
        Place(playerAppear.pos);
        if (!IsTower() && playerAppear.iHP < 1)
        {
            Object.Active = false;
        }
    }

    /// <summary>Makes the hero whose skills are shown here.</summary>
    public void CreateEntity() => mTankEntity = EntityManager.GetInstance().CreateTank(new EntityCreateCtx { mTankID = mTankID }, 0);

    public void SetName(string strName)
    {
        mLocalPlayerBase?.strNickName = strName;
        mOtherPlayer?.strNickName = strName;
    }

    public string GetName() => mLocalPlayerBase?.strNickName ?? mOtherPlayer?.strNickName ?? "";

    public CustomCharacterController GetCustomCharacterController() =>
        mCustomCharacterController.IfExists() ?? (mCustomCharacterController = Object.Ensure<CustomCharacterController>());

    public bool IsTower() => mNPCType == (int)enNPCType.emNPCTypeTurret;

    public RoomSide GetRoomSide() => mNPC ? mNPCSide : mLocalPlayerBase?.iSide ?? mOtherPlayer?.iSide ?? RoomSide.enRoomSide_None;

    /// <summary>Is this tank on the player's side?</summary>
    public bool IsFriend() => mLocalPlayer || (mOtherPlayer is { } data && data.iSide == TankActorManager.GetLocalPlayer()?.GetRoomSide());

    /// <summary>The one rule of who is whose friend. The player's own tank is asked, about another one and the side of that.</summary>
    public bool IsFriend(TankActor actor, RoomSide roomSide)
    {
        if (TankFactory.GetInstance().GetTankItem(actor.mTankID) is not { } row)
        {
            Log.Error("IsFriend error!!!");
            return false;
        }

        return (enNPCType)row.mNPCType switch
        {
            enNPCType.emNPCTypeGuard => actor.mNPCMasterHandle == mEntityHandle || (IsTeamGame && IsOwnSide()),
            enNPCType.emNPCTypeNone or enNPCType.emNPCTypeCreeps or enNPCType.emNPCTypeCrystal when IsPlainGame => actor.mEntityHandle == mEntityHandle,
            _ => IsOwnSide(),
        };

        bool IsOwnSide() => roomSide == GetRoomSide();
    }

    private void Place(PBVector3? place)
    {
        if (place is not null)
        {
            Object.JumpTo(new Vector3(place.x, Object.Position.Y, place.z));
        }
    }
}

using Pimm.Core.Net;
using Pimm.Game.Config;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <summary>A hero's equipment. Its places are those of <see cref="EquipPartType"/>.</summary>
public sealed class EquipSystem : EntitySubSystem
{
    private readonly List<EquipInfo> mEquipContainer = [];

    public override bool Create(Entity master, object? createCtx)
    {
        ResetContainer();
        if (createCtx is HeroEquipSysCreateCtx context)
        {
            mEquipContainer.AddRange(context.equipList);
        }

        return base.Create(master, createCtx);
    }

    public override void Release()
    {
        ResetContainer();
        base.Release();
    }

    public void ResetContainer() => mEquipContainer.Clear();

    public List<EquipInfo> GetEquipContainer() => mEquipContainer;

    /// <summary>Null for a place that the hero doesn't have.</summary>
    public EquipInfo? GetEquipByPos(int pos) => IsPlace(pos) ? mEquipContainer[pos] : null;

    public void SetEquipByPos(int pos, EquipInfo equipInfo)
    {
        if (IsPlace(pos))
        {
            mEquipContainer[pos] = equipInfo;
        }
    }

    /// <summary>What one of the player's heroes wears in a place.</summary>
    public static EquipInfo? GetEquipByPos(int pos, int iTankUUID) => OfHero(iTankUUID)?.GetEquipByPos(pos);

    public static void SetEquipByPos(int pos, int iTankUUID, EquipInfo equipInfo) => OfHero(iTankUUID)?.SetEquipByPos(pos, equipInfo);

    public void TakeOnEquip(int id, int iUUID, int iRoleUUID, int pos) =>
        SetEquipByPos(pos, new() { mEquipID = id, mUUID = iUUID, mOwnerUUID = iRoleUUID });

    /// <summary>Asks to take everything off. False when there is nothing to take off.</summary>
    public bool AllTakeOff()
    {
        var pieces = mEquipContainer.FindAll(piece => piece.mEquipID > 0);
        if (pieces.Count > 0)
        {
            SendWearEquipListRequest(pieces.ConvertAll(piece =>
                new stEquipmentActionData { iTankUUID = piece.mOwnerUUID, iOldUUID = piece.mUUID }));
        }

        return pieces.Count > 0;
    }

    /// <summary>Puts one piece on or takes it off, or gives a creature to a hero.</summary>
    /// <param name="iNewEquipUUID">0 only takes off.</param>
    /// <param name="iReplaceTankUUID">Who wore the new piece so far, or 0.</param>
    /// <param name="iNewUUIDExt">The creature that joins, and below the one that leaves.</param>
    public static void SendWearEquipRequest(
        int tankUUID,
        int iNewEquipUUID,
        int iOldEquipID,
        int iReplaceTankUUID,
        enEquipmentActionType type,
        int iNewUUIDExt,
        int iOldUUIDExt)
    {
        var isCreature = type != enEquipmentActionType.enEquipmentActionType_Normal;
        Send(type, new stEquipmentActionData
        {
            iTankUUID = tankUUID,
            iNewUUID = iNewEquipUUID,
            iOldUUID = iOldEquipID,
            iSourceTankUUID = iReplaceTankUUID,
            iNewUUIDExt = isCreature ? iNewUUIDExt : 0,
            iOldUUIDExt = isCreature ? iOldUUIDExt : 0,
        });
    }

    /// <summary>Changes several pieces of equipment at once.</summary>
    public static void SendWearEquipListRequest(List<stEquipmentActionData> equipActionList) =>
        Send(enEquipmentActionType.enEquipmentActionType_Normal, equipActionList);

    /// <summary>Whether the bag holds something better for a hero's place than <paramref name="equipInfo"/>.</summary>
    /// <param name="equipActionList">Gets the exchange, for <see cref="SendWearEquipListRequest"/>.</param>
    public static bool GetWearStrongerEquipList(
        TankItemInfo tankItemInfo, EquipInfo equipInfo, int type, List<stEquipmentActionData>? equipActionList)
    {
        if (IsLockEquipPart(tankItemInfo.iCurQuilty, type)
            || Own.Bag is not { } bag
            || bag.GetWearEquipInfoListInBag(tankItemInfo.mTankUUID, type).Min(new CompareEquipInfoItemInfo()) is not { } best
            || equipInfo.mFightValue >= best.mFightValue)
        {
            return false;
        }

        equipActionList?.Add(new() { iTankUUID = tankItemInfo.mTankUUID, iNewUUID = best.mUUID, iOldUUID = equipInfo.mUUID });
        return true;
    }

    /// <summary>Whether a hero's quality is still too low for one of the places.</summary>
    public static bool IsLockEquipPart(int iHeroQuality, int type) =>
        !EquipmentRules.IsOpen(GameRes.Tables, type, iHeroQuality);

    /// <summary>The quality of a hero that opens a place; 0 for one that is always open.</summary>
    public static int GetQualityOfPart(int type) =>
        Cells.Ints(PlayerFactory.GetInstance().GetGlobalValue(enGlobal.KEY_EQUIP_OPENLEVEL)).ElementAtOrDefault(type);

    private static EquipSystem? OfHero(int uuid) => Own.Heroes?.GetTankEntity(uuid)?.GetSubSystem<EquipSystem>();

    private static void Send(enEquipmentActionType type, params IEnumerable<stEquipmentActionData> actions)
    {
        var request = new CMD_EQUIPMENT_CS { iAction = type };
        request.lstEquipmentActionData.AddRange(actions);
        DataSubSystem.SendAndWait(new() { iCmd = GAMECMD.CMD_EQUIPMENT, csEquipment = request });
    }

    private bool IsPlace(int pos) => pos >= 0 && pos < mEquipContainer.Count;
}

using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

public readonly record struct EventArgs_SelectTankChange(int TankId);

/// <summary>Only the hero is told; both lists are null.</summary>
public readonly record struct EventArgs_MyTank(
    int mCurTankID,
    List<ShopItemInfo>? mEquipItemInfoList = null,
    List<TankItemInfo>? mTankItemInfoList = null);

public readonly record struct EventArgs_AddTankEvent(int mTankID, int mTankUUID);

/// <summary>A hero's level rose. The properties are those before and after.</summary>
public readonly record struct EventArgs_PropLvUpEvent(
    CMD_TANK_PROP_UPGRADE_SC data,
    Dictionary<Pimm_Role_Property, int> oldDic,
    Dictionary<Pimm_Role_Property, int> newDic);

/// <summary>By how much a hero's properties have changed.</summary>
public readonly record struct EventArgs_PimmProperty_CHG_Animation(Dictionary<Pimm_Role_Property, int> addPropertyDic);

/// <summary>Places of a hero's equipment.</summary>
public readonly record struct EventArgs_EquipUpdate(int[] parts);

public readonly record struct EventArgs_EquipUpgrade(CMD_EQUIPMEN_UPGRADE_SC result);

public readonly record struct EventArgs_Resonate(int type, int index);

public readonly record struct EventArgs_RuneRedPoint(CMD_OPEN_RUNE_RED_SC data);

public readonly record struct EventArgs_RuneRedPointDetail(int funcId, bool b);

public readonly record struct EventArgs_ScienceUpdateFinish(CMD_RUNE_ON_ITEM_SC data);

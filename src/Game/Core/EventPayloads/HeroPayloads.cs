using Pimm.Shared.Protocol;

namespace Pimm.Game.Core;

public readonly record struct EventArgs_SelectTankChange(int TankId);

public readonly record struct EventArgs_AddTankEvent(int mTankID, int mTankUUID);

public readonly record struct EventArgs_EquipUpdate(int[] parts);

public readonly record struct EventArgs_EquipUpgrade(CMD_EQUIPMEN_UPGRADE_SC result);

public readonly record struct EventArgs_Resonate(int type, int index);

public readonly record struct EventArgs_RuneRedPoint(CMD_OPEN_RUNE_RED_SC data);

public readonly record struct EventArgs_RuneRedPointDetail(int funcId, bool b);

public readonly record struct EventArgs_ScienceUpdateFinish(CMD_RUNE_ON_ITEM_SC data);

using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

public readonly record struct EventArgs_ChangeTankInBattleEvent(int mTankID);

public readonly record struct EventArgs_BattleColumnEvent(CMD_QUERY_GAMERULE_SC data);

public readonly record struct EventArgs_ReqOnBattleRunePageInfo(CMD_REQ_RUNEPAGE_BRIEF_INFO_IN_ROOM_SC data);

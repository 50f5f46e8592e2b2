using Pimm.Shared.Protocol;

namespace Pimm.Game.Battle;

public readonly record struct EventArgs_VSHoldInfo(int mEntityHandle, int mFortressID, int mSide);

public readonly record struct EventArgs_SkillCDChg(CMD_SKILL_CD_CHG_SC data);

public readonly record struct EventArgs_TankDeathEvent(CMD_DEATH_SC data);

/// <summary>The battle begins in some seconds.</summary>
public readonly record struct EventArgs_Fight_Countdown(CMD_TEAMGAME_COUNTDOWN_SC data);

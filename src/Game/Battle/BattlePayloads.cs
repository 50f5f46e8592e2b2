using Pimm.Shared.Protocol;

namespace Pimm.Game.Battle;

public readonly record struct EventArgs_VSHoldInfo(int mEntityHandle, int mFortressID, int mSide);

public readonly record struct EventArgs_SkillCDChg(CMD_SKILL_CD_CHG_SC data);

public readonly record struct EventArgs_TankDeathEvent(CMD_DEATH_SC data);

public readonly record struct EventArgs_Base_Attack(bool bIsFriend, int iMaxHp, int iCurrentHp);

public readonly record struct EventArgs_AdditionalEnergy(int iEnergy);

public readonly record struct EventArgs_NpcAppear(int iTankHandle);

/// <summary>The battle begins in some seconds.</summary>
public readonly record struct EventArgs_Fight_Countdown(CMD_TEAMGAME_COUNTDOWN_SC data);

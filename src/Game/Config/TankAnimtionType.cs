namespace Pimm.Game.Config;

/// <summary>How a tank moves: its clips.</summary>
public enum TankAnimtionType
{
    TankBodyAnimtionType_None = -1,
    TankBodyAnimtionType_Stand = 0,
    TankBodyAnimtionType_Move = 1,
    TankBodyAnimtionType_Attack = 2,
    TankBodyAnimtionType_Skill = 3,
    TankBodyAnimtionType_Skill01 = 4,
    TankBodyAnimtionType_Skill02 = 5,
    TankBodyAnimtionType_Death = 6,
    TankBodyAnimtionType_PreSkill = 7,
    TankBodyAnimtionType_Win = 8,
}

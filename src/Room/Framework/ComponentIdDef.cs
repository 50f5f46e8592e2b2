namespace Pimm.Room.Framework;

/// <summary>The numbers of the subsystems of an entity.</summary>
public static class ComponentIdDef
{
    public const uint IID_IBuffSystem = 3;
    public const uint IID_ISkillSystem = 5;
    public const uint IID_ICalcSystem = 7;
    public const uint IID_IMiscSystem = 9;
}

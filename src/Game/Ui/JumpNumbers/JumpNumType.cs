namespace Pimm.Game.Ui;

/// <summary>What a number that jumps off something tells, and so how it looks and moves.</summary>
public enum JumpNumType
{
    JumpNumType_Up,
    JumpNumType_HeroProperty,

    /// <summary>Shrinks away.</summary>
    JumpNumType_Narrow,

    /// <summary>A critical hit.</summary>
    JumpNumType_Kock,

    /// <summary>What a tank does to itself, which nobody is told.</summary>
    JumpNumType_Demage_Self,
    JumpNumType_HP_Damage_Dodge,
    JumpNumType_HP_Damage_Normal,
    JumpNumType_HP_Damage_Treatment,

    /// <summary>Energy for a kill.</summary>
    JumpNumType_KillEnergy,

    /// <summary>How many a tank has beaten.</summary>
    JumpNumType_Kill,
}

namespace Pimm.Game.Screens;

/// <summary>A skill of a hero as lists show it.</summary>
public sealed class SkillItemInfo
{
    public int mSkillID { get; set; }

    /// <summary>The hero has it.</summary>
    public bool mIsGet { get; set; }

    public int mNameLocID { get; set; }

    public int mConsume { get; set; }

    public int mSkillLevel { get; set; }

    public string mUIArtName { get; set; } = "";

    public string mBorderName { get; set; } = "";
}

namespace Pimm.Game.Player;

/// <summary>A piece of equipment, on a hero or in the bag. Without an id above 0 it is an empty place.</summary>
public sealed class EquipInfo
{
    public int mEquipID;
    public int mUUID;

    /// <summary>The hero that wears it.</summary>
    public int mOwnerUUID;

    public int mNum;
    public int mFightValue;
    public int mLevel;
    public int mQuilty;

    /// <summary>Experience within its level.</summary>
    public int mExp;

    /// <summary>The same piece as it is worth to somebody else.</summary>
    internal EquipInfo WithValue(int fightValue)
    {
        var copy = (EquipInfo)MemberwiseClone();
        copy.mFightValue = fightValue;
        return copy;
    }
}

namespace Pimm.Game.Player;

/// <summary>Equipment by quality, then by what it is worth, highest first.</summary>
public sealed class CompareEquipInfoItemInfo : IComparer<EquipInfo>
{
    public int Compare(EquipInfo? x, EquipInfo? y) => Key(x).CompareTo(Key(y));

    private static (int, int, int, int) Key(EquipInfo? piece) =>
        piece is null ? default : (1, -piece.mQuilty, -piece.mFightValue, piece.mUUID);
}

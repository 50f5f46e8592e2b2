using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <summary>An ordering by up to three numbers, lowest first. Missing records come before all others.</summary>
public abstract class ListOrdering<T> : IComparer<T?>
    where T : class
{
    public int Compare(T? x, T? y) =>
        x is null || y is null ? (x is not null).CompareTo(y is not null) : KeyOf(x).CompareTo(KeyOf(y));

    private protected abstract (long, long, long) KeyOf(T record);
}

/// <summary>Battles, oldest first.</summary>
public sealed class CompareArenaRecord : ListOrdering<stBattleHistoryInfo>
{
    private protected override (long, long, long) KeyOf(stBattleHistoryInfo record) => (record.iBattleLastTime, 0, 0);
}

/// <summary>Members of a team by what they have given to it.</summary>
public class CompareFightTeamMemberByOwn : ListOrdering<TeamMember>
{
    private protected override (long, long, long) KeyOf(TeamMember record) => (-(long)record.iTotalContribution, 0, 0);
}

/// <summary>Members of a team by what they have given to it, in the list of its screen.</summary>
public sealed class CompareTeamMemberItem : CompareFightTeamMemberByOwn;

/// <summary>Heroes as the server tells of them, by level.</summary>
public sealed class CompareHeroInfo : ListOrdering<TankInfo>
{
    private protected override (long, long, long) KeyOf(TankInfo record) => (-(long)record.iHealthLv, 0, 0);
}

/// <summary>Heroes in the order of all lists: by the level at which they fight, then by quality.</summary>
public sealed class CompareHeroItemInfo : ListOrdering<TankItemInfo>
{
    private protected override (long, long, long) KeyOf(TankItemInfo record) =>
        (-(long)(record.mIsResonate ? record.mResonateLevel : record.iHealthLv), -(long)record.iCurQuilty, record.mTankID);
}

/// <summary>Heroes by their own level, then by quality.</summary>
public sealed class CompareHeroItemInfo2 : ListOrdering<TankItemInfo>
{
    private protected override (long, long, long) KeyOf(TankItemInfo record) => (-(long)record.iHealthLv, -(long)record.iCurQuilty, record.mTankID);
}

/// <summary>Heroes by strength.</summary>
public sealed class CompareHeroItemInfoByFight : ListOrdering<TankItemInfo>
{
    private protected override (long, long, long) KeyOf(TankItemInfo record) =>
        (-(long)GameTool.CalculateFightValue(record.GetRole_Property_List()), 0, 0);
}

/// <summary>Equipment by quality, then by what it is worth, highest first.</summary>
public sealed class CompareEquipInfoItemInfo : ListOrdering<EquipInfo>
{
    private protected override (long, long, long) KeyOf(EquipInfo record) => (-(long)record.mQuilty, -(long)record.mFightValue, record.mUUID);
}

/// <summary>Items of the bag by quality, lowest first.</summary>
public sealed class CompareItemInfo : ListOrdering<ShopItemInfo>
{
    private protected override (long, long, long) KeyOf(ShopItemInfo record) => (record.iQuilty, record.mID, 0);
}

/// <summary>Things for the forge by what they are worth there, lowest first.</summary>
public sealed class CompareForgeInfo : ListOrdering<ShopItemInfo>
{
    private protected override (long, long, long) KeyOf(ShopItemInfo record) => (record.mForge, 0, 0);
}

/// <summary>Things for the forge by what they are worth there, highest first.</summary>
public sealed class CompareForgeInfo2 : ListOrdering<ShopItemInfo>
{
    private protected override (long, long, long) KeyOf(ShopItemInfo record) => (-(long)record.mForge, 0, 0);
}

/// <summary>Rows of heroes by race.</summary>
public sealed class CompareHeroItemRace : ListOrdering<Rows.TankItem>
{
    private protected override (long, long, long) KeyOf(Rows.TankItem record) => (-(long)record.mRaceType, record.mID, 0);
}

public sealed class CompareRandomAchievement : ListOrdering<AchievementItem>
{
    private protected override (long, long, long) KeyOf(AchievementItem record) =>
        (-(long)record.iAchievementID, -(long)record.iAchievementItemType, (long)record.iAchievementType);
}

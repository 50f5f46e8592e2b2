using Pimm.Core;
using Pimm.Game.Languages;
using Pimm.Shared.Tables;

namespace Pimm.Game.Config;

/// <summary>What buildings cost, and what their next level needs.</summary>
public sealed class BuildingLvUpFactory : ZqSingleton<BuildingLvUpFactory>
{
    /// <summary>"Home, level 2".</summary>
    private const int NameAndLevel = 1454;

    private readonly Table<Rows.BuildingLvUpItem> mBuildingLvUpItemDic = new();
    private readonly Table<Rows.BuildingBuildItem> mBuildingBuildItemDic = new();

    public void Initlize()
    {
        mBuildingLvUpItemDic.Load();
        mBuildingBuildItemDic.Load();
    }

    /// <summary>One level of a building.</summary>
    public Rows.BuildingLvUpItem? BuildingLvUpItem(int id) => mBuildingLvUpItemDic[id];

    /// <summary>What a building is called.</summary>
    public static string NameOf(int building) => LocManager.GetInstance().GetText(
        TankFactory.GetInstance().GetTankItem(building)?.mNameLocID ?? PlayerFactory.GetInstance().GetBlockItem(building)?.mBlockName ?? 0) ?? "";

    /// <summary>What it is called, and its level if it has any.</summary>
    public string TitleOf(int building) =>
        BuildingLvUpItem(building) is { } row ? LocManager.GetInstance().Format(NameAndLevel, NameOf(building), row.mBuildingLevel) : NameOf(building);

    public List<Rows.BuildingLvUpItem> BuildingLvUpItemByType(int type) =>
        [.. mBuildingLvUpItemDic.Where(row => row.mBuildingType == type)];

    public Rows.BuildingBuildItem? BuildingBuildItem(int id) => mBuildingBuildItemDic[id];

    public List<Rows.BuildingBuildItem> BuildingBuildItemByType(int type) =>
        [.. mBuildingBuildItemDic.Where(row => row.mBuildingType == type)];

    public List<Rows.BuildingBuildItem> BuildingBuildItemAll() => [.. mBuildingBuildItemDic];

    /// <summary>The building that a shop row sells; an empty row when there is none.</summary>
    public Rows.BuildingBuildItem BuildingBuildItemByShopId(int id) =>
        mBuildingBuildItemDic.LastOrDefault(row => row.mShopId == id) ?? new();

    /// <summary>Diamonds for an amount of time or goods.</summary>
    public int GetNeedDiamondByType(int num, eChangeDiamondType type)
    {
        var rate = type switch
        {
            eChangeDiamondType.eTYPY_Time => enGlobal.KEY_DIAMOND_BUILDINGTIME,
            eChangeDiamondType.eTYPY_Icon => enGlobal.KEY_DIAMOND_BUILDINGSTEEL,
            _ => enGlobal.KEY_DIAMOND_BUILDINGEN,
        };
        return Prices.Diamonds(num, PlayerFactory.GetInstance().GetGlobalInt(rate));
    }

    /// <summary>A duration in words.</summary>
    public string GetTimeStr(int time)
    {
        var (hours, minutes, seconds) = (time / 3600, time / 60 % 60, time % 60);
        var texts = LocManager.GetInstance();
        return (hours, minutes, seconds) switch
        {
            ( > 0, > 0, _) => texts.Format(388, hours, minutes),
            ( > 0, _, _) => texts.Format(389, hours),
            (_, 0, _) => texts.Format(387, seconds),
            (_, _, > 0) => texts.Format(386, minutes, seconds),
            _ => texts.Format(390, minutes),
        };
    }
}

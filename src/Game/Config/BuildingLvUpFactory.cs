using Pimm.Core;
using Pimm.Game.Base;
using Pimm.Game.Languages;
using Pimm.Game.Maps;
using Pimm.Game.Player;
using Pimm.Shared.Protocol;
using Pimm.Shared.Tables;

namespace Pimm.Game.Config;

/// <summary>What buildings cost, and what their next level needs.</summary>
public sealed class BuildingLvUpFactory : ZqSingleton<BuildingLvUpFactory>
{
    private const int Base = 7;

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

    /// <summary>Whether there is a next level and the player has all that it needs.</summary>
    public bool IsCanUpgrade(int blockID)
    {
        if (BuildingLvUpItem(blockID) is not { mNextBuildingId: > 0 } row)
        {
            return false;
        }

        var missing = GetAddSource(OfMapMode(row.mBuildingLvUpNeed));
        return (GameManager.GetInstance().GetActor() is null || missing is { Iron: <= 0, Source: <= 0 })
            && LevelNeedList(blockID).Count == 0;
    }

    /// <summary>
    /// What the next level asks of the base. For the base itself these are buildings, those that stand included; for all
    /// others it is a level of the base. Empty when nothing is missing.
    /// </summary>
    public List<BuildingLevelNeed> LevelNeedList(int blockID)
    {
        if (BuildingLvUpItem(blockID) is not { } row || TileMapEditorManager.GetInstanceWithoutCreate() is not { } editor)
        {
            return [];
        }

        var needs = Cells.Ints(row.mLevelUpNeed);
        if (row.mBuildingType != Base)
        {
            return editor.BaseHandler.IfExists() is { } building && needs is [var need, ..] && building.BaseParam.base_id < need
                ? [new BuildingLevelNeed(need, isEnough: false)]
                : [];
        }

        if (editor.OriginAvailableTiles is null)
        {
            return [];
        }

        var list = new List<BuildingLevelNeed>();
        var left = editor.UsedAvailableTiles.ToDictionary(tile => tile.Key, tile => tile.Value.m_num);
        foreach (var need in needs.Where(need => need != 0))
        {
            var count = left.GetValueOrDefault(need);
            left[need] = count - 1;
            list.Add(new BuildingLevelNeed(need, count > 0));
        }

        return list.TrueForAll(need => need.isEnough) ? [] : list;
    }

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

    /// <summary>Diamonds that finish the next level at once.</summary>
    public int GetUpgradeNeedDiamondById(int blockID) => BuildingLvUpItem(blockID) is { } row
        ? GetNeedDiamondByType(Cells.Int(OfMapMode(row.mBuildingLvUpTime)), eChangeDiamondType.eTYPY_Time)
        : Prices.Unpayable;

    /// <summary>How much iron and source a cost asks for, and how much of it the player lacks. Below 0 some is left over.</summary>
    public (int Iron, int Source, int IronNeeded, int SourceNeeded) GetAddSource(string str)
    {
        var actor = GameManager.GetInstance().GetActor();
        var missing = (Iron: 0, Source: 0, IronNeeded: 0, SourceNeeded: 0);
        foreach (var award in Cells.Awards(str))
        {
            switch ((enPropId)award.Id)
            {
                case enPropId.enPropId_CostIron:
                    (missing.Iron, missing.IronNeeded) = (award.Count - (actor?.GetIron() ?? 0), award.Count);
                    break;

                case enPropId.enPropId_CostSource:
                    (missing.Source, missing.SourceNeeded) = (award.Count - (actor?.GetSource() ?? 0), award.Count);
                    break;
            }
        }

        return missing;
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

    /// <summary>
    /// The part of a cost or time cell that counts on the map being edited: first the player's battle map, then the base.
    /// A cell with one part serves both.
    /// </summary>
    public static string OfMapMode(string cell) => Cells.Groups(cell) switch
    {
        [_, var atBase, ..] when TileMapEditorManager.m_MapMode != eMapMode.eMM_DiyChampionship => atBase,
        [var first, ..] => first,
        _ => "",
    };
}

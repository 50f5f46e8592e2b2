using Pimm.Game.Config;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <summary>The colours of runes and of their places.</summary>
public enum RuneType
{
    RED = 1,
    BLUE,
    GREEN,

    /// <summary>Only to ask for all of them.</summary>
    ALL,
}

/// <summary>How often a rune stands on a page.</summary>
public readonly record struct RunePageOnInfo(int pageId, int count);

/// <summary>Copies of a rune that no page needs.</summary>
public sealed record RuneBulkSaleData(int runeId, int count, int bagId)
{
    /// <summary>Ticked for sale.</summary>
    public bool choose { get; set; }
}

/// <summary>The player's runes and the pages on which they stand. The first five pages are those of science.</summary>
public sealed partial class RuneSystem : DataSubSystem
{
    /// <summary>Nothing is known before the server's first answer.</summary>
    private List<RunePageInfo>? stRunePageInfoList;

    private List<RuneItem>? stRuneItemList;

    private static RuneFactory Tables => RuneFactory.GetInstance();

    public List<RunePageInfo>? GetRunePageDataList() => stRunePageInfoList;

    /// <summary>Without those of science.</summary>
    public List<RunePageInfo> GetRunePages() => [.. (stRunePageInfoList ?? []).Where(static page => !RuneRules.IsScience(page.iRunePageId))];

    public RunePageInfo? GetRunePageData(int pageId) => stRunePageInfoList?.Find(page => page.iRunePageId == pageId);

    /// <summary>Whether a slot is open.</summary>
    public bool isSlotDataExist(int slotId, int pageId) => SlotsOf(pageId).Exists(slot => slot.iRuneSlotId == slotId);

    /// <summary>0 for an empty slot.</summary>
    public int GetRuneIdInSlot(int slotId, int pageId) => SlotsOf(pageId).Find(slot => slot.iRuneSlotId == slotId)?.iRuneEquipItemId ?? 0;

    public int GetRuneCountInPage(int RuneId, int PageId) => SlotsOf(PageId).Count(slot => slot.iRuneEquipItemId == RuneId);

    public List<RunePageOnInfo> GetPageOnInfo(int runeId) =>
        [.. (stRunePageInfoList ?? []).Select(page => new RunePageOnInfo(page.iRunePageId, GetRuneCountInPage(runeId, page.iRunePageId)))];

    /// <summary>The levels of all runes of a page together.</summary>
    public int GetSumLevel(int pageId) => SlotsOf(pageId).Sum(slot => Tables.GetRuneItemByID(slot.iRuneEquipItemId)?.mQuilty ?? 0);

    public List<PropData> GetRuneTotalProp(int pageId) => RuneFactory.AddAllProp(
        SlotsOf(pageId).Where(static slot => slot.iRuneEquipItemId > 0).SelectMany(static slot => Tables.CSVStringToPropDataList(slot.iRuneEquipItemId)));

    public List<RuneItem>? GetRuneBagItemList() => stRuneItemList;

    public RuneItem? GetRuneBagItem(int runeId) => stRuneItemList?.Find(rune => rune.iRuneItemID == runeId);

    public int RuneCountByID(int iID) => GetRuneBagItem(iID)?.iRuneItemCount ?? 0;

    public List<RuneItem> GetBagItemsByRuneType(int type) => stRuneItemList?.FindAll(rune => Tables.GetRuneItemByID(rune.iRuneItemID)?.mType == type) ?? [];

    /// <summary>What of the bag can still be placed on a page.</summary>
    public List<RuneItem> GetRightSideRuneItemList(int type, int pageId)
    {
        if (type is < (int)RuneType.RED or > (int)RuneType.ALL)
        {
            Log.Error($"未知类型 {type}");
            return [];
        }

        var owned = type == (int)RuneType.ALL ? stRuneItemList ?? [] : GetBagItemsByRuneType(type);
        return [.. owned
            .Select(rune => new RuneItem
            {
                iRuneItemBagID = rune.iRuneItemBagID,
                iRuneItemID = rune.iRuneItemID,
                iRuneItemCount = rune.iRuneItemCount - GetRuneCountInPage(rune.iRuneItemID, pageId),
            })
            .Where(static rune => rune.iRuneItemCount > 0)];
    }

    /// <summary>What no page needs. A copy can stand on several pages at once.</summary>
    public List<RuneBulkSaleData> GetCanBulkSaleRuneList() =>
        [.. (stRuneItemList ?? [])
            .Select(rune => new RuneBulkSaleData(
                rune.iRuneItemID,
                rune.iRuneItemCount - GetPageOnInfo(rune.iRuneItemID).Select(static page => page.count).DefaultIfEmpty().Max(),
                rune.iRuneItemBagID))
            .Where(static rune => rune.count > 0)];

    /// <summary>The rune that raises a property of the heroes at a place. The one that was put in last counts.</summary>
    /// <param name="pos">The place, from 0: each has a page of science.</param>
    /// <param name="strPropertyName">As the server calls it.</param>
    public Rows.RuneItem? GetRuneItemByPosPropertyName(int pos, string strPropertyName) => SlotsOf(RuneRules.SciencePage(pos))
        .Select(static slot => Tables.GetRuneItemByID(slot.iRuneEquipItemId))
        .LastOrDefault(rune => rune?.mServerProperty.Contains(strPropertyName, StringComparison.Ordinal) == true);

    /// <summary>What pages are called that the player hasn't named: after the job that they strengthen.</summary>
    public static string NameOf(RunePageInfo page)
    {
        const int FirstJob = 2402;
        return page.strRuneName.Length > 0 ? page.strRuneName : Languages.LocManager.GetInstance().GetText(FirstJob + RuneRules.JobOf(page.iRunePageId)) ?? "";
    }

    private List<RunePageInfoDetail> SlotsOf(int pageId) => GetRunePageData(pageId)?.stRunePageInfoDetailList ?? [];
}

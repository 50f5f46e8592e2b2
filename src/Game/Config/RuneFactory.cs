using Pimm.Core;

namespace Pimm.Game.Config;

/// <summary>A property and what it gains.</summary>
public readonly record struct PropData(int id, float value);

/// <summary>The runes, their slots, and the properties they change. Levels of science are runes, too.</summary>
public sealed class RuneFactory : ZqSingleton<RuneFactory>
{
    private readonly Table<Rows.RuneItem> mRuneItemDic = new();
    private readonly Table<Rows.PropertyItem> mPropertyItemDic = new();
    private readonly Table<Rows.RuneSlotItem> mRuneSlotItemDic = new();

    public void Initlize()
    {
        mRuneItemDic.Load();
        mPropertyItemDic.Load();
        mRuneSlotItemDic.Load();
    }

    public Rows.RuneItem? GetRuneItemByID(int id) => mRuneItemDic[id];

    public Rows.PropertyItem? GetPropertyItemByID(int id) => mPropertyItemDic[id];

    public Rows.RuneSlotItem? GetRuneSlotItemByID(int id) => mRuneSlotItemDic[id];

    public List<Rows.RuneItem> GetRuneItemList() => [.. mRuneItemDic];

    public List<Rows.RuneSlotItem> GetRuneSlotItemList() => [.. mRuneSlotItemDic];

    public static List<PropData> CSVStringToPropDataList(string s) =>
        [.. RuneRules.Properties(s, Log.Error).Select(static pair => new PropData(pair.Id, pair.Value))];

    public List<PropData> CSVStringToPropDataList(int runeId)
    {
        if (GetRuneItemByID(runeId) is { } rune)
        {
            return CSVStringToPropDataList(rune.mProperty);
        }

        Log.Error($"未知rune id  {runeId}");
        return [];
    }

    /// <summary>One entry for each property, by their numbers.</summary>
    public static List<PropData> AddAllProp(IEnumerable<PropData> list) =>
        [.. list.GroupBy(static entry => entry.id).Select(static group => new PropData(group.Key, group.Sum(static entry => entry.value)))
            .Order(Comparer<PropData>.Create(PropDataComp))];

    public static int PropDataComp(PropData x, PropData y) => x.id.CompareTo(y.id);

    /// <summary>The slot that opens a level earlier.</summary>
    public Rows.RuneSlotItem? GetBeforeLimitLevelSlotItem(int slotId) =>
        FindBefore(slotId, static (slots, slot, _) => slots.Find(other => other.mLimitLevel == slot.mLimitLevel - 1));

    /// <summary>The slot of the same colour before this one.</summary>
    public Rows.RuneSlotItem? GetBeforeSameTypeSlotItem(int slotId) =>
        FindBefore(slotId, static (slots, slot, place) => slots.Take(place).LastOrDefault(other => other.mType == slot.mType));

    /// <summary>How many slots of science a job has.</summary>
    /// <param name="iPos">From 0.</param>
    public int GetSlotNumByPageSlot(int iPos)
    {
        var (last, count) = (0, 0);
        foreach (var rune in mRuneItemDic.Where(rune => rune.mCardType == iPos && rune.mSlot != last))
        {
            (last, count) = (rune.mSlot, count + (rune.mSlot > 0 ? 1 : 0));
        }

        return count;
    }

    public int GetMaxLevelByPosAndSlot(int iPos, int iSlotID) => mRuneItemDic.Count(rune => rune.mCardType == iPos && rune.mSlot == iSlotID);

    public Rows.RuneItem? GetRuneItemByPosSlotLevel(int iPos, int iSlotID, int iLevel) =>
        mRuneItemDic.LastOrDefault(rune => rune.mCardType == iPos && rune.mSlot == iSlotID && rune.mLevel == iLevel);

    private Rows.RuneSlotItem? FindBefore(int slotId, Func<List<Rows.RuneSlotItem>, Rows.RuneSlotItem, int, Rows.RuneSlotItem?> find)
    {
        var slots = GetRuneSlotItemList();
        var place = slots.FindIndex(slot => slot.mID == slotId);
        if (place < 0)
        {
            Log.Error("未知slotId");
        }

        return place <= 0 ? null : find(slots, slots[place], place);
    }
}

using Pimm.Core;

namespace Pimm.Game.Config;

/// <summary>The runes, their slots, and the properties they change.</summary>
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
}

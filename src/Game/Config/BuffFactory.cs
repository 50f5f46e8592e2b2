using Pimm.Core;

namespace Pimm.Game.Config;

/// <summary>The buffs, as the client shows them.</summary>
public sealed class BuffFactory : ZqSingleton<BuffFactory>
{
    private readonly Table<Rows.BuffItem> mBuffItemDic = new();

    public void Initlize() => mBuffItemDic.Load();

    public Rows.BuffItem? GetBuffItem(int iID) => mBuffItemDic[iID];

    public List<Rows.BuffItem> GetBuffItemList() => [.. mBuffItemDic];
}

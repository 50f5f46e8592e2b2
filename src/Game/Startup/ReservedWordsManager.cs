using Pimm.Core;
using Pimm.Game.Config;

namespace Pimm.Game.Startup;

/// <summary>Finds words that players may not use in names and messages.</summary>
public sealed class ReservedWordsManager : ZqSingleton<ReservedWordsManager>
{
    private readonly Table<Rows.ReservedWordsItem> mReservedWordsItemList = new();

    public void Initlize() => mReservedWordsItemList.Load();

    /// <summary>Whether nobody may call himself or a clan so. The server refuses it, too.</summary>
    public bool IsReservedName(string name) => NameRules.IsReserved(mReservedWordsItemList.Select(row => row.mKey), name);

    public bool HasKey(string key) => GetKey(key).Length > 0;

    /// <summary>The first reserved word in a text, or "".</summary>
    public string GetKey(string key) =>
        mReservedWordsItemList.FirstOrDefault(row => row.mKey.Length > 0 && key.Contains(row.mKey, StringComparison.Ordinal))?.mKey ?? "";
}

using System.Globalization;
using Pimm.Core;
using Pimm.Game.Config;
using Pimm.Game.Languages;

namespace Pimm.Game.Startup;

/// <summary>Proposes names for new players, made of two words.</summary>
public sealed class NameManager : ZqSingleton<NameManager>
{
    private readonly Table<Rows.NameItem> mNameItemList = new();

    public void Initlize() => mNameItemList.Load();

    public string RandomName() => Word(row => row.mName1) + Word(row => row.mName2);

    private string? Word(Func<Rows.NameItem, string> column)
    {
        var words = mNameItemList.Select(column).Where(word => word.Length > 0).ToList();
        var word = words.Count == 0 ? "" : words[Chance.Range(0, words.Count)];

        // A number stands for a text, which every language words anew.
        return int.TryParse(word, CultureInfo.InvariantCulture, out var id) ? LocManager.GetInstance().GetText(id) : word;
    }
}

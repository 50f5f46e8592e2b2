using Pimm.Game.Config;
using Pimm.Game.Core;

namespace Pimm.Game.Startup;

/// <summary>Proposes names for new players, made of two words.</summary>
public sealed class NameManager : ZqSingleton<NameManager>
{
    private readonly Table<Rows.NameItem> mNameItemList = new();

    public void Initlize() => mNameItemList.Load();

    public string RandomName() => Word(row => row.mName1) + Word(row => row.mName2);

    private string? Word(Func<Rows.NameItem, string> column)
    {
        var ids = mNameItemList.Select(column).Where(id => id.Length > 0).ToList();
        return LocManager.GetInstance().GetText(ids.Count == 0 ? 0 : Cells.Int(ids[Chance.Range(0, ids.Count)]));
    }
}

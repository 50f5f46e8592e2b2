using Pimm.Core.Events;

namespace Pimm.Game.Screens.Shared;

/// <summary>
/// The currencies that matter on a screen, as they change. In a template it is a CurrencyBar; the screen says which items it
/// shows.
/// </summary>
public sealed class PimmCurrencyPropertyScript : Component
{
    private const int Letters = 26;

    public SceneObject? mGrid;
    public Template? mCurrencyItemPrefab;

    /// <param name="itemIDs">The first stands at the right end.</param>
    public void SetDisplay(params ReadOnlySpan<int> itemIDs)
    {
        if (!mGrid.Exists())
        {
            return;
        }

        var cells = Cells();
        foreach (var surplus in cells.Skip(itemIDs.Length))
        {
            surplus.Object.Destroy();
        }

        for (var place = 0; place < itemIDs.Length; place++)
        {
            var cell = cells.ElementAtOrDefault(place) ?? mCurrencyItemPrefab?.Create(mGrid).Get<PimmCurrencyPropertyItemScript>();
            if (cell.Exists())
            {
                cell.Object.Name = IndexToAlpah(place + 1);
                cell.SetDisplay(itemIDs[^(place + 1)]);
            }
        }
    }

    /// <summary>The name of a cell, as spreadsheets name their columns: 1 is A, 27 is AA.</summary>
    public static string IndexToAlpah(int index)
    {
        if (index < 1)
        {
            return $"{index}";
        }

        var name = "";
        for (; index > 0; index = (index - 1) / Letters)
        {
            name = (char)('A' + ((index - 1) % Letters)) + name;
        }

        return name;
    }

    public void HandleCurrencyRefreshEvent(int iEventID, object? args) => Cells().ForEach(cell => cell.UpdateData());

    protected override void Created() => this.Listen(GlobalEventDef.EVENT_GLOBAL_REFRESH_PROPRERTY, HandleCurrencyRefreshEvent);

    /// <summary>Those of a screen that lies hidden below another, too: it comes back as it is.</summary>
    private List<PimmCurrencyPropertyItemScript> Cells() => mGrid.IfExists()?.GetAllBelow<PimmCurrencyPropertyItemScript>(hidden: true) ?? [];
}

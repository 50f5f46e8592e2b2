using Pimm.Engine.Drawing;

namespace Pimm.Game.Ui;

/// <summary>Lifts an effect above what else is drawn on its screen.</summary>
public sealed class ZqParticlSortOrderScript : Component
{
    public int sortOrder;

    public void DoAddSortOrder()
    {
        foreach (var renderer in Object.GetAllBelow<Renderer>(hidden: true))
        {
            renderer.SortingOrder += sortOrder;
        }
    }

    /// <summary>Sets the order of its own object alone.</summary>
    public void DoSetSortOrder()
    {
        if (Object.Has<Renderer>(out var renderer))
        {
            renderer.SortingOrder = sortOrder;
        }
    }

    protected override void FirstFrame() => DoAddSortOrder();
}

namespace Pimm.Engine.Drawing;

/// <summary>
/// Puts all that is shown on its object and below it onto a sorting layer. An inner group without a layer stays on that of
/// the group around it.
/// </summary>
public sealed class SortingGroup : Component
{
    private string? _layer;

    public string SortingLayer
    {
        get => _layer ?? Object.Parent?.GetAbove<SortingGroup>()?.SortingLayer ?? SortingLayers.Default;
        set => _layer = value;
    }

    /// <summary>Among the groups and single things of its layer.</summary>
    public int SortingOrder { get; set; }

    internal override void ValuesCopied(Component original) => _layer = ((SortingGroup)original)._layer;
}

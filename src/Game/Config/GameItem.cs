namespace Pimm.Game.Config;

/// <summary>An entry of an award string, as screens show it.</summary>
public sealed record GameItem
{
    /// <summary>The award type.</summary>
    public required int type { get; init; }

    /// <summary>Which currency it is; 0 for all else.</summary>
    public required int propId { get; init; }

    public required int Count { get; init; }

    public required Rows.ItemItem? itemData { get; init; }

    /// <summary>Only when there is no item.</summary>
    public required Rows.EquipItem? equipItem { get; init; }

    public int ID => itemData?.mID ?? equipItem?.mID ?? 0;
}

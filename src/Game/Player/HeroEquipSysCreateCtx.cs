namespace Pimm.Game.Player;

/// <summary>A hero's equipment, for its <see cref="EquipSystem"/>.</summary>
public sealed class HeroEquipSysCreateCtx
{
    public int iTankUUID { get; init; }

    /// <summary>One entry a place.</summary>
    public List<EquipInfo> equipList { get; init; } = [];
}

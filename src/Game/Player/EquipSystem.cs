using Pimm.Game.Core;

namespace Pimm.Game.Player;

/// <summary>A hero's equipment. Its places are those of <see cref="EquipPartType"/>.</summary>
public sealed class EquipSystem : EntitySubSystem
{
    private readonly List<EquipInfo> mEquipContainer = [];

    public override bool Create(Entity master, object? createCtx)
    {
        ResetContainer();
        if (createCtx is HeroEquipSysCreateCtx context)
        {
            mEquipContainer.AddRange(context.equipList);
        }

        return base.Create(master, createCtx);
    }

    public override void Release()
    {
        ResetContainer();
        base.Release();
    }

    public void ResetContainer() => mEquipContainer.Clear();

    public List<EquipInfo> GetEquipContainer() => mEquipContainer;

    /// <summary>Null for a place that the hero doesn't have.</summary>
    public EquipInfo? GetEquipByPos(int pos) => IsPlace(pos) ? mEquipContainer[pos] : null;

    public void SetEquipByPos(int pos, EquipInfo equipInfo)
    {
        if (IsPlace(pos))
        {
            mEquipContainer[pos] = equipInfo;
        }
    }

    private bool IsPlace(int pos) => pos >= 0 && pos < mEquipContainer.Count;
}

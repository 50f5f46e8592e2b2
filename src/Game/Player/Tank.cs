namespace Pimm.Game.Player;

/// <summary>One hero.</summary>
public sealed class Tank : Entity
{
    private static readonly Func<EntitySubSystem>[] s_HeroSubSystemList =
    [
        () => new SkillSystem(),
        () => new BuffSystem(),
        () => new EquipSystem(),
    ];

    public int mTankID { get; private set; }

    public int mTankLevel { get; private set; }

    protected override void initBase(EntityCreateCtx createCtx)
    {
        base.initBase(createCtx);
        (mTankID, mTankLevel) = (createCtx.mTankID, createCtx.mTankLevel);
    }

    protected override IReadOnlyList<Func<EntitySubSystem>> GetSubSystemList() => s_HeroSubSystemList;
}

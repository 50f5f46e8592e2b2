using Pimm.Core.Events;

namespace Pimm.Game.Player;

/// <summary>The player, or one of the player's heroes: an owner of subsystems, which do the work.</summary>
public class Entity : IListener
{
    private readonly List<EntitySubSystem> mSubSystemList = [];
    private bool _isReleased;

    public SceneObject? mBindSceneObject { get; private set; }

    bool IListener.IsListening => !_isReleased;

    /// <summary>Makes the subsystems in their order; then each hears that all of them exist.</summary>
    public virtual bool Create(EntityCreateCtx createCtx)
    {
        initBase(createCtx);
        foreach (var make in GetSubSystemList())
        {
            var subSystem = make();
            if (!subSystem.Create(this, createCtx.mSubSystemCreateCtx.GetValueOrDefault(subSystem.GetType())))
            {
                Log.Error($"{subSystem.GetType().Name} has failed to start");
            }

            mSubSystemList.Add(subSystem);
        }

        mSubSystemList.ForEach(subSystem => subSystem.CreateComplete());
        return true;
    }

    /// <summary>Ends the subsystems. Whoever holds the entity drops it now.</summary>
    public virtual void Release()
    {
        if (!_isReleased)
        {
            _isReleased = true;
            mSubSystemList.ForEach(subSystem => subSystem.Release());
        }
    }

    /// <summary>What it takes to make the same subsystems again.</summary>
    public void PackCreateCtx(out EntityCreateCtx ctx)
    {
        ctx = new EntityCreateCtx();
        foreach (var subSystem in mSubSystemList)
        {
            subSystem.PackCreateCtx(out var createCtx);
            if (createCtx is not null)
            {
                ctx.mSubSystemCreateCtx[subSystem.GetType()] = createCtx;
            }
        }
    }

    public T? GetSubSystem<T>()
        where T : EntitySubSystem => mSubSystemList.OfType<T>().FirstOrDefault();

    protected virtual void initBase(EntityCreateCtx createCtx) => mBindSceneObject = createCtx.mBindObj;

    protected virtual IReadOnlyList<Func<EntitySubSystem>> GetSubSystemList() => [];
}

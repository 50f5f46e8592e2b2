using Pimm.Core;

namespace Pimm.Game.Ui;

/// <summary>
/// Lends out short-lived things of the battle and the base: effects, bullets, marks. Idle ones wait below its own object.
/// Whoever acquires one gives it back when it is over, or leaves that to <see cref="ZqObjectPoolRes.DelayRelease"/>.
/// </summary>
public sealed class ZqObjectPoolManager : ZqSingleton<ZqObjectPoolManager>
{
    private readonly Dictionary<Template, ZqObjectPool> mPrefabObjectPoolDic = [];

    /// <summary>Makes idle copies in advance: while a tank or a skill is loaded, not in the middle of a fight.</summary>
    /// <param name="bAppend">Adds them also to a pool that is there already.</param>
    /// <returns>False when there is no such template.</returns>
    public bool CreateObjectPool(string? strName, int iSize, bool bAppend) => CreateObjectPool(Assets.Get<Template>(strName), iSize, bAppend);

    public bool CreateObjectPool(Template? template, int iSize, bool bAppend)
    {
        if (template is null)
        {
            return false;
        }

        var isThere = mPrefabObjectPoolDic.TryGetValue(template, out var pool);
        if (pool is null)
        {
            pool = new ZqObjectPool(template, Object);
            mPrefabObjectPoolDic.Add(template, pool);
        }

        if (!isThere || bAppend)
        {
            pool.Append(iSize);
        }

        return true;
    }

    /// <summary>An active copy; null when there is no such template.</summary>
    public ZqObjectPoolRes? Aquire(string? strName) => Aquire(Assets.Get<Template>(strName));

    public ZqObjectPoolRes? Aquire(Template? template) =>
        template is not null && CreateObjectPool(template, 1, bAppend: false) ? mPrefabObjectPoolDic[template].Aquire() : null;

    /// <summary>Takes an instance back. What isn't from a pool is only hidden.</summary>
    public void Release(SceneObject? obj)
    {
        if (!obj.Exists())
        {
            return;
        }

        if (obj.Has<ZqObjectPoolRes>(out var data))
        {
            Release(data);
        }
        else
        {
            obj.Active = false;
        }
    }

    /// <summary>Takes an instance back, or destroys it when its pool has gone.</summary>
    public void Release(ZqObjectPoolRes? data)
    {
        if (!data.Exists() || data.mPrefab is null)
        {
            return;
        }

        if (mPrefabObjectPoolDic.TryGetValue(data.mPrefab, out var pool))
        {
            pool.Release(data);
        }
        else
        {
            data.Object.Destroy();
        }
    }

    /// <summary>Forgets all pools: scenes do that when they change.</summary>
    public void Clean()
    {
        foreach (var pool in mPrefabObjectPoolDic.Values)
        {
            pool.Clean();
        }

        mPrefabObjectPoolDic.Clear();
        foreach (var child in Object.Children.ToArray())
        {
            child.Destroy();
        }
    }

    protected override void Destroyed() => mPrefabObjectPoolDic.Clear();
}

namespace Pimm.Game.Ui;

/// <summary>Idle copies of one template. It never runs dry: when none is left, it makes one.</summary>
internal sealed class ZqObjectPool(Template mPrefab, SceneObject mPoolRoot)
{
    private readonly Stack<ZqObjectPoolRes> mObjectList = [];

    public void Append(int iSize)
    {
        for (var i = 0; i < iSize; i++)
        {
            var made = Make(mPoolRoot);
            made.Pass(isFree: true);
            mObjectList.Push(made);
        }
    }

    /// <summary>The copy that was given back last, or a new one at the scene's top level.</summary>
    public ZqObjectPoolRes Aquire()
    {
        while (mObjectList.TryPop(out var idle))
        {
            if (idle.Exists())
            {
                idle.Pass(isFree: false);
                return idle;
            }
        }

        return Make(null);
    }

    public void Release(ZqObjectPoolRes data)
    {
        if (data.mbFree)
        {
            return;
        }

        data.Pass(isFree: true);
        if (!data.mbUI)
        {
            data.Object.SetParent(mPoolRoot, keepWorld: false);
        }

        mObjectList.Push(data);
    }

    public void Clean()
    {
        while (mObjectList.TryPop(out var idle))
        {
            if (idle.Exists())
            {
                idle.Object.Destroy();
            }
        }
    }

    private ZqObjectPoolRes Make(SceneObject? parent)
    {
        var made = mPrefab.Create(parent).Add<ZqObjectPoolRes>();
        made.mPrefab = mPrefab;
        return made;
    }
}

using Pimm.Engine.Drawing;

namespace Pimm.Game.Trials;

/// <summary>One tree of boxes for all trials of a scene.</summary>
public static class OctreeDemoManager
{
    private static readonly Static<BoundsTree<SceneObject>> boundsTree = new(() => new());

    public static BoundsTree<SceneObject> GetOctree() => boundsTree.Value;

    /// <summary>The box around what an object shows; null for one that shows nothing.</summary>
    internal static Bounds? BoundsOf(SceneObject? shown)
    {
        if (shown.IfExists()?.Get<Model>()?.Mesh is not { } mesh)
        {
            return null;
        }

        var corners =
            from x in (float[])[-0.5f, 0.5f]
            from y in (float[])[-0.5f, 0.5f]
            from z in (float[])[-0.5f, 0.5f]
            select shown!.ToWorld(mesh.Middle + mesh.Size * new Vector3(x, y, z));
        return corners.Select(static corner => new Bounds(corner, corner)).Aggregate(static (all, corner) => all.With(corner));
    }

    internal static void Add(this BoundsTree<SceneObject> tree, IEnumerable<SceneObject> items)
    {
        foreach (var item in items)
        {
            if (BoundsOf(item) is { } bounds)
            {
                tree.Add(item, bounds);
            }
        }
    }
}

/// <summary>Names whatever the checker's box touches.</summary>
public sealed class TestOctTree : Component
{
    public List<SceneObject> mGameObjectList = [];
    public SceneObject? mChecker;

    private readonly BoundsTree<SceneObject> boundsTree = new();

    protected override void FirstFrame() => boundsTree.Add(mGameObjectList);

    protected override void EachFrame()
    {
        if (OctreeDemoManager.BoundsOf(mChecker) is { } bounds)
        {
            boundsTree.Find(bounds).ForEach(static item => Log.Info(item.Name));
        }
    }
}

/// <summary>Compares what the tree finds on a ray with what the colliders say.</summary>
public sealed class RayCastDemo : Component
{
    public List<SceneObject> mCheckList = [];

    /// <summary>Its place, seen from the world's origin, is where the ray points.</summary>
    public SceneObject? mDst;

    protected override void FirstFrame() => OctreeDemoManager.GetOctree().Add(mCheckList);

    protected override void EachFrame()
    {
        if (!mDst.Exists() || mDst.Position == Vector3.Zero)
        {
            return;
        }

        var ray = new Ray(Object.Position, Numbers.Normalize(mDst.Position));
        var found = OctreeDemoManager.GetOctree().Find(ray);
        found.ForEach(static item => Log.Info($"CustomHit|{item.Name}"));
        var hits = Object.Space.CastAll(ray);
        if (found.Count != hits.Count)
        {
            Log.Error("Not Same");
        }

        foreach (var (item, hit) in found.Zip(hits))
        {
            if (item != hit.Collider.Object)
            {
                Log.Error("Not Same----");
            }
        }
    }
}

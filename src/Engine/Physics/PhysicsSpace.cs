using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using Jitter2.Collision;
using Jitter2.DataStructures;
using Jitter2.LinearMath;

namespace Pimm.Engine;

/// <summary>The switched-on colliders in a search tree, brought up to date before each question.</summary>
internal sealed class PhysicsSpace
{
    private static readonly Static<PhysicsSpace> Current = new(() => new PhysicsSpace());

    private readonly DynamicTree _tree = new(static (_, _) => false);
    private readonly List<ColliderGroup> _moved = [];
    private (int Node, float Enter)[] _stack = new (int, float)[64];

    public static PhysicsSpace Now => Current.Value;

    public void Add(Collider collider)
    {
        var group = collider.Object.PoseFollower as ColliderGroup ?? new ColliderGroup(collider.Object);
        collider.Object.PoseFollower = group;
        collider.Proxy = new ColliderProxy(collider);
        group.Colliders.Add(collider.Proxy);
        group.PoseChanged();
    }

    public void Remove(Collider collider)
    {
        if (collider.Proxy is not { } proxy)
        {
            return;
        }

        Leave(proxy);
        collider.Proxy = null;
        if (collider.Object.PoseFollower is ColliderGroup group)
        {
            group.Colliders.Remove(proxy);
        }
    }

    public void NoteMoved(ColliderGroup group) => _moved.Add(group);

    public List<Collider> Overlap(in Solid solid, int mask)
    {
        Refresh();
        var search = new OverlapSearch(solid, mask, []);
        _tree.Query(ref search, Bodies.Box(solid.Bounds));
        var found = search.Found!;
        if (found.Count > 1)
        {
            found.Sort(static (a, b) => a.Serial.CompareTo(b.Serial));
        }

        return found;
    }

    public bool OverlapsAny(in Solid solid, int mask)
    {
        Refresh();
        var search = new OverlapSearch(solid, mask, null);
        _tree.Query(ref search, Bodies.Box(solid.Bounds));
        return search.Any;
    }

    /// <param name="all">Takes every hit. Without it the nearest one is looked for.</param>
    public bool Cast(in Solid moving, Vector3 direction, float limit, int mask, List<Hit>? all, out Hit nearest)
    {
        nearest = default;
        Refresh();
        if (_tree.Root == DynamicTree.NullNode || direction == Vector3.Zero)
        {
            return false;
        }

        var nodes = _tree.Nodes;
        var (inverse, reach) = (Slabs.Invert(direction), moving.Reach + new Vector3(SolidMath.Touch));
        var found = false;
        var count = Push(0, _tree.Root, EntryOf(nodes[_tree.Root], moving.Middle, inverse, reach));
        while (count > 0)
        {
            var (index, enter) = _stack[--count];
            if (enter > limit)
            {
                continue;
            }

            ref readonly var node = ref nodes[index];
            if (!node.IsLeaf)
            {
                // The nearer child is looked at first: what it holds may spare the other one.
                var (left, right) = (EntryOf(nodes[node.Left], moving.Middle, inverse, reach), EntryOf(nodes[node.Right], moving.Middle, inverse, reach));
                count = left < right
                    ? Push(Push(count, node.Right, right), node.Left, left)
                    : Push(Push(count, node.Left, left), node.Right, right);
                continue;
            }

            var proxy = Unsafe.As<ColliderProxy>(node.Proxy!);
            if (!proxy.CanBeFound(mask) || !SolidMath.Cast(moving, direction, limit, proxy.Solid, out var contact))
            {
                continue;
            }

            var hit = new Hit(proxy.Collider, contact.Point, contact.Normal, contact.Distance);
            if (all is not null)
            {
                all.Add(hit);
            }
            else if (!contact.AtStart && (!found || hit.Distance < limit || hit.Collider.Serial < nearest.Collider.Serial))
            {
                (nearest, limit, found) = (hit, hit.Distance, true);
            }
        }

        return found || all is { Count: > 0 };
    }

    /// <summary>Where the line through a solid's middle enters a node's box, grown by the solid's own reach.</summary>
    private static float EntryOf(in DynamicTree.Node node, Vector3 middle, Vector3 inverse, Vector3 reach)
    {
        var (low, high) = (node.ExpandedBox.VectorMin.AsVector3(), node.ExpandedBox.VectorMax.AsVector3());
        var (enter, leave) = Slabs.Cross(middle, inverse, low - reach, high + reach);
        return enter > leave || leave < 0 ? float.PositiveInfinity : enter;
    }

    private int Push(int count, int node, float enter)
    {
        if (enter == float.PositiveInfinity)
        {
            return count;
        }

        if (count == _stack.Length)
        {
            Array.Resize(ref _stack, count * 2);
        }

        _stack[count] = (node, enter);
        return count + 1;
    }

    /// <summary>Puts everything that has moved since the last question where it stands now.</summary>
    private void Refresh()
    {
        // It may grow meanwhile: asking for a hit area can have the interface arranged, which moves others.
        for (var i = 0; i < _moved.Count; i++)
        {
            var group = _moved[i];
            group.HasMoved = false;
            var world = group.Object.ExactWorldMatrix;

            // Only an object whose place is known tells of its next move.
            _ = group.Object.WorldMatrix;
            foreach (var proxy in group.Colliders)
            {
                Put(proxy, world);
            }
        }

        _moved.Clear();
    }

    private void Put(ColliderProxy proxy, in Matrix4x4 world)
    {
        proxy.Solid = proxy.Collider.Place(world);
        var bounds = proxy.Solid.Bounds;
        if (!float.IsFinite(bounds.Size.LengthSquared()))
        {
            Log.WarnOnce($"{proxy.Collider} has no place that can be calculated with");
            Leave(proxy);
            return;
        }

        proxy.WorldBoundingBox = Bodies.Box(bounds);
        if (proxy.IsInTree)
        {
            _tree.Update(proxy);
        }
        else
        {
            _tree.AddProxy(proxy, active: false);
            proxy.IsInTree = true;
        }
    }

    private void Leave(ColliderProxy proxy)
    {
        if (proxy.IsInTree)
        {
            _tree.RemoveProxy(proxy);
            proxy.IsInTree = false;
        }
    }

    private struct OverlapSearch(in Solid solid, int mask, List<Collider>? found) : ISink<IDynamicTreeProxy>
    {
        private readonly Solid _solid = solid;

        public bool Any { get; private set; }

        public readonly List<Collider>? Found => found;

        public void Add(in IDynamicTreeProxy item)
        {
            var proxy = Unsafe.As<ColliderProxy>(item);
            if ((Any && found is null) || !proxy.CanBeFound(mask) || !SolidMath.Overlap(_solid, proxy.Solid))
            {
                return;
            }

            Any = true;
            found?.Add(proxy.Collider);
        }
    }
}

/// <summary>The colliders of one object, which move together.</summary>
internal sealed class ColliderGroup(SceneObject item) : IPoseFollower
{
    public SceneObject Object { get; } = item;

    public List<ColliderProxy> Colliders { get; } = [];

    public bool HasMoved { get; set; }

    public void PoseChanged()
    {
        if (!HasMoved)
        {
            HasMoved = true;
            PhysicsSpace.Now.NoteMoved(this);
        }
    }
}

internal sealed class ColliderProxy(Collider collider) : IDynamicTreeProxy
{
    public Collider Collider { get; } = collider;

    public Solid Solid;

    public bool IsInTree { get; set; }

    public JBoundingBox WorldBoundingBox { get; set; }

    public JVector Velocity => default;

    public int NodePtr { get; set; }

    public int SetIndex { get; set; } = -1;

    /// <summary>Hidden and destroyed ones are out of the question before their hooks have run.</summary>
    public bool CanBeFound(int mask)
    {
        var item = Collider.Object;
        return Layers.Contains(mask, item.Layer) && item.IsShown && !Collider.IsGone;
    }
}

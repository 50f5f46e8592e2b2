using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using Jitter2.Collision;
using Jitter2.DataStructures;
using Jitter2.LinearMath;

namespace Pimm.Engine;

/// <param name="Normal">Points from what was hit towards what came.</param>
public readonly record struct Hit(Collider Collider, Vector3 Point, Vector3 Normal, float Distance);

/// <summary>
/// Answers what lies where. Colliders stand where code puts them: a moved one is found at its new place by the very next
/// question, a hidden or destroyed one no more. Things that only touch don't overlap. Components ask the space in which
/// their object stands, <see cref="SceneObject.Space"/>.
/// </summary>
public sealed class PhysicsSpace
{
    private static readonly Static<PhysicsSpace> Common = new(() => new PhysicsSpace());

    private static readonly Vector3 RoomToMove = new(1);

    private readonly DynamicTree _tree = new(static (_, _) => false);
    private readonly List<ColliderGroup> _moved = [];
    private (int Node, float Enter)[] _stack = new (int, float)[64];

    /// <summary>The space of everything that stands below no <see cref="OwnSpace"/>.</summary>
    public static PhysicsSpace Shared => Common.Value;

    /// <summary>The colliders that overlap a solid, in the order in which they were created.</summary>
    /// <param name="mask">The layers that count.</param>
    public List<Collider> Overlap(in Solid solid, int mask = Layers.World)
    {
        var found = new List<Collider>();
        Overlap(solid, found, mask);
        return found;
    }

    /// <summary>Puts the colliders that overlap a solid into a list that the caller keeps, which is emptied first: nothing is allocated.</summary>
    public void Overlap(in Solid solid, List<Collider> found, int mask = Layers.World)
    {
        found.Clear();
        Refresh();
        var search = new OverlapSearch(solid, mask, found);
        _tree.Query(ref search, Bodies.Box(solid.Bounds));
        if (found.Count > 1)
        {
            found.Sort(static (a, b) => a.Serial.CompareTo(b.Serial));
        }
    }

    public bool OverlapsAny(in Solid solid, int mask = Layers.World)
    {
        Refresh();
        var search = new OverlapSearch(solid, mask, null);
        _tree.Query(ref search, Bodies.Box(solid.Bounds));
        return search.Any;
    }

    /// <summary>The nearest collider on a ray. What the start touches is left out.</summary>
    public bool Cast(Ray ray, out Hit hit, float distance = float.PositiveInfinity, int mask = Layers.World) =>
        Cast(Solid.Sphere(ray.Start, 0), ray.Direction, out hit, distance, mask);

    /// <summary>The first collider that a solid meets on its way. What it touches at the start is left out: a tank beside a wall has a line of fire.</summary>
    public bool Cast(in Solid solid, Vector3 direction, out Hit hit, float distance = float.PositiveInfinity, int mask = Layers.World) =>
        Cast(solid, Numbers.Normalize(direction), distance, mask, null, out hit);

    public List<Hit> CastAll(Ray ray, float distance = float.PositiveInfinity, int mask = Layers.World) =>
        CastAll(Solid.Sphere(ray.Start, 0), ray.Direction, distance, mask);

    /// <summary>
    /// Everything that a solid meets on its way, nearest first. What it touches at the start comes with distance 0 and a
    /// normal against the direction: a tank at a wall doesn't drive into it.
    /// </summary>
    public List<Hit> CastAll(in Solid solid, Vector3 direction, float distance = float.PositiveInfinity, int mask = Layers.World)
    {
        var hits = new List<Hit>();
        CastAll(solid, direction, hits, distance, mask);
        return hits;
    }

    /// <summary>Puts everything that a solid meets on its way into a list that the caller keeps, which is emptied first: nothing is allocated.</summary>
    public void CastAll(in Solid solid, Vector3 direction, List<Hit> hits, float distance = float.PositiveInfinity, int mask = Layers.World)
    {
        hits.Clear();
        Cast(solid, Numbers.Normalize(direction), distance, mask, hits, out _);
        if (hits.Count > 1)
        {
            hits.Sort(static (a, b) => (a.Distance, a.Collider.Serial).CompareTo((b.Distance, b.Collider.Serial)));
        }
    }

    internal static void Add(Collider collider)
    {
        var group = collider.Object.PoseFollower as ColliderGroup ?? new ColliderGroup(collider.Object);
        collider.Object.PoseFollower = group;
        collider.Proxy = new ColliderProxy(collider);
        group.Colliders.Add(collider.Proxy);
        group.PoseChanged();
    }

    internal static void Remove(Collider collider)
    {
        if (collider.Proxy is { } proxy && collider.Object.PoseFollower is ColliderGroup group)
        {
            group.Space.Leave(proxy);
            group.Colliders.Remove(proxy);
            collider.Proxy = null;
            if (group is { Colliders.Count: 0, HasMoved: true })
            {
                // Nobody may ask this space for a long time, and it would keep whole scenes until then.
                group.Space._moved.Remove(group);
                group.HasMoved = false;
            }
        }
    }

    internal void NoteMoved(ColliderGroup group) => _moved.Add(group);

    internal void Leave(ColliderGroup group)
    {
        group.Colliders.ForEach(Leave);
        _moved.Remove(group);
    }

    /// <param name="all">Takes every hit. Without it the nearest one is looked for.</param>
    private bool Cast(in Solid moving, Vector3 direction, float limit, int mask, List<Hit>? all, out Hit nearest)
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
            if (!_tree.Nodes[proxy.NodePtr].ExpandedBox.Contains(proxy.WorldBoundingBox))
            {
                // Who has moved will move on: with some room around it, the tree needn't be changed for each step.
                proxy.WorldBoundingBox = Bodies.Box(new Bounds(bounds.Low - RoomToMove, bounds.High + RoomToMove));
                _tree.Update(proxy);
                proxy.WorldBoundingBox = Bodies.Box(bounds);
            }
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

    /// <summary>Where they are found.</summary>
    public PhysicsSpace Space { get; private set; } = item.Space;

    public List<ColliderProxy> Colliders { get; } = [];

    public bool HasMoved { get; set; }

    public void PoseChanged()
    {
        if (!HasMoved && Colliders.Count > 0)
        {
            HasMoved = true;
            Space.NoteMoved(this);
        }
    }

    public void ParentChanged()
    {
        if (Object.Space is var space && space != Space)
        {
            Space.Leave(this);
            (Space, HasMoved) = (space, false);
        }

        PoseChanged();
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

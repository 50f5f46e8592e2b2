namespace Pimm.Engine;

/// <param name="Normal">Points from what was hit towards what came.</param>
public readonly record struct Hit(Collider Collider, Vector3 Point, Vector3 Normal, float Distance);

/// <summary>
/// Asks what lies where. Colliders stand where code puts them: a moved one is found at its new place by the very next
/// question, a hidden or destroyed one no more. Things that only touch don't overlap.
/// </summary>
public static class Physics
{
    /// <summary>The colliders that overlap a solid, in the order in which they were created.</summary>
    /// <param name="mask">The layers that count.</param>
    public static List<Collider> Overlap(in Solid solid, int mask = Layers.All) => PhysicsSpace.Now.Overlap(solid, mask);

    public static bool OverlapsAny(in Solid solid, int mask = Layers.All) => PhysicsSpace.Now.OverlapsAny(solid, mask);

    /// <summary>The nearest collider on a ray. What the start touches is left out.</summary>
    public static bool Cast(Ray ray, out Hit hit, float distance = float.PositiveInfinity, int mask = Layers.All) =>
        Cast(Solid.Sphere(ray.Start, 0), ray.Direction, out hit, distance, mask);

    /// <summary>The first collider that a solid meets on its way. What it touches at the start is left out: a tank beside a wall has a line of fire.</summary>
    public static bool Cast(
        in Solid solid, Vector3 direction, out Hit hit, float distance = float.PositiveInfinity, int mask = Layers.All) =>
        PhysicsSpace.Now.Cast(solid, Numbers.Normalize(direction), distance, mask, null, out hit);

    public static List<Hit> CastAll(Ray ray, float distance = float.PositiveInfinity, int mask = Layers.All) =>
        CastAll(Solid.Sphere(ray.Start, 0), ray.Direction, distance, mask);

    /// <summary>
    /// Everything that a solid meets on its way, nearest first. What it touches at the start comes with distance 0 and a
    /// normal against the direction: a tank at a wall doesn't drive into it.
    /// </summary>
    public static List<Hit> CastAll(in Solid solid, Vector3 direction, float distance = float.PositiveInfinity, int mask = Layers.All)
    {
        var hits = new List<Hit>();
        PhysicsSpace.Now.Cast(solid, Numbers.Normalize(direction), distance, mask, hits, out _);
        if (hits.Count > 1)
        {
            hits.Sort(static (a, b) => (a.Distance, a.Collider.Serial).CompareTo((b.Distance, b.Collider.Serial)));
        }

        return hits;
    }
}

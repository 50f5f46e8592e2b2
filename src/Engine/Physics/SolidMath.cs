namespace Pimm.Engine;

/// <summary>Overlaps and moves of two solids. Exact where iterative methods would let tanks tremble at walls.</summary>
internal static class SolidMath
{
    /// <summary>Solids that share no more than this only touch.</summary>
    public const float Touch = 1e-4f;

    private const float Precision = 1e-5f;
    private const int MostSteps = 32;

    public static bool Overlap(in Solid a, in Solid b)
    {
        if (a.IsBox && b.IsBox)
        {
            return BoxSweep.Run(a, b, Vector3.Zero, out _, out _);
        }

        var (onA, onB) = a.IsBox ? Nearest(b, a) : Nearest(a, b);
        var reach = a.Radius + b.Radius - Touch;
        var distance = (onA - onB).LengthSquared();
        return distance == 0 || (reach > 0 && distance < reach * reach);
    }

    /// <summary>Moves a solid until it meets another one.</summary>
    /// <param name="direction">Has length 1.</param>
    /// <param name="contact">At distance 0 if they touch at the start; then the normal is the direction's opposite.</param>
    public static bool Cast(in Solid moving, Vector3 direction, float limit, in Solid target, out Contact contact)
    {
        contact = default;
        var (met, distance, normal) = Meet(moving, direction, limit, target);
        if (!met || distance > limit)
        {
            return false;
        }

        if (distance <= Touch)
        {
            contact = new Contact(0, target.NearestPoint(moving.Middle), -direction, AtStart: true);
            return true;
        }

        contact = new Contact(distance, PointOfContact(moving.MovedBy(direction * distance), target, normal), normal, AtStart: false);
        return true;
    }

    private static (bool Met, float Distance, Vector3 Normal) Meet(in Solid moving, Vector3 direction, float limit, in Solid target)
    {
        if (!moving.IsBox)
        {
            return moving.IsPoint && target.IsBox ? RayToBox(moving.Middle, direction, target) : Approach(moving, direction, limit, target);
        }

        if (target.IsBox)
        {
            return (BoxSweep.Run(moving, target, direction, out var distance, out var normal), distance, normal);
        }

        // The same as the box sees it: the other one comes towards it.
        var seen = Approach(target, -direction, limit, moving);
        return seen with { Normal = -seen.Normal };
    }

    /// <summary>The place on a line from -1 to 1 that is nearest to a point. Both count from the line's middle.</summary>
    public static float Place(Vector3 point, Vector3 halfLine)
    {
        var length = halfLine.LengthSquared();
        return length == 0 ? 0 : Math.Clamp(Vector3.Dot(point, halfLine) / length, -1, 1);
    }

    /// <summary>
    /// The distance of two convex solids, one of which moves evenly, is a convex function of time. So each step along
    /// its slope comes nearer to the moment of contact and never goes beyond it.
    /// </summary>
    private static (bool Met, float Distance, Vector3 Normal) Approach(in Solid round, Vector3 direction, float limit, in Solid target)
    {
        var reach = round.Radius + target.Radius;
        var (normal, way, gap) = (-direction, 0f, 0f);
        for (var step = 0; step < MostSteps && way <= limit; step++)
        {
            var (onRound, onTarget) = Nearest(round.Middle + direction * way, round.HalfLine, target);
            var between = onRound - onTarget;
            var distance = between.Length();
            if (distance > 0)
            {
                normal = between / distance;
            }

            gap = distance - reach;
            if (step == 0 && (distance == 0 || gap < -Touch))
            {
                return (true, 0, normal);
            }

            var speed = -Vector3.Dot(direction, normal);
            if (speed < 1e-6f)
            {
                return (false, 0, normal);
            }

            way += Math.Max(gap, 0) / speed;
            if (gap < Precision)
            {
                break;
            }
        }

        return (gap < Touch, way, normal);
    }

    private static (bool Met, float Distance, Vector3 Normal) RayToBox(Vector3 start, Vector3 direction, in Solid box)
    {
        var (from, along) = (box.ToBox(start), box.DirectionToBox(direction));
        var inverse = Slabs.Invert(along);
        var (enter, leave) = Slabs.Cross(from, inverse, -box.HalfSize, box.HalfSize);
        if (enter > leave || leave < 0)
        {
            return default;
        }

        var at = from + along * enter;
        var depth = Vector3.Abs(at) - box.HalfSize;
        var side = depth.X >= depth.Y && depth.X >= depth.Z ? box.AxisX : depth.Y >= depth.Z ? box.AxisY : box.AxisZ;
        return (true, Math.Max(enter, 0), Vector3.Dot(side, direction) > 0 ? -side : side);
    }

    private static Vector3 PointOfContact(in Solid moved, in Solid target, Vector3 normal)
    {
        if (!moved.IsBox)
        {
            return Nearest(moved, target).OnOther + normal * target.Radius;
        }

        if (!target.IsBox)
        {
            return Nearest(target, moved).OnRound + normal * target.Radius;
        }

        var (edge, other) = (EdgeTowards(moved, -normal), EdgeTowards(target, normal));
        if (edge is { } one && other is { } two)
        {
            return Nearest(one, two).OnOther;
        }

        // A whole side touches. Going to and fro comes to a point that both boxes share.
        const int Turns = 12;
        var point = (edge ?? other ?? moved).Middle;
        for (var turn = 0; turn < Turns; turn++)
        {
            point = target.NearestPoint(moved.NearestPoint(point));
        }

        return point;
    }

    /// <summary>The corner or edge of a box that reaches furthest in a direction; null if a whole side does.</summary>
    private static Solid? EdgeTowards(in Solid box, Vector3 direction)
    {
        var towards = box.DirectionToBox(direction);
        var sides = new Vector3(Side(towards.X), Side(towards.Y), Side(towards.Z));
        var along = (Vector3.One - Vector3.Abs(sides)) * box.HalfSize;
        var (middle, half) = (box.ToWorld(sides * box.HalfSize), box.ToWorld(along) - box.Middle);
        return Vector3.Abs(sides) is { X: 0, Y: 0 } or { X: 0, Z: 0 } or { Y: 0, Z: 0 } ? null : Solid.Capsule(middle - half, middle + half, 0);

        static float Side(float part) => MathF.Abs(part) < 1e-3f ? 0 : MathF.Sign(part);
    }

    /// <summary>The nearest points of a round solid's line and of another solid's line or box.</summary>
    private static (Vector3 OnRound, Vector3 OnOther) Nearest(in Solid round, in Solid other) => Nearest(round.Middle, round.HalfLine, other);

    private static (Vector3 OnLine, Vector3 OnOther) Nearest(Vector3 middle, Vector3 halfLine, in Solid other)
    {
        if (other.IsBox)
        {
            var place = halfLine == Vector3.Zero ? 0 : PlaceAtBox(other.ToBox(middle), other.DirectionToBox(halfLine), other.HalfSize);
            var onLine = middle + halfLine * place;
            return (onLine, other.ToWorld(Vector3.Clamp(other.ToBox(onLine), -other.HalfSize, other.HalfSize)));
        }

        var between = middle - other.Middle;
        if (halfLine == Vector3.Zero)
        {
            return (middle, other.Middle + other.HalfLine * Place(between, other.HalfLine));
        }

        // Where the endless lines are nearest, then each end cut off by the other's.
        var (a, b) = (halfLine, other.HalfLine);
        var (aa, bb, ab) = (a.LengthSquared(), b.LengthSquared(), Vector3.Dot(a, b));
        var square = aa * bb - ab * ab;
        var onA = square <= 1e-6f * aa * bb ? 0 : Math.Clamp((ab * Vector3.Dot(b, between) - bb * Vector3.Dot(a, between)) / square, -1, 1);
        var onB = Place(between + a * onA, b);
        onA = Place(b * onB - between, a);
        return (middle + a * onA, other.Middle + b * onB);
    }

    /// <summary>The place on a line from -1 to 1 that is nearest to a box around the origin.</summary>
    private static float PlaceAtBox(Vector3 middle, Vector3 halfLine, Vector3 halfSize)
    {
        // The slope of the squared distance grows along the line, in straight parts between the planes of the box's sides.
        var (from, to) = (-1f, 1f);
        var (slopeFrom, slopeTo) = (Slope(from), Slope(to));
        if (slopeFrom >= 0 || slopeTo <= 0)
        {
            return slopeFrom >= 0 ? (slopeTo <= 0 ? 0 : -1) : 1;
        }

        var inverse = Slabs.Invert(halfLine);
        var (low, high) = ((-halfSize - middle) * inverse, (halfSize - middle) * inverse);
        Narrow(low.X);
        Narrow(low.Y);
        Narrow(low.Z);
        Narrow(high.X);
        Narrow(high.Y);
        Narrow(high.Z);
        return from - slopeFrom * (to - from) / (slopeTo - slopeFrom);

        float Slope(float place)
        {
            var point = middle + halfLine * place;
            return Vector3.Dot(point - Vector3.Clamp(point, -halfSize, halfSize), halfLine);
        }

        void Narrow(float place)
        {
            if (place <= from || place >= to)
            {
                return;
            }

            var slope = Slope(place);
            if (slope < 0)
            {
                (from, slopeFrom) = (place, slope);
            }
            else
            {
                (to, slopeTo) = (place, slope);
            }
        }
    }
}

/// <param name="AtStart">They touched before the move began.</param>
internal readonly record struct Contact(float Distance, Vector3 Point, Vector3 Normal, bool AtStart);

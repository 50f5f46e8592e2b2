namespace Pimm.Engine;

/// <summary>Moves an object that stands upright on its origin, and lets it slide along what is in its way.</summary>
public sealed class CharacterMover : Component
{
    private const float Gap = 0.01f;
    private const int Turns = 4;

    public float Radius { get; set; } = 0.4f;

    public float Height { get; set; } = 1.6f;

    /// <summary>The layers that stop it.</summary>
    public int Mask { get; set; } = Layers.Mask(Layers.Default, Layers.ColBrick);

    /// <summary>It stood on something at the end of its last move.</summary>
    public bool IsGrounded { get; private set; }

    public void Move(Vector3 way)
    {
        IsGrounded = false;
        for (var turn = 0; turn < Turns && way.LengthSquared() > 1e-10f; turn++)
        {
            var (length, direction) = (way.Length(), Numbers.Normalize(way));
            var (free, normal) = Look(direction, length + Gap);
            var step = Math.Clamp(free - Gap, 0, length);
            Object.Position += direction * step;
            if (normal is not { } wall)
            {
                return;
            }

            IsGrounded |= wall.Y > 0.6f;
            way = direction * (length - step);
            way -= wall * Math.Min(Vector3.Dot(way, wall), 0);
        }
    }

    /// <summary>How far the way is free, and what ends it. What it already touches counts only if the way leads into it.</summary>
    private (float Free, Vector3? Normal) Look(Vector3 direction, float length)
    {
        var feet = Object.Position + new Vector3(0, Radius + Gap, 0);
        var body = Solid.Capsule(feet, feet + new Vector3(0, Math.Max(Height - 2 * Radius, 0), 0), Radius);
        var own = Object.Space.CastAll(body, direction, length, Mask).Find(hit => !hit.Collider.Object.IsBelow(Object));
        return own.Collider is null ? (length, null) : (own.Distance, own.Normal);
    }
}

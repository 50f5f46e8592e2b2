namespace Pimm.Engine.Drawing;

/// <summary>A round bar along a line of points, which it follows smoothly: tails, horns, handles, pipes.</summary>
public sealed class Tube : Shape
{
    public Vector3[] Points { get; set; } = [];

    /// <summary>One number, or that of the first and that of the last point.</summary>
    public Vector2 Radius { get; set; } = new(0.1f);

    public int Sides { get; set; }

    private protected override void AddTo(MeshBuilder mesh, Paint paint)
    {
        const int StepsPerPart = 4;
        const float Thin = 0.25f;
        if (Points.Length < 2)
        {
            return;
        }

        var sides = Sides > 0 ? Sides : Cylinder.SidesFor(MathF.Max(Radius.X, Radius.Y));
        if (mesh.IsPlain && MathF.Max(Radius.X, Radius.Y) < Thin)
        {
            // Shaded smoothly, four sides look round.
            Build(mesh, paint, Math.Max((sides + 1) / 2, Math.Min(sides, 4)), StepsPerPart / 2);
            return;
        }

        mesh.WithoutShadow(() => Build(mesh, paint, sides, StepsPerPart));
        mesh.ShadowOnly(() => Build(mesh, paint, Math.Clamp(sides / 2, 3, 12), StepsPerPart / 2));
    }

    private void Build(MeshBuilder mesh, Paint paint, int sides, int stepsPerPart)
    {
        var steps = Points.Length == 2 ? 1 : (Points.Length - 1) * stepsPerPart;
        var side = Vector3.Zero;
        var (last, lastMiddle) = (new Vector3[sides], Points[0]);
        for (var step = 0; step <= steps; step++)
        {
            var t = step / (float)steps;
            var middle = On(t);
            var way = Numbers.Normalize(On(MathF.Min(t + 0.01f, 1)) - On(MathF.Max(t - 0.01f, 0)));

            // The side is carried along, so that the bar doesn't twist.
            side = side == Vector3.Zero ? Vector3.Cross(way, MathF.Abs(way.Y) > 0.9f ? Vector3.UnitX : Vector3.UnitY) : side;
            side = Numbers.Normalize(side - way * Vector3.Dot(side, way));
            var other = Vector3.Cross(way, side);
            var ring = new Vector3[sides];
            for (var i = 0; i < sides; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / sides);
                ring[i] = middle + (side * cos + other * sin) * float.Lerp(Radius.X, Radius.Y, t);
            }

            if (step > 0)
            {
                mesh.Band(last, ring, lastMiddle, middle, paint.Color);
            }

            if (step == 0 || step == steps)
            {
                mesh.Face(step == 0 ? -way : way, paint.Color, ring);
            }

            (last, lastMiddle) = (ring, middle);
        }
    }

    /// <summary>A smooth curve through all points.</summary>
    private Vector3 On(float t)
    {
        var place = t * (Points.Length - 1);
        var part = Math.Min((int)place, Points.Length - 2);
        t = place - part;
        var (a, b) = (Points[part], Points[part + 1]);
        var before = part > 0 ? Points[part - 1] : a + a - b;
        var after = part + 2 < Points.Length ? Points[part + 2] : b + b - a;
        return Curves.Between(before, a, b, after, t);
    }
}

namespace Pimm.Engine.Drawing;

/// <summary>
/// A part of a model as templates write it: <c>&lt;Box at="0 1 0" size="1 2 1" color="brick"/&gt;</c>. All shapes of an
/// object become one mesh.
/// </summary>
public abstract class Shape
{
    [OutlivesGame]
    private static readonly Dictionary<string, Type> Types = typeof(Shape).Assembly.GetTypes()
        .Where(type => type is { IsAbstract: false } && type.IsSubclassOf(typeof(Shape)))
        .ToDictionary(type => type.Name);

    public Vector3 At { get; set; }

    public Vector3 Angles { get; set; }

    public Vector3 Scale { get; set; } = Vector3.One;

    /// <summary>Without one, that of the group around it.</summary>
    public Color? Color { get; set; }

    /// <summary>From 0 to 1, how little the colour depends on the light. Without one, that of the group around it.</summary>
    public float? Glow { get; set; }

    /// <summary>Different brightness for every copy: 0.1 for up to 5 % lighter or darker.</summary>
    public float Vary { get; set; }

    /// <summary>Copies one after the other, each moved by <see cref="Step"/> and turned by <see cref="Turn"/>.</summary>
    public int Repeat { get; set; } = 1;

    public Vector3 Step { get; set; }

    public Vector3 Turn { get; set; }

    /// <summary>Copies in a circle about the upright axis through the origin.</summary>
    public int Ring { get; set; } = 1;

    /// <summary>A copy on the other side of the origin: wheels, ears, eyes.</summary>
    public Mirror Mirror { get; set; }

    internal static Type? Find(string name) => Types.GetValueOrDefault(name);

    internal void Build(MeshBuilder mesh, Paint around)
    {
        var place = mesh.Place;
        var glow = mesh.Glow;
        mesh.Glow = Glow ?? glow;
        var paint = around with { Color = Color ?? around.Color };
        for (var copy = 0; copy < Math.Max(Repeat, 1); copy++)
        {
            var here = Matrix4x4.CreateScale(Scale)
                * Matrix4x4.CreateFromQuaternion(Angles3.ToRotation(Angles + Turn * copy))
                * Matrix4x4.CreateTranslation(At + Step * copy);
            for (var i = 0; i < Math.Max(Ring, 1); i++)
            {
                var turned = here * Matrix4x4.CreateRotationY(i * MathF.Tau / Math.Max(Ring, 1));
                BuildAt(turned);
                if (Mirror is Mirror.X or Mirror.XZ)
                {
                    BuildAt(turned * Matrix4x4.CreateScale(-1, 1, 1));
                }

                if (Mirror is Mirror.Z or Mirror.XZ)
                {
                    BuildAt(turned * Matrix4x4.CreateScale(1, 1, -1));
                }

                if (Mirror is Mirror.XZ)
                {
                    BuildAt(turned * Matrix4x4.CreateScale(-1, 1, -1));
                }
            }
        }

        mesh.Place = place;
        mesh.Glow = glow;

        void BuildAt(Matrix4x4 here)
        {
            mesh.Place = here * place;
            AddTo(mesh, Vary == 0 ? paint : paint with { Color = paint.Color.Shade(1 + (paint.Random.NextSingle() - 0.5f) * Vary) });
        }
    }

    private protected abstract void AddTo(MeshBuilder mesh, Paint paint);
}

public enum Mirror
{
    None,
    X,
    Z,
    XZ,
}

/// <param name="Random">The same for every reading of a template, so that a model always looks the same.</param>
internal readonly record struct Paint(Color Color, Random Random);

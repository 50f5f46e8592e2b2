using System.Runtime.InteropServices;

namespace Pimm.Engine.Drawing;

/// <summary>
/// Collects coloured triangles for one mesh. Shapes are given in a space of their own; <see cref="Place"/> says where
/// the next ones stand.
/// </summary>
public sealed class MeshBuilder
{
    /// <summary>Cut edges catch the light: that makes a plain box look like a toy.</summary>
    public const float EdgeShade = 1.12f;

    /// <summary>Cuts up to this width make no difference to a shadow.</summary>
    private const float NarrowCut = 0.05f;

    /// <summary>Cuts narrower than this are a pixel or two on the screen.</summary>
    private const float FineCut = 0.065f;

    /// <summary>Of anything larger, the corners of a plainer shape would catch the eye.</summary>
    private const float RoundSize = 1.4f;

    /// <summary>The shadow of anything smaller can't be seen.</summary>
    private const float Speck = 0.09f;

    private static readonly int[] BothSigns = [-1, 1];

    private readonly Triangles _visible = new();
    private readonly Triangles _shadow = new();
    private bool _isVisible = true;
    private bool _hasShadow = true;
    private Matrix4x4 _place = Matrix4x4.Identity;
    private Matrix4x4 _normals = Matrix4x4.Identity;

    private readonly record struct Corner(Vector3 Position, Vector3 Normal, Color Color, Vector2 Texel = default);

    /// <summary>
    /// Darkens what is close to the ground. It costs nothing while drawing and keeps things standing on the floor
    /// even where no shadows are drawn.
    /// </summary>
    public bool DarkFeet { get; set; } = true;

    /// <summary>How high above the ground the model's origin lies, for <see cref="DarkFeet"/>.</summary>
    public float Height { get; set; }

    /// <summary>From 0 to 1, how little the colours depend on the light: lamps and flames have 1.</summary>
    public float Glow { get; set; }

    /// <summary>
    /// Leaves out what is too small to be missed from where a player looks at the world. It throws no shadow, as that of the full
    /// shape is plain already.
    /// </summary>
    public bool IsPlain
    {
        get;
        init => (field, _hasShadow) = (value, !value);
    }

    /// <summary>Where the next shapes stand, for row vectors.</summary>
    public Matrix4x4 Place
    {
        get => _place;
        set
        {
            _place = value;

            // Normals of stretched shapes lean the other way.
            _normals = Matrix4x4.Invert(value, out var inverse) ? Matrix4x4.Transpose(inverse) : value;
        }
    }

    /// <param name="taper">Width and depth of the top relative to the bottom.</param>
    public void Box(Vector3 middle, Vector3 size, Color color, float bevel, Vector2 taper)
    {
        bevel = Cut(bevel);
        var half = size / 2;
        var top = new Vector3(taper.X, 1, taper.Y);
        var edge = color.Shade(EdgeShade);
        var hasShadow = _hasShadow;
        _hasShadow = false;
        for (var axis = 0; axis < 3; axis++)
        {
            foreach (var a in BothSigns)
            {
                Convex(middle, color, Point(axis, a, -1, -1, 0), Point(axis, a, 1, -1, 0), Point(axis, a, 1, 1, 0), Point(axis, a, -1, 1, 0));
                foreach (var b in BothSigns)
                {
                    // The cut edge that runs along this axis.
                    Convex(middle, edge, Point(axis, -1, a, b, 1), Point(axis, 1, a, b, 1), Point(axis, 1, a, b, 2), Point(axis, -1, a, b, 2));
                }
            }
        }

        foreach (var x in BothSigns)
        {
            foreach (var y in BothSigns)
            {
                foreach (var z in BothSigns)
                {
                    Convex(middle, edge, Point(0, x, y, z, 0), Point(0, x, y, z, 1), Point(0, x, y, z, 2));
                }
            }
        }

        _hasShadow = hasShadow;
        if (hasShadow)
        {
            // Its edges would shade widely cut ones. Narrow cuts don't matter, and neighbours must leave no gap for the light.
            var inset = new Vector3(2, 1, 2) * (MathF.Max(bevel - NarrowCut, 0) * 0.4f);
            AddShadowOfBox(middle - new Vector3(0, inset.Y, 0), half - inset, top);
        }

        // A cut corner has three points, each on one of the three faces that meet there.
        // Signs and face count from the given axis on, so that one formula serves all directions.
        Vector3 Point(int axis, int s0, int s1, int s2, int face)
        {
            var inset = Along((axis + face) % 3, 0, bevel, bevel);
            var point = Along(axis, s0, s1, s2) * (half - inset);
            return middle + (point.Y > 0 ? point * top : point);
        }

        // Built whole: with the index setters of Vector3, boxes lose faces once the runtime has optimised this method.
        static Vector3 Along(int axis, float first, float second, float third) => axis switch
        {
            0 => new Vector3(first, second, third),
            1 => new Vector3(third, first, second),
            _ => new Vector3(second, third, first),
        };
    }

    /// <summary>
    /// Turns a profile (x: radius, y: height) about the y axis. Shallow bends are shaded smoothly, sharp ones stay
    /// edges; <paramref name="facets"/> keeps every face flat.
    /// </summary>
    public void Lathe(ReadOnlySpan<Vector2> profile, Color color, int sides, bool facets)
    {
        var shape = profile.ToArray();
        var size = SizeOf(shape);
        if (IsPlain && size < RoundSize)
        {
            // Half of the sides; five still look round.
            AddLathe(Plainer(shape), color, Math.Max((sides + 1) / 2, Math.Min(sides, 5)), facets);
            return;
        }

        WithoutShadow(() => AddLathe(shape, color, sides, facets));
        if (size > Speck)
        {
            // Half the sides, but so many that large shadows look round.
            var few = size > 1 ? 9 : 5;
            ShadowOnly(() => AddLathe(Plainer(shape), color, sides > few ? Math.Max((sides + 1) / 2, few) : sides, facets));
        }
    }

    /// <summary>What is built meanwhile throws no shadow, which gets a plainer shape.</summary>
    internal void WithoutShadow(Action build)
    {
        var hasShadow = _hasShadow;
        _hasShadow = false;
        build();
        _hasShadow = hasShadow;
    }

    /// <summary>What is built meanwhile is only there for the shadow.</summary>
    internal void ShadowOnly(Action build)
    {
        _isVisible = false;
        build();
        _isVisible = true;
    }

    private void AddLathe(ReadOnlySpan<Vector2> profile, Color color, int sides, bool facets)
    {
        for (var ring = 0; ring < profile.Length - 1; ring++)
        {
            var slope = Slope(profile, ring);
            var lowSlope = Smooth(slope, Slope(profile, ring - 1));
            var highSlope = Smooth(slope, Slope(profile, ring + 1));
            for (var i = 0; i < sides; i++)
            {
                var (from, to) = (Around(i), Around(i + 1));
                var flat = facets ? Tilt(Vector3.Normalize(from + to), slope) : (Vector3?)null;
                var a = At(from, profile[ring], flat ?? Tilt(from, lowSlope));
                var b = At(to, profile[ring], flat ?? Tilt(to, lowSlope));
                var c = At(to, profile[ring + 1], flat ?? Tilt(to, highSlope));
                var d = At(from, profile[ring + 1], flat ?? Tilt(from, highSlope));
                Add(a, b, c);
                Add(a, c, d);
            }
        }

        Vector3 Around(int step)
        {
            var (sin, cos) = MathF.SinCos(step % sides * MathF.Tau / sides);
            return new Vector3(cos, 0, sin);
        }

        static Vector3 Tilt(Vector3 outward, Vector2 slope) => new(outward.X * slope.X, slope.Y, outward.Z * slope.X);

        Corner At(Vector3 outward, Vector2 point, Vector3 normal) =>
            new(new Vector3(outward.X * point.X, point.Y, outward.Z * point.X), normal, color);
    }

    /// <summary>
    /// The profile without every other point where it bulges gently.
    /// Dents stay: a shadow must not reach out of its thing, or it would fall on it.
    /// </summary>
    private static Vector2[] Plainer(ReadOnlySpan<Vector2> profile)
    {
        const float Bulge = 0.17f, SharpestBend = 0.6f;
        var kept = new List<Vector2> { profile[0] };
        for (var i = 1; i < profile.Length - 1; i++)
        {
            var (step, next) = (profile[i] - kept[^1], profile[i + 1] - profile[i]);
            var way = step + next;
            var bulge = step.X * way.Y - step.Y * way.X;
            if (profile[i - 1] != kept[^1] || bulge < 0 || bulge > Bulge * way.LengthSquared()
                || Vector2.Dot(step, next) < SharpestBend * step.Length() * next.Length())
            {
                kept.Add(profile[i]);
            }
        }

        kept.Add(profile[^1]);
        return [.. kept];
    }

    /// <summary>How large a lathed thing is where it stands.</summary>
    private float SizeOf(ReadOnlySpan<Vector2> profile)
    {
        var (width, height) = (0f, profile[^1].Y - profile[0].Y);
        foreach (var point in profile)
        {
            width = MathF.Max(width, point.X * 2);
        }

        var (x, y, z) = (
            new Vector3(_place.M11, _place.M12, _place.M13),
            new Vector3(_place.M21, _place.M22, _place.M23),
            new Vector3(_place.M31, _place.M32, _place.M33));
        return MathF.Max(MathF.Max(x.Length(), z.Length()) * width, y.Length() * MathF.Abs(height));
    }

    /// <summary>An outline in the xy plane, pulled along z and cut at its rims.</summary>
    public void Extrude(ReadOnlySpan<Vector2> outline, float depth, Color color, float bevel)
    {
        bevel = Cut(bevel);
        var points = Polygon.Clean(outline);
        var inner = Polygon.Inset(points, bevel);
        var half = depth / 2;
        var rim = half - bevel;
        var edge = color.Shade(EdgeShade);
        WithoutShadow(() =>
        {
            for (var i = 0; i < points.Length; i++)
            {
                var next = (i + 1) % points.Length;
                var (a, b, innerA, innerB) = (points[i], points[next], inner[i], inner[next]);
                var outward = new Vector3(b.Y - a.Y, a.X - b.X, 0);
                Face(outward, color, new(a, -rim), new(b, -rim), new(b, rim), new(a, rim));
                Face(outward + Vector3.UnitZ * outward.Length(), edge, new(a, rim), new(b, rim), new(innerB, half), new(innerA, half));
                Face(outward - Vector3.UnitZ * outward.Length(), edge, new(a, -rim), new(b, -rim), new(innerB, -half), new(innerA, -half));
            }

            foreach (var (a, b, c) in Polygon.Triangles(inner))
            {
                Face(Vector3.UnitZ, color, new(inner[a], half), new(inner[b], half), new(inner[c], half));
                Face(-Vector3.UnitZ, color, new(inner[a], -half), new(inner[b], -half), new(inner[c], -half));
            }
        });
        ShadowOnly(() => AddPlainExtrude(Polygon.Inset(points, MathF.Max(bevel - NarrowCut, 0)), half, color));
    }

    private void AddPlainExtrude(Vector2[] points, float half, Color color)
    {
        for (var i = 0; i < points.Length; i++)
        {
            var (a, b) = (points[i], points[(i + 1) % points.Length]);
            Face(new Vector3(b.Y - a.Y, a.X - b.X, 0), color, new(a, -half), new(b, -half), new(b, half), new(a, half));
        }

        foreach (var (a, b, c) in Polygon.Triangles(points))
        {
            Face(Vector3.UnitZ, color, new(points[a], half), new(points[b], half), new(points[c], half));
            Face(-Vector3.UnitZ, color, new(points[a], -half), new(points[b], -half), new(points[c], -half));
        }
    }

    /// <summary>
    /// A link of a chain; each of its corners knows the way to that of the next one. Sides that nobody sees from above are left out, of
    /// plain ones also those towards their neighbours.
    /// </summary>
    /// <param name="corners">Seen from the side, counter-clockwise: two at the foot, two at the top.</param>
    internal void Link(ReadOnlySpan<Vector2> corners, ReadOnlySpan<Vector2> next, float width, Color color)
    {
        const float Downwards = -0.9f;
        const int Top = 2;
        var half = width / 2;
        Span<Corner> near = stackalloc Corner[4];
        for (var i = 0; i < 4; i++)
        {
            var way = Vector3.TransformNormal(new Vector3(next[i] - corners[i], 0), _place).AsVector2();
            near[i] = new Corner(new(corners[i], half), Vector3.UnitZ, color, way);
        }

        var hasShadow = _hasShadow;
        _hasShadow = false;
        for (var i = 0; i < 4; i++)
        {
            var normal = Outward(corners, i);
            if (MathF.Max(normal.Y, Outward(next, i).Y) > Downwards && (!IsPlain || i == Top))
            {
                var (a, b) = (near[i], near[(i + 1) % 4]);
                AddFour(a with { Normal = normal }, b with { Normal = normal }, Far(b, normal), Far(a, normal));
            }
        }

        AddFour(near[0], near[1], near[2], near[3]);
        AddFour(Far(near[0], -Vector3.UnitZ), Far(near[1], -Vector3.UnitZ), Far(near[2], -Vector3.UnitZ), Far(near[3], -Vector3.UnitZ));
        _hasShadow = hasShadow;

        static Vector3 Outward(ReadOnlySpan<Vector2> corners, int side)
        {
            var way = corners[(side + 1) % 4] - corners[side];
            return Numbers.Normalize(new Vector3(way.Y, -way.X, 0));
        }

        static Corner Far(Corner corner, Vector3 normal) => corner with { Position = corner.Position with { Z = -corner.Position.Z }, Normal = normal };

        void AddFour(Corner a, Corner b, Corner c, Corner d)
        {
            Add(a, b, c);
            Add(a, c, d);
        }
    }

    /// <summary>
    /// A piece of ground with a colour for each corner: soft changes without a texture. Gentle slopes are lit like level
    /// ground, so that their triangles don't show.
    /// </summary>
    public void Ground(Vector3 a, Vector3 b, Vector3 c, Color colorA, Color colorB, Color colorC)
    {
        const float Gentle = 0.6f;
        var normal = Numbers.Normalize(Vector3.Cross(b - a, c - a));
        normal = MathF.Abs(normal.Y) > Gentle ? Vector3.UnitY : normal.Y < 0 ? -normal : normal;
        var (hasShadow, darkFeet) = (_hasShadow, DarkFeet);
        (_hasShadow, DarkFeet) = (false, false);
        Add(new(a, normal, colorA), new(b, normal, colorB), new(c, normal, colorC));
        (_hasShadow, DarkFeet) = (hasShadow, darkFeet);
    }

    /// <summary>A flat face; <paramref name="outward"/> says roughly where its front is.</summary>
    public void Face(Vector3 outward, Color color, params ReadOnlySpan<Vector3> points)
    {
        var normal = Vector3.Cross(points[1] - points[0], points[2] - points[0]);
        for (var i = 3; i < points.Length && normal.LengthSquared() < 1e-12f; i++)
        {
            normal = Vector3.Cross(points[i - 1] - points[0], points[i] - points[0]);
        }

        if (normal.LengthSquared() < 1e-12f)
        {
            return; // Without area there is no normal: such faces show up as black specks.
        }

        normal = Vector3.Normalize(Vector3.Dot(normal, outward) < 0 ? -normal : normal);
        for (var i = 2; i < points.Length; i++)
        {
            Add(new(points[0], normal, color), new(points[i - 1], normal, color), new(points[i], normal, color));
        }
    }

    /// <summary>A strip between two rings of the same number of points, smooth all around.</summary>
    internal void Band(ReadOnlySpan<Vector3> from, ReadOnlySpan<Vector3> to, Vector3 fromMiddle, Vector3 toMiddle, Color color)
    {
        for (var i = 0; i < from.Length; i++)
        {
            var next = (i + 1) % from.Length;
            var a = new Corner(from[i], Numbers.Normalize(from[i] - fromMiddle), color);
            var b = new Corner(from[next], Numbers.Normalize(from[next] - fromMiddle), color);
            var c = new Corner(to[next], Numbers.Normalize(to[next] - toMiddle), color);
            var d = new Corner(to[i], Numbers.Normalize(to[i] - toMiddle), color);
            Add(a, b, c);
            Add(a, c, d);
        }
    }

    /// <summary>A flat picture in the xy plane, seen from -z.</summary>
    internal void Card(Vector2 size, Color color)
    {
        var (x, y) = (size.X / 2, size.Y / 2);
        var a = new Corner(new(-x, -y, 0), -Vector3.UnitZ, color, new(0, 1));
        var b = new Corner(new(-x, y, 0), -Vector3.UnitZ, color, new(0, 0));
        var c = new Corner(new(x, y, 0), -Vector3.UnitZ, color, new(1, 0));
        var d = new Corner(new(x, -y, 0), -Vector3.UnitZ, color, new(1, 1));
        Add(a, b, c);
        Add(a, c, d);
    }

    private float Cut(float bevel) => IsPlain && bevel < FineCut ? 0 : bevel;

    /// <param name="plain">Makes the same with <see cref="IsPlain"/>.</param>
    public Mesh Build(string name = "", Lazy<Mesh>? plain = null) => new([.. _visible.Vertices], [.. _visible.Indices])
    {
        Name = name,
        PlainShape = plain,
        Shadow = _shadow.Indices.Count == 0 ? null : new Mesh([.. _shadow.Vertices], [.. _shadow.Indices]) { Name = name },
    };

    private void Convex(Vector3 inside, Color color, params ReadOnlySpan<Vector3> points) => Face(points[0] - inside, color, points);

    private void Add(Corner a, Corner b, Corner c)
    {
        var (first, second, third) = (Placed(a), Placed(b), Placed(c));
        var facing = Vector3.Cross(second.Position - first.Position, third.Position - first.Position);
        if (facing.LengthSquared() < 1e-14f)
        {
            return;
        }

        // Wound so that it faces where its normals point, also in mirrored places.
        if (Vector3.Dot(facing, first.Normal + second.Normal + third.Normal) < 0)
        {
            (second, third) = (third, second);
        }

        if (_isVisible)
        {
            _visible.Add(first, second, third);
        }

        if (_hasShadow)
        {
            _shadow.Add(Plain(first.Position), Plain(second.Position), Plain(third.Position));
        }
    }

    private void AddShadowOfBox(Vector3 middle, Vector3 half, Vector3 top)
    {
        Span<Vector3> corners = stackalloc Vector3[8];
        for (var i = 0; i < 8; i++)
        {
            var corner = new Vector3((i & 1) * 2 - 1, (i >> 1 & 1) * 2 - 1, (i >> 2 & 1) * 2 - 1) * half;
            corners[i] = Vector3.Transform(middle + (corner.Y > 0 ? corner * top : corner), _place);
        }

        // Each side by its corners in a circle, seen from outside.
        ReadOnlySpan<byte> sides = [0, 2, 3, 1, 4, 5, 7, 6, 0, 4, 6, 2, 1, 3, 7, 5, 0, 1, 5, 4, 2, 6, 7, 3];
        var isMirrored = _place.GetDeterminant() < 0;
        for (var i = 0; i < sides.Length; i += 4)
        {
            var (a, b, c, d) = (Plain(corners[sides[i]]), Plain(corners[sides[i + 1]]), Plain(corners[sides[i + 2]]), Plain(corners[sides[i + 3]]));
            _shadow.Add(a, isMirrored ? c : b, isMirrored ? b : c);
            _shadow.Add(a, isMirrored ? d : c, isMirrored ? c : d);
        }
    }

    /// <summary>A corner of which only the place counts.</summary>
    private static MeshVertex Plain(Vector3 position) => new(position, Vector3.UnitY, 0, default, 0);

    private MeshVertex Placed(Corner corner)
    {
        const float FeetHeight = 0.42f;
        var position = Vector3.Transform(corner.Position, _place);
        var normal = Numbers.Normalize(Vector3.TransformNormal(corner.Normal, _normals));
        var light = DarkFeet ? float.Lerp(0.74f, 1, Math.Clamp((position.Y + Height) / FeetHeight, Glow, 1)) : 1;
        return new MeshVertex(position, normal, corner.Color.Shade(light).ToBytes(), corner.Texel, Glow);
    }

    /// <summary>The direction (outward, upward) in which a part of a profile faces.</summary>
    private static Vector2 Slope(ReadOnlySpan<Vector2> profile, int ring)
    {
        if (ring < 0 || ring >= profile.Length - 1)
        {
            // Beyond a tip the other side begins.
            const float Tip = 1e-4f;
            return MathF.Abs(profile[ring < 0 ? 0 : ^1].X) > Tip ? Vector2.Zero : Slope(profile, ring < 0 ? 0 : profile.Length - 2) * new Vector2(-1, 1);
        }

        var way = profile[ring + 1] - profile[ring];
        return way == Vector2.Zero ? Vector2.Zero : Vector2.Normalize(new Vector2(way.Y, -way.X));
    }

    private static Vector2 Smooth(Vector2 slope, Vector2 neighbour)
    {
        const float SharpestSmoothBend = 0.7f;
        return Vector2.Dot(slope, neighbour) > SharpestSmoothBend ? Vector2.Normalize(slope + neighbour) : slope;
    }

    /// <summary>Triangles that share their equal corners.</summary>
    private sealed class Triangles
    {
        private readonly Dictionary<MeshVertex, int> _known = [];

        public List<MeshVertex> Vertices { get; } = [];

        public List<int> Indices { get; } = [];

        public void Add(in MeshVertex a, in MeshVertex b, in MeshVertex c)
        {
            Indices.Add(IndexOf(a));
            Indices.Add(IndexOf(b));
            Indices.Add(IndexOf(c));
        }

        private int IndexOf(in MeshVertex vertex)
        {
            ref var index = ref CollectionsMarshal.GetValueRefOrAddDefault(_known, vertex, out var exists);
            if (!exists)
            {
                index = Vertices.Count;
                Vertices.Add(vertex);
            }

            return index;
        }
    }
}

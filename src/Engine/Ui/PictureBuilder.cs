using System.Runtime.InteropServices;
using Pimm.Engine.Drawing;
using Pimm.Engine.Text;

namespace Pimm.Engine.Ui;

/// <summary>
/// Puts the figures of all widgets into one picture, in as few parts as possible. A picture in which nothing has changed
/// is the last one.
/// </summary>
internal sealed class PictureBuilder(DrawingOrder order)
{
    // How far to look back for a part with the same bitmap. Further away it is hardly ever found.
    private const int FarthestPart = 12;

    private readonly InterfacePicture _picture = new();
    private readonly List<Batch> _batches = [];
    private InterfaceVertex[] _placed = new InterfaceVertex[256];
    private int _usedBatches;
    private float _pixelsPerUnit;
    private float _part;
    private bool _moves;

    public bool IsStale { get; set; } = true;

    /// <summary>At the end of each frame, when everything stands where it should.</summary>
    public void TakePoses()
    {
        // What moved until now comes to its rest in the next pictures.
        IsStale |= _moves;
        _moves = false;
        foreach (var node in order.Tree)
        {
            if (node.Widget is { } widget)
            {
                widget.TakePose();
                _moves |= widget.Pose.HasChanged;
                IsStale |= widget.Pose.HasChanged;
            }
        }
    }

    public InterfacePicture Draw(float part)
    {
        var nodes = order.Tree;
        IsStale |= _pixelsPerUnit != Interface.PixelsPerUnit;
        if (!IsStale && (!_moves || part == _part))
        {
            return _picture;
        }

        (IsStale, _part) = (false, part);
        Inherit(nodes, part);
        _usedBatches = 0;
        _picture.HidesWorld = false;
        foreach (var node in order.Drawn)
        {
            if (node.Alpha <= 0)
            {
                continue;
            }

            if (node.IsModel)
            {
                NewBatch(node).IsModel = true;
            }
            else if (node.Widget is { } widget)
            {
                Draw(node, widget);
            }
        }

        Finish();
        GlyphImages.Finish();
        _pixelsPerUnit = Interface.PixelsPerUnit;
        return _picture;
    }

    /// <summary>Finds place, alpha and clipping of everything; each takes over what holds for those around it.</summary>
    private void Inherit(ReadOnlySpan<DrawingOrder.Node> nodes, float part)
    {
        var unit = Interface.Height / UIRoot.WorldHeight;
        foreach (var node in nodes)
        {
            var above = node.Above;
            (node.Alpha, node.IsGrey, node.Clip, node.Shift) = above is null ? (1, false, null, null) : (above.Alpha, above.IsGrey, above.Clip, above.Shift);
            node.Clip = node.IsLifted ? null : node.Clip;
            if (node.Widget is not { } widget)
            {
                continue;
            }

            node.Alpha *= Math.Clamp(widget.Alpha, 0, 1);
            node.IsGrey |= widget.Grey;
            var pose = widget.Pose.At(part);
            node.Place = new Matrix3x2(pose.M11 * unit, pose.M12 * unit, pose.M21 * unit, pose.M22 * unit, pose.M41 * unit, pose.M42 * unit);
            if (widget is Panel { Clips: true } panel)
            {
                node.Clip = Within(node.Clip, panel.ClipAt(Shifted(node), part));
            }

            if (widget.Carrier?.Ahead is { } ahead && ahead != Vector2.Zero)
            {
                var carried = Matrix3x2.CreateTranslation(ahead);
                node.Shift = node.Shift is { } outer ? carried * outer : carried;
            }

            if (widget.FindShift(node.Place) is { } shift)
            {
                node.Shift = node.Shift is { } outer ? shift * outer : shift;
            }

            node.Place = Shifted(node);
            if (widget.Sinks is var sinks && sinks != Vector2.Zero)
            {
                var inside = Matrix3x2.CreateTranslation(sinks);
                node.Shift = node.Shift is { } outer ? outer * inside : inside;
            }
        }

        static Matrix3x2 Shifted(DrawingOrder.Node node) => node.Shift is { } shift ? node.Place * shift : node.Place;
    }

    private void Draw(DrawingOrder.Node node, Widget widget)
    {
        var place = node.Place;
        var pixels = MathF.Sqrt(place.M11 * place.M11 + place.M12 * place.M12) * Interface.PixelsPerUnit;
        var rests = !widget.Pose.Moves && node.Shift is null;

        // What has just been shown doesn't glide, but may be about to grow.
        widget.Renew(pixels, rests && !widget.Pose.HasChanged, _pixelsPerUnit != Interface.PixelsPerUnit);
        var figure = widget.Figure;
        for (var run = 0; run < figure.Runs.Count; run++)
        {
            var look = figure.Runs[run];
            var vertices = figure.VerticesOf(run);
            if (vertices.Length == 0)
            {
                continue;
            }

            var bounds = Place(vertices, place, node.Alpha, rests && place is { M12: 0, M21: 0 }, figure.IsExact);
            if (node.Clip is { } clip && !bounds.Touches(new Bounds(clip.Low, clip.High)))
            {
                continue;
            }

            if (widget is Picture { IsOpaque: true } && node is { Alpha: 1, Clip: null } && bounds.FillsWindow)
            {
                // Whatever was drawn before can't be seen.
                _usedBatches = 0;
                _picture.HidesWorld = true;
            }

            if (CopyOf(look.Bitmap, vertices.Length) is not { } copy)
            {
                continue;
            }

            var batch = FindBatch(node, look, copy, bounds);
            batch.Bounds.Add(bounds);
            batch.Vertices.AddRange(_placed.AsSpan(0, vertices.Length));
        }
    }

    /// <summary>Moves vertices to where the picture shows them. What rests has its edges on whole pixels.</summary>
    private Bounds Place(ReadOnlySpan<InterfaceVertex> vertices, Matrix3x2 place, float alpha, bool rests, bool isExact)
    {
        if (_placed.Length < vertices.Length)
        {
            _placed = new InterfaceVertex[vertices.Length * 2];
        }

        var pixels = Interface.PixelsPerUnit;
        var middle = new Vector2(Screen.Width, Screen.Height) / 2;
        if (rests && isExact)
        {
            place.Translation = ToPixel(place.Translation);
        }

        var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        for (var i = 0; i < vertices.Length; i++)
        {
            var vertex = vertices[i];
            var at = Vector2.Transform(vertex.Position, place);
            at = rests && !isExact ? ToPixel(at) : at;
            (low, high) = (Vector2.Min(low, at), Vector2.Max(high, at));
            var color = alpha < 1 ? (vertex.Color & 0xFFFFFF) | ((uint)((vertex.Color >> 24) * alpha + 0.5f) << 24) : vertex.Color;
            _placed[i] = new InterfaceVertex(at, vertex.Texel, color);
        }

        return new Bounds(low, high);

        Vector2 ToPixel(Vector2 at)
        {
            var pixel = at * pixels + middle;
            return (new Vector2(MathF.Floor(pixel.X + 0.5f), MathF.Floor(pixel.Y + 0.5f)) - middle) / pixels;
        }
    }

    /// <summary>
    /// The smaller copy of a bitmap that is sharp enough for the triangles placed last. Finding it at every pixel would cost
    /// as much as all else. The first triangle speaks for all: of a panel that is the corner, which keeps its proportions.
    /// Null where there is nothing to be seen yet: screens that open grow from a dot.
    /// </summary>
    private int? CopyOf(Bitmap? bitmap, int vertices)
    {
        if (bitmap is not { IsDrawnSmaller: true })
        {
            return 0;
        }

        var size = new Vector2(bitmap.Width, bitmap.Height);
        for (var i = 0; i < vertices; i += 3)
        {
            var (a, b, c) = (_placed[i], _placed[i + 1], _placed[i + 2]);
            var (ab, ac) = ((b.Position - a.Position) * Interface.PixelsPerUnit, (c.Position - a.Position) * Interface.PixelsPerUnit);
            var (texelAb, texelAc) = ((b.Texel - a.Texel) * size, (c.Texel - a.Texel) * size);
            var area = ab.X * ac.Y - ab.Y * ac.X;
            if (MathF.Abs(area) < 0.01f)
            {
                continue;
            }

            // Texels for each pixel. A picture squeezed in one direction only would blur if that one counted.
            var across = (texelAb * ac.Y - texelAc * ab.Y) / area;
            var up = (texelAc * ab.X - texelAb * ac.X) / area;
            var fewest = MathF.Min(across.Length(), up.Length());
            return fewest <= 1 ? 0 : Math.Min((int)MathF.Round(MathF.Log2(fewest)), BitOperations.Log2((uint)Math.Max(bitmap.Width, bitmap.Height)));
        }

        return null;
    }

    /// <summary>A part with the same look, if nothing that was drawn since lies under the new triangles.</summary>
    private Batch FindBatch(DrawingOrder.Node node, Figure.Run look, int copy, Bounds bounds)
    {
        var grey = node.IsGrey ? InterfaceLook.Grey : look.Look;
        var clip = node.Clip is { } area && area.Holds(bounds.Low, bounds.High) ? null : node.Clip;
        for (var i = _usedBatches - 1; i >= Math.Max(_usedBatches - FarthestPart, 0); i--)
        {
            var batch = _batches[i];
            if (batch.IsModel)
            {
                break;
            }

            if (batch.Bitmap == look.Bitmap && batch.Copy == copy && batch.Mask == look.Mask && batch.Look == grey && batch.Clip == clip)
            {
                return batch;
            }

            if (batch.Covers(bounds))
            {
                break;
            }
        }

        var made = NewBatch(node);
        (made.Bitmap, made.Copy, made.Mask, made.Look, made.Clip) = (look.Bitmap, copy, look.Mask, grey, clip);
        return made;
    }

    private Batch NewBatch(DrawingOrder.Node node)
    {
        if (_usedBatches == _batches.Count)
        {
            _batches.Add(new Batch());
        }

        var batch = _batches[_usedBatches++];
        batch.Begin(node);
        return batch;
    }

    private void Finish()
    {
        _picture.Clear();
        _picture.Height = Interface.Height;
        for (var i = 0; i < _usedBatches; i++)
        {
            var batch = _batches[i];
            if (batch is { IsModel: true, Node: { } node })
            {
                var tint = Color.White.WithAlpha(node.Alpha);
                var moved = node.Shift?.Translation ?? Vector2.Zero;
                _picture.Parts.Add(new InterfacePart.Models(node.Object, tint, moved) { Clip = node.Clip });
            }
            else
            {
                _picture.Parts.Add(new InterfacePart.Triangles(
                    _picture.Vertices.Count, batch.Vertices.Count, batch.Bitmap, batch.Copy, batch.Mask, batch.Look) { Clip = batch.Clip });
                _picture.Vertices.AddRange(CollectionsMarshal.AsSpan(batch.Vertices));
            }
        }

        // Those that only a fuller picture needed.
        for (var i = _usedBatches; i < _batches.Count && _batches[i].Node is not null; i++)
        {
            _batches[i].LetGo();
        }
    }

    private static ClipArea Within(ClipArea? outer, ClipArea inner)
    {
        if (outer is not { } around)
        {
            return inner;
        }

        // Of two edges at one side, the inner one counts.
        var (low, high) = (Vector2.Max(around.Low, inner.Low), Vector2.Min(around.High, inner.High));
        var softness = new Edges(
            (low.X == inner.Low.X ? inner : around).Softness.Left,
            (low.Y == inner.Low.Y ? inner : around).Softness.Bottom,
            (high.X == inner.High.X ? inner : around).Softness.Right,
            (high.Y == inner.High.Y ? inner : around).Softness.Top);
        return new ClipArea(low, Vector2.Max(low, high), softness);
    }

    private readonly record struct Bounds(Vector2 Low, Vector2 High)
    {
        public bool FillsWindow =>
            MathF.Min(-Low.X, High.X) * 2 > Interface.Width - 1 && MathF.Min(-Low.Y, High.Y) * 2 > Interface.Height - 1;

        public bool Touches(Bounds other) => Low.X < other.High.X && other.Low.X < High.X && Low.Y < other.High.Y && other.Low.Y < High.Y;
    }

    /// <summary>Triangles that will be drawn in one go, or models.</summary>
    private sealed class Batch
    {
        public readonly List<InterfaceVertex> Vertices = [];
        public readonly List<Bounds> Bounds = [];
        public DrawingOrder.Node? Node;
        public bool IsModel;
        public Bitmap? Bitmap;
        public int Copy;
        public Bitmap? Mask;
        public InterfaceLook Look;
        public ClipArea? Clip;

        public void Begin(DrawingOrder.Node node)
        {
            (Node, Clip, IsModel) = (node, node.Clip, false);
            Vertices.Clear();
            Bounds.Clear();
        }

        /// <summary>Screens that have closed must not be held until as much is drawn again.</summary>
        public void LetGo() => (Node, Bitmap, Mask) = (null, null, null);

        public bool Covers(Bounds bounds)
        {
            foreach (var covered in Bounds)
            {
                if (covered.Touches(bounds))
                {
                    return true;
                }
            }

            return false;
        }
    }
}

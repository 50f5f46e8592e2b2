using System.Runtime.InteropServices;
using Raylib_cs;

namespace Pimm.Engine.Desktop;

/// <summary>Draws the interface in front of the world, and the models that stand among its widgets.</summary>
internal sealed class InterfacePainter(WorldPainter world)
{
    private static readonly int VertexSize = Marshal.SizeOf<InterfaceVertex>();

    /// <summary>Most widgets have no mask, no limits and their own colours. Without a graphics card, asking for these costs a third of the interface.</summary>
    private readonly Dictionary<(bool IsMasked, bool IsClipped, InterfaceLook Look), ShaderProgram> _programs = [];

    private readonly VertexBuffer<InterfaceVertex> _buffer = new(Describe);
    private readonly List<InterfaceVertex> _vertices = [];

    /// <summary>
    /// Those of the whole picture, while some are chosen.
    /// A new array for each picture would fill hundreds of megabytes until somebody tidies up.
    /// </summary>
    private readonly List<InterfaceVertex> _all = [];
    private readonly Dictionary<SceneObject, ModelPicture> _models = [];
    private readonly HashSet<SceneObject> _shownModels = [];
    private readonly List<InterfacePiece> _pieces = [];
    private readonly List<(InterfacePiece Piece, int Area)> _draws = [];
    private readonly InterfaceChanges _changes = new();
    private float _height;
    private Vector2 _pixels;

    /// <summary>Takes over what is to be seen, and draws the models among the widgets into pictures of their own.</summary>
    public void Prepare(InterfacePicture picture, float part, Settings settings, int width, int height)
    {
        (_height, _pixels) = (picture.Height, new Vector2(width, height));
        _pieces.Clear();
        _vertices.Clear();
        _vertices.AddRange(CollectionsMarshal.AsSpan(picture.Vertices));
        foreach (var item in picture.Parts)
        {
            if (item is InterfacePart.Triangles triangles)
            {
                _pieces.Add(new InterfacePiece(item, triangles.First, triangles.Count));
            }
            else if (item is InterfacePart.Models models)
            {
                AddModels(models, part, settings);
            }
        }

        Forget();
    }

    /// <summary>Where the prepared picture differs from the last one that was asked about; null for everywhere.</summary>
    public List<Area>? FindChanges() => _changes.Take(_pieces, _vertices, (int)_pixels.X, (int)_pixels.Y);

    /// <summary>Whether the prepared picture differs so little from that one that it can wait for the next frame of the game.</summary>
    public bool CanWait() => _changes.LooksAsBefore(_pieces, _vertices, (int)_pixels.X, (int)_pixels.Y, unseen: _height / _pixels.Y);

    /// <summary>The last picture is gone.</summary>
    public void ForgetChanges() => _changes.Forget();

    /// <summary>Draws the prepared picture.</summary>
    /// <param name="areas">Where; null for everywhere.</param>
    public void Draw(List<Area>? areas = null)
    {
        if (_pieces.Count == 0 || _height <= 0)
        {
            return;
        }

        _draws.Clear();
        areas = areas?.ConvertAll(WholePixels);
        if (areas is null)
        {
            _draws.AddRange(_pieces.Select(static piece => (piece, 0)));
        }
        else
        {
            Choose(areas);
        }

        _buffer.Upload(_vertices);
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendFactors(Rlgl.ONE, Rlgl.ONE_MINUS_SRC_ALPHA, Rlgl.FUNC_ADD);
        Rlgl.SetBlendMode(BlendMode.Custom);
        _buffer.Use();
        var (scale, limits) = (new Vector2(2 / (_height * _pixels.X / _pixels.Y), 2 / _height), -1);
        foreach (var (piece, area) in _draws)
        {
            if (areas is not null && limits != area)
            {
                limits = area;
                Limit(areas[area]);
            }

            if (piece.Part is InterfacePart.Triangles triangles)
            {
                SetLook(scale, piece.Part.Clip, GpuTexture.Of(triangles.Bitmap, copy: triangles.Copy), triangles.Mask, triangles.Look);
            }
            else
            {
                SetLook(scale, piece.Part.Clip, piece.Models!.Value, mask: null, InterfaceLook.Normal);
            }

            Rlgl.DrawVertexArray(piece.First, piece.Count);
        }

        Rlgl.DisableScissorTest();
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.ActiveTextureSlot(0);
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }

    /// <summary>Only the triangles that reach into an area, once for each.</summary>
    private void Choose(List<Area> areas)
    {
        _all.Clear();
        _all.AddRange(CollectionsMarshal.AsSpan(_vertices));
        _vertices.Clear();
        var all = CollectionsMarshal.AsSpan(_all);
        for (var i = 0; i < areas.Count; i++)
        {
            foreach (var piece in _pieces)
            {
                var first = _vertices.Count;
                for (var vertex = piece.First; vertex < piece.First + piece.Count; vertex += 3)
                {
                    if (Area.Around(all[vertex], all[vertex + 1], all[vertex + 2]).Touches(areas[i]))
                    {
                        _vertices.AddRange(all.Slice(vertex, 3));
                    }
                }

                if (_vertices.Count > first)
                {
                    _draws.Add((piece with { First = first, Count = _vertices.Count - first }, i));
                }
            }
        }
    }

    /// <summary>Pixels that an area only touches belong to it, with all that lies there.</summary>
    private Area WholePixels(Area area)
    {
        var (middle, unit) = (_pixels / 2, _pixels.Y / _height);
        var (low, high) = (area.Low * unit + middle, area.High * unit + middle);
        low = new Vector2(MathF.Floor(low.X), MathF.Floor(low.Y));
        high = new Vector2(MathF.Ceiling(high.X), MathF.Ceiling(high.Y));
        return new Area((low - middle) / unit, (high - middle) / unit);
    }

    /// <summary>Nothing outside of an area is drawn from here on.</summary>
    private void Limit(Area area)
    {
        Target.Limit(new Area(ToPixels(area.Low), ToPixels(area.High)));

        Vector2 ToPixels(Vector2 place)
        {
            var pixel = Vector2.Clamp(place * (_pixels.Y / _height) + _pixels / 2, Vector2.Zero, _pixels);
            return new Vector2(MathF.Round(pixel.X), MathF.Round(pixel.Y));
        }
    }

    private void SetLook(Vector2 scale, ClipArea? clip, uint texture, Bitmap? mask, InterfaceLook look)
    {
        var kind = (mask is not null, clip is not null, look);
        if (!_programs.TryGetValue(kind, out var program))
        {
            var flags = (mask is null ? "" : "MASKED ") + (clip is null ? "" : "CLIPPED ") + look.ToString().ToUpperInvariant();
            program = new ShaderProgram("interface.vert", "interface.frag", flags);
            _programs.Add(kind, program);
        }

        program.Use();
        program.Set("scale", scale);
        program.SetTexture("picture", texture, 0);
        if (mask is not null)
        {
            program.SetTexture("mask", GpuTexture.Of(mask), 1);
        }

        if (clip is { } area)
        {
            // Without softness the edge is as sharp as the pixels.
            var softness = area.Softness;
            program.Set("clipArea", new Vector4(area.Low, area.High.X, area.High.Y));
            program.Set("clipSoftness", Vector4.Max(new Vector4(softness.Left, softness.Bottom, softness.Right, softness.Top), new Vector4(0.01f)));
        }
    }

    private void AddModels(InterfacePart.Models models, float part, Settings settings)
    {
        _shownModels.Add(models.Root);
        if (!_models.TryGetValue(models.Root, out var picture))
        {
            picture = new ModelPicture(models.Root);
            _models.Add(models.Root, picture);
        }

        picture.Renew(world, part, settings, _pixels);
        if (picture.Texture is { } texture)
        {
            _pieces.Add(new InterfacePiece(models, _vertices.Count, 6, texture, picture.Version));
            AddQuad(picture.Frame, picture.Used, models.Moved, models.Tint.ToBytes());
        }
    }

    /// <summary>Lets go of the pictures of models that are no longer shown.</summary>
    private void Forget()
    {
        foreach (var (root, picture) in _models)
        {
            if (!_shownModels.Contains(root))
            {
                picture.Dispose();
                _models.Remove(root);
            }
        }

        _shownModels.Clear();
    }

    /// <param name="texel">The upper right corner; the lower left one is that of the texture.</param>
    private void AddQuad(Area frame, Vector2 texel, Vector2 moved, uint color)
    {
        var (low, high) = (frame.Low + moved, frame.High + moved);
        var a = new InterfaceVertex(low, Vector2.Zero, color);
        var c = new InterfaceVertex(high, texel, color);
        _vertices.Add(a);
        _vertices.Add(new InterfaceVertex(new Vector2(low.X, high.Y), new Vector2(0, texel.Y), color));
        _vertices.Add(c);
        _vertices.Add(a);
        _vertices.Add(c);
        _vertices.Add(new InterfaceVertex(new Vector2(high.X, low.Y), new Vector2(texel.X, 0), color));
    }

    private static void Describe()
    {
        Rlgl.SetVertexAttribute(0, 2, Rlgl.FLOAT, false, VertexSize, 0);
        Rlgl.SetVertexAttribute(1, 2, Rlgl.FLOAT, false, VertexSize, 8);
        Rlgl.SetVertexAttribute(2, 4, Rlgl.UNSIGNED_BYTE, true, VertexSize, 16);
        for (var i = 0u; i < 3; i++)
        {
            Rlgl.EnableVertexAttribute(i);
        }
    }
}

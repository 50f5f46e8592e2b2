using System.Runtime.InteropServices;
using Raylib_cs;

namespace Pimm.Engine.Desktop;

/// <summary>Draws the interface in front of the world, and the models that stand among its widgets.</summary>
internal sealed class InterfacePainter(WorldPainter world)
{
    /// <summary>Models are drawn larger and then made smaller, which smooths their edges.</summary>
    private const int ModelScale = 2;

    /// <summary>The visible height in the world in which the interface's objects stand.</summary>
    private const float WorldHeight = 2;

    private static readonly int VertexSize = Marshal.SizeOf<InterfaceVertex>();

    /// <summary>Most widgets have no mask, no limits and their own colours. Without a graphics card, asking for these costs a third of the interface.</summary>
    private readonly Dictionary<(bool IsMasked, bool IsClipped, InterfaceLook Look), ShaderProgram> _programs = [];

    private readonly uint _array = Rlgl.LoadVertexArray();
    private readonly List<InterfaceVertex> _vertices = [];
    private uint _buffer;
    private int _capacity;
    private readonly Dictionary<SceneObject, ModelPicture> _models = [];
    private readonly List<InterfacePiece> _pieces = [];
    private readonly List<(InterfacePiece Piece, int Area)> _draws = [];
    private readonly InterfaceChanges _changes = new();
    private float _height;
    private Vector2 _pixels;

    /// <summary>The last picture of some models, and a fingerprint of all that it shows; null if that can't be told.</summary>
    private readonly record struct ModelPicture(Target Target, int? Fingerprint);

    /// <summary>Takes over what is to be seen, and draws the models among the widgets into pictures of their own.</summary>
    public void Prepare(InterfacePicture picture, float part, int width, int height)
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
            else if (item is InterfacePart.Models models && FrameOf(models.Root, part, picture.Height, width / (float)height) is { } frame)
            {
                var target = DrawModels(models.Root, part, frame, height, out var isRedrawn);
                _pieces.Add(new InterfacePiece(item, _vertices.Count, 6, target, isRedrawn));
                AddQuad(frame, models.Moved, models.Tint.ToBytes());
            }
        }

        Forget();
    }

    /// <summary>Where the prepared picture differs from the last one that the window showed; null for everywhere.</summary>
    public List<Area>? FindChanges() => _changes.Take(_pieces, _vertices, (int)_pixels.X, (int)_pixels.Y);

    /// <summary>The window shows something else now.</summary>
    public void ForgetWindow() => _changes.Forget();

    /// <summary>Draws the prepared picture.</summary>
    /// <param name="areas">Where; null for everywhere.</param>
    public void Draw(List<Area>? areas = null)
    {
        if (_pieces.Count == 0 || _height <= 0)
        {
            return;
        }

        _draws.Clear();
        if (areas is null)
        {
            _draws.AddRange(_pieces.Select(static piece => (piece, 0)));
        }
        else
        {
            Choose(areas);
        }

        Upload();
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendFactors(Rlgl.ONE, Rlgl.ONE_MINUS_SRC_ALPHA, Rlgl.FUNC_ADD);
        Rlgl.SetBlendMode(BlendMode.Custom);
        Rlgl.EnableVertexArray(_array);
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
                SetLook(scale, piece.Part.Clip, piece.Models!.Texture, mask: null, InterfaceLook.Normal);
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
        var all = _vertices.ToArray();
        _vertices.Clear();
        for (var i = 0; i < areas.Count; i++)
        {
            foreach (var piece in _pieces)
            {
                var first = _vertices.Count;
                for (var vertex = piece.First; vertex < piece.First + piece.Count; vertex += 3)
                {
                    if (Area.Around(all[vertex], all[vertex + 1], all[vertex + 2]).Touches(areas[i]))
                    {
                        _vertices.AddRange(all.AsSpan(vertex, 3));
                    }
                }

                if (_vertices.Count > first)
                {
                    _draws.Add((piece with { First = first, Count = _vertices.Count - first }, i));
                }
            }
        }
    }

    /// <summary>Nothing outside of an area is drawn from here on. Pixels that it only touches belong to it.</summary>
    private void Limit(Area area)
    {
        var (low, high) = (ToPixels(area.Low), ToPixels(area.High));
        var (left, bottom) = ((int)MathF.Floor(low.X), (int)MathF.Floor(low.Y));
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(left, bottom, (int)MathF.Ceiling(high.X) - left, (int)MathF.Ceiling(high.Y) - bottom);

        Vector2 ToPixels(Vector2 place) => Vector2.Clamp(place * (_pixels.Y / _height) + _pixels / 2, Vector2.Zero, _pixels);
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

    /// <summary>The part of the interface that the models below an object cover; null when nothing is to be seen.</summary>
    private static Area? FrameOf(SceneObject root, float part, float height, float aspect)
    {
        var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var renderer in root.GetAllBelow<Renderer>())
        {
            if (renderer is Particles { Mesh: { } piece } particles)
            {
                foreach (var (world, _) in particles.Pieces(part))
                {
                    IncludeMesh(piece, world);
                }
            }
            else if (renderer is Model { Mesh: { } mesh })
            {
                IncludeMesh(mesh, renderer.Pose.At(part));
            }
            else if (renderer is EffectRenderer effect)
            {
                var triangles = new EffectMesh(Vector3.UnitX, Vector3.UnitY);
                effect.Build(triangles, part);
                triangles.Vertices.ForEach(vertex => Include(vertex.Position, 0));
            }
        }

        var unit = height / WorldHeight;
        var edge = new Vector2(height * aspect, height) / 2;
        (low, high) = (Vector2.Max(low * unit, -edge), Vector2.Min(high * unit, edge));
        return low.X < high.X && low.Y < high.Y ? new Area(low, high) : null;

        void IncludeMesh(Mesh mesh, in Matrix4x4 pose) =>
            Include(Vector3.Transform(mesh.Middle, pose), mesh.Radius * MathF.Max(pose.X.Length(), MathF.Max(pose.Y.Length(), pose.Z.Length())));

        void Include(Vector3 middle, float radius)
        {
            var place = new Vector2(middle.X, middle.Y);
            (low, high) = (Vector2.Min(low, place - new Vector2(radius)), Vector2.Max(high, place + new Vector2(radius)));
        }
    }

    private Target DrawModels(SceneObject root, float part, Area frame, int pixelHeight, out bool isRedrawn)
    {
        var size = (frame.High - frame.Low) * pixelHeight / _height * ModelScale;
        var (width, height) = (Math.Max((int)MathF.Ceiling(size.X), 1), Math.Max((int)MathF.Ceiling(size.Y), 1));
        var print = FingerprintOf(root, part, frame);
        var known = _models.TryGetValue(root, out var last) && last.Target.Width == width && last.Target.Height == height;
        isRedrawn = !known || print is null || print != last.Fingerprint;
        if (!isRedrawn)
        {
            return last.Target;
        }

        if (!known)
        {
            last.Target?.Dispose();
            last = new ModelPicture(Target.ForColors(width, height), null);
        }

        _models[root] = last with { Fingerprint = print };

        // The frame fills the whole target; what is nearer to the viewer has a smaller z.
        const float Depth = 10;
        var unit = _height / WorldHeight;
        var scale = new Vector2(2) / (frame.High - frame.Low);
        var middle = (frame.High + frame.Low) / 2;
        var matrix = new Matrix4x4(
            scale.X * unit, 0, 0, 0,
            0, scale.Y * unit, 0, 0,
            0, 0, 1 / Depth, 0,
            -middle.X * scale.X, -middle.Y * scale.Y, 0, 1);
        world.Draw(Sight.FromFront(matrix), root.GetAllBelow<Renderer>(), part, new Settings(ShadowSize: 0), () =>
        {
            last.Target.Begin();
            Rlgl.ClearColor(0, 0, 0, 0);
            Rlgl.ClearScreenBuffers();
        });
        return last.Target;
    }

    /// <summary>Models that stand still needn't be drawn again. Particles and the like never do.</summary>
    private static int? FingerprintOf(SceneObject root, float part, Area frame)
    {
        var print = new HashCode();
        print.Add(frame);
        foreach (var renderer in root.GetAllBelow<Renderer>())
        {
            if (renderer is not Model model)
            {
                return null;
            }

            var instance = new Instance(model.Pose.At(part), model.Material, Color.White);
            print.AddBytes(MemoryMarshal.AsBytes(new ReadOnlySpan<Instance>(in instance)));
            print.Add((model.Mesh, model.Material.Texture, model.Material.Offset, model.Material.Outline));
        }

        return print.ToHashCode();
    }

    /// <summary>Lets go of the pictures of models that are no longer shown.</summary>
    private void Forget()
    {
        foreach (var (root, picture) in _models)
        {
            if (!_pieces.Exists(piece => piece.Models == picture.Target))
            {
                picture.Target.Dispose();
                _models.Remove(root);
            }
        }
    }

    private void AddQuad(Area frame, Vector2 moved, uint color)
    {
        var (low, high) = (frame.Low + moved, frame.High + moved);
        var a = new InterfaceVertex(low, new Vector2(0, 0), color);
        var c = new InterfaceVertex(high, new Vector2(1, 1), color);
        _vertices.Add(a);
        _vertices.Add(new InterfaceVertex(new Vector2(low.X, high.Y), new Vector2(0, 1), color));
        _vertices.Add(c);
        _vertices.Add(a);
        _vertices.Add(c);
        _vertices.Add(new InterfaceVertex(new Vector2(high.X, low.Y), new Vector2(1, 0), color));
    }

    private unsafe void Upload()
    {
        if (_vertices.Count > _capacity)
        {
            if (_capacity > 0)
            {
                Rlgl.UnloadVertexBuffer(_buffer);
            }

            _capacity = (int)BitOperations.RoundUpToPowerOf2((uint)_vertices.Count + 1023);
            Rlgl.EnableVertexArray(_array);
            _buffer = Rlgl.LoadVertexBuffer(null, _capacity * VertexSize, true);
            Rlgl.SetVertexAttribute(0, 2, Rlgl.FLOAT, false, VertexSize, 0);
            Rlgl.SetVertexAttribute(1, 2, Rlgl.FLOAT, false, VertexSize, 8);
            Rlgl.SetVertexAttribute(2, 4, Rlgl.UNSIGNED_BYTE, true, VertexSize, 16);
            for (var i = 0u; i < 3; i++)
            {
                Rlgl.EnableVertexAttribute(i);
            }

            Rlgl.DisableVertexArray();
        }

        fixed (InterfaceVertex* data = CollectionsMarshal.AsSpan(_vertices))
        {
            Rlgl.UpdateVertexBuffer(_buffer, data, _vertices.Count * VertexSize, 0);
        }
    }
}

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

    /// <summary>A model among the widgets: where it goes, in interface units.</summary>
    private readonly record struct Frame(Vector2 Low, Vector2 High);

    /// <summary>The last picture of some models, and a fingerprint of all that it shows; null if that can't be told.</summary>
    private readonly record struct ModelPicture(Target Target, int? Fingerprint);

    /// <param name="begin">Makes the target ready again after models were drawn elsewhere.</param>
    public void Draw(InterfacePicture picture, float part, int width, int height, Action begin)
    {
        if (picture.Parts.Count == 0 || picture.Height <= 0)
        {
            return;
        }

        // Models are put in as pictures, so each needs two triangles of its own behind those of the widgets.
        var frames = new Dictionary<InterfacePart, Frame>();
        _vertices.Clear();
        _vertices.AddRange(CollectionsMarshal.AsSpan(picture.Vertices));
        foreach (var item in picture.Parts)
        {
            if (item is InterfacePart.Models models && FrameOf(models.Root, part, picture.Height, width / (float)height) is { } frame)
            {
                frames.Add(models, frame);
                AddQuad(frame, models.Moved, models.Tint.ToBytes());
            }
        }

        Forget(frames);
        Upload();
        var scale = new Vector2(2 / (picture.Height * width / height), 2 / picture.Height);
        var quad = picture.Vertices.Count;
        var ready = false;
        foreach (var item in picture.Parts)
        {
            if (item is InterfacePart.Triangles triangles)
            {
                Prepare();
                SetLook(scale, item.Clip, GpuTexture.Of(triangles.Bitmap, copy: triangles.Copy), triangles.Mask, triangles.Look);
                Rlgl.DrawVertexArray(triangles.First, triangles.Count);
            }
            else if (item is InterfacePart.Models models && frames.TryGetValue(models, out var frame))
            {
                var target = DrawModels(models.Root, part, frame, picture.Height, height, () =>
                {
                    begin();
                    ready = false;
                });
                Prepare();
                SetLook(scale, item.Clip, target.Texture, mask: null, InterfaceLook.Normal);
                Rlgl.DrawVertexArray(quad, 6);
                quad += 6;
            }
        }

        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.ActiveTextureSlot(0);
        Rlgl.SetBlendMode(BlendMode.Alpha);

        void Prepare()
        {
            if (!ready)
            {
                ready = true;
                Rlgl.DisableDepthTest();
                Rlgl.DisableBackfaceCulling();
                Rlgl.EnableColorBlend();
                Rlgl.SetBlendFactors(Rlgl.ONE, Rlgl.ONE_MINUS_SRC_ALPHA, Rlgl.FUNC_ADD);
                Rlgl.SetBlendMode(BlendMode.Custom);
                Rlgl.EnableVertexArray(_array);
            }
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

    /// <summary>The part of the interface that the models below an object cover; null when nothing is to be seen.</summary>
    private static Frame? FrameOf(SceneObject root, float part, float height, float aspect)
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
        return low.X < high.X && low.Y < high.Y ? new Frame(low, high) : null;

        void IncludeMesh(Mesh mesh, in Matrix4x4 pose) =>
            Include(Vector3.Transform(mesh.Middle, pose), mesh.Radius * MathF.Max(pose.X.Length(), MathF.Max(pose.Y.Length(), pose.Z.Length())));

        void Include(Vector3 middle, float radius)
        {
            var place = new Vector2(middle.X, middle.Y);
            (low, high) = (Vector2.Min(low, place - new Vector2(radius)), Vector2.Max(high, place + new Vector2(radius)));
        }
    }

    private Target DrawModels(SceneObject root, float part, Frame frame, float interfaceHeight, int pixelHeight, Action drawn)
    {
        var size = (frame.High - frame.Low) * pixelHeight / interfaceHeight * ModelScale;
        var (width, height) = (Math.Max((int)MathF.Ceiling(size.X), 1), Math.Max((int)MathF.Ceiling(size.Y), 1));
        var print = FingerprintOf(root, part, frame);
        var known = _models.TryGetValue(root, out var last) && last.Target.Width == width && last.Target.Height == height;
        if (known && print is not null && print == last.Fingerprint)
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
        var unit = interfaceHeight / WorldHeight;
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
        drawn();
        return last.Target;
    }

    /// <summary>Models that stand still needn't be drawn again. Particles and the like never do.</summary>
    private static int? FingerprintOf(SceneObject root, float part, Frame frame)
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
    private void Forget(Dictionary<InterfacePart, Frame> frames)
    {
        var shown = frames.Keys.OfType<InterfacePart.Models>().Select(models => models.Root).ToHashSet();
        foreach (var (root, picture) in _models)
        {
            if (!shown.Contains(root))
            {
                picture.Target.Dispose();
                _models.Remove(root);
            }
        }
    }

    private void AddQuad(Frame frame, Vector2 moved, uint color)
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

using System.Runtime.CompilerServices;
using Raylib_cs;

namespace Pimm.Engine.Desktop;

/// <summary>
/// Draws what a camera sees. All copies of a mesh go to the graphics card together, so that thousands of tiles are a
/// few draws. Solid things come first, then those that let shine through, from back to front.
/// </summary>
internal sealed class WorldPainter
{
    private const float OutlineWidth = 0.035f;

    private static readonly ConditionalWeakTable<Mesh, Mesh> Hulls = new();

    private readonly InstanceBuffer _instances = new();
    private readonly EffectBuffer _effects = new();
    private readonly Dictionary<Group, List<Instance>> _solids = [];
    private readonly Dictionary<Mesh, List<Instance>> _shadows = [];
    private readonly Dictionary<Mesh, List<Instance>> _outlines = [];
    private readonly List<Soft> _soft = [];
    private readonly Dictionary<string, ShaderProgram> _programs = [];
    private readonly ShaderProgram _depth = new("world.vert", "depth.frag");
    private readonly Dictionary<int, ShadowMap> _shadowMaps = [];

    /// <summary>Copies that can be drawn together.</summary>
    private readonly record struct Group(Mesh Mesh, Texture? Texture, Vector2 Offset, bool IsRich);

    /// <summary>Something that lets shine through what lies behind it.</summary>
    private readonly record struct Soft(Renderer Renderer, Matrix4x4 World, float Distance);

    /// <param name="part">How far the picture lies between the last two frames.</param>
    /// <param name="begin">Makes the target ready, once the shadows are drawn.</param>
    public void Draw(in Sight sight, IEnumerable<Renderer> renderers, float part, Settings settings, Action begin)
    {
        var shadowMap = settings.ShadowSize > 0 ? MapOf(settings.ShadowSize) : null;
        var sun = shadowMap?.Look(sight.View.Matrix, sight.Light.Sun);
        Collect(renderers, sight, sun, part);
        var effects = new EffectMesh(sight.Right, sight.Up);
        var draws = Upload(effects, part);
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(0); // The world is left-handed: what the library takes for the back is the front.
        Rlgl.DisableColorBlend();
        if (shadowMap is not null)
        {
            shadowMap.Begin();
            _depth.Use();
            _depth.Set("viewProjection", sun!.Value.Matrix);
            DrawAll(_shadows, draws.Shadows);
        }

        begin();
        var state = new PictureState(sight, settings.Corners, shadowMap, sun);
        var first = draws.Solids;
        foreach (var (group, copies) in _solids)
        {
            if (copies.Count > 0)
            {
                Prepare(state, group.IsRich, group.Texture, group.Offset);
                GpuMesh.Of(group.Mesh).Draw(_instances, first, copies.Count);
                first += copies.Count;
            }
        }

        if (_outlines.Count > 0)
        {
            // Only the back of a slightly larger hull shows around a thing.
            Rlgl.SetCullFace(1);
            Prepare(state, isRich: false, null, default);
            DrawAll(_outlines, draws.Outlines);
            Rlgl.SetCullFace(0);
        }

        DrawSoft(state, draws);
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.ActiveTextureSlot(0);
        Rlgl.SetCullFace(1);
        Rlgl.DisableDepthTest();
        Rlgl.EnableColorBlend();
    }

    private void Collect(IEnumerable<Renderer> renderers, in Sight sight, View? sun, float part)
    {
        Empty(_solids);
        Empty(_shadows);
        Empty(_outlines);
        _soft.Clear();
        foreach (var renderer in renderers)
        {
            if (!Layers.Contains(sight.Mask, renderer.Object.Layer) || renderer.Material.Color.A <= 0)
            {
                continue;
            }

            var world = renderer.Pose.At(part);
            var distance = Vector3.Dot(world.Translation - sight.Viewer, sight.Ahead);
            if (renderer is Particles { Mesh: { } piece } particles)
            {
                AddPieces(particles, piece, part);
                continue;
            }

            if (renderer is not Model model)
            {
                _soft.Add(new Soft(renderer, world, distance));
                continue;
            }

            if (model.Mesh is not { Indices.Length: > 0 } mesh)
            {
                continue;
            }

            var material = model.Material;
            var middle = Vector3.Transform(mesh.Middle, world);
            var radius = mesh.Radius * MathF.Max(world.X.Length(), MathF.Max(world.Y.Length(), world.Z.Length()));
            var isSoft = material.SeeThrough || material.Color.A < 1;
            if (sun is { } sunView && model.CastsShadow && !isSoft && mesh.Shadow is { } shadow && sunView.Sees(middle, radius))
            {
                Add(_shadows, shadow, new Instance(world, material, Color.White));
            }

            if (!sight.View.Sees(middle, radius))
            {
                continue;
            }

            if (isSoft)
            {
                _soft.Add(new Soft(model, world, distance));
                continue;
            }

            var isRich = material.Texture is not null || material.Dissolved > 0;
            Add(_solids, new Group(mesh, material.Texture, isRich ? material.Offset : default, isRich), new Instance(world, material, Color.White));
            if (material.Outline.A > 0)
            {
                Add(_outlines, Hulls.GetValue(mesh, HullOf), new Instance(world, material, Color.White, OutlineWidth));
            }
        }

        _soft.Sort(static (a, b) => a.Renderer.SortingOrder != b.Renderer.SortingOrder
            ? a.Renderer.SortingOrder.CompareTo(b.Renderer.SortingOrder)
            : b.Distance.CompareTo(a.Distance));
    }

    private void AddPieces(Particles particles, Mesh mesh, float part)
    {
        foreach (var (place, color) in particles.Pieces(part))
        {
            var instance = new Instance(place, particles.Material, color);
            Add(_solids, new Group(mesh, null, default, IsRich: false), instance);
            if (particles.CastsShadow && mesh.Shadow is { } shadow)
            {
                Add(_shadows, shadow, instance);
            }
        }
    }

    /// <summary>Takes everything over to the card at once; answers where each kind begins.</summary>
    private Draws Upload(EffectMesh effects, float part)
    {
        _instances.Clear();
        var solids = AddAll(_solids.Values);
        var shadows = AddAll(_shadows.Values);
        var outlines = AddAll(_outlines.Values);
        var soft = _instances.Count;
        var ends = new int[_soft.Count];
        for (var i = 0; i < _soft.Count; i++)
        {
            var (renderer, world, _) = _soft[i];
            if (renderer is EffectRenderer effect)
            {
                effect.Build(effects, part);
                world = Matrix4x4.Identity;
            }

            ends[i] = effects.Vertices.Count;
            _instances.Add(new Instance(world, renderer.Material, Color.White));
        }

        _instances.Upload();
        _effects.Upload(effects.Vertices);
        return new Draws(solids, shadows, outlines, soft, ends);

        int AddAll(IEnumerable<List<Instance>> groups)
        {
            var first = _instances.Count;
            foreach (var group in groups)
            {
                foreach (ref readonly var instance in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(group))
                {
                    _instances.Add(instance);
                }
            }

            return first;
        }
    }

    private void DrawSoft(in PictureState state, Draws draws)
    {
        if (_soft.Count == 0)
        {
            return;
        }

        Rlgl.EnableColorBlend();
        Rlgl.DisableDepthMask();
        for (var i = 0; i < _soft.Count; i++)
        {
            var renderer = _soft[i].Renderer;
            var material = renderer.Material;
            Blend(material.AddsLight);
            Prepare(state, isRich: true, material.Texture, material.Offset);
            if (renderer is Model { Mesh: { } mesh })
            {
                GpuMesh.Of(mesh).Draw(_instances, draws.Soft + i, 1);
            }
            else
            {
                var first = i == 0 ? 0 : draws.EffectEnds[i - 1];
                Rlgl.DisableBackfaceCulling();
                _effects.Draw(_instances, draws.Soft + i, first, draws.EffectEnds[i] - first);
                Rlgl.EnableBackfaceCulling();
            }
        }

        Rlgl.EnableDepthMask();
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }

    private void DrawAll(Dictionary<Mesh, List<Instance>> groups, int first)
    {
        foreach (var (mesh, copies) in groups)
        {
            if (copies.Count > 0)
            {
                GpuMesh.Of(mesh).Draw(_instances, first, copies.Count);
                first += copies.Count;
            }
        }
    }

    /// <summary>Chooses the program and tells it everything about this picture.</summary>
    private void Prepare(in PictureState state, bool isRich, Texture? texture, Vector2 offset)
    {
        var flags = (state.ShadowMap is null ? "" : "SHADOWS ") + (state.Corners ? "CORNERS " : "") + (isRich ? "RICH" : "");
        if (!_programs.TryGetValue(flags, out var program))
        {
            program = new ShaderProgram("world.vert", "world.frag", flags);
            _programs.Add(flags, program);
        }

        program.Use();
        if (state.Prepared.Add(program))
        {
            state.Describe(program);
        }

        if (isRich)
        {
            program.SetTexture("picture", GpuTexture.Of(texture?.Bitmap), 0);
            program.Set("pictureOffset", offset);
        }
    }

    private ShadowMap MapOf(int size)
    {
        if (!_shadowMaps.TryGetValue(size, out var map))
        {
            map = new ShadowMap(size);
            _shadowMaps.Add(size, map);
        }

        return map;
    }

    private static void Blend(bool addsLight)
    {
        // The alpha of the picture counts where it is put among widgets.
        Rlgl.SetBlendFactorsSeparate(
            Rlgl.SRC_ALPHA,
            addsLight ? Rlgl.ONE : Rlgl.ONE_MINUS_SRC_ALPHA,
            addsLight ? Rlgl.ZERO : Rlgl.ONE,
            addsLight ? Rlgl.ONE : Rlgl.ONE_MINUS_SRC_ALPHA,
            Rlgl.FUNC_ADD,
            Rlgl.FUNC_ADD);
        Rlgl.SetBlendMode(BlendMode.CustomSeparate);
    }

    private static void Add<TKey>(Dictionary<TKey, List<Instance>> groups, TKey key, in Instance instance)
        where TKey : notnull
    {
        if (!groups.TryGetValue(key, out var copies))
        {
            copies = [];
            groups.Add(key, copies);
        }

        copies.Add(instance);
    }

    /// <summary>Keeps the lists of what was seen in the last picture and forgets the rest.</summary>
    private static void Empty<TKey>(Dictionary<TKey, List<Instance>> groups)
        where TKey : notnull
    {
        foreach (var (key, copies) in groups)
        {
            if (copies.Count == 0)
            {
                groups.Remove(key);
            }

            copies.Clear();
        }
    }

    /// <summary>The same mesh with one normal for each place, so that it can grow without opening at its edges.</summary>
    private static Mesh HullOf(Mesh mesh)
    {
        var normals = new Dictionary<Vector3, Vector3>();
        foreach (var vertex in mesh.Vertices)
        {
            normals[vertex.Position] = normals.GetValueOrDefault(vertex.Position) + vertex.Normal;
        }

        var vertices = Array.ConvertAll(mesh.Vertices, vertex => vertex with { Normal = Numbers.Normalize(normals[vertex.Position]) });
        return new Mesh(vertices, mesh.Indices) { Name = mesh.Name };
    }

    /// <summary>Where each kind of drawing begins among the copies, and where each effect ends among the vertices.</summary>
    private sealed record Draws(int Solids, int Shadows, int Outlines, int Soft, int[] EffectEnds);

    private sealed record PictureState(Sight Sight, bool Corners, ShadowMap? ShadowMap, View? Sun)
    {
        /// <summary>The programs that know about this picture already.</summary>
        public HashSet<ShaderProgram> Prepared { get; } = [];

        public void Describe(ShaderProgram program)
        {
            var light = Sight.Light;
            program.Set("viewProjection", Sight.View.Matrix);
            program.Set("viewer", Sight.Viewer);
            program.Set("ahead", Sight.Ahead);
            program.Set("towardsViewer", -Sight.Ahead);
            program.Set("sun", Vector3.Normalize(light.Sun));
            program.Set("sunColor", light.SunColor);
            program.Set("skyColor", light.SkyColor);
            program.Set("groundColor", light.GroundColor);
            program.Set("hazeColor", light.HazeColor);
            program.Set("haze", Sight.Haze);
            if (ShadowMap is not null && Sun is { } sun)
            {
                program.Set("sunView", sun.Matrix);
                program.Set("shadowBias", ShadowMap.DepthBias);
                program.SetTexture("shadowMap", ShadowMap.Texture, 1);
            }
        }
    }
}

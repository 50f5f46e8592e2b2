using System.Runtime.CompilerServices;
using Raylib_cs;

namespace Pimm.Engine.Desktop;

/// <summary>
/// Draws what a camera sees. All copies of a mesh go to the graphics card together, so that thousands of tiles are a
/// few draws. Solid things come first, then those that let shine through, from back to front.
/// </summary>
internal sealed class WorldPainter
{
    private const float OutlineWidth = 0.045f;

    // The world is left-handed: what the library takes for the back of a triangle is its front.
    private const int HideBacks = 0;
    private const int HideFronts = 1;

    private static readonly ConditionalWeakTable<Mesh, Mesh> Hulls = new();

    private readonly InstanceBuffer _instances = new();
    private readonly EffectBuffer _effects = new();
    private readonly List<MeshVertex> _corners = [];
    private readonly Batches<Mesh> _shadows = new();
    private readonly Batches<Kind> _solids = new();
    private readonly Batches<Mesh> _outlines = new();
    private readonly Batches<Kind> _outlined = new();
    private readonly List<Soft> _soft = [];
    private readonly Dictionary<Looks, ShaderProgram> _programs = [];
    private readonly ShaderProgram _depth = new("world.vert", "depth.frag");
    private readonly Dictionary<int, ShadowMap> _shadowMaps = [];
    private readonly Ground _ground = new();
    private FlatShadows? _flatShadows;
    private bool _cutsGround;
    private bool _isPlain;
    private bool _laysShadows;

    /// <summary>What a program can do; the shaders know it by the same names. Without a graphics card, each of these takes its time.</summary>
    [Flags]
    private enum Looks
    {
        /// <summary>Its corners know all about the light: no shadow can fall there, or it glows by itself.</summary>
        Sunny = 1,

        /// <summary>Light on corners only, not on each pixel.</summary>
        Corners = 2,
        Shadows = 4,
        Soft = 8,

        /// <summary>Lets shine through what lies behind, or has one of those after it.</summary>
        Rich = 16,
        Painted = 32,
        Crumbles = 64,
    }

    /// <summary>Copies of one kind can be drawn together.</summary>
    private readonly record struct Kind(Mesh Mesh, Texture? Texture, Vector2 Offset, Looks Looks)
    {
        public static Kind Of(Mesh mesh, Material material) =>
            new(mesh, material.Texture, material.Texture is null ? default : material.Offset, LooksOf(material));
    }

    /// <summary>Something that lets shine through what lies behind it.</summary>
    private readonly record struct Soft(Renderer Renderer, Matrix4x4 World, (int, int, int) Turn, float Distance)
    {
        /// <summary>The first of its triangles among the effects, and how many there are.</summary>
        public (int First, int Count) Triangles { get; init; }
    }

    /// <param name="part">How far the picture lies between the last two frames.</param>
    /// <param name="begin">Makes the target ready, once the shadows are drawn.</param>
    /// <param name="movedShadows">
    /// When only parts of a picture are drawn over the last one: balls around all whose shadow has changed since. The others stay
    /// in the map.
    /// </param>
    public void Draw(
        in Sight sight, IEnumerable<Renderer> renderers, float part, Settings settings, Action begin, List<(Vector3 Middle, float Radius)>? movedShadows = null)
    {
        var shadowMap = settings.ShadowSize > 0 ? MapOf(settings.ShadowSize) : null;
        var sun = shadowMap?.Look(sight.View.Matrix, sight.Light.Sun);
        var mapAreas = movedShadows is not null && sun is { } known ? shadowMap!.PartsAround(movedShadows, known) : null;
        var mapParts = sun is not { } map ? null
            : mapAreas is null ? [map]
            : mapAreas.Select(area => map.Part(area, new Vector2(settings.ShadowSize))).ToArray();

        // Finding out which ground lies in the sun takes as long as looking for sharp shadows everywhere, but not as long as soft ones.
        _cutsGround = movedShadows is not null || (mapParts is not null && settings.Soft == SoftShadows.OnGround);
        _isPlain = settings.Plain;
        _laysShadows = settings.FlatShadows;
        if (_laysShadows)
        {
            (_flatShadows ??= new FlatShadows()).Clear();
        }

        Collect(renderers, sight, mapParts, part);
        var firstSoft = Upload(sight, part);

        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(HideBacks);
        Rlgl.DisableColorBlend();
        if (shadowMap is not null && mapAreas is not { Count: 0 })
        {
            shadowMap.Begin(mapAreas);
            _depth.Use();
            _depth.Set("viewProjection", sun!.Value.Matrix);
            DrawAll(_shadows);
        }

        begin();
        var picture = new PictureState(sight, settings, shadowMap, sun);
        DrawAll(_solids, picture);
        _ground.DrawSunny(_instances, () => Prepare(picture, Looks.Sunny));
        _ground.DrawShady(_instances, () => Prepare(picture, Looks.Corners | Looks.Shadows | Looks.Soft));
        if (_outlines.Draws.Count > 0)
        {
            DrawOutlined(picture);
        }

        if (settings.FlatShadows)
        {
            _flatShadows!.Draw(sight);
        }

        DrawSoft(picture, firstSoft);
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.ActiveTextureSlot(0);
        Rlgl.DisableDepthTest();
        Rlgl.EnableColorBlend();
    }

    /// <param name="mapParts">The parts of the shadow map that are drawn; null when there is none.</param>
    private void Collect(IEnumerable<Renderer> renderers, in Sight sight, View[]? mapParts, float part)
    {
        _shadows.Clear();
        _solids.Clear();
        _outlines.Clear();
        _outlined.Clear();
        _soft.Clear();
        _ground.Clear();
        foreach (var renderer in renderers)
        {
            if (!Layers.Contains(sight.Mask, renderer.Object.Layer) || renderer.Material.Color.A <= 0)
            {
                continue;
            }

            if (renderer is Particles { Mesh: { } piece } particles)
            {
                AddPieces(particles, piece, part, sight);
                continue;
            }

            var world = sight.PlaceOf(renderer.Pose.At(part));
            if (renderer is Model model)
            {
                AddModel(model, world, sight, mapParts);
            }
            else
            {
                AddSoft(renderer, world, sight);
            }
        }

        _soft.Sort(static (a, b) => a.Turn != b.Turn ? a.Turn.CompareTo(b.Turn) : b.Distance.CompareTo(a.Distance));
    }

    private void AddModel(Model model, in Matrix4x4 world, in Sight sight, View[]? mapParts)
    {
        if (MeshOf(model, world) is not { Indices.Length: > 0 } mesh)
        {
            return;
        }

        var material = model.Material;
        var instance = new Instance(world, material, Color.White);
        var middle = Vector3.Transform(mesh.Middle, world);
        var radius = mesh.Radius * MathF.Max(world.X.Length(), MathF.Max(world.Y.Length(), world.Z.Length()));
        var isSoft = material.SeeThrough || material.Color.A < 1;
        if (model.CastsShadow && !isSoft && mesh.Shadow is { } shadow)
        {
            AddShadow(shadow, instance, world, middle, radius, sight, mapParts);
        }

        if (!View.AnySees(sight.Parts, middle, radius))
        {
            return;
        }

        var drawn = _isPlain ? mesh.Plain : mesh;
        if (isSoft)
        {
            AddSoft(model, world, sight);
        }
        else if (material.Outline.A > 0)
        {
            _outlines.Add(Hulls.GetValue(drawn, HullOf), new Instance(world, material, Color.White, OutlineWidth));
            _outlined.Add(Kind.Of(drawn, material), instance);
        }
        else if (_cutsGround && LooksOf(material) == 0 && GroundMesh.Of(mesh) is { } ground)
        {
            _ground.Add(ground, world, material);
        }
        else
        {
            _solids.Add(Kind.Of(drawn, material), instance);
        }
    }

    private void AddShadow(Mesh shadow, in Instance instance, in Matrix4x4 world, Vector3 middle, float radius, in Sight sight, View[]? mapParts)
    {
        var fallen = GroundBehind(middle, sight.Light.Sun);
        if (_laysShadows)
        {
            // A low sun draws them out.
            if (View.AnySees(sight.Parts, middle, fallen, radius * 1.5f))
            {
                _flatShadows!.Add(shadow, world, sight.Light.Sun);
            }
        }
        else if (mapParts is not null && sight.View.Sees(middle, fallen, radius))
        {
            if (_cutsGround)
            {
                _ground.AddShadow(shadow, world, sight.Light.Sun);
            }

            if (View.AnySees(mapParts, middle, radius))
            {
                _shadows.Add(shadow, instance);
            }
        }
    }

    /// <summary>Where the middle of a shadow falls on the ground. No shadow is seen beyond that.</summary>
    public static Vector3 GroundBehind(Vector3 middle, Vector3 sun) => middle - sun * (MathF.Max(middle.Y, 0) / MathF.Max(sun.Y, 0.01f));

    private void AddSoft(Renderer renderer, in Matrix4x4 world, in Sight sight) =>
        _soft.Add(new Soft(renderer, world, renderer.Turn, Vector3.Dot(world.Translation - sight.Viewer, sight.Ahead)));

    private void AddPieces(Particles particles, Mesh mesh, float part, in Sight sight)
    {
        var sun = sight.Light.Sun;
        foreach (var (world, color) in particles.Pieces(part))
        {
            var place = sight.PlaceOf(world);
            var instance = new Instance(place, particles.Material, color);
            _solids.Add(new Kind(mesh, null, default, particles.Material.Unlit ? Looks.Sunny : 0), instance);
            if (particles.CastsShadow && mesh.Shadow is { } shadow)
            {
                if (_laysShadows)
                {
                    _flatShadows!.Add(shadow, place, sun);
                }
                else
                {
                    _shadows.Add(shadow, instance);
                    _ground.AddShadow(shadow, place, sun);
                }
            }
        }
    }

    /// <summary>Takes everything over to the card at once; answers where the soft things begin.</summary>
    private int Upload(in Sight sight, float part)
    {
        _instances.Clear();
        _shadows.CopyTo(_instances);
        _solids.CopyTo(_instances);

        // Large things come last: what stands before them hides a good part, which then costs nothing.
        _solids.Sort(static (a, b) => a.Key.Mesh.Radius.CompareTo(b.Key.Mesh.Radius));
        _outlines.CopyTo(_instances);
        _outlined.CopyTo(_instances);
        _ground.Choose(sight, _instances);
        var firstSoft = _instances.Count;
        _corners.Clear();
        var effects = new EffectMesh(sight.Right, sight.Up, _corners);
        for (var i = 0; i < _soft.Count; i++)
        {
            var soft = _soft[i];
            var world = soft.World;
            if (soft.Renderer is EffectRenderer effect)
            {
                var first = effects.Vertices.Count;
                effect.Build(effects, part);
                _soft[i] = soft with { Triangles = (first, effects.Vertices.Count - first) };
                world = sight.PlaceOf(Matrix4x4.Identity);
            }

            _instances.Add(new Instance(world, soft.Renderer.Material, Color.White));
        }

        if (_laysShadows)
        {
            _flatShadows!.Upload();
        }

        _instances.Upload();
        _ground.Upload();
        _effects.Upload(effects.Vertices);
        return firstSoft;
    }

    private void DrawAll(Batches<Kind> batches, PictureState picture)
    {
        foreach (var (kind, first, count) in batches.Draws)
        {
            Prepare(picture, kind.Looks, kind.Texture, kind.Offset);
            GpuMesh.Of(kind.Mesh).Draw(_instances, first, count);
        }
    }

    private void DrawAll(Batches<Mesh> batches)
    {
        foreach (var (mesh, first, count) in batches.Draws)
        {
            GpuMesh.Of(mesh).Draw(_instances, first, count);
        }
    }

    /// <summary>First slightly larger hulls, then the things themselves over them: what is left is a border.</summary>
    private void DrawOutlined(PictureState picture)
    {
        Rlgl.SetCullFace(HideFronts);
        Rlgl.DisableDepthMask();
        Prepare(picture, Looks.Sunny);
        DrawAll(_outlines);
        Rlgl.EnableDepthMask();
        Rlgl.SetCullFace(HideBacks);
        DrawAll(_outlined, picture);
    }

    private void DrawSoft(PictureState picture, int firstInstance)
    {
        if (_soft.Count == 0)
        {
            return;
        }

        MarkFading(picture, firstInstance);
        Rlgl.EnableColorBlend();
        Rlgl.DisableDepthMask();
        for (var i = 0; i < _soft.Count; i++)
        {
            var material = _soft[i].Renderer.Material;
            Blend(material.AddsLight);
            Prepare(picture, LooksOf(material) | Looks.Rich | (_soft[i].Renderer is EffectRenderer ? Looks.Sunny : 0), material.Texture, material.Offset);
            if (_soft[i].Renderer is Model model && MeshOf(model, _soft[i].World) is { } mesh)
            {
                GpuMesh.Of(mesh).Draw(_instances, firstInstance + i, 1);
            }
            else if (_soft[i].Triangles is (var first, > 0 and var count))
            {
                Rlgl.DisableBackfaceCulling();
                _effects.Draw(_instances, firstInstance + i, first, count);
                Rlgl.EnableBackfaceCulling();
            }
        }

        Rlgl.EnableDepthMask();
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }

    /// <summary>Of a solid thing that fades, only the front is to be seen, not what it has inside. So its depth comes first.</summary>
    private void MarkFading(PictureState picture, int firstInstance)
    {
        Rlgl.ColorMask(false, false, false, false);
        _depth.Use();
        _depth.Set("viewProjection", picture.Sight.View.Matrix);
        for (var i = 0; i < _soft.Count; i++)
        {
            if (_soft[i].Renderer is Model { Mesh: { } mesh, Material.SeeThrough: false })
            {
                GpuMesh.Of(mesh).Draw(_instances, firstInstance + i, 1);
            }
        }

        Rlgl.ColorMask(true, true, true, true);
    }

    private static Looks LooksOf(Material material) =>
        (material.Unlit ? Looks.Sunny : 0)
        | (material.Texture is null ? 0 : Looks.Rich | Looks.Painted)
        | (material.Dissolved > 0 ? Looks.Rich | Looks.Crumbles : 0);

    /// <summary>Chooses the program for all things but the ground.</summary>
    private void Prepare(PictureState picture, Looks looks, Texture? texture, Vector2 offset)
    {
        var settings = picture.Settings;
        if (settings.Corners)
        {
            looks |= Looks.Sunny;
        }
        else if (!looks.HasFlag(Looks.Sunny))
        {
            looks |= picture.ShadowMap is null ? 0 : settings.Soft == SoftShadows.Everywhere ? Looks.Shadows | Looks.Soft : Looks.Shadows;
        }

        var program = Prepare(picture, looks);
        if (texture is not null)
        {
            program.SetTexture("picture", GpuTexture.Of(texture.Bitmap, repeats: offset != default), 0);
            program.Set("pictureOffset", offset);
        }
    }

    /// <summary>Chooses a program and tells it everything about this picture.</summary>
    private ShaderProgram Prepare(PictureState picture, Looks looks)
    {
        if (!_programs.TryGetValue(looks, out var program))
        {
            var flags = looks.ToString().ToUpperInvariant().Replace(",", "", StringComparison.Ordinal);
            program = new ShaderProgram("world.vert", "world.frag", looks == 0 ? "" : flags);
            _programs.Add(looks, program);
        }

        program.Use();
        if (picture.Prepared.Add(program))
        {
            picture.Describe(program);
        }

        return program;
    }

    private static Mesh? MeshOf(Model model, in Matrix4x4 world) => world.GetDeterminant() < 0 ? model.Mesh?.InsideOut : model.Mesh;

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

    private sealed record PictureState(Sight Sight, Settings Settings, ShadowMap? ShadowMap, View? Sun)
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

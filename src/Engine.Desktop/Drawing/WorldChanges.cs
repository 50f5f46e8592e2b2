using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Pimm.Engine.Desktop;

/// <summary>
/// Remembers what the last picture showed of the world and finds where the next one differs. While the camera rests, a flag in
/// the wind then costs a flag, not a whole island.
/// </summary>
internal sealed class WorldChanges
{
    /// <summary>In pixels. What moves less isn't seen.</summary>
    private const float Unseen = 0.25f;

    /// <summary>Borders of shadows are soft, and outlines lie around their things.</summary>
    private const float Border = 0.12f;

    private readonly Dictionary<Renderer, Shown> _shown = [];
    private readonly List<Renderer> _gone = [];
    private readonly List<MeshVertex> _corners = [];

    /// <summary>What has been seen to change. That stays true when the camera moves.</summary>
    private readonly ConditionalWeakTable<Renderer, WorldChanges> _restless = [];
    private Scene? _scene;

    /// <summary>All that changes everything.</summary>
    private readonly record struct Scene(
        Matrix4x4 View, int Mask, Color Background, Settings Settings, Vector2 Pixels, Vector3 Haze,
        Vector3 Sun, Color SunColor, Color SkyColor, Color GroundColor, Color HazeColor);

    /// <summary>How something looked, and the part of the picture that it and its shadow took, in pixels.</summary>
    /// <param name="Since">The first round in which it looked so.</param>
    private readonly record struct Shown(Look Look, List<Area> Areas, List<(Vector3, float)> Casters, int Round, int Since);

    /// <param name="IsSteady">What it shows can be told from all this.</param>
    private readonly record struct Look(
        bool IsSteady, Mesh? Mesh, Matrix4x4 Place, Vector4 Tint, Vector4 Flash, Vector4 Effects,
        (Bitmap?, int, Vector2, Color, bool, bool) Surface, (int, int, int) Turn, bool CastsShadow);

    /// <summary>Where the world has changed since the last picture, in pixels; null for everywhere.</summary>
    public List<Area>? Areas { get; private set; }

    /// <summary>Balls around everything whose shadow has changed since the last picture, as it was and as it is.</summary>
    public List<(Vector3 Middle, float Radius)> MovedShadows { get; } = [];

    /// <summary>Counts the pictures in which changes were looked for.</summary>
    public int Round { get; private set; }

    /// <summary>Whether something has never looked different, at least since a round.</summary>
    public bool HasRested(Renderer renderer, int round) =>
        _shown.TryGetValue(renderer, out var shown) && shown.Look.IsSteady && shown.Since <= round && !_restless.TryGetValue(renderer, out _);

    /// <summary>A picture shows all of it now.</summary>
    public void Drawn()
    {
        Areas = [];
        MovedShadows.Clear();
    }

    /// <summary>The last picture is gone.</summary>
    public void Forget()
    {
        (_scene, Areas) = (null, null);
        _shown.Clear();
    }

    /// <summary>Looks for changes. False while the camera or the light moves: then everything changes all the time.</summary>
    public bool Follow(in Sight sight, Color background, IEnumerable<Renderer> renderers, float part, Settings settings, Vector2 pixels)
    {
        var light = sight.Light;
        var scene = new Scene(
            sight.View.Matrix, sight.Mask, background, settings, pixels, sight.Haze,
            light.Sun, light.SunColor, light.SkyColor, light.GroundColor, light.HazeColor);
        if (scene != _scene)
        {
            Forget();
            _scene = scene;
            return false;
        }

        var areas = Areas ?? [];
        Round++;
        foreach (var renderer in renderers)
        {
            if (!Layers.Contains(sight.Mask, renderer.Object.Layer) || renderer.Material.Color.A <= 0)
            {
                continue;
            }

            var look = LookOf(renderer, part);
            ref var shown = ref CollectionsMarshal.GetValueRefOrAddDefault(_shown, renderer, out var isKnown);
            if (isKnown && look.IsSteady && IsLike(look, shown.Look, sight, pixels))
            {
                shown = shown with { Round = Round };
                continue;
            }

            if (isKnown)
            {
                areas.AddRange(shown.Areas);
                MovedShadows.AddRange(shown.Casters);
                _ = _restless.TryAdd(renderer, this);
                shown.Areas.Clear();
                shown.Casters.Clear();
            }

            shown = new Shown(look, isKnown ? shown.Areas : [], isKnown ? shown.Casters : [], Round, Round);
            FindAreas(renderer, shown, sight, part, pixels);
            areas.AddRange(shown.Areas);
            MovedShadows.AddRange(shown.Casters);
        }

        foreach (var (renderer, shown) in _shown)
        {
            if (shown.Round != Round)
            {
                areas.AddRange(shown.Areas);
                MovedShadows.AddRange(shown.Casters);
                _gone.Add(renderer);
            }
        }

        _gone.ForEach(renderer => _shown.Remove(renderer));
        _gone.Clear();
        return true;
    }

    private static Look LookOf(Renderer renderer, float part)
    {
        var (material, place) = (renderer.Material, renderer.Pose.At(part));
        var instance = new Instance(place, material, Color.White);
        var isSoft = material.SeeThrough || material.Color.A < 1;
        return new Look(
            renderer is Model, (renderer as Model)?.Mesh, place, instance.Tint, instance.Flash, instance.Effects,
            (material.Texture?.Bitmap, material.Texture?.Bitmap.Version ?? 0, material.Offset, material.Outline, material.SeeThrough, material.AddsLight),
            isSoft ? renderer.Turn : default, renderer.CastsShadow);
    }

    private static bool IsLike(in Look one, in Look other, in Sight sight, Vector2 pixels) =>
        one == other || (one with { Place = other.Place } == other && one.Mesh is { } mesh
            && MovedBy(one.Place - other.Place, mesh) * PixelsPerUnit(sight, pixels) < Unseen);

    /// <summary>How far the corner that goes farthest can have gone.</summary>
    private static float MovedBy(in Matrix4x4 difference, Mesh mesh) => Vector3.Transform(mesh.Middle, difference).Length()
        + mesh.Radius * MathF.Sqrt(difference.X.LengthSquared() + difference.Y.LengthSquared() + difference.Z.LengthSquared());

    private static float PixelsPerUnit(in Sight sight, Vector2 pixels)
    {
        var matrix = sight.View.Matrix;
        return new Vector3(matrix.M12, matrix.M22, matrix.M32).Length() * pixels.Y / 2;
    }

    private void FindAreas(Renderer renderer, Shown shown, in Sight sight, float part, Vector2 pixels)
    {
        var look = shown.Look;
        var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        if (renderer is Particles { Mesh: { } piece } particles)
        {
            foreach (var (place, _) in particles.Pieces(part))
            {
                Include(piece, place, sight);
            }
        }
        else if (renderer is EffectRenderer effect)
        {
            _corners.Clear();
            effect.Build(new EffectMesh(sight.Right, sight.Up, _corners), part);
            foreach (var corner in _corners)
            {
                IncludeBall(corner.Position, 0, sight);
            }
        }
        else if (look.Mesh is { } mesh && GroundMesh.Of(mesh) is { } ground)
        {
            // A shore goes all around the picture.
            foreach (var (middle, radius) in ground.BallsInSight(look.Place, sight.View))
            {
                IncludeBall(middle, radius, sight);
                Close();
            }
        }
        else if (look.Mesh is { } body)
        {
            Include(body, look.Place, sight);
        }

        Close();

        void Include(Mesh body, in Matrix4x4 place, in Sight sight)
        {
            var middle = Vector3.Transform(body.Middle, place);
            var radius = body.Radius * MathF.Max(place.X.Length(), MathF.Max(place.Y.Length(), place.Z.Length())) + Border;
            IncludeBall(middle, radius, sight);
            if (renderer.CastsShadow && body.Shadow is not null)
            {
                shown.Casters.Add((middle, radius));

                // On ground that lies a little lower, too.
                IncludeBall(WorldPainter.GroundBehind(middle + Vector3.UnitY / 2, sight.Light.Sun), radius * 1.5f, sight);
            }
        }

        void IncludeBall(Vector3 middle, float radius, in Sight sight)
        {
            var clip = Vector4.Transform(new Vector4(middle, 1), sight.View.Matrix);
            var place = (new Vector2(clip.X, clip.Y) / clip.W + Vector2.One) / 2 * pixels;
            var reach = new Vector2(radius * PixelsPerUnit(sight, pixels) / clip.W + 1);
            (low, high) = (Vector2.Min(low, place - reach), Vector2.Max(high, place + reach));
        }

        void Close()
        {
            var area = new Area(Vector2.Max(low, Vector2.Zero), Vector2.Min(high, pixels));
            (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
            if (!area.IsEmpty)
            {
                shown.Areas.Add(area);
            }
        }
    }
}

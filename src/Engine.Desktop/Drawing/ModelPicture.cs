using Pimm.Engine.Ui;
using Raylib_cs;

namespace Pimm.Engine.Desktop;

/// <summary>
/// The picture of models that stand among widgets. It is drawn anew when somebody could tell the difference: a hero who only
/// breathes gets a few pictures a second, one who jumps gets them all.
/// </summary>
internal sealed class ModelPicture(SceneObject root) : IDisposable
{
    /// <summary>Models are drawn larger and then made smaller, which smooths their edges.</summary>
    private const int Scale = 2;

    /// <summary>What is larger than that is drawn as it is: its pixels are small, and it would take hundreds of megabytes.</summary>
    private const float MostPixels = 2800 * 1600;

    /// <summary>The visible height in the world in which the interface's objects stand.</summary>
    private const float WorldHeight = 2;

    /// <summary>In pixels of the window. What moves less isn't seen, as edges have two steps in a pixel.</summary>
    private const float Unseen = 0.5f;

    /// <summary>As <see cref="Unseen"/>, between two frames of the game: what is slow looks smooth 30 times a second.</summary>
    private const float UnseenBetweenFrames = 1;

    /// <summary>Room around the models, as a part of their size, so that they can breathe without another frame.</summary>
    private const float Room = 0.04f;

    /// <summary>Sizes of pictures are multiples of this, so that one lasts while its models grow and shrink.</summary>
    private const int SizeStep = 64;

    private List<ModelLook> _shown = [];
    private List<ModelLook> _now = [];
    private Target? _target;
    private Vector2 _used;
    private long _frame;
    private float _pixels;

    /// <summary>Where the ground of models that stand <see cref="Outdoors"/> is.</summary>
    private Matrix4x4? Ground => root.Get<Outdoors>() is null ? null : root.WorldMatrix;

    /// <summary>What it covers, in interface units.</summary>
    public Area Frame { get; private set; }

    /// <summary>Null while nothing is to be seen.</summary>
    public uint? Texture => Frame.IsEmpty ? null : _target?.Texture;

    /// <summary>The part of the texture that fills the frame.</summary>
    public Vector2 Used => _target is null ? Vector2.One : _used / new Vector2(_target.Width, _target.Height);

    /// <summary>Another number says that it looks different now.</summary>
    public int Version { get; private set; }

    /// <param name="part">How far the picture lies between the last two frames.</param>
    /// <param name="window">The size of the window in pixels.</param>
    public void Renew(WorldPainter world, float part, Settings settings, Vector2 window)
    {
        var renderers = root.GetAllBelow<Renderer>();
        var pixels = window.Y / Interface.Height;
        _now.Clear();
        foreach (var renderer in renderers)
        {
            _now.Add(new ModelLook(renderer, part));
        }

        var unseen = (_frame == Clock.Frame ? UnseenBetweenFrames : Unseen) * WorldHeight / window.Y;
        _frame = Clock.Frame;
        if (pixels == _pixels && LooksAsBefore(unseen))
        {
            return;
        }

        (_shown, _now) = (_now, _shown);
        Version++;
        Fit(AreaOf(part, window), pixels, window / 2);
        _pixels = pixels;
        if (!Frame.IsEmpty)
        {
            Draw(world, renderers, part, settings with { ShadowSize = 0, Plain = false, FlatShadows = Ground is not null });
        }
    }

    public void Dispose() => _target?.Dispose();

    private bool LooksAsBefore(float unseen)
    {
        for (var i = 0; i < _now.Count; i++)
        {
            if (i >= _shown.Count || !_now[i].IsLike(_shown[i], unseen))
            {
                return false;
            }
        }

        return _now.Count == _shown.Count;
    }

    /// <summary>Keeps the frame as long as it does: models whose pixels stay where they are don't shimmer.</summary>
    private void Fit(Area seen, float pixels, Vector2 middle)
    {
        if (seen.IsEmpty)
        {
            Frame = default;
            return;
        }

        if (pixels == _pixels && Frame.Holds(seen) && Frame.Size < 2 * seen.Size)
        {
            return;
        }

        var room = (seen.High - seen.Low) * Room;
        var (low, high) = ((seen.Low - room) * pixels + middle, (seen.High + room) * pixels + middle);
        (low, high) = (new Vector2(MathF.Floor(low.X), MathF.Floor(low.Y)), new Vector2(MathF.Ceiling(high.X), MathF.Ceiling(high.Y)));
        Frame = new Area((low - middle) / pixels, (high - middle) / pixels);
        _used = (high - low) * ((high.X - low.X) * (high.Y - low.Y) > MostPixels ? 1 : Scale);
        var (width, height) = (RoundUp(_used.X), RoundUp(_used.Y));
        if (_target is null || _target.Width < width || _target.Height < height || _target.Width * _target.Height > 2 * width * height)
        {
            _target?.Dispose();
            _target = Target.ForColors(width, height);
        }

        static int RoundUp(float size) => ((int)size + SizeStep - 1) / SizeStep * SizeStep;
    }

    private void Draw(WorldPainter world, List<Renderer> renderers, float part, Settings settings)
    {
        // The frame fills what is used of the target; what is nearer to the viewer has a smaller z.
        const float Depth = 10;
        var unit = Interface.Height / WorldHeight;
        var scale = new Vector2(2) / (Frame.High - Frame.Low);
        var middle = (Frame.High + Frame.Low) / 2;
        var matrix = new Matrix4x4(
            scale.X * unit, 0, 0, 0,
            0, scale.Y * unit, 0, 0,
            0, 0, 1 / Depth, 0,
            -middle.X * scale.X, -middle.Y * scale.Y, 0, 1);
        world.Draw(Ground is { } ground ? Sight.FromFront(matrix, ground) : Sight.FromFront(matrix), renderers, part, settings, () =>
        {
            _target!.Begin((int)_used.X, (int)_used.Y);
            Rlgl.ClearColor(0, 0, 0, 0);
            Target.Clear();
        });
    }

    /// <summary>The part of the interface that the models cover; empty when nothing is to be seen.</summary>
    private Area AreaOf(float part, Vector2 window)
    {
        var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var look in _shown)
        {
            if (look.Renderer is Particles { Mesh: { } piece } particles)
            {
                foreach (var (world, _) in particles.Pieces(part))
                {
                    IncludeMesh(piece, world);
                }
            }
            else if (look.Mesh is { } mesh)
            {
                IncludeMesh(mesh, look.Pose);
            }
            else if (look.Renderer is EffectRenderer effect)
            {
                var triangles = new EffectMesh(Vector3.UnitX, Vector3.UnitY);
                effect.Build(triangles, part);
                triangles.Vertices.ForEach(vertex => Include(vertex.Position, Vector2.Zero));
            }
        }

        var unit = Interface.Height / WorldHeight;
        var edge = new Vector2(Interface.Height * window.X / window.Y, Interface.Height) / 2;
        (low, high) = (Vector2.Max(low * unit, -edge), Vector2.Min(high * unit, edge));
        return low.X < high.X && low.Y < high.Y ? new Area(low, high) : default;

        void IncludeMesh(Mesh mesh, in Matrix4x4 pose)
        {
            var half = mesh.Size / 2;
            var reach = Vector4.Abs(pose.X) * half.X + Vector4.Abs(pose.Y) * half.Y + Vector4.Abs(pose.Z) * half.Z;
            Include(Vector3.Transform(mesh.Middle, pose), reach.AsVector3().AsVector2());
        }

        void Include(Vector3 middle, Vector2 reach)
        {
            var place = middle.AsVector2();
            (low, high) = (Vector2.Min(low, place - reach), Vector2.Max(high, place + reach));
        }
    }
}

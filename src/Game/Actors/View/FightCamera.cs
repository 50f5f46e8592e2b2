using Pimm.Core;
using Pimm.Engine.Drawing;
using Pimm.Engine.Ui;

namespace Pimm.Game.Actors;

/// <summary>
/// Keeps all who fight in the picture, and as large as that allows. It moves the object around the camera, so a shake of the
/// camera itself is left alone.
/// </summary>
public sealed class FightCamera : Component
{
    /// <summary>Half the height that is seen at least. At most it is what the template says: the whole map.</summary>
    private const float Closest = 4.1f;

    /// <summary>Room around the tanks, in units of the picture: at the sides, for plates above, for the controls below.</summary>
    private const float Beside = 1.5f, Above = 3f, Below = 2.6f;

    /// <summary>How much of the picture the player's own tank takes with its ring, from its middle on.</summary>
    private const float AboveOwn = 1, BelowOwn = 1.4f;

    /// <summary>Its plate with the arrow, in units of the interface: the camera doesn't make that smaller.</summary>
    private const float OwnPlate = 84;

    /// <summary>What stands farther away isn't part of the fight.</summary>
    private const float Field = 30;

    /// <summary>Of the spring that moves it: the way that is left after a second, as a power of e.</summary>
    private const float Haste = 1.3f;

    /// <summary>
    /// How much faster it gets for each unit that the player's own tank is too near to the edge, and how fast at most.
    /// He comes back anywhere.
    /// </summary>
    private const float Hurry = 4, Fastest = 6;

    /// <summary>How far behind its place it is when tanks begin to march in, and how much closer it looks.</summary>
    private const float Behind = 4, Closer = 2;

    private Camera? _camera;
    private float _marchSeconds;
    private float _marched;
    private Vector3 _place;
    private float _size;
    private float _widest;
    private Vector3 _middle;
    private Vector3 _start;

    /// <summary>Comes to its place while the first tanks march in. Whoever comes later finds it there.</summary>
    internal void MarchIn(float seconds)
    {
        if (_marchSeconds == 0)
        {
            _marchSeconds = seconds;
        }
    }

    /// <summary>Where a camera looks at the ground.</summary>
    internal static Vector3 MiddleOf(Camera camera) => camera.Object.Position + camera.Object.AxisZ * (-camera.Object.Position.Y / camera.Object.AxisZ.Y);

    protected override void FirstFrame()
    {
        _camera = Object.GetBelow<Camera>();
        if (_camera.Exists())
        {
            (_widest, _start) = (_camera.OrthographicSize, Object.Position);
            (_size, _place) = (_widest, _start);
            _middle = MiddleOf(_camera);
        }
    }

    protected override void EachFrame()
    {
        // Cards can go anywhere at home, so all of the field stays in the picture.
        if (!_camera.Exists() || CurrentGame.Now.Kind is { PlaysCards: true } || FindFight() is not { } fight)
        {
            return;
        }

        // The picture's axes on the ground. The camera looks down, so what lies behind is nearer together.
        var (right, ahead) = (_camera.Object.AxisX, Numbers.Normalize(_camera.Object.AxisZ with { Y = 0 }));
        var flat = -_camera.Object.AxisZ.Y;
        var (height, width) = ((fight.Size.Y * flat + Above + Below) / 2, fight.Size.X / 2 + Beside);
        var size = Math.Clamp(Math.Max(height, width / Math.Max(Camera.Aspect, _camera.NarrowestAspect)), Closest, _widest);
        var middle = fight.Middle + new Vector2(0, (Above - Below) / 2 / flat);
        var haste = Haste;
        if (CurrentGame.Now.Kind is { BringsLineUp: false } && TankActorManager.GetLocalPlayer() is { IsOnField: true } own)
        {
            var place = PlaceOf(own);
            var half = new Vector2(Camera.Aspect, 1 / flat) * (size * Math.Max(1, _camera.NarrowestAspect / Camera.Aspect));
            middle = KeepFree(place, middle, half, flat);
            var seen = new Vector2(Vector3.Dot(_place - _start, right), Vector3.Dot(_place - _start, ahead));
            haste = Math.Min(haste + Hurry * (KeepFree(place, seen, half, flat) - seen).Length(), Fastest);
        }

        var goal = _start + right * middle.X + ahead * middle.Y;
        var part = 1 - MathF.Exp(-Clock.RealFrameTime * haste);
        (_place, _size) = (Vector3.Lerp(_place, goal, part), float.Lerp(_size, size, part));
        _marched += Clock.FrameTime;
        var left = _marched < _marchSeconds ? 1 - Easing.Out.At(_marched / _marchSeconds) : 0;
        Object.Position = _place - ahead * (Behind * left);
        _camera.OrthographicSize = _size - Closer * left;
    }

    /// <summary>Where not all who fight find room, the player still sees himself, and no panel lies over his tank.</summary>
    /// <param name="half">Half of what is seen.</param>
    /// <returns>The middle that is nearest to the given one.</returns>
    private static Vector2 KeepFree(Vector2 own, Vector2 middle, Vector2 half, float flat)
    {
        var (low, high) = BattleStage.Screen?.FreeOfPanels ?? (Vector2.Zero, Vector2.One);
        high.Y -= OwnPlate / Interface.Height;
        var (from, to) = (
            (2 * low - Vector2.One) * half + new Vector2(Beside, BelowOwn / flat),
            (2 * high - Vector2.One) * half - new Vector2(Beside, AboveOwn / flat));
        return Vector2.Clamp(middle, own - to, own - from);
    }

    private Vector2 PlaceOf(TankActor tank)
    {
        var way = tank.Object.Position - _middle;
        return new(Vector3.Dot(way, _camera!.Object.AxisX), Vector3.Dot(way, Numbers.Normalize(_camera.Object.AxisZ with { Y = 0 })));
    }

    /// <summary>Where the tanks are, seen from the middle of the map: to the right and ahead.</summary>
    private (Vector2 Middle, Vector2 Size)? FindFight()
    {
        var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var tank in TankActorManager.GetAllTank())
        {
            var way = tank.Object.Position - _middle;
            if (tank.IsOnField && way.LengthSquared() < Field * Field)
            {
                var place = PlaceOf(tank);
                (low, high) = (Vector2.Min(low, place), Vector2.Max(high, place));
            }
        }

        return low.X <= high.X ? ((low + high) / 2, high - low) : null;
    }
}

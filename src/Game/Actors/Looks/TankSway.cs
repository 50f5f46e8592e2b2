namespace Pimm.Game.Actors;

/// <summary>
/// Gives a tank its weight: it leans into corners, sits back when it starts and dives when it brakes. It only tilts the model, so
/// whoever asks where the tank looks hears nothing of it.
/// </summary>
public sealed class TankSway : Component
{
    /// <summary>Degrees for each unit per second that it gains, and for each degree that it turns on a unit.</summary>
    private const float Dive = 2.2f, Lean = 0.035f;

    private const float MostDegrees = 9;

    /// <summary>Of the springs: how hard they pull back, and how soon they rest.</summary>
    private const float Stiffness = 160, Damping = 13;

    private Vector3 _place;
    private float _yaw;
    private Vector2 _tilt;
    private Vector2 _tiltSpeed;
    private bool _isKnown;

    /// <summary>Ahead, in units for each second of the game.</summary>
    [NotAValue]
    public float Speed { get; private set; }

    /// <summary>A push from outside, in degrees a second: nose up, and over to the right.</summary>
    public void Push(float pitch, float roll) => _tiltSpeed += new Vector2(pitch, roll);

    protected override void SwitchedOn() => _isKnown = false;

    protected override void EachStep()
    {
        var time = Clock.FrameTime;
        if (time <= 0 || Object.Children.Count == 0)
        {
            return;
        }

        var (place, yaw) = (Object.Position, -float.RadiansToDegrees(Angles3.ToHeading(Object.Front)));
        var way = place - _place;
        if (!_isKnown || way.LengthSquared() > 1)
        {
            (_place, _yaw, Speed, _isKnown) = (place, yaw, 0, true);
            return;
        }

        var speed = Vector3.Dot(way, Object.Front) / time;
        var turn = MathF.IEEERemainder(yaw - _yaw, 360) / time;
        var pull = new Vector2((speed - Speed) / time * Dive * 0.1f, turn * speed * Lean);
        (_place, _yaw, Speed) = (place, yaw, float.Lerp(Speed, speed, 0.4f));

        // A spring to the tilt that the ride asks for.
        var goal = Vector2.Clamp(pull, new Vector2(-MostDegrees), new Vector2(MostDegrees));
        _tiltSpeed += ((goal - _tilt) * Stiffness - _tiltSpeed * Damping) * time;
        _tilt += _tiltSpeed * time;
        Object.Children[0].LocalAngles = new Vector3(_tilt.Y, 0, _tilt.X);
    }
}

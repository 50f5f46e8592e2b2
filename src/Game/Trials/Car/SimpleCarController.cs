namespace Pimm.Game.Trials;

/// <summary>Two wheels side by side.</summary>
public sealed class AxleInfo
{
    public Wheel? leftWheel;
    public Wheel? rightWheel;

    /// <summary>Drives and brakes.</summary>
    public bool motor;

    public bool steering;
}

/// <summary>
/// A car on four wheels: the faster it is, the less and the slower it steers. It backs out of what it is stuck in, and rights itself.
/// Its front is the object's, and everything else is the physics of <see cref="RigidBody"/> and <see cref="WheelCollider"/>.
/// </summary>
public sealed class SimpleCarController : Component
{
    private const float SteerLimitAtRest = 28;
    private const double SpeedOfNarrowestSteering = 11.11;
    private const float BrakeTorque = 3000;
    private const float FastestReverse = 20;
    private const float Standstill = 1;
    private const float SecondsUntilStuck = 1, SecondsOfBackingUp = 2;
    private const float TiltOfRollover = 90, SecondsUntilRighting = 3;

    public Vector3 centerOfMass = new(0.5f, 0, 0);
    public float antiRoll = 5000;
    public float maxSpeed = 60;
    public float maxReversingSpeed = 20;
    public bool reversing;

    /// <summary>Of the steering's speed and of its limit, what is left at full speed.</summary>
    public float maxSpeedSteerResponse = 0.5f;
    public float maxSpeedSteerAngle = 0.23f;

    /// <summary>Degrees a second.</summary>
    public float steeringResponseSpeed = 200;

    public float maxSteerAngle = SteerLimitAtRest;
    public float maxMotorTorque = 6000;

    /// <summary>Pushes along the world's -z, and says how hard the car is righted.</summary>
    public int downForce = 45000;

    public AxleInfo[] axleInfos = [];
    public TurboEffect? turboEffect;

    private RigidBody? _body;
    private float curvedSpeedFactor;
    private float steerInput;
    private float motor;
    private bool isBraking;
    private bool autoBackUp;
    private float cantForwardTime;
    private bool autoRollover;
    private float rolloverTime;
    private float rolloverForce;
    private bool beDestroy;

    /// <summary>Forwards, in units a second.</summary>
    public float CurrentSpeed { get; private set; }

    /// <summary>From 0 to 1 at full speed.</summary>
    public float SpeedFactor { get; private set; }

    public float CurrentSteerAngle { get; private set; }

    public float CurrentMotorTorque { get; private set; }

    /// <summary>How far the car lies on its side: 0 upright, 180 on its roof.</summary>
    private float RolloverAngle => Numbers.Angle(-Vector3.UnitY, -Object.AxisY);

    /// <summary>Takes the orders of this frame.</summary>
    /// <param name="steerInput">From -1, left, to 1, right.</param>
    public void Drive(bool forward, float steerInput)
    {
        if (beDestroy)
        {
            (this.steerInput, motor) = (0, 0);
            return;
        }

        var isReverse = !forward || autoBackUp;
        motor = isReverse
            ? CurrentSpeed > -FastestReverse ? -CurrentMotorTorque : 0
            : CurrentSpeed < maxSpeed ? CurrentMotorTorque : -0.5f * CurrentMotorTorque;
        isBraking = isReverse ? CurrentSpeed > Standstill : CurrentSpeed < -Standstill;
        this.steerInput = steerInput;
    }

    /// <summary>Three times the torque.</summary>
    public void StartTurbo()
    {
        CurrentMotorTorque = maxMotorTorque + maxMotorTorque / 500 * 1000;
        turboEffect.IfExists()?.Play();
    }

    public void StopTurbo()
    {
        CurrentMotorTorque = maxMotorTorque;
        turboEffect.IfExists()?.Stop();
    }

    /// <summary>The car is a wreck from now on.</summary>
    public void BeDestroy()
    {
        beDestroy = true;
        foreach (var wheel in Wheels())
        {
            wheel.BeDestroy();
        }
    }

    /// <summary>Keeps the car level in curves: the wheel that hangs lower pulls its side down, the other one lifts.</summary>
    public void AntiRollBar(AxleInfo axleInfo)
    {
        if (axleInfo is not { leftWheel.wheelCollider: { } left, rightWheel.wheelCollider: { } right })
        {
            return;
        }

        var force = (TravelOf(left) - TravelOf(right)) * antiRoll;
        Push(left, -force);
        Push(right, force);
    }

    /// <summary>Grows quickly at first and slowly in the end.</summary>
    public static float CurveFactor(float factor) => 1 - (1 - factor) * (1 - factor);

    protected override void FirstFrame()
    {
        CurrentMotorTorque = maxMotorTorque;
        _body = Object.Get<RigidBody>();
        _body.IfExists()?.CenterOfMass = centerOfMass;
    }

    protected override void EachStep()
    {
        if (_body.IfExists() is not { } body)
        {
            return;
        }

        CurrentSpeed = Vector3.Dot(body.Velocity, Object.Front);
        SpeedFactor = Math.Clamp(MathF.Abs(CurrentSpeed) / (reversing ? maxReversingSpeed : maxSpeed), 0, 1);
        curvedSpeedFactor = reversing ? 0 : CurveFactor(SpeedFactor);
        body.AddForce(new Vector3(0, 0, -downForce));
        Steer();
        foreach (var axle in axleInfos)
        {
            Move(axle.leftWheel, axle);
            Move(axle.rightWheel, axle);
        }
    }

    protected override void EachFrame()
    {
        if (!beDestroy)
        {
            CheckStuck();
            CheckRollover();
        }
    }

    private static float TravelOf(WheelCollider wheel) =>
        wheel.GetGround(out var hit) ? (-wheel.Object.ToLocal(hit.Point).Y - wheel.Radius) / wheel.SuspensionDistance : 1;

    private void Push(WheelCollider wheel, float force)
    {
        if (wheel.IsGrounded)
        {
            _body.IfExists()?.AddForce(wheel.Object.AxisY * force, wheel.Object.Position);
        }
    }

    private IEnumerable<Wheel> Wheels() =>
        axleInfos.SelectMany(static axle => new[] { axle.leftWheel, axle.rightWheel }).OfType<Wheel>().Where(static wheel => wheel.Exists());

    private void Steer()
    {
        // Once the limit is set below that of a standing car, speed narrows it.
        var narrowing = SteerLimitAtRest - maxSteerAngle;
        var limit = SteerLimitAtRest - Math.Clamp(CurrentSpeed * (float)(narrowing / SpeedOfNarrowestSteering), 0, Math.Max(narrowing, 0));
        limit = Numbers.Blend(limit, limit * maxSpeedSteerAngle, curvedSpeedFactor);
        var speed = Numbers.Blend(steeringResponseSpeed, steeringResponseSpeed * maxSpeedSteerResponse, curvedSpeedFactor);

        // The way back to the middle is faster.
        speed *= steerInput == 0 ? 2 : 1;
        speed *= steerInput >= 0 == CurrentSteerAngle >= 0 ? 1 : 4;
        var (goal, step) = (steerInput * limit, Clock.StepLength * speed);
        CurrentSteerAngle += Math.Clamp(goal - CurrentSteerAngle, -step, step);
    }

    private void Move(Wheel? wheel, AxleInfo axle)
    {
        if (!wheel.Exists() || !wheel.wheelCollider.Exists())
        {
            return;
        }

        var tyre = wheel.wheelCollider;
        if (axle.steering)
        {
            tyre.SteerAngle = CurrentSteerAngle;
        }

        if (axle.motor)
        {
            var brakes = beDestroy || isBraking;
            tyre.BrakeTorque = brakes ? BrakeTorque : 0;
            tyre.MotorTorque = brakes ? tyre.MotorTorque : motor;
        }

        wheel.UpdateWheel(isBraking, CurrentSpeed, CurrentSteerAngle);
    }

    private void CheckStuck()
    {
        if (autoBackUp)
        {
            return;
        }

        cantForwardTime = MathF.Abs(CurrentSpeed) < Standstill ? cantForwardTime + Clock.FrameTime : 0;
        if (cantForwardTime > SecondsUntilStuck)
        {
            (cantForwardTime, autoBackUp) = (0, true);
            After(SecondsOfBackingUp, StopAutoBackUp);
        }
    }

    private void StopAutoBackUp() => autoBackUp = false;

    private void CheckRollover()
    {
        if (!autoRollover)
        {
            rolloverTime = RolloverAngle > TiltOfRollover ? rolloverTime + Clock.FrameTime : 0;
            if (rolloverTime > SecondsUntilRighting)
            {
                (autoRollover, rolloverTime, rolloverForce) = (true, 0, 0);
            }

            return;
        }

        // Over the side that lies lower, ever harder.
        rolloverForce += Clock.FrameTime * downForce * 4;
        var isRightLower = -Object.AxisZ.Y <= 0;
        _body.IfExists()?.AddTorque(Object.Front * (isRightLower ? rolloverForce : -rolloverForce));
        autoRollover = RolloverAngle >= TiltOfRollover;
    }
}

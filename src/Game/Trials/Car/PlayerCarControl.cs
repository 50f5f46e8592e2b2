using Pimm.Engine.Input;

namespace Pimm.Game.Trials;

/// <summary>A and D steer a car that drives by itself; both together back it up.</summary>
public sealed class PlayerCarControl : Component
{
    private const float FullSpeed = 60, SpeedNearObstacles = 30;
    private const float ProbeRadius = 2, ProbeLength = 30;

    public SimpleCarController? simpleCarController;

    /// <summary>Looks ahead along its front.</summary>
    public SceneObject? checkFrontPoint;

    public int layer = Layers.Mask(Layers.Default, Layers.ColGround);

    private bool turnLeft;
    private bool turnRight;
    private float steerInput;

    public bool avoidTurnRight { get; private set; }

    public bool avoidTurnLeft { get; private set; }

    public bool isAvoidObstacles { get; private set; }

    /// <summary>Finds out on which side the way round an obstacle is shorter, and slows down for it.</summary>
    public void CheckFront()
    {
        (avoidTurnLeft, avoidTurnRight, isAvoidObstacles) = (false, false, false);
        if (!checkFrontPoint.Exists() || !simpleCarController.Exists())
        {
            return;
        }

        simpleCarController.maxSpeed = FullSpeed;
        var eye = checkFrontPoint.Position;
        if (!Object.Space.Cast(Solid.Sphere(eye, ProbeRadius), checkFrontPoint.Front, out var hit, ProbeLength, layer))
        {
            return;
        }

        var way = hit.Point - eye;
        var thrown = Vector3.Reflect(way, hit.Normal);
        avoidTurnRight = Vector3.Cross(way, thrown with { Y = 0 }).Y >= 0;
        (avoidTurnLeft, isAvoidObstacles) = (!avoidTurnRight, true);
        simpleCarController.maxSpeed = SpeedNearObstacles;
    }

    protected override void EachFrame()
    {
        turnLeft = Follow(Key.A, turnLeft);
        turnRight = Follow(Key.D, turnRight);
        var isBoth = turnLeft && turnRight;
        steerInput = isBoth ? steerInput : turnLeft ? -1 : turnRight ? 1 : 0;
        simpleCarController.IfExists()?.Drive(!isBoth, steerInput);
    }

    private static bool Follow(Key key, bool isDown) => !Keyboard.WasReleased(key) && (isDown || Keyboard.WasPressed(key));
}

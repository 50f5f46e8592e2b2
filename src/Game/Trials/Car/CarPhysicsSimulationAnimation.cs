namespace Pimm.Game.Trials;

/// <summary>The body of a car nods when it speeds up or brakes, and leans in curves.</summary>
public sealed class CarPhysicsSimulationAnimation : Component
{
    private const float Haste = 5;

    public SceneObject? carBodyModel;
    public float maxX = 5;
    public float minX = -5;
    public float maxZ = 10;
    public float minZ = -10;

    private SimpleCarController? _car;
    private float lastSpeed;
    private float _pitch;
    private float _roll;

    protected override void Created()
    {
        // Goes on while the component is switched off.
        Every(1, 1, () => Enabled = Sight.IsInPicture(Object.Position));
        _car = Object.Get<SimpleCarController>();
    }

    protected override void EachStep()
    {
        if (!_car.Exists() || !carBodyModel.Exists())
        {
            return;
        }

        var nod = Math.Clamp(2 * (_car.CurrentSpeed - lastSpeed) * maxX, minX, maxX);
        lastSpeed = _car.CurrentSpeed;
        _pitch = Numbers.Blend(_pitch, -nod, Clock.FrameTime * Haste);
        _roll = Numbers.Blend(_roll, Math.Clamp(2 * _car.CurrentSteerAngle * maxZ, minZ, maxZ), Clock.FrameTime * Haste);

        // The front is +x: the body nods about z and leans about x.
        carBodyModel.LocalAngles = new Vector3(_roll, 0, -_pitch);
    }
}

namespace Pimm.Game.Actors;

/// <summary>
/// Shakes the camera of the battle along the ground: out, through its place, out on the other side and back. It always comes
/// to rest where it stood, also when another shake takes over.
/// </summary>
public sealed class CameraShake : Component
{
    private static readonly Vector3 Way = new(1, 0, -1);

    private Vector3 _rest;
    private float _duration;
    private float _magnitude;
    private float _elapsed;
    private bool _isShaking;

    /// <summary>Shakes the camera of the battle, if there is one.</summary>
    /// <param name="magnitude">In units.</param>
    public static void StartShake(float duration, float magnitude) =>
        BattleStage.GetMainCamera()?.Object.Ensure<CameraShake>().DoStartShake(duration, magnitude);

    public static void StopShake() => BattleStage.GetMainCamera()?.Object.Get<CameraShake>()?.DoStopShake();

    public void DoStartShake(float duration, float magnitude)
    {
        DoStopShake();
        (_rest, _duration, _magnitude, _elapsed, _isShaking) = (Object.LocalPosition, duration, magnitude, 0, true);
    }

    public void DoStopShake()
    {
        if (_isShaking)
        {
            (_isShaking, Object.LocalPosition) = (false, _rest);
        }
    }

    protected override void EachFrame()
    {
        if (!_isShaking)
        {
            return;
        }

        _elapsed += Clock.FrameTime;
        if (_elapsed >= _duration)
        {
            DoStopShake();
        }
        else
        {
            Object.LocalPosition = _rest + Way * (MathF.Sin(_elapsed / _duration * MathF.Tau) * _magnitude);
        }
    }
}

namespace Pimm.Game.Effects;

/// <summary>Drifts ahead for two seconds, however slow the game runs, and is gone.</summary>
public sealed class Bullet : Component
{
    private const float Speed = 0.8f;
    private const double Seconds = 2;

    private double startTime;

    protected override void FirstFrame() => startTime = Clock.RealNow;

    protected override void EachFrame()
    {
        if (Clock.RealNow - startTime >= Seconds)
        {
            Object.Destroy();
        }
        else
        {
            Object.Position += Object.AxisZ * (Speed * Clock.FrameTime);
        }
    }
}

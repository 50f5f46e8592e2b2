namespace Pimm.Game.Effects;

/// <summary>Flies straight to a place and waits there.</summary>
public static class StraightFlight
{
    /// <param name="tilt">How far it is turned about its way, to the side to which it flies; null leaves it as it is.</param>
    public static void Begin(SceneObject flying, Vector3 to, float seconds, float? tilt)
    {
        if (tilt is { } degrees)
        {
            flying.AxisX = to - flying.Position;
            flying.Turn(new Vector3(flying.AxisX.Z > 0 ? degrees : -degrees, 0, 0));
        }

        var tween = flying.Ensure<TweenPosition>();
        (tween.From, tween.To, tween.World, tween.GameTime, tween.Duration) = (flying.Position, to, true, true, seconds);
        tween.Restart();
    }
}

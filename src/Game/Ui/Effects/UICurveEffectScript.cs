using Pimm.Core;

namespace Pimm.Game.Ui;

/// <summary>Has something fly in a curve from one place of a screen to another: a star that is won flies to its counter.</summary>
public sealed class UICurveEffectScript : ZqSingleton<UICurveEffectScript>
{
    // In units of the world, where the whole screen is 2 high.
    private const float Speed = 3;
    private const float Height = 1;

    public Template? mEffectPrefab;

    private Action<object?>? mFinishEvent;

    /// <param name="finish">Called with the value when it lands. Flights that are still under way call it too, in place of their own.</param>
    public void PlayAnimation(object? value, Vector3 start, Vector3 end, Action<object?>? finish)
    {
        mFinishEvent = finish;
        if (mEffectPrefab?.Create(Object) is { } flying)
        {
            flying.LocalScale = Vector3.One;
            flying.Active = true;
            flying.JumpTo(start);
            Run(Fly(flying, value, start, end));
        }
    }

    private IEnumerator<Wait> Fly(SceneObject flying, object? value, Vector3 start, Vector3 end)
    {
        var top = ((start + end) / 2) + new Vector3(0, Height, 0);
        var seconds = Vector3.Distance(start, end) / Speed;
        var passed = 0f;
        do
        {
            if (flying.Exists())
            {
                var t = seconds > 0 ? passed / seconds : 0;
                var (before, after) = (Vector3.Lerp(start, top, t), Vector3.Lerp(top, end, t));
                flying.Position = Vector3.Lerp(before, after, t);
                flying.AxisX = after - before;
            }

            yield return Wait.Frame;
            passed += Clock.FrameTime;
        }
        while (passed < seconds);

        flying.Destroy();
        mFinishEvent?.Invoke(value);
    }
}

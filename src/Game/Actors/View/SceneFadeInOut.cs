using Pimm.Engine.Ui;

namespace Pimm.Game.Actors;

/// <summary>A cover over the whole picture, which clears when a scene begins and darkens when it ends.</summary>
public sealed class SceneFadeInOut : Component
{
    private const float Clear = 0.2f, Dark = 0.8f;

    private static readonly Static<SceneFadeInOut?> Last = new(() => null);

    private bool sceneStarting = true;
    private bool sceneEnding;
    private Action? m_sceneStartedCallBack;
    private Action? m_sceneEndedCallBack;

    /// <summary>The cover of the scene that was loaded last; null without one.</summary>
    public static SceneFadeInOut? s_Inst => Last.Value.IfExists();

    public float fadeSpeed { get; set; } = 5;

    /// <summary>Clears the picture.</summary>
    public void StartFadeIn(Action? callback) => Begin(Dark, isStart: true, callback);

    /// <summary>Darkens the picture, which stays dark.</summary>
    public void StartFadeOut(Action? callback) => Begin(0, isStart: false, callback);

    protected override void Created() => Last.Value = this;

    protected override void EachFrame()
    {
        if (Object.Get<Widget>() is not { } cover || !(sceneStarting || sceneEnding))
        {
            return;
        }

        cover.Alpha = float.Lerp(cover.Alpha, sceneStarting ? 0 : 1, Math.Min(fadeSpeed * Clock.StepLength, 1));
        if (sceneStarting && cover.Alpha < Clear)
        {
            (sceneStarting, cover.Alpha) = (false, 0);
            Tell(ref m_sceneStartedCallBack);
        }
        else if (sceneEnding && cover.Alpha > Dark)
        {
            (sceneEnding, cover.Alpha) = (false, 1);
            Tell(ref m_sceneEndedCallBack);
        }
    }

    private static void Tell(ref Action? callback)
    {
        var told = callback;
        callback = null;
        told?.Invoke();
    }

    private void Begin(float alpha, bool isStart, Action? callback)
    {
        (sceneStarting, sceneEnding) = (isStart, !isStart);
        (m_sceneStartedCallBack, m_sceneEndedCallBack) = (isStart ? callback : null, isStart ? null : callback);
        Object.Get<Widget>()?.Alpha = alpha;
    }
}

namespace Pimm.Game.Effects;

/// <summary>A buff that is shown on a tank.</summary>
public sealed class BuffEffectCtx
{
    public int iHandleID { get; init; }

    public int iBuffID { get; init; }

    /// <summary>Milliseconds.</summary>
    public int iBuffLeftTime { get; init; }

    /// <summary>The tank.</summary>
    public SceneObject? mainObj { get; init; }

    /// <summary>What shows it as long as it lasts.</summary>
    public SceneObject? effectObj { get; set; }
}

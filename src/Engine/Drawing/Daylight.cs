namespace Pimm.Engine.Drawing;

/// <summary>The light of a scene. Without one, a clear afternoon with the sun at the upper right.</summary>
public sealed class Daylight : Component
{
    /// <summary>Towards the sun. It stands behind the scene, so that shadows fall to where they are seen.</summary>
    public Vector3 Sun { get; set; } = new(0.60f, 1, 0.26f);

    public Color SunColor { get; set; } = new(1, 0.92f, 0.78f);

    /// <summary>The light on what faces upwards, also in the shadow.</summary>
    public Color SkyColor { get; set; } = new(0.56f, 0.66f, 0.88f);

    /// <summary>The light on what faces downwards.</summary>
    public Color GroundColor { get; set; } = new(0.46f, 0.40f, 0.36f);

    public Color HazeColor { get; set; } = new(0.80f, 0.90f, 1);

    /// <summary>From 0 to 1, how much haze lies over the farthest things.</summary>
    public float Haze { get; set; } = 0.12f;

    /// <summary>The height above the middle of the picture, in parts of the visible height, at which the haze begins.</summary>
    public float HazeFrom { get; set; }

    protected internal override void SwitchedOn() => Stage.Lights.Add(this);

    protected internal override void SwitchedOff() => Stage.Lights.Remove(this);
}

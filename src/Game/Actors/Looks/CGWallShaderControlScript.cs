using Pimm.Engine.Drawing;

namespace Pimm.Game.Actors;

/// <summary>Runs a value of all materials of a model along a curve: the flash of a hit, the fading of a wreck.</summary>
public sealed class CGWallShaderControlScript : Component
{
    private static readonly Keys<float> Away = new((0, 1f), (3, 0f));
    private static readonly Keys<float> Flash = new((0, 0f), (0.5f, 0.5f), (1, 0f));

    private readonly List<Renderer> _parts = [];
    private Keys<float>? mControlCurve;
    private float fTime;

    public string mControlPropertyName { get; set; } = "_DissolveThreshold";

    /// <summary>Curve time in a second.</summary>
    public float mSpeed { get; set; } = 1;

    /// <summary>It hasn't come to its end yet.</summary>
    public bool IsRunning => Enabled && mControlCurve is { } curve && fTime < curve.Length;

    /// <summary>Begins anew, with the curve that belongs to the value.</summary>
    /// <param name="flash">The colour of a flash.</param>
    public void StartControl(string strPropertyName, float fSpeed, Color? flash = null)
    {
        (mControlPropertyName, mSpeed, fTime) = (strPropertyName, fSpeed, 0);
        mControlCurve = strPropertyName switch
        {
            "_Alpha" => Away,
            "_FillPhase" => Flash,
            _ => mControlCurve ?? Away,
        };
        _parts.Clear();
        _parts.AddRange(Object.GetAllBelow<Renderer>(hidden: true));
        if (flash is { } color)
        {
            _parts.ForEach(part => part.Material.Flash = color.WithAlpha(0));
        }

        Enabled = true;
    }

    protected override void EachStep()
    {
        if (mControlCurve is not { } curve)
        {
            return;
        }

        fTime += Clock.StepLength * mSpeed;
        var value = curve.At(fTime);
        foreach (var part in _parts)
        {
            if (part.Exists())
            {
                part.Material.SetNumber(mControlPropertyName, value);
            }
        }

        Enabled = fTime < curve.Length;
    }
}

using System.Globalization;
using Pimm.Engine.Ui;

namespace Pimm.Game.Core;

/// <summary>Shows in a label how many frames and physics steps there were in a second.</summary>
[Needs(typeof(Label))]
public sealed class ZqFPSCounter : Component
{
    public float updateInterval = 0.5f;

    private double _since;
    private int frames;
    private int fixedUpdateTime;

    protected override void FirstFrame() => (_since, frames, fixedUpdateTime) = (Clock.RealNow, 0, 0);

    protected override void EachStep() => fixedUpdateTime++;

    protected override void EachFrame()
    {
        frames++;
        var seconds = Clock.RealNow - _since;
        if (seconds < updateInterval)
        {
            return;
        }

        var (rate, steps) = ((int)Math.Round(frames / seconds), (int)Math.Round(fixedUpdateTime / seconds));
        var label = Object.Get<Label>()!;
        label.Text = string.Create(CultureInfo.InvariantCulture, $"{rate}/{steps}");
        label.Color = rate switch
        {
            < 10 => Color.FromBytes(255, 0, 0),
            < 30 => Color.FromBytes(255, 235, 4),
            _ => Color.FromBytes(0, 255, 0),
        };
        FirstFrame();
    }
}

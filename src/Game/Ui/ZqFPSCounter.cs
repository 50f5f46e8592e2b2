using System.Globalization;
using Pimm.Engine.Ui;

namespace Pimm.Game.Ui;

/// <summary>Shows in a label how many pictures and physics steps there were in a second.</summary>
[Needs(typeof(Label))]
public sealed class ZqFPSCounter : Component
{
    public float updateInterval = 0.5f;

    private int fixedUpdateTime;

    protected override void SwitchedOn() => Run(Count());

    protected override void EachStep() => fixedUpdateTime++;

    private IEnumerator<Wait> Count()
    {
        while (true)
        {
            var (since, frames) = (Clock.RealNow, 0);
            fixedUpdateTime = 0;
            while (Clock.RealNow - since < updateInterval)
            {
                yield return Wait.Drawn;
                frames++;
            }

            var seconds = Clock.RealNow - since;
            Show((int)Math.Round(frames / seconds), (int)Math.Round(fixedUpdateTime / seconds));
        }
    }

    private void Show(int rate, int steps)
    {
        var label = Object.Get<Label>()!;
        label.Text = string.Create(CultureInfo.InvariantCulture, $"{rate}/{steps}");
        label.Color = rate switch
        {
            < 10 => Color.FromBytes(255, 0, 0),
            < 30 => Color.FromBytes(255, 235, 4),
            _ => Color.FromBytes(0, 255, 0),
        };
    }
}

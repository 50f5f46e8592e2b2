using Pimm.Engine.Ui;

namespace Pimm.Game.Ui;

/// <summary>On a label: shows one text after another, for as long as it is there.</summary>
public sealed class DraskGuideDesTipsScript : Component
{
    private const float Seconds = 5;

    private IReadOnlyList<string> mStrDescs = [];
    private int iDescIndex;

    public void SetDisplay(IReadOnlyList<string> descs)
    {
        (mStrDescs, iDescIndex) = (descs, 0);
        Cancel(ChangeDes);
        Every(0, Seconds, ChangeDes, realTime: true);
    }

    private void ChangeDes()
    {
        if (mStrDescs.Count > 0 && Object.Has<Label>(out var label))
        {
            label.Text = mStrDescs[iDescIndex++ % mStrDescs.Count];
            var pop = Object.Ensure<TweenScale>();
            (pop.From, pop.To, pop.Duration, pop.Easing) = (new Vector3(0.9f), Vector3.One, 0.25f, Easing.Overshoot);
            pop.Restart();
        }
    }
}

using Pimm.Engine.Ui;
using Pimm.Game.Audio;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Hall;

public sealed partial class MainTapScript
{
    /// <summary>Lets the bar of a chest go with the number of medals that is being counted up, and tells in the end that it is ready.</summary>
    /// <param name="iMedalCount">What the number counts up to.</param>
    /// <param name="waitTime">Seconds before it begins.</param>
    /// <param name="isBoxThere">While a place rests, no medals make its chest ready.</param>
    public static IEnumerator<Wait> BoxItemProgressAnimation(
        int iMedalCount, int iMedalToOpen, ProgressBar? iBoxItemProgres, DraskNumAnimationScript? iWinpointNum, float waitTime, bool isBoxThere = true)
    {
        yield return Wait.Seconds(waitTime);
        var startcount = Read();
        while (startcount < iMedalCount)
        {
            startcount = Read();
            iBoxItemProgres.IfExists()?.Value = (float)Math.Clamp(startcount / iMedalToOpen, 0, 1);
            yield return Wait.Frame;
        }

        if (isBoxThere && iMedalCount >= iMedalToOpen)
        {
            ZqAudioSgl.GetInstance().PlayUISoundEffect(enSound.KEY_BOX_READY);
        }

        double Read() => iWinpointNum.IfExists()?.Shown ?? iMedalCount;
    }
}

using Pimm.Engine.Ui;
using Pimm.Game.Audio;

namespace Pimm.Game.Hud;

/// <summary>One step of the lesson: what to do, said aloud too, and a hand that shows where.</summary>
public sealed class UIBattleGuideItem : Component
{
    /// <summary>The greeting waits for a tap. Steps up to the last early one want the player to drive and shoot, not to tap.</summary>
    private const int Greeting = -2, LastEarlyStep = 6;

    public Label? mLabel;

    /// <summary>Moves the hand.</summary>
    public Motion? mAnimator;

    /// <summary>The hand.</summary>
    public SceneObject? mPoint;

    /// <summary>Says that a tap leads on.</summary>
    public SceneObject? mStartStepClickTips;

    public int iGuideStep;

    /// <summary>Heard each time that the hand begins anew.</summary>
    public int mPlaySound = 38;

    private bool bIsLoop;

    /// <summary>The player has heard it all and may tap it away.</summary>
    [NotAValue]
    public bool bIsClick { get; private set; }

    /// <param name="msg">Null leaves the words of the template.</param>
    public void SetDisplay(string? msg)
    {
        if (msg is not null)
        {
            mLabel.IfExists()?.Text = msg;
        }

        var (voice, finger) = iGuideStep switch
        {
            1 => (3, "FingerCircle2"),
            2 => (4, ""),
            3 => (5, "FingerCircle2"),
            4 => (6, ""),
            5 => (7, "FingerCircle4"),
            6 => (8, ""),
            7 => (9, ""),
            11 => (12, ""),
            14 => (5, "FingerCircle3"),
            _ => (0, ""),
        };
        bIsLoop = voice > 0 || iGuideStep is 8 or 9 or 10;
        bIsClick = !bIsLoop;
        if (SoundManager.GetInstance().GetGuideSoundItem(voice) is { } sound)
        {
            ZqAudioSgl.GetInstance().PlayVoice((enSound)sound.mAudioID);
            After(sound.mAudioTime, PlayAudioFinish, realTime: true);
        }

        if (finger.Length > 0)
        {
            mAnimator.IfExists()?.Play(finger);
        }
    }

    public void SetPoint(bool bShow) => mPoint.IfExists()?.Active = bShow;

    /// <summary>The voice has said everything.</summary>
    public void PlayAudioFinish()
    {
        mStartStepClickTips.IfExists()?.Active = iGuideStep == Greeting;
        bIsClick |= iGuideStep is < 0 or > LastEarlyStep;
    }

    public void PlayAudioLoop()
    {
        if (bIsLoop)
        {
            ZqAudioSgl.GetInstance().PlayVoice((enSound)mPlaySound);
        }
    }

    /// <summary>The hand has shown it often enough.</summary>
    public void OnFingerAnimationEnd() => SetPoint(false);

    public void OnClick()
    {
        if (bIsClick)
        {
            Object.Active = false;
        }
    }

    protected override void SwitchedOff() => Cancel(PlayAudioFinish);
}

using Pimm.Engine.Ui;
using Pimm.Game.Audio;
using Pimm.Game.Languages;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Rankings;

/// <summary>Shows how a battle of teams goes: one animation, which calls the steps, with a line and a voice for each.</summary>
public sealed class UITeamGuideScript : Component
{
    private const int MostPoints = 90;

    private const float fTime = 0.085f;

    /// <summary>By step: its text and its voice. The third one is only said.</summary>
    private static readonly (int Text, int Voice)[] Steps = [(1365, 15), (1366, 16), (1366, 17), (93024, 18), (1369, 19), (1370, 20)];

    public Label? mLabelLeftScore;
    public Label? mLabelRightScore;
    public Label? mLabelDetail;
    public SceneObject? mScoreObj;
    public Motion? mAnimator;

    private int _score;

    public void SetDisplay()
    {
        Cancel(SetScore);
        DoStep(0);
        mAnimator.IfExists()?.Play("animation");
    }

    public void OnStep1CallBack() => DoStep(1);

    public void OnStep2CallBack() => DoStep(3);

    /// <summary>The team with the posts begins to earn points.</summary>
    public void OnStep3CallBack() => Every(0, fTime, SetScore, realTime: true);

    public void OnStep4CallBack() => DoStep(4);

    public void OnStep5CallBack() => DoStep(5);

    public void OnStepFinishCallBack()
    {
        UITeamGuideSgl.Hidden();
        ZqAudioSgl.GetInstance().StopPlayVoice();
    }

    /// <summary>Who has seen enough needn't wait for the end.</summary>
    public void OnCloseEvent() => OnStepFinishCallBack();

    private void DoStep(int iStep)
    {
        var (text, voice) = Steps[iStep];
        mScoreObj.IfExists()?.Active = iStep > 0;
        mLabelDetail.IfExists()?.Text = LocManager.GetInstance().GetText(text);
        if (iStep is 0 or 5)
        {
            Show(iStep == 0 ? 0 : MostPoints);
        }

        if (SoundManager.GetInstance().GetGuideSoundItem(voice) is { } sound)
        {
            ZqAudioSgl.GetInstance().PlayVoice((enSound)sound.mAudioID);
        }
    }

    private void SetScore() => Show(Math.Min(_score + 1, MostPoints));

    private void Show(int score)
    {
        _score = score;
        mLabelLeftScore.IfExists()?.Text = "0";
        mLabelRightScore.IfExists()?.Text = $"{score}";
    }
}

[Screen("UI/TeamGuide")]
public sealed class UITeamGuideSgl : OpenerSgl<UITeamGuideSgl, UITeamGuideScript>
{
    public void Open() => Show()?.SetDisplay();
}

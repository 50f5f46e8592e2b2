using Pimm.Core.Net;
using Pimm.Game.Audio;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Lessons;

/// <summary>Greets a new player, and asks whether the guide is wanted.</summary>
public sealed class UILoginGuide : Component
{
    private const int Introduction = 0, LastWords = 7;
    private const int VoiceOfIntroduction = 11, VoiceOfLastWords = 6;

    /// <summary>A page for each step.</summary>
    public List<SceneObject> mGameGuideObjs = [];

    /// <summary>Closes the first page, once the voice has ended.</summary>
    public SceneObject? mStartStepClose;

    private bool isClick;
    private int mIstep;

    public void SetDisplay(int iStep)
    {
        mIstep = iStep;
        DoStep(iStep);
        isClick = iStep is not (Introduction or LastWords);
        var voice = iStep == Introduction ? VoiceOfIntroduction : VoiceOfLastWords;
        if (!isClick && SoundManager.GetInstance().GetGuideSoundItem(voice) is { } sound)
        {
            ZqAudioSgl.GetInstance().PlayVoice((enSound)sound.mAudioID);
            Cancel(PlayAudioFinish);
            After(sound.mAudioTime, PlayAudioFinish);
            mStartStepClose.IfExists()?.Active = false;
        }
    }

    public void DoStep(int iStep)
    {
        for (var i = 0; i < mGameGuideObjs.Count; i++)
        {
            mGameGuideObjs[i].IfExists()?.Active = i == iStep;
        }
    }

    public void PlayAudioFinish()
    {
        if (mIstep == Introduction)
        {
            mStartStepClose.IfExists()?.Active = true;
            isClick = true;
        }
    }

    public void OnStartGuideClick()
    {
        if (isClick)
        {
            DoStep(1);
        }
    }

    /// <summary>Who knows the game goes straight home.</summary>
    public void OnLeftBtnClick()
    {
        Answer(isSkipped: true);
        UILoginGuideSgl.Hidden();
    }

    public void OnRightBtnClick() => Answer(isSkipped: false);

    public void OnCoustomFightClick()
    {
        var game = GameManager.GetInstance();
        if (!game.GetGuideOpen(enGuideOpen.enGuideOpen_Type_CoustomFight))
        {
            game.SetGuideOpen(enGuideOpen.enGuideOpen_Type_CoustomFight);
        }
    }

    public void OnStartFightClick()
    {
    }

    private static void Answer(bool isSkipped)
    {
        ZqAudioSgl.GetInstance().StopPlayVoice();
        PBNetworkWrapper.SendData(new CSMessage { iCmd = GAMECMD.CMD_REQ_IF_SKIP_GUID, csReqIfSkip = new() { bSkipGuid = isSkipped } }, false);
    }
}

/// <summary>Lies over everything, without a place on the stack.</summary>
[Screen("LoginGuide")]
public sealed class UILoginGuideSgl : OpenerSgl<UILoginGuideSgl, UILoginGuide>
{
    public void Open(int iStep) => Show()?.SetDisplay(iStep);
}

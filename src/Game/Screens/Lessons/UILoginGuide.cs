using Pimm.Core.Net;
using Pimm.Game.Audio;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Lessons;

/// <summary>Pages for a new player: a greeting, the question whether he wants to be shown around, and what there is to do.</summary>
public sealed class UILoginGuide : Component
{
    private const int Greeting = 0, Question = 1, OwnBattle = 7;

    /// <summary>One page for each step.</summary>
    public List<SceneObject> mGameGuideObjs = [];

    /// <summary>Leads on from the greeting, once that has been said.</summary>
    public SceneObject? mStartStepClose;

    private bool isClick;
    private int mIstep;

    public void SetDisplay(int iStep)
    {
        mIstep = iStep;
        DoStep(iStep);
        Cancel(PlayAudioFinish);
        isClick = true;
        if (iStep is Greeting or OwnBattle
            && SoundManager.GetInstance().GetGuideSoundItem(iStep == Greeting ? 11 : 6) is { } sound)
        {
            isClick = false;
            ZqAudioSgl.GetInstance().PlayVoice((enSound)sound.mAudioID);
            After(sound.mAudioTime, PlayAudioFinish, realTime: true);
        }

        mStartStepClose.IfExists()?.Active = isClick;
    }

    public void DoStep(int iStep)
    {
        foreach (var (step, page) in mGameGuideObjs.Index())
        {
            page.Active = step == iStep;
        }
    }

    public void PlayAudioFinish()
    {
        if (mIstep == Greeting)
        {
            isClick = true;
            mStartStepClose.IfExists()?.Active = true;
        }
    }

    public void OnStartGuideClick()
    {
        if (isClick)
        {
            DoStep(Question);
        }
    }

    /// <summary>The player knows the game.</summary>
    public void OnLeftBtnClick()
    {
        Answer(isSkipped: true);
        Close();
    }

    /// <summary>The player wants to be shown around. A server may begin a battle for him now; until then he reads on.</summary>
    public void OnRightBtnClick()
    {
        ZqAudioSgl.GetInstance().StopPlayVoice();
        Answer(isSkipped: false);
        SetDisplay(UILoginGuideSgl.FirstSteps);
    }

    public void OnNextClick() => SetDisplay(mIstep + 1);

    /// <summary>The player has read of battles of his own, so nothing else need call him to it.</summary>
    public void OnCoustomFightClick()
    {
        if (!GameManager.GetInstance().GetGuideOpen(enGuideOpen.enGuideOpen_Type_CoustomFight))
        {
            GameManager.GetInstance().SetGuideOpen(enGuideOpen.enGuideOpen_Type_CoustomFight);
        }

        Close();
    }

    /// <summary>The player has read enough.</summary>
    public void OnStartFightClick() => Close();

    private static void Answer(bool isSkipped) => PBNetworkWrapper.SendData(
        new CSMessage { iCmd = GAMECMD.CMD_REQ_IF_SKIP_GUID, csReqIfSkip = new() { bSkipGuid = isSkipped } }, false);

    private static void Close()
    {
        ZqAudioSgl.GetInstance().StopPlayVoice();
        UILoginGuideSgl.Hidden();
    }
}

[Screen("LoginGuide", goesWithScreens: true)]
public sealed class UILoginGuideSgl : OpenerSgl<UILoginGuideSgl, UILoginGuide>
{
    /// <summary>What there is to do, for whoever needs neither greeting nor question.</summary>
    public const int FirstSteps = 2;

    /// <param name="iStep">The page; 0 for the greeting.</param>
    public void Open(int iStep) => Show()?.SetDisplay(iStep);
}

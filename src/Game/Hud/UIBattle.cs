using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Game.Audio;
using Pimm.Game.Actors;
using Pimm.Game.Battle;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>The player's controls in a battle. What its end looks like is in UIBattle.Result.cs.</summary>
public sealed partial class UIBattle : ZqSingleton<UIBattle>, IBattleScreen
{
    private const int TooEarly = 2362;
    private const float PlateScale = 0.7f;
    private const int Leave = 425, LeaveQuestion = 426, Stay = 368, Go = 369;

    /// <summary>Offers to get a lost connection back.</summary>
    public SceneObject? mReLoginObj;

    /// <summary>Gives a level up.</summary>
    public SceneObject? mExitPvEBtnObj;

    /// <summary>The plate over a tank, and where all plates stand.</summary>
    public Template? mHeadName;
    public SceneObject? mRoot;

    /// <summary>Goes with the end of the battle.</summary>
    public SceneObject? mTopRightPanel;

    /// <summary>The guide keeps the player in its battles.</summary>
    [NotAValue]
    public bool mIsAllowFinish { get; set; } = true;

    /// <summary>The player has given up.</summary>
    [NotAValue]
    public bool isForcedefeat { get; private set; }

    /// <summary>The server has forgotten the battle. From here only the next login leads on, to the hall.</summary>
    public void OpenReLogin()
    {
        GameManager.GetInstance().mGameOver = true;
        CurrentGame.Now.m_bClientGame = false;
        (bIsFinish, m_bResultSglOpened) = (true, true);
        WayHome.Expect();
        mReLoginObj.IfExists()?.Active = true;
    }

    /// <summary>Screens that fill the window hide the controls below them.</summary>
    public void SetmBattleRoot(bool isShow)
    {
        if (Object.Child("Panel") is { } still && Object.Child("Panel_Dy") is { } moving)
        {
            (still.Active, moving.Active) = (isShow, isShow);
        }
    }

    public void OnExitPVEBattleClick()
    {
        if (bIsFinish)
        {
            return;
        }

        if (!mIsAllowFinish)
        {
            Feedback.Warn(TooEarly);
            return;
        }

        UIMessageBoxSgl.GetInstance().Open(
            new MessageBoxData
            {
                mMessageBoxType = enMessageBoxType.enType_YES_NO,
                mTitle = Text(Leave),
                mContent = Text(LeaveQuestion),
                mLeftBtnDes = Text(Stay),
                mRightBtnDes = Text(Go),
            },
            HanldFinishGame);
    }

    public void HanldFinishGame(enClickType answer)
    {
        UIMessageBoxSgl.PopHidden();
        if (answer == enClickType.enType_YES && !bIsFinish)
        {
            isForcedefeat = true;
            PBNetworkWrapper.SendData(new CSMessage { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = new() { bForcedefeat = true } }, false);
            AwaitResult();
        }
    }

    public INamePlate? CreateHeadName(string strName, RoomSide iSide, TankActor tankActor)
    {
        if (tankActor.mNPCType == (int)enNPCType.emNPCTypeGas || mHeadName is null)
        {
            return null;
        }

        var plate = mHeadName.Create(mRoot);
        (plate.Active, plate.LocalScale) = (false, new Vector3(PlateScale));
        if (plate.Has<UIName>(out var name))
        {
            name.SetHandleID(tankActor.GetHandle());
            name.SetSide(iSide);
            name.SetDisplay(tankActor, bLocal: false);
        }

        return plate.Get<INamePlate>();
    }

    public void StartTime(int iTime, bool bOverTimeGame)
    {
    }

    public void SetSuperSkillMaskState(bool isShowMask)
    {
    }

    public void DoBattleGuideStep(int iStep)
    {
    }

    protected override void Created()
    {
        BattleStage.Screen = this;
        UIRootCacheManager.GetInstance().BottomShown.Add(SetmBattleRoot, this);
        this.Listen(OnRecvPackage);
    }

    protected override void FirstFrame()
    {
        CurrentGame.Now.mIsFight = true;
        GameManager.GetInstance().mGameOver = false;
        mExitPvEBtnObj.IfExists()?.Active = CurrentGame.Now.mPVEFight;
        if (Cells.Ints(SceneFactory.GetInstance().GetSceneItem(CurrentGame.Now.mMapID)?.mBGMID ?? "") is { Length: > 0 } pieces)
        {
            ZqAudioSgl.GetInstance().PlayBGM((enSound)pieces[Chance.Range(0, pieces.Length)], loop: true);
        }
    }

    private static string Text(int id) => LocManager.GetInstance().GetText(id) ?? "";

    private void OnRecvPackage(SCMessage msg)
    {
        switch (msg.iCmd)
        {
            case GAMECMD.CMD_TEAMGAME_COUNTDOWN when msg.scTeamGameCountDown is { } countdown:
                GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_FIGHT_COUNTDOWN, new EventArgs_Fight_Countdown(countdown));
                break;

            case GAMECMD.CMD_FINISH_GAME when msg.scFinishGame is { } finish:
                OnFinish(finish);
                break;

            case GAMECMD.CMD_GAME_FINISH when msg.scGameResult is { result: not null } finish:
                OnResult(finish);
                break;
        }
    }
}

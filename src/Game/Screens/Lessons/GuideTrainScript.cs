using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Lessons;

/// <summary>Invites a new commander to a first battle. It steps back while the player chooses a name.</summary>
public sealed class GuideTrainScript : Component
{
    /// <summary>The room in which a player fights alone.</summary>
    private const RoomType Training = (RoomType)1;

    public Motion? mAnimator;
    public SceneObject? mTopTra;
    public SceneObject? mContentTra;
    public SceneObject? mBottomTra;

    public void OnCloseClick() => GuideTrainSgl.PopHidden();

    public void OnSkipClick() => GuideTrainSgl.PopHidden();

    /// <summary>Begins the guide's battle in a room that was made for it.</summary>
    public void HandleCreateRoomEvent(int iEventID, object? args)
    {
        if (args is CMD_CREATE_ROOM_SC { iResult: 0, iRoomType: Training })
        {
            PBNetworkWrapper.SendData(new CSMessage { iCmd = GAMECMD.CMD_ROOM_START, startRoom = new() { bGuideBattle = true } }, false);
        }
    }

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_GLOBAL_REFRESH_HOMEUI, (_, _) => Play());
        this.Listen(GlobalEventDef.EVENT_SET_NAME_UI_OPEN, (_, _) => StepBack());
    }

    protected override void FirstFrame() => Play();

    private void Play()
    {
        if (Object.IsShown)
        {
            mAnimator.IfExists()?.Play("Train");
        }
    }

    private void StepBack()
    {
        mAnimator.IfExists()?.Stop();
        foreach (var part in new[] { mTopTra, mContentTra, mBottomTra })
        {
            part.IfExists()?.LocalScale = Vector3.Zero;
        }
    }
}

[Screen("CommanderTrain", enFuncName.enFuncName_GuideTrain, hidesBottom: true)]
public sealed class GuideTrainSgl : ScreenSgl<GuideTrainSgl, GuideTrainScript>
{
    public void Open() => Show();
}

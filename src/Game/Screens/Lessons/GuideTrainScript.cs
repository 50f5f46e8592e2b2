using Pimm.Core.Events;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Lessons;

/// <summary>Invites a new commander to a first battle with cards. It steps back while the player chooses a name.</summary>
public sealed class GuideTrainScript : Component
{
    public Motion? mAnimator;
    public SceneObject? mTopTra;
    public SceneObject? mContentTra;
    public SceneObject? mBottomTra;

    private Action? _later;

    /// <param name="later">Where the player wanted to go.</param>
    public void Open(Action? later) => _later = later;

    /// <summary>The player stays where he was.</summary>
    public void OnCloseClick() => GuideTrainSgl.PopHidden();

    public void OnSkipClick()
    {
        GuideTrainSgl.PopHidden();
        _later?.Invoke();
    }

    public void OnTrainClick()
    {
        GuideTrainSgl.PopHidden();
        CardLesson.Begin(hasWords: true);
    }

    /// <summary>For servers that open a room for the lesson: it begins there.</summary>
    public void HandleCreateRoomEvent(CMD_CREATE_ROOM_SC room)
    {
        if (room is { iResult: 0, iRoomType: RoomType.RoomType_PlayerRoom })
        {
            CardLesson.Begin(hasWords: true);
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
    /// <inheritdoc cref="GuideTrainScript.Open"/>
    public void Open(Action? later = null) => Show()?.Open(later);
}

using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Game.Audio;
using Pimm.Game.Languages;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>One side of a team battle has gathered enough, and the others have a few seconds left to get ahead of it.</summary>
public sealed class LastSeconds : Component
{
    private const int Announcement = 94150;
    private const int Loud = 5;

    public Label? mText;

    private int _left;
    private RoomSide _side;

    public void SetDisplay(CMD_NOTIFY_GAMESTATE_SC state)
    {
        Cancel(Count);
        Object.Active = state.bEnterOrLeave;
        if (state.bEnterOrLeave)
        {
            (_left, _side) = (state.iSecondsGameOver, state.iRoomSide);
            ZqAudioSgl.GetInstance().PlayUISoundEffect(enSound.KEY_BATTLE_BEGIN);
            Every(0, 1, Count);
        }
    }

    private void Count()
    {
        var texts = LocManager.GetInstance();

        // For everybody the own side is the blue one.
        var isOwn = TankActorManager.GetLocalPlayer()?.GetRoomSide() == _side;
        var team = texts.GetText(isOwn ? enLanguage.KEY_A_TEAM : enLanguage.KEY_B_TEAM);
        mText.IfExists()?.Text = texts.Format(Announcement, team ?? "", _left);
        if (_left <= Loud)
        {
            ZqAudioSgl.GetInstance().PlayUISoundEffect(enSound.KEY_BATTLE_COUNTDOWN);
        }

        if (_left-- <= 0)
        {
            Cancel(Count);
        }
    }
}

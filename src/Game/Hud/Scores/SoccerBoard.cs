using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Game.Audio;
using Pimm.Game.Languages;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>How a game of football stands. Both sides have the half that is theirs on the field, too.</summary>
public sealed class SoccerBoard : Component
{
    private const int OwnGoal = 94252, TheirGoal = 94253, GoalOfWatched = 97602;

    /// <summary>As long as the game pauses.</summary>
    private const float CheerSeconds = 2.5f;

    public DraskSoccerScoreScript? mScore;

    /// <summary>Says who has just scored.</summary>
    public SceneObject? mCheerObj;
    public Label? mCheer;

    protected override void Created() => this.Listen(OnRecvPackage);

    private void OnRecvPackage(SCMessage msg)
    {
        if (msg.scUpdateTeamScore is { } score)
        {
            // Whoever comes back into a game has missed goals.
            mScore.IfExists()?.SetBlueScore(score.iBlueScore, isGoal: false);
            mScore.IfExists()?.SetRedScore(score.iRedScore, isGoal: false);
        }
        else if (msg.scEnterSoccer is { } goal)
        {
            Cheer(goal);
        }
    }

    private void Cheer(CMD_ENTER_SOCCER_SC goal)
    {
        if (goal.iSide == RoomSide.enRoomSide_Blue)
        {
            mScore.IfExists()?.SetBlueScore(goal.iTotalScore, isGoal: true);
        }
        else
        {
            mScore.IfExists()?.SetRedScore(goal.iTotalScore, isGoal: true);
        }

        var isOwn = TankActorManager.GetLocalPlayer()?.GetRoomSide() == goal.iSide;
        mCheer.IfExists()?.Text = isOwn && SeenPlayer.Watched is { } watched
            ? LocManager.GetInstance().Format(GoalOfWatched, UIRichText.Plain(watched))
            : LocManager.GetInstance().GetText(isOwn ? OwnGoal : TheirGoal);
        mCheerObj.IfExists()?.Active = true;
        ZqAudioSgl.GetInstance().PlayUISoundEffect(isOwn ? enSound.KEY_SOCCER_GOAL1 : enSound.KEY_SOCCER_GOAL2);
        Cancel(EndCheer);
        After(CheerSeconds, EndCheer);
    }

    private void EndCheer() => mCheerObj.IfExists()?.Active = false;
}

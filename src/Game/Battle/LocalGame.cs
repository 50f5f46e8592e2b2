using Pimm.Core;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Battle;

/// <summary>Battles that run in this program: a room with what the server has sent for it, or a recording in its place.</summary>
internal static class LocalGame
{
    /// <summary>Makes the room. It lets the player join before it returns.</summary>
    public static IEnumerator<Wait> CreateLocalGame(CMD_CREATE_GAME_SC scCreateGame)
    {
        var scene = BattleScenes.LoadCovered(BattleScenes.Physic);
        yield return scene;

        // The cover is to be seen before the room takes its time.
        yield return Wait.Frame;
        if (!scene.Succeeded || !Global.InitGameServer() || OrderedRoom.Create(scCreateGame) is null)
        {
            BattleEntry.GetInstance().GiveUp();
        }
    }

    /// <summary>Shows a recorded battle.</summary>
    public static IEnumerator<Wait> CreateLocalReplayGame(CMD_GET_PLAYBACK_SC scPlayBack)
    {
        if (GameReplay.Read(scPlayBack) is not { } replay)
        {
            UINetTipsSgl.Hidden();
            Feedback.Warn();
            yield break;
        }

        yield return BattleScenes.LoadCovered(BattleScenes.Physic);
        CurrentGame.Now.mBattleType = scPlayBack.iBattleType;
        if (!Global.InitGameReplay(replay))
        {
            BattleEntry.GetInstance().GiveUp();
        }
    }
}

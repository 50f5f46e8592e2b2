using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Game.Hud;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Hall;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Battle;

/// <summary>A player in the hall who waits for opponents sees how long. On the field, the interface of the battle sees to it.</summary>
internal static class Queues
{
    private const int FriendsHaveGone = 94802, FriendsAreLate = 94813;

    public static void ListenInHall(BattleEntry entry)
    {
        entry.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_TEAM_QUEUE, (_, args) => Wait(
            (args as EventArgs_RoomInfo?)?.mTeamQueueSC?.iWaitedSecond, CurrentGame.Now.mFightRule, (args as EventArgs_RoomInfo?)?.mTeamQueueSC));
        entry.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_ONEPKONE_QUEUE, (_, args) => Wait(
            (args as EventArgs_RoomInfo?)?.mONEPKONEQueueSC?.iWaitedSecond, RoomGameRule.enRoomGameRule_OnePKOne));
        entry.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_MISC_QUEUE, (_, args) => Wait(
            (args as EventArgs_RoomInfo?)?.mMISCQueueSC?.iWaitedSecond, RoomGameRule.enRoomGameRule_Misc));
        entry.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_JOIN_ROOM, (_, args) =>
        {
            if ((args as EventArgs_RoomInfo?)?.mJoinRoomSC?.roomInfo is { iRoomType: not RoomType.RoomType_PlayerRoom } room)
            {
                Wait(0, room.iRule);
            }
        });
        entry.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUIT_TEAMQUEUE, (_, _) => End());
        entry.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUIT_ONEPKONEQUEUE, (_, _) => End());
        entry.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUIT_MISCQUEUE, (_, _) => End());
    }

    /// <summary>Nobody of the last battle comes. Strangers come only to who wants them.</summary>
    /// <param name="areLate">They may still come: they read how it has ended. Whoever says no waits on for them.</param>
    public static void AskForOthers(bool areLate) => Question.Ask(
        LocManager.GetInstance().GetText(areLate ? FriendsAreLate : FriendsHaveGone),
        () => Own.Profile?.SendMatchRequest(CurrentGame.Now.mFightRule, withAnybody: true),
        onNo: !areLate && UIWaitVSSgl.GetInstanceWithoutCreate().Exists() ? StopWaiting : null,
        isVoid: areLate ? null : static () => FriendsRoom.Invitation is not null);

    /// <summary>The friend has gone while the player was waiting for him. The answer closes the picture of it.</summary>
    private static void StopWaiting() => PBNetworkWrapper.SendData(new CSMessage { iCmd = GAMECMD.CMD_QUIT_TEAMQUEUE });

    private static void Wait(int? seconds, RoomGameRule rule, CMD_TEAM_QUEUE_SC? queue = null)
    {
        if (seconds is { } waited && UILogin.GetInstanceWithoutCreate().Exists())
        {
            UINetTipsSgl.Hidden();
            UIWaitVSSgl.GetInstance().Open(waited, (int)rule, queue?.strWaitsFor, queue?.szActorList);
            Own.Heroes?.mQueueStatus = false;
        }
    }

    private static void End()
    {
        if (UILogin.GetInstanceWithoutCreate().Exists())
        {
            UIWaitVSSgl.PopHidden();
        }
    }
}

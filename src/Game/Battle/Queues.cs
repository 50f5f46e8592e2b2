using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Game.Hud;
using Pimm.Game.Player;
using Pimm.Game.Screens.Hall;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Battle;

/// <summary>A player in the hall who waits for opponents sees how long. On the field, the interface of the battle sees to it.</summary>
internal static class Queues
{
    public static void ListenInHall(BattleEntry entry)
    {
        entry.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_TEAM_QUEUE, (_, args) => Wait(
            (args as EventArgs_RoomInfo?)?.mTeamQueueSC?.iWaitedSecond, CurrentGame.Now.mFightRule));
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

    private static void Wait(int? seconds, RoomGameRule rule)
    {
        if (seconds is { } waited && UILogin.GetInstanceWithoutCreate().Exists())
        {
            UINetTipsSgl.Hidden();
            UIWaitVSSgl.GetInstance().Open(waited, (int)rule);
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

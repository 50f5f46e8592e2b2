using Pimm.Room.Framework;
using Pimm.Shared.Protocol;

namespace Pimm.Room.Battle;

/// <summary>Tells all players something. Whoever hears it may answer within the call, and so begin another broadcast.</summary>
internal sealed class RoomBroadcast(TankGame game)
{
    /// <param name="exclude">Who doesn't hear it; null for nobody.</param>
    /// <param name="alsoWatchers">Who watches a player hears what the player hears.</param>
    public void Send(IReadOnlySet<HEntity>? exclude, SCMessage msg, bool alsoWatchers)
    {
        var receivers = Spare<List<HEntity>>.Take();
        foreach (var player in game.Players.m_playerList.Values)
        {
            if (exclude?.Contains(player) != true)
            {
                receivers.Add(player);
            }
        }

        foreach (var onlooker in game.Players.Onlookers.Values)
        {
            receivers.Add(onlooker);
        }

        for (var i = 0; alsoWatchers && i < receivers.Count; i++)
        {
            if (Global.getEntityFromHandle(receivers[i]) is { } player)
            {
                RoomPlayers.WatcherOf(player)?.sendMessage(msg);
            }
        }

        game.SaveReplayMsg(msg);
        TankGame.Messages?.broadcastMsg(receivers, msg);
        receivers.Clear();
        Spare<List<HEntity>>.Return(receivers);
    }

    /// <summary>A binary record, to all players and onlookers.</summary>
    public void Send(IReadOnlySet<HEntity> exclude, byte[] pBuff, int iLen)
    {
        foreach (var player in game.Players.m_playerList.Values)
        {
            if (!exclude.Contains(player))
            {
                Global.getEntityFromHandle(player)?.sendCustomMessae(pBuff, iLen);
            }
        }

        foreach (var onlooker in game.Players.Onlookers.Values)
        {
            Global.getEntityFromHandle(onlooker)?.sendCustomMessae(pBuff, iLen);
        }
    }
}

using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Framework;

/// <summary>The way out of the battle room.</summary>
public interface IMessageLayer : IComponent
{
    /// <summary>To a player's client. Robots and NPCs have no address, and nobody hears what is meant for them.</summary>
    void sendMessage2Connection(string strRsAddress, long ddCon, SCMessage pMsgPack);

    /// <summary>A binary record to a player's client: its command, then the record.</summary>
    void sendBuff2Conn(string strRsAddress, long ddCon, byte[] pBuff, int iLen);

    /// <summary>To each listed entity that has an address.</summary>
    void broadcastMsg(IReadOnlyList<HEntity> list, SCMessage pMsgPack);

    /// <summary>Adds to what a player's achievements count.</summary>
    void playerArchiveAdd(string strUUID, ArchiveType iArchiveType, int iAddCount);

    void playerArchiveUpdate(string strUUID, ArchiveType iArchiveType, int iUpdateValue);

    void playerDayTaskAdd(string strUUID, DayTaskType iDayTaskType, int iAddVlue);

    /// <summary>Tells the servers that list running games. Inside the client nobody lists them.</summary>
    void registerGame(GameInfo gameInfo)
    {
    }

    /// <inheritdoc cref="registerGame"/>
    void updateGameInfo(GameInfo gameInfo)
    {
    }

    /// <inheritdoc cref="registerGame"/>
    void unRegisterGame(string strGameUUID)
    {
    }
}

/// <summary>The road out of the room, through whatever <see cref="Global.Outlet"/> there is.</summary>
public sealed class MessageLayer : ComponentBase, IMessageLayer
{
    public void sendMessage2Connection(string strRsAddress, long ddCon, SCMessage pMsgPack)
    {
        if (strRsAddress.Length > 0)
        {
            Global.Outlet.TellPlayer(ddCon, pMsgPack);
        }
    }

    public void sendBuff2Conn(string strRsAddress, long ddCon, byte[] pBuff, int iLen)
    {
        if (strRsAddress.Length > 0)
        {
            Global.Outlet.TellPlayer(ddCon, pBuff, iLen);
        }
    }

    public void broadcastMsg(IReadOnlyList<HEntity> list, SCMessage pMsgPack)
    {
        for (var i = 0; i < list.Count; i++)
        {
            if (Global.getEntityFromHandle(list[i]) is { } entity)
            {
                sendMessage2Connection(entity.getProperty(PROP_ENTITY_RS, ""), entity.getInt64Property(PROP_ENTITY_CONNID), pMsgPack);
            }
        }
    }

    public void playerArchiveAdd(string strUUID, ArchiveType iArchiveType, int iAddCount) =>
        Report(enIMessageLayerMethodID.enIMessageLayerMethodID_playerArchiveAdd, strUUID, (int)iArchiveType, iAddCount);

    public void playerArchiveUpdate(string strUUID, ArchiveType iArchiveType, int iUpdateValue) =>
        Report(enIMessageLayerMethodID.enIMessageLayerMethodID_playerArchiveUpdate, strUUID, (int)iArchiveType, iUpdateValue);

    public void playerDayTaskAdd(string strUUID, DayTaskType iDayTaskType, int iAddVlue) =>
        Report(enIMessageLayerMethodID.enIMessageLayerMethodID_playerDayTaskAdd, strUUID, (int)iDayTaskType, iAddVlue);

    private static void Report(enIMessageLayerMethodID method, string player, int type, int value) => Global.Outlet.TellServer(
        new CSMessage
        {
            iCmd = GAMECMD.CMD_IMESSAGELAYER,
            csImessageLayer = new CMD_IMESSAGELAYER_CS
            {
                iIMessageLayerMethodID = method,
                strParamUUID = player,
                iParamType = type,
                iParamValue = value,
            },
        });
}

using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Shared.Protocol;
using Pimm.Shared.Wire;

namespace Pimm.Room.Framework;

/// <summary>A recorded battle, unpacked.</summary>
public sealed record GameMessage(IReadOnlyList<ReplayMsg> m_ReplayMsg, IReadOnlyList<ReplayCustomMsg> m_ReplayCustomMsg);

/// <summary>
/// Shows a recorded battle: it stands in the place of the room and says at each step what the room said then. Nobody it
/// talks to sees a difference.
/// </summary>
public sealed class GameReplay : Component, ILocalRoom
{
    private readonly Dictionary<int, List<ReplayMsg>> m_ReplayMsg = [];
    private readonly Dictionary<int, List<ReplayCustomMsg>> m_ReplayCustomMsg = [];
    private int m_iCurrentFrame = -1;
    private bool m_bStartReplay;

    /// <summary>Unpacks a recording; null, with a line in the log, when it can't be shown. To be asked before the hall is left.</summary>
    public static GameMessage? Read(CMD_GET_PLAYBACK_SC scPlayBack)
    {
        try
        {
            var recorded = MessageCodec.Read<stGameMessage>(ZipHelper.Decompress(scPlayBack.gameMessage ?? []));
            return new GameMessage(
                recorded.lstReplayMsg.ConvertAll(message => new ReplayMsg(message.iFrameCount, MessageCodec.Read<SCMessage>(message.strMsgPack))),
                recorded.lstprotoReplayCustomMsg.ConvertAll(record => new ReplayCustomMsg(record.iFrameCount, record.pBuff, record.iLen)));
        }
        catch (Exception exception)
        {
            Log.Error($"The recorded battle {scPlayBack.strGameUUID} can't be read: {exception.Message}");
            return null;
        }
    }

    /// <summary>Lets the client join at once, and keeps everything else for its time.</summary>
    public void InitGameReplay(GameMessage gmsg)
    {
        m_bStartReplay = false;
        m_ReplayMsg.Clear();
        m_ReplayCustomMsg.Clear();
        var first = int.MaxValue;
        foreach (var message in gmsg.m_ReplayMsg)
        {
            if (message.pMsgPack is { iCmd: GAMECMD.CMD_FAST_JOINGAME, scFastJoinGame: { } join })
            {
                join.bPlayback = true;
                PBNetworkWrapper.OnRecvLocalPackage(message.pMsgPack);
                continue;
            }

            Keep(m_ReplayMsg, message.m_FrameCount, message);
        }

        foreach (var record in gmsg.m_ReplayCustomMsg)
        {
            Keep(m_ReplayCustomMsg, record.m_FrameCount, record);
        }

        m_iCurrentFrame = first - 1;

        void Keep<T>(Dictionary<int, List<T>> frames, int frame, T item)
        {
            first = Math.Min(first, frame);
            if (!frames.TryGetValue(frame, out var list))
            {
                frames.Add(frame, list = []);
            }

            list.Add(item);
        }
    }

    /// <summary>Begins once the client says that it has loaded the battle. Other requests have no meaning here.</summary>
    public void onMessage(OrvMessage pMessage)
    {
        if (pMessage.dwMsgID == (int)GAMECMD.CMD_SCENE_LOADFINISH)
        {
            m_bStartReplay = true;
        }
    }

    /// <summary>The room has counted steps, so a recording runs as fast as the battle did.</summary>
    protected override void EachStep()
    {
        if (!m_bStartReplay)
        {
            return;
        }

        if (m_ReplayMsg.Remove(m_iCurrentFrame, out var messages))
        {
            messages.ForEach(message => PBNetworkWrapper.OnRecvLocalPackage(message.pMsgPack));
        }

        if (m_ReplayCustomMsg.Remove(m_iCurrentFrame, out var records))
        {
            records.ForEach(record => PBNetworkWrapper.ProcessLocalCustomMsg(record.pBuff, record.pBuff.Length));
        }

        if (m_ReplayMsg.Count == 0 && m_ReplayCustomMsg.Count == 0)
        {
            m_bStartReplay = false;
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_PIMM_BACKPLAY_FINISH);
        }

        m_iCurrentFrame++;
    }
}

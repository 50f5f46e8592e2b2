using Pimm.Core;
using Pimm.Core.Net;
using Pimm.Shared.Protocol;

namespace Pimm.Room.Framework;

/// <summary>Where a room's messages go. It is all that a room knows of the place in which it runs.</summary>
public interface IRoomOutlet
{
    /// <summary>The step of the guide that the battle completes, or 0.</summary>
    int GuideStep { get; }

    void TellPlayer(long connection, SCMessage message);

    /// <summary>A binary record: its command, then the record. The bytes are used again after the call.</summary>
    void TellPlayer(long connection, byte[] record, int length);

    /// <summary>What a player has achieved.</summary>
    void TellServer(CSMessage message);

    /// <summary>How the battle has ended, or that a player gives up. The server answers with the end of the game.</summary>
    void TellResult(CMD_FINISH_GAME_CS result);
}

/// <summary>The room runs inside the client of its only player, who hears it within the call.</summary>
public sealed class ClientOutlet : IRoomOutlet
{
    public int GuideStep => CurrentGame.Now.GuideBattleGuideFinish();

    public void TellPlayer(long connection, SCMessage message) => PBNetworkWrapper.OnRecvLocalPackage(message);

    public void TellPlayer(long connection, byte[] record, int length) => PBNetworkWrapper.ProcessLocalCustomMsg(record, length);

    public void TellServer(CSMessage message) => PBNetworkWrapper.SendData2Server(message);

    /// <summary>From now on, requests go to the server.</summary>
    public void TellResult(CMD_FINISH_GAME_CS result)
    {
        CurrentGame.Now.m_bClientGame = false;
        BattleReport.Send(result);
    }
}

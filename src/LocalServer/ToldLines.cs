using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>
/// The lines of others that a client was sent and may not have heard yet. When the network fails, a line is lost on its way, and pings that
/// were sent before may still arrive behind it. So it has been heard once the client names a pong that went after it.
/// </summary>
internal sealed class ToldLines
{
    private readonly List<(CMD_CHAT_SC Line, ulong Pong)> _lines = [];
    private ulong _pong;

    /// <summary>By these a client tells lines apart, too.</summary>
    public static bool AreSame(CMD_CHAT_SC line, CMD_CHAT_SC other) =>
        (line.iSendTimestamp, line.strSendUserUUID, line.strContent) == (other.iSendTimestamp, other.strSendUserUUID, other.strContent);

    public bool Has(CMD_CHAT_SC line) => _lines.Exists(told => AreSame(told.Line, line));

    public void Add(CMD_CHAT_SC line) => _lines.Add((line, _pong));

    public void Clear() => _lines.Clear();

    /// <summary>The answer to a ping. No two are the same.</summary>
    /// <param name="milliseconds">The time, which may stand still or go back.</param>
    public ulong NextPong(ulong milliseconds) => _pong = Math.Max(milliseconds, _pong + 1);

    /// <summary>What the client has heard by now is no longer among the lines.</summary>
    /// <param name="ping">Null from older clients, who don't say what they have heard last.</param>
    public List<CMD_CHAT_SC> TakeHeard(CMD_PING_CS? ping)
    {
        var heard = _lines.FindAll(told => ping is null || (ping.iTimeMilliseconds > told.Pong && ping.iTimeMilliseconds <= _pong));
        _lines.RemoveAll(heard.Contains);
        return heard.ConvertAll(told => told.Line);
    }
}

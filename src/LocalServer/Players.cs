using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>Who is connected. An account plays on one connection only.</summary>
internal sealed class Players
{
    private readonly Dictionary<string, Connection> _connections = [];

    public bool IsOnline(string accountId) => _connections.ContainsKey(accountId);

    /// <summary>The connection that plays an account.</summary>
    public Connection? Find(string accountId) => _connections.GetValueOrDefault(accountId);

    /// <summary>Gives the account to the connection and ends another one that plays it.</summary>
    public void Enter(Connection connection, string accountId)
    {
        Leave(connection);
        if (_connections.Remove(accountId, out var other))
        {
            other.AccountId = "";
            other.Send(new SCMessage
            {
                iCmd = GAMECMD.CMD_KICK_OFF,
                scKickOff = new() { iReason = enKickOffReason.enKickOffReason_SameAccount },
            });
            other.Close();
        }
        connection.AccountId = accountId;
        _connections.Add(accountId, connection);
    }

    public void Leave(Connection connection)
    {
        if (connection.AccountId.Length > 0)
        {
            _connections.Remove(connection.AccountId);
            connection.AccountId = "";
        }
    }
}

using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>Who is connected. An account plays on one connection only.</summary>
internal sealed class Players
{
    private readonly Dictionary<string, Connection> mConnections = [];

    public bool IsOnline(string accountId) => mConnections.ContainsKey(accountId);

    /// <summary>Gives the account to the connection and ends another one that plays it.</summary>
    public void Enter(Connection connection, string accountId)
    {
        Leave(connection);
        if (mConnections.Remove(accountId, out var other))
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
        mConnections.Add(accountId, connection);
    }

    public void Leave(Connection connection)
    {
        if (connection.AccountId.Length > 0)
        {
            mConnections.Remove(connection.AccountId);
            connection.AccountId = "";
        }
    }
}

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
            // Nothing else matters to it any more, so this needn't wait.
            other.Forget();
            other.Send(new SCMessage
            {
                iCmd = GAMECMD.CMD_KICK_OFF,
                scKickOff = new() { iReason = enKickOffReason.enKickOffReason_SameAccount },
            });
            other.Close();
        }
        connection.AccountId = accountId;
        (connection.IsListening, connection.KnownLevel) = (false, 0);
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

    /// <summary>Whether anybody else is to hear something of what is just done.</summary>
    public bool HasNewsFrom(Connection sender) => _connections.Values.Any(connection => connection != sender && connection.HasNews);

    /// <summary>
    /// From now on, messages to everybody wait for <see cref="LetGo"/> or <see cref="Forget"/>: what a request does to others isn't true
    /// for them either before it is saved.
    /// </summary>
    /// <param name="sender">Need not have logged in yet.</param>
    public void Hold(Connection? sender) => ForAll(sender, connection => connection.Hold());

    public void LetGo(Connection? sender) => ForAll(sender, connection => connection.LetGo());

    public void Forget(Connection? sender) => ForAll(sender, connection => connection.Forget());

    private void ForAll(Connection? sender, Action<Connection> act)
    {
        if (sender is not null)
        {
            act(sender);
        }
        foreach (var connection in _connections.Values.Where(connection => connection != sender))
        {
            act(connection);
        }
    }
}

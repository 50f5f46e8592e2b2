using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>Who is connected. An account plays on one connection only.</summary>
internal sealed class Players
{
    private readonly Dictionary<string, Connection> _connections = [];
    private readonly Outbox _outbox = new();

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
            other.Outbox = null;
            other.Send(new SCMessage
            {
                iCmd = GAMECMD.CMD_KICK_OFF,
                scKickOff = new() { iReason = enKickOffReason.enKickOffReason_SameAccount },
            });
            other.Close();
        }

        (connection.AccountId, connection.Outbox) = (accountId, _outbox);
        (connection.IsListening, connection.KnownLevel) = (false, 0);
        connection.Used.Clear();
        connection.Told.Clear();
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

    /// <summary>From now on, messages to everybody wait for <see cref="LetGo"/> or <see cref="Forget"/>.</summary>
    /// <param name="sender">Need not have logged in yet.</param>
    public void Hold(Connection? sender = null)
    {
        sender?.Outbox = _outbox;
        _outbox.Hold();
    }

    /// <summary>Whether anybody else is to hear something of what is just done.</summary>
    public bool HasNewsFrom(Connection sender) => _outbox.HasNewsFrom(sender);

    public void LetGo() => _outbox.LetGo();

    public void Forget(ErrorCode why = 0) => _outbox.Forget(why);
}

using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>
/// Holds back what players are told until it is true, which is when it is saved: for whoever has asked for it and for all others. Only
/// those are touched who are told something, as most requests are nobody else's business.
/// </summary>
internal sealed class Outbox
{
    private readonly List<Connection> _told = [];

    public bool IsHeld { get; private set; }

    public void Hold()
    {
        _told.Clear();
        IsHeld = true;
    }

    /// <summary>The first message to a connection waits.</summary>
    public void Add(Connection connection) => _told.Add(connection);

    /// <summary>Whether anybody else is to hear something.</summary>
    public bool HasNewsFrom(Connection sender) => _told.Exists(connection => connection != sender);

    /// <summary>Sends all that was held.</summary>
    public void LetGo() => End(connection => connection.LetGo());

    /// <summary>Never sends it.</summary>
    /// <param name="why">What all hear instead who were to hear something; 0 for nothing.</param>
    public void Forget(ErrorCode why = 0) => End(connection =>
    {
        connection.Forget();
        if (why != 0)
        {
            connection.Refuse(why);
        }
    });

    private void End(Action<Connection> act)
    {
        IsHeld = false;
        _told.ForEach(act);
        _told.Clear();
    }
}

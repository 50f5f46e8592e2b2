using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>Who is connected. An account plays on one connection only.</summary>
internal sealed class Players
{
    private readonly Dictionary<string, Session> mSessions = [];

    public bool IsOnline(string accountId) => mSessions.ContainsKey(accountId);

    /// <summary>Gives the account to the connection and ends another one that plays it.</summary>
    public void Enter(Session session, string accountId)
    {
        Leave(session);
        if (mSessions.Remove(accountId, out var other))
        {
            other.AccountId = "";
            other.Send(new SCMessage
            {
                iCmd = GAMECMD.CMD_KICK_OFF,
                scKickOff = new() { iReason = enKickOffReason.enKickOffReason_SameAccount },
            });
            other.Close();
        }
        session.AccountId = accountId;
        mSessions.Add(accountId, session);
    }

    public void Leave(Session session)
    {
        if (session.AccountId.Length > 0)
        {
            mSessions.Remove(session.AccountId);
            session.AccountId = "";
        }
    }
}

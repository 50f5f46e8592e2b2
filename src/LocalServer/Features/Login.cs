using System.Security.Cryptography;
using System.Text;
using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>From the first connection to a player who is known.</summary>
internal sealed class Login(Services services)
{
    /// <summary>Enough for a family at one computer; without an end, a program could fill the disk.</summary>
    private const int MostNewAccounts = 5;

    /// <summary>Those who come from one address elsewhere make as many together, and then one every ten minutes.</summary>
    private readonly Pace _newcomers = new(services.Time, 2 * MostNewAccounts, TimeSpan.FromMinutes(10));

    /// <summary>Who was away for so many seconds may have been attacked.</summary>
    private const int LongAway = 4 * 3600;

    /// <summary>There is one server: an empty list keeps the client on this connection.</summary>
    [Answers(GAMECMD.CMD_GET_RSLIST, BeforeLogin = true)]
    public SCMessage? ServerList(Connection connection, CSMessage request) => new() { scRsList = new() };

    [Answers(GAMECMD.CMD_PING, BeforeLogin = true)]
    public SCMessage? Ping(Connection connection, CSMessage request)
    {
        if (connection.IsListening)
        {
            TellNotices(connection);
        }

        return new() { scPing = new() { iTimeMilliseconds = connection.Told.NextPong((ulong)services.Time.GetUtcNow().ToUnixTimeMilliseconds()) } };
    }

    [Answers(GAMECMD.CMD_KEEP_ALIVE, BeforeLogin = true)]
    public SCMessage? KeepAlive(Connection connection, CSMessage request) => null;

    [Answers(GAMECMD.CMD_RS_AUTH, BeforeLogin = true)]
    public SCMessage? Authenticate(Connection connection, CSMessage request)
    {
        if (request.reqAuth is not { accountInfo: { } claimed } login)
        {
            return Refused();
        }

        if (login.iVersion < Cells.Int(services.Tables.Global(enGlobal.KEY_CLIENT_VERSION)))
        {
            return new() { iCmd = GAMECMD.CMD_VERSION_MUSTUPDATE };
        }

        if (services.Options.Maintenance)
        {
            return Refused();
        }

        // No sign-in service can be asked here, and a user id that nobody vouches for proves nothing.
        if (claimed.iAccountType != enAccountType.enAccountType_Guest)
        {
            return Refused();
        }

        // An id from another server, or from lost data, is nobody's here: its player begins anew.
        var token = "";
        var account = services.Accounts.Find(claimed.strUUID);
        if (account == null)
        {
            // Whoever is there and can't be read now comes back when the server starts again and rescues its file.
            if (services.Accounts.IsToken(claimed.strUUID, login.strToken) || ++connection.NewAccounts > MostNewAccounts
                || (connection.Address.Length > 0 && !_newcomers.Take(connection.Address)))
            {
                return Refused();
            }

            account = services.Accounts.Create(out token);
        }
        else if (!services.Accounts.IsToken(account.Id, login.strToken) && !IsOwner(login.strToken))
        {
            return Refused();
        }
        else
        {
            services.Accounts.Change(account.Id, Return);
        }

        if (connection.AccountId == account.Id)
        {
            services.Hosts.Leave(connection);
        }
        else
        {
            services.Hosts.Abandon(connection);
        }

        services.Rooms.Leave(connection.AccountId);
        services.Rooms.Leave(account.Id);
        services.Accounts.Leave(connection.AccountId);
        services.Players.Enter(connection, account.Id);
        connection.ClientVersion = login.iVersion;
        services.Accounts.Enter(account.Id);
        return new()
        {
            scAuth = new()
            {
                strUUID = account.Id,
                strToken = token,
                bNewRole = account.Profile == null,
                iCreateTime = account.CreateTime,
                iTimeMilliseconds = (ulong)services.Time.GetUtcNow().ToUnixTimeMilliseconds(),
            },
        };
    }

    /// <summary>Nobody here can tell whether an account from outside is the player's, so none is linked.</summary>
    [Answers(GAMECMD.CMD_DO_BINDACCOUNT)]
    public SCMessage? Bind(Connection connection, CSMessage request) => new() { scBindAccount = new() { iResult = 1 } };

    /// <summary>What the player was doing when the connection was lost. Only battles among players wait for those who are away.</summary>
    [Answers(GAMECMD.CMD_QUERY_CURSTATE)]
    public SCMessage? State(Connection connection, CSMessage request) => new()
    {
        scCurState = new()
        {
            iPlayerState = services.Hosts.Of(connection.AccountId) switch
            {
                RoomBattle { Room.Championship: not null } => PlayerState.enPlayerState_InChampionship,
                RoomBattle => PlayerState.enPlayerState_InGame,
                _ => PlayerState.enPlayerState_Begin,
            },
        },
    };

    /// <summary>Takes the player back there. The battle says the rest.</summary>
    [Answers(GAMECMD.CMD_RESUME_CURSTATE)]
    public SCMessage? Resume(Connection connection, CSMessage request)
    {
        var isThere = request.reqResumeState?.iPlayerState switch
        {
            PlayerState.enPlayerState_InGame => services.Hosts.Return(connection),
            null or PlayerState.enPlayerState_Begin => true,
            _ => false,
        };
        return new() { scResumtState = new() { iResult = isThere ? 0 : 1 } };
    }

    /// <summary>What whoever runs the server has for everybody who plays, once for each text.</summary>
    private void TellNotices(Connection connection)
    {
        var notices = services.Options.TextOf("notice.txt") ?? "";
        if (notices == connection.Notices)
        {
            return;
        }

        connection.Notices = notices;
        foreach (var line in notices.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            connection.Send(new() { iCmd = GAMECMD.CMD_NOTIFY, scNotify = new() { strMessage = line } });
        }
    }

    private bool IsOwner(string token) => services.Options.OwnerKey is { Length: > 0 } key
        && CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(key), Encoding.UTF8.GetBytes(token));

    private void Return(Account account)
    {
        var seen = Math.Max(account.LastSeen, account.Segment.iLastLoginTime);
        account.AwaySince = services.Now - seen >= LongAway ? seen : account.AwaySince;
        account.Segment.iLastLoginTime = services.Now;
        new Holding(account, services.Tables, services.Now).Renew();
    }

    private static SCMessage Refused() => new() { scAuth = new() { iResult = 1 } };
}

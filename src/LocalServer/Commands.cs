using System.Reflection;
using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>
/// Finds the answer to a request. Every class with an <see cref="AnswersAttribute"/> method takes part: a new feature is
/// a new class in Features, made with the <see cref="Services"/>.
/// </summary>
internal sealed class Commands
{
    /// <summary>Whose line has just broken is back by then, so nobody who waits for him has to hear that he has gone.</summary>
    private static readonly TimeSpan TimeToReturn = TimeSpan.FromSeconds(10);

    private readonly Dictionary<GAMECMD, (Handler Handler, bool BeforeLogin)> _handlers = [];
    private readonly HashSet<GAMECMD> _unanswered = [];
    private readonly NewsLimit _news = new();
    private readonly Services _services;

    public Commands(Services services)
    {
        _services = services;
        var methods =
            from type in typeof(Commands).Assembly.GetTypes()
            from method in type.GetMethods()
            from answers in method.GetCustomAttributes<AnswersAttribute>()
            group (method, answers) by type;
        foreach (var feature in methods)
        {
            var instance = Activator.CreateInstance(feature.Key, services);
            foreach (var (method, answers) in feature)
            {
                _handlers.Add(answers.Command, (method.CreateDelegate<Handler>(instance), answers.BeforeLogin));
            }
        }
    }

    private delegate SCMessage? Handler(Connection connection, CSMessage request);

    /// <summary>Answers one request after the other, whoever sent them: features need no locks.</summary>
    public async Task Answer(Connection connection, CSMessage request)
    {
        if (!_news.Allows(connection, request.iCmd))
        {
            return;
        }

        if (request.reqAuth?.accountInfo is { } player)
        {
            await HearOutOther(connection, player.strUUID);
        }

        await _services.Turn.WaitAsync();
        try
        {
            using var changes = _services.Accounts.Begin();
            _services.Players.Hold(connection);
            if (connection.AccountId.Length > 0)
            {
                _services.BeginDay(connection);
                _services.Clans.Companions.LookAfter(connection);
                Features.Chat.Deliver(_services, connection, request);
            }

            var known = HeroesOf(connection);
            if (Find(request.iCmd, connection.AccountId.Length > 0)(connection, request) is { } reply)
            {
                reply.iCmd = reply.iCmd == 0 ? request.iCmd : reply.iCmd;
                connection.Send(reply);
            }

            if (connection.AccountId.Length > 0 && _services.AccountOf(connection) is var own && own.Segment.iPlayerLevel != connection.KnownLevel)
            {
                connection.KnownLevel = own.Segment.iPlayerLevel;
                Features.Invitations.Rise(_services, own);
            }

            if (known != null)
            {
                Announce(connection, HeroesOf(connection)!.Except(known));
            }

            // Not before the whole answer fits into its frames, and nothing leaves before it is true.
            changes.Save();
            if (_services.Players.HasNewsFrom(connection))
            {
                _news.Count(connection, request.iCmd);
            }

            _services.Players.LetGo();
        }
        catch (Exception error)
        {
            _services.Players.Forget();
            connection.Refuse(Accounts.IsFull(error) ? ErrorCode.en_ErrorCode_DiskFull : ErrorCode.en_ErrorCode_SYSERROR);
            // Who waits for the answer itself hears that it has none.
            connection.Send(new() { iCmd = request.iCmd });
            _services.Log($"{MessageText.Describe(request)} failed: {error}");
        }
        finally
        {
            _services.Turn.Release();
        }
    }

    /// <summary>The connection has ended.</summary>
    public async Task Leave(Connection connection)
    {
        if (!connection.HasPlayed)
        {
            // Crowds of those needn't wait for their turn.
            return;
        }

        var (player, left) = ("", 0);
        await _services.InTurn(() =>
        {
            (player, left) = (connection.AccountId, _services.Now);
            _services.After(TimeToReturn, _services.Rematches.Review);
            _services.Hosts.Leave(connection);
            _services.Rooms.Leave(player);
            _services.Accounts.Leave(player);
            _services.Players.Leave(connection);
            if (player.Length > 0)
            {
                _services.RoomInvitations.Leave(player);
            }
        });
        if (player.Length > 0)
        {
            // Each by itself: whoever waits for him has to hear that he has gone, also when a full disk can't keep the rest.
            await _services.InTurn(_services.Championships.Review);
            await _services.InTurn(() => _services.Accounts.Change(player, account => account.LastSeen = left));
        }
    }

    /// <summary>Who logs in may have played over another connection a moment ago.</summary>
    private async Task HearOutOther(Connection connection, string account)
    {
        await _services.Turn.WaitAsync();
        var other = _services.Players.Find(account);
        _services.Turn.Release();
        if (other != null && other != connection)
        {
            await other.HearOut(_services.Options.HearingPatience);
        }
    }

    /// <summary>The heroes that the player has ever had; null before the login.</summary>
    private List<int>? HeroesOf(Connection connection)
    {
        return connection.AccountId.Length == 0 ? null : _services.AccountOf(connection).Assets.playerAction?.lstGotTank ?? [];
    }

    /// <summary>Wherever a hero comes from, the client hears of each that is new to the player.</summary>
    private static void Announce(Connection connection, IEnumerable<int> heroes)
    {
        foreach (var hero in heroes)
        {
            connection.Send(new() { iCmd = GAMECMD.CMD_NOTIFY_TANKUNLOCK, scNotifyTankunlock = new() { iTankID = hero } });
        }
    }

    private Handler Find(GAMECMD command, bool loggedIn)
    {
        if (_handlers.TryGetValue(command, out var found))
        {
            return loggedIn || found.BeforeLogin ? found.Handler : (_, _) => null;
        }

        if (_unanswered.Add(command))
        {
            _services.Log($"{command} has no feature yet and gets an empty answer");
        }

        return (_, _) => loggedIn ? new SCMessage() : null;
    }
}

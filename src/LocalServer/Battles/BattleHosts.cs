using System.Collections.Concurrent;
using System.Threading.Channels;
using Pimm.Shared.Protocol;
using Pimm.Shared.Wire;
using static Pimm.Shared.Protocol.MessageCodec;

namespace Pimm.LocalServer;

/// <summary>
/// Battles that this server has played, each in a process of its own, which judges and tells. Here messages only pass: what the
/// battle says to its players unread, what the players say if it is a matter of the battle.
/// </summary>
internal sealed class BattleHosts(Services services) : IAsyncDisposable
{
    /// <summary>No battle lasts longer.</summary>
    private static readonly TimeSpan Longest = TimeSpan.FromMinutes(10);

    /// <summary>Those that there are must keep their time while others begin, also on an old computer.</summary>
    private const int MostOnACore = 4;

    /// <summary>How many can watch a battle besides those who fight. Each costs the line as much as a player.</summary>
    private const int MostWatchers = 10;

    private readonly List<Running> _running = [];

    private volatile bool _isClosing;

    public static int Places => Environment.ProcessorCount * MostOnACore;

    public bool IsFull => services.Options.StartBattle is null || _running.Count(battle => !battle.IsCutShort) >= Places;

    /// <summary>The battle in which an account fights and hasn't given up. What neighbours only show keeps them from no other.</summary>
    public PlayedBattle? Of(string account) => Find(seat => seat.Account == account)?.Running.Battle is { IsShow: false } battle ? battle : null;

    /// <summary>
    /// When all places are taken, one ends for another battle: a show of neighbours, or the one from which all players have been away for
    /// longest. Whoever begins battles from one address elsewhere has half of the places at most: guests have as many accounts as they like,
    /// and would shut out everybody else.
    /// </summary>
    /// <returns>False when there is still no place.</returns>
    public bool MakeRoom(string account)
    {
        var address = AddressOf(account);
        if (IsFull || IsGreedy(address))
        {
            _running.Where(running => !running.IsCutShort && !running.IsWatched && (!IsGreedy(address) || running.Address == address))
                .OrderBy(running => !running.Battle.IsShow).ThenBy(running => running.Left).FirstOrDefault()?.CutShort();
        }

        return !IsFull && !IsGreedy(address);
    }

    /// <summary>Starts a battle. It begins once the request that asked for it was answered.</summary>
    public void Start(PlayedBattle battle, CMD_CREATE_GAME_SC order)
    {
        var running = new Running(battle, AddressOf(battle.Seats[0].Account));
        _running.Add(running);
        running.Tell(BattleWord.Create, ToBytes(order));
        if (!battle.IsShow && !battle.Seats.Any(seat => seat.Viewer is not null))
        {
            running.Tell(BattleWord.Hurry, []);
        }

        running.Playing = Task.Run(() => Play(running));
    }

    /// <summary>
    /// Whether somebody could see a player's battle now. Friends and clan mates can, neighbours don't mind fans, and players can let
    /// everybody.
    /// </summary>
    public bool CanWatch(string watcher, string player)
    {
        var fight = Find(seat => seat.Account == player);
        return (fight?.Running.Battle.IsOpen ?? services.Neighbours.IsFighting(player))
            && (fight?.Seat.IsLive == true
                || services.Follows.AreFriends(watcher, player) || (services.Neighbours.Has(player) && services.Follows.Has(watcher, player))
                || services.Clans.Of(watcher)?.Member(player) is not null);
    }

    /// <summary>Shows somebody the battle of a player, with that one's eyes.</summary>
    /// <returns>Why he can't see it; 0 when he does in a moment, for which he leaves a room in which he waits.</returns>
    public ErrorCode Watch(Connection connection, string player)
    {
        StopWatching(connection);
        if (Of(connection.AccountId) is not null)
        {
            return ErrorCode.en_ErrorCode_WatchFail;
        }

        if (!CanWatch(connection.AccountId, player))
        {
            return ErrorCode.en_ErrorCode_WatchNotInGame;
        }

        if ((Find(seat => seat.Account == player) is null && !services.Rooms.BeginShow(player))
            || Find(seat => seat.Account == player) is not var (running, seat) || running.Watchers.Count >= MostWatchers)
        {
            return ErrorCode.en_ErrorCode_SpectatorLimit;
        }

        services.Rooms.Leave(connection.AccountId);
        // Players have the numbers above 0.
        var number = --running.LastWatcher;
        running.Watchers[number] = new(connection, seat);
        // The answer to the request goes first.
        services.After(TimeSpan.Zero, () =>
        {
            if (running.Watchers.ContainsKey(number))
            {
                running.Tell(BattleWord.Watch, ToBytes(new stGamePlayer { strUUID = player }), number);
            }
        });
        return 0;
    }

    /// <summary>From now on everybody can see the player's battle.</summary>
    /// <returns>Why not: the battle is over, or a code keeps others out. 0 when they can.</returns>
    public ErrorCode GoLive(Connection connection) =>
        Find(connection) is not var (running, seat) ? ErrorCode.en_ErrorCode_WatchNotInGame
        : (seat.IsLive = running.Battle.IsOpen) ? 0 : ErrorCode.en_ErrorCode_Permission;

    /// <summary>Whom everybody can see fight.</summary>
    public IEnumerable<string> Live => _running.SelectMany(running => running.Battle.Seats).Where(seat => seat.IsLive).Select(seat => seat.Account);

    /// <summary>How many look on while a player fights.</summary>
    public int WatchersOf(string player) => Find(seat => seat.Account == player) is var (running, _) ? running.Watchers.Count : 0;

    /// <summary>All who watch the same battle, the asking one among them.</summary>
    public IEnumerable<Connection> WatchersBeside(Connection connection) =>
        _running.Find(running => running.Watchers.Values.Any(watcher => watcher.Connection == connection))?.Watchers.Values
            .Select(watcher => watcher.Connection) ?? [];

    public void StopWatching(Connection connection)
    {
        foreach (var running in _running)
        {
            foreach (var (number, _) in running.Watchers.Where(watcher => watcher.Value.Connection == connection))
            {
                running.Watchers.TryRemove(number, out _);
                running.Tell(BattleWord.StopWatching, [], number);
                if (running.Battle.IsShow && running.Watchers.IsEmpty)
                {
                    running.CutShort();
                }
            }
        }
    }

    /// <summary>Passes on what a player wants in a battle.</summary>
    public void Pass(Connection connection, CSMessage request)
    {
        if (Find(connection) is var (running, seat))
        {
            running.Ask(seat, ToBytes(request));
        }
        else if (request.iCmd == GAMECMD.CMD_SCENE_LOADFINISH)
        {
            TellLoaded(connection, request);
        }
    }

    /// <summary>The player wants to know how it ends, and nothing else.</summary>
    public void Skip(Connection connection)
    {
        if (Find(connection) is var (running, _) && running.Battle.CanBeSkipped)
        {
            running.Tell(BattleWord.Hurry, []);
        }
    }

    /// <summary>A player has lost, however the battle stands.</summary>
    /// <returns>False for somebody who is in none.</returns>
    public bool GiveUp(Connection connection)
    {
        if (Find(connection) is not var (running, seat))
        {
            return false;
        }

        seat.HasGivenUp = true;
        if (running.Battle.GiveUp(seat))
        {
            running.IsGivenUp = true;
            running.Tell(BattleWord.Notice, ToBytes(new SCMessage { iCmd = GAMECMD.CMD_GAME_FINISH }));
        }
        else
        {
            // The battle says what he has done, and goes on.
            running.Ask(seat, ToBytes(new CSMessage { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = new() { bForcedefeat = true } }));
            if (running.IsDeserted)
            {
                running.Desert();
            }
        }

        return true;
    }

    /// <summary>A player has gone. The battle is fought to its end all the same, or going would be a way out of a defeat.</summary>
    public void Leave(Connection connection)
    {
        StopWatching(connection);
        if (Find(connection) is var (running, seat))
        {
            Leave(running, seat);
        }
    }

    /// <summary>
    /// A player logs in as somebody else, and nobody fights for who he was. So a battle that only he watches is over, and lost: a crowd of
    /// accounts would take the places of all others.
    /// </summary>
    public void Abandon(Connection connection)
    {
        StopWatching(connection);
        if (Find(connection) is not var (running, seat))
        {
            return;
        }

        Leave(running, seat);
        if (!running.IsWatched)
        {
            (seat.HasGivenUp, running.IsGivenUp) = (true, true);
            running.CutShort();
        }
    }

    /// <summary>A player whose connection was lost is back in a battle that has waited for him.</summary>
    /// <returns>False when it hasn't.</returns>
    public bool Return(Connection connection)
    {
        if (Find(seat => seat.Account == connection.AccountId) is not var (running, seat) || running.Battle.CanBeSkipped)
        {
            return false;
        }

        if (seat.Viewer != connection)
        {
            // What is on its way for the old connection would only confuse the new one.
            seat.Number += running.Battle.Seats.Count;
            seat.Viewer = connection;
            running.Tell(BattleWord.Join, ToBytes(new stGamePlayer
            {
                strUUID = seat.Account, strRs = Fighters.OwnServer, conid = seat.Number, iVersion = connection.ClientVersion, iSide = seat.Side,
            }));
        }

        return true;
    }

    /// <summary>Battles that the server's end cuts short count for nothing.</summary>
    public async ValueTask DisposeAsync()
    {
        Running[] running = [];
        await services.InTurn(() =>
        {
            _isClosing = true;
            running = [.. _running];
        }).ConfigureAwait(false);
        Array.ForEach(running, battle => battle.Host?.End());
        await Task.WhenAll(running.Select(battle => battle.Playing)).ConfigureAwait(false);
    }

    private string AddressOf(string account) => services.Players.Find(account)?.Address ?? "";

    private bool IsGreedy(string address) =>
        address.Length > 0 && _running.Count(running => !running.IsCutShort && running.Address == address) >= Places / 2;

    private static void Leave(Running running, Seat seat)
    {
        seat.Viewer = null;
        running.Left = Environment.TickCount64;
        running.Battle.Leave(seat);
        if (running.Battle.CanBeSkipped)
        {
            running.Tell(BattleWord.Hurry, []);
        }
        else if (running.IsDeserted)
        {
            running.Desert();
        }
    }

    /// <summary>Once. It is all that somebody who watches has to say to a battle.</summary>
    private void TellLoaded(Connection connection, CSMessage request)
    {
        foreach (var running in _running)
        {
            foreach (var (number, watcher) in running.Watchers.Where(watcher => watcher.Value.Connection == connection && !watcher.Value.HasLoaded))
            {
                watcher.HasLoaded = true;
                if (running.Battle.IsShow)
                {
                    // The neighbour has no client, and waits for none.
                    running.Ask(watcher.Player, ToBytes(request));
                    running.Ask(watcher.Player, ToBytes(new CSMessage { iCmd = GAMECMD.CMD_TANK_GAMECTRL, csTankGamectrl = new() { bAutoUseBigSkill = true } }));
                }

                running.Tell(BattleWord.Request, ToBytes(request), number);
            }
        }
    }

    /// <summary>The battle that a player is in.</summary>
    private (Running Running, Seat Seat)? Find(Connection connection) => Find(seat => seat.Viewer == connection);

    private (Running Running, Seat Seat)? Find(Func<Seat, bool> condition)
    {
        foreach (var running in _running)
        {
            if (!running.Battle.IsBooked && !(running.Battle.IsShow && running.IsCutShort)
                && running.Battle.Seats.FirstOrDefault(seat => !seat.HasGivenUp && condition(seat)) is { } found)
            {
                return (running, found);
            }
        }

        return null;
    }

    private async Task Play(Running running)
    {
        // The answer to the request goes first.
        await services.InTurn(() => { });
        try
        {
            if (!_isClosing)
            {
                running.Host = services.Options.StartBattle!();
                if (_isClosing || running.IsCutShort)
                {
                    running.Host.End();
                }

                await Listen(running, running.Host);
            }
        }
        catch (Exception error)
        {
            services.Log($"The battle {running.Battle.Game} failed: {error.Message}");
        }

        running.Outgoing.Writer.TryComplete();
        if (running.Host is { } host)
        {
            host.End();
            await host.Output.DisposeAsync();
            try
            {
                await host.Input.DisposeAsync();
            }
            catch (IOException)
            {
                // Windows tries once more to write what the battle has no longer heard.
            }
        }

        await services.InTurn(() =>
        {
            _running.Remove(running);
            if (!running.Battle.IsBooked && !_isClosing)
            {
                // Who has given up has lost, whatever became of the battle.
                running.Battle.End(running.IsGivenUp ? new() : null);
                running.Dismiss(new(), services.Votes);
                running.Battle.IsBooked = true;
            }
        });
    }

    private async Task Listen(Running running, BattleHost host)
    {
        // A read can't be called off, but it ends with the process.
        await using var silence = services.Time.CreateTimer(_ => host.End(), null, services.Options.BattlePatience, Timeout.InfiniteTimeSpan);
        await using var limit = new Timer(_ => host.End(), null, Longest, Timeout.InfiniteTimeSpan);
        await using var desertion = services.Time.CreateTimer(_ => EndIfDeserted(running, host), null, Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
        running.Deserted = () => desertion.Change(services.Options.DesertionPatience, Timeout.InfiniteTimeSpan);
        if (running.IsDeserted)
        {
            running.Desert();
        }

        _ = Speak(running, host.Input);
        while (await BattlePipe.Read(host.Output) is { } line)
        {
            silence.Change(services.Options.BattlePatience, Timeout.InfiniteTimeSpan);
            switch (line.Word)
            {
                case BattleWord.Frames when running.Battle.Seats.FirstOrDefault(seat => seat.Number == line.Connection) is { } seat:
                    seat.HasJoined = true;
                    seat.Viewer?.SendFrames(line.Body);
                    break;

                case BattleWord.Frames when running.Watchers.TryGetValue(line.Connection, out var watcher):
                    watcher.HasJoined = true;
                    watcher.Connection.SendFrames(line.Body);
                    break;

                case BattleWord.Report:
                    await services.InTurn(() => Take(running, Read<CSMessage>(line.Body)));
                    break;

                case BattleWord.Recording:
                    await services.InTurn(() => running.Battle.Keep(line.Body));
                    break;
            }
        }
    }

    private void Take(Running running, CSMessage report)
    {
        switch (report)
        {
            case { csFinishGame: { bForcedefeat: false } result } when !running.Battle.IsBooked:
                running.Battle.End(result);
                running.Dismiss(result, services.Votes);
                // Not before: a battle that couldn't be booked is called off at its end.
                running.Battle.IsBooked = true;
                break;

            case { csFinishGame: { bForcedefeat: true } standing } when !running.Battle.IsBooked:
                running.Battle.Dismiss(standing);
                if (running.Battle.Seats.All(seat => seat.HasGivenUp))
                {
                    // Nobody can come back.
                    running.CutShort();
                }

                break;

            case { csImessageLayer: { } deed }:
                running.Battle.Note(deed);
                break;
        }
    }

    /// <summary>Nobody has come back to a battle that is fought for those who watch it.</summary>
    private static void EndIfDeserted(Running running, BattleHost host)
    {
        if (running.IsDeserted)
        {
            host.End();
        }
    }

    private static async Task Speak(Running running, Stream input)
    {
        try
        {
            await foreach (var (seat, number, word, body) in running.Outgoing.Reader.ReadAllAsync())
            {
                BattlePipe.Write(input, word, number, body);
                seat?.Heard();
            }
        }
        catch (Exception error) when (error is IOException or ObjectDisposedException)
        {
            // The battle has ended, and so does the reading.
        }
    }

    /// <param name="Address">From where it was begun; empty for this machine.</param>
    private sealed record Running(PlayedBattle Battle, string Address)
    {
        private volatile bool _isCutShort;

        /// <summary>What the battle is to hear, and from whom; null stands for the server itself.</summary>
        public Channel<(Seat? Seat, int Number, BattleWord Word, byte[] Body)> Outgoing { get; } = Channel.CreateUnbounded<(Seat?, int, BattleWord, byte[])>();

        /// <summary>By the numbers by which the battle knows them.</summary>
        public ConcurrentDictionary<int, Watcher> Watchers { get; } = [];

        public int LastWatcher { get; set; }

        public BattleHost? Host { get; set; }

        public Task Playing { get; set; } = Task.CompletedTask;

        /// <summary>That ends the battle for everybody.</summary>
        public bool IsGivenUp { get; set; }

        /// <summary>Its process is being ended, so its place is free.</summary>
        public bool IsCutShort => _isCutShort;

        public bool IsWatched => Battle.Seats.Any(seat => seat.Viewer is not null && !seat.HasGivenUp);

        /// <summary>When somebody has left it last, or it began, in milliseconds of the machine.</summary>
        public long Left { get; set; } = Environment.TickCount64;

        /// <summary>Nobody watches, and nobody has to know how it ends.</summary>
        public bool IsDeserted => !Battle.CanBeSkipped && !Battle.IsShow && Battle.Seats.All(seat => seat.Viewer is null || seat.HasGivenUp);

        public Action? Deserted { get; set; }

        public void Desert() => Deserted?.Invoke();

        public void CutShort()
        {
            _isCutShort = true;
            Host?.End();
        }

        public void Tell(BattleWord word, byte[] body, int about = 0) => Outgoing.Writer.TryWrite((null, about, word, body));

        /// <summary>Those who have watched hear how it has ended. For whoever came too late there was nothing to see.</summary>
        public void Dismiss(CMD_FINISH_GAME_CS report, Votes votes)
        {
            foreach (var watcher in Watchers.Values)
            {
                if (watcher.HasJoined)
                {
                    var result = Battle.ResultOf(watcher.Player, report);
                    votes.Open(watcher.Connection.AccountId, result.memberList.Select(fighter => fighter.strUUID), hasWatched: true);
                    watcher.Connection.Send(new() { iCmd = GAMECMD.CMD_GAME_FINISH, scGameResult = result });
                }
                else
                {
                    watcher.Connection.Refuse(ErrorCode.en_ErrorCode_WatchNotInGame);
                }
            }

            Watchers.Clear();
        }

        public void Ask(Seat seat, byte[] wish)
        {
            if (seat.Ask())
            {
                Outgoing.Writer.TryWrite((seat, seat.Number, BattleWord.Request, wish));
            }
        }
    }
}

using System.Threading.Channels;
using Pimm.Shared.Protocol;
using Pimm.Shared.Wire;

namespace Pimm.LocalServer;

/// <summary>
/// Battles that this server has played, each in a process of its own, which judges and tells. Here messages only pass: what the
/// battle says to its player unread, what the player says if it is a matter of the battle.
/// </summary>
internal sealed class BattleHosts(Services services) : IAsyncDisposable
{
    /// <summary>No battle lasts longer.</summary>
    private static readonly TimeSpan Longest = TimeSpan.FromMinutes(10);

    /// <summary>So many of a player's requests may wait for a battle that doesn't listen. More are lost.</summary>
    private const int MostWaiting = 100;

    private readonly List<Running> _running = [];

    private volatile bool _isClosing;

    /// <summary>Each battle needs a processor to keep its time.</summary>
    public bool IsFull => _running.Count >= Environment.ProcessorCount;

    /// <summary>The battle that an account has begun and that still goes on.</summary>
    public Attack? Of(string account) => _running.Find(running => running.Attack is { IsBooked: false } attack && attack.Attacker.Id == account)?.Attack;

    /// <summary>Starts a battle. It begins once the request that asked for it was answered.</summary>
    /// <param name="end">Hears how it has ended: with a report of the room, or with null for a battle that was cut short.</param>
    public void Start(Attack attack, CMD_CREATE_GAME_SC order, Action<Attack, CMD_FINISH_GAME_CS?> end)
    {
        var running = new Running(attack, end);
        _running.Add(running);
        running.Tell(BattleWord.Create, Bytes(order));
        if (attack.Viewer is null)
        {
            running.Tell(BattleWord.Hurry, []);
        }
        running.Playing = Task.Run(() => Play(running));
    }

    /// <summary>Passes on what a player wants in a battle.</summary>
    /// <returns>False for somebody who is in none.</returns>
    public bool Pass(Connection connection, CSMessage request)
    {
        var running = Find(connection);
        running?.Tell(BattleWord.Request, Bytes(request));
        return running is not null;
    }

    /// <summary>The player wants to know how it ends, and nothing else.</summary>
    public void Skip(Connection connection) => Find(connection)?.Tell(BattleWord.Hurry, []);

    /// <summary>A player has gone. The battle is fought to its end all the same, or going would be a way out of a defeat.</summary>
    public void Leave(Connection connection)
    {
        if (Find(connection) is { } running)
        {
            running.Attack.Viewer = null;
            running.Tell(BattleWord.Hurry, []);
        }
    }

    /// <summary>Battles that the server's end cuts short count for nothing.</summary>
    public async ValueTask DisposeAsync()
    {
        Running[] running = [];
        await services.InTurn(null, () =>
        {
            _isClosing = true;
            running = [.. _running];
        }).ConfigureAwait(false);
        Array.ForEach(running, battle => battle.Host?.End());
        await Task.WhenAll(running.Select(battle => battle.Playing)).ConfigureAwait(false);
    }

    private static byte[] Bytes<T>(T message)
    {
        using var bytes = new MemoryStream();
        MessageCodec.Write(bytes, message);
        return bytes.ToArray();
    }

    /// <summary>The battle that a player is in.</summary>
    private Running? Find(Connection connection) => _running.Find(running => running.Attack is { IsBooked: false } attack && attack.Viewer == connection);

    private async Task Play(Running running)
    {
        // The answer to the request goes first.
        await services.InTurn(null, () => { });
        try
        {
            if (!_isClosing)
            {
                running.Host = services.Options.StartBattle!();
                if (_isClosing)
                {
                    running.Host.End();
                }
                await Listen(running, running.Host);
            }
        }
        catch (Exception error)
        {
            services.Log($"The battle {running.Attack.Game} failed: {error.Message}");
        }

        running.Outgoing.Writer.TryComplete();
        if (running.Host is { } host)
        {
            host.End();
            await host.Output.DisposeAsync();
            await host.Input.DisposeAsync();
        }
        await services.InTurn(running.Attack.Viewer, () =>
        {
            _running.Remove(running);
            if (!running.Attack.IsBooked && !_isClosing)
            {
                // Who has given up has lost, whatever became of the battle.
                running.End(running.Attack, running.Attack.IsGivenUp ? new() : null);
            }
        });
    }

    private async Task Listen(Running running, BattleHost host)
    {
        // A read can't be called off, but it ends with the process.
        await using var silence = new Timer(_ => host.End(), null, services.Options.BattlePatience, Timeout.InfiniteTimeSpan);
        await using var limit = new Timer(_ => host.End(), null, Longest, Timeout.InfiniteTimeSpan);
        _ = Speak(running, host.Input);
        while (await BattlePipe.Read(host.Output) is { } line)
        {
            silence.Change(services.Options.BattlePatience, Timeout.InfiniteTimeSpan);
            switch (line.Word)
            {
                case BattleWord.Frames:
                    running.Attack.HasJoined = true;
                    running.Attack.Viewer?.SendFrames(line.Body);
                    break;

                case BattleWord.Report:
                    await services.InTurn(running.Attack.Viewer, () => Take(running, MessageCodec.Read<CSMessage>(line.Body)));
                    break;

                case BattleWord.Recording:
                    await services.InTurn(null, () => services.History.KeepRecording(running.Attack.Game, line.Body));
                    break;
            }
        }
    }

    private void Take(Running running, CSMessage report)
    {
        var attack = running.Attack;
        switch (report)
        {
            case { csFinishGame: { bForcedefeat: true } }:
                // The room ends once it hears of the end.
                attack.IsGivenUp = true;
                running.Tell(BattleWord.Notice, Bytes(new SCMessage { iCmd = GAMECMD.CMD_GAME_FINISH }));
                break;

            case { csFinishGame: { } result } when !attack.IsBooked:
                running.End(attack, result);
                // Not before: a battle that couldn't be booked is called off at its end.
                attack.IsBooked = true;
                break;

            case { csImessageLayer: { } deed } when deed.strParamUUID == attack.Attacker.Id && !services.Neighbours.Has(deed.strParamUUID):
                services.Accounts.Try(deed.strParamUUID, holding => Deeds.Note(holding.Account, deed));
                break;
        }
    }

    private async Task Speak(Running running, Stream input)
    {
        try
        {
            await foreach (var (word, body) in running.Outgoing.Reader.ReadAllAsync())
            {
                BattlePipe.Write(input, word, Fighters.AttackersConnection, body);
            }
        }
        catch (Exception error) when (error is IOException or ObjectDisposedException)
        {
            // The battle has ended, and so does the reading.
        }
    }

    private sealed record Running(Attack Attack, Action<Attack, CMD_FINISH_GAME_CS?> End)
    {
        public Channel<(BattleWord Word, byte[] Body)> Outgoing { get; } = Channel.CreateBounded<(BattleWord, byte[])>(MostWaiting);

        public BattleHost? Host { get; set; }

        public Task Playing { get; set; } = Task.CompletedTask;

        public void Tell(BattleWord word, byte[] body) => Outgoing.Writer.TryWrite((word, body));
    }
}

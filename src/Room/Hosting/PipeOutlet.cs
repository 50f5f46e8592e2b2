using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using Pimm.Shared.Wire;

namespace Pimm.Room.Hosting;

/// <summary>
/// The way from a room to the game server that has ordered it. What players hear is packed into frames here, all those of a tick
/// together: the server only passes them on.
/// </summary>
/// <param name="tick">The room's tick.</param>
/// <param name="isRecorded">Whether what the first player hears is written down.</param>
internal sealed class PipeOutlet(Stream pipe, Func<int> tick, bool isRecorded) : IRoomOutlet
{
    private readonly Dictionary<long, MemoryStream> _frames = [];
    private readonly List<CSMessage> _reports = [];
    private readonly MemoryStream _message = new();

    /// <summary>Who watches a player without fighting, and whom. Both stand here by their connections.</summary>
    private readonly Dictionary<int, long> _watchers = [];

    /// <summary>The one of them to whom something is told that the player knows already.</summary>
    private int? _listener;

    /// <summary>The player whose view is recorded: the first who is told anything.</summary>
    private long? _witness;

    public BattleRecording Recording { get; } = new();

    /// <summary>Players hear only how the battle ends.</summary>
    public bool IsQuiet { get; set; }

    public int GuideStep => 0;

    /// <summary>From now on somebody hears what a player hears.</summary>
    public void Watch(int watcher, long player) => _watchers[watcher] = player;

    public void StopWatching(int watcher) => _watchers.Remove(watcher);

    /// <summary>The player has another connection.</summary>
    public void Replace(long old, long now)
    {
        foreach (var watcher in _watchers.Where(known => known.Value == old).Select(known => known.Key).ToList())
        {
            _watchers[watcher] = now;
        }
    }

    /// <summary>Whom somebody watches, if anybody.</summary>
    public long? Sees(int watcher) => _watchers.TryGetValue(watcher, out var player) ? player : null;

    public bool HasWatchers => _watchers.Count > 0;

    public int CountWatchersOf(long player) => _watchers.Values.Count(watched => watched == player);

    /// <summary>Says to somebody who watches, and to nobody else, what would go to his player.</summary>
    public void TellOnly(int watcher, Action tell)
    {
        _listener = watcher;
        tell();
        _listener = null;
    }

    public void TellPlayer(long connection, SCMessage message)
    {
        if (_listener is not null && message.scFastJoinGame is { } join)
        {
            // A hand of cards is for its player's eyes.
            (join.bSpectator, join.nextTankCommander) = (true, null);
            join.lstTankCommander.Clear();
        }

        _message.SetLength(0);
        MessageCodec.Write(_message, message);
        var body = _message.GetBuffer().AsSpan(0, (int)_message.Length);
        if (_listener is { } listener)
        {
            Frame(listener, [], body);
            return;
        }

        if (IsForWatchers(message.iCmd))
        {
            TellWatchers(connection, [], body);
        }

        if (IsWitness(connection))
        {
            Recording.Add(tick(), message.iCmd, body);
        }

        if (!IsQuiet || message.iCmd == GAMECMD.CMD_FINISH_GAME)
        {
            Frame(connection, [], body);
        }
    }

    public void TellPlayer(long connection, byte[] record, int length)
    {
        var body = record.AsSpan(0, length);
        var marker = BitConverter.GetBytes(Shared.Wire.Frame.RecordMarker);
        if (_listener is { } listener)
        {
            Frame(listener, marker, body);
            return;
        }

        TellWatchers(connection, marker, body);
        if (IsWitness(connection))
        {
            Recording.Add(tick(), body);
        }

        if (!IsQuiet)
        {
            Frame(connection, marker, body);
        }
    }

    public void TellServer(CSMessage message) => _reports.Add(message);

    public void TellResult(CMD_FINISH_GAME_CS result) => TellServer(new CSMessage { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = result });

    /// <summary>Sends everything of this tick. Players hear of an end before the server does, whose result comes after it.</summary>
    public void Flush()
    {
        foreach (var (connection, frames) in _frames)
        {
            if (frames.Length > 0)
            {
                BattlePipe.Write(pipe, BattleWord.Frames, (int)connection, frames.GetBuffer().AsSpan(0, (int)frames.Length));
                frames.SetLength(0);
            }
        }

        foreach (var report in _reports)
        {
            _message.SetLength(0);
            MessageCodec.Write(_message, report);
            BattlePipe.Write(pipe, BattleWord.Report, 0, _message.GetBuffer().AsSpan(0, (int)_message.Length));
        }

        _reports.Clear();
    }

    /// <summary>
    /// Who watches isn't let in a second time when his player is, and hears neither the orders of a side nor its cards. Nor does he choose
    /// any upgrades, or lay mines: their number would change what he has himself.
    /// </summary>
    private static bool IsForWatchers(GAMECMD command) => command
        is not (GAMECMD.CMD_FAST_JOINGAME or GAMECMD.CMD_FIGHT_COMMAND or GAMECMD.CMD_USE_COMMANDER_TANK or GAMECMD.CMD_TANK_GAMECTRL
            or GAMECMD.CMD_PROP_UPGRADE_NOTICE_CHOOSE or GAMECMD.CMD_PROP_UPGRADE_CHOOSE
            or GAMECMD.CMD_SKILLCOUNT_CHG);

    private void TellWatchers(long player, ReadOnlySpan<byte> marker, ReadOnlySpan<byte> body)
    {
        foreach (var (watcher, watched) in _watchers)
        {
            if (watched == player)
            {
                Frame(watcher, marker, body);
            }
        }
    }

    private bool IsWitness(long connection) => isRecorded && (_witness ??= connection) == connection;

    private void Frame(long connection, ReadOnlySpan<byte> marker, ReadOnlySpan<byte> body)
    {
        if (marker.Length + body.Length > Shared.Wire.Frame.MaxBodySize)
        {
            Log.Error($"A message of {body.Length} bytes is too long for a frame, and its player doesn't hear it");
            return;
        }

        if (!_frames.TryGetValue(connection, out var frames))
        {
            _frames.Add(connection, frames = new MemoryStream());
        }

        Span<byte> header = stackalloc byte[Shared.Wire.Frame.HeaderSize];
        Shared.Wire.Frame.WriteHeader(header, marker.Length + body.Length);
        frames.Write(header);
        frames.Write(marker);
        frames.Write(body);
    }
}

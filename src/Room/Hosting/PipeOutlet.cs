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

    /// <summary>The player whose view is recorded: the first who is told anything.</summary>
    private long? _witness;

    public BattleRecording Recording { get; } = new();

    /// <summary>Players hear only how the battle ends.</summary>
    public bool IsQuiet { get; set; }

    public int GuideStep => 0;

    public void TellPlayer(long connection, SCMessage message)
    {
        _message.SetLength(0);
        MessageCodec.Write(_message, message);
        var body = _message.GetBuffer().AsSpan(0, (int)_message.Length);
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
        if (IsWitness(connection))
        {
            Recording.Add(tick(), body);
        }

        if (!IsQuiet)
        {
            Frame(connection, BitConverter.GetBytes(Shared.Wire.Frame.RecordMarker), body);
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

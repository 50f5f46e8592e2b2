using System.IO.Pipes;
using Pimm.Shared.Wire;

namespace Pimm.LocalServer.Tests;

/// <summary>Plays the part of a battle's process, as the test says.</summary>
internal sealed class StandIn
{
    private readonly AnonymousPipeServerStream _hears = new(PipeDirection.Out);
    private readonly AnonymousPipeServerStream _says = new(PipeDirection.In);
    private readonly AnonymousPipeClientStream _ear;
    private readonly AnonymousPipeClientStream _mouth;

    public StandIn()
    {
        _ear = new(PipeDirection.In, _hears.ClientSafePipeHandle);
        _mouth = new(PipeDirection.Out, _says.ClientSafePipeHandle);
        Host = new(_hears, _says, End);
    }

    /// <summary>For the server.</summary>
    public BattleHost Host { get; }

    public bool IsEnded { get; private set; }

    /// <summary>What the server says next; null when it has nothing more to say.</summary>
    public BattleLine? Hear() => BattlePipe.Read(_ear).AsTask().WaitAsync(LongWait.Time).Result;

    public CSMessage HearRequest() =>
        Hear() is { Word: BattleWord.Request } line ? MessageCodec.Read<CSMessage>(line.Body) : throw new InvalidOperationException();

    public void Say(BattleWord word, byte[] body, int player = 1)
    {
        try
        {
            BattlePipe.Write(_mouth, word, player, body);
        }
        catch (ObjectDisposedException) when (IsEnded)
        {
            // At what it has just heard, the server has ended the battle.
        }
    }

    public void Tell(SCMessage message, int player = 1) => Say(BattleWord.Frames, MessageCodec.ToFrame(message), player);

    public void Report(int blue = 0, int red = 0)
    {
        var report = new CMD_FINISH_GAME_CS();
        report.gameResult.Add(new() { iSide = RoomSide.enRoomSide_Red, iScore = red });
        report.gameResult.Add(new() { iSide = RoomSide.enRoomSide_Blue, iScore = blue });
        Report(new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = report });
    }

    public void Report(CSMessage report) => Say(BattleWord.Report, MessageCodec.ToBytes(report));

    public void End()
    {
        IsEnded = true;
        _mouth.Dispose();
    }
}

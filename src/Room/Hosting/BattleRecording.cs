using Pimm.Shared.Protocol;
using Pimm.Shared.Wire;

namespace Pimm.Room.Hosting;

/// <summary>
/// Writes down what a player is told, so that the battle can be watched again. It takes bytes: whoever hears a message may change it.
/// </summary>
internal sealed class BattleRecording
{
    private readonly stGameMessage _said = new();
    private bool _hasJoined;

    /// <param name="tick">The room's tick in which it was said.</param>
    public void Add(int tick, GAMECMD command, ReadOnlySpan<byte> message)
    {
        // A second time in, and what changes the watcher's own bag: nobody who only watches needs that.
        if ((command == GAMECMD.CMD_FAST_JOINGAME && _hasJoined) || command == GAMECMD.CMD_SKILLCOUNT_CHG)
        {
            return;
        }

        _hasJoined |= command == GAMECMD.CMD_FAST_JOINGAME;
        _said.lstReplayMsg.Add(new protoReplayMsg { iFrameCount = tick, strMsgPack = message.ToArray() });
    }

    /// <summary>Adds a binary record. The flight of bullets follows from where they appear.</summary>
    public void Add(int tick, ReadOnlySpan<byte> record)
    {
        if (BitConverter.ToInt32(record) != (int)GAMECMD.CMD_BULLET_MOVE)
        {
            _said.lstprotoReplayCustomMsg.Add(new protoReplayCustomMsg { iFrameCount = tick, pBuff = record.ToArray(), iLen = record.Length });
        }
    }

    /// <summary>The player has loaded the battle. Who watches it again doesn't want to wait as long.</summary>
    public void ForgetLoading(int tick)
    {
        _said.lstReplayMsg.ForEach(message => message.iFrameCount = tick);
        _said.lstprotoReplayCustomMsg.ForEach(record => record.iFrameCount = tick);
    }

    public byte[] Pack(string game)
    {
        _said.strGameUUID = game;
        return ZipHelper.Compress(MessageCodec.ToBytes(_said));
    }
}

using Pimm.Room.Framework;
using Pimm.Shared.Wire;

namespace Pimm.Room.Battle.Field;

/// <summary>
/// Writes the binary records of moves and bullets: a command, a count, then the items. What clients have no room for goes into
/// further records. All are written into one buffer, so a record ends before the next one begins.
/// </summary>
internal sealed class RecordWriter
{
    private const int MaxItems = 100;
    private const int CountAt = sizeof(int);
    private const int ItemsAt = CountAt + sizeof(int);

    private readonly TankGame _game;
    private readonly byte[] s_tmpBuff = new byte[4096];
    private readonly MemoryStream s_tmpMs;
    private readonly BinaryWriter _writer;
    private IEntity? _receiver;
    private bool _toAll;
    private int _command;
    private int _count;

    public RecordWriter(TankGame game)
    {
        _game = game;
        s_tmpMs = new MemoryStream(s_tmpBuff);
        _writer = new BinaryWriter(s_tmpMs);
    }

    /// <param name="receiver">Who hears it; null for all players.</param>
    public void Begin(int command, IEntity? receiver)
    {
        (_command, _receiver, _toAll, _count) = (command, receiver, receiver is null, 0);
        s_tmpMs.Position = ItemsAt;
    }

    public void Add<T>(in T item)
        where T : IListEntry
    {
        if (_count == MaxItems)
        {
            End();
            _count = 0;
            s_tmpMs.Position = ItemsAt;
        }

        item.WriteTo(_writer);
        _count++;
    }

    /// <summary>Sends the record, unless it is empty.</summary>
    public void End()
    {
        if (_count == 0)
        {
            return;
        }

        var length = (int)s_tmpMs.Position;
        s_tmpMs.Position = 0;
        _writer.Write(_command);
        _writer.Write(_count);
        if (_receiver.Exists())
        {
            _receiver.sendCustomMessae(s_tmpBuff, length);
        }
        else if (_toAll)
        {
            _game.broadcastCustomMsg(Global.g_EmpetyHEntityHashSet, s_tmpBuff, length);
        }
    }
}

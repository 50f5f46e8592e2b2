using System.Buffers.Binary;

namespace Pimm.Shared.Wire;

/// <summary>What the game server and a battle in a process of its own tell each other.</summary>
public enum BattleWord : byte
{
    /// <summary>To the battle, first of all: a CMD_CREATE_GAME_SC.</summary>
    Create = 1,

    /// <summary>To the battle: a player's CSMessage.</summary>
    Request = 2,

    /// <summary>To the battle: an SCMessage of the server itself.</summary>
    Notice = 3,

    /// <summary>To the battle: nobody watches any more, so it may run as fast as it can.</summary>
    Hurry = 4,

    /// <summary>To the server: whole frames for a player's connection, all those of one tick.</summary>
    Frames = 5,

    /// <summary>To the server: a CSMessage that the room has for it.</summary>
    Report = 6,

    /// <summary>To the server, last of all: the battle for those who want to watch it again, in gzip.</summary>
    Recording = 7,

    /// <summary>To the battle: a stGamePlayer whose connection was lost is back, and wants to hear how it stands.</summary>
    Join = 8,

    /// <summary>To the battle: somebody who doesn't fight wants to see it with the eyes of a stGamePlayer. The line is about the one who watches.</summary>
    Watch = 9,

    /// <summary>To the battle: he has seen enough.</summary>
    StopWatching = 10,
}

/// <param name="Connection">Which player it is about, by the number that the game to create names; 0 for nobody.</param>
public readonly record struct BattleLine(BattleWord Word, int Connection, byte[] Body);

/// <summary>Carries messages between the game server and a battle in a process of its own: length, word, connection, body.</summary>
public static class BattlePipe
{
    private const int HeaderSize = sizeof(int) + sizeof(byte) + sizeof(int);

    /// <summary>More than any recording. Whoever claims more speaks another language.</summary>
    private const int LargestBody = 64 * 1024 * 1024;

    public static void Write(Stream pipe, BattleWord word, int connection, ReadOnlySpan<byte> body)
    {
        // At once, so that no reader gets half a message.
        var line = new byte[HeaderSize + body.Length];
        BinaryPrimitives.WriteInt32LittleEndian(line, body.Length);
        line[sizeof(int)] = (byte)word;
        BinaryPrimitives.WriteInt32LittleEndian(line.AsSpan(sizeof(int) + sizeof(byte)), connection);
        body.CopyTo(line.AsSpan(HeaderSize));
        pipe.Write(line);
        pipe.Flush();
    }

    /// <returns>Null when the other side has ended.</returns>
    /// <exception cref="InvalidDataException">These are no such messages.</exception>
    public static async ValueTask<BattleLine?> Read(Stream pipe)
    {
        var header = new byte[HeaderSize];
        if (await pipe.ReadAtLeastAsync(header, HeaderSize, throwOnEndOfStream: false).ConfigureAwait(false) < HeaderSize)
        {
            return null;
        }

        var length = BinaryPrimitives.ReadInt32LittleEndian(header);
        if (length is < 0 or > LargestBody)
        {
            throw new InvalidDataException($"No message of a battle is {length} bytes long");
        }

        var body = new byte[length];
        return await pipe.ReadAtLeastAsync(body, length, throwOnEndOfStream: false).ConfigureAwait(false) < length
            ? null
            : new BattleLine((BattleWord)header[sizeof(int)], BinaryPrimitives.ReadInt32LittleEndian(header.AsSpan(sizeof(int) + sizeof(byte))), body);
    }
}

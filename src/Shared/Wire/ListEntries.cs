using System.Runtime.InteropServices;

namespace Pimm.Shared.Wire;

/// <summary>A record that always takes the same number of bytes, so that a list of them can be checked before it is read.</summary>
public interface IListEntry : ICommonInterface
{
    static abstract int WireSize { get; }
}

/// <summary>Lists of battle records: an int32 count, then the entries.</summary>
internal static class ListEntries
{
    /// <summary>Reads the count alone. It comes from outside and may claim anything.</summary>
    /// <exception cref="InvalidDataException">So many entries aren't allowed or aren't there.</exception>
    public static int ReadCount<T>(BinaryReader reader, int limit = int.MaxValue)
        where T : IListEntry
    {
        var count = reader.ReadInt32();
        var left = reader.BaseStream.Length - reader.BaseStream.Position;
        return count >= 0 && count <= limit && (long)count * T.WireSize <= left
            ? count
            : throw new InvalidDataException($"{count} entries of {typeof(T).Name} in {left} bytes");
    }

    public static int Read<T>(BinaryReader reader, T[] entries)
        where T : struct, IListEntry
    {
        var count = ReadCount<T>(reader, entries.Length);
        for (var i = 0; i < count; i++)
        {
            entries[i].ReadFrom(reader);
        }

        return count;
    }

    /// <summary>Overwrites the objects of the list and adds new ones only where it is too short.</summary>
    public static int Read<T>(BinaryReader reader, List<T> entries)
        where T : class, IListEntry, new()
    {
        var count = ReadCount<T>(reader);
        for (var i = 0; i < count; i++)
        {
            if (i == entries.Count)
            {
                entries.Add(new T());
            }

            entries[i].ReadFrom(reader);
        }

        return count;
    }

    public static void Write<T>(BinaryWriter writer, int count, ReadOnlySpan<T> entries)
        where T : IListEntry
    {
        writer.Write(count);
        foreach (ref readonly var entry in entries[..count])
        {
            entry.WriteTo(writer);
        }
    }

    public static void Write<T>(BinaryWriter writer, int count, List<T> entries)
        where T : IListEntry => Write<T>(writer, count, CollectionsMarshal.AsSpan(entries));
}

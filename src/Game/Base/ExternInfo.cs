using Pimm.Shared.Protocol;
using Pimm.Shared.Wire;
using ProtoBuf;

namespace Pimm.Game.Base;

/// <summary>The record of what stands on no tile of the base, as it travels: packed.</summary>
public static class ExternInfo
{
    /// <summary>Records of visited players are unpacked too. The largest base needs a few dozen kilobytes.</summary>
    public const int Largest = 1024 * 1024;

    /// <summary>No base has nearly so many bubbles and creatures.</summary>
    private const int MostActors = 5000;

    public static byte[] Pack(stExternInfo info)
    {
        using var data = new MemoryStream();
        Serializer.Serialize(data, info);
        return ZipHelper.Compress(data.ToArray());
    }

    /// <summary>An absent record is an empty one.</summary>
    /// <exception cref="InvalidDataException">It can't be read.</exception>
    public static stExternInfo Unpack(byte[]? packed)
    {
        try
        {
            var info = Serializer.Deserialize<stExternInfo>(ZipHelper.Decompress(packed ?? [], Largest).AsSpan());
            return info.lstBubble.Count + info.lstPimm.Count <= MostActors ? info : throw new InvalidDataException("Too much floats about");
        }
        catch (Exception exception) when (exception is not InvalidDataException)
        {
            // The serializer throws whatever the bytes lead it to.
            throw new InvalidDataException(exception.Message, exception);
        }
    }
}

using System.IO.Compression;
using System.Text;

namespace Pimm.Shared.Wire;

/// <summary>Gzip for maps, the base's records and replays.</summary>
public static class ZipHelper
{
    /// <summary>Other players' maps and recordings are unpacked too: a small file must not fill the memory.</summary>
    public const int Largest = 64 * 1024 * 1024;

    public static byte[] Compress(byte[] rawData)
    {
        using var packed = new MemoryStream();
        using (var gzip = new GZipStream(packed, CompressionLevel.Optimal))
        {
            gzip.Write(rawData);
        }

        return packed.ToArray();
    }

    /// <param name="largest">How much it may unpack to.</param>
    /// <exception cref="InvalidDataException">The data is no gzip, was cut short or is too large.</exception>
    public static byte[] Decompress(byte[] zippedData, int largest = Largest)
    {
        if (zippedData.Length == 0)
        {
            // What nothing is packed to.
            return [];
        }

        using var gzip = new GZipStream(new MemoryStream(zippedData), CompressionMode.Decompress);
        using var raw = new MemoryStream();
        var piece = new byte[16 * 1024];
        while (gzip.Read(piece) is > 0 and var count)
        {
            if (raw.Length + count > largest)
            {
                throw new InvalidDataException("The unpacked data is too large");
            }

            raw.Write(piece, 0, count);
        }

        return raw.ToArray();
    }

    public static byte[]? ZipString(string? rawString) =>
        string.IsNullOrEmpty(rawString) ? null : Compress(Encoding.UTF8.GetBytes(rawString));

    public static string UnzipString(byte[]? zippedData) =>
        zippedData is null or [] ? "" : Encoding.UTF8.GetString(Decompress(zippedData));

    /// <summary>For texts that travel as text.</summary>
    public static string GZipCompressString(string? rawString) =>
        ZipString(rawString) is { } zipped ? Convert.ToBase64String(zipped) : "";

    public static string GZipDecompressString(string? zippedString) =>
        string.IsNullOrEmpty(zippedString) ? "" : UnzipString(Convert.FromBase64String(zippedString));
}

using System.Buffers.Binary;
using System.Text;
using SkiaSharp;

namespace Pimm.Packer;

/// <summary>The picture of the program's file, in the forms that Windows and macOS want. It is the one of the game's window.</summary>
internal static class ProgramIcon
{
    private const string Source = "content/art/textures/icon.svg";

    private static readonly int[] SidesOnWindows = [16, 24, 32, 48, 64, 256];

    private static readonly (string Type, int Side)[] KindsOnMac = [("ic11", 32), ("ic12", 64), ("ic07", 128), ("ic08", 256), ("ic09", 512)];

    /// <summary>Draws both files beside the packed content, unless they are there already.</summary>
    public static void Draw(Repository repository)
    {
        var (windows, mac) = (Path.Combine(repository.Packed, "pimm.ico"), Path.Combine(repository.Packed, "pimm.icns"));
        var source = new FileInfo(repository.FullPath(Source));
        if (!source.Exists || (File.GetLastWriteTimeUtc(windows) >= source.LastWriteTimeUtc && File.GetLastWriteTimeUtc(mac) >= source.LastWriteTimeUtc))
        {
            return;
        }

        using var picture = new SvgPicture(Source, repository.Read(Source));
        File.WriteAllBytes(windows, ForWindows([.. SidesOnWindows.Select(side => (side, Draw(picture, side)))]));
        File.WriteAllBytes(mac, ForMac([.. KindsOnMac.Select(kind => (kind.Type, Draw(picture, kind.Side)))]));
    }

    private static byte[] Draw(SvgPicture picture, int side)
    {
        using var bitmap = new SKBitmap(side, side);
        using var canvas = new SKCanvas(bitmap);
        canvas.Scale(side / picture.Whole.X);
        picture.Draw(canvas);
        return Art.Encode(bitmap);
    }

    /// <summary>A list of sizes and places, then the pictures.</summary>
    private static byte[] ForWindows((int Side, byte[] Png)[] pictures)
    {
        const int Head = 6;
        const int Entry = 16;
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        writer.Write([0, 0, 1, 0, (byte)pictures.Length, 0]);
        var place = Head + (Entry * pictures.Length);
        foreach (var (side, png) in pictures)
        {
            // 256 is written as 0. Then come colours of a palette, planes and bits of a pixel.
            writer.Write([(byte)side, (byte)side, 0, 0, 1, 0, 32, 0]);
            writer.Write(png.Length);
            writer.Write(place);
            place += png.Length;
        }

        Array.ForEach(pictures, picture => writer.Write(picture.Png));
        return file.ToArray();
    }

    /// <summary>Each picture after its kind and length; the whole has the same form.</summary>
    private static byte[] ForMac((string Type, byte[] Png)[] pictures) =>
        Chunk("icns", [.. pictures.SelectMany(picture => Chunk(picture.Type, picture.Png))]);

    private static byte[] Chunk(string type, byte[] data)
    {
        var length = new byte[4];
        BinaryPrimitives.WriteInt32BigEndian(length, 8 + data.Length);
        return [.. Encoding.ASCII.GetBytes(type), .. length, .. data];
    }
}

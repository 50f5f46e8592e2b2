using System.Globalization;
using System.Text;

namespace Pimm.Core.Bundles;

/// <summary>The file that holds a bundle, without its extension, and how long it is, if the list says so.</summary>
internal sealed record BundleFile(string Name, long? Size)
{
    public string PathIn(string folder) => Path.Combine(folder, Name + Bundle.Extension);

    /// <summary>False also for an unfinished or damaged file.</summary>
    public bool IsIn(string folder) => new FileInfo(PathIn(folder)) is { Exists: true, Length: > 0 and var length } && length == (Size ?? length);
}

/// <summary>Reads the two lists that come with the bundles. What fails throws an <see cref="IOException"/> or <see cref="InvalidDataException"/>.</summary>
internal static class BundleList
{
    public const string Folder = "Android";
    public const string Manifest = "assetBundleManifest";
    public const string Depend = "assetBundleDepend";

    /// <summary>The bundles that came with the program.</summary>
    public static string Package => Path.Combine(Folders.Package, Folder);

    /// <summary>The names of all bundles.</summary>
    public static string[] ReadManifest(Func<byte[]> content) => Read("AssetBundle", () =>
    {
        using var bundle = Bundle.Open(Manifest, content());
        return bundle?.Read("manifest", Manifest) is { } names
            ? Encoding.UTF8.GetString(names.Span).Split('\n', StringSplitOptions.RemoveEmptyEntries)
            : throw new InvalidDataException($"{Manifest} holds no names");
    });

    /// <summary>The files of the bundles by name.</summary>
    public static Dictionary<string, BundleFile> ReadDepend(Func<byte[]> content) => Read("AssetBundleDepend", () =>
    {
        var files = new Dictionary<string, BundleFile>();
        foreach (var bundle in XmlText.Parse(Depend, content()).Elements())
        {
            var name = (string?)bundle.Attribute("NAME") ?? "";
            var file = (string?)bundle.Element("VALUE") ?? "";
            var size = long.TryParse((string?)bundle.Element("SIZE"), NumberStyles.None, CultureInfo.InvariantCulture, out var bytes) ? bytes : (long?)null;
            if (IsPlain(file) && !files.TryAdd(name, new BundleFile(file, size)))
            {
                throw new InvalidDataException($"{Depend} names {name} twice");
            }
        }

        return files;
    });

    /// <summary>The files of these bundles. One without a file is left out.</summary>
    public static List<BundleFile> FilesOf(string[] names, Dictionary<string, BundleFile> list)
    {
        foreach (var name in names.Where(name => !list.ContainsKey(name)))
        {
            Log.Error($"ERROR !!!! The bundle {name} has no usable file");
        }

        return [.. names.Where(list.ContainsKey).Select(name => list[name])];
    }

    private static T Read<T>(string what, Func<T> read)
    {
        try
        {
            return read();
        }
        catch (Exception exception)
        {
            Log.Error($"{what} Init Fail:{exception.Message}");
            throw;
        }
    }

    /// <summary>The list may come from a server, and its names become paths and parts of addresses.</summary>
    private static bool IsPlain(string file) =>
        file.Length > 0 && file[0] != '.' && file.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '_' or '-' or '.');
}

using System.IO.Compression;

namespace Pimm.Engine;

/// <summary>
/// A file of packed assets: a ZIP archive whose entries are called "templates/shop/UIShop". Assets are found by their
/// own name, "UIShop", whatever case its letters have; the folders in between may be written but needn't.
/// </summary>
public sealed class Bundle : IAssetStore, IDisposable
{
    public const string Extension = ".bytes";

    private readonly ZipArchive _archive;
    private readonly Dictionary<string, ZipArchiveEntry> _entries = new(StringComparer.OrdinalIgnoreCase);

    private Bundle(string name, Stream content)
    {
        Name = name;
        _archive = new ZipArchive(content, ZipArchiveMode.Read);
        Names = [.. _archive.Entries.Select(entry => entry.FullName)];
        foreach (var entry in _archive.Entries)
        {
            _entries.TryAdd(entry.FullName, entry);
        }

        foreach (var entry in _archive.Entries)
        {
            _entries.TryAdd(entry.FullName[..(entry.FullName.IndexOf('/') + 1)] + entry.Name, entry);
        }
    }

    public string Name { get; }

    public IReadOnlyCollection<string> Names { get; }

    /// <summary>Opens a bundle file; null when it is missing or broken, and the log says so.</summary>
    public static Bundle? Open(string path) => Open(
        Path.GetFileNameWithoutExtension(path),
        // On Windows an open file could not be deleted otherwise when a newer one takes its place.
        () => new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete));

    /// <summary>Opens a bundle that was read or downloaded whole.</summary>
    public static Bundle? Open(string name, byte[] content) => Open(name, () => new MemoryStream(content, writable: false));

    /// <summary>Opens every bundle of a packed content for <see cref="Assets"/>.</summary>
    public static void OpenAll(string folder)
    {
        if (!Directory.Exists(folder))
        {
            Log.Error($"There is no content in {folder}");
            return;
        }

        foreach (var file in Directory.EnumerateFiles(folder, "*_*" + Extension, SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            if (Open(file) is { } bundle)
            {
                Assets.Open(bundle);
            }
        }
    }

    public ReadOnlyMemory<byte>? Read(string folder, string name)
    {
        if (!_entries.TryGetValue($"{folder}/{name}", out var entry))
        {
            return null;
        }

        var data = new byte[entry.Length];
        lock (_archive)
        {
            using var content = entry.Open();
            content.ReadExactly(data);
        }

        return data;
    }

    public void Dispose() => _archive.Dispose();

    public override string ToString() => $"{Name}, {Names.Count} assets";

    private static Bundle? Open(string name, Func<Stream> open)
    {
        Stream? content = null;
        try
        {
            content = open();
            return new Bundle(name, content);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            content?.Dispose();
            Log.Error($"The bundle {name} can't be opened: {exception.Message}");
            return null;
        }
    }
}

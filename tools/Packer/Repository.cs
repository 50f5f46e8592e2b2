namespace Pimm.Packer;

/// <summary>The folder of the project's sources. All paths here are relative to it, with "/" on every system.</summary>
public sealed class Repository(string root)
{
    public string Root { get; } = root;

    /// <summary>Where the packed content goes.</summary>
    public string Packed => Path.Combine(Root, "artifacts", "content");

    /// <summary>The sources from which the running program was built; null for a program that was installed without them.</summary>
    public static Repository? Find()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
        {
            if (File.Exists(Path.Combine(folder.FullName, "Pimm.slnx")))
            {
                return new Repository(folder.FullName);
            }
        }

        return null;
    }

    public string FullPath(string path) => Path.Combine(Root, path);

    /// <summary>The files in a folder and everywhere below it, in the same order on every machine.</summary>
    public IReadOnlyList<string> Files(string folder, string pattern = "*")
    {
        var place = new DirectoryInfo(FullPath(folder));
        return !place.Exists ? [] : [.. place.EnumerateFiles(pattern, SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(Root, file.FullName).Replace('\\', '/'))
            .Order(StringComparer.Ordinal)];
    }

    public string ReadText(string path) => File.ReadAllText(FullPath(path));

    public byte[] Read(string path) => File.ReadAllBytes(FullPath(path));
}

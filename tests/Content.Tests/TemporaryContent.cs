using Pimm.Packer;

namespace Pimm.Content.Tests;

/// <summary>Content of a test's own, in a folder that goes with it.</summary>
internal sealed class TemporaryContent : IDisposable
{
    public Repository Repository { get; } = new(Directory.CreateTempSubdirectory("content").FullName);

    public void Write(string path, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Repository.FullPath(path))!);
        File.WriteAllText(Repository.FullPath(path), text);
    }

    public IReadOnlyList<string> Pack() => new ContentPacker(Repository).Pack();

    public void Dispose() => Directory.Delete(Repository.Root, recursive: true);
}

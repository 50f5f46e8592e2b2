using Pimm.Engine;
using Pimm.Packer;

namespace Pimm.Content.Tests;

public sealed class PackingTests : IDisposable
{
    private readonly Repository _repository = new(Directory.CreateTempSubdirectory("packing").FullName);

    public void Dispose() => Directory.Delete(_repository.Root, recursive: true);

    [Fact]
    public void Only_what_changed_is_packed_again()
    {
        Write("content/templates/shop/UIShop.xml", "<Object/>");
        Write("content/templates/scenes/Beach.xml", "<Object/>");
        Write("content/tables/Tank.csv", "mID\n1\n");

        Assert.Empty(Pack());
        var before = Bundles();
        Assert.Equal(["level_beach", "tables", "templates"], before.Keys);

        Write("content/templates/shop/UIShop.xml", "<Object name='new'/>");
        Assert.Empty(Pack());
        var after = Bundles();
        Assert.NotEqual(before["templates"], after["templates"]);
        Assert.Equal(before["tables"], after["tables"]);
        Assert.Equal("<Object name='new'/>"u8, Bundle.Open(after["templates"])!.Read("templates", "UIShop")!.Value.Span);
    }

    [Fact]
    public void Faults_are_told_in_every_run_until_they_are_mended()
    {
        Write("content/tables/Tank.csv", "mID\none\n");
        Write("content/tables/Item.csv", "mID\n1\n");

        Assert.StartsWith("content/tables/Tank.csv:2: ", Assert.Single(Pack()));
        Assert.StartsWith("content/tables/Tank.csv:2: ", Assert.Single(Pack()));
        Assert.Equal(["tables/Item"], Bundle.Open(Bundles()["tables"])!.Names);

        Write("content/tables/Tank.csv", "mID\n1\n");
        Assert.Empty(Pack());
    }

    private IReadOnlyList<string> Pack() => new ContentPacker(_repository).Pack();

    private SortedDictionary<string, string> Bundles() => new(Directory.GetFiles(_repository.Packed, "*_*.bytes", SearchOption.AllDirectories)
        .ToDictionary(path => Path.GetFileName(path)[..Path.GetFileName(path).LastIndexOf('_')]));

    private void Write(string path, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(_repository.FullPath(path))!);
        File.WriteAllText(_repository.FullPath(path), text);
    }
}

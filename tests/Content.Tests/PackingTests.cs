using Pimm.Engine;
using Pimm.Engine.Drawing;
using Pimm.Packer;

namespace Pimm.Content.Tests;

[Collection("One world at a time")]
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

    [Fact]
    public void Pictures_become_sprites_with_their_edges_and_further_names()
    {
        Write("content/art/signs/panel.svg", """
            <svg xmlns="http://www.w3.org/2000/svg" width="20" height="30" viewBox="-2 0 20 30" data-border="5" data-outset="2 4 2 0">
              <rect width="16" height="26" fill="#ff0000"/>
            </svg>
            """);
        Write("content/art/signs/broken.svg", "<svg xmlns='http://www.w3.org/2000/svg' height='8'/>");
        Write("content/art/names.csv", "name,sprite\nic_panel,panel\n");
        Assert.StartsWith("content/art/signs/broken.svg:1: ", Assert.Single(Pack()));
        File.Delete(_repository.FullPath("content/art/signs/broken.svg"));
        Assert.Empty(Pack());

        using var host = new Host();
        new ContentPacker(_repository).OpenAll();
        var atlas = Assets.Get<Atlas>("signs")!;

        var sprite = atlas.Sprites["ic_panel"];
        Assert.Equal((new Vector2(16, 26), new Edges(5, 5, 5, 5), new Edges(2, 4, 2, 0)), (sprite.Size, sprite.Border, sprite.Outset));
        var page = atlas.Page(0, 3);
        var middle = (sprite.UpperLeft + sprite.LowerRight) / 2 * new Vector2(page.Width, page.Height);
        Assert.Equal([255, 0, 0, 255], page.Pixels.Skip((((int)middle.Y * page.Width) + (int)middle.X) * 4).Take(4));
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

using Pimm.Engine;
using Pimm.Engine.Drawing;
using Pimm.Packer;

namespace Pimm.Content.Tests;

[Collection("One world at a time")]
public sealed class PackingTests : IDisposable
{
    private readonly TemporaryContent _content = new();

    public void Dispose() => _content.Dispose();

    [Fact]
    public void Only_what_changed_is_packed_again()
    {
        _content.Write("content/templates/shop/UIShop.xml", "<Object/>");
        _content.Write("content/templates/scenes/Beach.xml", "<Object/>");
        _content.Write("content/tables/Tank.csv", "mID\n1\n");

        Assert.Empty(_content.Pack());
        var before = Bundles();
        Assert.Equal(["level_beach", "tables", "templates"], before.Keys);

        _content.Write("content/templates/shop/UIShop.xml", "<Object name='new'/>");
        Assert.Empty(_content.Pack());
        var after = Bundles();
        Assert.NotEqual(before["templates"], after["templates"]);
        Assert.Equal(before["tables"], after["tables"]);
        Assert.Equal("<Object name='new'/>"u8, Bundle.Open(after["templates"])!.Read("templates", "UIShop")!.Value.Span);
    }

    [Fact]
    public void What_has_just_changed_is_packed_also_when_its_size_and_time_stay()
    {
        const string Table = "content/tables/Tank.csv";
        foreach (byte number in (ReadOnlySpan<byte>)[1, 2])
        {
            _content.Write(Table, $"mID\n{number}\n");
            File.SetLastWriteTimeUtc(_content.Repository.FullPath(Table), DateTime.UtcNow.Date.AddDays(2));
            Assert.Empty(_content.Pack());
            using var tables = Bundle.Open(Bundles()["tables"])!;
            Assert.Equal([0x0A, 2, 0x08, number], tables.Read("tables", "Tank")!.Value.ToArray());
        }
    }

    [Fact]
    public void Faults_are_told_in_every_run_until_they_are_mended()
    {
        _content.Write("content/tables/Tank.csv", "mID\none\n2\n");
        _content.Write("content/tables/Item.csv", "mID\n1\n");

        Assert.StartsWith("content/tables/Tank.csv:2: ", Assert.Single(_content.Pack()));
        Assert.StartsWith("content/tables/Tank.csv:2: ", Assert.Single(_content.Pack()));
        Assert.Equal([0x0A, 2, 0x08, 2], Bundle.Open(Bundles()["tables"])!.Read("tables", "Tank")!.Value.ToArray());

        _content.Write("content/tables/Tank.csv", "mID\n1\n");
        Assert.Empty(_content.Pack());
    }

    [Fact]
    public void Pictures_become_sprites_with_their_edges_and_further_names()
    {
        _content.Write("content/art/signs/panel.svg", """
            <svg xmlns="http://www.w3.org/2000/svg" width="20" height="30" viewBox="-2 0 20 30" data-border="5" data-outset="2 4 2 0">
              <rect width="16" height="26" fill="#ff0000"/>
            </svg>
            """);
        _content.Write("content/art/signs/broken.svg", "<svg xmlns='http://www.w3.org/2000/svg' height='8'/>");
        _content.Write("content/art/names.csv", "name,sprite\nic_panel,panel\n");
        _content.Write("content/art/signs/torn.svg", "<svg>\n");

        // The others are there all the same.
        Assert.Equal(["content/art/signs/broken.svg:1", "content/art/signs/torn.svg:2"], _content.Pack().Select(fault => fault.Split(": ")[0]).Order());

        using var host = new Host();
        new ContentPacker(_content.Repository).OpenAll();
        var atlas = Assets.Get<Atlas>("signs")!;

        var sprite = atlas.Sprites["ic_panel"];
        Assert.Equal((new Vector2(16, 26), new Edges(5, 5, 5, 5), new Edges(2, 4, 2, 0)), (sprite.Size, sprite.Border, sprite.Outset));
        var page = atlas.Page(0, 3);
        var middle = (sprite.UpperLeft + sprite.LowerRight) / 2 * new Vector2(page.Width, page.Height);
        Assert.Equal([255, 0, 0, 255], page.GetPixels().Skip((((int)middle.Y * page.Width) + (int)middle.X) * 4).Take(4));
    }

    private SortedDictionary<string, string> Bundles() => new(Directory.GetFiles(_content.Repository.Packed, "*_*.bytes", SearchOption.AllDirectories)
        .ToDictionary(path => Path.GetFileName(path)[..Path.GetFileName(path).LastIndexOf('_')]));
}

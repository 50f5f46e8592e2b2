using System.IO.Compression;
using System.Text;
using Pimm.Engine.Drawing;

namespace Pimm.Engine.Tests.Content;

public class AssetFileTests : HostTest
{
    [Fact]
    public void Assets_are_found_in_bundles_by_their_own_name()
    {
        var bundle = Bundle.Open("test", Zip("templates/shop/UIShop", "sounds/Press"))!;

        Assert.Equal("templates/shop/UIShop", Text(bundle.Read("templates", "uishop")));
        Assert.Equal("templates/shop/UIShop", Text(bundle.Read("templates", "shop/UIShop")));
        Assert.Null(bundle.Read("templates", "Press"));
        Assert.Null(bundle.Read("templates", "../sounds/Press"));
        Assert.Equal(["templates/shop/UIShop", "sounds/Press"], bundle.Names);
        NoFaults();
    }

    [Fact]
    public void A_missing_or_broken_bundle_is_null_and_one_line_in_the_log()
    {
        Assert.Null(Bundle.Open("/nowhere/at.bytes"));
        Assert.Null(Bundle.Open("half", Zip("templates/shop/UIShop")[..50]));

        Assert.Equal(2, Faults.Count);
    }

    [Fact]
    public void Damaged_assets_are_null_and_one_line_each_in_the_log()
    {
        var file = Zip("atlases/a", "textures/a", "sounds/a", "skeletons/a", "behaviours/a", "templates/a", "templates/cut", "templates/kit/Sign");
        // The packed bytes of one, behind its name.
        var cut = file.AsSpan().IndexOf("templates/cut"u8) + "templates/cut".Length;
        file.AsSpan(cut, 8).Fill(0xFF);
        Assets.Open(Bundle.Open("test", file)!);

        for (var i = 0; i < 2; i++)
        {
            Assert.Null(Assets.Get<Atlas>("a"));
            Assert.Null(Assets.Get<Texture>("a"));
            Assert.Null(Assets.Get<AudioClip>("a"));
            Assert.Null(Assets.Get<ClipSet>("a"));
            Assert.Null(Assets.Get<BehaviourTree>("a"));
            Assert.Null(Assets.Get<Template>("a"));
            Assert.Null(Assets.Get<Template>("cut"));
        }

        Assert.Equal(7, Faults.Count);
        Assert.Null(Pimm.Engine.Templates.Kit.Element("Sign"));
        Assert.Equal(8, Faults.Count);
    }

    [Fact]
    public void Several_threads_read_templates_that_share_their_parts()
    {
        var names = Enumerable.Range(0, 50).Select(static number => $"Sign{number}").ToArray();
        var files = names.Select(static name => ($"templates/{name}", $"<Object name='{name}'><Post high='2'/><Board/><Board/></Object>"));
        Assets.Open(Bundle.Open("test", Zip([
            .. files, ("templates/kit/Post", "<Post high='1'><Object name='Post'><Box size='1 {high} 1'/></Object></Post>"),
            ("templates/kit/Board", "<Board><Object name='Board'><Post/><Box size='2 1 1'/></Object></Board>"),
        ]))!);

        var read = names.Concat(names).AsParallel().AsOrdered().WithDegreeOfParallelism(8).Select(Assets.Get<Template>).ToArray();

        Assert.Equal(names.Concat(names), read.Select(static template => template?.Create().Name));
        Assert.Equal(read[..50], read[50..]);
        Assert.Equal(3, read.SelectMany(static template => template!.FindMeshes()).Select(static part => part.Mesh).Distinct().Count());
        NoFaults();
    }

    [Fact]
    public void Csv_keeps_empty_lines_and_reads_quotes() => Assert.Equal(
        [["1", "a, \"b\"", ""], [], ["two\nlines"], ["", ""]],
        CsvText.Read("1,\"a, \"\"b\"\"\",\n\r\n\"two\nlines\"\n,\n"));

    [Theory]
    [InlineData("<!DOCTYPE x [<!ENTITY y SYSTEM 'file:///etc/hostname'>]><x>&y;</x>")]
    [InlineData("<x>\n<y></x>")]
    public void Unsafe_and_broken_xml_is_refused(string text)
    {
        var fault = Assert.Throws<InvalidDataException>(() => XmlText.Parse("a.xml", Encoding.UTF8.GetBytes(text)));

        Assert.StartsWith("a.xml:", fault.Message);
    }

    [Fact]
    public void Xml_fills_plain_objects()
    {
        var area = XmlText.Read<Area>("a.xml", "<Area><Id>3</Id><Empty/><Stray/><Spots><Spot><X>1.5</X></Spot></Spots></Area>"u8.ToArray());

        Assert.Equal((3, "", null, 1.5f), (area.Id, area.Empty, area.Missing, area.Spots.Single().X));
    }

    private static string? Text(ReadOnlyMemory<byte>? data) => data is { } found ? Encoding.UTF8.GetString(found.Span) : null;

    private static byte[] Zip(params string[] names) => Zip(Array.ConvertAll(names, static name => (name, name)));

    private static byte[] Zip((string Name, string Text)[] files)
    {
        var file = new MemoryStream();
        using (var archive = new ZipArchive(file, ZipArchiveMode.Create))
        {
            foreach (var (name, text) in files)
            {
                using var entry = archive.CreateEntry(name).Open();
                entry.Write(Encoding.UTF8.GetBytes(text));
            }
        }

        return file.ToArray();
    }

    public sealed class Area
    {
        public int Id;
        public string? Empty;
        public string? Missing;
        public List<Spot> Spots = [];
    }

    public sealed class Spot
    {
        public float X;
    }
}

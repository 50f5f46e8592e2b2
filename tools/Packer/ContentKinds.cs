using System.Collections.Concurrent;
using System.Xml.Linq;
using Pimm.Engine;
using Pimm.Engine.Audio.Synthesis;
using Pimm.Engine.Drawing;
using Pimm.Shared.Tables;

namespace Pimm.Packer;

/// <summary>Which files of <c>content/</c> are packed how, and into which bundle.</summary>
internal static class ContentKinds
{
    /// <summary>Open before all others: what the first screen needs.</summary>
    public const string BuiltIn = "builtin";

    private const string Here = "tools/Packer/ContentKinds.cs";

    private static readonly string[] ArtCode =
        [Here, "tools/Packer/Art.cs", "tools/Packer/ArtPicture.cs", "tools/Packer/SvgPicture.cs", "src/Engine/Drawing/Atlas.cs"];

    public static IEnumerable<PackJob> Plan(Repository repository) =>
    [
        .. AsTheyAre(repository, "content/templates", "*.xml", TemplateBundle),
        .. AsTheyAre(repository, "content/skeletons", "*", _ => "skeletons"),
        .. BattleMaps(repository),
        .. AsTheyAre(repository, "content/behaviours", "*.xml", _ => "behaviours"),
        .. repository.Files(SkillFile.Folder, "*.xml").Select(file => new PackJob(
            "skills",
            [file],
            [Here, "tools/Packer/SkillFile.cs"],
            () => SkillFile.Pack(file, repository.Read(file)))),
        .. AsTheyAre(repository, "content/tables", "*.xml", _ => BuiltIn),
        .. repository.Files("content/tables", "*.csv").Select(file => Table(repository, NameOf(file), NameOf(file), [file])),
        .. repository.Files("content/texts", "*.csv").GroupBy(LanguageOf).Select(files => Table(repository, "Language", files.Key, [.. files])),
        .. Atlases(repository),
        .. ModelPictures(repository, "heroes", "hero_"),
        .. ModelPictures(repository, "creatures", ""),
        .. repository.Files("content/art/textures", "*.svg").Select(file => new PackJob(
            BuiltIn,
            [file],
            ArtCode,
            () => [new PackedEntry($"{Texture.Folder}/{NameOf(file)}", Art.PackTexture(file, repository.Read(file)), IsPacked: true)])),
        .. repository.Files("content/sounds", "*.sounds").Select(file => Sounds(repository, file, "sounds")),
        .. repository.Files("content/music", "*.music").Select(file => Sounds(repository, file, "music")),
    ];

    /// <summary>Scenes have a bundle each, because the game opens them by name; so have the blocks of maps.</summary>
    private static string TemplateBundle(string file) => file.Split('/')[2] switch
    {
        "kit" or "startup" or "ui" => BuiltIn,
        "scenes" => "level_" + NameOf(file).ToLowerInvariant(),
        "blocks" => "blocks",
        _ => "templates",
    };

    private static string NameOf(string file) => Path.GetFileNameWithoutExtension(file);

    /// <summary>"content/templates/shop/UIShop.xml" is the asset "templates/shop/UIShop".</summary>
    private static string EntryOf(string file) => Path.ChangeExtension(file["content/".Length..], null);

    private static IEnumerable<PackJob> AsTheyAre(Repository repository, string folder, string pattern, Func<string, string> bundleOf) =>
        repository.Files(folder, pattern).GroupBy(bundleOf).Select(files => new PackJob(
            files.Key,
            [.. files],
            [Here],
            () => files.Select(file => new PackedEntry(EntryOf(file), repository.Read(file)))));

    /// <summary>Battle maps as the room reads them and as their ground is drawn, and the table of what stands on them.</summary>
    private static IEnumerable<PackJob> BattleMaps(Repository repository)
    {
        string[] code = [Here, "tools/Packer/BattleBlock.cs", "tools/Packer/BattleMap.cs"];
        var blocks = repository.Files(BattleBlock.Folder, "*.xml").ToArray();
        if (blocks.Length > 0)
        {
            yield return new PackJob("maps", blocks, code, () =>
                [new PackedEntry("maps/blocks", BattleBlock.PackTable(BattleBlock.ReadAll(repository).Values))]);
        }

        foreach (var file in repository.Files(BattleMap.Folder, "*.csv"))
        {
            yield return new PackJob("maps", [file, .. blocks], code, () =>
            {
                var map = new BattleMap(file, repository.ReadText(file), BattleBlock.ReadAll(repository));
                return
                [
                    new PackedEntry(EntryOf(file), repository.Read(file)),
                    new PackedEntry($"{TileText.Folder}/{NameOf(file)}", map.PackGround()),
                    new PackedEntry(EntryOf(file).Replace(NameOf(file), NameOf(file) + BattleMap.Turned, StringComparison.Ordinal), map.PackTurned()),
                    new PackedEntry($"{TileText.Folder}/{NameOf(file)}{BattleMap.Turned}", map.PackGround(isTurned: true)),
                ];
            });
        }
    }

    /// <summary>A language may have several files, so that several people can write: "English.csv" and "English.tables.csv".</summary>
    public static string LanguageOf(string file) => Path.GetFileName(file).Split('.')[0];

    private static PackJob Table(Repository repository, string table, string entry, string[] files) => new(
        table is "Language" or "Localization" ? BuiltIn : "tables",
        files,
        [Here, "src/Shared/Tables"],
        () => TableInfo.All.TryGetValue(table, out var info)
            ? PackRows(repository, info, entry, files)
            : throw new ContentException(files[0], 1, $"no row class in src/Shared/Tables is marked [Table(\"{table}\")]"));

    /// <summary>A table is packed without the lines that can't be read, and each of them is told.</summary>
    private static IEnumerable<PackedEntry> PackRows(Repository repository, TableInfo table, string entry, string[] files)
    {
        var mistakes = new List<string>();
        yield return new PackedEntry($"tables/{entry}", [.. files.SelectMany(file => table.Pack(repository.ReadText(file), file, mistakes.Add))]);
        if (mistakes.Count > 0)
        {
            throw new AggregateException(mistakes.Select(static mistake => new InvalidDataException(mistake)));
        }
    }

    /// <summary>Each folder below "art" makes an atlas.</summary>
    private static IEnumerable<PackJob> Atlases(Repository repository)
    {
        return repository.Files("content/art", "*.svg").GroupBy(file => file.Split('/')[2]).Where(files => files.Key != "textures").Select(files => new PackJob(
            BuiltIn,
            [.. files, .. repository.Files("content/art", "names.csv")],
            ArtCode,
            () => Draw(files)));

        IEnumerable<PackedEntry> Draw(IGrouping<string, string> files)
        {
            var names = repository.Files("content/art", "names.csv").SelectMany(file => CsvText.Read(repository.ReadText(file)).Skip(1))
                .Where(row => row.Length == 2).Select(row => (row[0], row[1])).ToList();
            var faults = new ConcurrentQueue<Exception>();
            yield return new PackedEntry(
                $"{Atlas.Folder}/{files.Key}", Art.PackAtlas(files.Select(file => (file, repository.Read(file))), names, faults), IsPacked: true);
            if (!faults.IsEmpty)
            {
                throw new AggregateException(faults);
            }
        }
    }

    /// <summary>Draws the models of a folder of templates: the tank "Rusty" is the sprite "hero_Rusty".</summary>
    private static IEnumerable<PackJob> ModelPictures(Repository repository, string folder, string prefix)
    {
        const string Templates = "content/templates/";
        var files = repository.Files($"{Templates}{folder}", "*.xml").ToArray();
        if (files.Length > 0)
        {
            yield return new PackJob(
                BuiltIn,
                [.. files, .. repository.Files($"{Templates}kit", "*.xml")],
                [.. ArtCode, "tools/Packer/ModelPicture.cs", "src/Engine/Drawing/Shapes", "src/Engine/Drawing/MeshBuilder.cs"],
                Draw);
        }

        IEnumerable<PackedEntry> Draw()
        {
            var kit = new TemplateKit(name => File.Exists(repository.FullPath($"{Templates}{name}.xml")) ? Read($"{Templates}{name}.xml") : null);
            var models = files.Select(
                file => (File: file, Parts: Template.Read(NameOf(file), Read(file), kit, static (_, _) => { }).FindMeshes().ToList())).ToList();
            var pictures = models.AsParallel().AsOrdered()
                .Select(ArtPicture (model) => new ModelPicture(model.File, prefix + NameOf(model.File), model.Parts)).ToList();
            yield return new PackedEntry($"{Atlas.Folder}/{folder}", Art.PackAtlas(pictures, []), IsPacked: true);
        }

        // Clips and sounds may not be packed yet, and nothing moves or is heard here.
        XElement Read(string file)
        {
            var root = XmlText.Parse(file, repository.Read(file));
            root.Descendants().Where(static element => element.Name.LocalName is "Skeleton" or "ZqAudioAttachedScript").Remove();
            return root;
        }
    }

    private static PackJob Sounds(Repository repository, string file, string bundle) => new(
        bundle,
        [file, .. repository.Files("content/music", "*.instruments").Where(_ => bundle == "music")],
        [Here, "src/Engine/Audio/AudioClip.cs", "src/Engine/Audio/PackedMusic.cs", "src/Engine/Audio/Loudness.cs", "src/Engine/Audio/Synthesis"],
        () => Render(repository.FullPath(file)));

    private static List<PackedEntry> Render(string path)
    {
        var sounds = Recipe.ReadFile(path).AsParallel().AsOrdered().Select(recipe => (Recipe: recipe, Packed: Pack(recipe, recipe.Render()))).ToList();

        // What players hear is looked at, not what was packed.
        var faults = sounds.SelectMany(static sound => SoundCheck.FindFaults(sound.Recipe, AudioClip.Read(sound.Recipe.Name, sound.Packed))).ToList();
        return faults.Count == 0
            ? sounds.ConvertAll(static sound => new PackedEntry($"{AudioClip.Folder}/{sound.Recipe.Name}", sound.Packed, IsPacked: true))
            : throw new InvalidDataException(string.Join("; ", faults));

        static byte[] Pack(Recipe recipe, AudioClip clip) => recipe.IsMusic ? clip.ToPackedMusic(recipe.IsLoop) : clip.ToWav();
    }
}

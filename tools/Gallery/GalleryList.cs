using Pimm.Game;
using System.Xml.Linq;
using Pimm.Engine.Drawing;
using Pimm.Engine.Ui;

namespace Pimm.Gallery;

/// <summary>Everything that can be looked at alone: all templates, the entries with sample data, and all sounds.</summary>
public static class GalleryList
{
    private const string KitFolder = "kit/";
    private const string SceneFolder = "scenes/";
    private const string SoundFolder = "sounds/";

    private static readonly string[] NoScreens =
    [
        KitFolder, SoundFolder, SkillStage.Folder, "ui/widgets/", "blocks/", "clips/",
        "creatures/", "effects/", "guards/", "heroes/", "island/", "models/", "things/", "trials/",
    ];

    /// <summary>Time enough for windows to open and things to fall into place.</summary>
    private const int FramesToSettle = 2 * Clock.FramesPerSecond;

    /// <summary>Effects are at their best soon after they began.</summary>
    private const int FramesOfEffect = 4;

    private static readonly IReadOnlyList<GalleryEntry> Entries = [.. typeof(GalleryEntry).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(GalleryEntry)) && !type.IsAbstract)
        .Select(type => (GalleryEntry)Activator.CreateInstance(type)!)];

    public static IEnumerable<string> Names => Assets.List(Template.Folder).Where(name => name != TemplateKit.StylesName)
        .Concat(Entries.Where(entry => entry.Name != entry.Template).Select(entry => "entries/" + entry.Name))
        .Concat(ClipStage.Names)
        .Concat(SkillStage.Names)
        .Concat(Assets.List(AudioClip.Folder).Select(name => SoundFolder + name));

    /// <summary>What players see of the interface, whole screens and parts. Kit elements look right only in their places.</summary>
    public static IEnumerable<string> Screens =>
        Names.Where(static name => !NeedsServer(name) && !NoScreens.Any(folder => name.StartsWith(folder, StringComparison.Ordinal)));

    public static bool NeedsServer(string name) => Entries.Any(entry => entry.NeedsServer && IsCalled(entry.Name, name));

    /// <summary>Opens an entry by its name, with or without its folder. False when there is none.</summary>
    public static bool Open(Host host, string name)
    {
        if (Names.FirstOrDefault(known => IsCalled(known, name)) is not { } found)
        {
            return false;
        }

        FaultBoard.Open();
        ActivityBoard.Open();
        TableOwners.Init();
        var ownName = found[(found.LastIndexOf('/') + 1)..];
        var entry = Entries.FirstOrDefault(entry => entry.Name.Equals(ownName, StringComparison.OrdinalIgnoreCase));
        if (found.StartsWith(SoundFolder, StringComparison.Ordinal))
        {
            SoundStage.Show(Assets.Get<AudioClip>(ownName)!);
        }
        else if (found.StartsWith(SkillStage.Folder, StringComparison.Ordinal))
        {
            SkillStage.Show(ownName);
        }
        else if (found.StartsWith(ClipStage.Folder, StringComparison.Ordinal) && ClipStage.Make(found) is { } phases)
        {
            Show(host, phases, entry: null);
        }
        else if (found.StartsWith(SceneFolder, StringComparison.Ordinal))
        {
            Scenes.Load(ownName);
            if (Names.FirstOrDefault(known => IsCalled(known, ownName + "Interface")) is { } front)
            {
                ShowInterface(Templates.Create(front)!);
                host.Frame();
            }
        }
        else if (found.StartsWith(KitFolder, StringComparison.Ordinal))
        {
            // A kit element is used as other templates use it, with the defaults of its parameters.
            Show(host, Use(ownName).Create(), entry);
        }
        else if (Templates.Create(entry?.Template ?? ownName) is { } made)
        {
            Show(host, made, entry);
        }

        return true;
    }

    /// <summary>Lets an entry come to rest, without waiting for the clock unless it has to hear from the server.</summary>
    public static void Settle(Host host, string name)
    {
        for (var frame = 0; NeedsServer(name) && frame < FramesToSettle; frame++)
        {
            host.Frame();
            Thread.Sleep(1000 / Clock.FramesPerSecond);
        }

        host.Frames(World.First<EffectLoop>() is null ? FramesToSettle : FramesOfEffect);
    }

    private static Template Use(string kitElement) => Template.Read(
        kitElement, new XElement(kitElement), Templates.Kit, (where, fault) => Log.Error($"{Template.Place(where)}: {fault}"));

    private static bool IsCalled(string known, string name) =>
        known.Equals(name, StringComparison.OrdinalIgnoreCase) || known.EndsWith("/" + name, StringComparison.OrdinalIgnoreCase);

    private static void ShowInterface(SceneObject shown)
    {
        var root = new SceneObject("UIRootCache") { Layer = Layers.UI, Keep = true };
        root.Add<UIRoot>();
        shown.SetLayerBelow(Layers.UI);
        shown.SetParent(root, keepWorld: false);
    }

    private static void Show(Host host, SceneObject shown, GalleryEntry? entry)
    {
        var isInterface = shown.GetBelow<Widget>(hidden: true) is not null;
        if (isInterface)
        {
            var root = Use("ScreenRoots").Create();
            shown.SetLayerBelow(Layers.UI);
            shown.SetParent(root, keepWorld: false);

            // Widgets are seldom seen on black.
            var backdrop = new SceneObject("Backdrop").Add<Camera>();
            (backdrop.Mask, backdrop.Background) = (0, Color.FromBytes(0x5C, 0x74, 0x9C));
        }

        entry?.Fill(shown);
        ButtonRow.Add(entry?.Buttons(shown) ?? []);
        host.Frame();
        if (shown.GetBelow<Particles>() is not null && shown.GetBelow<Model>() is null && shown.Get<Panel>() is null)
        {
            shown.Add<EffectLoop>();
        }

        if (!isInterface && shown.GetBelow<Renderer>() is not null && shown.GetBelow<Camera>() is null)
        {
            ModelStage.Place(shown);
        }
    }
}

using Pimm.Engine;
using Pimm.Engine.Drawing;
using Pimm.Engine.Ui;
using Pimm.Game.Screens.Shared;

namespace Pimm.Game.Startup;

/// <summary>
/// Reads what players see next on a thread of its own, so that no picture has to wait for it: first what the hall is made of, then
/// whatever opens from there.
/// </summary>
internal static class TemplatesAhead
{
    private static readonly string[] Hall = ["campsite", "UILogin", "NetTips"];

    /// <summary>By what is seen first. Maps of battles are left out: there are many, and a battle shows one.</summary>
    private static readonly string[] Families =
    [
        "creatures/", "heroes/", "blocks/", "island/", "ui/", "screens/", "effects/", "scenes/UI", "battle/Signs/", "battle/Pieces/", "chapters/",
    ];

    public static void Read()
    {
        _ = Task.Run(Sprites.UnpackAhead);
        _ = Task.Run(static () => Assets.Get<BehaviourTree>("PimmAI")?.CompileAhead());
        new Thread(ReadAll) { IsBackground = true, Name = "Templates ahead", Priority = ThreadPriority.BelowNormal }.Start();
    }

    /// <summary>Something will be seen in a moment.</summary>
    public static void ReadSoon(string name)
    {
        if (Launch.ReadsAhead)
        {
            _ = Task.Run(() => ReadTemplate(name));
        }
    }

    private static void ReadAll()
    {
        Array.ForEach(Hall, ReadTemplate);

        // The first question finds all doors among thousands of methods, and the hall would ask it.
        _ = Doors.Has(default);
        Read<ClipSet>("pimm");
        Read<ClipSet>("tank");
        var names = Assets.List(Template.Folder);
        foreach (var name in Families.SelectMany(family => names.Where(name => name.StartsWith(family, StringComparison.Ordinal))))
        {
            // The game asks without the folder.
            ReadTemplate(name[(name.LastIndexOf('/') + 1)..]);
        }
    }

    private static void ReadTemplate(string name)
    {
        if (Read<Template>(name) is { } template && Launch.PreparesMesh is { } prepare)
        {
            // Beside the reading, which the hall waits for more.
            _ = Task.Run(() => PrepareMeshes(template, prepare));
        }
    }

    private static void PrepareMeshes(Template template, Action<Mesh> prepare)
    {
        foreach (var (mesh, place) in template.FindMeshes())
        {
            prepare(place.GetDeterminant() < 0 ? mesh.InsideOut : mesh);
        }
    }

    private static T? Read<T>(string name)
        where T : Asset, IPackedAsset<T>
    {
        var asset = Assets.Get<T>(name);

        // The game may want something else in between.
        Thread.Sleep(1);
        return asset;
    }
}

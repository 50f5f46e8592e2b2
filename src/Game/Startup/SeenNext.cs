using System.Diagnostics;
using Pimm.Engine.Ui;
using Pimm.Game.Base;
using Pimm.Game.Screens.Shared;

namespace Pimm.Game.Startup;

/// <summary>Has other threads read what players see next: first what the hall is made of, then whatever opens from there.</summary>
internal static class SeenNext
{
    private static readonly string[] Hall = [TileMapEditorManager.IslandScene, "UILogin", "NetTips"];

    /// <summary>By what is seen first. Maps of battles are left out: there are many, and a battle shows one.</summary>
    private static readonly string[] Families =
    [
        "creatures/", "effects/GatherForce", "effects/Cheer", "heroes/", "blocks/", "island/", "ui/", "screens/", "effects/", "scenes/UI", "battle/Signs/",
        "battle/Pieces/", "chapters/",
    ];

    public static void Read()
    {
        if (!TemplatesAhead.IsOn)
        {
            return;
        }

        _ = Task.Run(Sprites.UnpackAhead);
        _ = Task.Run(static () => Assets.Get<BehaviourTree>("PimmAI")?.CompileAhead());
        Array.ForEach(Hall, TemplatesAhead.ReadSoon);
        new Thread(ReadAll) { IsBackground = true, Name = "Templates ahead", Priority = ThreadPriority.BelowNormal }.Start();
    }

    private static void ReadAll()
    {
        // The first question finds all doors among thousands of methods, and the hall would ask it.
        _ = Doors.Has(default);
        _ = Assets.Get<ClipSet>("pimm");
        _ = Assets.Get<ClipSet>("tank");
        var names = Assets.List(Template.Folder);
        foreach (var name in Families.SelectMany(family => names.Where(name => name.StartsWith(family, StringComparison.Ordinal))).Distinct())
        {
            var began = Stopwatch.GetTimestamp();

            // The game asks without the folder.
            TemplatesAhead.Read(name[(name.LastIndexOf('/') + 1)..]);
            if (Device.HasFewCores)
            {
                // The game would stand still while the hall opens: Linux gives a thread of low priority as much as any other.
                Thread.Sleep(2 * Stopwatch.GetElapsedTime(began));
            }
        }

        // Reading has left more than all that stays. Who doesn't fight soon would keep it for long.
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
    }
}

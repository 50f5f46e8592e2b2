namespace Pimm.Engine;

/// <summary>A loaded scene: the root objects that came with it, and those made while it was the active one.</summary>
public sealed class Scene(string name)
{
    public string Name { get; } = name;
}

/// <summary>
/// Scenes are templates of root objects. They are loaded as the only one or on top of the others.
/// </summary>
public static class Scenes
{
    private static readonly Static<State> Current = new(() => new State());

    /// <summary>The scene that new root objects belong to: the one that was last loaded as the only one.</summary>
    public static Scene Active => Current.Value.Loaded[0];

    /// <summary>Told with the name of the next scene before the others go, while all that is in them still lives. Without a name the game ends.</summary>
    public static Notice<string> Leaving => Current.Value.Leaving;

    /// <summary>The scene that was asked for last, as long as it isn't there yet.</summary>
    public static string? Coming => Current.Value.Waiting.LastOrDefault()?.Name;

    /// <summary>The next frame shows another scene in place of all that is there.</summary>
    internal static bool AreGoing => Current.Value.Waiting.Exists(static load => load is { OnTop: false, Made: not null });

    public static bool IsLoaded(string name) => Current.Value.Loaded.Exists(scene => scene.Name == name);

    /// <summary>
    /// Loads a scene; its objects are there from the next frame on. What follows can wait for the result in a routine.
    /// </summary>
    /// <param name="onTop">Leaves the other scenes as they are. Otherwise everything without <see cref="SceneObject.Keep"/> goes.</param>
    public static SceneLoad Load(string name, bool onTop = false)
    {
        // Made now and shown then: together they would make the next picture late.
        var load = new SceneLoad(name, onTop) { Made = Assets.Get<Template>(name)?.Build(Layers.Default) };
        Current.Value.Waiting.Add(load);
        return load;
    }

    /// <summary>Destroys what belongs to a scene that was loaded on top.</summary>
    public static void Unload(string name)
    {
        var state = Current.Value;
        if (state.Loaded.FindLast(scene => scene.Name == name) is not { } unloaded)
        {
            return;
        }

        if (state.Loaded.Count == 1)
        {
            Log.Warning($"The only scene, {name}, can't be unloaded");
            return;
        }

        state.Loaded.Remove(unloaded);
        Empty(root => root.Scene == unloaded && !root.Keep);
    }

    /// <summary>Shows what was asked for since the last frame, before any of this frame's game code.</summary>
    internal static void FinishLoads()
    {
        var state = Current.Value;
        var loads = state.Waiting.ToArray();
        state.Waiting.Clear();
        foreach (var load in loads)
        {
            if (load.Made is not { } made)
            {
                // The scenes that are there stay.
                load.Finish(succeeded: false);
                continue;
            }

            if (!load.OnTop)
            {
                state.Leaving.Tell(load.Name);
                Empty(static root => !root.Keep);
                state.Loaded.Clear();
                World.CleanUp();
            }

            // A scene is the children of its template's outermost object.
            var scene = new Scene(load.Name);
            state.Loaded.Add(scene);
            World.PlaceRoots(made.Children.ToArray(), scene);
            load.Finish(succeeded: true);
        }
    }

    /// <summary>All of a scene goes at once: no hook sees it half-emptied.</summary>
    private static void Empty(Predicate<SceneObject> which) => World.Roots.FindAll(which).ForEach(static root => root.Destroy());

    private sealed class State
    {
        public readonly List<Scene> Loaded = [new Scene("")];
        public readonly List<SceneLoad> Waiting = [];
        public readonly Notice<string> Leaving = new();
    }
}

/// <summary>A scene on its way. Routines can wait for it.</summary>
public sealed class SceneLoad(string name, bool onTop) : Wait
{
    private bool _finished;

    public string Name { get; } = name;

    public bool OnTop { get; } = onTop;

    /// <summary>False when there is no such scene.</summary>
    public bool Succeeded { get; private set; }

    public override bool IsOver => _finished;

    /// <summary>An object with those of the scene below it; null when there is no such scene.</summary>
    internal SceneObject? Made { get; init; }

    internal void Finish(bool succeeded)
    {
        Succeeded = succeeded;
        _finished = true;
    }
}

using Pimm.Engine.Drawing;

namespace Pimm.Game.Actors;

/// <summary>Where a battle is shown: its camera, the root of all that fights, and the screen in front.</summary>
public static class BattleStage
{
    private static readonly Static<State> Current = new(() => new State());

    /// <summary>The screen in front of the battle, which makes itself known here; null while there is none.</summary>
    public static IBattleScreen? Screen
    {
        get => (Current.Value.Screen as Component).Exists() ? Current.Value.Screen : null;
        set => Current.Value.Screen = value;
    }

    /// <summary>The camera of the battle; null while none is loaded.</summary>
    public static Camera? GetMainCamera()
    {
        if (!Current.Value.Camera.Exists())
        {
            Current.Value.Camera = World.Find("CommanderManager/MainCamera")?.Get<Camera>();
        }

        return Current.Value.Camera;
    }

    /// <summary>All tanks and effects of the battle stand in it.</summary>
    public static SceneObject? GetSceneRoot()
    {
        if (!Current.Value.Root.Exists())
        {
            Current.Value.Root = World.Find("SceneRoot");
        }

        return Current.Value.Root;
    }

    private sealed class State
    {
        public IBattleScreen? Screen;
        public Camera? Camera;
        public SceneObject? Root;
    }
}

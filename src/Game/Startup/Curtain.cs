using Pimm.Engine.Ui;
using Pimm.Game.Base;
using Pimm.Game.Screens.Hall;

namespace Pimm.Game.Startup;

/// <summary>
/// The picture of the first screen, or the dark after a battle. It goes along to the hall, and lies over it until the player's home stands
/// on the island, or another screen hides that. Clicks go through it: the hall answers as soon as it is there.
/// </summary>
[Needs(typeof(Panel))]
public sealed class Curtain : Component
{
    /// <summary>Above all that belongs to the island, and below the screens: a new player can already say who he is.</summary>
    private const int OverHall = 2;

    private const float SecondsToFade = 0.2f;

    /// <summary>Seconds until it goes though the server hasn't told of the home.</summary>
    public float mLongestStay = 4;

    protected override void Created() => Scenes.Leaving.Add(GoAlong);

    protected override void EachFrame()
    {
        var island = TileMapEditorManager.GetInstanceWithoutCreate();
        if (island?.EditCameraObject.IfExists() is { Active: false })
        {
            // It would lie over what that screen shows of the world.
            Object.Destroy();
        }
        else if (!Object.Parent.Exists() && UILogin.GetInstanceWithoutCreate() is { } hall)
        {
            Object.SetParent(hall.Object, keepWorld: false);
            Object.Get<Panel>()!.SortingOrder = OverHall;

            After(mLongestStay, Open, realTime: true);
        }
        else if (island?.BaseHandler.Exists() == true)
        {
            Open();
        }
    }

    protected override void Destroyed() => Scenes.Leaving.Remove(GoAlong);

    private void GoAlong(string next)
    {
        Object.Keep = next == TileMapEditorManager.IslandScene;
        if (Object.Keep)
        {
            Object.SetParent(null, keepWorld: false);
        }
    }

    private void Open()
    {
        // It opens once.
        Enabled = false;
        Cancel(Open);
        var fade = Object.Ensure<TweenAlpha>();
        (fade.From, fade.To, fade.Duration) = (1, 0, SecondsToFade);
        fade.Finished.Add(_ => Object.Destroy());
    }
}

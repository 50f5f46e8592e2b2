using Pimm.Engine.Ui;
using Pimm.Game.Base;
using Pimm.Game.Screens.Hall;

namespace Pimm.Game.Startup;

/// <summary>
/// The picture of the first screen. It goes along to the hall, and lies over it until the player's home stands on the island. Clicks
/// go through it: the hall answers as soon as it is there.
/// </summary>
[Needs(typeof(Panel))]
public sealed class Curtain : Component
{
    /// <summary>Above all that belongs to the island, and below the screens: a new player can already say who he is.</summary>
    private const int OverHall = 2;

    private const float LongestStay = 4, SecondsToFade = 0.2f;

    protected override void Created() => Scenes.Leaving.Add(GoAlong);

    protected override void EachFrame()
    {
        if (!Object.Parent.Exists() && UILogin.GetInstanceWithoutCreate() is { } hall)
        {
            Object.SetParent(hall.Object, keepWorld: false);
            Object.Get<Panel>()!.SortingOrder = OverHall;

            After(LongestStay, Open, realTime: true);
        }
        else if (TileMapEditorManager.GetInstanceWithoutCreate()?.BaseHandler.Exists() == true)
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

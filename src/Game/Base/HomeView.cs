using Pimm.Engine.Ui;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Base;

public static class HomeView
{
    /// <summary>What the hall's own buttons need at the edges of the picture, in units.</summary>
    private const float Left = 250, Right = 330, Bottom = 170, Top = 130;

    private static readonly Static<SceneObject?> Panel = new(() => null);

    /// <summary>The things to build. Shown, they mean that the player isn't just at home.</summary>
    public static SceneObject? BuildPanel
    {
        get => Panel.Value;
        set => Panel.Value = value;
    }

    public static bool IsBuilding => BuildPanel.IfExists()?.Active == true;

    /// <summary>Tells the player of something on the base. Over other screens nobody would know what it is about.</summary>
    /// <returns>Whether the player was there to hear it.</returns>
    public static bool Warn(int text)
    {
        var isHome = UIRootCacheManager.GetInstance().isHome();
        if (isHome)
        {
            Feedback.Warn(text);
        }

        return isHome;
    }

    /// <summary>The nearest place, in pixels, where none of the hall's own buttons lies over a sign.</summary>
    /// <param name="below">What else lies above the lower edge, in units.</param>
    public static Vector2 BesideButtons(Vector2 place, float below = Bottom)
    {
        var unit = Interface.PixelsPerUnit;
        return Vector2.Clamp(place, new Vector2(Left, below) * unit, new Vector2(Screen.Width, Screen.Height) - (new Vector2(Right, Top) * unit));
    }

    extension(UIRootCacheManager screens)
    {
        /// <summary>Is the player at home, with nothing open over the base?</summary>
        public bool isHome() => screens.Peek() is null && !IsBuilding;
    }
}

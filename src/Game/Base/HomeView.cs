using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Base;

public static class HomeView
{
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

    extension(UIRootCacheManager screens)
    {
        /// <summary>Is the player at home, with nothing open over the base?</summary>
        public bool isHome() => screens.Peek() is null && !IsBuilding;
    }
}

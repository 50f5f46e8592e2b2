using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Island;

/// <summary>Opens a window that lies over the island, whose buttons are gone for as long as it is there.</summary>
public abstract class OverIslandSgl<TSelf, TScript> : ScreenSgl<TSelf, TScript>
    where TSelf : OverIslandSgl<TSelf, TScript>, new()
    where TScript : Component
{
    protected override void Made(SceneObject window)
    {
        base.Made(window);
        ShowIslandTools(false);
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        ShowIslandTools(true);
    }

    private static void ShowIslandTools(bool isShown) => DraskEditMapScript.GetInstanceWithoutCreate().IfExists()?.HideUIBtns(isShown);
}

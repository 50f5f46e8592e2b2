using Pimm.Game.Core;

namespace Pimm.Game.Screens;

/// <summary>The hall, with the row of tabs at its lower edge.</summary>
public sealed class MainTapScript : ZqSingleton<MainTapScript>
{
    public SceneObject? mMainTapRoot;

    /// <summary>Screens that fill the window hide the tabs below them.</summary>
    public void SetMainTapRoot(bool isShow)
    {
        if (mMainTapRoot.Exists())
        {
            mMainTapRoot.Active = isShow;
        }
    }
}

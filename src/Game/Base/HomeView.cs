using Pimm.Game.Ui;

namespace Pimm.Game.Base;

public static class HomeView
{
    extension(UIRootCacheManager screens)
    {
        /// <summary>Is the player at home, with nothing open over the base?</summary>
        public bool isHome() =>
            screens.Peek() is null && DraskEditMapScript.GetInstanceWithoutCreate()?.mBottomObj.IfExists()?.Active != true;
    }
}

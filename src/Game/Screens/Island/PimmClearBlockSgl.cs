using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Island;

/// <summary>Tells a new player how to make room on a full island.</summary>
[Screen("PimmClearBlock", enFuncName.enFuncName_Pimm_ClearBlock)]
public sealed class PimmClearBlockSgl : ScreenSgl<PimmClearBlockSgl, PimmClearBlockScript>
{
    public void Open() => Show();
}

public sealed class PimmClearBlockScript : Component
{
    public void OnCloseClick() => PimmClearBlockSgl.PopHidden();
}

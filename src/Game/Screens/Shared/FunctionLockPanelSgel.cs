using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shared;

/// <summary>Says what still keeps a part of the game closed.</summary>
[Screen("FunctionLockPanel", enFuncName.enFuncName_Pimm_FunctionLockPanel)]
public sealed class FunctionLockPanelSgel : ScreenSgl<FunctionLockPanelSgel, FunctionLockPanelScript>
{
    public void Open(int iFunctionID, int iLevel) => Show()?.Open(iFunctionID, iLevel);
}

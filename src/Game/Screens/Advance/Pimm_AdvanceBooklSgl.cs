using Pimm.Game.Screens.Island;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Advance;

/// <summary>Merges eggs and soul gems that lie on the island.</summary>
[Screen("DraskAdvanceBook", enFuncName.enFuncName_Pimm_RoleAdvanceBook)]
public sealed class Pimm_AdvanceBooklSgl : ScreenSgl<Pimm_AdvanceBooklSgl, Pimm_AdvanceBook>
{
    public void Open()
    {
        Show()?.Open();
        HideIslandTools(true);
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        HideIslandTools(false);
    }

    private static void HideIslandTools(bool isHidden) => DraskEditMapScript.GetInstanceWithoutCreate().IfExists()?.HideUIBtns(!isHidden);
}

using Pimm.Game.Screens.Island;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Advance;

/// <summary>Merges eggs and soul gems that lie on the island.</summary>
[Screen("DraskAdvanceBook", enFuncName.enFuncName_Pimm_RoleAdvanceBook)]
public sealed class Pimm_AdvanceBooklSgl : OverIslandSgl<Pimm_AdvanceBooklSgl, Pimm_AdvanceBook>
{
    public void Open() => Show()?.Open();
}

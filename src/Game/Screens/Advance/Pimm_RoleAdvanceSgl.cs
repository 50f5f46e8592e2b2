using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Advance;

/// <summary>Heroes and creatures rise when others are given up for them.</summary>
[Screen("RoleAdvance", enFuncName.enFuncName_Pimm_RoleAdvance, hidesBottom: true)]
public sealed class Pimm_RoleAdvanceSgl : ScreenSgl<Pimm_RoleAdvanceSgl, Pimm_RoleAdvance>
{
    public void Open(enTypeRoleAdvanceTap tap) => Show()?.Open(tap);
}

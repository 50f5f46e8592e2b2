using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Advance;

/// <summary>Heroes and creatures rise when others are given up for them.</summary>
[Screen("RoleAdvance", enFuncName.enFuncName_Pimm_RoleAdvance, hidesBottom: true)]
public sealed class Pimm_RoleAdvanceSgl : ScreenSgl<Pimm_RoleAdvanceSgl, Pimm_RoleAdvance>
{
    public void Open(enTypeRoleAdvanceTap tap) => Show()?.Open(tap);

    [Door(enFunctionOpen.KEY_FUNCTION_CATHEDRAL), Door(enFunctionOpen.KEY_FUNCTION_HERO_ADVANCED)]
    private static void EnterForHeroes(enFunctionOpen function) => GetInstance().Open(enTypeRoleAdvanceTap.enTypeDraskRoleDetailTap_Hero);

    [Door(enFunctionOpen.KEY_FUNCTION_CATHEDRAL_PIMM)]
    private static void EnterForPimms(enFunctionOpen function) => GetInstance().Open(enTypeRoleAdvanceTap.enTypeDraskRoleDetailTap_Spirit);
}

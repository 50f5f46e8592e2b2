using Pimm.Game.Guide;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Guide;

/// <summary>A dialog that belongs to no guide.</summary>
[Screen("BattleGuideChat", enFuncName.enFuncName_RoleDialog)]
public sealed class RoleDialogSgl : ScreenSgl<RoleDialogSgl, RoleDialogScript>
{
    /// <inheritdoc cref="RoleDialogScript.Open(enGuide, int, Action{enGuide}?, float)"/>
    public void Open(int type, Action<enGuide>? onRoleDialogFinish) => Show()?.Open(enGuide.GuideComposeHero, type, onRoleDialogFinish, 0);
}

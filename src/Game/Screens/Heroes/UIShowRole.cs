using Pimm.Engine.Ui;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Heroes;

/// <summary>A screen that shows what its template holds, and goes back.</summary>
public sealed class UIShowRole : Component
{
    /// <summary>Closes whatever lies on top.</summary>
    public void OnBackEvnet()
    {
        UIRootCacheManager.DoPop();
        UIShowRoleSgl.Hidden();
    }
}

[Screen("SelectTank", enFuncName.enFuncName_ShowRole, hidesBottom: true)]
public sealed class UIShowRoleSgl : ScreenSgl<UIShowRoleSgl, UIShowRole>
{
    public void Open() => Show();

    /// <summary>The button of the template belongs to the shop, which shows heroes there, too.</summary>
    protected override void Made(SceneObject window)
    {
        base.Made(window);
        window.Child("BtnBack")?.Get<Button>()?.Click.Set(_ => window.Get<UIShowRole>()?.OnBackEvnet());
    }
}

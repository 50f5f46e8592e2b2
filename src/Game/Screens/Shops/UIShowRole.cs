using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shops;

/// <summary>On the page of the shop's heroes when it was opened for none in particular: leads back, also from what was opened over it.</summary>
public sealed class UIShowRole : Component
{
    public void OnBackEvnet() => UIRootCacheManager.DoLeave(enFuncName.enFuncName_ShowRole);

    protected override void Created() => Object.Get<UIBuyTankScript>()?.Leave = OnBackEvnet;
}

[Screen("SelectTank", enFuncName.enFuncName_ShowRole, hidesBottom: true)]
public sealed class UIShowRoleSgl : ScreenSgl<UIShowRoleSgl, UIShowRole>, IMessageBoxRoot
{
    public void Open() => Show();

    public SceneObject? GetMessageBoxRoot() => mPrefaObj.IfExists()?.Get<UIBuyTankScript>()?.mRoot;

    protected override void Made(SceneObject window)
    {
        window.Add<UIShowRole>();
        base.Made(window);
    }
}

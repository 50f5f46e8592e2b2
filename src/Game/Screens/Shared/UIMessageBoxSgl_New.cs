using Pimm.Game.Ui;
namespace Pimm.Game.Screens.Shared;

/// <summary>Offers to open a chest before its time.</summary>
[Screen("MessageBox_new", enFuncName.enFuncName_MessageBox_New)]
public sealed class UIMessageBoxSgl_New : ScreenSgl<UIMessageBoxSgl_New, UIMessageBoxScript_new>
{
    /// <param name="callback">Closes the box itself. Hears yes as well when the chest opens by itself.</param>
    public void Open(MessageBoxData data, OnEventCallBack? callback = null) => Show()?.Open(data, callback);
}

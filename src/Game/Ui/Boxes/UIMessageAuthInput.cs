namespace Pimm.Game.Ui;

/// <summary>A message box whose text can be changed and copied.</summary>
[Screen("UI/MessageAuthorizationBox", enFuncName.enFuncName_MessageBox, hidesBottom: true)]
public sealed class UIMessageAuthInput : ScreenSgl<UIMessageAuthInput, UIMessageAuthInputScript>
{
    public void Open(MessageBoxData data, OnEventCallBack? callback = null)
    {
        if (mPrefaObj.Exists())
        {
            Show()?.Refresh(data, callback);
        }
        else
        {
            Show()?.Open(data, callback);
        }
    }
}

namespace Pimm.Game.Ui;

/// <summary>Asks for a password of digits.</summary>
[Screen("UI/PasswordInput", enFuncName.enFuncName_PasswordInput)]
public sealed class UIPassworldInputSgl : ScreenSgl<UIPassworldInputSgl, UIPassworldInput>
{
    /// <param name="c">Gets the password.</param>
    public void Open(Action<string> c) => Show()?.Open(c);
}

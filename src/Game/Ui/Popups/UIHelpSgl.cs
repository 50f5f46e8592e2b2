/*
 * Opens the help box, or refills it and replays its motion if already open.
 */
namespace Pimm.Game.Ui;

/// <summary>A short explanation.</summary>
[Screen("UI/HelpBox", enFuncName.enFuncName_Help)]
public sealed class UIHelpSgl : ScreenSgl<UIHelpSgl, UIHelpScript>
{
    public void Open(string strTitle, string strDes) => Show()?.Open(strTitle, strDes);
}

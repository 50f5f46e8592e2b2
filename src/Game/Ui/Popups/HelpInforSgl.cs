namespace Pimm.Game.Ui;

/// <summary>Describes a part of the game: the window behind the info buttons.</summary>
[Screen("GameDescribe", enFuncName.enFuncName_Pimm_GameDescribe)]
public sealed class HelpInforSgl : ScreenSgl<HelpInforSgl, HelpInforScript>
{
    public void Open(string strTitle, string strContent) => Show()?.SetDisplay(strTitle, strContent);
}

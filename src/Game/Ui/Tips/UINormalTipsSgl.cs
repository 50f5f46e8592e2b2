namespace Pimm.Game.Ui;

/// <summary>A text that fills the window, with a way back.</summary>
[Screen("UI/Tips", enFuncName.enFuncName_Tips, hidesBottom: true)]
public sealed class UINormalTipsSgl : ScreenSgl<UINormalTipsSgl, UINormalTips>
{
    public void Open(string strContent) => Show()?.Open(strContent);
}

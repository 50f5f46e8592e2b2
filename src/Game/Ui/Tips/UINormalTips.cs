using Pimm.Engine.Ui;

namespace Pimm.Game.Ui;

public sealed class UINormalTips : Component
{
    public Label? mContent;

    public void Open(string strContent) => SetDisplay(strContent);

    public void SetDisplay(string strContent) => mContent.IfExists()?.Text = strContent;

    public void OnbackEvent() => UINormalTipsSgl.PopHidden();
}

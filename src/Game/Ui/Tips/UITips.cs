using Pimm.Engine.Ui;

namespace Pimm.Game.Ui;

/// <summary>A text box inside a screen, which shows and hides it.</summary>
public sealed class UITips : Component
{
    public Label? mContent;

    public void ShowTips(string strContent)
    {
        Object.Active = true;
        mContent.IfExists()?.Text = strContent;
    }

    public void OnCloseEvent() => Object.Active = false;
}

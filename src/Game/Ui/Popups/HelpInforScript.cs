/*
 * Fills the labels for HelpInforSgl, skipping missing ones; Close works only while this screen is
 * on top.
 */
using Pimm.Engine.Ui;

namespace Pimm.Game.Ui;

public sealed class HelpInforScript : Component
{
    public Label? mTitle;
    public Label? mContent;

    public void SetDisplay(string strTitle, string strContent)
    {
        mTitle.IfExists()?.Text = strTitle;
        mContent.IfExists()?.Text = strContent;
    }

    public void Close() => HelpInforSgl.PopHidden();
}

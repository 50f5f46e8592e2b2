/*
 * Fills the help box for UIHelpSgl and closes it if it is the top screen.
 */
using Pimm.Engine.Ui;

namespace Pimm.Game.Ui;

public sealed class UIHelpScript : Component
{
    public Label? mLabelTitle;
    public Label? mLabelContext;
    public Motion? mAnimator;

    public void Open(string strTitle, string strContext)
    {
        SetDisPlay(strTitle, strContext);
        // Plays on each call, even if the window was open already.
        mAnimator.IfExists()?.Play("OpenWindow");
    }

    public void SetDisPlay(string strTitle, string strContext)
    {
        mLabelTitle.IfExists()?.Text = strTitle;
        mLabelContext.IfExists()?.Text = strContext;
    }

    public void OnCloseClick() => UIHelpSgl.PopHidden();
}

using Pimm.Game.Ui;
namespace Pimm.Game.Screens.Shared;

/// <summary>A question beside the creature that it is about.</summary>
[Screen("PimmShowMessageBox")]
public sealed class PimmShowMessageSgl : OpenerSgl<PimmShowMessageSgl, PimmShowMessageScript>
{
    /// <param name="callback">Closes the box itself.</param>
    public void Open(string strTitle, string strContext, int iBlockID, OnEventCallBack? callback) =>
        Show()?.Open(strTitle, strContext, iBlockID, callback);
}

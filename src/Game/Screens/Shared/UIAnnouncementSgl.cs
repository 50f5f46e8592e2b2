using Pimm.Game.Ui;
namespace Pimm.Game.Screens.Shared;

public delegate void OnOKCallBack();

/// <summary>Shows the news.</summary>
[Screen("AnnouncementMessageBox", enFuncName.enFuncName_Announcement)]
public sealed class UIAnnouncementSgl : OpenerSgl<UIAnnouncementSgl, UIAnnouncementScript>
{
    /// <param name="c">Told when the player has closed them.</param>
    public void Open(string strNews, OnOKCallBack? c = null) => Show()?.Open(strNews, c);
}

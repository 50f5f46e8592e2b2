using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shared;

/// <summary>Explains what the player has got for the first time.</summary>
[Screen("NoticeBoxPanel", enFuncName.enFuncName_Pimm_NoticeBox)]
public sealed class NoticeBoxSgl : ScreenSgl<NoticeBoxSgl, NoticeBoxScript>
{
    public void Open(int id) => Show()?.SetDisplay(id);
}

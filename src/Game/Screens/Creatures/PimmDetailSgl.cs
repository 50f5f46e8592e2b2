using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Creatures;

/// <summary>Shows the creature that a hero carries, and those that it could carry.</summary>
[Screen("PimmDetail", enFuncName.enFuncName_Pimm_Detail)]
public sealed class PimmDetailSgl : ScreenSgl<PimmDetailSgl, PimmDetailScript>
{
    /// <param name="pimmUUID">The creature; 0 for none.</param>
    /// <param name="pimmID">Its element.</param>
    public void Open(int pimmUUID, int pimmID, int roleUUID) => Show()?.Open(pimmUUID, pimmID, roleUUID);
}

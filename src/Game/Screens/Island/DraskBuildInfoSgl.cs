using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Island;

/// <summary>What a building is, or what its next level costs and brings.</summary>
[Screen("BuildInfoPanel", enFuncName.enFuncName_DraskBuildingInfo)]
public sealed class DraskBuildInfoSgl : ScreenSgl<DraskBuildInfoSgl, DraskBuildInfoScript>
{
    /// <param name="isUpgrade">Shows the way to the next level.</param>
    public void Open(int blockID, bool isUpgrade) => Show()?.SetDisplay(blockID, isUpgrade);
}

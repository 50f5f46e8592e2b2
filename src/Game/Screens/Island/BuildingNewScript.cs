using System.Globalization;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Screens.Shared;

namespace Pimm.Game.Screens.Island;

/// <summary>A building, or the next level of one, that the player can have from the next level of the home on.</summary>
public sealed class BuildingNewScript : Component
{
    private const int LevelText = 1449;

    public SceneObject? mModel;
    public Label? mName;
    public Label? mCount;

    /// <param name="count">How many more of it can be built; higher levels are reached on the island.</param>
    public void SetDisplay(int building, int count)
    {
        if (mModel.Exists())
        {
            ElementDisplay.ShowModel(building, mModel);
        }

        mName.IfExists()?.Text = BuildingLvUpFactory.NameOf(building);
        mCount.IfExists()?.Text = BuildingLvUpFactory.GetInstance().BuildingLvUpItem(building) is { mBuildingLevel: > 1 and var level }
            ? LocManager.GetInstance().Format(LevelText, level)
            : string.Create(CultureInfo.InvariantCulture, $"+{count}");
    }
}

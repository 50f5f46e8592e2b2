using System.Globalization;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Screens.Shared;

namespace Pimm.Game.Screens.Island;

/// <summary>A building that the player can have from the next level of the home on.</summary>
public sealed class BuildingNewScript : Component
{
    public SceneObject? mModel;
    public Label? mName;
    public Label? mCount;

    /// <param name="count">How many more of it.</param>
    public void SetDisplay(int building, int count)
    {
        if (mModel.Exists())
        {
            ElementDisplay.ShowModel(building, mModel);
        }

        mName.IfExists()?.Text = BuildingLvUpFactory.NameOf(building);
        mCount.IfExists()?.Text = string.Create(CultureInfo.InvariantCulture, $"+{count}");
    }
}

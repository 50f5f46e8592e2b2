using Pimm.Engine.Ui;

namespace Pimm.Game.Screens.Shared;

/// <summary>A property of a hero, with its value.</summary>
public sealed class Pimm_RoleProperty_Item : Component
{
    public Label? mLabelName;
    public Label? mLabelValue;

    public void SetDisplay(string? strPropertyName, string strPropertyValue, int index)
    {
        mLabelName.IfExists()?.Text = strPropertyName;
        mLabelValue.IfExists()?.Text = strPropertyValue;
    }
}

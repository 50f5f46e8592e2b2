using Pimm.Game.Config;
using Pimm.Game.Languages;

namespace Pimm.Game.Ui;

/// <summary>The properties of heroes, equipment and creatures as players read them.</summary>
public static class PropertyTexts
{
    public static string NameOf(Pimm_Role_Property property) =>
        TankFactory.GetInstance().GetPropertyWordByID((int)property + 1) is { } word ? LocManager.GetInstance().GetText(word.mLocID) ?? "" : "";

    /// <summary>Percentages are stored in hundredths.</summary>
    public static string ValueOf(Pimm_Role_Property property, int value) => IsPercentage(property)
        ? GameTool.WithPlaces(value / 100d) + "%"
        : GameTool.Grouped(value);

    public static bool IsPercentage(Pimm_Role_Property property) =>
        property is >= Pimm_Role_Property.Pimm_Role_Property_Hp_Percentage and < Pimm_Role_Property.Pimm_Role_Property_Max;

    /// <summary>The name, the value, and apart from it what has been gained since.</summary>
    public static string Line(Pimm_Role_Property property, int value, int gain = 0)
    {
        var line = $"{NameOf(property)} : {ValueOf(property, value)}";
        return gain == 0 ? line : $"{line} [2BE1F2FF]+{ValueOf(property, gain)}[-]";
    }
}

using System.Globalization;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;

namespace Pimm.Game.Screens.Shared;

/// <summary>A property of a rune and what it gains.</summary>
public sealed class RuneZonePropTextScript : Component
{
    private const int Number = 1;

    public Label? mName;
    public Label? mValue;

    /// <summary>"12" or "12.5%"; null for a property that no table knows.</summary>
    public static string? TextOf(PropData property)
    {
        var kind = RuneFactory.GetInstance().GetPropertyItemByID(property.id)?.mNumType;
        if (kind is not (Number or RuneRules.Percentage))
        {
            Log.Error($"未知类型 {property.id}");
            return null;
        }

        var shown = MathF.Round(property.value * (kind == RuneRules.Percentage ? 100 : 1), 2, MidpointRounding.ToEven);
        return shown.ToString(CultureInfo.InvariantCulture) + (kind == RuneRules.Percentage ? "%" : "");
    }

    public static string NameOf(PropData property) =>
        LocManager.GetInstance().GetText(RuneFactory.GetInstance().GetPropertyItemByID(property.id)?.mName ?? 0) ?? "";

    /// <summary>Name and gain in one line.</summary>
    public static string Describe(PropData property) => $"{NameOf(property)} +{TextOf(property)}";

    /// <param name="isFixColor">The colours of the rune bag.</param>
    public void SetDisplay(PropData property, bool isFixColor = false)
    {
        mName.IfExists()?.Text = NameOf(property);
        if (mValue.Exists() && TextOf(property) is { } value)
        {
            mValue.Text = "+" + value;
        }

        if (isFixColor)
        {
            mName.IfExists()?.Color = Color.FromBytes(0xa0, 0xee, 0xff);
            mValue.IfExists()?.Color = Color.FromBytes(0x9f, 0xfa, 0x6d);
        }
    }

    /// <summary>Fills as many lines as there are; the others hide.</summary>
    public static void Fill(IReadOnlyList<RuneZonePropTextScript> lines, int rune, bool isFixColor = false)
    {
        var properties = RuneFactory.GetInstance().CSVStringToPropDataList(rune);
        for (var i = 0; i < lines.Count; i++)
        {
            lines[i].Object.Active = i < properties.Count;
            if (i < properties.Count)
            {
                lines[i].SetDisplay(properties[i], isFixColor);
            }
        }
    }
}

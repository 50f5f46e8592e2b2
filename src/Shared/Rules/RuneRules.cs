using System.Globalization;
using Pimm.Shared.Tables;

namespace Pimm.Shared.Rules;

/// <summary>
/// Each job has two pages: one for science, whose slots hold the level that was reached, and one for runes. Jobs count from 0.
/// Both strengthen the heroes of their job.
/// </summary>
public static class RuneRules
{
    public const int Jobs = 5;

    /// <summary>The pages before it are those of science.</summary>
    public const int FirstRunePage = Jobs + 1;

    /// <summary>The property that science counts in percent.</summary>
    private const int HealthOfScience = 1;

    /// <summary>A property of runes that is shown as a percentage.</summary>
    public const int Percentage = 2;

    public static bool IsScience(int page) => page is >= 1 and < FirstRunePage;

    public static int JobOf(int page) => (page - 1) % Jobs;

    public static int SciencePage(int job) => job + 1;

    public static int SlotPrice(int basis, int priceOfLevel, int slotLevel, int playerLevel) => Math.Max(basis + ((slotLevel - playerLevel) * priceOfLevel), 0);

    /// <summary>The price of the next page; null when there is none to be had.</summary>
    /// <param name="prices">By the number of rune pages that the player has.</param>
    public static int? PagePrice(string prices, int pages) => Cells.Ints(prices) is var list && pages < list.Length && list[pages] >= 0 ? list[pages] : null;

    /// <summary>The pairs of a property and its value. A broken pair is left out.</summary>
    /// <param name="report">Hears of broken pairs.</param>
    public static List<(int Id, float Value)> Properties(string text, Action<string>? report = null)
    {
        var (parts, found) = (text.Split('#'), new List<(int, float)>());
        for (var i = 0; i < parts.Length && text.Length > 0; i += 2)
        {
            if (i + 1 < parts.Length && int.TryParse(parts[i], NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var id)
                && float.TryParse(parts[i + 1], NumberStyles.Float, CultureInfo.InvariantCulture, out var value) && float.IsFinite(value))
            {
                found.Add((id, value));
            }
            else
            {
                report?.Invoke($"\"{text}\" has a broken property");
            }
        }

        return found;
    }

    /// <summary>What a rune, or a level of science, adds in a battle, by the names that the battle room knows.</summary>
    /// <param name="kindOf">How the values of a property are written.</param>
    public static IEnumerable<(string Name, float Value)> Bonuses(RuneItem rune, Func<int, PropertyItem?> kindOf)
    {
        var properties = Properties(rune.mProperty);
        if (properties.Count == 0)
        {
            yield break;
        }

        var isScience = rune.mSlot > 0;
        foreach (var (place, name) in rune.mServerProperty.Split('#', StringSplitOptions.RemoveEmptyEntries).Index())
        {
            var (id, value) = properties[Math.Min(place, properties.Count - 1)];

            // The room counts percentages in parts of ten thousand.
            yield return (name, value * (isScience ? id == HealthOfScience ? 100 : 1 : kindOf(id)?.mNumType == Percentage ? 10_000 : 1));
        }
    }
}

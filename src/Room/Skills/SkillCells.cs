using System.Globalization;
using Pimm.Room.Framework;

namespace Pimm.Room.Skills;

/// <summary>
/// Reads the cells of skills and buffs: a keyword and its values, between '#'. A cell that can't be read says so in the log
/// and counts as empty; the rest of the table is loaded.
/// </summary>
internal static class SkillCells
{
    /// <summary>What a cell builds; null for an empty one, and for one that says nothing known.</summary>
    public static T? Read<T>(string table, int id, string column, string cell, Func<string[], T?> parse)
        where T : class
    {
        if (cell.Length == 0)
        {
            return null;
        }

        T? built = null;
        try
        {
            built = parse(cell.Split('#'));
        }
        catch (FormatException)
        {
            // Said below.
        }

        if (built is null)
        {
            Log.Error($"{table} {id}, {column}: nothing is known of \"{cell}\"");
        }

        return built;
    }

    public static FastPropset2? ReadEffect(string table, int id, string column, string cell, FastPropset2 context) =>
        Read(table, id, column, cell, _ =>
            Global.getComponent<IEffectFactory>(ComponentConstDef.COMPNAME_EffectFactory)?.parseEffect(cell, context) == true ? context : null);

    /// <exception cref="FormatException">It is no number, or one that is too large.</exception>
    public static int Int(string text) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value)
        ? value
        : throw new FormatException();

    /// <inheritdoc cref="Int"/>
    public static float Float(string text) => float.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture) is var value && float.IsFinite(value)
        ? value
        : throw new FormatException();

    /// <summary>The number of a property that a table calls by name; -1 for an unknown name.</summary>
    public static int Property(string name) => Entity.EntityProperties?.getPropKey(name, -1) ?? -1;

    /// <exception cref="FormatException">There is no property of this name.</exception>
    public static int KnownProperty(string name) => Property(name) is >= 0 and var id ? id : throw new FormatException();
}

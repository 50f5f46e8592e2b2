/*
 * Splits the text of a recipe into lines and hands out their settings with checks. ReadAll drops
 * comments and blank lines, and the constructor sorts each line into keyword, words and settings.
 * Readers then fetch settings by name; each request goes through Has, which remembers the name.
 * Finish compares these names with what was written, so it must come after the last request.
 * Mistakes are thrown as RecipeException with file and line.
 */
using System.Globalization;

namespace Pimm.Engine.Audio.Synthesis;

/// <summary>
/// One line of a recipe: a keyword, words, and settings written name=value.
/// Whoever reads the line asks for what it knows; <see cref="Finish"/> complains about the rest.
/// </summary>
internal sealed class RecipeLine
{
    private readonly Dictionary<string, string> _settings = [];
    /// <summary>
    /// Names asked for, whether written or not. Finish lists them in its message, and the sorting
    /// keeps that list in order.
    /// </summary>
    private readonly SortedSet<string> _known = new(StringComparer.Ordinal);

    private RecipeLine(string file, int number, string text)
    {
        // File and number come first, because Mistake needs them as soon as an item below is
        // wrong.
        File = file;
        Number = number;
        Text = text;
        // Splits at any white space. The text must not be blank, or there is no first item;
        // ReadAll sees to that.
        var items = text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        Keyword = items[0];
        var words = new List<string>();
        foreach (var item in items.Skip(1))
        {
            // The first '=' divides, so a value may contain more of them.
            var equals = item.IndexOf('=');
            if (equals < 0)
            {
                words.Add(item);
            }
            else if (equals == 0 || equals == item.Length - 1)
            {
                throw Mistake($"write settings without spaces: name=value, not '{item}'");
            }
            else if (!_settings.TryAdd(item[..equals], item[(equals + 1)..]))
            {
                throw Mistake($"'{item[..equals]}' is given twice");
            }
        }

        Words = words;
    }

    public string File { get; }

    public int Number { get; }

    public string Text { get; }

    public string Keyword { get; }

    public IReadOnlyList<string> Words { get; }

    /// <summary>All lines that say something. A comment starts with "#" and a space; "#4" is a raised note.</summary>
    public static List<RecipeLine> ReadAll(string file, string text)
    {
        var lines = new List<RecipeLine>();
        var number = 0;
        foreach (var line in text.Split('\n'))
        {
            // Blank lines and comments count too, so that the number matches the file.
            number++;
            var content = line.Trim();
            // A line that begins with '#' is a comment even without the space, as no keyword can
            // stand there. Further on it takes a space on both sides, so '| 1 #4 |' stays whole.
            var comment = content.StartsWith('#') ? 0 : content.IndexOf(" # ", StringComparison.Ordinal);
            if (comment >= 0)
            {
                content = content[..comment].TrimEnd();
            }

            if (content.Length > 0)
            {
                lines.Add(new RecipeLine(file, number, content));
            }
        }

        return lines;
    }

    public RecipeException Mistake(string problem) => new(File, Number, problem);

    public bool Has(string name)
    {
        _known.Add(name);
        return _settings.ContainsKey(name);
    }

    public string Word(string name, string otherwise) => Has(name) ? _settings[name] : otherwise;

    /// <summary>
    /// Both limits are allowed. The fallback is returned unchecked, and the decimal sign is a point
    /// whatever the language of the system.
    /// </summary>
    public float Value(string name, float otherwise, float lowest, float highest)
    {
        if (!Has(name))
        {
            return otherwise;
        }

        var text = _settings[name];
        if (!float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value))
        {
            throw Mistake($"{name} must be a number, not '{text}'");
        }

        Check(name, value, value, lowest, highest);
        return value;
    }

    /// <summary>
    /// The lowest count is 1. A value such as 4.0 passes, 4.5 doesn't.
    /// </summary>
    public int Count(string name, int otherwise, int highest)
    {
        var value = Value(name, otherwise, 1f, highest);
        return value == MathF.Floor(value) ? (int)value : throw Mistake($"{name} must be a whole number");
    }

    /// <summary>
    /// Null if the setting isn't written. The limits hold for the lowest and the highest point of
    /// the curve.
    /// </summary>
    public Curve? Curve(string name, CurveUnit unit, float lowest = float.MinValue, float highest = float.MaxValue)
    {
        if (!Has(name))
        {
            return null;
        }

        try
        {
            // The namespace is needed because the name alone would mean this method.
            var curve = Synthesis.Curve.Parse(_settings[name], unit);
            Check(name, curve.Lowest, curve.Highest, lowest, highest);
            return curve;
        }
        catch (FormatException problem)
        {
            throw Mistake($"{name}: {problem.Message}");
        }
    }

    /// <summary>To be called when everything known has been asked for.</summary>
    public void Finish(int words = 0)
    {
        // The first word too many is the one at index words, which the message quotes.
        if (Words.Count != words)
        {
            throw Mistake(Words.Count > words
                ? $"'{Words[words]}' has no meaning here: settings are written name=value"
                : $"'{Keyword}' needs a name");
        }

        // A misspelt setting is found here, as no reader has asked for it.
        var unknown = _settings.Keys.FirstOrDefault(name => !_known.Contains(name));
        if (unknown is not null)
        {
            throw Mistake($"'{Keyword}' has no setting '{unknown}'; it takes {string.Join(", ", _known)}");
        }
    }

    private void Check(string name, float low, float high, float lowest, float highest)
    {
        if (low < lowest || high > highest)
        {
            throw Mistake(string.Create(CultureInfo.InvariantCulture, $"{name} must lie between {lowest} and {highest}"));
        }
    }
}

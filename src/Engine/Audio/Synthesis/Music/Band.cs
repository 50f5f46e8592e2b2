/*
 * Reads a band file into instruments that scores look up by name. Read goes through the lines in
 * order: an instrument line opens an instrument, and the layer lines below it are added to that
 * one until the next opens. A wrong line stops the reading with an error.
 */
namespace Pimm.Engine.Audio.Synthesis.Music;

/// <summary>The instruments that all pieces of a folder share.</summary>
internal sealed class Band
{
    public const string FileName = "band.instruments";

    private readonly Dictionary<string, Instrument> _instruments = [];

    public Instrument? Find(string name) => _instruments.GetValueOrDefault(name);

    public string Names => string.Join(", ", _instruments.Keys);

    /// <summary>
    /// The band is looked for in the score's own folder; a bare file name leads to the current
    /// directory.
    /// </summary>
    public static Band ReadBeside(string scorePath)
    {
        var path = Path.Combine(Path.GetDirectoryName(scorePath) ?? "", FileName);
        return Read(path, File.ReadAllText(path));
    }

    public static Band Read(string file, string text)
    {
        var band = new Band();
        Instrument? current = null;
        foreach (var line in RecipeLine.ReadAll(file, text))
        {
            if (line.Keyword == "instrument")
            {
                line.Finish(words: 1);
                current = new Instrument(line.Words[0]);
                // Names are compared with case, so "Bass" and "bass" are two instruments, unlike
                // the names of effects.
                if (!band._instruments.TryAdd(current.Name, current))
                {
                    throw line.Mistake($"there is already an instrument '{current.Name}'");
                }
            }
            else if (!Layer.Kinds.Contains(line.Keyword))
            {
                throw line.Mistake($"'{line.Keyword}' is no source; there are {string.Join(", ", Layer.Kinds)}");
            }
            else
            {
                (current ?? throw line.Mistake("a layer needs a line 'instrument NAME' above it"))
                    .Layers.Add(Layer.Read(line, isInstrument: true));
            }
        }

        return band;
    }
}

using Pimm.Engine.Audio.Synthesis.Music;

namespace Pimm.Engine.Audio.Synthesis;

/// <summary>A sound or a piece of music as text, ready to be turned into a clip.</summary>
public abstract class Recipe
{
    private protected Recipe(string name, string file, int line)
    {
        Name = name;
        File = file;
        Line = line;
    }

    public string Name { get; }

    public string File { get; }

    public int Line { get; }

    /// <summary>What the finished clip should measure, in LUFS: a piece of music as a whole, an effect in its loudest moment.</summary>
    public float Loudness { get; private protected init; }

    public bool IsLoop { get; private protected init; }

    public abstract bool IsMusic { get; }

    /// <summary>Reads a file of effects (NAME.sounds) or a piece of music (NAME.music).</summary>
    /// <exception cref="RecipeException">The text has a mistake.</exception>
    public static IReadOnlyList<Recipe> ReadFile(string path)
    {
        return Path.GetExtension(path) == ".music"
            ? [Score.Read(path, System.IO.File.ReadAllText(path), Band.ReadBeside(path))]
            : Effect.ReadAll(path, System.IO.File.ReadAllText(path));
    }

    public abstract AudioClip Render();
}

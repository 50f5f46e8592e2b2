namespace Pimm.Engine.Audio.Synthesis;

/// <summary>A mistake in a recipe. The message begins with file and line.</summary>
public sealed class RecipeException(string file, int line, string problem) : Exception($"{file}:{line}: {problem}")
{
    public string File { get; } = file;

    public int Line { get; } = line;
}

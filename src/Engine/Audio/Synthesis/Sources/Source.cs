namespace Pimm.Engine.Audio.Synthesis.Sources;

/// <summary>What makes the raw sound of a layer, before filters and envelope.</summary>
internal abstract class Source
{
    /// <summary>Writes the next samples while the pitch moves from one frequency to another.</summary>
    public abstract void Fill(Span<float> block, float fromHertz, float toHertz);
}

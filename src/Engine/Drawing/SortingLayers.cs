namespace Pimm.Engine.Drawing;

/// <summary>The named layers of things that let shine through or lie flat: what is on a later one is drawn over the others.</summary>
public static class SortingLayers
{
    public const string Default = "Default";

    private static readonly string[] Names = [Default, "Selected", "Cloud", "FreeLayer", "ParticleLayer"];

    /// <summary>Place of a layer in the drawing order; unknown ones count as the default.</summary>
    public static int Place(string name) => Math.Max(Array.IndexOf(Names, name), 0);
}

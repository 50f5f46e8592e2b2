namespace Pimm.Engine.Drawing;

/// <summary>The named layers of things that let shine through or lie flat: what is on a later one is drawn over the others.</summary>
public static class SortingLayers
{
    public const string Default = "Default";

    private static readonly string[] Names = [Default, "Selected", "Cloud", "FreeLayer", "ParticleLayer"];

    /// <summary>Place of a layer in the drawing order. An unknown name is a line in the log, and counts as the default.</summary>
    public static int Place(string name)
    {
        var place = Array.IndexOf(Names, name);
        if (place < 0)
        {
            Log.WarnOnce($"There is no sorting layer \"{name}\"");
        }

        return Math.Max(place, 0);
    }
}

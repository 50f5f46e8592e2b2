namespace Pimm.Engine;

/// <summary>Where the program finds its files and keeps the player's.</summary>
public static class Folders
{
    private static readonly Static<string> PackageFolder = new(() => Path.Combine(AppContext.BaseDirectory, "content"));

    private static readonly Static<string?> DataFolder = new(() => null);

    /// <summary>The packed content that came with the program.</summary>
    public static string Package
    {
        get => PackageFolder.Value;
        set => PackageFolder.Value = value;
    }

    /// <summary>Kept between runs. Null, as in tests, when nothing is to be kept.</summary>
    public static string? Data
    {
        get => DataFolder.Value;
        set => DataFolder.Value = value;
    }
}

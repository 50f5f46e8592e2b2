namespace Pimm.LocalServer;

/// <summary>The name by which clients know a server for ever, whatever address it has. It lies beside the accounts, as it stands for them.</summary>
public static class LastingName
{
    /// <summary>Null for a folder in which no server has ever kept accounts.</summary>
    public static string? Read(string dataFolder)
    {
        try
        {
            return File.ReadAllText(FileOf(dataFolder)).Trim() is { Length: > 0 } name ? name : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    /// <summary>Makes it with the first start.</summary>
    internal static string Of(ServerOptions options)
    {
        if (Read(options.DataFolder) is { } known)
        {
            return known;
        }

        var name = Guid.NewGuid().ToString("N");
        // If a full disk keeps only a part of it, the next start mustn't take that for the name.
        File.WriteAllText(FileOf(options.DataFolder) + ".new", name);
        File.Move(FileOf(options.DataFolder) + ".new", FileOf(options.DataFolder), overwrite: true);
        return name;
    }

    private static string FileOf(string dataFolder) => Path.Combine(dataFolder, "name.txt");
}

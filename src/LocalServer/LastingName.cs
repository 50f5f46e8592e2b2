namespace Pimm.LocalServer;

/// <summary>The name by which clients know a server for ever, whatever address it has. It lies beside the accounts, as it stands for them.</summary>
public static class LastingName
{
    /// <summary>Null for a folder in which no server has ever kept accounts.</summary>
    public static string? Read(string dataFolder)
    {
        try
        {
            return Find(dataFolder);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    /// <summary>Makes it with the first start. One that can't be read ends the start: with another name, friends who play there would begin anew.</summary>
    internal static string Of(ServerOptions options)
    {
        if (Find(options.DataFolder) is { } known)
        {
            return known;
        }

        var name = Guid.NewGuid().ToString("N");
        HeldFile.Write(FileOf(options.DataFolder), name);
        return name;
    }

    private static string? Find(string dataFolder) => HeldFile.Read(FileOf(dataFolder)).Trim() is { Length: > 0 } name ? name : null;

    private static string FileOf(string dataFolder) => Path.Combine(dataFolder, "name.txt");
}

namespace Pimm.LocalServer;

/// <summary>
/// Where a server listened last, so that the next one has the same ports, and which guides its new players know, for whoever takes
/// over. It is only a help: what can't be read counts as missing, and what can't be written ends nothing.
/// </summary>
internal static class LastAddress
{
    public static (Uri? Page, int GamePort, int KnownGuides) Read(ServerOptions options)
    {
        try
        {
            return HeldFile.Read(FileOf(options)).Split('\n', StringSplitOptions.TrimEntries) is [var address, var port, .. var more]
                && Uri.TryCreate(address, UriKind.Absolute, out var page) && page.Scheme == Uri.UriSchemeHttp
                && int.TryParse(port, out var number) && number is > 0 and <= ushort.MaxValue
                ? (page, number, more is [var guides, ..] && int.TryParse(guides, out var known) ? known : 0)
                : default;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return default;
        }
    }

    public static void Write(ServerOptions options, Uri page, int gamePort)
    {
        try
        {
            HeldFile.Write(FileOf(options), $"{page}\n{gamePort}\n{options.KnownGuides}\n");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            options.Log($"The next server will have other ports: {error.Message}");
        }
    }

    private static string FileOf(ServerOptions options) => Path.Combine(options.DataFolder, "address.txt");
}

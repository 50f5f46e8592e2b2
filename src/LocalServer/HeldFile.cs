namespace Pimm.LocalServer;

/// <summary>
/// A file that somebody else may hold for a moment: on Windows a virus scanner or a backup looks at each new one, which can't be moved meanwhile.
/// The engine, which the server doesn't know, has one of its own.
/// </summary>
internal static class HeldFile
{
    private const int MostTries = 20;

    /// <summary>Reads, moves or replaces it as soon as it is free, within two seconds.</summary>
    public static void Try(Action work)
    {
        for (var tries = 0; ; tries++)
        {
            try
            {
                work();
                return;
            }
            catch (Exception error) when (tries < MostTries && error is (IOException or UnauthorizedAccessException))
            {
                Thread.Sleep(100);
            }
        }
    }

    /// <summary>Empty when there is none.</summary>
    public static string Read(string file)
    {
        var text = "";
        if (File.Exists(file))
        {
            Try(() => text = File.ReadAllText(file));
        }

        return text;
    }

    /// <summary>Puts it into the place of the last one once it is whole: a full disk would leave an empty file.</summary>
    public static void Write(string file, string text)
    {
        File.WriteAllText(file + ".new", text);
        Try(() => File.Move(file + ".new", file, overwrite: true));
    }
}

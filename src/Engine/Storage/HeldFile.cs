namespace Pimm.Engine;

/// <summary>
/// A file that somebody else may hold for a moment: on Windows a virus scanner or a backup looks at each new one, which can't be moved or written
/// meanwhile. The game server has one of its own.
/// </summary>
public static class HeldFile
{
    private const int MostTries = 20;

    /// <summary>Reads, writes or moves it as soon as it is free, within two seconds.</summary>
    public static void Try(Action work)
    {
        for (var tries = 0; ; tries++)
        {
            try
            {
                work();
                return;
            }
            catch (Exception exception) when (tries < MostTries && exception is (IOException or UnauthorizedAccessException))
            {
                Thread.Sleep(100);
            }
        }
    }
}

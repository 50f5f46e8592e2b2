using System.Runtime.InteropServices;

namespace Pimm.Engine;

/// <summary>
/// What nobody uses any more stays with the program, as it may soon be wanted again: up to half of what it has. Small computers
/// need it for others.
/// </summary>
public static class SpareMemory
{
    /// <summary>
    /// Gives it back to the system. Meanwhile everything stands still for a tenth of a second or longer, so it is for moments in which
    /// nothing moves.
    /// </summary>
    public static Wait GiveBack() => Wait.For(Task.Run(static () =>
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        if (OperatingSystem.IsLinux())
        {
            TrimHeaps();
        }
    }));

    /// <summary>
    /// Gives back what is free while the game goes on. Else the system's libraries keep some 30 MB more than they need.
    /// </summary>
    /// <param name="own">Looks also for what the game itself has let go of. By itself .NET does so only once twice as much is in use.</param>
    public static void Look(bool own) => _ = Task.Run(() =>
    {
        if (own)
        {
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false, compacting: false);
        }

        if (OperatingSystem.IsLinux())
        {
            TrimHeaps();
        }
    });

    /// <summary>That of the system's own libraries and the software renderer.</summary>
    private static void TrimHeaps()
    {
        try
        {
            _ = TrimHeaps(0);
        }
        catch (EntryPointNotFoundException)
        {
            // Some kinds of Linux have another library, which keeps little.
        }
    }

    [DllImport("libc", EntryPoint = "malloc_trim")]
    private static extern int TrimHeaps(nint kept);
}

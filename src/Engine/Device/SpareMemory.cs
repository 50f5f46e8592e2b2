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
    /// Looks for what is free while the game goes on, and gives back what it finds. By itself .NET does so only once twice as much is in use.
    /// </summary>
    public static void Look() => _ = Task.Run(static () =>
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false, compacting: false);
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

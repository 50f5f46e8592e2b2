using System.Runtime.InteropServices;
using System.Runtime.Versioning;

namespace Pimm.Engine.Desktop;

/// <summary>
/// A program that opens no console of its own gets none on Windows, not even that of the prompt where somebody has typed its name.
/// </summary>
public static partial class WindowsConsole
{
    private const int StandardOutput = -11;
    private const int OfParent = -1;

    /// <summary>Writes to the prompt from which the program was started. Comes before all else that writes.</summary>
    /// <returns>False where nobody can read what the program writes.</returns>
    public static bool Join() => !OperatingSystem.IsWindows() || GetStdHandle(StandardOutput) != 0 || AttachConsole(OfParent);

    [SupportedOSPlatform("windows")]
    [LibraryImport("kernel32")]
    private static partial nint GetStdHandle(int which);

    [SupportedOSPlatform("windows")]
    [LibraryImport("kernel32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool AttachConsole(int process);
}

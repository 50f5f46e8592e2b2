using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Pimm.Engine.Desktop;

/// <summary>On a Mac, a program that is started with a double click finds no language in its environment.</summary>
public static class MacLanguage
{
    /// <summary>Asks the system for the player's first language.</summary>
    public static unsafe void Find()
    {
        if (!OperatingSystem.IsMacOS() || Environment.GetEnvironmentVariable("LANG") is not null)
        {
            return;
        }

        using var languages = SDL_GetPreferredLocales();
        if (languages is { Count: > 0 } && Marshal.PtrToStringUTF8((nint)languages[0].language) is { } language)
        {
            Device.Language = $"{language}-{Marshal.PtrToStringUTF8((nint)languages[0].country)}";
        }
    }
}

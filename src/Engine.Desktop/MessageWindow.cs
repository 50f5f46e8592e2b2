using System.Text;
using SDL;
using static SDL.SDL3;

namespace Pimm.Engine.Desktop;

/// <summary>A small window of the system's own with a sentence and a button. It needs neither OpenGL nor anything of the game.</summary>
public static class MessageWindow
{
    /// <summary>Not every system breaks lines itself.</summary>
    private const int LongestLine = 70;

    /// <summary>Waits until the player has closed it. False where none can be shown.</summary>
    public static unsafe bool Show(string title, string text, bool isWarning = true) =>
        SDL_ShowSimpleMessageBox(
            isWarning ? SDL_MessageBoxFlags.SDL_MESSAGEBOX_WARNING : SDL_MessageBoxFlags.SDL_MESSAGEBOX_INFORMATION,
            title,
            string.Join('\n', text.Split('\n').Select(InLines)),
            null);

    private static string InLines(string text)
    {
        var lines = new StringBuilder();
        var length = 0;
        foreach (var word in text.Split(' '))
        {
            var goesOn = length > 0 && length + word.Length < LongestLine;
            lines.Append(length == 0 ? "" : goesOn ? " " : "\n").Append(word);
            length = (goesOn ? length + 1 : 0) + word.Length;
        }

        return lines.ToString();
    }
}

using System.Globalization;
using SDL;
using static SDL.SDL3;

namespace Pimm.Engine.Desktop;

/// <summary>Where a window stood when the player closed it, in points of the desktop.</summary>
internal readonly record struct WindowPlace(int X, int Y, int Width, int Height, bool IsFullScreen, bool IsMaximised)
{
    private const string Preference = "window";

    /// <summary>How much of the upper edge has to be on a display: it is where a window is taken hold of.</summary>
    private const int Grip = 40;

    /// <summary>The one that was kept last. Null without one, or when its display is no longer there.</summary>
    public static WindowPlace? Read() => Parse(Preferences.GetString(Preference)) is { } place && place.CanBeReached ? place : null;

    public void Keep() => Preferences.Set(Preference, string.Create(
        CultureInfo.InvariantCulture, $"{X} {Y} {Width} {Height} {(IsFullScreen ? 1 : 0)} {(IsMaximised ? 1 : 0)}"));

    internal static WindowPlace? Parse(string text)
    {
        var numbers = text.Split(' ').Select(word => int.TryParse(word, CultureInfo.InvariantCulture, out var number) ? number : int.MinValue).ToArray();
        return numbers is [var x, var y, > 0 and var width, > 0 and var height, 0 or 1, 0 or 1] && x > int.MinValue && y > int.MinValue
            ? new WindowPlace(x, y, width, height, numbers[4] == 1, numbers[5] == 1)
            : null;
    }

    private unsafe bool CanBeReached
    {
        get
        {
            using var displays = SDL_GetDisplays();
            for (var i = 0; i < displays?.Count; i++)
            {
                SDL_Rect area;
                if (SDL_GetDisplayUsableBounds(displays[i], &area)
                    && Y >= area.y - Grip && Y + Grip <= area.y + area.h && X + Width >= area.x + Grip && X + Grip <= area.x + area.w)
                {
                    return true;
                }
            }

            return false;
        }
    }
}

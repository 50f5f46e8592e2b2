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

    /// <summary>How much of a display a window may take. The rest is for its title and the system's bars.</summary>
    private const float Room = 0.85f;

    /// <summary>The one that was kept last. Null without one, or when its display is no longer there.</summary>
    public static unsafe WindowPlace? Read()
    {
        if (Parse(Preferences.GetString(Preference)) is not { CanBeReached: true } place)
        {
            return null;
        }

        var window = new SDL_Rect { x = place.X, y = place.Y, w = place.Width, h = place.Height };
        SDL_Rect display;
        return SDL_GetDisplayBounds(SDL_GetDisplayForRect(&window), &display) ? place.FitInto(display) : place;
    }

    /// <summary>How large a window is that has no place yet.</summary>
    public static unsafe (int Width, int Height) FirstSize(int width, int height)
    {
        SDL_Rect display;
        var primary = SDL_GetPrimaryDisplay();
        return SDL_GetDisplayBounds(primary, &display) ? FitFirst(width, height, SDL_GetDisplayContentScale(primary), display) : (width, height);
    }

    public void Keep() => Preferences.Set(Preference, string.Create(
        CultureInfo.InvariantCulture, $"{X} {Y} {Width} {Height} {(IsFullScreen ? 1 : 0)} {(IsMaximised ? 1 : 0)}"));

    internal static WindowPlace? Parse(string text)
    {
        var numbers = text.Split(' ').Select(word => int.TryParse(word, CultureInfo.InvariantCulture, out var number) ? number : int.MinValue).ToArray();
        return numbers is [var x, var y, > 0 and var width, > 0 and var height, 0 or 1, 0 or 1] && x > int.MinValue && y > int.MinValue
            ? new WindowPlace(x, y, width, height, numbers[4] == 1, numbers[5] == 1)
            : null;
    }

    /// <param name="scale">
    /// How much larger the player has letters and all else on this display, where the system counts in pixels. Elsewhere, as on a Mac and
    /// under Wayland, it is 1: points grow by themselves.
    /// </param>
    internal static (int Width, int Height) FitFirst(int width, int height, float scale, SDL_Rect display)
    {
        var largest = Room * MathF.Min((float)display.w / width, (float)display.h / height);
        var factor = MathF.Min(MathF.Max(1, scale), largest);
        return ((int)(width * factor), (int)(height * factor));
    }

    /// <summary>A window that comes from a larger display would have its lower buttons outside of this one.</summary>
    internal WindowPlace FitInto(SDL_Rect display)
    {
        if (Width <= display.w && Height <= display.h)
        {
            return this;
        }

        var width = Math.Min(Width, (int)(display.w * Room));
        var height = Math.Min(Height, (int)(display.h * Room));
        return this with { X = display.x + (display.w - width) / 2, Y = display.y + (display.h - height) / 2, Width = width, Height = height };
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

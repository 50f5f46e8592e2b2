using System.Diagnostics.CodeAnalysis;
using Pimm.Engine.Input;

namespace Pimm.Engine.Ui;

/// <summary>
/// Brings what the pointer does to the hit areas. Which area is meant is decided when it happens, by what is to be seen
/// then; the game hears of it in its next frame.
/// </summary>
internal static class Touches
{
    private const double LongPressSeconds = 0.5;
    private const double RestSeconds = 0.25;

    // Fingers aren't steady, so a click in a list may wander a little.
    private const float FlickTolerances = 3;

    private static readonly Static<State> Current = new(() => new State());

    /// <summary>The area under the finger at this moment, which shows it at once.</summary>
    public static HitArea? Aimed => Current.Value.Aimed;

    public static HitArea? Hovered
    {
        get
        {
            var state = Current.Value;
            if (state.HoverIsStale)
            {
                state.HoverIsStale = false;
                state.Hovered = state.IsAway ? null : Interface.AreaAt(Devices.PointerNow);
            }

            return state.Hovered;
        }
    }

    public static HitArea? Aim(Vector2 point)
    {
        Current.Value.Aimed = Interface.AreaAt(point);
        Interface.Changed();
        return Current.Value.Aimed;
    }

    public static HitArea? LetGo(Vector2 point)
    {
        Current.Value.Aimed = null;
        Interface.Changed();
        return Interface.AreaAt(point);
    }

    /// <summary>The pointer moved, just now.</summary>
    public static void Moved()
    {
        var state = Current.Value;
        var before = state.Hovered;
        (state.HoverIsStale, state.IsAway) = (true, false);
        if (state.Aimed is not null || state.IsDragging || Hovered != before)
        {
            Interface.Changed();
        }
    }

    /// <summary>The player sees what the last frames have changed.</summary>
    public static void PictureDrawn() => Current.Value.Pictures++;

    /// <summary>The finger has left the screen.</summary>
    public static void Left()
    {
        (Current.Value.HoverIsStale, Current.Value.IsAway) = (true, true);
        Interface.Changed();
    }

    /// <summary>
    /// Some click twice on everything. The second click is for what the first has hit, and for nobody if something else lies there since.
    /// Whoever is quick and clicks elsewhere means it, and so does whoever has dragged something before: he flicks through a long list. A slow
    /// computer hears of the second click only when it has opened what the first asks for.
    /// </summary>
    public static bool IsForWhatHasGone(Vector2 point)
    {
        var state = Current.Value;
        var isSecond = Clock.RealNow - state.Since < Gestures.DoubleTapSeconds || state.Pictures <= state.LastRelease + 1;
        return isSecond && !IsFar(point - state.Start) && !IsFar(state.End - state.Start) && Interface.AreaAt(state.Start) != state.Hit;
    }

    public static void Press(Vector2 point, HitArea? area)
    {
        var state = Current.Value;
        (state.Held, state.Hit, state.Start, state.Last, state.Since) = (null, area, point, point, Clock.RealNow);
        (state.IsDown, state.IsDragging, state.WasLong) = (true, false, false);
        if (area.Exists() && area.IsOn && Interface.IsCovered(area, point))
        {
            // The click before, in the same frame, has opened a window over it, perhaps with a field that awaits what is typed.
            return;
        }

        InputField.FocusMoves(area);
        if (area.Exists() && area.IsOn)
        {
            state.Held = area;
            area.Press.Tell(area);
        }
    }

    public static void Move(Vector2 point)
    {
        var state = Current.Value;
        if (!IsStillHeld(state, out var area))
        {
            return;
        }

        var way = point - state.Start;
        if (!state.IsDragging && !state.WasLong && way.Length() > Gestures.Tolerance)
        {
            // An area that wants drags gets them; else a list around it scrolls.
            var getsDrags = area.WantsDrags && !(area.LetsListsScroll && Clock.RealNow - state.Since < RestSeconds);
            state.List = getsDrags ? null : ScrollView.Around(area.Object, way);
            state.IsDragging = area.WantsDrags || state.List is not null;
            if (state.IsDragging)
            {
                state.Aimed = state.List is null ? state.Aimed : null;
                if (state.List is { } list)
                {
                    list.Grab();
                }
                else
                {
                    area.DragStart.Tell(area);
                }
            }
        }

        if (state.IsDragging && point != state.Last)
        {
            var move = point - state.Last;
            state.Last = point;
            if (state.List is { } scrolled)
            {
                scrolled.DragBy(move);
            }
            else
            {
                area.Drag.Tell(move);
            }
        }
    }

    public static void Release(Vector2 point, HitArea? under)
    {
        Move(point);
        var state = Current.Value;
        var (area, list, wasDragged) = (IsStillHeld(state, out var held) ? held : null, state.List, state.IsDragging);
        (state.Held, state.List, state.IsDragging) = (null, null, false);
        if (state.IsDown)
        {
            // Who goes on clicking is heard again soon, however slow the computer is.
            (state.IsDown, state.LastRelease, state.End) = (false, state.Pictures, point);
        }

        list?.LetGo();
        if (area is null)
        {
            return;
        }

        if (wasDragged && list is null)
        {
            area.DragEnd.Tell(area);
        }

        area.Release.Tell(area);
        if (!wasDragged && !state.WasLong && under == area && area.Exists() && state.Since >= area.ClicksFrom && !IsFlick(area, point - state.Start))
        {
            area.TakeClick();
        }
    }

    /// <summary>Two fingers pinch. The first one clicks nothing any more, but keeps what it holds: a stick, a list or a thing that it drags.</summary>
    public static void StopClick() => Current.Value.WasLong = true;

    /// <summary>Scrolls the list under the pointer; false when there is none.</summary>
    /// <param name="way">Zero for a list of any direction.</param>
    public static bool Scroll(Vector2 point, float notches, Vector2 way = default)
    {
        if (Interface.AreaAt(point) is not { } area || ScrollView.Around(area.Object, way) is not { } list)
        {
            return false;
        }

        list.Turn(notches);
        return true;
    }

    public static void EndInput()
    {
        var state = Current.Value;
        if (!state.IsDragging && !state.WasLong && IsStillHeld(state, out var area) && !area.LongPress.IsEmpty
            && Clock.RealNow - state.Since >= LongPressSeconds)
        {
            state.WasLong = true;
            area.LongPress.Tell(area);
        }

        // What has come or gone since may lie under the pointer.
        state.HoverIsStale = true;
    }

    /// <summary>
    /// Who pushes a list across its way, or one that is too short to scroll, doesn't choose what is under the finger. Nor does who pulls a map by
    /// one of its signs, which stays under the finger.
    /// </summary>
    private static bool IsFlick(HitArea area, Vector2 way) =>
        IsFar(way) && (area.Object.GetAbove<ScrollView>() is not null || area.Object.GetAbove<IFollowsWorld>() is not null);

    private static bool IsFar(Vector2 way) => way.Length() > Gestures.Tolerance * FlickTolerances;

    private static bool IsStillHeld(State state, [NotNullWhen(true)] out HitArea? area)
    {
        area = state.Held;
        return area.Exists() && area.Object.IsShown;
    }

    private sealed class State
    {
        public HitArea? Aimed;
        public HitArea? Hovered;
        public bool HoverIsStale;
        public bool IsAway;

        public HitArea? Held;
        public HitArea? Hit;
        public ScrollView? List;
        public Vector2 Start;
        public Vector2 Last;
        public Vector2 End;
        public double Since;
        public int LastRelease;
        public int Pictures;
        public bool IsDown;
        public bool IsDragging;
        public bool WasLong;
    }
}

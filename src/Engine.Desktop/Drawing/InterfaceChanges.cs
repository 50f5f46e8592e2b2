using System.Runtime.InteropServices;

namespace Pimm.Engine.Desktop;

/// <summary>
/// Remembers what the window shows of the interface and finds where the next picture differs. A dot that pulses then costs a
/// dot, and a screen at rest nothing.
/// </summary>
internal sealed class InterfaceChanges
{
    private const int MostAreas = 12;

    /// <summary>Square units that may be drawn for nothing before two rectangles are better than one.</summary>
    private const float Slack = 4000;

    /// <summary>Of the parts of a colour, from 0 to 255.</summary>
    private const int UnseenShade = 8;

    private readonly List<InterfacePiece> _pieces = [];
    private readonly List<InterfaceVertex> _vertices = [];
    private readonly List<Area> _areas = [];
    private (int Width, int Height) _size;

    /// <summary>The window shows something else now.</summary>
    public void Forget() => _size = default;

    /// <summary>Where the interface differs from the last one that came here; null for everywhere.</summary>
    public List<Area>? Take(List<InterfacePiece> pieces, List<InterfaceVertex> vertices, int width, int height)
    {
        var isComparable = _size == (width, height) && pieces.Count == _pieces.Count;
        _areas.Clear();
        for (var i = 0; i < pieces.Count && isComparable; i++)
        {
            isComparable = pieces[i].LooksLike(_pieces[i]);
            Compare(_pieces[i], pieces[i], vertices);
        }

        _size = (width, height);
        _pieces.Clear();
        _pieces.AddRange(pieces);
        _vertices.Clear();
        _vertices.AddRange(vertices);
        return isComparable ? _areas : null;
    }

    /// <summary>Whether the interface has hardly moved since the last one that came here.</summary>
    /// <param name="unseen">In interface units: who has moved less looks as before.</param>
    public bool LooksAsBefore(List<InterfacePiece> pieces, List<InterfaceVertex> vertices, int width, int height, float unseen)
    {
        if (_size != (width, height) || pieces.Count != _pieces.Count || vertices.Count != _vertices.Count)
        {
            return false;
        }

        for (var i = 0; i < pieces.Count; i++)
        {
            if (pieces[i].Version != _pieces[i].Version || pieces[i].First != _pieces[i].First || !pieces[i].LooksLike(_pieces[i]))
            {
                return false;
            }
        }

        for (var i = 0; i < vertices.Count; i++)
        {
            var (now, then) = (vertices[i], _vertices[i]);
            if (now != then
                && (now.Texel != then.Texel || Vector2.DistanceSquared(now.Position, then.Position) > unseen * unseen || !IsShade(now.Color, then.Color)))
            {
                return false;
            }
        }

        return true;

        static bool IsShade(uint a, uint b)
        {
            for (var part = 0; part < 32; part += 8)
            {
                if (Math.Abs((int)(a >> part & 255) - (int)(b >> part & 255)) > UnseenShade)
                {
                    return false;
                }
            }

            return true;
        }
    }

    private void Compare(in InterfacePiece then, in InterfacePiece now, List<InterfaceVertex> vertices)
    {
        var before = CollectionsMarshal.AsSpan(_vertices).Slice(then.First, then.Count);
        var after = CollectionsMarshal.AsSpan(vertices).Slice(now.First, now.Count);
        var isOther = now.Version != then.Version || before.Length != after.Length;
        for (var i = 0; i < Math.Max(before.Length, after.Length); i += 3)
        {
            if (isOther || !before.Slice(i, 3).SequenceEqual(after.Slice(i, 3)))
            {
                Add(before, i, now.Part.Clip);
                Add(after, i, now.Part.Clip);
            }
        }
    }

    private void Add(ReadOnlySpan<InterfaceVertex> vertices, int first, ClipArea? clip)
    {
        if (first >= vertices.Length || Area.Around(vertices[first], vertices[first + 1], vertices[first + 2]).Within(clip) is not { IsEmpty: false } area)
        {
            return;
        }

        if (Areas.Nearest(_areas, area, MostAreas, Slack) is >= 0 and var nearest)
        {
            _areas[nearest] = _areas[nearest].With(area);
        }
        else
        {
            _areas.Add(area);
        }
    }
}

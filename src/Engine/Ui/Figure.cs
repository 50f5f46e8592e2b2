using System.Runtime.InteropServices;
using Pimm.Engine.Drawing;

namespace Pimm.Engine.Ui;

/// <summary>
/// What a widget looks like: triangles in its own units, seen from its object's origin. It is kept until the widget
/// changes; pictures only place it.
/// </summary>
public sealed class Figure
{
    private readonly List<InterfaceVertex> _vertices = [];
    private readonly List<Run> _runs = [];

    /// <summary>Made for a certain size in pixels, so that it may only be moved by whole ones.</summary>
    public bool IsExact { get; set; }

    internal ReadOnlySpan<InterfaceVertex> Vertices => CollectionsMarshal.AsSpan(_vertices);

    internal List<Run> Runs => _runs;

    /// <summary>What is added from now on shows this bitmap; null for plain colour.</summary>
    public void Use(Bitmap? bitmap, Bitmap? mask = null, InterfaceLook look = InterfaceLook.Normal)
    {
        var next = new Run(bitmap, mask, look, _vertices.Count);
        if (_runs.Count > 0 && _runs[^1].First == _vertices.Count)
        {
            _runs.RemoveAt(_runs.Count - 1);
        }

        // Pictures that are drawn smaller stay apart, so that each gets the copy that is right for its size.
        if (_runs.Count == 0 || bitmap is { IsDrawnSmaller: true } || _runs[^1] with { First = next.First } != next)
        {
            _runs.Add(next);
        }
    }

    /// <param name="low">The lower left corner.</param>
    /// <param name="texelLow">The place in the bitmap for the lower left corner, counted from the upper left.</param>
    public void Rectangle(Vector2 low, Vector2 high, Vector2 texelLow, Vector2 texelHigh, uint bottom, uint top)
    {
        var a = new InterfaceVertex(low, texelLow, bottom);
        var b = new InterfaceVertex(new Vector2(low.X, high.Y), new Vector2(texelLow.X, texelHigh.Y), top);
        var c = new InterfaceVertex(high, texelHigh, top);
        var d = new InterfaceVertex(new Vector2(high.X, low.Y), new Vector2(texelHigh.X, texelLow.Y), bottom);
        Triangle(a, b, c);
        Triangle(a, c, d);
    }

    public void Triangle(InterfaceVertex a, InterfaceVertex b, InterfaceVertex c)
    {
        _vertices.Add(a);
        _vertices.Add(b);
        _vertices.Add(c);
    }

    internal void Clear()
    {
        _vertices.Clear();
        _runs.Clear();
        IsExact = false;
    }

    internal ReadOnlySpan<InterfaceVertex> VerticesOf(int run)
    {
        var end = run + 1 < _runs.Count ? _runs[run + 1].First : _vertices.Count;
        return Vertices[_runs[run].First..end];
    }

    internal readonly record struct Run(Bitmap? Bitmap, Bitmap? Mask, InterfaceLook Look, int First);
}

using System.Collections.Concurrent;

namespace Pimm.Engine.Drawing;

/// <summary>
/// Bitmaps that will be seen soon. The window takes them to the graphics card one at a time, a picture each: all at once, when a
/// screen opens, would make it stand still.
/// </summary>
public static class BitmapsAhead
{
    private static readonly Static<ConcurrentQueue<Bitmap>> Waiting = new(() => new ConcurrentQueue<Bitmap>());

    /// <summary>Null when there is none.</summary>
    public static Bitmap? Take() => Waiting.Value.TryDequeue(out var next) ? next : null;

    internal static void Add(Bitmap bitmap) => Waiting.Value.Enqueue(bitmap);
}

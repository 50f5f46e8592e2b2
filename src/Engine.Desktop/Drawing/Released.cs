using System.Collections.Concurrent;

namespace Pimm.Engine.Desktop;

/// <summary>
/// Things of the graphics card whose owners have gone. The garbage collector notices that on a thread of its own, but
/// only the window's thread may speak to the card.
/// </summary>
internal static class Released
{
    private static readonly ConcurrentQueue<Action> Waiting = new();

    public static void Enqueue(Action release) => Waiting.Enqueue(release);

    public static void Release()
    {
        while (Waiting.TryDequeue(out var release))
        {
            release();
        }
    }
}

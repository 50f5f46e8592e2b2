using System.Collections.Concurrent;

namespace Pimm.Engine;

/// <summary>
/// Work that sockets and tasks hand to the thread on which the game runs. An await inside game code comes back here too.
/// </summary>
public static class MainThread
{
    private static readonly Static<Queue> Current = new(() => new Queue());

    /// <summary>Has the work done at the beginning of the next frame. Any thread may call this.</summary>
    public static void Post(Action work) => Current.Value.Work.Enqueue(work);

    internal static SynchronizationContext Context => Current.Value;

    internal static void DoWork()
    {
        // Only what is there now: work that posts more work must not hold up the frame.
        var work = Current.Value.Work;
        for (var left = work.Count; left > 0 && work.TryDequeue(out var next); left--)
        {
            try
            {
                next();
            }
            catch (Exception exception)
            {
                Log.Error("Work on the main thread failed", exception);
            }
        }
    }

    private sealed class Queue : SynchronizationContext
    {
        public readonly ConcurrentQueue<Action> Work = new();

        public override void Post(SendOrPostCallback callback, object? state) => Work.Enqueue(() => callback(state));

        public override void Send(SendOrPostCallback callback, object? state) => callback(state);
    }
}

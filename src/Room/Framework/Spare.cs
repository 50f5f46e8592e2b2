namespace Pimm.Room.Framework;

/// <summary>
/// Records to be used again, so that what happens many times a tick leaves no garbage. A taken one still holds the values
/// of its last use.
/// </summary>
public static class Spare<T>
    where T : class, new()
{
    [OutlivesGame]
    private static readonly Stack<T> Free = new();

    public static T Take() => Free.TryPop(out var record) ? record : new T();

    public static void Return(T record) => Free.Push(record);
}

using System.Runtime.CompilerServices;

namespace Pimm.Shared.Protocol;

/// <summary>
/// What a message carries, found by its type. Nearly always that is one record: a field for each of some 250 that there are would cost
/// two kilobytes a message, and battles send one in most of their steps.
/// </summary>
internal struct MessageBody
{
    private object? _first;
    private List<object>? _others;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public readonly T? Get<T>()
        where T : class => _first as T ?? _others?.OfType<T>().FirstOrDefault();

    public void Set<T>(T? body)
        where T : class
    {
        _others?.RemoveAll(static other => other is T);
        if (_first is null or T)
        {
            _first = body;
        }
        else if (body is not null)
        {
            (_others ??= []).Add(body);
        }
    }
}

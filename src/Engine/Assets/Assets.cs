using System.Collections.Concurrent;

namespace Pimm.Engine;

/// <summary>
/// Assets by kind and name, answered in the same call. A missing or broken one is null: callers live without it, and
/// the log says so once. Names come from tables and servers, so they are only ever looked up, never made into paths.
/// </summary>
public static class Assets
{
    private static readonly Static<State> Current = new(() => new State());

    /// <summary>Counts up with each store that is opened.</summary>
    internal static int Version => Current.Value.Version;

    /// <summary>Adds a store. What is in several of them comes from the one opened last.</summary>
    public static void Open(IAssetStore store)
    {
        var state = Current.Value;
        lock (state.Gate)
        {
            state.Stores = [store, .. state.Stores];
            state.Version++;
            foreach (var (key, found) in state.Loaded)
            {
                // What was missing so far may be here.
                if (found.IsNowhere)
                {
                    state.Loaded.TryRemove(key, out _);
                }
            }
        }
    }

    /// <summary>Any thread may ask. It waits for another one only if that is reading the same asset.</summary>
    public static T? Get<T>(string? name)
        where T : Asset, IPackedAsset<T>
    {
        if (string.IsNullOrEmpty(name))
        {
            return null;
        }

        var state = Current.Value;
        var key = (typeof(T), name.ToUpperInvariant());
        if (!T.IsLarge && state.Loaded.TryGetValue(key, out var known) && known.Asset is { } read)
        {
            return (T)read;
        }

        // Assets name others, but never in a circle: nobody waits for somebody who waits for him.
        lock (state.Readers.GetOrAdd(key, static _ => new Lock()))
        {
            var asset = state.Loaded.TryGetValue(key, out var found) ? (T?)found.Asset : null;
            if (asset is null && !found.IsMissing)
            {
                asset = Load<T>(state, key, name);
            }

            if (T.IsLarge && asset is not null)
            {
                state.Keep(asset);
            }

            return asset;
        }
    }

    /// <summary>Lets go of an asset that is large and has had its time. Whoever holds it keeps it, and who asks next has it read anew.</summary>
    public static void LetGo<T>(string name)
        where T : Asset, IPackedAsset<T> => Current.Value.Loaded.TryRemove((typeof(T), name.ToUpperInvariant()), out _);

    /// <summary>The plain data of a packed file.</summary>
    public static ReadOnlyMemory<byte>? Data(string folder, string name) => Find(Current.Value.Stores, folder, name).Data;

    /// <summary>Names of the assets of a folder in all open stores, without the folder.</summary>
    public static IReadOnlyList<string> List(string folder) =>
    [
        .. Current.Value.Stores.SelectMany(store => store.Names)
            .Where(name => name.StartsWith(folder + "/", StringComparison.OrdinalIgnoreCase))
            .Select(name => name[(folder.Length + 1)..])
            .Distinct(StringComparer.OrdinalIgnoreCase)
            .Order(StringComparer.OrdinalIgnoreCase),
    ];

    private static T? Load<T>(State state, (Type, string) key, string name)
        where T : Asset, IPackedAsset<T>
    {
        var version = state.Version;
        var (data, isDamaged) = Find(state.Stores, T.Folder, name);
        var asset = data is { } packed ? Read<T>(name, packed) : null;
        if (data is not null || isDamaged)
        {
            state.Loaded[key] = new Found(asset, T.IsLarge, isNowhere: false);
            return asset;
        }

        Log.Warning($"There is no {T.Folder}/{name}");
        lock (state.Gate)
        {
            // It may have come in between.
            if (state.Version == version)
            {
                state.Loaded[key] = new Found(null, T.IsLarge, isNowhere: true);
            }
        }

        return null;
    }

    private static T? Read<T>(string name, ReadOnlyMemory<byte> data)
        where T : Asset, IPackedAsset<T>
    {
        try
        {
            return T.Read(name, data);
        }
        catch (Exception exception)
        {
            // Damaged data may lead a reader to any exception.
            Log.Error($"{T.Folder}/{name} can't be read: {exception.Message}");
            return null;
        }
    }

    private static (ReadOnlyMemory<byte>? Data, bool IsDamaged) Find(IAssetStore[] stores, string folder, string name)
    {
        foreach (var store in stores)
        {
            try
            {
                if (store.Read(folder, name) is { } data)
                {
                    return (data, false);
                }
            }
            catch (Exception exception) when (exception is InvalidDataException or IOException)
            {
                Log.Error($"{folder}/{name} can't be read: {exception.Message}");
                return (null, true);
            }
        }

        return (null, false);
    }

    /// <summary>What was found under a name. By itself, nobody has looked yet.</summary>
    private readonly struct Found(Asset? asset, bool isLarge, bool isNowhere)
    {
        private readonly object? _asset = isLarge && asset is not null ? new WeakReference<Asset>(asset) : asset;
        private readonly bool _isKnown = true;

        public Asset? Asset => _asset is WeakReference<Asset> large ? large.TryGetTarget(out var asset) ? asset : null : (Asset?)_asset;

        /// <summary>No store has it, whereas what is damaged stays so.</summary>
        public bool IsNowhere { get; } = isNowhere;

        public bool IsMissing => _isKnown && _asset is null;
    }

    private sealed class State
    {
        private const int MostKept = 6;

        /// <summary>The last large ones, so that who goes to and fro between screens needn't wait for them.</summary>
        private readonly List<Asset> _kept = [];

        /// <summary>For whoever changes the stores, or says that something is in none.</summary>
        public readonly Lock Gate = new();
        public readonly ConcurrentDictionary<(Type, string), Found> Loaded = [];
        public readonly ConcurrentDictionary<(Type, string), Lock> Readers = [];
        public volatile IAssetStore[] Stores = [];
        public volatile int Version;

        public void Keep(Asset large)
        {
            lock (_kept)
            {
                _kept.Remove(large);
                _kept.Add(large);
                if (_kept.Count > MostKept)
                {
                    _kept.RemoveAt(0);
                }
            }
        }
    }
}

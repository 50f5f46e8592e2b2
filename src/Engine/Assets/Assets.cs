using System.Collections.Concurrent;

namespace Pimm.Engine;

/// <summary>
/// Assets by kind and name, answered in the same call. A missing or broken one is null: callers live without it, and
/// the log says so once. Names come from tables and servers, so they are only ever looked up, never made into paths.
/// </summary>
public static class Assets
{
    private static readonly Static<State> Current = new(() => new State());

    /// <summary>Counts up when stores are opened or closed.</summary>
    internal static int Version => Current.Value.Version;

    /// <summary>Adds a store. What is in several of them comes from the one opened last.</summary>
    public static void Open(IAssetStore store)
    {
        var state = Current.Value;
        lock (state.Gate)
        {
            state.Stores.Insert(0, store);
            state.Forget(static found => found.Store is null);
        }
    }

    /// <summary>Closes a store and forgets everything taken from it.</summary>
    public static void Close(IAssetStore store)
    {
        var state = Current.Value;
        lock (state.Gate)
        {
            state.Stores.Remove(store);
            state.Forget(found => found.Store == store);
        }
    }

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
            // Nobody waits while another thread reads something else.
            return (T)read;
        }

        lock (state.Gate)
        {
            var asset = state.Loaded.TryGetValue(key, out var found) ? (T?)found.Asset : null;
            if (asset is null && !found.IsMissing)
            {
                (asset, var store) = Load<T>(state, name);
                state.Loaded[key] = new Found(asset, store, T.IsLarge);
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
        where T : Asset, IPackedAsset<T>
    {
        var state = Current.Value;
        lock (state.Gate)
        {
            state.Loaded.TryRemove((typeof(T), name.ToUpperInvariant()), out _);
        }
    }

    /// <summary>The plain data of a packed file.</summary>
    public static ReadOnlyMemory<byte>? Data(string folder, string name)
    {
        var state = Current.Value;
        lock (state.Gate)
        {
            return state.Find(folder, name).Data;
        }
    }

    /// <summary>Names of the assets of a folder in all open stores, without the folder.</summary>
    public static IReadOnlyList<string> List(string folder)
    {
        var state = Current.Value;
        lock (state.Gate)
        {
            return [.. state.Stores.SelectMany(store => store.Names)
                .Where(name => name.StartsWith(folder + "/", StringComparison.OrdinalIgnoreCase))
                .Select(name => name[(folder.Length + 1)..])
                .Distinct(StringComparer.OrdinalIgnoreCase)
                .Order(StringComparer.OrdinalIgnoreCase)];
        }
    }

    private static (T? Asset, IAssetStore? Store) Load<T>(State state, string name)
        where T : Asset, IPackedAsset<T>
    {
        var (data, store) = state.Find(T.Folder, name);
        if (data is null)
        {
            if (store is null)
            {
                Log.Warning($"There is no {T.Folder}/{name}");
            }

            return (null, store);
        }

        try
        {
            return (T.Read(name, data.Value), store);
        }
        catch (Exception exception)
        {
            // Damaged data may lead a reader to any exception.
            Log.Error($"{T.Folder}/{name} can't be read: {exception.Message}");
            return (null, store);
        }
    }

    /// <summary>What was found under a name, in which store; with neither, nobody has looked yet.</summary>
    private readonly struct Found(Asset? asset, IAssetStore? store, bool isLarge)
    {
        private readonly object? _asset = isLarge && asset is not null ? new WeakReference<Asset>(asset) : asset;
        private readonly bool _isKnown = true;

        public Asset? Asset => _asset is WeakReference<Asset> large ? large.TryGetTarget(out var asset) ? asset : null : (Asset?)_asset;

        public IAssetStore? Store { get; } = store;

        public bool IsMissing => _isKnown && _asset is null;
    }

    private sealed class State
    {
        private const int MostKept = 6;

        /// <summary>The last large ones, so that who goes to and fro between screens needn't wait for them.</summary>
        private readonly List<Asset> _kept = [];

        public readonly Lock Gate = new();
        public readonly List<IAssetStore> Stores = [];
        public readonly ConcurrentDictionary<(Type, string), Found> Loaded = [];
        public int Version;

        public void Keep(Asset large)
        {
            _kept.Remove(large);
            _kept.Add(large);
            if (_kept.Count > MostKept)
            {
                _kept.RemoveAt(0);
            }
        }

        /// <summary>The data and where it lies; no data but a store when it is damaged.</summary>
        public (ReadOnlyMemory<byte>? Data, IAssetStore? Store) Find(string folder, string name)
        {
            foreach (var store in Stores)
            {
                try
                {
                    if (store.Read(folder, name) is { } data)
                    {
                        return (data, store);
                    }
                }
                catch (Exception exception) when (exception is InvalidDataException or IOException)
                {
                    Log.Error($"{folder}/{name} can't be read: {exception.Message}");
                    return (null, store);
                }
            }

            return (null, null);
        }

        /// <summary>Has some assets looked for anew, among them what was missing so far.</summary>
        public void Forget(Func<Found, bool> which)
        {
            Version++;
            foreach (var key in Loaded.Where(entry => which(entry.Value)).Select(entry => entry.Key).ToArray())
            {
                Loaded.TryRemove(key, out _);
            }
        }
    }
}

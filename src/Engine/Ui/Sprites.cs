using System.Diagnostics.CodeAnalysis;
using Pimm.Engine.Drawing;

namespace Pimm.Engine.Ui;

/// <summary>Finds sprites by name in all atlases of the open bundles.</summary>
public static class Sprites
{
    private static readonly Static<Index> Known = new(() => new Index(-1, []));

    /// <summary>Looks in one atlas first, if given, then in all. The log names a sprite that isn't there.</summary>
    public static bool Find(string? name, Atlas? first, [NotNullWhen(true)] out AtlasSprite? sprite, [NotNullWhen(true)] out Atlas? atlas)
    {
        (sprite, atlas) = (null, null);
        if (string.IsNullOrEmpty(name))
        {
            return false;
        }

        atlas = first?.Sprites.ContainsKey(name) == true ? first : All.GetValueOrDefault(name);
        if (atlas is not null && atlas.Sprites.TryGetValue(name, out sprite))
        {
            return true;
        }

        Log.WarnOnce($"There is no sprite {name}");
        return false;
    }

    /// <summary>Unpacks what all sprites are on, for a window of this size, so that no picture has to wait for it. Any thread may call this.</summary>
    public static void UnpackAhead()
    {
        foreach (var atlas in All.Values.Distinct())
        {
            atlas.UnpackAhead(Interface.PixelsPerUnit);
        }
    }

    public static bool Exists(string name) => All.ContainsKey(name);

    /// <summary>The names that begin alike, in order.</summary>
    internal static List<string> NamesFrom(string prefix) =>
        [.. All.Keys.Where(name => name.StartsWith(prefix, StringComparison.OrdinalIgnoreCase)).Order(StringComparer.Ordinal)];

    private static Dictionary<string, Atlas> All
    {
        get
        {
            var version = Assets.Version;
            if (Known.Value.Version != version)
            {
                var atlases = new Dictionary<string, Atlas>(StringComparer.OrdinalIgnoreCase);
                foreach (var atlas in Assets.List(Atlas.Folder).Select(Assets.Get<Atlas>).OfType<Atlas>())
                {
                    foreach (var name in atlas.Sprites.Keys)
                    {
                        atlases.TryAdd(name, atlas);
                    }
                }

                Known.Value = new Index(version, atlases);
            }

            return Known.Value.Atlases;
        }
    }

    private sealed record Index(int Version, Dictionary<string, Atlas> Atlases);
}

using System.Text;

namespace Pimm.Engine;

/// <summary>How all models of a kind move. Shared by them: what is changed here changes for all.</summary>
public sealed class ClipSet : Asset, IPackedAsset<ClipSet>
{
    internal ClipSet(string name, IReadOnlyDictionary<string, SkeletonClip> clips, IReadOnlyList<(string Bones, float Seconds)> lags) =>
        (Name, Clips, Lags) = (name, clips, lags);

    public static string Folder => "skeletons";

    public IReadOnlyDictionary<string, SkeletonClip> Clips { get; }

    /// <summary>Bones that do everything a little later than the others.</summary>
    internal IReadOnlyList<(string Bones, float Seconds)> Lags { get; }

    static ClipSet IPackedAsset<ClipSet>.Read(string name, ReadOnlyMemory<byte> data) => Read(name + ".clips", Encoding.UTF8.GetString(data.Span));

    /// <summary>The bones that clips move and a model lacks.</summary>
    internal IEnumerable<(string Clip, string Bone)> FindMissing(IReadOnlyCollection<string> bones) =>
        from clip in Clips.Values
        from row in clip.Rows
        from keys in row.Bones
        where !bones.Any(keys.Moves)
        select (clip.Name, keys.Bones);

    /// <summary>Throws <see cref="InvalidDataException"/> with file and line.</summary>
    public static ClipSet Read(string fileName, string text) => new ClipReader(fileName).Read(text);
}

/// <param name="Value">Tells several events of one name apart.</param>
public sealed record ClipEvent(float Time, string Name, float Value = 0);

/// <summary>One motion of all models of a kind: "attack".</summary>
public sealed class SkeletonClip
{
    private readonly List<ClipEvent> _events = [];

    internal SkeletonClip(string name, bool loops, IReadOnlyList<ClipRow> rows, IEnumerable<ClipEvent> events)
    {
        (Name, Loops, Rows, Length) = (name, loops, rows, rows.Count == 0 ? 0 : rows[0].Length);
        AddEvents(events);
    }

    public string Name { get; }

    /// <summary>Seconds until it is complete.</summary>
    public float Length { get; }

    /// <summary>Its end leads to its beginning.</summary>
    public bool Loops { get; }

    /// <summary>Events in the order of their times.</summary>
    public IReadOnlyList<ClipEvent> Events => _events;

    /// <summary>What has been done to the clip, noted by whoever did it: models share it, and once is enough.</summary>
    public HashSet<string> Markers { get; } = [];

    internal IReadOnlyList<ClipRow> Rows { get; }

    public void AddEvents(IEnumerable<ClipEvent> events)
    {
        _events.AddRange(events);
        var sorted = _events.OrderBy(static known => known.Time).ToArray();
        _events.Clear();
        _events.AddRange(sorted);
    }
}

/// <summary>Movements that follow each other. The rows of a clip run beside each other, and each repeats by itself.</summary>
internal sealed record ClipRow(float Length, IReadOnlyList<BoneKeys> Bones);

/// <param name="Bones">A name, or the beginning of several names with "*" at its end.</param>
/// <param name="Turn">Degrees about x, y and z.</param>
internal sealed record BoneKeys(string Bones, Keys<Vector3> Move, Keys<Vector3> Turn, Keys<Vector3> Scale, Keys<bool> Hidden)
{
    public bool Moves(string bone) => IsCalled(bone, Bones);

    public static bool IsCalled(string bone, string pattern) =>
        pattern.EndsWith('*') ? bone.StartsWith(pattern[..^1], StringComparison.Ordinal) : bone == pattern;
}

using System.Globalization;

namespace Pimm.Game.Startup;

/// <summary>A version of four numbers, such as 1.1.7.12934. An unreadable text counts as 0.0.0.0.</summary>
public sealed class VersionData
{
    public VersionData(string version)
    {
        var parts = version.Split('.');
        if (version.Length == 0)
        {
            Log.Warning("Version data error !!");
        }
        else if (parts.Length < CommonConfig.MAX_VERSION_LEN || !parts.Take(CommonConfig.MAX_VERSION_LEN).All(IsNumber))
        {
            Log.Warning($"Config version data error !! : {version}");
        }
        else
        {
            versionCode = [.. parts.Take(CommonConfig.MAX_VERSION_LEN).Select(part => Cells.Int(part))];
        }
    }

    public int[] versionCode { get; } = new int[CommonConfig.MAX_VERSION_LEN];

    public bool largerThan(VersionData b) => Compare(b) > 0;

    public bool smallerThan(VersionData b) => Compare(b) < 0;

    private static bool IsNumber(string part) => int.TryParse(part, NumberStyles.None, CultureInfo.InvariantCulture, out _);

    private int Compare(VersionData other) => versionCode.AsSpan().SequenceCompareTo(other.versionCode);
}

using System.Text.Json;

namespace Pimm.Game.Screens.Settings;

/// <summary>The list of live streams as the configuration's web server sends it.</summary>
public sealed class LiveJosnData
{
    public List<LiveGroupData?>? groups { get; set; }

    /// <summary>A text that isn't such a list stands for an empty one.</summary>
    public static LiveJosnData Parse(string text)
    {
        try
        {
            return JsonSerializer.Deserialize<LiveJosnData>(text) ?? new();
        }
        catch (JsonException)
        {
            return new();
        }
    }
}

public sealed class LiveGroupData
{
    public string? title { get; set; }

    public List<LiveData?>? list { get; set; }
}

/// <summary>A stream: its picture, its page and its title.</summary>
public sealed class LiveData
{
    public string? img { get; set; }

    public string? url { get; set; }

    public string? t { get; set; }
}

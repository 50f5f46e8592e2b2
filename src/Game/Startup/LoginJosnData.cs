using System.Text.Json;
using System.Text.Json.Serialization;

namespace Pimm.Game.Startup;

/// <summary>The start-up configuration: a JSON object whose every value is a text. What is absent is "".</summary>
public sealed class LoginJosnData
{
    [OutlivesGame]
    private static readonly JsonSerializerOptions Lenient = new() { Converters = { new AnyValueAsText() } };

    /// <summary>The current release. Newer builds are under review and see the servers meant for them.</summary>
    public string version { get; set; } = "";

    /// <summary>The oldest version that may play.</summary>
    public string min_version { get; set; } = "";

    public string app_update_url { get; set; } = "";

    public string app_rate_url { get; set; } = "";

    public string homesite_url { get; set; } = "";

    /// <summary>Means the same server for ever, wherever it is.</summary>
    public string server_id { get; set; } = "";

    public string news_url { get; set; } = "";

    /// <summary>"debug" lists every zone under the name that stands here.</summary>
    public string build_mode { get; set; } = "";

    /// <summary>Above 0 the servers are being worked on.</summary>
    public string maintenance { get; set; } = "";

    /// <summary>Above 0 nothing can be shared.</summary>
    public string disable_share { get; set; } = "";

    /// <summary>{0} takes the player's id, {1} the name.</summary>
    public string user_config_share_url { get; set; } = "";

    public string user_feedback_url { get; set; } = "";

    public string arraignment_manifest_url { get; set; } = "";

    public string arraignment_asserts_url { get; set; } = "";

    public string manifest_url { get; set; } = "";

    public string asserts_url { get; set; } = "";

    /// <summary>The list of live streams.</summary>
    public string tv_url { get; set; } = "";

    public List<LoginData?>? ip_data { get; set; } = [];

    /// <summary>Null for anything but such an object.</summary>
    public static LoginJosnData? Parse(string text)
    {
        try
        {
            return JsonSerializer.Deserialize<LoginJosnData>(text, Lenient);
        }
        catch (JsonException exception)
        {
            Log.Warning($"The start-up configuration can't be read: {exception.Message}");
            return null;
        }
    }

    /// <summary>Numbers and flags of hand-written files count as well.</summary>
    private sealed class AnyValueAsText : JsonConverter<string>
    {
        public override bool HandleNull => true;

        public override string Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
        {
            using var value = JsonDocument.ParseValue(ref reader);
            return value.RootElement.ValueKind is JsonValueKind.Null ? "" : value.RootElement.ToString();
        }

        public override void Write(Utf8JsonWriter writer, string value, JsonSerializerOptions options) => writer.WriteStringValue(value);
    }
}

/// <summary>A zone of the start-up configuration.</summary>
public sealed class LoginData
{
    /// <summary>The router server.</summary>
    public string ip { get; set; } = "";

    public string port { get; set; } = "";

    /// <summary>"1" for builds under review, "0" for all others.</summary>
    public string arraignment { get; set; } = "";

    public string zoneId { get; set; } = "";

    /// <summary>The text that names the zone, or the name itself.</summary>
    public string locId { get; set; } = "";
}

using System.Collections;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Pimm.Shared.Protocol;

/// <summary>Messages as text for logs: one line, without secrets and without what says nothing.</summary>
public static class MessageText
{
    private static readonly JsonSerializerOptions sOptions = new()
    {
        Converters = { new JsonStringEnumConverter(), new ByteCountConverter() },
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingDefault,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { LeaveOut } },
    };

    public static string Describe(object message) => JsonSerializer.Serialize(message, sOptions);

    private static void LeaveOut(JsonTypeInfo type)
    {
        var allSecret = type.Type.IsDefined(typeof(SecretAttribute), false);
        for (var i = type.Properties.Count - 1; i >= 0; i--)
        {
            var member = type.Properties[i];
            if (allSecret || member.AttributeProvider!.IsDefined(typeof(SecretAttribute), false))
            {
                type.Properties.RemoveAt(i);
            }
            else if (!member.PropertyType.IsValueType)
            {
                member.ShouldSerialize = (_, value) => value is not (null or "" or ICollection { Count: 0 });
            }
        }
    }

    private sealed class ByteCountConverter : JsonConverter<byte[]>
    {
        public override byte[] Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => throw new NotSupportedException();

        public override void Write(Utf8JsonWriter writer, byte[] value, JsonSerializerOptions options) => writer.WriteStringValue($"{value.Length} bytes");
    }
}

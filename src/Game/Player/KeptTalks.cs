using System.Text.Json;
using System.Text.Json.Serialization;

namespace Pimm.Game.Player;

/// <summary>The conversations of an account, which outlive the program.</summary>
internal sealed class KeptTalks(string account)
{
    [OutlivesGame]
    private static readonly JsonSerializerOptions Short = new() { IncludeFields = true, DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingDefault };

    private readonly string _beginning = $"{account} talk ";

    /// <summary>All that are kept, by the other player.</summary>
    public Dictionary<string, FriendChatData> Read()
    {
        var talks = new Dictionary<string, FriendChatData>();
        foreach (var key in Preferences.FindKeys(_beginning))
        {
            try
            {
                if (JsonSerializer.Deserialize<FriendChatData>(Preferences.GetString(key), Short) is { chatItemList: { } lines } talk && !lines.Contains(null!))
                {
                    talks[key[_beginning.Length..]] = talk;
                }
            }
            catch (JsonException exception)
            {
                Log.Warning($"A conversation can't be read: {exception.GetType().Name}");
            }
        }

        return talks;
    }

    public void Keep(string player, FriendChatData talk) => Preferences.Set(_beginning + player, JsonSerializer.Serialize(talk, Short));

    public void Forget(string player) => Preferences.Delete(_beginning + player);
}

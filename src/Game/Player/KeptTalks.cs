using System.Text.Json;
using System.Text.Json.Serialization;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <summary>The conversations of an account, which outlive the program.</summary>
internal sealed class KeptTalks(string account)
{
    [OutlivesGame]
    private static readonly JsonSerializerOptions Short = new() { IncludeFields = true, DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingDefault };

    private readonly string _beginning = $"{account} talk ", _unanswered = $"{account} unanswered";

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

    /// <summary>What the player has written before the game ended, and the server hasn't answered.</summary>
    public List<CMD_CHAT_CS> ReadUnanswered()
    {
        try
        {
            return JsonSerializer.Deserialize<List<CMD_CHAT_CS>>(Preferences.GetString(_unanswered, "[]"), Short) ?? [];
        }
        catch (JsonException)
        {
            return [];
        }
    }

    public void KeepUnanswered(List<CMD_CHAT_CS> lines) => Preferences.Set(_unanswered, JsonSerializer.Serialize(lines, Short));

    public void Forget(string player) => Preferences.Delete(_beginning + player);
}

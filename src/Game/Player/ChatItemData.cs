using System.Text.Json.Serialization;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <summary>A line of the chat.</summary>
public sealed class ChatItemData
{
    public string strChatItemContext = "";

    /// <summary>Whether the player of this client wrote it.</summary>
    public bool isSelf;

    /// <summary>The sender's portrait.</summary>
    public int HeadPortrait;

    public string strName = "";

    /// <summary>The sender's account; empty for the player's own lines.</summary>
    public string strUUID = "";

    /// <summary>Local time.</summary>
    public DateTime iTime;

    /// <summary>Written by the game itself, through a member of the team.</summary>
    public bool isSysteMessage;

    /// <summary>Somebody has joined the team, left it or got another rank. Only who is there hears it: no history has it.</summary>
    public bool IsTeamNews;

    /// <summary>Writes what the game says itself, in the language that is set now; null for what players have typed.</summary>
    [JsonIgnore]
    public Action? Translate;

    /// <summary>The sender's rank in the fight team; 0 for others.</summary>
    public TeamMemberRight memberRight;

    /// <summary>What a touch opens.</summary>
    public string strUrl = "";
}

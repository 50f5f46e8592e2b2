namespace Pimm.Game.Player;

/// <summary>The tabs of the chat; the first three are also the server's channels.</summary>
public enum enChatTab
{
    enChatTab_FightTeam = 1,
    enChatTab_System = 2,
    enChatTab_Room = 3,
    enChatTab_Friend = 4,
}

namespace Pimm.Game.Player;

/// <summary>A conversation between two players.</summary>
public sealed class FriendChatData
{
    public List<ChatItemData> chatItemList = [];
    public bool bIsRead;
}

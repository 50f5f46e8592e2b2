using Pimm.Engine.Ui;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Social;

/// <summary>What somebody has just written to the player. A touch opens the conversation; else it goes away by itself.</summary>
public sealed class ChatNotice : Component
{
    private const float Seconds = 6;
    private const int LongestLine = 60;

    public Label? mLine;

    private string _player = "", _name = "";

    public void Open(ChatItemData line)
    {
        (_player, _name) = (line.strUUID, line.strName);
        mLine.IfExists()?.Text = $"{line.strName}: {GameTool.Shorten(line.strChatItemContext, LongestLine, LongestLine)}";
        CancelAll();
        After(Seconds, ChatNoticeSgl.Hidden, realTime: true);
    }

    public void OnClick()
    {
        ChatNoticeSgl.Hidden();
        DraskChatSgl.Open(_name, _player);
    }
}

[Screen("ChatNotice")]
public sealed class ChatNoticeSgl : OpenerSgl<ChatNoticeSgl, ChatNotice>
{
    /// <summary>Whoever reads the conversation already needs no notice.</summary>
    public static void Tell(ChatItemData line)
    {
        if (!line.isSelf && line.strUUID.Length > 0 && !DraskChatSgl.IsWith(line.strUUID))
        {
            GetInstance().Open(line);
        }
    }

    private void Open(ChatItemData line) => Show()?.Open(line);
}

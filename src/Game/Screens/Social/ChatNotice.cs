using Pimm.Engine.Ui;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Social;

/// <summary>
/// What somebody has just written to the player, or that he follows or likes him. A touch opens the conversation, or shows who it is; else
/// it goes away by itself.
/// </summary>
public sealed class ChatNotice : Component
{
    private const float Seconds = 6;
    private const int LongestLine = 60;

    public Label? mLine;

    private ChatItemData _line = new();

    public void Open(ChatItemData line)
    {
        _line = line;
        var text = GameTool.Shorten(line.strChatItemContext, LongestLine, LongestLine);
        mLine.IfExists()?.Text = line.strUrl.Length > 0 ? text : $"{line.strName}: {text}";
        CancelAll();
        After(Seconds, ChatNoticeSgl.Hidden, realTime: true);
    }

    public void OnClick()
    {
        ChatNoticeSgl.Hidden();
        if (_line.strUrl.Length > 0)
        {
            RichLink.Follow(_line.strUrl);
        }
        else
        {
            DraskChatSgl.Open(_line.strName, _line.strUUID);
        }
    }
}

[Screen("ChatNotice")]
public sealed class ChatNoticeSgl : OpenerSgl<ChatNoticeSgl, ChatNotice>
{
    /// <summary>Whoever reads the conversation already needs no notice.</summary>
    public static void Tell(ChatItemData line)
    {
        if (line.strUrl.Length > 0 || (!line.isSelf && line.strUUID.Length > 0 && !DraskChatSgl.IsWith(line.strUUID)))
        {
            GetInstance().Open(line);
        }
    }

    private void Open(ChatItemData line) => Show()?.Open(line);
}

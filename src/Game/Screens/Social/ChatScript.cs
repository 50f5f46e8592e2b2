using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Social;

/// <summary>What the game tells the player, and what the clan says.</summary>
public sealed class ChatScript : Component
{
    public UIChat? mChat;

    public void Open() => mChat.IfExists()?.Open("");

    public void OnCloseEvent() => UIChatSgl.PopHidden();
}

[Screen("Chat", enFuncName.enFuncName_Chat, hidesBottom: true)]
public sealed class UIChatSgl : ScreenSgl<UIChatSgl, ChatScript>
{
    public void Open() => Show()?.Open();
}

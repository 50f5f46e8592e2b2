using Pimm.Engine.Ui;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Social;

/// <summary>The conversation with one player.</summary>
public sealed class DraskChatScript : Component
{
    public Label? mTitleLabel;
    public UIChat? mChat;

    /// <summary>The other player.</summary>
    [NotAValue]
    public string mUUID { get; private set; } = "";

    public void SetDisplay(string strName, string strUUID)
    {
        mTitleLabel.IfExists()?.Text = strName;
        mUUID = strUUID;
        mChat.IfExists()?.Open(strUUID);
    }

    public void HandleCloseEvent() => DraskChatSgl.PopHidden();
}

[Screen("SocialChat", enFuncName.enFuncName_DraskSocialChat, hidesBottom: true)]
public sealed class DraskChatSgl : ScreenSgl<DraskChatSgl, DraskChatScript>
{
    /// <summary>Opens a conversation, also from a card or a notice over another one.</summary>
    public static void Open(string strName, string strUUID) => ShowOnTop()?.SetDisplay(strName, strUUID);

    /// <summary>Whether the player sees the conversation with somebody.</summary>
    public static bool IsWith(string player)
    {
        var window = (GetInstanceWithoutCreate()?.mPrefaObj).IfExists();
        return window?.IsShown == true && window.Get<DraskChatScript>()?.mUUID == player;
    }

    /// <summary>A player's id and, after a '#', the name.</summary>
    [Link("talk")]
    private static void Open(string player, SceneObject? anchor)
    {
        if (player.Split('#', 2) is [var id, var name])
        {
            Open(name, id);
        }
    }
}

namespace Pimm.Game.Hud;

/// <summary>The plain panel of pictures to send.</summary>
public sealed class UIEmojiChat : Component
{
    private const float CloseSeconds = 0.2f;

    public SceneObject? mEmojiChat;

    /// <summary>Opens the panel, or closes it.</summary>
    public void OnShowEmojiChatEvent()
    {
        Cancel(Close);
        mEmojiChat.IfExists()?.Active ^= true;
    }

    public void OnShowEmojiEvent(SceneObject button)
    {
        if (EmotionRequests.Send(button))
        {
            After(CloseSeconds, Close, realTime: true);
        }
    }

    private void Close() => mEmojiChat.IfExists()?.Active = false;
}

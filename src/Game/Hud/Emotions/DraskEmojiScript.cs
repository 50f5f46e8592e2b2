using Pimm.Core;
using Pimm.Engine.Ui;

namespace Pimm.Game.Hud;

/// <summary>The panel of pictures and orders. Where there are sides it has orders too; with cards at the bottom it hangs from the top.</summary>
public sealed class DraskEmojiScript : Component
{
    private const float CloseSeconds = 0.2f;

    private const string Closed = "ic_chat", Opened = "ic_chat2";

    public SceneObject? mEmojiTeamObj;
    public SceneObject? mEmojiRootTop;
    public SceneObject? mEmojiRootBottom;
    public SceneObject? mEmojiRoot;

    /// <summary>Opens the panel, and shows whether it is open.</summary>
    public Sprite? EmojiButton;

    /// <summary>The orders.</summary>
    public SceneObject? mTeamBattleObj;

    public void OnEmojiEvent()
    {
        if (!mEmojiTeamObj.Exists())
        {
            return;
        }

        Cancel(Close);
        mTeamBattleObj.IfExists()?.Active = EmotionRequests.CanOrder;
        mEmojiTeamObj.Active = !mEmojiTeamObj.Active;
        EmojiButton.IfExists()?.Image = mEmojiTeamObj.Active ? Opened : Closed;
        var anchor = CurrentGame.Now.Kind is { BringsLineUp: true } ? mEmojiRootTop : mEmojiRootBottom;
        if (anchor.Exists() && mEmojiRoot.Exists())
        {
            mEmojiRoot.SetParent(anchor, keepWorld: false);
            mEmojiRoot.LocalPosition = Vector3.Zero;
        }
    }

    public void OnEmojiItemEvent(SceneObject button)
    {
        if (EmotionRequests.Send(button))
        {
            CloseSoon();
        }
    }

    public void OnFixTalkEvent(SceneObject button)
    {
        EmotionRequests.SendOrder(button);
        CloseSoon();
    }

    private void CloseSoon()
    {
        EmojiButton.IfExists()?.Image = Closed;
        Cancel(Close);
        After(CloseSeconds, Close, realTime: true);
    }

    private void Close() => mEmojiTeamObj.IfExists()?.Active = false;
}

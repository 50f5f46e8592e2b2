using Pimm.Core;
using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>The panel of pictures and orders. Where there are sides it has orders too; with cards at the bottom it hangs from the top.</summary>
public sealed class DraskEmojiScript : Component
{
    private const float CloseSeconds = 0.2f;

    /// <summary>The battle listens to nobody who speaks again at once. Its pause is a little shorter, so nothing gets lost on the way.</summary>
    private const float PauseSeconds = 2.5f;

    private const string Closed = "ic_chat", Opened = "ic_chat2";

    public SceneObject? mEmojiTeamObj;
    public SceneObject? mEmojiRootTop;
    public SceneObject? mEmojiRootBottom;
    public SceneObject? mEmojiRoot;

    /// <summary>Opens the panel, and shows whether it is open.</summary>
    public Sprite? EmojiButton;

    /// <summary>The orders.</summary>
    public SceneObject? mTeamBattleObj;

    /// <summary>Rests after each word, under a shade that goes away.</summary>
    public Button? mTalkButton;
    public Sprite? mPause;

    private double _restsUntil;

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

    public void OnEmojiItemEvent(SceneObject button) => Say(EmotionRequests.Send, button);

    public void OnFixTalkEvent(SceneObject button) => Say(EmotionRequests.SendOrder, button);

    protected override void EachFrame()
    {
        if (mTalkButton.IfExists() is not { Usable: false } button)
        {
            return;
        }

        var rest = (float)(_restsUntil - Clock.RealNow) / PauseSeconds;
        mPause.IfExists()?.Fill = Math.Max(rest, 0);
        button.Usable = rest <= 0;
    }

    private void Say(Action<SceneObject> send, SceneObject button)
    {
        if (Clock.RealNow < _restsUntil)
        {
            return;
        }

        send(button);
        _restsUntil = Clock.RealNow + PauseSeconds;
        mTalkButton.IfExists()?.Usable = false;
        EmojiButton.IfExists()?.Image = Closed;
        Cancel(Close);
        After(CloseSeconds, Close, realTime: true);
    }

    private void Close() => mEmojiTeamObj.IfExists()?.Active = false;
}

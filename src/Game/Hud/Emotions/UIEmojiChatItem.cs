using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Game.Audio;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Hud;

/// <summary>The line that shows for a moment what somebody has sent: a picture, or an order with its voice.</summary>
public sealed class UIEmojiChatItem : Component
{
    private const string Picture = "emoji";
    private const int GoGoGo = 487, CoverMe = 488, HelpPlease = 489, TakeThePost = 490, HearsNoMoreOf = 98605;

    public Label? mName;
    public Sprite? mEmoji;

    /// <summary>Shows the line; its end hides it.</summary>
    public Tween? mTweener;

    private string _writer = "", _name = "";

    /// <param name="emotion">The number of its picture, from 1.</param>
    /// <param name="handle">The tank of the sender.</param>
    public void SetDisplay(int emotion, int handle) => Show(Sender(handle), emotion > 0 ? Picture + emotion : "");

    public void SetDisplay(enTalkType order, int handle)
    {
        var (text, voice) = order switch
        {
            enTalkType.enTalkType_1 => (GoGoGo, enSound.KEY_WAR_M_GOGOGO),
            enTalkType.enTalkType_2 => (CoverMe, enSound.KEY_WAR_M_COVERME),
            enTalkType.enTalkType_3 => (HelpPlease, enSound.KEY_WAR_M_NEEDBACKUP),
            enTalkType.enTalkType_4 => (TakeThePost, enSound.KEY_WAR_M_TAKETHEPOINT),
            _ => (0, (enSound?)null),
        };
        Show(Sender(handle) + Colored(enGameColor.enGameColor_9, text != 0 ? LocManager.GetInstance().GetText(text) : ""), "");
        if (voice is { } sound)
        {
            ZqAudioSgl.GetInstance().PlayVoice(sound);
        }
    }

    /// <summary>What somebody has typed who watches, too. A touch silences him.</summary>
    public void SetDisplay(string writer, string name, string line)
    {
        Show(Sender(name) + Colored(enGameColor.enGameColor_9, UIRichText.Plain(line)), "");
        (_writer, _name) = (writer == Own.Info?.mUUID ? "" : writer, name);
        LetTouch(_writer.Length > 0);
    }

    public void OnTouch()
    {
        UIBattle.GetInstanceWithoutCreate()?.AddPingBiCache(_writer);
        Object.Active = false;
        Feedback.GoodNews(LocManager.GetInstance().Format(HearsNoMoreOf, UIRichText.Plain(_name)));
    }

    /// <summary>What the game has to say about the battle.</summary>
    public void SetDisplay2(string text) => Show(Colored(enGameColor.enGameColor_9, text), "");

    public void OnAnimDone() => Object.Active = false;

    private static string Sender(int handle) => Sender(TankActorManager.GetPlayer(handle)?.GetName());

    private static string Sender(string? name) => Colored(enGameColor.enGameColor_7, UIRichText.Plain(name) + ": ");

    private static string Colored(enGameColor color, string? text) =>
        GameTool.GetInstance().GetColorStr(color) + text + GameTool.GetInstance().GetColorStrEnd();

    /// <summary>Whoever fights has other things below it to touch.</summary>
    private void LetTouch(bool isOn) => Object.Get<HitArea>().IfExists()?.Enabled = isOn;

    private void Show(string text, string picture)
    {
        LetTouch(false);
        mName.IfExists()?.Text = text;
        if (mEmoji.Exists())
        {
            (mEmoji.Image, mEmoji.Object.Active) = (picture, picture.Length > 0);
        }

        Object.Active = true;
        mTweener.IfExists()?.Restart();
    }
}

using Pimm.Core.Net;
using Pimm.Engine.Ui;
using Pimm.Core.Events;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Social;

/// <summary>Somebody who speaks in a battle: can be muted and followed. Rooms carry no voices yet, and pass over who is muted.</summary>
public sealed class UIAudioNote : Component
{
    public Label? mName;

    /// <summary>Heard or muted, twice.</summary>
    public Sprite? mAudioIcon1;
    public Sprite? mAudioIcon2;

    /// <summary>Followed or not.</summary>
    public Sprite? mAudioIcon3;

    /// <summary>Beats as long as the speaker is heard.</summary>
    public TweenAlpha? mTweenAlpha;

    private int mHandleID;
    private string mUUID = "";
    private bool mOpen = true;
    private bool mHadGuanzhu;
    private bool _isAsked;

    /// <param name="isFollowed">Whether the player follows the speaker already.</param>
    public void SetDisplay(int iHandleID, string strUUID, string strName, bool isFollowed = false)
    {
        (mHandleID, mUUID, mOpen, mHadGuanzhu) = (iHandleID, strUUID, true, isFollowed);
        mName.IfExists()?.Text = strName;
        ShowVoice();
        ShowFollow();
    }

    public void OnAduioEvent()
    {
        mOpen = !mOpen;
        ShowVoice();
        PBNetworkWrapper.SendData(new() { iCmd = GAMECMD.CMD_BAN_VOICE, csBanVoice = new() { iEntityHandle = mHandleID, bBan = !mOpen } });
    }

    public void OnGuanzhuEvent()
    {
        if (Own.Profile is { } players)
        {
            _isAsked = true;
            players.SendFollowRequest(mUUID, !mHadGuanzhu);
        }
    }

    protected override void Created()
    {
        ShowFollow();
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_FOCUSREFRESH, (_, _) =>
        {
            // Others ask, too.
            if (_isAsked)
            {
                (_isAsked, mHadGuanzhu) = (false, !mHadGuanzhu);
                ShowFollow();
            }
        });
    }

    private void ShowVoice()
    {
        mAudioIcon1.IfExists()?.Image = mOpen ? "zd_ico1" : "zd_ico2";
        mAudioIcon2.IfExists()?.Image = mOpen ? "zd_anniu4" : "zd_anniu5";
        mTweenAlpha.IfExists()?.Enabled = mOpen;
    }

    private void ShowFollow() => mAudioIcon3.IfExists()?.Image = mHadGuanzhu ? "zd_anniu11" : "zd_anniu10";
}

/// <summary>How long the player has been speaking, and how loud it is.</summary>
public sealed class UIAudioPerform : Component
{
    /// <summary>The quietest first.</summary>
    public List<SceneObject> mLounderArray = [];
    public Label? mTime;

    public void SetDisplay(bool bShow) => Object.Active = bShow;

    public void UpdateAudio(int iTime, int iLouder)
    {
        mTime.IfExists()?.Text = LocManager.GetInstance().Format(enLanguage.KEY_AUDIONOTE_TALKING, iTime);
        foreach (var (place, bar) in mLounderArray.Index())
        {
            bar.Active = place < iLouder;
        }
    }
}

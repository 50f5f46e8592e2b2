using System.Globalization;
using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Game.Audio;
using Pimm.Game.Player;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

public enum enRankTap
{
    enRankTap_EMOJI,
    enRankTap_RANK,
    enRankTap_SETTING,
}

/// <summary>The folding box in a corner of the battle: who is best, what can be heard, and what can be said.</summary>
public sealed class UIRank : Component
{
    private const int NotBehindACode = 99042;
    private const string NoSounds = LocalConstKey.BattleMute, NoAudio = LocalConstKey.MusicMute;
    private const float Unfolded = 0, Folded = 180;

    /// <summary>Nobody would see the field behind more rows, the player's own among them. The rest, who can be silenced there, comes with a press.</summary>
    private const int FewRows = 3;

    private bool _isWhole;

    public UIRankItem[] mRankItemArray = [];

    /// <summary>The player's own row, under the list.</summary>
    public UIRankItem? mRankItem;
    public SceneObject? mOwnRowObj;

    public Label? mLookAtCnt;

    /// <summary>Is there while somebody watches.</summary>
    public SceneObject? mWatchersObj;

    public SceneObject? mUpDownObj;
    public SceneObject? mLookAtObj;
    public SceneObject? mSettingObj;
    public SceneObject? mRankingObj;
    public SceneObject? mEmojiObj;

    /// <summary>Who only watches has his own way to talk.</summary>
    public SceneObject? mTalkObj;

    /// <summary>Orders to the own side.</summary>
    public SceneObject? mEmojileftObj;

    public Label? mKillCnt;
    public Label? mBeKillCnt;
    public Label? mAsCnt;

    /// <summary>The switches: what is seen while one is off, and while it is on.</summary>
    public SceneObject? mSoundOpenObj;
    public SceneObject? mSoundUnOpenObj;
    public SceneObject? mAudioOpenObj;
    public SceneObject? mAudioUnOpenObj;

    /// <summary>Has Escape lead from another page to the ranking, not out of the battle.</summary>
    public SceneObject? mWayBackObj;

    /// <summary>Lets everybody look on, not only friends, or says that they can.</summary>
    public SceneObject? mLiveObj;
    public SceneObject? mGoLiveObj;
    public SceneObject? mIsLiveObj;

    [NotAValue]
    public bool mIsRankOpen { get; private set; } = true;

    [NotAValue]
    public enRankTap mTankTap { get; private set; } = enRankTap.enRankTap_RANK;

    private static bool IsDuel => CurrentGame.Now.Kind is { HasSides: false, IsDuel: true };

    public void SetDisplay(List<RankItem> ranking, int ownHandle)
    {
        mTalkObj.IfExists()?.Active = !CurrentGame.Now.mWatch;
        for (var i = 0; i < mRankItemArray.Length; i++)
        {
            if (i >= ranking.Count)
            {
                mRankItemArray[i].SetDefault(i);
                continue;
            }

            ranking[i].mRankIndex = i + 1;
            mRankItemArray[i].SetDisplay(ranking[i], ownHandle, isOwnRow: false);
        }

        var own = ranking.FindIndex(item => item.mHandleID == ownHandle);
        if (own >= 0)
        {
            ranking[own].mRankIndex = own + 1;
            mRankItem.IfExists()?.SetDisplay(ranking[own], ownHandle, isOwnRow: true);
        }

        var shown = IsDuel ? 2 : _isWhole ? mRankItemArray.Length : own >= FewRows ? FewRows - 1 : FewRows;
        mOwnRowObj.IfExists()?.Active = own >= shown;
        for (var i = 0; i < mRankItemArray.Length; i++)
        {
            mRankItemArray[i].Object.Active = i < shown;
        }
    }

    public void SetSelfDisplay(RankItem item)
    {
        mKillCnt.IfExists()?.Text = Text(item.mRankKill);
        mBeKillCnt.IfExists()?.Text = Text(item.mDeathCount);
        mAsCnt.IfExists()?.Text = TankActorManager.GetLocalPlayer() is { } player ? Text(player.mAssistant) : "";
    }

    /// <summary>Shows one number in another, as in 3(10).</summary>
    public void SetLookAt(int first, int second)
    {
        mLookAtCnt.IfExists()?.Text = $"{first}({second})";
        mWatchersObj.IfExists()?.Active = second > 0;
    }

    /// <summary>Folds the ranking, or unfolds it.</summary>
    public void OnCloseEvent()
    {
        mIsRankOpen = !mIsRankOpen;
        ShowPage(enRankTap.enRankTap_RANK);
    }

    /// <summary>Shows all who fight, or the best of them only.</summary>
    public void OnRankEvent()
    {
        if (mTankTap == enRankTap.enRankTap_RANK && mIsRankOpen)
        {
            _isWhole = !_isWhole;
            Object.Get<BattleRanking>()?.Refresh();
        }
        else if (mTankTap == enRankTap.enRankTap_RANK)
        {
            OnCloseEvent();
        }
        else
        {
            ShowPage(enRankTap.enRankTap_RANK);
        }
    }

    public void OnSettingEvent() => Toggle(enRankTap.enRankTap_SETTING);

    public void OnEmojiEvent() => Toggle(enRankTap.enRankTap_EMOJI);

    public void OnSoundOpenEvent() => Switch(NoSounds, isMute: false);

    public void OnSoundUnOpenEvent() => Switch(NoSounds, isMute: true);

    public void OnAudioOpenEvent() => Switch(NoAudio, isMute: false);

    public void OnAudioUnOpenEvent() => Switch(NoAudio, isMute: true);

    public void OnLiveEvent() => PBNetworkWrapper.SendData(new CSMessage { iCmd = GAMECMD.CMD_ENABLE_LIVE });

    public void OnEmojiItemEvent(SceneObject button)
    {
        if (EmotionRequests.Send(button))
        {
            OnEmojiEvent();
        }
    }

    public void OnFixTalkEvent(SceneObject button)
    {
        EmotionRequests.SendOrder(button);
        OnEmojiEvent();
    }

    protected override void Created() => this.Listen(OnRecvPackage);

    protected override void FirstFrame()
    {
        mSoundOpenObj = mSoundOpenObj.IfExists() ?? Object.Child("Setting/Item_1/Open");
        mSoundUnOpenObj = mSoundUnOpenObj.IfExists() ?? Object.Child("Setting/Item_1/UnOpen");
        mAudioOpenObj = mAudioOpenObj.IfExists() ?? Object.Child("Setting/Item_2/Open");
        mAudioUnOpenObj = mAudioUnOpenObj.IfExists() ?? Object.Child("Setting/Item_2/UnOpen");
        ShowPage(enRankTap.enRankTap_RANK);
    }

    private void OnRecvPackage(SCMessage msg)
    {
        if (msg.scEnableLive is { iResult: 0 })
        {
            mGoLiveObj.IfExists()?.Active = false;
            mIsLiveObj.IfExists()?.Active = true;
        }
        else if (msg.scEnableLive is { iResult: (int)ErrorCode.en_ErrorCode_WatchNotInGame and var isOver })
        {
            Feedback.Refuse(isOver);
        }
        else if (msg.scEnableLive is not null)
        {
            Feedback.Warn(NotBehindACode);
        }
    }

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);

    private static void ShowSwitch(SceneObject? off, SceneObject? on, string key)
    {
        if (off.Exists() && on.Exists())
        {
            on.Active = Preferences.GetInt(key) < 1;
            off.Active = !on.Active;
        }
    }

    /// <summary>Opens a page, or leads from it back to the ranking. Who only watches has nothing to say.</summary>
    private void Toggle(enRankTap page)
    {
        if (!CurrentGame.Now.mWatch)
        {
            ShowPage(mTankTap == page ? enRankTap.enRankTap_RANK : page);
        }
    }

    private void Switch(string key, bool isMute)
    {
        var (off, on) = key == NoSounds ? (mSoundOpenObj, mSoundUnOpenObj) : (mAudioOpenObj, mAudioUnOpenObj);
        if (off.Exists() && on.Exists())
        {
            Preferences.Set(key, isMute ? 1 : 0);
            ZqAudioSgl.GetInstance().syncStateByPrefs();
            OnSettingEvent();
        }
    }

    private void ShowPage(enRankTap page)
    {
        mTankTap = page;
        var isRanking = page == enRankTap.enRankTap_RANK;
        mRankingObj.IfExists()?.Active = isRanking && mIsRankOpen;
        mLookAtObj.IfExists()?.Active = isRanking;
        mWayBackObj.IfExists()?.Active = !isRanking;
        mSettingObj.IfExists()?.Active = page == enRankTap.enRankTap_SETTING;
        mLiveObj.IfExists()?.Active = page == enRankTap.enRankTap_SETTING;
        mEmojiObj.IfExists()?.Active = page == enRankTap.enRankTap_EMOJI;
        mEmojileftObj.IfExists()?.Active = EmotionRequests.CanOrder;
        ShowSwitch(mSoundOpenObj, mSoundUnOpenObj, NoSounds);
        ShowSwitch(mAudioOpenObj, mAudioUnOpenObj, NoAudio);
        if (isRanking)
        {
            mUpDownObj.IfExists()?.LocalAngles = new Vector3(0, 0, mIsRankOpen ? Unfolded : Folded);
        }
    }
}

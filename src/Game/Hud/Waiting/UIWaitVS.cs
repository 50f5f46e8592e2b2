using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Rooms;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>The player waits for opponents. The server says when the wait is over, also after the player has cancelled it.</summary>
public sealed class UIWaitVS : Component
{
    private const int LookingForOpponents = 2113, WaitingFor = 94801;
    private const int Tips = 9;

    public Label? mLabelMode;
    public Label? mLabelRule;
    public Label? mLabelTime;
    public Label? mLabelEstimated;

    /// <summary>In a championship, the group of the player takes the place of the moving picture.</summary>
    public SceneObject? mSearching;
    public SceneObject? mFightersObj;
    public List<TankPlayerHeadScript> mFighters = [];

    /// <summary>Something to read meanwhile.</summary>
    public DraskGuideDesTipsScript? mTips;

    private int mLeftSeconds;
    private int mMapType = -1;

    /// <summary>What the player has asked the server for last: to wait, and for whom, or to wait no longer.</summary>
    private Action? _wish;

    /// <param name="iSeconds">How long the player has been waiting already.</param>
    /// <param name="iMapType">The rule that is waited for.</param>
    /// <param name="friends">Who may come along; empty for anybody.</param>
    /// <param name="group">Who fights together in a championship, first who has signed them up.</param>
    public void Open(int iSeconds, int iMapType, string? friends = null, List<FightActor>? group = null)
    {
        mMapType = iMapType;
        _wish = group is { Count: > 0 } ? AttendAgain : () => Own.Profile?.SendMatchRequest((RoomGameRule)iMapType, withAnybody: string.IsNullOrEmpty(friends));
        var texts = LocManager.GetInstance();
        var kind = CurrentGame.Now.Kind is { } now && now.Rule == (RoomGameRule)iMapType ? now : BattleKinds.Of((RoomGameRule)iMapType);
        if (PlayerFactory.GetInstance().GetGameEntryByID(kind?.Entry ?? -1) is { } mode)
        {
            mLabelMode.IfExists()?.Text = texts.GetText(mode.mModeNameID);
            mLabelRule.IfExists()?.Text = texts.GetText(mode.mModeDesID);
        }

        mLeftSeconds = iSeconds;
        mLabelEstimated.IfExists()?.Text = string.IsNullOrEmpty(friends)
            ? texts.Format(LookingForOpponents)
            : texts.Format(WaitingFor, UIRichText.Plain(friends));
        ShowGroup(group ?? []);
        mTips.IfExists()?.SetDisplay([.. Enumerable.Range((int)enLanguage.KEY_SSO_TIPS_0, Tips).Select(id => texts.GetText(id) ?? "")]);
        Object.Active = true;
        ShowTime();
        Cancel(UpdateTime);
        Every(1, 1, UpdateTime, realTime: true);
    }

    public void OnCancelEvent()
    {
        Cancel(UpdateTime);
        _wish = OnCancelEvent;
        switch ((RoomGameRule)mMapType)
        {
            case RoomGameRule.enRoomGameRule_Misc:
                Send(new() { iCmd = GAMECMD.CMD_MISC_QUIT_QUEUE });
                break;
            case RoomGameRule.enRoomGameRule_OnePKOne:
                Send(new() { iCmd = GAMECMD.CMD_ONEPKONE_QUITQUEUE });
                break;
            case RoomGameRule.enRoomGameRule_Commander:
                Send(new() { iCmd = GAMECMD.CMD_QUIT_TEAMQUEUE, quitRoom = new() });
                Send(new() { iCmd = GAMECMD.CMD_QUIT_ROOM, quitRoom = new() });
                break;
            default:
                Send(new() { iCmd = GAMECMD.CMD_QUIT_TEAMQUEUE });
                break;
        }
    }

    /// <summary>With the old connection, the server has forgotten who waits. Once it has said that no battle has begun meanwhile, he asks anew.</summary>
    protected override void Created()
    {
        var isForgotten = false;
        this.Listen(message =>
        {
            isForgotten |= message.iCmd == GAMECMD.CMD_RS_AUTH;
            if (isForgotten && message.scCurState is { iPlayerState: var state })
            {
                isForgotten = false;
                if (state == PlayerState.enPlayerState_Begin)
                {
                    _wish?.Invoke();
                }
            }
        });
    }

    private static void AttendAgain()
    {
        Send(new() { iCmd = GAMECMD.CMD_CHAMPIONSHIP_CLICK_ATTEND });

        // The group may have begun without him. Then the answer ends the wait.
        Send(new() { iCmd = GAMECMD.CMD_TEAM_QUEUE });
    }

    private static void Send(CSMessage msg) => PBNetworkWrapper.SendData(msg);

    private void ShowGroup(List<FightActor> group)
    {
        mFightersObj.IfExists()?.Active = group.Count > 0;
        mSearching.IfExists()?.Active = group.Count == 0;
        foreach (var (i, card) in mFighters.Index())
        {
            card.Object.Active = i < group.Count;
            if (i < group.Count)
            {
                card.SetDisplay(group[i], isOwner: i == 0);
            }
        }
    }

    private void UpdateTime()
    {
        mLeftSeconds++;
        ShowTime();
    }

    private void ShowTime() => mLabelTime.IfExists()?.Text = UITime.GetTime(mLeftSeconds);
}

[Screen("WaitVS", enFuncName.enFuncName_WaitVS)]
public sealed class UIWaitVSSgl : ScreenSgl<UIWaitVSSgl, UIWaitVS>
{
    public void Open(int iSeconds, int iMapType, string? friends = null, List<FightActor>? group = null) =>
        Show()?.Open(iSeconds, iMapType, friends, group);
}

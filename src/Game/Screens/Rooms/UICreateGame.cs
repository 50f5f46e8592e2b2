using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Game.Player;
using Pimm.Game.Screens.Lessons;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Startup;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Rooms;

/// <summary>Battles that players arrange themselves: those that others have opened, and one of one's own.</summary>
public sealed class UICreateGame : Component
{
    private const float RefreshPeriod = 5;

    /// <summary>The kind and the map of the player's last room, as many want another one of these.</summary>
    private static readonly Static<(int Kind, int Map)> _last = new(static () => (UITypeSwitch.ForAll, 0));

    public UIGameList? mGameList;

    /// <summary>Who can't be joined any more, but watched.</summary>
    public FightsNow? mFights;

    /// <summary>Asks for another page of it.</summary>
    public SceneObject? mMoreObj;

    public UITypeSwitch? mTypeSwitch;

    /// <summary>On, only those may join who know its code.</summary>
    public UISwitchBtn? mPasswordSwitch;

    /// <summary>What the server has told of the list, and how much of it the player wants to see.</summary>
    private readonly List<List<RoomListItem>> _pages = [];
    private int _wanted = 1;

    /// <summary>The code that the player has given out; 0 for none.</summary>
    public int OwnCode => mPasswordSwitch.IfExists() is { } choice && choice.IsOpen() ? choice.GetPasswd() : 0;

    public void Open()
    {
        mTypeSwitch.IfExists()?.SetDisplay(_last.Value.Kind, _last.Value.Map);
        Cancel(OnRefresh);
        Every(0, RefreshPeriod, OnRefresh, realTime: true);
    }

    public void OnRefresh()
    {
        // In a room, or in the line-up, nobody looks at the list.
        if (Object.IsShown)
        {
            Ask(page: 0);
            Send(new() { iCmd = GAMECMD.CMD_SUGGEST_PLAYER, csSuggestPlayer = new() { iSuggestType = (int)enSuggest.enSuggest_All } });
        }
    }

    public void OnMore()
    {
        _wanted = _pages.Count + 1;
        Ask(_pages.Count);
    }

    /// <summary>Opens a room and waits in it.</summary>
    public void OnCreate()
    {
        if (!mTypeSwitch.Exists() || mTypeSwitch.GetMapId() is not (> 0 and var map))
        {
            return;
        }

        if (BattleKinds.Of(mTypeSwitch.GetRule(), map) is { PlaysCards: true } && CardLesson.TakeOffer())
        {
            GuideTrainSgl.GetInstance().Open(OnCreate);
            return;
        }

        _last.Value = (mTypeSwitch.GetSelectIndex(), map);
        Create(mTypeSwitch.GetRule(), map, OwnCode);
    }

    /// <param name="code">What others have to type; 0 for nothing.</param>
    public static void Create(RoomGameRule rule, int map, int code)
    {
        // A stage that the server has refused before isn't meant.
        CurrentGame.Now.mPVELevelID = 0;
        Feedback.Wait();
        Send(new()
        {
            iCmd = GAMECMD.CMD_CREATE_ROOM,
            createRoom = new()
            {
                iRule = rule,
                iMap = map,
                bRequirePassWD = code > 0,
                iPasswd = code,
                strRoomName = Preferences.GetString(LocalConstKey.NickName),
                iRoomType = RoomType.RoomType_PlayerRoom,
            },
        });
    }

    /// <summary>Whoever just wants to fight needn't choose.</summary>
    public void OnAnyBattle()
    {
        CurrentGame.Now.mPVELevelID = 0;
        Feedback.Wait();
        LoginManager.GetInstance().SendJoinGame();
    }

    public void OnClose() => UICreateGameSgl.PopHidden();

    protected override void Created() => this.Listen(OnRecvPackage);

    /// <summary>Back from a room, what is open may have changed.</summary>
    protected override void SwitchedOn() => OnRefresh();

    private static void Ask(int page) => Send(new() { iCmd = GAMECMD.CMD_QUERY_ROOMLIST, queryRoomList = new() { iPageIndex = page } });

    private static void Send(CSMessage msg) => PBNetworkWrapper.SendData(msg);

    private void OnRecvPackage(SCMessage msg)
    {
        if (msg.scQuitRoom is not null)
        {
            // The list that was asked for on the way back still had the player in his room.
            OnRefresh();
        }

        if (msg.scSuggestPlayer is { } fighters)
        {
            mFights.IfExists()?.SetDisplay(fighters.szPlayerList);
        }

        if (msg.scRoolList is not { } reply || reply.iPageIndex > _pages.Count)
        {
            return;
        }

        _pages.RemoveRange(reply.iPageIndex, _pages.Count - reply.iPageIndex);
        _pages.Add(reply.szRoomList);
        if (reply.bMore && _pages.Count < _wanted)
        {
            Ask(_pages.Count);
            return;
        }

        // Between two answers a new room may have pushed others onto the next page.
        mGameList.IfExists()?.SetDisplay([.. _pages.SelectMany(page => page).DistinctBy(room => room.iRoomID).Select(room => new BattleGameItem(room))]);
        mMoreObj.IfExists()?.Active = reply.bMore;
    }
}

[Screen("CreateGame", enFuncName.enFuncName_CreateGame, hidesBottom: true)]
public sealed class UICreateGameSgl : ScreenSgl<UICreateGameSgl, UICreateGame>
{
    /// <inheritdoc cref="UICreateGame.OwnCode"/>
    public static int OwnCode => GetInstanceWithoutCreate().IfExists()?.mPrefaObj.IfExists()?.Get<UICreateGame>()?.OwnCode ?? 0;

    public void Open() => Show()?.Open();

    [Door(enFunctionOpen.KEY_PLACE_CUSTOM_GAME)]
    private static void Enter(enFunctionOpen function) => GetInstance().Open();
}

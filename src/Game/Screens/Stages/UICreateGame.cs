using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Stages;

/// <summary>Battles that players arrange themselves: those that others have opened, and one of one's own.</summary>
public sealed class UICreateGame : Component
{
    private const float RefreshPeriod = 5;

    public UIGameList? mGameList;
    public UITypeSwitch? mTypeSwitch;

    /// <summary>On, only those may join who know its code.</summary>
    public UISwitchBtn? mPasswordSwitch;

    public void Open()
    {
        mTypeSwitch.IfExists()?.SetDisplay((int)RoomGameRule.enRoomGameRule_Misc);
        Cancel(OnRefresh);
        Every(0, RefreshPeriod, OnRefresh, realTime: true);
    }

    public void OnRefresh() => Send(new() { iCmd = GAMECMD.CMD_QUERY_ROOMLIST, queryRoomList = new() });

    /// <summary>Opens a room and waits in it.</summary>
    public void OnCreate()
    {
        if (!mTypeSwitch.Exists() || mTypeSwitch.GetMapId() is not (> 0 and var map))
        {
            return;
        }

        var password = mPasswordSwitch.IfExists() is { } choice && choice.IsOpen() ? choice.GetPasswd() : 0;
        Feedback.Wait();
        Send(new()
        {
            iCmd = GAMECMD.CMD_CREATE_ROOM,
            createRoom = new()
            {
                iRule = (RoomGameRule)mTypeSwitch.GetSelectIndex(),
                iMap = map,
                bRequirePassWD = password > 0,
                iPasswd = password,
                strRoomName = Preferences.GetString(LocalConstKey.NickName),
                iRoomType = RoomType.RoomType_PlayerRoom,
            },
        });
    }

    public void OnClose() => UICreateGameSgl.PopHidden();

    protected override void Created() => this.Listen(OnRecvPackage);

    private static void Send(CSMessage msg) => PBNetworkWrapper.SendData(msg, false);

    private void OnRecvPackage(SCMessage msg)
    {
        if (msg.scRoolList is { } reply)
        {
            mGameList.IfExists()?.SetDisplay(reply.szRoomList.ConvertAll(room => new BattleGameItem(room)));
        }
    }
}

[Screen("CreateGame", enFuncName.enFuncName_CreateGame, hidesBottom: true)]
public sealed class UICreateGameSgl : ScreenSgl<UICreateGameSgl, UICreateGame>
{
    public void Open() => Show()?.Open();
}

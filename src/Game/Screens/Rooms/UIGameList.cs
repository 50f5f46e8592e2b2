using System.Globalization;
using Pimm.Core.Net;
using Pimm.Engine.Ui;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Rooms;

/// <summary>The rooms that are open for others.</summary>
public sealed class UIGameList : Component
{
    public Template? mItem;
    public SceneObject? mContainer;

    /// <summary>Stands there while there is no room.</summary>
    public SceneObject? mDisplay;

    private readonly List<(int Room, int Members)> _shown = [];

    /// <summary>The list comes every few seconds. New rows would take the button away from under a finger, so they stay while nothing has changed.</summary>
    public void SetDisplay(List<BattleGameItem> rooms)
    {
        mDisplay.IfExists()?.Active = rooms.Count == 0;
        var ids = rooms.Select(room => (room.mBattleID, room.mMembers));
        if (mContainer.Exists() && !_shown.SequenceEqual(ids))
        {
            _shown.Clear();
            _shown.AddRange(ids);
            mContainer.DestroyChildren();
            foreach (var room in rooms)
            {
                mItem?.Create(mContainer)?.Get<UIGameListItem>()?.SetDisplay(room);
            }
        }
    }
}

/// <summary>An open room with the button that leads into it.</summary>
public sealed class UIGameListItem : Component
{
    public Label? mBattleID;
    public Label? mBattleName;
    public Label? mBattleType;
    public SceneObject? mLockObj;

    private BattleGameItem? mBattleGameItem;

    public void SetDisplay(BattleGameItem room)
    {
        mBattleGameItem = room;
        mBattleID.IfExists()?.Text = room.mBattleID.ToString(CultureInfo.InvariantCulture);
        mBattleName.IfExists()?.Text = room.mBattleName;
        mLockObj.IfExists()?.Active = room.mIsLock;
        if (room.Kind is { } kind)
        {
            mBattleType.IfExists()?.Text = string.Create(
                CultureInfo.InvariantCulture, $"{LocManager.GetInstance().GetText(kind.Name)}  {room.mMembers}/{kind.Seats}");
        }
    }

    public void OnEnterBattle()
    {
        if (mBattleGameItem is not { } room)
        {
            return;
        }

        if (room.mIsLock)
        {
            UIPassworldInputSgl.GetInstance().Open(typed => Join(room.mBattleID, Cells.Int(typed)));
        }
        else
        {
            Join(room.mBattleID, 0);
        }
    }

    private static void Join(int room, int password)
    {
        Feedback.Wait();
        PBNetworkWrapper.SendData(new CSMessage { iCmd = GAMECMD.CMD_JOIN_ROOM, joinRoom = new() { iRoomID = room, iPassWD = password } });
    }
}

using System.Globalization;
using Pimm.Core.Net;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Stages;

/// <summary>The rooms that are open for others.</summary>
public sealed class UIGameList : Component
{
    public Template? mItem;
    public SceneObject? mContainer;

    /// <summary>Stands there while there is no room.</summary>
    public SceneObject? mDisplay;

    public void SetDisplay(List<BattleGameItem> rooms)
    {
        mDisplay.IfExists()?.Active = rooms.Count == 0;
        if (mContainer.Exists())
        {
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

    /// <summary>The text for a kind of room. Some kinds have none.</summary>
    public static enLanguage? NameOf(RoomGameRule rule) => rule switch
    {
        RoomGameRule.enRoomGameRule_Misc => enLanguage.KEY_FUNC_CREATEGAME_TYPE_1,
        RoomGameRule.enRoomGameRule_OnePKOne => enLanguage.KEY_FUNC_CREATEGAME_TYPE_2,
        RoomGameRule.enRoomGameRule_Team or RoomGameRule.enRoomGameRule_Championship or RoomGameRule.enRoomGameRule_Defense
            or RoomGameRule.enRoomGameRule_BossFight or RoomGameRule.enRoomGameRule_Soccer or RoomGameRule.enRoomGameRule_DIYChampionship
            or RoomGameRule.enRoomGameRule_Commander => enLanguage.KEY_FUNC_CREATEGAME_TYPE_0,
        _ => null,
    };

    public void SetDisplay(BattleGameItem room)
    {
        mBattleGameItem = room;
        mBattleID.IfExists()?.Text = room.mBattleID.ToString(CultureInfo.InvariantCulture);
        mBattleName.IfExists()?.Text = room.mBattleName;
        mLockObj.IfExists()?.Active = room.mIsLock;
        if (NameOf(room.mBattleType) is { } kind)
        {
            mBattleType.IfExists()?.Text = LocManager.GetInstance().GetText(kind);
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
        PBNetworkWrapper.SendData(new CSMessage { iCmd = GAMECMD.CMD_JOIN_ROOM, joinRoom = new() { iRoomID = room, iPassWD = password } }, false);
    }
}

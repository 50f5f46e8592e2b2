using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Languages;
using Pimm.Game.Screens.Shared;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>
/// The ways on from a result, of which the player takes one. The server is asked first, so a second press in the meantime would lead
/// into a battle whose field is just being left.
/// </summary>
public sealed class WayOn : Component
{
    private const int Home = 90210, Rooms = 97;

    private bool _isTaken, _isBattle;

    /// <summary>Whoever has fought in a room of players, or practised for it, comes back to where rooms are.</summary>
    public static bool LeadsToRooms => CurrentGame.Now is { mPVELevelID: 0, mIsGuide: false, mIsPlayback: false, mWatch: false, mChampionship: null };

    /// <param name="isBattle">It leads into the next battle, which the server may refuse.</param>
    /// <returns>False when another one was first.</returns>
    public bool Take(bool isBattle)
    {
        if (_isTaken)
        {
            return false;
        }

        (_isTaken, _isBattle) = (true, isBattle);
        return true;
    }

    /// <summary>Says on the button for the way home where that leads.</summary>
    public static void ShowGoal(Label? name, Sprite? picture)
    {
        name.IfExists()?.Text = LocManager.GetInstance().GetText(LeadsToRooms ? Rooms : Home);
        picture.IfExists()?.Image = LeadsToRooms ? "friends" : "home";
    }

    public static void ReturnToRooms()
    {
        if (LeadsToRooms)
        {
            CurrentGame.Now.mMainTap = -1;
            CoinInfoPanel.AddJumpToFunction((int)enFunctionOpen.KEY_PLACE_CUSTOM_GAME);
        }
    }

    protected override void Created() => this.Listen(message =>
    {
        // An answer without a body tells of an error. After a new login nobody answers what was asked before.
        var isOver = message is { iCmd: GAMECMD.CMD_CREATE_ROOM, scCreateRoom: null or { iResult: not 0 } }
            or { iCmd: GAMECMD.CMD_ROOM_START, scStartRoom: null or { iResult: not 0 } }
            or { iCmd: GAMECMD.CMD_QUERY_ASSETS };
        _isTaken &= !(_isBattle && isOver);
    });
}

using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Heroes;

/// <summary>A room with its seats, which wait for players.</summary>
public sealed class DraskRoomScript : Component
{
    public void OnCloseEvent() => DraskRoomSgl.PopHidden();
}

/// <summary>One seat of a room.</summary>
public sealed class DraskRoomHeroItemScript : Component
{
    public SceneObject? mOwnObj;
    public SceneObject? mUnLockObj;

    /// <summary>Null for a seat that is free.</summary>
    public void SetDisplay(DraskRoomHeroData? data)
    {
        mOwnObj.IfExists()?.Active = data is not null;
        mUnLockObj.IfExists()?.Active = data is null;
    }
}

/// <summary>Who sits there.</summary>
public sealed record DraskRoomHeroData(string mUUID, string mPlayerName, bool bIsReady);

[Screen("RoomSeats", enFuncName.enFuncName_DraskRoom, hidesBottom: true)]
public sealed class DraskRoomSgl : ScreenSgl<DraskRoomSgl, DraskRoomScript>
{
    public void Open() => Show();
}

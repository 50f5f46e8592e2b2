namespace Pimm.Game.Screens.Rooms;

/// <summary>A seat that only says whether somebody has it.</summary>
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

namespace Pimm.Game.Player;

/// <summary>The player's heroes.</summary>
public sealed class TankSystem : EntitySubSystem
{
    /// <summary>Every hero of the game, those that the player has first.</summary>
    public List<TankItemInfo> mTankItemInfoList { get; } = [];

    private int mOnBattleTankID;

    /// <summary>A hero by its id in the collection, or null.</summary>
    public TankItemInfo? GetTankItemInfo(int uuid) => mTankItemInfoList.Find(hero => hero.mTankUUID == uuid);

    /// <summary>The hero that goes into battle.</summary>
    public Entity? GetOnBattleTank() => GetTankItemInfo(mOnBattleTankID)?.mTankEntity;

    public void SetOnBattleTankID(int id) => mOnBattleTankID = id;

    /// <summary>The heroes, best first; those of one role, or with -1 all.</summary>
    public List<TankItemInfo> GetHaveTankItemInfoList(int rolePosType) =>
    [
        .. mTankItemInfoList.Where(hero => rolePosType == -1 || hero.iHeroPos == rolePosType).Order(new CompareHeroItemInfo()),
    ];
}

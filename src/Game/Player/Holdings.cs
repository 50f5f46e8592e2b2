using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <summary>How much the player has of whatever an item stands for: currencies lie in the profile, all else in the bag.</summary>
public static class Holdings
{
    public static int Of(int item)
    {
        var profile = Own.Info;
        return Currencies.OfItem(item) switch
        {
            enPropId.enPropId_Gold => profile?.mGold ?? 0,
            enPropId.enPropId_Diamond => profile?.mDiamond ?? 0,
            enPropId.enPropId_CocoaBeans => profile?.mCocoaBeans ?? 0,
            enPropId.enPropId_Chip => profile?.mPieces ?? 0,
            enPropId.enPropId_CostIron => profile?.mIron ?? 0,
            enPropId.enPropId_CostSource => profile?.mSource ?? 0,
            enPropId.enPropId_Arena => profile?.mArenaMoney ?? 0,
            enPropId.enPropId_Union => profile?.mUnionMoney ?? 0,
            enPropId.enPropId_Maze => profile?.mMazeMoney ?? 0,
            enPropId.enPropId_Exotic => profile?.mForeignMoney ?? 0,
            _ => Own.Bag?.GetSameItemCount(item) ?? 0,
        };
    }

    /// <summary>What the store for it can take; null for what needs no store.</summary>
    public static int? MostOf(int item) => Currencies.OfItem(item) switch
    {
        enPropId.enPropId_Gold => Own.Info?.mGoldMax ?? 0,
        enPropId.enPropId_CostIron => Own.Info?.mIronMax ?? 0,
        _ => null,
    };

    /// <summary>How full the store is, 0 for what needs none.</summary>
    public static float ShareOf(int item, int count) => MostOf(item) is > 0 and var most ? (float)count / most : 0;
}

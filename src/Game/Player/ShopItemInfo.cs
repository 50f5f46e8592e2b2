using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <summary>Goods, as shops and the bag show them.</summary>
public sealed class ShopItemInfo
{
    /// <summary>For things in the bag: the place in its list times 65536, plus the item.</summary>
    public int mUUID;

    /// <summary>Row of the table that the kind of goods names.</summary>
    public int mID;

    public string mName = "";

    /// <summary>How many one purchase brings.</summary>
    public int mCount;

    public int mOwnCount;
    public string mTextureIcon = "";

    /// <summary>The shop row.</summary>
    public int mShopID;

    public string mDes = "";

    /// <summary>The price, as text.</summary>
    public string mMoney = "";

    /// <summary>What equipment is worth in the forge.</summary>
    public int mForge;

    /// <summary>Level of equipment, one below that of the server.</summary>
    public int iLevel;

    public int iLevelExp;
    public float mAmount;
    public int iQuilty;

    /// <summary>Seconds for which it is still sold.</summary>
    public int mTimeLimitDay;

    /// <summary>Tenths of the price that are left: 8 is a fifth off.</summary>
    public int mReductionNum;

    public enShopTagType mShopTagType;
    public enShopItemType mEnShopType;
    public enMonetaryUnitType mEnMonetaryUnit = enMonetaryUnitType.enMonetaryUnitType_Gold;
}

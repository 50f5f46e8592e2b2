using Pimm.Game.Config;
using Pimm.Game.Languages;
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

    /// <summary>The price, as text; "" for what isn't sold.</summary>
    public string mMoney = "";

    /// <summary>What equipment is worth in the forge.</summary>
    public int mForge;

    /// <summary>Level of equipment, one below that of the server.</summary>
    public int iLevel;

    public int iLevelExp;
    public float mAmount;
    public int iQuilty;

    /// <summary>Days for which it is still sold, begun ones too.</summary>
    public int mTimeLimitDay;

    /// <summary>Tenths of the price that are left: 8 is a fifth off.</summary>
    public int mReductionNum;

    public enShopTagType mShopTagType;
    public enShopItemType mEnShopType;

    /// <summary>A rune. They come from chests only, so no kind of goods stands for them.</summary>
    public bool IsRune;

    public enMonetaryUnitType mEnMonetaryUnit = enMonetaryUnitType.enMonetaryUnitType_Gold;

    /// <summary>An item or a piece of equipment as the bag shows it. One that the tables don't have stays without name and icon.</summary>
    public static ShopItemInfo OfBag(int id, int count)
    {
        var entry = new ShopItemInfo { mID = id, mOwnCount = count, mEnShopType = enShopItemType.enShopItemType_Item };
        if (id is >= KnownNumbers.FirstEquip and <= KnownNumbers.LastEquip)
        {
            entry.mEnShopType = enShopItemType.enShopItemType_Equip;
            if (ItemFactory.GetInstance().GetEquipItemByID(id) is { } equip)
            {
                entry.mName = LocManager.GetInstance().GetText(equip.mEquipNameLoc) ?? "";
                entry.mTextureIcon = equip.mUIArtID;
                entry.mForge = equip.mExp;
                entry.iQuilty = equip.mEquipQuilty;
            }
        }
        else if (ItemFactory.GetInstance().GetItem(id) is { } item)
        {
            entry.mName = ItemFactory.NameOf(item);
            entry.mDes = ItemFactory.DescriptionOf(item);
            entry.mTextureIcon = item.mUIArtID;
            entry.mMoney = $"{item.mGoldPrice}";
            entry.iQuilty = item.mQuility;
        }

        return entry;
    }
}

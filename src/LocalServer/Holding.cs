using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>Gives to an account and takes from it.</summary>
internal sealed class Holding(Account account, GameTables tables)
{
    private const int EquipmentSlots = 6;

    private readonly AccountAssets mAssets = account.Assets;

    /// <summary>Why a cost can't be paid.</summary>
    public static ErrorCode Missing(Award price)
    {
        return ((enAwardType)price.Type, (enPropId)price.Id) switch
        {
            (enAwardType.enAwardType_Prop, enPropId.enPropId_Gold) => ErrorCode.en_ErrorCode_NoEngoughGold,
            (enAwardType.enAwardType_Prop, enPropId.enPropId_Diamond) => ErrorCode.en_ErrorCode_NoEngoughDiamond,
            (enAwardType.enAwardType_Prop, enPropId.enPropId_CocoaBeans) => ErrorCode.en_ErrorCode_NoEngoughCocoaBeans,
            (enAwardType.enAwardType_Prop, enPropId.enPropId_Chip) => ErrorCode.en_ErrorCode_NoEngoughChip,
            _ => ErrorCode.en_ErrorCode_DIYMap_NotEnough_Cost,
        };
    }

    /// <summary>Makes the account that of a new player.</summary>
    /// <param name="log">Hears of gifts that don't exist; the player begins without them.</param>
    public void Start(Action<string> log)
    {
        account.Segment.iSegment = 1;
        account.Segment.iPlayerLevel = 1;
        mAssets.iMaxGold = mAssets.iMaxIron = Cells.Int(tables.Global(enGlobal.KEY_GOLD_MAX));
        // The hero in use comes first: only there its id is also the number by which the client knows the entry.
        var heroes = Cells.Ints(tables.Global(enGlobal.KEY_DEFALT_TANK));
        mAssets.iCurrentTank = heroes.FirstOrDefault();
        var gifts = heroes.Select(hero => new Award((int)enAwardType.enAwardType_Tank, hero, 1));
        foreach (var gift in gifts.Concat(Cells.Awards(tables.Global(enGlobal.KEY_DEFALT_ITEM))))
        {
            try
            {
                Give(gift);
            }
            catch (Exception error) when (error is InvalidDataException or NotSupportedException)
            {
                log(error.Message);
            }
        }
        AddNewHeroes();
    }

    /// <summary>The client shows all heroes, also those still to be won: each needs an entry.</summary>
    public void AddNewHeroes()
    {
        var known = mAssets.szTankList.Select(hero => hero.iTankID).ToHashSet();
        foreach (var hero in tables.Rows<Rows.TankItem>().Values.Where(hero => hero.mIsHero == 1 && !known.Contains(hero.mID)))
        {
            mAssets.szTankList.Add(NewHero(hero, locked: true));
        }
    }

    public void Give(Award gift)
    {
        if (gift.Count <= 0 || !Add(gift, gift.Count))
        {
            throw new InvalidDataException($"{gift} is no gift");
        }
    }

    /// <returns>False when there isn't enough.</returns>
    public bool Take(Award price)
    {
        return price.Count > 0 ? Add(price, -price.Count) : throw new InvalidDataException($"{price} is no price");
    }

    private bool Add(Award what, int count)
    {
        return (enAwardType)what.Type switch
        {
            enAwardType.enAwardType_Prop => AddCurrency((enPropId)what.Id, count),
            enAwardType.enAwardType_Item => AddItem(what.Id, count),
            enAwardType.enAwardType_Tank when count > 0 => AddHero(what.Id, count),
            _ => throw new NotSupportedException($"An account can't keep {what} yet"),
        };
    }

    private bool AddCurrency(enPropId currency, int count)
    {
        return currency switch
        {
            enPropId.enPropId_Gold => Add(mAssets.iGold, count, sum => mAssets.iGold = sum),
            enPropId.enPropId_Diamond => Add(mAssets.iDiamond, count, sum => mAssets.iDiamond = sum),
            enPropId.enPropId_CocoaBeans => Add(mAssets.iCocoaBeans, count, sum => mAssets.iCocoaBeans = sum),
            enPropId.enPropId_HuoYueDu => Add(mAssets.iTaskActivity, count, sum => mAssets.iTaskActivity = sum),
            enPropId.enPropId_Exp when count > 0 => AddExperience(count),
            enPropId.enPropId_Water => Add(mAssets.iWater, count, sum => mAssets.iWater = sum),
            enPropId.enPropId_Chip => Add(mAssets.iChip, count, sum => mAssets.iChip = sum),
            enPropId.enPropId_CostIron => Add(mAssets.iCostIron, count, sum => mAssets.iCostIron = sum),
            enPropId.enPropId_CostSource => Add(mAssets.iCostSource, count, sum => mAssets.iCostSource = sum),
            enPropId.enPropId_Arena => Add(mAssets.iArenaMoney, count, sum => mAssets.iArenaMoney = sum),
            enPropId.enPropId_Maze => Add(mAssets.iMazeMoney, count, sum => mAssets.iMazeMoney = sum),
            enPropId.enPropId_Union => Add(mAssets.iUnionMoney, count, sum => mAssets.iUnionMoney = sum),
            enPropId.enPropId_Exotic => Add(mAssets.iExoticMoney, count, sum => mAssets.iExoticMoney = sum),
            _ => throw new NotSupportedException($"An account can't keep {currency} yet"),
        };
    }

    private static bool Add(int held, int count, Action<int> keep)
    {
        var sum = (long)held + count;
        if (sum < 0)
        {
            return false;
        }
        keep((int)Math.Min(sum, int.MaxValue));
        return true;
    }

    private bool AddExperience(int count)
    {
        var player = account.Segment;
        Add(player.iPlayerExp, count, sum => player.iPlayerExp = sum);
        while (tables.Find<Rows.ExpItem>(player.iPlayerLevel) is { mPlayerExp: > 0 and var needed } && player.iPlayerExp >= needed
            && tables.Find<Rows.ExpItem>(player.iPlayerLevel + 1) != null)
        {
            player.iPlayerExp -= needed;
            player.iPlayerLevel++;
        }
        return true;
    }

    private bool AddItem(int id, int count)
    {
        // Pieces of equipment have levels of their own, so they don't stack.
        if (tables.Find<Rows.EquipItem>(id) != null && count > 0)
        {
            mAssets.szItemList.AddRange(Enumerable.Range(0, count).Select(_ => new ItemInfo { iItemID = id, iCount = 1 }));
            return true;
        }
        if (tables.Find<Rows.ItemItem>(id) == null)
        {
            throw new InvalidDataException($"There is no item {id} to give or take");
        }
        var entry = mAssets.szItemList.Find(item => item.iItemID == id);
        if (entry == null)
        {
            entry = new ItemInfo { iItemID = id };
            mAssets.szItemList.Add(entry);
        }
        var enough = Add(entry.iCount, count, sum => entry.iCount = sum);
        mAssets.szItemList.RemoveAll(item => item.iCount == 0);
        return enough;
    }

    private bool AddHero(int id, int count)
    {
        var row = tables.Find<Rows.TankItem>(id) ?? throw new InvalidDataException($"There is no hero {id} to give");
        for (var i = 0; i < count; i++)
        {
            var locked = mAssets.szTankList.Find(hero => hero.iTankID == id && hero.bisLock);
            if (locked != null)
            {
                locked.bisLock = false;
            }
            else
            {
                mAssets.szTankList.Add(NewHero(row, locked: false));
            }
        }
        return true;
    }

    private static TankInfo NewHero(Rows.TankItem row, bool locked)
    {
        var hero = new TankInfo
        {
            iTankID = row.mID,
            iLevel = 1,
            iHealthLv = 1,
            iCommonAttackLv = 1,
            iSuperSkillLv = 1,
            iQuality = row.mQuilty,
            iCurSkin = row.mTankDefaultSkinID,
            iCurShell = row.mTankDefaultShellID,
            bisLock = locked,
        };
        hero.lstSkinList.Add(new stSkin { iSkinID = row.mTankDefaultSkinID });
        hero.szShellList.Add(row.mTankDefaultShellID);
        hero.lstEquipment.AddRange(Enumerable.Range(0, EquipmentSlots).Select(_ => new stEquipInfo()));
        return hero;
    }
}

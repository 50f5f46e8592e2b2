using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>Gives to an account and takes from it. Its heroes are in the other half.</summary>
/// <param name="now">Seconds since 1970: islands bring things forth by the clock.</param>
internal sealed partial class Holding(Account account, GameTables tables, int now = 0)
{
    private const int WelcomeLetter = 1;

    /// <summary>Seconds without a chest after the last one of the sequence. Medals go on counting.</summary>
    private const int ChestRest = 3600;

    /// <summary>A code has a letter of its own, below the first one, which goes with its gifts.</summary>
    private const int CodeLetter = 6;

    private readonly AccountAssets _assets = account.Assets;

    public Account Account => account;

    public AccountAssets Assets => _assets;

    public int HeroPlaces => Level.mHeroBagLimit + Bought(KnownNumbers.HeroPlace);

    public int CreaturePlaces => Level.mPimmBagLimit + Bought(KnownNumbers.CreaturePlace);

    private Rows.ExpItem Level => tables.Find<Rows.ExpItem>(account.Segment.iPlayerLevel) ?? new();

    /// <summary>An amount of a currency.</summary>
    public static Award Money(enPropId currency, int count) => new((int)enAwardType.enAwardType_Prop, (int)currency, count);

    public static Award Item(int id, int count) => new((int)enAwardType.enAwardType_Item, id, count);

    /// <summary>Makes the account that of a new player.</summary>
    /// <param name="log">Hears of gifts that don't exist; the player begins without them.</param>
    public void Start(Action<string> log)
    {
        (account.Segment.iSegment, account.Segment.iTeamSegment) = (1, 1);
        account.Segment.iPlayerLevel = 1;
        // The hero in use comes first: only there its id is also the number by which the client knows the entry.
        var heroes = Cells.Ints(tables.Global(enGlobal.KEY_DEFALT_TANK));
        _assets.iCurrentTank = heroes.FirstOrDefault();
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

        AddLetter(CodeLetter, []);
        account.Letters[^1].iSendSec--;
        AddLetter(WelcomeLetter, []);
        Renew();
    }

    /// <summary>Brings an account up to what the tables hold today and the player's level opens.</summary>
    public void Renew()
    {
        AddNewHeroes();
        OpenResonance();
        MeasureStores();
        Campaign.StayAshore(tables, account);
        account.Segment.iValiantPoint = Math.Max(account.Segment.iValiantPoint, SeasonRules.FirstPoints);
        Scores.ShowTier(account.Segment, tables);
        if (_assets.szChestList.Count == 0)
        {
            NextChest();
        }
    }

    /// <summary>Replaces the chest that medals open by the next one of the sequence. At its end the place rests, and it begins anew.</summary>
    public void NextChest()
    {
        var order = Cells.Ints(tables.Global(enGlobal.KEY_BOX_UNLOCKORDER)).Chunk(2).Where(pair => pair.Length == 2).ToList();
        var isOver = order.Count > 0 && _assets.szChestList is [{ iChestId: >= 0 }] && _assets.iChestBoxSequence % order.Count == 0;
        _assets.szChestList.Clear();
        if (isOver)
        {
            _assets.szChestList.Add(
                new() { iChestId = -1, iMedalToOpen = order[0][1], iChestStartTime = now, iTimeToOpen = ChestRest, iType = enChestType.enChestType_Medal });
        }
        else if (order.Count > 0)
        {
            var next = order[_assets.iChestBoxSequence++ % order.Count];
            _assets.szChestList.Add(new() { iChestId = next[0], iMedalToOpen = next[1], iType = enChestType.enChestType_Medal });
        }
    }

    /// <summary>Brings the next chest when the place has rested long enough.</summary>
    public void EndChestRest()
    {
        if (_assets.szChestList is [{ iChestId: < 0 } rest] && now - rest.iChestStartTime is < 0 or >= ChestRest)
        {
            NextChest();
        }
    }

    public void Give(IEnumerable<Award> gifts)
    {
        foreach (var gift in gifts)
        {
            Give(gift);
        }
    }

    public void Give(Award gift)
    {
        if (gift.Count <= 0 || !Add(gift, gift.Count))
        {
            throw new InvalidDataException($"{gift} is no gift");
        }
    }

    /// <returns>False when there isn't enough. Then some of it may be gone: give the change up.</returns>
    public bool Take(IEnumerable<Award> prices) => prices.All(Take);

    /// <returns>False when there isn't enough.</returns>
    public bool Take(Award price)
    {
        return price.Count > 0 ? Add(price, -price.Count) : throw new InvalidDataException($"{price} is no price");
    }

    /// <summary>How many of a thing lie in a bag.</summary>
    public static int CountOf(AccountAssets assets, int item) => assets.szItemList.Find(held => held.iItemID == item)?.iCount ?? 0;

    public bool Has(int item, int count) => _assets.szItemList.Exists(held => held.iItemID == item && held.iCount >= count);

    /// <summary>Whether the player can do anything with something new: there may be no room for a hero, and a skin is owned once.</summary>
    public bool CanHold(Award what)
    {
        return (enAwardType)what.Type switch
        {
            enAwardType.enAwardType_Tank =>
                _assets.szTankList.Count(hero => hero is { bisLock: false, iTankID: > 0 }) + what.Count <= HeroPlaces,
            enAwardType.enAwardType_Skin => !_assets.szTankList.Exists(hero => hero.lstSkinList.Exists(skin => skin.iSkinID == what.Id)),
            enAwardType.enAwardType_Shell => !_assets.szTankList.Exists(hero => hero.szShellList.Contains(what.Id)),
            _ => true,
        };
    }

    /// <summary>How often the player has bought a row of the shop table.</summary>
    public int Bought(int row) => _assets.szShopedItemList.Find(item => item.iProductID == row)?.iAlreadyBuyCount ?? 0;

    /// <summary>Counts purchases of a row of the shop table.</summary>
    public void Count(int row, int times)
    {
        Add(
            _assets.szShopedItemList,
            item => item.iProductID == row,
            () => new() { iProductID = row, bAlreadyBuy = true },
            item => item.iAlreadyBuyCount,
            (item, sum) => item.iAlreadyBuyCount = sum,
            times);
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

    /// <summary>Adds to the entry of a stack, which is there exactly as long as it holds something.</summary>
    private static bool Add<T>(List<T> stacks, Predicate<T> isIt, Func<T> create, Func<T, int> held, Action<T, int> keep, int count)
        where T : class
    {
        var stack = stacks.Find(isIt);
        if (stack == null)
        {
            stack = create();
            stacks.Add(stack);
        }

        var enough = Add(held(stack), count, sum => keep(stack, sum));
        if (held(stack) == 0)
        {
            stacks.Remove(stack);
        }

        return enough;
    }

    private bool Add(Award what, int count)
    {
        return (enAwardType)what.Type switch
        {
            enAwardType.enAwardType_Prop => AddCurrency((enPropId)what.Id, count),
            enAwardType.enAwardType_Item => AddItem(what.Id, count),
            enAwardType.enAwardType_Tank when count > 0 => AddHero(what.Id, count),
            enAwardType.enAwardType_Rune => AddRune(what.Id, count),
            enAwardType.enAwardType_Skin when count > 0 => AddSkin(what.Id),
            enAwardType.enAwardType_Shell when count > 0 => AddShell(what.Id),
            enAwardType.enAwardType_Element or enAwardType.enAwardType_Spirit => AddBlock(what.Id, count),
            _ => throw new NotSupportedException($"An account can't keep {what} yet"),
        };
    }

    private bool AddCurrency(enPropId currency, int count)
    {
        return currency switch
        {
            enPropId.enPropId_Gold => Add(_assets.iGold, count, sum => _assets.iGold = sum),
            enPropId.enPropId_Diamond => Add(_assets.iDiamond, count, sum => _assets.iDiamond = sum),
            enPropId.enPropId_CocoaBeans => Add(_assets.iCocoaBeans, count, sum => _assets.iCocoaBeans = sum),
            enPropId.enPropId_HuoYueDu => Add(_assets.iTaskActivity, count, sum => _assets.iTaskActivity = sum),
            enPropId.enPropId_Exp when count > 0 => AddExperience(count),
            enPropId.enPropId_Chip => Add(_assets.iChip, count, sum => _assets.iChip = sum),
            enPropId.enPropId_CostIron => Add(_assets.iCostIron, count, sum => _assets.iCostIron = sum),
            enPropId.enPropId_CostSource => Add(_assets.iCostSource, count, sum => _assets.iCostSource = sum),
            enPropId.enPropId_Arena => Add(_assets.iArenaMoney, count, sum => _assets.iArenaMoney = sum),
            enPropId.enPropId_Maze => Add(_assets.iMazeMoney, count, sum => _assets.iMazeMoney = sum),
            enPropId.enPropId_Union => Add(_assets.iUnionMoney, count, sum => _assets.iUnionMoney = sum),
            enPropId.enPropId_Exotic => Add(_assets.iExoticMoney, count, sum => _assets.iExoticMoney = sum),
            _ when IsInBag(currency) => AddStack(Currencies.Item(currency)!.Value, count),
            _ => throw new NotSupportedException($"An account can't keep {currency} yet"),
        };
    }

    /// <summary>Screens count these in the bag.</summary>
    private static bool IsInBag(enPropId currency) => currency is enPropId.enPropId_Water or enPropId.enPropId_Activity;

    private bool AddExperience(int count)
    {
        var player = account.Segment;
        Add(player.iPlayerExp, count, sum => player.iPlayerExp = sum);
        while (Level is { mPlayerExp: > 0 and var needed } && player.iPlayerExp >= needed
            && tables.Find<Rows.ExpItem>(player.iPlayerLevel + 1) != null)
        {
            player.iPlayerExp -= needed;
            player.iPlayerLevel++;
        }

        OpenResonance();
        return true;
    }

    private bool AddItem(int id, int count)
    {
        if (Currencies.OfItem(id) is { } currency && !IsInBag(currency))
        {
            return AddCurrency(currency, count);
        }

        if (tables.Find<Rows.EquipItem>(id) is { mEquipPart: > 0 })
        {
            return AddPieces(id, count);
        }

        return tables.Find<Rows.ItemItem>(id)?.mItemType == HeroChips ? AddChips(id, count) : AddStack(id, count);
    }

    /// <summary>Pieces that can be worn have levels of their own, so they don't stack. The least improved go first.</summary>
    private bool AddPieces(int id, int count)
    {
        _assets.szItemList.AddRange(Enumerable.Range(0, Math.Max(count, 0)).Select(_ => new ItemInfo { iItemID = id, iCount = 1 }));
        var given = _assets.szItemList.Where(item => item.iItemID == id).OrderBy(item => item.iLevelEXP).Take(-count).ToList();
        given.ForEach(item => _assets.szItemList.Remove(item));
        return given.Count >= -count;
    }

    private bool AddStack(int id, int count)
    {
        if (tables.Find<Rows.ItemItem>(id) == null && tables.Find<Rows.EquipItem>(id) == null)
        {
            throw new InvalidDataException($"There is no item {id} to give or take");
        }

        return Add(
            _assets.szItemList,
            item => item.iItemID == id,
            () => new() { iItemID = id },
            item => item.iCount,
            (item, sum) => item.iCount = sum,
            count);
    }

    private bool AddRune(int id, int count)
    {
        if (tables.Find<Rows.RuneItem>(id) == null)
        {
            throw new InvalidDataException($"There is no rune {id} to give or take");
        }

        if (count > 0)
        {
            (account.HasSeenRunes, account.HasNewRunes) = (false, true);
        }

        var place = Enumerable.Range(1, account.Runes.Count + 1)
            .First(place => account.Runes.TrueForAll(rune => rune.iRuneItemBagID != place));
        return Add(
            account.Runes,
            rune => rune.iRuneItemID == id,
            () => new() { iRuneItemBagID = place, iRuneItemID = id },
            rune => rune.iRuneItemCount,
            (rune, sum) => rune.iRuneItemCount = sum,
            count);
    }
}

using Pimm.Shared.Protocol;
using Pimm.Shared.Rules;
using Pimm.Shared.Tables;
using AchievementItem = Pimm.Shared.Tables.AchievementItem;
using ShopItem = Pimm.Shared.Tables.ShopItem;

namespace Pimm.Packer;

/// <summary>
/// Everything that a player can get by the rules of the tables, beginning with a new account. Amounts don't count: whoever
/// can get one can get more.
/// </summary>
internal sealed class Reach
{
    // Rows of the shop table that code offers by their number.
    private static readonly int[] KnownOffers = [25, 44, 1004, 1005, 1008, 1021, 1022, 1530];

    // Cells of the table Global that list rows of the shop table: chests of battles, goods and gifts of the day, the winter's.
    private static readonly int[] OfferLists = [126, 149, .. Enumerable.Range(155, 40), .. Enumerable.Range(196, 10), 358, 359, 360, 440, 453];

    /// <summary>Achievements that are expeditions: their rewards are rows of the shop table.</summary>
    private const int Expedition = 5;

    private const int Medal = 2003;

    private readonly GameTables _tables;
    private readonly HashSet<Thing> _things = [];

    public Reach(GameTables tables)
    {
        _tables = tables;
        var ways = Gifts().Select(gift => new Way([], gift)).Concat(Looks()).Concat(Offers()).Concat(Uses()).Concat(Blocks()).ToList();
        int before;
        do
        {
            before = _things.Count;
            foreach (var way in ways.Where(way => _things.IsSupersetOf(way.Needs)))
            {
                _things.UnionWith(way.Gives);
            }
        }
        while (_things.Count > before);
    }

    public bool Has(enAwardType type, int id) => _things.Contains(Named(type, id));

    private IEnumerable<TRow> Rows<TRow>()
        where TRow : class, new() => _tables.Rows<TRow>().Values;

    /// <summary>What comes with the account, with fights, and with time.</summary>
    private IEnumerable<Thing[]> Gifts()
    {
        yield return [.. Cells.Ints(_tables.Global(enGlobal.KEY_DEFALT_TANK)).Select(hero => new Thing(enAwardType.enAwardType_Tank, hero))];
        foreach (var level in Rows<PvELevelItem>())
        {
            (int Count, Thing What)[] rewards = [
                (1, new Thing(enAwardType.enAwardType_Tank, level.mFistCardId)),
                (1, Money(enPropId.enPropId_Exp)),
                (level.mRewerdGold, Money(enPropId.enPropId_Gold)),
                (level.mRewerdDiamond, Money(enPropId.enPropId_Diamond)),
                (level.mRewerdiIron, Money(enPropId.enPropId_CostIron)),
                (level.mRewerdSource, Money(enPropId.enPropId_CostSource)),
                (level.mRewerdMedal, new Thing(enAwardType.enAwardType_Item, Medal)),
            ];
            yield return [.. rewards.Where(reward => reward.Count > 0).Select(reward => reward.What)];
        }

        string[] awards = [
            _tables.Global(enGlobal.KEY_DEFALT_ITEM),
            _tables.Global(IslandRules.Start),
            .. Rows<PvELevelItem>().SelectMany(row => new[] { row.mPassLevelItemReward, row.mPassLevelEquipReward, row.mFightTeamBossRewardClient }),
            .. Rows<SevenDayAwardItem>().Select(row => row.mLoginRewared),
            .. Rows<SignInItem>().Select(row => row.mAward),
            .. Rows<DayTaskItem>().Select(row => row.mAward),
            .. Rows<AchievementItem>().Where(row => row.mAchievementKind != Expedition).Select(row => row.mReward),
            .. Rows<SeasonPointlevelItem>().SelectMany(row => new[] { row.mSeasonReward, row.mDayReward }),
        ];
        foreach (var award in awards)
        {
            yield return Awards(award);
        }
    }

    /// <summary>A hero comes in its own skin, with its own shells.</summary>
    private IEnumerable<Way> Looks() =>
        from hero in Rows<TankItem>()
        select new Way(
            [new Thing(enAwardType.enAwardType_Tank, hero.mID)],
            [new Thing(enAwardType.enAwardType_Skin, hero.mTankDefaultSkinID), new Thing(enAwardType.enAwardType_Shell, hero.mTankDefaultShellID)]);

    private IEnumerable<Way> Offers()
    {
        var offers = KnownOffers
            .Concat(OfferLists.SelectMany(list => Cells.Ints(_tables.Global((enGlobal)list))))
            .Concat(Rows<VitalityRewardItem>().SelectMany(row => Cells.Ints(row.mAward).Skip(2)))
            .Concat(Rows<AchievementItem>().Where(row => row.mAchievementKind == Expedition).SelectMany(row => Cells.Ints(row.mReward)))
            .Concat(Rows<BuildingBuildItem>().Select(row => row.mShopId)).ToHashSet();
        return from row in Rows<ShopItem>()
               where row.mbBuy != 0 || offers.Contains(row.mID)
               select new Way(Price(row), Goods(row));
    }

    /// <summary>What items turn into, and what equipment is forged from.</summary>
    private IEnumerable<Way> Uses()
    {
        foreach (var row in Rows<ItemItem>())
        {
            if (Cells.Ints(row.mUseEffect) is [var kind, var target, ..])
            {
                yield return new Way(
                    [Named(enAwardType.enAwardType_Item, row.mID)],
                    kind == 1 ? Goods(target) : [new Thing(enAwardType.enAwardType_Element, target)]);
            }
        }

        foreach (var row in Rows<EquipItem>().Where(row => row.mNeedMaterial.Length > 0))
        {
            yield return new Way(Awards(row.mNeedMaterial), [Named(enAwardType.enAwardType_Item, row.mID)]);
        }
    }

    /// <summary>What blocks of the island give, and become when they are merged, worked on, touched or improved.</summary>
    private IEnumerable<Way> Blocks()
    {
        foreach (var row in Rows<ElementItem>())
        {
            int[] blocks = [
                row.mNextId, row.mAfterCollectId, row.mBuildBlockId, row.mElementAfterClick > 1_000_000 ? 0 : row.mElementAfterClick,
                .. Weighted(row.mPimmEggNextId), .. Weighted(row.mNextAdd), .. Weighted(row.mCollectId), .. Weighted(row.mElementAutoOutput),
                .. row.mMountId.StartsWith("1#", StringComparison.Ordinal) ? [] : Weighted(row.mElementClickGet),
            ];
            yield return new Way([Block(row.mBlockID)], [.. blocks.Select(Block), .. Awards(row.mClickEffect), .. Goods(row.mShopItemId)]);
        }

        foreach (var row in Rows<BuildingLvUpItem>())
        {
            yield return new Way([Block(row.mBuildingId), .. Awards(row.mBuildingLvUpNeed.Split('|')[^1])], [Block(row.mNextBuildingId)]);
        }

        static Thing Block(int id) => new(enAwardType.enAwardType_Element, id);

        static IEnumerable<int> Weighted(string cell) =>
            Cells.Groups(cell).SelectMany(group => group.Split('#')[0].Split(',')).Select(id => Cells.Int(id));
    }

    private Thing[] Price(ShopItem row) => row is { mItemType: (int)enShopItemType.enShopItemType_Tank, mShopCost: "" }
        ? [Named(enAwardType.enAwardType_Item, _tables.Find<TankItem>(row.mItemID)?.mItemID ?? 0)]
        : Awards(row.mShopCost);

    private Thing[] Goods(int shopRow) => _tables.Find<ShopItem>(shopRow) is { } row ? Goods(row) : [];

    private Thing[] Goods(ShopItem row) => (enShopItemType)row.mItemType switch
    {
        _ when row.mGiftDisplay.Length > 0 => Awards(row.mGiftDisplay),
        enShopItemType.enShopItemType_Tank => [Named(enAwardType.enAwardType_Tank, row.mItemID)],
        enShopItemType.enShopItemType_Item or enShopItemType.enShopItemType_Equip => [Named(enAwardType.enAwardType_Item, row.mItemID)],
        enShopItemType.enShopItemType_Skin => [Named(enAwardType.enAwardType_Skin, row.mItemID)],
        enShopItemType.enShopItemType_Shell => [Named(enAwardType.enAwardType_Shell, row.mItemID)],
        enShopItemType.enShopItemType_Element or enShopItemType.enShopItemType_EveryDayGift => [Named(enAwardType.enAwardType_Element, row.mItemID)],
        _ => Chest(row.mItemID, Cells.Ints(Cells.Groups(row.mChestDetail).FirstOrDefault(""))),
    };

    /// <summary>The chest itself, gold, and pieces of heroes by their quality.</summary>
    private Thing[] Chest(int item, int[] counts) => [
        Named(enAwardType.enAwardType_Item, item),
        Money(enPropId.enPropId_Gold),
        .. from hero in Rows<TankItem>()
           where hero.mIsHero == 1 && counts.ElementAtOrDefault(hero.mQuilty) > 0
           select Named(enAwardType.enAwardType_Item, hero.mItemID),
    ];

    private static Thing[] Awards(string cell) => [.. Cells.Awards(cell).Select(award => Named((enAwardType)award.Type, award.Id))];

    private static Thing Money(enPropId currency) => new(enAwardType.enAwardType_Prop, (int)currency);

    /// <summary>Currencies have items, too.</summary>
    private static Thing Named(enAwardType type, int id) =>
        type == enAwardType.enAwardType_Item && Currencies.OfItem(id) is { } currency ? Money(currency) : new Thing(type, id);

    private readonly record struct Thing(enAwardType Type, int Id);

    private readonly record struct Way(Thing[] Needs, Thing[] Gives);
}

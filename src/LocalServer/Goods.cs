using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>What a row of the shop table gives.</summary>
internal static class Goods
{
    public static bool IsChest(Rows.ShopItem row)
    {
        return (enShopItemType)row.mItemType is >= enShopItemType.enShopItemType_Chest and <= enShopItemType.enShopItemType_Chest_FirstWin
            or enShopItemType.enShopItemType_Chest_DayTask;
    }

    public static List<Award> Of(GameTables tables, Rows.ShopItem row, int times)
    {
        if (row.mGiftDisplay.Length > 0)
        {
            return Cells.Awards(row.mGiftDisplay).ConvertAll(award => award with { Count = award.Count * times });
        }

        if (IsChest(row))
        {
            return Enumerable.Range(0, times).SelectMany(_ => Chest(tables, row.mChestDetail)).ToList();
        }

        var count = Math.Max(row.mCount, 1) * times;
        enAwardType? kind = (enShopItemType)row.mItemType switch
        {
            enShopItemType.enShopItemType_Tank or enShopItemType.enShopItemType_SuperTank => enAwardType.enAwardType_Tank,
            enShopItemType.enShopItemType_Item => enAwardType.enAwardType_Item,
            enShopItemType.enShopItemType_Skin => enAwardType.enAwardType_Skin,
            enShopItemType.enShopItemType_Shell => enAwardType.enAwardType_Shell,
            enShopItemType.enShopItemType_Equip when tables.Find<Rows.RuneItem>(row.mItemID) != null => enAwardType.enAwardType_Rune,
            enShopItemType.enShopItemType_Equip => enAwardType.enAwardType_Item,
            enShopItemType.enShopItemType_Element or enShopItemType.enShopItemType_EveryDayGift => enAwardType.enAwardType_Element,
            _ => null,
        };
        return kind == null || row.mItemID == 0 ? [] : [new Award((int)kind, row.mItemID, count)];
    }

    /// <summary>Opens the chests among some awards: an account can't keep them.</summary>
    public static IEnumerable<Award> Unpack(GameTables tables, IEnumerable<Award> awards) => awards.SelectMany(award =>
        award is { Type: (int)enAwardType.enAwardType_Prop, Id: (int)enPropId.enPropId_Chest }
            ? Of(tables, tables.Find<Rows.ShopItem>(award.Count) ?? throw new InvalidDataException($"There is no chest {award.Count} to give"), 1)
            : [award]);

    /// <summary>How replies show what was given.</summary>
    public static IEnumerable<AwardUnit> Show(IEnumerable<Award> awards)
    {
        return awards.Select(award => new AwardUnit { iType = (enAwardType)award.Type, iId = award.Id, iVal = award.Count });
    }

    /// <summary>
    /// Gold and pieces of heroes. A group has the number of pieces for each quality; the second is for the heroes on cards.
    /// </summary>
    private static IEnumerable<Award> Chest(GameTables tables, string detail)
    {
        var groups = Cells.Groups(detail);
        for (var group = 0; group < groups.Length; group++)
        {
            var counts = Cells.Ints(groups[group]);
            if (group == 0 && counts[0] > 0)
            {
                yield return Holding.Money(enPropId.enPropId_Gold, counts[0]);
            }

            var first = group == 0 ? 1 : 0;
            for (var i = first; i < counts.Length; i++)
            {
                var quality = i - first + 1;
                var heroes = tables.Rows<Rows.TankItem>().Values
                    .Where(hero => hero is { mIsHero: 1, mItemID: > 0 } && hero.mQuilty == quality
                        && HeroRules.IsCard(hero) == (group > 0))
                    .ToArray();
                if (counts[i] > 0 && heroes.Length > 0)
                {
                    yield return Holding.Item(heroes[Random.Shared.Next(heroes.Length)].mItemID, counts[i]);
                }
            }
        }
    }
}

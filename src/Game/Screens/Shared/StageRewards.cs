using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Shared;

/// <summary>What the wins of a stage bring, as the map and the line-up show it.</summary>
internal static class StageRewards
{
    public static List<ShopItemInfo> OfNextWin(Rows.PvELevelItem level)
    {
        var levels = PVEFactory.GetInstance();
        return level.mID >= levels.GetPveNodeID() ? Of(level) : OfRepeat(level, levels.IsFightPVENormal(level.mID));
    }

    /// <summary>What the first win brings.</summary>
    public static List<ShopItemInfo> Of(Rows.PvELevelItem? level)
    {
        if (level is null)
        {
            return [];
        }

        var items = ItemFactory.GetInstance();
        var more = Cells.Triples(level.mFistRewerd).Where(award => award is { Type: (int)enAwardType.enAwardType_Prop, Id: (int)enPropId.enPropId_Diamond });
        // With their items the cells also say what they are.
        (int Count, string Icon, int Item)[] numbers =
        [
            (level.mRewerdDiamond + more.Sum(award => award.Count), "ic_gems", Currencies.Diamonds),
            (level.mRewerdGold, "ic_coins", Currencies.Gold),
            (level.mRewerdiIron, "", Currencies.Wood),
            (level.mRewerdSource, "", Currencies.Energy),
            (level.mRewerdMedal, "", KnownNumbers.Medal),
        ];
        return
        [
            .. HeroOf(level),
            .. items.CSVStringToShopItemList(level.mPassLevelEquipReward),
            .. numbers.Where(number => number.Count > 0).Select(Amount),
            .. items.CSVStringToShopItemList(level.mPassLevelItemReward),
        ];
    }

    /// <summary>What every further win brings: pieces of a hero, gold, and medals once.</summary>
    private static List<ShopItemInfo> OfRepeat(Rows.PvELevelItem level, bool hasMedals)
    {
        (int Count, string Icon, int Item)[] numbers =
            [(level.mRewerdGold2, "ic_coins", Currencies.Gold), (hasMedals ? level.mRewerdMedal2 : 0, "", KnownNumbers.Medal)];
        return
        [
            .. Cells.Triples(level.mRewerd).Select(award => new ShopItemInfo
            {
                mEnShopType = enShopItemType.enShopItemType_Item, mID = award.Id, mOwnCount = award.Count,
            }),
            .. numbers.Where(number => number.Count > 0).Select(Amount),
        ];
    }

    /// <summary>Fills a place with cells in place of those that are there.</summary>
    public static void Show(List<ShopItemInfo> rewards, Template? cell, Widget? grid, float scale)
    {
        if (!grid.Exists())
        {
            return;
        }

        grid.Object.DestroyChildren();
        foreach (var reward in rewards)
        {
            if (cell?.Create(grid.Object) is { } made)
            {
                made.Get<DraskBagItemScript>()?.SetDisPlay(reward);
                if (made.Has<Widget>(out var widget))
                {
                    widget.SetSize(widget.Extent * scale);
                }
            }
        }
    }

    /// <summary>A few stages bring a hero: nothing is a better reason to go there.</summary>
    private static IEnumerable<ShopItemInfo> HeroOf(Rows.PvELevelItem level) =>
        level.mFistCardId > 0 ? [new() { mEnShopType = enShopItemType.enShopItemType_Tank, mID = level.mFistCardId, mOwnCount = 1 }] : [];

    private static ShopItemInfo Amount((int Count, string Icon, int Item) number) => new()
    {
        mEnShopType = enShopItemType.enShopItemType_Item, mOwnCount = number.Count, mTextureIcon = number.Icon, mID = number.Item,
    };
}

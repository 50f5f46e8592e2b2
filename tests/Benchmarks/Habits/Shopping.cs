using Pimm.Game.Config;
using Pimm.Game.Screens.Shared;
using Pimm.Shared.Rules;
using Pimm.Shared.Tables;
using ShopItem = Pimm.Shared.Protocol.ShopItem;

namespace Pimm.Benchmarks.Habits;

/// <summary>
/// Goes through the shops of the day. Money that nothing else takes is spent at once, gold for what the smith needs and for pieces of heroes
/// when there is plenty, and diamonds for pieces and golden chests, once those for the season's token are there.
/// </summary>
internal sealed class Shopping(PlayedGame game, bool wantsToken) : Habit(game, "shops", Door)
{
    private const int Door = 11, Scrap = 307, GoldenChest = 3, Plenty = 3;

    /// <summary>
    /// The soul gems that are for sale today, of which three are a hero, and how many of each were bought. They cost wood or energy, so they
    /// compete with buildings.
    /// </summary>
    public Dictionary<int, int> Gems { get; } = [];

    public void BuyGem(int row)
    {
        if (Game.Buy(row, Gems[row]))
        {
            Gems[row]++;
        }
        else
        {
            Gems.Remove(row);
        }
    }

    protected override void Do()
    {
        foreach (var shop in Enum.GetValues<enShopType>())
        {
            BuyFrom(Game.Ask(1, new CSMessage
            {
                iCmd = GAMECMD.CMD_QUERY_SPECIAL_SHOP,
                csQuerySpecialShop = new() { iShopType = shop },
            })?.scQuerySpecialShop?.szShopList, isForHeroes: false);
        }

        BuyFrom(Game.Ask(1, new CSMessage
        {
            iCmd = GAMECMD.CMD_QUERY_EVERYDAY_SHOP,
            csQueryEverydayShop = new() { iShopItemType = enShopItemType.enShopItemType_Tank },
        })?.scQueryEverydayShop?.szShopList, isForHeroes: true);
        BuyFrom(Game.Ask(1, new CSMessage { iCmd = GAMECMD.CMD_QUERY_STORELIST })?.scStoreList?.szStoreList
            .ConvertAll(static gift => new ShopItem { iProductID = Cells.Int(gift.strProductID) }), isForHeroes: true);
        Gems.Clear();
        var offers = Game.Ask(1, new CSMessage
        {
            iCmd = GAMECMD.CMD_QUERY_EVERYDAY_SHOP,
            csQueryEverydayShop = new() { iShopItemType = enShopItemType.enShopItemType_Element },
        })?.scQueryEverydayShop?.szShopList ?? [];
        offers.FindAll(static offer => IsGem(offer.iProductID)).ForEach(offer => Gems.Add(offer.iProductID, offer.iAlreadyBuyCount));
        foreach (var row in BuildingLvUpFactory.GetInstance().BuildingBuildItemAll()
            .Where(DraskEditMapItemNewScript.IsUnlocked).Select(static building => building.mShopId).Where(IsGem))
        {
            Gems.Add(row, PlayedGame.Profile.CountBought(row));
        }

        while (IsWorthIt(GoldenChest, isForHeroes: true) && Game.Buy(GoldenChest))
        {
        }
    }

    private static bool IsGem(int row) => ElementFactory.GetInstance().GetShopItemId(ShopFactory.GetInstance().GetShopItem(row)?.mItemID ?? 0) > 0;

    private void BuyFrom(List<ShopItem>? offers, bool isForHeroes)
    {
        foreach (var row in (offers ?? []).Where(static offer => !offer.bAlreadyBuy).Select(static offer => offer.iProductID)
            .OrderByDescending(static row => PlayedGame.PriceOf(row).Need).Where(row => IsWorthIt(row, isForHeroes)))
        {
            Game.Buy(row);
        }
    }

    private bool IsWorthIt(int row, bool isForHeroes)
    {
        var price = PlayedGame.PriceOf(row);
        return price.Need > 0 && Currencies.OfItem(price.Item) switch
        {
            enPropId.enPropId_CostIron => price.Owned >= Plenty * price.Need,
            enPropId.enPropId_Gold => row == Scrap ? !price.IsShort : isForHeroes && price.Owned >= Plenty * price.Need,
            enPropId.enPropId_Diamond => isForHeroes && price.Owned - price.Need >= (wantsToken && SeasonToken.IsWanted ? SeasonToken.Price : 0),
            _ => !price.IsShort,
        };
    }
}

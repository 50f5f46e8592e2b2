using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>What the shops show and sell.</summary>
internal sealed class Shop(Services services)
{
    private const int MostAtOnce = 100;
    private const int NewHeroes = 2;

    private GameTables Tables => services.Tables;

    [Answers(GAMECMD.CMD_QUERY_SHOP)]
    public SCMessage? Query(Connection connection, CSMessage request)
    {
        var reply = new CMD_QUERY_SHOP_SC { iType = request.csQueryShop?.iType ?? 0 };
        reply.szGoodList.AddRange(Tables.Rows<Rows.ShopItem>().Values
            .Where(row => row.mItemType == reply.iType && row.mbBuy != 0 && !Offers.IsForToday(Tables, row.mID))
            // What the shop only shows comes after what it sells.
            .OrderBy(row => row.mShopCost.Length == 0).Select(Tag));
        return new() { scQueryShop = reply };
    }

    /// <summary>The bazaar. Nothing here is sold for real money.</summary>
    [Answers(GAMECMD.CMD_QUERY_STORELIST)]
    public SCMessage? QueryStore(Connection connection, CSMessage request)
    {
        var reply = new CMD_QUERY_STORELIST_SC();
        reply.szStoreList.AddRange(Bazaar.Offers(services.HoldingOf(services.AccountOf(connection)), Tables, services.Now));
        return new() { scStoreList = reply };
    }

    [Answers(GAMECMD.CMD_QUERY_EVERYDAY_SHOP)]
    public SCMessage? QueryBlocks(Connection connection, CSMessage request)
    {
        var reply = new CMD_QUERY_EVERYDAY_SHOP_SC
        {
            iShopItemType = request.csQueryEverydayShop?.iShopItemType ?? 0,
            iShopLeftTime = (int)services.LeftOfDay.TotalSeconds,
        };
        reply.szShopList.AddRange(reply.iShopItemType switch
        {
            enShopItemType.enShopItemType_Tank => services.AccountOf(connection).HeroOffers,
            enShopItemType.enShopItemType_Element => services.AccountOf(connection).BlockOffers,
            _ => [],
        });
        return new() { scQueryEverydayShop = reply };
    }

    [Answers(GAMECMD.CMD_QUERY_SPECIAL_SHOP)]
    public SCMessage? QuerySpecial(Connection connection, CSMessage request)
    {
        var asked = request.csQuerySpecialShop ?? new();
        if (!Enum.IsDefined(asked.iShopType) || (asked.bRefresh && !services.Accounts.Try(connection.AccountId, holding =>
        {
            var price = Cells.Int(Tables.Global(enGlobal.KEY_SHOP_RESET), Prices.Unpayable);
            Offers.Renew(holding.Account, Tables, asked.iShopType);
            return holding.Take(Holding.Money(enPropId.enPropId_Diamond, price));
        })))
        {
            return new() { scQuerySpecialShop = new() { iResult = 1, iShopType = asked.iShopType } };
        }

        var reply = new CMD_QUERY_SPECIAL_SHOP_SC
        {
            iShopType = asked.iShopType,
            iShopLeftTime = (int)services.LeftOfDay.TotalSeconds,
            updateAssets = asked.bRefresh ? services.AssetsOf(connection) : null,
        };
        reply.szShopList.AddRange(services.AccountOf(connection).SpecialOffers[(int)asked.iShopType].lstShopID);
        return new() { scQuerySpecialShop = reply };
    }

    /// <summary>Also opens chests and gives free rewards, which are rows of the shop table too.</summary>
    [Answers(GAMECMD.CMD_BUY_SHOPITEM)]
    public SCMessage? Buy(Connection connection, CSMessage request)
    {
        var asked = request.buyShopItem ?? new();
        var reply = new CMD_BUY_SHOPITEM_SC
        {
            iResult = 1,
            iShopID = asked.iShopID,
            iChestColumn = asked.iChestColumn,
            iBuyCount = asked.iBuyCount,
        };
        if (asked.iBuyCount is >= 0 and <= MostAtOnce && Tables.Find<Rows.ShopItem>(asked.iShopID) is { } row
            && TakeUse(connection, row, Math.Max(asked.iBuyCount, 1)) is var used
            && services.Accounts.Try(connection.AccountId, holding =>
                Discoveries.IsPaid(holding, Tables, row.mID, asked.iElementID)
                || Buy(holding, row, Math.Max(asked.iBuyCount, 1), used, DiamondsIn(asked.strCost), reply)))
        {
            (reply.iResult, reply.updateAssets) = (0, services.AssetsOf(connection));
            if (row.mID == KnownNumbers.SeasonToken)
            {
                connection.Send(TokenTrack.Notice(services, services.AccountOf(connection)));
            }
        }

        return new() { scBuyShopItem = reply };
    }

    [Answers(GAMECMD.CMD_EXCHANGE_SOMETHING)]
    public SCMessage? Exchange(Connection connection, CSMessage request)
    {
        var asked = request.csExchangeThing ?? new();
        var reply = new CMD_EXCHANGE_SOMETHING_SC
        {
            iResult = 1,
            iCommand = asked.iCommand,
            iReqID = asked.iReqID,
            iGameRule = asked.iGameRule,
            iElementID = asked.iElementID,
        };
        if (services.Accounts.Try(connection.AccountId, holding => Exchange(holding, asked, reply)))
        {
            (reply.iResult, reply.assets) = (0, services.AssetsOf(connection));
        }

        return new() { scExchangeThing = reply };
    }

    /// <summary>Fills up the special bullets of a hero.</summary>
    [Answers(GAMECMD.CMD_FILL_BULLET)]
    public SCMessage? FillBullets(Connection connection, CSMessage request)
    {
        var id = request.fillTank?.iTankID ?? 0;
        var done = services.Accounts.Try(connection.AccountId, holding =>
        {
            var item = Tables.Find<Rows.TankItem>(id)?.mSkillItem ?? 0;
            var missing = KnownNumbers.FullShells - Holding.CountOf(holding.Assets, item);
            var offer = Tables.Rows<Rows.ShopItem>().Values
                .FirstOrDefault(row => row.mItemType == (int)enShopItemType.enShopItemType_Item && row.mItemID == item);
            if (missing <= 0 || !holding.Assets.szTankList.Exists(hero => hero.iTankID == id && !hero.bisLock)
                || offer == null || Cells.Awards(offer.mShopCost) is not [var price, ..]
                || Tables.Find<Rows.ItemItem>(item) is not { mGoldPrice: > 0 } row
                || !holding.Take(price with { Count = row.mGoldPrice * missing }))
            {
                return false;
            }

            holding.Give(Holding.Item(item, missing));
            return true;
        });
        var assets = services.AccountOf(connection).Assets;
        return new()
        {
            scFillTank = new()
            {
                iResult = done ? 0 : 1,
                iTankID = id,
                iSpeicalCount = KnownNumbers.FullShells,
                iGold = assets.iGold,
                iDiamond = assets.iDiamond,
            },
        };
    }

    /// <summary>All chests open with medals; none waits for a time.</summary>
    [Answers(GAMECMD.CMD_CHEST_COUNTDOWN)]
    public SCMessage? StartChest(Connection connection, CSMessage request)
    {
        return new() { scChestCountdown = new() { iResult = 1, chestItem = new() } };
    }

    /// <summary>Which thing the player has just used to open a row; null for a purchase. Each use counts once, however it ends.</summary>
    private int? TakeUse(Connection connection, Rows.ShopItem row, int count)
    {
        foreach (var (item, used) in connection.Used)
        {
            if (used >= count && Cells.Ints(Tables.Find<Rows.ItemItem>(item)?.mUseEffect ?? "") is [1, var opened, ..] && opened == row.mID)
            {
                connection.Used[item] = used - count;
                return item;
            }
        }

        return null;
    }

    /// <param name="used">The thing from the bag that is opened, if it isn't a purchase.</param>
    /// <param name="seen">The diamonds for which the player has agreed to open a chest before its time.</param>
    private bool Buy(Holding holding, Rows.ShopItem row, int count, int? used, int seen, CMD_BUY_SHOPITEM_SC reply) => (enShopItemType)row.mItemType switch
    {
        enShopItemType.enShopItemType_Arena => BuyFights(holding, row, count),
        enShopItemType.enShopItemType_Chest_DoubleCoin => BuyDoubleGold(holding, row, count),
        _ when row.mID is KnownNumbers.HeroPlace or KnownNumbers.CreaturePlace => Pay(holding, row, count),
        _ when row.mID is KnownNumbers.SeasonToken => BuySeasonToken(holding, row, count),
        _ => BuyGoods(holding, row, count, used, seen, reply),
    };

    /// <summary>In the arena. A ticket is still there tomorrow.</summary>
    private bool BuyFights(Holding holding, Rows.ShopItem row, int count)
    {
        holding.Give(Holding.Item(row.mItemID, Math.Max(row.mCount, 1) * count));
        return (row.mID != KnownNumbers.ArenaFightWithToken || holding.Assets.bTokenChestEnable) && Pay(holding, row, count);
    }

    /// <summary>As much gold as the row says will count double in battles.</summary>
    private bool BuyDoubleGold(Holding holding, Rows.ShopItem row, int count)
    {
        holding.Assets.iDoublerGoldMax += row.mCount * count;
        return Pay(holding, row, count);
    }

    /// <summary>It lasts until the season ends, which also forgets the purchase.</summary>
    private bool BuySeasonToken(Holding holding, Rows.ShopItem row, int count)
    {
        var isNew = !holding.Assets.bTokenChestEnable;
        holding.Assets.bTokenChestEnable = true;
        return isNew && Pay(holding, row, count);
    }

    /// <summary>All that goes to the player's things at once.</summary>
    private bool BuyGoods(Holding holding, Rows.ShopItem row, int count, int? used, int seen, CMD_BUY_SHOPITEM_SC reply)
    {
        if (!(used is { } item ? holding.Take(Holding.Item(item, count)) : Pay(holding, row, count, seen))
            || Goods.Of(Tables, row, count) is not { Count: > 0 } goods)
        {
            return false;
        }

        // A gift waits for its hero, but nobody is to pay for what he can't use.
        if ((enShopItemType)row.mItemType is enShopItemType.enShopItemType_Skin or enShopItemType.enShopItemType_Shell && !goods.TrueForAll(holding.HasHeroFor))
        {
            reply.iResult = (int)ErrorCode.en_ErrorCode_HeroMissing;
            return false;
        }

        if (!goods.TrueForAll(holding.CanHold))
        {
            // A look that the player has needs no explanation: shops show it as sold.
            reply.iResult = goods.Exists(good => good.Type == (int)enAwardType.enAwardType_Tank) ? (int)ErrorCode.en_ErrorCode_NoRoom : 1;
            return false;
        }

        holding.Give(goods);
        reply.szAwardList.AddRange(Goods.Show(goods));
        if (Goods.IsChest(row))
        {
            Deeds.Count(holding.Account, DayTaskType.en_DayTaskType_JoinSenior_OpenChest, count);
            if (used is null && row.mShopCost.Length > 0)
            {
                HeroWeeks.Count(holding.Account, RankType.enOpenChestCount, count, services.Time.GetLocalNow());
            }
        }

        return true;
    }

    /// <summary>Takes what a row costs. What the player has won, found or been given is collected by a row of its own, without a price.</summary>
    private bool Pay(Holding holding, Rows.ShopItem row, int count, int seen = 0)
    {
        holding.EndChestRest();
        return (enShopItemType)row.mItemType switch
        {
            _ when holding.Assets.szChestList.Find(chest => chest.iChestId == row.mID) is { } won => count == 1 && OpenWithMedals(holding, won, seen),
            enShopItemType.enShopItemType_Chest_Online => count == 1 && Hurry(holding, FreeChest.Open(services, holding.Account), seen),
            enShopItemType.enShopItemType_Chest_FirstWin => count == 1 && OpenForFirstWins(holding, seen),
            _ when IsChestOfClan(row) => count == 1 && services.Clans.Calendar.TakeChest(holding),
            _ when Discoveries.IsReward(Tables, row.mID) => count == 1 && TakeFind(holding, row),
            _ => PayPrice(holding, row, count),
        };
    }

    private bool IsChestOfClan(Rows.ShopItem row) => Tables.Rows<Rows.TeamGroupItem>().Values.Any(level => level.mChestShopItemID == row.mID);

    private bool TakeFind(Holding holding, Rows.ShopItem row)
    {
        holding.Count(row.mID, 1);
        return holding.Bought(row.mID) <= Discoveries.Earned(holding, Tables, row.mID);
    }

    /// <summary>What the shop sells: for so much, from a time or level on, and so often.</summary>
    private bool PayPrice(Holding holding, Rows.ShopItem row, int count)
    {
        if (IsTooEarly(holding, row) || (Holiday.Sells(Tables, row.mID) && Holiday.Left(services.Time.GetLocalNow().DateTime) == TimeSpan.Zero))
        {
            return false;
        }

        var offer = Offers.Find(holding.Account, row.mID);
        var bought = offer?.iAlreadyBuyCount ?? holding.Bought(row.mID);
        if ((offer == null && Offers.IsForToday(Tables, row.mID) && !Bazaar.Sells(holding, Tables, row.mID, services.Now))
            || (Limit(holding.Account, row) is > 0 and var limit && bought + count > limit))
        {
            return false;
        }

        var price = Prices.Goods(row, bought, count);
        if (Reductions.IsReduced(Tables, row.mID, services.Time.GetLocalNow()))
        {
            price = price.ConvertAll(part => part with { Count = Prices.Reduced(part.Count, Reductions.Factor) });
        }

        if (price.Count == 0 ? !IsFree(holding, row, count) : !holding.Take(price))
        {
            return false;
        }

        if (price.Count > 0)
        {
            Deeds.Count(holding.Account, DayTaskType.en_DayTaskType_JoinSenior_BuyProduct, count);
        }

        if (price.Exists(part => part is { Type: (int)enAwardType.enAwardType_Prop, Id: (int)enPropId.enPropId_Diamond }))
        {
            holding.Assets.iCostMoneyCount++;
        }

        if (offer == null)
        {
            holding.Count(row.mID, count);
        }
        else
        {
            (offer.bAlreadyBuy, offer.iAlreadyBuyCount) = (true, bought + count);
        }

        return true;
    }

    private static int DiamondsIn(string cost) =>
        Cells.Awards(cost).Find(part => part is { Type: (int)enAwardType.enAwardType_Prop, Id: (int)enPropId.enPropId_Diamond }).Count;

    /// <summary>Opens a chest before its time, for no more than the player has seen.</summary>
    private static bool Hurry(Holding holding, int price, int seen) =>
        price == 0 || (price <= seen && holding.Take(Holding.Money(enPropId.enPropId_Diamond, price)));

    /// <summary>Some buildings are sold from a level on.</summary>
    private bool IsTooEarly(Holding holding, Rows.ShopItem row)
    {
        return Tables.Rows<Rows.BuildingBuildItem>().Values.Any(building => building.mShopId == row.mID
            && (building.mUnlockLv > Math.Max(holding.Account.Segment.iPlayerLevel, 1)
                || (Cells.Int(Tables.Find<Rows.BuildingLvUpItem>(building.mBuildingId)?.mLockBuilding ?? "") is > 0 and var first
                    && !holding.Island.Stored.Blocks.Concat(holding.Island.Stored.Due.Select(gift => gift.Element))
                        .Any(element => BuildingRules.IsSameOrBetter(element, first)))));
    }

    /// <summary>How often a row can be bought; 0 is any number of times.</summary>
    private static int Limit(Account account, Rows.ShopItem row)
    {
        var once = (enShopItemType)row.mItemType switch
        {
            // Heroes without a price are put together from their pieces, and a block that isn't marked for sale can be had once.
            enShopItemType.enShopItemType_Tank => false,
            enShopItemType.enShopItemType_Element => row.mbBuy == 0,
            _ => row.mShopCost.Length == 0,
        };
        var special = account.SpecialOffers.Exists(shop => shop.lstShopID.Exists(offer => offer.iProductID == row.mID));
        return once || special ? 1 : row.mBuyCount;
    }

    /// <summary>Rows without a price are rewards. Some are for everybody once a day, others for those who have earned them.</summary>
    private bool IsFree(Holding holding, Rows.ShopItem row, int count)
    {
        var assets = holding.Assets;
        switch (row.mID)
        {
            case KnownNumbers.TokenGift:
                return assets.bTokenChestEnable;

            case KnownNumbers.FirstReward:
                return assets.iCostMoneyCount > 0;

            case var gift when Holiday.Sells(Tables, gift):
                return true;
        }

        if ((enShopItemType)row.mItemType == enShopItemType.enShopItemType_Chest_DayTask)
        {
            return Tables.Rows<Rows.VitalityRewardItem>().Values.Any(chest =>
                chest.mNeed <= assets.iTaskActivity && Cells.Awards(chest.mAward).Exists(award => award.Count == row.mID));
        }

        var gifts = assets.sEveryDayGift?.lstShopID ?? [];
        if (gifts.Exists(gift => gift.iProductID == row.mID))
        {
            return gifts.Count(gift => holding.Bought(gift.iProductID) > 0) < (assets.bTokenChestEnable ? 2 : 1);
        }

        return (enShopItemType)row.mItemType == enShopItemType.enShopItemType_Tank
            && Tables.Find<Rows.TankItem>(row.mItemID) is { mBuyChips: > 0 } hero
            && holding.Take(Holding.Item(hero.mItemID, hero.mBuyChips * count));
    }

    /// <summary>Diamonds take the place of wins that are missing.</summary>
    private bool OpenForFirstWins(Holding holding, int seen)
    {
        var missing = Cells.Int(Tables.Global(enGlobal.KEY_VICTORYBOX_UNLOCK), int.MaxValue) - holding.Assets.iMedalCountFirstWin;
        holding.Assets.iMedalCountFirstWin = Math.Max(-missing, 0);
        return Hurry(holding, Prices.Medals(missing, Tables.Global(enGlobal.KEY_DIAMOND_MEDAL)), seen);
    }

    /// <summary>Diamonds take the place of medals that are missing.</summary>
    private bool OpenWithMedals(Holding holding, ChestItem chest, int seen)
    {
        var missing = chest.iMedalToOpen - holding.Assets.iMedalCount;
        holding.Assets.iMedalCount = Math.Max(-missing, 0);
        holding.Assets.iOpenChestCount++;
        holding.NextChest();
        return Hurry(holding, Prices.Medals(missing, Tables.Global(enGlobal.KEY_DIAMOND_MEDAL)), seen);
    }

    /// <summary>A good with what there is to say of it: looks may cost less this week, and some heroes haven't been here for long.</summary>
    private GoodInfo Tag(Rows.ShopItem row)
    {
        var now = services.Time.GetLocalNow();
        return Reductions.IsReduced(Tables, row.mID, now)
            ? new() { iId = row.mID, discount = Reductions.Factor, iRemaindSec = (int)Period.Week(now).Left(now).TotalSeconds }
            : new() { iId = row.mID, bIsNew = row.mItemType == (int)enShopItemType.enShopItemType_Tank && NewestHeroes().Contains(row.mItemID) };
    }

    /// <summary>Heroes are numbered as they come.</summary>
    private IEnumerable<int> NewestHeroes() =>
        Tables.Rows<Rows.TankItem>().Values.Where(hero => hero.mIsHero == 1).Select(hero => hero.mID).OrderDescending().Take(NewHeroes);

    private bool Exchange(Holding holding, CMD_EXCHANGE_SOMETHING_CS asked, CMD_EXCHANGE_SOMETHING_SC reply)
    {
        switch (asked.iCommand)
        {
            case enExchangeCommand.enExchange_DiamondToGold when Tables.Find<Rows.DiamondToGoldItem>(asked.iReqID) is { } row:
                var paid = holding.Take(Holding.Money(enPropId.enPropId_Diamond, row.mDiamond));
                holding.Give(Holding.Money(enPropId.enPropId_Gold, row.mGold));
                return paid;

            // The material that a building lacks. The client asks for the building itself afterwards.
            case enExchangeCommand.enExchange_DiamondToMaterial_BeginUpgradeItem
                or enExchangeCommand.enExchange_DiamondToMaterial_ImmediatelyUpgradeItem:
                return BuyMissing(holding, Buildings.CostOfNextLevel(Tables, asked.iReqID));

            case enExchangeCommand.enExchange_DiamondToMaterial_ImmediatelyCreateItem
                when Tables.Find<Rows.ShopItem>(Tables.Find<Rows.BuildingBuildItem>(asked.iReqID)?.mShopId ?? 0) is { } row:
                return BuyMissing(holding, Prices.Goods(row, holding.Bought(row.mID)));

            case enExchangeCommand.enExchange_DiamondConsume when asked.csActiveArchive is { } expedition:
                reply.iResult = (int)Expedition.Pay(services, holding, expedition.iArchiveID, expedition.lstTankUUID);
                return reply.iResult == 0;

            // Pays for what happens on the player's island.
            case enExchangeCommand.enExchange_DiamondConsume when asked.iReqID > 0:
                holding.Wake(asked.lstPimmUID);
                return Spend(holding, asked.iReqID, asked.iElementID);

            case enExchangeCommand.enExchange_DiamondToBossBattleCapability:
                reply.iLeftCount = Campaign.BuyFight(holding, Tables.Find<Rows.PvELevelItem>(asked.iReqID));
                return reply.iLeftCount > 0;

            default:
                return false;
        }
    }

    private bool BuyMissing(Holding holding, IEnumerable<Award> cost)
    {
        return Buildings.Missing(holding, cost) is { Count: > 0 } missing && missing.TrueForAll(material => BuyMaterial(holding, Tables, material));
    }

    /// <summary>Diamonds pay for building material that is missing.</summary>
    public static bool BuyMaterial(Holding holding, GameTables tables, Award material)
    {
        var rate = (enPropId)material.Id == enPropId.enPropId_CostIron ? enGlobal.KEY_DIAMOND_BUILDINGSTEEL : enGlobal.KEY_DIAMOND_BUILDINGEN;
        holding.Give(material);
        return holding.Take(Holding.Money(enPropId.enPropId_Diamond, Prices.Diamonds(material.Count, Cells.Int(tables.Global(rate)))));
    }

    /// <summary>Opens a box, which costs what the table says; or speeds up what only the player's computer knows of.</summary>
    private bool Spend(Holding holding, int diamonds, int element)
    {
        var box = Tables.Find<Rows.ElementItem>(element);
        if (!holding.Take(Holding.Money(enPropId.enPropId_Diamond, Math.Max(diamonds, box?.mBoxCost ?? 0))))
        {
            return false;
        }

        return box == null ? element == 0
            : box.mElementAfterClick > 0 ? holding.Island.Replace(element, box.mElementAfterClick) : holding.Island.Take(element);
    }
}

using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>What players do with the things in their bags.</summary>
internal sealed class Bag(Services services)
{
    private const int MostMerged = 100;

    [Answers(GAMECMD.CMD_ITEMBAG)]
    public SCMessage? Act(Connection connection, CSMessage request)
    {
        var asked = request.csItemBag ?? new();
        var reply = new CMD_ITEMBAG_SC { iResult = 1, iAction = asked.iAction };
        if (asked.iItemCount > 0 && services.Accounts.Try(connection.AccountId, holding => asked.iAction switch
        {
            enITEMBAGType.enITEMBAGType_Sell => Sell(holding, asked.iItemID, asked.iItemCount),
            enITEMBAGType.enITEMBAGType_Use => Use(holding, asked.iItemID, asked.iItemCount, connection.Used),
            enITEMBAGType.enITEMBAGType_Sell_Element => SellBlock(holding, asked.iItemID, asked.iItemCount, Tiles.At(asked.posX, asked.posY)),
            _ => false,
        }))
        {
            (reply.iResult, reply.updateAssets) = (0, services.AssetsOf(connection));
            if (asked.iAction == enITEMBAGType.enITEMBAGType_Use)
            {
                reply.lstUsedItems.Add(new() { iItemID = asked.iItemID, iCount = asked.iItemCount });
            }
        }

        return new() { scItemBag = reply };
    }

    [Answers(GAMECMD.CMD_REQ_ITEMBAG_INFO)]
    public SCMessage? QueryRunes(Connection connection, CSMessage request)
    {
        var reply = new CMD_REQ_ITEMBAG_INFO_SC { iSource = request.csReqItemBagInfo?.iSource ?? 0 };
        if (reply.iSource != 0 && services.AccountOf(connection).HasNewRunes)
        {
            // The player looks into the bag.
            services.Accounts.Change(connection.AccountId, account => account.HasNewRunes = false);
        }

        reply.stRuneItemList.AddRange(services.AccountOf(connection).Runes);
        return new() { scReqItemBagInfo = reply };
    }

    /// <summary>
    /// Some blocks become a reward when three of them are merged, and five become two.
    /// </summary>
    [Answers(GAMECMD.CMD_GETAWARD_TANK)]
    public SCMessage? Merge(Connection connection, CSMessage request)
    {
        var asked = request.csGetawardTank ?? new();
        var reply = new CMD_GETAWARD_TANK_SC { iResult = 1, iElementID = asked.iElementID, iElementCount = asked.iElementCount };
        if (asked.iElementCount is >= 3 and < MostMerged && services.Accounts.Try(connection.AccountId, holding =>
        {
            var back = asked.iElementCount % 3 == 1 ? 1 : 0;
            reply.iGetAwardCount = (asked.iElementCount + 1) / 3;
            var block = services.Tables.Find<Rows.ElementItem>(asked.iElementID);
            if (services.Tables.Find<Rows.ShopItem>(block?.mShopItemId ?? 0) is not { } row
                || !holding.Take(new Award((int)enAwardType.enAwardType_Element, asked.iElementID, asked.iElementCount - back)))
            {
                return false;
            }

            var awards = Goods.Of(services.Tables, row, reply.iGetAwardCount);
            // Whoever has one free place may merge as many as lie together, as with eggs.
            if (!awards.TrueForAll(award => holding.CanHold(award with { Count = 1 })))
            {
                return false;
            }

            holding.Give(awards);
            reply.szAwardList.AddRange(Goods.Show(awards));
            return true;
        }))
        {
            (reply.iResult, reply.updateAssets) = (0, services.AssetsOf(connection));
        }

        return new() { scGetawardTank = reply };
    }

    private bool Sell(Holding holding, int id, int count)
    {
        return services.Tables.Find<Rows.ItemItem>(id) is { mIsSell: not 0, mCost: > 0 } row && holding.Take(Holding.Item(id, count))
            && Pay(holding, row.mCost, count);
    }

    /// <summary>An item either opens a row of the shop table, for which the client asks next and which then takes it, or is a block for the base.</summary>
    /// <param name="opening">What is about to be opened. The player may use the next one before the first is open.</param>
    private bool Use(Holding holding, int id, int count, Dictionary<int, int> opening)
    {
        switch (Cells.Ints(services.Tables.Find<Rows.ItemItem>(id)?.mUseEffect ?? ""))
        {
            case [1, var shop, ..] when services.Tables.Find<Rows.ShopItem>(shop) != null:
                var all = opening.GetValueOrDefault(id) + (long)count;
                if (all > int.MaxValue || !holding.Has(id, (int)all))
                {
                    return false;
                }

                opening[id] = (int)all;
                return true;

            case [2, var block]:
                holding.Give(new Award((int)enAwardType.enAwardType_Element, block, count));
                return holding.Take(Holding.Item(id, count));

            default:
                return false;
        }
    }

    private bool SellBlock(Holding holding, int id, int count, int tile)
    {
        if (services.Tables.Find<Rows.ElementItem>(id) is not { mBlockCost: > 0 } row || !holding.Island.Take(id, count, tile))
        {
            return false;
        }

        // Another one can be built in its place: there are only so many of a building, and the home's next levels need them.
        foreach (var building in services.Tables.Rows<Rows.BuildingBuildItem>().Values
            .Where(building => services.Tables.Find<Rows.ElementItem>(building.mBuildingId)?.mTypeId == row.mTypeId))
        {
            holding.Count(building.mShopId, -Math.Min(count, holding.Bought(building.mShopId)));
        }

        return Pay(holding, row.mBlockCost, count);
    }

    private static bool Pay(Holding holding, int price, int count)
    {
        holding.Give(Holding.Money(enPropId.enPropId_Gold, (int)Math.Min((long)price * count, int.MaxValue)));
        return true;
    }
}

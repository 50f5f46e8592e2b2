using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>Science, which makes the heroes of a job stronger level by level, and runes, which are drawn and placed.</summary>
internal sealed class Runes(Services services)
{
    private const int MostDraws = 50, Many = 10, SecondsBetweenFree = 600;
    private const int LongestPageName = 12;
    private const enGlobal ChancesOfQualities = (enGlobal)450;

    private GameTables Tables => services.Tables;

    [Answers(GAMECMD.CMD_REQ_RUNEPAGE_INFO)]
    public SCMessage? Query(Connection connection, CSMessage request)
    {
        services.Accounts.Change(connection.AccountId, account => new RunePages(account, Tables).Complete());
        var reply = new CMD_REQ_RUNEPAGE_INFO_SC();
        reply.stRunePageInfoList.AddRange(services.AccountOf(connection).RunePages);
        reply.stRuneItemList.AddRange(services.AccountOf(connection).Runes);
        return new() { scReqRuneInfo = reply };
    }

    /// <summary>Five pages at once are those of science, which are there anyway.</summary>
    [Answers(GAMECMD.CMD_CREATE_NEW_RUNE_PAGE)]
    public SCMessage? AddPage(Connection connection, CSMessage request)
    {
        var asked = request.csCreateNewRunePage ?? new();
        var (done, paid) = (false, false);
        if (asked.iRuneCount == RuneRules.Jobs)
        {
            done = services.Accounts.Try(connection.AccountId, holding =>
            {
                holding.Account.Segment.iFeatures = 1;
                new RunePages(holding.Account, Tables).Complete();
                return true;
            });
        }
        else if (asked.iRuneCount == 1)
        {
            done = Try(connection, (holding, pages) =>
            {
                var owned = pages.OfRunes.Count();
                if (asked.iPagesOwned > 0 && owned > asked.iPagesOwned)
                {
                    // A second press, or an answer that got lost.
                    return true;
                }

                paid = owned < Setting(enGlobal.KEY_RUNEPAGE_MAX)
                    && RuneRules.PagePrice(Tables.Global(enGlobal.KEY_RUNAPAGECOSTLIST), owned) is { } price
                    && holding.Take(Holding.Money(enPropId.enPropId_Diamond, price));
                if (paid)
                {
                    pages.AddPage();
                }

                return paid;
            });
        }

        return Reply(connection, paid, new() { scCreateNewRunePage = new() { iResult = Result(done) } });
    }

    [Answers(GAMECMD.CMD_RUNE_ON_ITEM)]
    public SCMessage? Place(Connection connection, CSMessage request)
    {
        var asked = request.csRuneOnItem ?? new();
        var isScience = RuneRules.IsScience(asked.iRunePageID);
        var (rune, paid) = (0, false);
        var done = Try(connection, (holding, pages) =>
        {
            if (pages.Find(asked.iRunePageID, asked.iRuneSlotID) is not { } slot)
            {
                return false;
            }

            rune = isScience ? asked.iRuneItemBagID : holding.Account.Runes.Find(owned => owned.iRuneItemBagID == asked.iRuneItemBagID)?.iRuneItemID ?? 0;
            if (rune > 0 && slot.iRuneEquipItemId == rune)
            {
                return true;
            }

            paid = isScience;
            if (!(isScience ? Learn(holding, asked, slot) : Fits(holding, pages, asked, rune)))
            {
                return false;
            }

            slot.iRuneEquipItemId = rune;
            return true;
        });
        return Reply(connection, done && paid, new()
        {
            scRuneOnItem = new()
            {
                iResult = Result(done),
                iRuneItemBagID = rune,
                iRuneItemID = rune,
                iRuneSlotID = asked.iRuneSlotID,
                iRunePageID = asked.iRunePageID,
            },
        });
    }

    [Answers(GAMECMD.CMD_RUNE_DOWN_ITEM)]
    public SCMessage? TakeOut(Connection connection, CSMessage request)
    {
        var asked = request.csRuneDownItem ?? new();
        var done = !RuneRules.IsScience(asked.iRunePageID) && Try(connection, (_, pages) =>
        {
            if (pages.Find(asked.iRunePageID, asked.iRuneSlotID) is not { iRuneEquipItemId: > 0 } slot)
            {
                return false;
            }

            slot.iRuneEquipItemId = 0;
            return true;
        });
        return new() { scRuneDownItem = new() { iResult = Result(done), iRuneSlotID = asked.iRuneSlotID, iRunePageID = asked.iRunePageID } };
    }

    [Answers(GAMECMD.CMD_ONEKEY_RUNE_DOWN_ITEM)]
    public SCMessage? TakeAllOut(Connection connection, CSMessage request)
    {
        var page = request.csOneKeyRuneDownItem?.iRunePageId ?? 0;
        var done = !RuneRules.IsScience(page) && Try(connection, (_, pages) =>
        {
            pages.Find(page)?.stRunePageInfoDetailList.ForEach(slot => slot.iRuneEquipItemId = 0);
            return pages.Find(page) is not null;
        });
        return new() { scOneKeyRuneDownItem = new() { iResult = Result(done) } };
    }

    [Answers(GAMECMD.CMD_CHANGE_RUNE_PAGE_NAME)]
    public SCMessage? Rename(Connection connection, CSMessage request)
    {
        var asked = request.csChangeRunePageName ?? new();
        var done = !RuneRules.IsScience(asked.iRunePageId) && asked.strNewName.Length <= LongestPageName && TypedText.IsName(asked.strNewName)
            && Try(connection, (_, pages) =>
            {
                if (pages.Find(asked.iRunePageId) is not { } page)
                {
                    return false;
                }

                page.strRuneName = asked.strNewName;
                return true;
            });
        return new() { scChangeRunePageName = new() { iResult = Result(done), iRunePageId = asked.iRunePageId, strNewName = asked.strNewName } };
    }

    /// <summary>Diamonds open a slot before the player's level does, one after the other.</summary>
    [Answers(GAMECMD.CMD_OPEN_RUNE_SLOT)]
    public SCMessage? OpenSlot(Connection connection, CSMessage request)
    {
        var asked = request.csOpenRuneSlot ?? new();
        var paid = false;
        var done = !RuneRules.IsScience(asked.iRunePageId) && Try(connection, (holding, pages) =>
        {
            if (pages.Find(asked.iRunePageId, asked.iRuneSlotId) is not null)
            {
                return true;
            }

            if (pages.Find(asked.iRunePageId) is not { } page || Tables.Find<Rows.RuneSlotItem>(asked.iRuneSlotId) is not { } slot
                || (pages.Before(slot) is { } before && pages.Find(asked.iRunePageId, before.mID) is null))
            {
                return false;
            }

            var price = RuneRules.SlotPrice(
                Setting(enGlobal.KEY_RUNESLOTCOSTVAR1), Setting(enGlobal.KEY_RUNESLOTCOSTVAR2), slot.mLimitLevel, holding.Account.Segment.iPlayerLevel);
            paid = holding.Take(Holding.Money(enPropId.enPropId_Diamond, price));
            RunePages.Open(page, slot.mID);
            return paid;
        });
        return Reply(connection, paid, new()
        {
            scOpenRuneSlot = new() { iResult = Result(done), iRuneSlotId = asked.iRuneSlotId, iRunePageId = asked.iRunePageId },
        });
    }

    [Answers(GAMECMD.CMD_SELL_RUNEITEM)]
    public SCMessage? Sell(Connection connection, CSMessage request)
    {
        var sales = (request.csSellRuneItem?.stSellRuneItemInfoList ?? []).GroupBy(sale => sale.iItemBagID)
            .Select(sale => (Place: sale.Key, Count: sale.Sum(part => (long)part.iSellCount), IsWhole: sale.All(part => part.iSellCount > 0))).ToList();
        var done = sales.Count > 0 && Try(connection, (holding, pages) => sales.TrueForAll(sale =>
        {
            var runes = holding.Account.Runes;
            if (runes.Find(owned => owned.iRuneItemBagID == sale.Place) is not { } rune || !sale.IsWhole || sale.Count > pages.Spare(rune)
                || Tables.Find<Rows.RuneItem>(rune.iRuneItemID) is not { } row)
            {
                return false;
            }

            rune.iRuneItemCount -= (int)sale.Count;
            runes.RemoveAll(owned => owned.iRuneItemCount <= 0);
            holding.Give(Holding.Money(enPropId.enPropId_Gold, (int)Math.Min(sale.Count * row.mPrice, int.MaxValue)));
            return true;
        }));
        return Reply(connection, done, new() { scSellRuneItem = new() { iResult = Result(done) } });
    }

    [Answers(GAMECMD.CMD_OPEN_CHEST_DETAIL)]
    public SCMessage? QueryDraws(Connection connection, CSMessage request)
    {
        var draws = services.AccountOf(connection).RuneDraws;
        return new()
        {
            scOpenChestDetail = new()
            {
                bRed = IsFree(draws),
                iGoldLeftFreeCount = FreeLeft(draws),
                iGoldFreeEndTime = services.Left(draws.LastFree, SecondsBetweenFree),
                iGoldRemainCount = Math.Max(MostDraws - draws.Drawn, 0),
            },
        };
    }

    [Answers(GAMECMD.CMD_OPEN_CHEST)]
    public SCMessage? Draw(Connection connection, CSMessage request)
    {
        var many = request.csOpenChest?.iOpenType == OpenType.en_OpenType_Multi;
        var reply = new CMD_OPEN_CHEST_SC { iResult = 1 };
        if (services.Accounts.Try(connection.AccountId, holding =>
        {
            var (draws, count) = (holding.Account.RuneDraws, many ? Many : 1);
            if (draws.Drawn + count > MostDraws)
            {
                return false;
            }

            if (!many && IsFree(draws))
            {
                (draws.Free, draws.LastFree) = (draws.Free + 1, services.Now);
            }
            else if (!holding.Take(Holding.Money(enPropId.enPropId_Gold, Setting(many ? enGlobal.KEY_EQUIPZONE_LOSOMECOST : enGlobal.KEY_EQUIPZONE_LOONECOST))))
            {
                return false;
            }

            draws.Drawn += count;
            var hasNew = holding.Account.HasNewRunes;
            foreach (var found in Enumerable.Range(0, count).Select(_ => Pick()).CountBy(rune => rune))
            {
                holding.Give(new Award((int)enAwardType.enAwardType_Rune, found.Key, found.Value));
                reply.stResultList.Add(new() { iRuneItemID = found.Key, iRuneItemCount = found.Value });
            }

            holding.Account.HasNewRunes = hasNew;
            return true;
        }))
        {
            reply.iResult = 0;
        }

        return Reply(connection, reply.iResult == 0, new() { scOpenChest = reply });
    }

    /// <summary>What deserves a red dot: a place for a spare rune and new ones in the bag, until the player has looked, and a free draw.</summary>
    [Answers(GAMECMD.CMD_OPEN_RUNE_RED)]
    public SCMessage? QueryNews(Connection connection, CSMessage request)
    {
        var account = services.AccountOf(connection);
        var pages = new RunePages(account, Tables);
        var reply = new CMD_OPEN_RUNE_RED_SC();
        if (!account.HasSeenRunes && pages.OfRunes.Any(page => page.stRunePageInfoDetailList.Exists(slot =>
                slot.iRuneEquipItemId == 0 && account.Runes.Exists(rune => ColourOf(rune.iRuneItemID) == Tables.Find<Rows.RuneSlotItem>(slot.iRuneSlotId)?.mType
                    && RunePages.Count(page, rune.iRuneItemID) < rune.iRuneItemCount))))
        {
            reply.iFuncID.Add((int)enFuncType.en_FuncType_AnZhuang);
        }

        if (account.HasNewRunes)
        {
            reply.iFuncID.Add((int)enFuncType.en_FuncType_BeiBao);
        }

        if (IsFree(account.RuneDraws))
        {
            reply.iFuncID.Add((int)enFuncType.en_FuncType_HuoQu);
        }

        reply.bRed = reply.iFuncID.Count > 0;
        return new() { scOpenRuneRed = reply };
    }

    [Answers(GAMECMD.CMD_RESET_ANZHUANG_RED)]
    public SCMessage? See(Connection connection, CSMessage request)
    {
        services.Accounts.Change(connection.AccountId, account => account.HasSeenRunes = true);
        return null;
    }

    /// <summary>The next level of a slot, and no other.</summary>
    private bool Learn(Holding holding, CMD_RUNE_ON_ITEM_CS asked, RunePageInfoDetail slot)
    {
        var now = Tables.Find<Rows.RuneItem>(slot.iRuneEquipItemId)?.mLevel ?? 0;
        if (Tables.Find<Rows.RuneItem>(asked.iRuneItemBagID) is not { } next || next.mLevel != now + 1 || next.mSlot != asked.iRuneSlotID
            || next.mCardType != RuneRules.JobOf(asked.iRunePageID) || holding.LevelOf(IslandRules.Home) < next.mBaseLevelLimit)
        {
            return false;
        }

        // Diamonds pay for wood and energy that are missing. Other things can't be bought so.
        var cost = Cells.Triples(next.mCost).ToList();
        var before = holding.Assets.iDiamond;
        return Buildings.Missing(holding, cost).TrueForAll(part => Shop.BuyMaterial(holding, Tables, part))
            && before - holding.Assets.iDiamond <= asked.iDiamonds && holding.Take(cost);
    }

    private bool Fits(Holding holding, RunePages pages, CMD_RUNE_ON_ITEM_CS asked, int rune)
    {
        var owned = holding.Account.Runes.Find(item => item.iRuneItemID == rune);
        var others = pages.Find(asked.iRunePageID)!.stRunePageInfoDetailList.Count(slot =>
            slot.iRuneSlotId != asked.iRuneSlotID && slot.iRuneEquipItemId == rune);
        return owned?.iRuneItemCount > others && ColourOf(rune) == Tables.Find<Rows.RuneSlotItem>(asked.iRuneSlotID)?.mType;
    }

    private int ColourOf(int rune) => Tables.Find<Rows.RuneItem>(rune)?.mType ?? 0;

    /// <summary>Free draws count among those of the day.</summary>
    private int FreeLeft(RuneDraws draws) =>
        Math.Max(Math.Min(Setting(enGlobal.KEY_EQUIPZONE_GOLDDAILYFREECOUNT) - draws.Free, MostDraws - draws.Drawn), 0);

    private bool IsFree(RuneDraws draws) => FreeLeft(draws) > 0 && services.Left(draws.LastFree, SecondsBetweenFree) == 0;

    private int Setting(enGlobal key) => Cells.Int(Tables.Global(key));

    /// <summary>A quality by its chance, and any colour of it.</summary>
    private int Pick()
    {
        var chances = Cells.Ints(Tables.Global(ChancesOfQualities));
        var hit = Random.Shared.Next(Math.Max(chances.Sum(), 1));
        var quality = 1;
        foreach (var chance in chances)
        {
            if (hit < chance)
            {
                break;
            }

            hit -= chance;
            quality++;
        }

        var runes = Tables.Rows<Rows.RuneItem>().Values.Where(rune => rune.mQuilty == quality).ToList();
        return runes[Random.Shared.Next(runes.Count)].mID;
    }

    private bool Try(Connection connection, Func<Holding, RunePages, bool> change) => services.Accounts.Try(connection.AccountId, holding =>
    {
        var pages = new RunePages(holding.Account, Tables);
        pages.Complete();
        return change(holding, pages);
    });

    private static int Result(bool done) => done ? 0 : 1;

    /// <summary>These replies can't say what was paid, so the assets come first.</summary>
    private SCMessage Reply(Connection connection, bool paid, SCMessage reply)
    {
        if (paid)
        {
            connection.Send(services.NewAssets(connection));
        }

        return reply;
    }
}

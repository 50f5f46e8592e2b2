using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>Equipment: worn, improved with other pieces, and forged.</summary>
internal sealed class Equipment(Services services)
{
    private GameTables Tables => services.Tables;

    /// <summary>Puts on, takes off and swaps, all of it or nothing. Heroes take creatures of the island along in the same way.</summary>
    [Answers(GAMECMD.CMD_EQUIPMENT)]
    public SCMessage? Wear(Connection connection, CSMessage request)
    {
        var asked = request.csEquipment ?? new();
        var reply = new CMD_EQUIPMENT_SC { iResult = 1, iAction = asked.iAction };
        reply.lstEquipmentActionData.AddRange(asked.lstEquipmentActionData);
        if (asked.lstEquipmentActionData.Count > 0 && services.Accounts.Try(connection.AccountId, holding =>
            {
                // Numbers are those of the bag as the client knows it.
                var bag = holding.Assets.szItemList.ToList();
                return asked.lstEquipmentActionData.TrueForAll(action => asked.iAction switch
                {
                    enEquipmentActionType.enEquipmentActionType_Normal => Wear(holding, bag, action),
                    enEquipmentActionType.enEquipmentActionType_Spite => TakeAlong(holding, action),
                    _ => false,
                });
            }))
        {
            (reply.iResult, reply.updateAssets) = (0, services.AssetsOf(connection));
        }

        return new() { scEquipment = reply };
    }

    [Answers(GAMECMD.CMD_EQUIPMEN_UPGRADE)]
    public SCMessage? Improve(Connection connection, CSMessage request)
    {
        var asked = request.csEquipmenUpgrade ?? new();
        var reply = new CMD_EQUIPMEN_UPGRADE_SC
        {
            iResult = 1,
            iTankUUID = asked.iTankUUID,
            iEquipUUID = asked.iEquipUUID,
            failReason = CMD_EQUIPMEN_UPGRADE_SC.enErrorEquipReason.enErrorEquipReason_SystemError,
        };
        if (services.Accounts.Try(connection.AccountId, holding => Improve(holding, asked.lstEquip, reply)))
        {
            (reply.iResult, reply.failReason, reply.updateAssets) = (0, 0, services.AssetsOf(connection));
        }

        return new() { scEquipmenUpgrade = reply };
    }

    /// <summary>Begins a forge job, or ends it: for diamonds as long as it takes time.</summary>
    [Answers(GAMECMD.CMD_COMPOSE_EQUIPMENT)]
    public SCMessage? Forge(Connection connection, CSMessage request)
    {
        var asked = request.csComposeEquipment ?? new();
        var reply = new CMD_COMPOSE_EQUIPMENT_SC
        {
            iResult = 1,
            iAction = asked.iAction,
            iEquipSrcIndexInBag = asked.iEquipSrcIndexInBag,
            iEquipDst = asked.iEquipDst,
        };
        if (services.Accounts.Try(connection.AccountId, holding => asked.iAction switch
        {
            enComposeEquipmenttype.enComposeEquipmenttype_Active => BeginForge(holding, asked),
            enComposeEquipmenttype.enComposeEquipmenttype_Accelerate => EndForge(holding, asked.iEquipDst),
            _ => false,
        }))
        {
            (reply.iResult, reply.updateAssets) = (0, services.AssetsOf(connection));
        }

        return new() { scComposeEquipment = reply };
    }

    /// <summary>A piece or a material of the bag, if it is still there.</summary>
    private static ItemInfo? Find(Holding holding, List<ItemInfo> bag, int uuid)
    {
        return uuid > 0 && bag.ElementAtOrDefault(EntryId.Place(uuid)) is { } item && item.iItemID == EntryId.Id(uuid)
            && holding.Assets.szItemList.Contains(item)
            ? item
            : null;
    }

    private static stEquipInfo? Worn(TankInfo? hero, int uuid)
    {
        return uuid > 0 && hero?.lstEquipment.ElementAtOrDefault(EntryId.Place(uuid)) is { iEquipID: > 0 } piece
            && piece.iEquipID == EntryId.Id(uuid)
            ? piece
            : null;
    }

    private static bool TakeOff(Holding holding, TankInfo hero, int uuid)
    {
        if (Worn(hero, uuid) is not { } piece)
        {
            return false;
        }

        holding.Assets.szItemList.Add(Holding.ToItem(piece));
        hero.lstEquipment[hero.lstEquipment.IndexOf(piece)] = new();
        return true;
    }

    private bool Wear(Holding holding, List<ItemInfo> bag, stEquipmentActionData action)
    {
        if (holding.Hero(action.iTankUUID) is not { } hero)
        {
            return false;
        }

        if (action.iNewUUID == 0)
        {
            return TakeOff(holding, hero, action.iOldUUID);
        }

        if (Tables.Find<Rows.EquipItem>(EntryId.Id(action.iNewUUID)) is not { mEquipPart: > 0 } row
            || row.mEquipPart > hero.lstEquipment.Count || !EquipmentRules.IsOpen(Tables, row.mEquipPart - 1, hero.iQuality)
            || !Suits(row.mID, hero))
        {
            return false;
        }

        var slot = row.mEquipPart - 1;
        var old = hero.lstEquipment[slot];
        if (action.iSourceTankUUID != 0)
        {
            if (holding.Hero(action.iSourceTankUUID) is not { } source || source == hero || Worn(source, action.iNewUUID) is not { } piece)
            {
                return false;
            }

            // The two heroes swap, if both can wear what they get.
            var fits = Suits(old.iEquipID, source);
            (hero.lstEquipment[slot], source.lstEquipment[slot]) = (piece, fits ? old : new());
            old = fits ? new() : old;
        }
        else if (Find(holding, bag, action.iNewUUID) is { } item)
        {
            holding.Assets.szItemList.Remove(item);
            hero.lstEquipment[slot] = new() { iEquipID = item.iItemID, iLevel = item.iLevel, iLevelExp = item.iLevelEXP };
        }
        else
        {
            return false;
        }

        if (old.iEquipID > 0)
        {
            holding.Assets.szItemList.Add(Holding.ToItem(old));
        }

        return true;
    }

    /// <summary>A creature goes with one hero at a time, and only with one of its people.</summary>
    private bool TakeAlong(Holding holding, stEquipmentActionData action)
    {
        if (holding.Hero(action.iTankUUID) is not { } hero)
        {
            return false;
        }

        if (action.iNewUUIDExt == 0)
        {
            return hero.lstSpriteProp.RemoveAll(carried => carried.iSpriteUUID == action.iOldUUIDExt) > 0;
        }

        if (holding.Island.Stored.Creatures.Find(other => other.iUID == action.iNewUUIDExt) is not { } creature
            || hero.iQuality < Cells.Int(Tables.Global(enGlobal.KEY_PIMM_HEROLEVEL))
            || Tables.Find<Rows.ElementItem>(creature.iBlockID) is not { } row
            || Tables.Find<Rows.TankItem>(hero.iTankID)?.mRaceType != row.mPimmType)
        {
            return false;
        }

        holding.Assets.szTankList.ForEach(other => other.lstSpriteProp.RemoveAll(carried => carried.iSpriteUUID == creature.iUID));
        hero.lstSpriteProp.Clear();
        // The client says who lives there. Nobody takes along more than there can be.
        if (!holding.Island.Has(holding.Assets.szTankList.SelectMany(other => other.lstSpriteProp)
            .Select(carried => carried.iSpriteID).Append(creature.iBlockID)))
        {
            return false;
        }

        hero.lstSpriteProp.Add(new() { iSpriteID = creature.iBlockID, iSpriteUUID = creature.iUID });
        return true;
    }

    private bool Suits(int piece, TankInfo hero)
    {
        return Tables.Find<Rows.EquipItem>(piece) is { } pieceRow && Tables.Find<Rows.TankItem>(hero.iTankID) is { } heroRow
            && EquipmentRules.Suits(pieceRow, heroRow.mTendency);
    }

    private bool Improve(Holding holding, List<stEquipment> materials, CMD_EQUIPMEN_UPGRADE_SC reply)
    {
        var bag = holding.Assets.szItemList.ToList();
        var worn = Worn(holding.Hero(reply.iTankUUID), reply.iEquipUUID);
        var carried = reply.iTankUUID == 0 ? Find(holding, bag, reply.iEquipUUID) : null;
        if ((worn == null && carried == null) || Tables.Find<Rows.EquipItem>(EntryId.Id(reply.iEquipUUID)) is not { mEquipPart: > 0 } row)
        {
            return false;
        }

        var total = worn?.iLevelExp ?? carried!.iLevelEXP;
        reply.iOldLv = reply.iNewLv = worn?.iLevel ?? carried!.iLevel;
        // The first level is 1, and a piece rises as often as its quality says.
        if (reply.iOldLv > row.mEquipQuilty || EquipmentRules.Level(Tables, row.mEquipQuilty, reply.iOldLv + 1) == null)
        {
            reply.failReason = CMD_EQUIPMEN_UPGRADE_SC.enErrorEquipReason.enErrorEquipReason_LvLimit;
            return false;
        }

        long added = 0;
        foreach (var material in materials)
        {
            if (Find(holding, bag, material.iItemUUID) is not { } item || item == carried
                || material.iCount < 1 || material.iCount > item.iCount || Tables.Find<Rows.EquipItem>(item.iItemID) is not { } used)
            {
                return false;
            }

            added += ((long)used.mExp + item.iLevelEXP) * material.iCount;
            item.iCount -= material.iCount;
            if (item.iCount == 0)
            {
                holding.Assets.szItemList.Remove(item);
            }
        }

        var gold = added * Cells.Int(Tables.Global(enGlobal.KEY_GOLD_STRENG));
        if (added is < 1 or > int.MaxValue / 2)
        {
            return false;
        }

        if (gold > holding.Assets.iGold || (gold > 0 && !holding.Take(Holding.Money(enPropId.enPropId_Gold, (int)gold))))
        {
            reply.failReason = CMD_EQUIPMEN_UPGRADE_SC.enErrorEquipReason.enErrorEquipReason_GoldFool;
            return false;
        }

        total = (int)Math.Min(total + added, int.MaxValue);
        while (reply.iNewLv <= row.mEquipQuilty && EquipmentRules.Level(Tables, row.mEquipQuilty, reply.iNewLv + 1) is { } next
            && EquipmentRules.Experience(Tables, total, row.mEquipQuilty, reply.iNewLv) >= next.mEquipNeedExp)
        {
            reply.iNewLv++;
        }

        if (worn != null)
        {
            (worn.iLevel, worn.iLevelExp) = (reply.iNewLv, total);
        }
        else
        {
            (carried!.iLevel, carried.iLevelEXP) = (reply.iNewLv, total);
        }

        Deeds.Count(holding.Account, DayTaskType.en_DayTaskType_Upgrade_Equip);
        return true;
    }

    private bool BeginForge(Holding holding, CMD_COMPOSE_EQUIPMENT_CS asked)
    {
        var smithy = holding.Assets.playerAction ??= new();
        var cost = Tables.Find<Rows.EquipItem>(asked.iEquipDst) is { mEquipPart: > 0 } row ? Cells.Awards(row.mNeedMaterial) : [];
        var hero = asked.iTankUUID > 0 ? holding.Hero(asked.iTankUUID) : null;
        var source = asked.iTankUUID > 0
            ? hero?.lstEquipment.ElementAtOrDefault(asked.iEquipSrcIndexInBag) is { iEquipID: > 0 } worn ? Holding.ToItem(worn) : null
            : holding.Assets.szItemList.ElementAtOrDefault(asked.iEquipSrcIndexInBag);
        if (smithy.itemComposeEquipmentDst != null || cost.Count == 0 || source == null
            || Tables.Find<Rows.EquipItem>(asked.iEquipDst) is not { } target
            || Tables.Find<Rows.EquipItem>(source.iItemID) is not { mEquipQuilty: EquipmentRules.SourceQuality } used
            || (used.mEquipPart, used.mEquipType) != (target.mEquipPart, target.mEquipType))
        {
            return false;
        }

        if (hero != null)
        {
            hero.lstEquipment[asked.iEquipSrcIndexInBag] = new();
        }
        else
        {
            holding.Assets.szItemList.Remove(source);
        }

        smithy.itemComposeEquipmentDst = new() { iItemID = asked.iEquipDst, iCount = 1 };
        smithy.itemComposeEquipmentSrc = source;
        smithy.iComposeEquipmentBegin = services.Now;
        smithy.iComposeEquipmentLeft = target.mNeedTime;
        return holding.Take(cost);
    }

    private bool EndForge(Holding holding, int target)
    {
        if (holding.Assets.playerAction is not { itemComposeEquipmentDst: { } made } smithy || made.iItemID != target)
        {
            return false;
        }

        var left = services.Left(smithy.iComposeEquipmentBegin, smithy.iComposeEquipmentLeft);
        var price = Prices.Diamonds(left, Cells.Int(Tables.Global(enGlobal.KEY_DIAMOND_SMITHGTIME)));
        if (left > 0 && !holding.Take(Holding.Money(enPropId.enPropId_Diamond, price)))
        {
            return false;
        }

        holding.Give(Holding.Item(made.iItemID, 1));
        smithy.itemComposeEquipmentDst = smithy.itemComposeEquipmentSrc = null;
        smithy.iComposeEquipmentBegin = smithy.iComposeEquipmentLeft = 0;
        return true;
    }
}

using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>What heroes wear over their tanks, and how they grow.</summary>
internal sealed class Heroes(Services services)
{
    /// <summary>More than any team has.</summary>
    private const int MostPlayers = 100;

    private GameTables Tables => services.Tables;

    [Answers(GAMECMD.CMD_SELECT_TANK)]
    public SCMessage? SelectLook(Connection connection, CSMessage request)
    {
        var asked = request.selectTank ?? new();
        var done = services.Accounts.Try(connection.AccountId, holding =>
        {
            // Skins and shells belong to a kind of hero, so all of that kind change.
            var heroes = holding.Assets.szTankList.FindAll(hero => hero.iTankID == asked.iTankID && !hero.bisLock);
            heroes.ForEach(hero => (hero.iCurSkin, hero.iCurShell) = (asked.iSkinId, asked.iShellId));
            return heroes.Count > 0 && heroes.TrueForAll(hero =>
                (asked.iSkinId == 0 || hero.lstSkinList.Exists(skin => skin.iSkinID == asked.iSkinId))
                && (asked.iShellId == 0 || hero.szShellList.Contains(asked.iShellId)));
        });
        return new()
        {
            scSelectTank = new()
            {
                iResult = done ? 0 : 1,
                iTankID = asked.iTankID,
                iSkinId = asked.iSkinId,
                iShellId = asked.iShellId,
            },
        };
    }

    /// <summary>The skins that other players' heroes have, for pictures of their teams.</summary>
    [Answers(GAMECMD.CMD_GET_SPEC_TANK)]
    public SCMessage? QuerySkins(Connection connection, CSMessage request)
    {
        var reply = new CMD_GET_SPEC_TANK_SC();
        var players = (request.csGetSpecTank?.lstUserID ?? []).Distinct().Take(MostPlayers);
        foreach (var account in players.Select(services.Find).OfType<Account>())
        {
            // Only the first one is shown: what the leader wears.
            var leader = account.Assets.szTankList.Find(hero => hero.iTankID == account.Assets.iCurrentTank && !hero.bisLock);
            var player = new stSpecTank { strUUID = account.Id };
            player.lstSkinList.AddRange(account.Assets.szTankList
                .Where(hero => !hero.bisLock).SelectMany(hero => hero.lstSkinList).DistinctBy(skin => skin.iSkinID)
                .OrderByDescending(skin => skin.iSkinID == leader?.iCurSkin));
            reply.lstTank.Add(player);
        }

        return new() { scGetSpecTank = reply };
    }

    [Answers(GAMECMD.CMD_TANK_PROP_UPGRADE)]
    public SCMessage? RaiseLevel(Connection connection, CSMessage request)
    {
        var asked = request.csTankPropUpgrade ?? new();
        var reply = new CMD_TANK_PROP_UPGRADE_SC
        {
            iResult = 1,
            iTankID = asked.iTankID,
            iTankUUID = asked.iTankUUID,
            iUpgradeType = asked.iUpgradeType,
            failReason = CMD_TANK_PROP_UPGRADE_SC.enErrorReason.enSystemError,
        };
        if (!services.Accounts.Try(connection.AccountId, holding => RaiseLevel(holding, reply)))
        {
            return new() { scTankPropUpgrade = reply };
        }

        (reply.iResult, reply.failReason) = (0, 0);
        // The client compares the hero with itself, so what it paid must come after the reply.
        connection.Send(new() { iCmd = request.iCmd, scTankPropUpgrade = reply });
        return services.NewAssets(connection);
    }

    /// <summary>Raises the quality of heroes, for which others are given up.</summary>
    [Answers(GAMECMD.CMD_TANK_SENIOR_UPGRADE)]
    public SCMessage? RaiseQuality(Connection connection, CSMessage request)
    {
        var reply = new CMD_TANK_SENIOR_UPGRADE_SC();
        var groups = request.csTankSeniorUpgrade?.lstSeniorTankUpgrade ?? [];
        var back = new List<Award>();
        var done = groups.Count > 0 && services.Accounts.Try(connection.AccountId, holding =>
        {
            // A hero that is given up can change the numbers of others, so all are found first.
            var heroes = groups.ConvertAll(group => holding.Hero(group.iTankUUID));
            var others = groups.ConvertAll(group => group.lstTank.ConvertAll(other => holding.Hero(other.iTankUUID)));
            back.AddRange(Achievements.TakeCollections(holding, Tables));
            for (var i = 0; i < groups.Count; i++)
            {
                if (heroes[i] is not { } hero || others[i].Contains(null)
                    || !RaiseQuality(holding, hero, others[i]!, back, reply.lstAwardItem))
                {
                    return false;
                }

                (groups[i].iOldLv, groups[i].iNewLv) = (hero.iQuality - 1, hero.iQuality);
            }

            for (var i = 0; i < groups.Count; i++)
            {
                groups[i].iTankUUID = holding.IdOf(heroes[i]!);
            }

            return true;
        });
        if (!done)
        {
            return new() { scTankSeniorUpgrade = new() { iResult = 1 } };
        }

        reply.updateAssets = services.AssetsOf(connection);
        reply.lstSeniorTankUpgrade.AddRange(groups);
        reply.iAwardGold = Split(back, reply.lstAwardItem);
        return new() { scTankSeniorUpgrade = reply };
    }

    /// <summary>Back to level 1, for what the levels have cost. The quality stays.</summary>
    [Answers(GAMECMD.CMD_TANK_DEMOTE)]
    public SCMessage? Reset(Connection connection, CSMessage request)
    {
        var reply = new CMD_TANK_DEMOTE_SC { iTankUUID = request.csTankDemote?.iTankUUID ?? 0 };
        var back = new List<Award>();
        var done = services.Accounts.Try(connection.AccountId, holding =>
        {
            if (holding.Hero(reply.iTankUUID) is not { } hero || HeroRules.LevelOf(hero) < 2 || holding.Resonates(hero)
                || !holding.Take(Cells.Awards(Tables.Global(enGlobal.KEY_EXPEDTTION_GIFT114))))
            {
                return false;
            }

            reply.lstAwardItem.AddRange(Worn(hero));
            holding.Undress(hero);
            back = Spent(hero);
            holding.Give(back);
            hero.iHealthLv = hero.iCommonAttackLv = hero.iSuperSkillLv = 1;
            return true;
        });
        if (!done)
        {
            return new() { scTankDemote = new() { iResult = 1, iTankUUID = reply.iTankUUID } };
        }

        reply.updateAssets = services.AssetsOf(connection);
        reply.iAwardGold = Split(back, reply.lstAwardItem);
        return new() { scTankDemote = reply };
    }

    [Answers(GAMECMD.CMD_TANK_SKIN_UPGRADE)]
    public SCMessage? RaiseSkin(Connection connection, CSMessage request)
    {
        var asked = request.csTankSkinUpgrade ?? new();
        var reply = new CMD_TANK_SKIN_UPGRADE_SC { iResult = 1, iTankUUID = asked.iTankUUID, iSkinID = asked.iSkinID };
        var done = services.Accounts.Try(connection.AccountId, holding =>
        {
            if (holding.Hero(asked.iTankUUID) is not { } hero || RowOf(hero) is not { } row
                || hero.lstSkinList.Find(skin => skin.iSkinID == asked.iSkinID) is not { } skin
                || skin.iLevel >= Cells.Int(Tables.Global(enGlobal.KEY_SKIN_LVMAX), int.MaxValue)
                || Item(HeroRules.Skin(Tables, row.mQuilty, skin.iLevel, row.mTendency)?.mCost) is not { } cost || !holding.Take(cost))
            {
                return false;
            }

            (reply.iOldLv, reply.iNewLv) = (skin.iLevel, ++skin.iLevel);
            Deeds.Count(holding.Account, DayTaskType.en_DayTaskType_Upgrade_Skin);
            return true;
        });
        if (done)
        {
            (reply.iResult, reply.updateAssets) = (0, services.AssetsOf(connection));
        }

        return new() { scTankSkinUpgrade = reply };
    }

    /// <summary>Lights all talents up to the one that is asked for.</summary>
    [Answers(GAMECMD.CMD_TANK_TALNET_UPGRADE)]
    public SCMessage? LightTalents(Connection connection, CSMessage request)
    {
        var asked = request.csTankTalnetUpgrade ?? new();
        var reply = new CMD_TANK_TALNET_UPGRADE_SC { iResult = 1, iTankUUID = asked.iTankUUID, iTalentID = asked.iTalentID };
        var done = services.Accounts.Try(connection.AccountId, holding =>
        {
            if (holding.Hero(asked.iTankUUID) is not { } hero || asked.iTalentID <= hero.iTalentID)
            {
                return false;
            }

            while (hero.iTalentID < asked.iTalentID)
            {
                if (Item(HeroRules.Talent(Tables, hero.iTankID, hero.iTalentID + 1)?.mCost) is not { } cost || !holding.Take(cost))
                {
                    return false;
                }

                hero.iTalentID++;
            }

            Deeds.Count(holding.Account, DayTaskType.en_DayTaskType_Upgrade_Talent);
            return true;
        });
        if (done)
        {
            (reply.iResult, reply.updateAssets) = (0, services.AssetsOf(connection));
        }

        return new() { scTankTalnetUpgrade = reply };
    }

    private bool RaiseLevel(Holding holding, CMD_TANK_PROP_UPGRADE_SC reply)
    {
        if (holding.Hero(reply.iTankUUID) is not { } hero || hero.iTankID != reply.iTankID || holding.Resonates(hero)
            || RowOf(hero) is not { } row || !Enum.IsDefined(reply.iUpgradeType))
        {
            return false;
        }

        reply.iOldLv = reply.iUpgradeType switch
        {
            enTankProp.enTankProp_Health => hero.iHealthLv,
            enTankProp.enTankProp_CommonAttack => hero.iCommonAttackLv,
            enTankProp.enTankProp_SuperSkill => hero.iSuperSkillLv,
            _ => HeroRules.LevelOf(hero),
        };
        reply.iNewLv = reply.iOldLv + 1;
        var top = Math.Min(
            HeroRules.TopLevel(Tables, row, hero.iQuality), Cells.Int(Tables.Global(enGlobal.KEY_CARD_MAX_PROPLEVEL), int.MaxValue));
        // Whoever raises all pays also for what the lower levels skip.
        var all = reply.iUpgradeType == enTankProp.enTankProp_All;
        var first = all ? LowestLevel(hero) : reply.iOldLv;
        var costs = Sum(Enumerable.Range(first, reply.iNewLv - first).SelectMany(level => Costs(row, reply.iUpgradeType, level)));
        if (reply.iNewLv > top || costs.Count == 0)
        {
            reply.failReason = CMD_TANK_PROP_UPGRADE_SC.enErrorReason.enLvLimit;
            return false;
        }

        foreach (var cost in costs)
        {
            if (!holding.Take(cost))
            {
                reply.failReason = Lacks(cost);
                return false;
            }
        }

        hero.iHealthLv = all || reply.iUpgradeType == enTankProp.enTankProp_Health ? reply.iNewLv : hero.iHealthLv;
        hero.iCommonAttackLv = all || reply.iUpgradeType == enTankProp.enTankProp_CommonAttack ? reply.iNewLv : hero.iCommonAttackLv;
        hero.iSuperSkillLv = all || reply.iUpgradeType == enTankProp.enTankProp_SuperSkill ? reply.iNewLv : hero.iSuperSkillLv;
        reply.iChip = hero.iChip;
        Deeds.Count(holding.Account, DayTaskType.en_DayTaskType_JoinSenior_upgradeCard);
        return true;
    }

    private bool RaiseQuality(Holding holding, TankInfo hero, List<TankInfo> others, List<Award> back, List<ItemInfo> worn)
    {
        // It may have been given up for another one of the same request.
        if (!holding.Assets.szTankList.Contains(hero) || RowOf(hero) is not { } row
            || hero.iQuality >= Cells.Int(Tables.Global(enGlobal.KEY_HERO_QULITY), int.MaxValue)
            || Tables.Find<Rows.QualityLvUpItem>(hero.iQuality) is not { } rule)
        {
            return false;
        }

        var needed = rule.mIDNum > 0 ? rule.mIDNum : rule.mQualityNum;
        if (needed < 1 || others.Count != needed || others.Distinct().Count() != needed || others.Exists(other =>
            other == hero || !holding.Assets.szTankList.Contains(other) || other.iQuality != rule.mQualityUse || holding.Resonates(other)
            || !(rule.mIDNum > 0 ? other.iTankID == hero.iTankID : RowOf(other)?.mRaceType == row.mRaceType)))
        {
            return false;
        }

        foreach (var other in others)
        {
            worn.AddRange(Worn(other));
            List<Award> spent = [.. Spent(other), .. SpentOnTalents(other), .. SpentOnSkins(other)];
            holding.Give(spent);
            back.AddRange(spent);
            if (!holding.Remove(other))
            {
                return false;
            }
        }

        hero.iQuality++;
        return true;
    }

    private Rows.TankItem? RowOf(TankInfo hero) => Tables.Find<Rows.TankItem>(hero.iTankID);

    /// <summary>What a step up costs; nothing when there is no such step.</summary>
    private List<Award> Costs(Rows.TankItem hero, enTankProp what, int level)
    {
        if (HeroRules.Level(Tables, level, hero.mQuilty) is not { } row)
        {
            return [];
        }

        var money = Cells.Ints(what switch
        {
            enTankProp.enTankProp_Health => row.mUpTreatmentCost,
            enTankProp.enTankProp_CommonAttack => row.mUpAttackCost,
            enTankProp.enTankProp_SuperSkill => row.mUpBigRecruitCost,
            _ => HeroRules.IsCard(hero) ? row.mUpSkillLevelCost : row.mUpLevelCost,
        });
        var costs = new List<Award>
        {
            Holding.Money(enPropId.enPropId_Gold, money.ElementAtOrDefault(0)),
            Holding.Item(hero.mItemID, money.ElementAtOrDefault(1)),
        };
        if (what == enTankProp.enTankProp_All)
        {
            costs.AddRange(new[] { Item(row.mUpNeedPotions), Item(row.mUpNeedDust) }.OfType<Award>());
        }

        costs.RemoveAll(cost => cost.Count <= 0);
        return costs;
    }

    /// <summary>What a hero's levels have cost.</summary>
    private List<Award> Spent(TankInfo hero)
    {
        // Single levels are cheaper than all three together, so only what all three have reached counts.
        return RowOf(hero) is { } row
            ? Sum(Enumerable.Range(1, LowestLevel(hero) - 1).SelectMany(step => Costs(row, enTankProp.enTankProp_All, step)))
            : [];
    }

    private IEnumerable<Award> SpentOnTalents(TankInfo hero)
    {
        return Enumerable.Range(1, hero.iTalentID).Select(talent => Item(HeroRules.Talent(Tables, hero.iTankID, talent)?.mCost)).OfType<Award>();
    }

    private IEnumerable<Award> SpentOnSkins(TankInfo hero)
    {
        return RowOf(hero) is { } row
            ? hero.lstSkinList.SelectMany(skin => Enumerable.Range(0, skin.iLevel))
                .Select(level => Item(HeroRules.Skin(Tables, row.mQuilty, level, row.mTendency)?.mCost)).OfType<Award>()
            : [];
    }

    private static int LowestLevel(TankInfo hero) => Math.Min(hero.iHealthLv, Math.Min(hero.iCommonAttackLv, hero.iSuperSkillLv));

    private static List<Award> Sum(IEnumerable<Award> awards)
    {
        return [.. awards.GroupBy(award => (award.Type, award.Id))
            .Select(same => new Award(same.Key.Type, same.Key.Id, same.Sum(award => award.Count)))];
    }

    /// <summary>Replies name gold apart from the items, and other currencies as items.</summary>
    private static int Split(IEnumerable<Award> awards, List<ItemInfo> items)
    {
        var gold = Holding.Money(enPropId.enPropId_Gold, 0);
        var sum = Sum(awards);
        items.AddRange(
            from award in sum
            where (award.Type, award.Id) != (gold.Type, gold.Id)
            let item = award.Type == (int)enAwardType.enAwardType_Prop ? Currencies.Item((enPropId)award.Id) : award.Id
            where item != null
            select new ItemInfo { iItemID = item.Value, iCount = award.Count });
        return sum.Find(award => (award.Type, award.Id) == (gold.Type, gold.Id)).Count;
    }

    private static IEnumerable<ItemInfo> Worn(TankInfo hero)
    {
        return hero.lstEquipment.Where(piece => piece.iEquipID > 0).Select(Holding.ToItem).ToList();
    }

    /// <summary>Reads item#count.</summary>
    private static Award? Item(string? cell)
    {
        return Cells.Ints(cell ?? "") is [> 0 and var id, > 0 and var count, ..] ? Holding.Item(id, count) : null;
    }

    private static CMD_TANK_PROP_UPGRADE_SC.enErrorReason Lacks(Award cost)
    {
        return (enAwardType)cost.Type == enAwardType.enAwardType_Prop ? CMD_TANK_PROP_UPGRADE_SC.enErrorReason.enGoldFool
            : Currencies.OfItem(cost.Id) == enPropId.enPropId_Water ? CMD_TANK_PROP_UPGRADE_SC.enErrorReason.enWaterFool
            : CMD_TANK_PROP_UPGRADE_SC.enErrorReason.enChipFool;
    }
}

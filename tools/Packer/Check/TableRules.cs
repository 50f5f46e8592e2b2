using Pimm.Shared.Protocol;
using Pimm.Shared.Rules;
using Pimm.Shared.Tables;
using AchievementItem = Pimm.Shared.Tables.AchievementItem;
using RuneItem = Pimm.Shared.Tables.RuneItem;
using ShopItem = Pimm.Shared.Tables.ShopItem;
using SkillItem = Pimm.Shared.Tables.SkillItem;

namespace Pimm.Packer;

/// <summary>What must fit together in the tables; where it doesn't, screens or battles go wrong without a word.</summary>
/// <param name="placeOf">Tells file and line of a row, by its table and key.</param>
internal sealed class TableRules(GameTables tables, Func<string, int, string> placeOf)
{
    private const int Home = 7;
    private const int CardAchievement = 4;
    private const int FirstPimm = 2000;
    private const int LastPimm = 999_999;

    public IEnumerable<string> FindFaults() =>
        Names().Concat(HighestLevels()).Concat(Advances()).Concat(Heroes()).Concat(Goods()).Concat(Skills()).Concat(Words()).Concat(Counts())
            .Concat(new SkillRules(tables).FindFaults()).Select(fault => $"content/tables/{fault.Table}.csv:1: {fault.What}").Concat(Copies());

    /// <summary>What stands in two cells, because different screens look it up in different tables.</summary>
    private IEnumerable<string> Copies()
    {
        var buildings = Rows<TankItem>().Select(row => row.mID).Where(id => tables.Find<ElementItem>(id) is not null).ToList();
        var tasks = Rows<DayTaskItem>().Where(row => row.mTaskProgressNeed > 0).Select(row => row.mID);
        return
        [
            .. Differences<ElementIconItem, ElementItem>(buildings, nameof(ElementIconItem.mBlockName), nameof(ElementItem.mBlockName)),
            .. Differences<ElementIconItem, ElementItem>(buildings, nameof(ElementIconItem.mBlockIcon), nameof(ElementItem.mElementIcon)),
            .. Differences<TankItem, ElementItem>(buildings, nameof(TankItem.mNameLocID), nameof(ElementItem.mBlockName)),
            .. Differences<TankItem, ElementItem>(buildings, nameof(TankItem.mDesLocID), nameof(ElementItem.mBlockDes)),
            .. Differences<TankItem, ElementItem>(buildings, nameof(TankItem.mUIArtName), nameof(ElementItem.mElementIcon)),
            .. Differences<DayTaskItem, DayTaskItem>(tasks, nameof(DayTaskItem.mTaskProgressNeed), nameof(DayTaskItem.mGoal)),
            .. ToldDamage(),
        ];
    }

    /// <summary>What a skill does stands in its effects, and once more in the cell from which players read it.</summary>
    private IEnumerable<string> ToldDamage() =>
        from row in Rows<SkillItem>()
        let told = Cells.List(row.mSkillDesLocParameter)
        where told.Length > 0
        from effect in new[] { row.mSkillEffect1, row.mSkillEffect2 }
        where Cells.List(effect) is ["物理伤害" or "魔法伤害" or "伤害" or "治疗", var done, ..] && !told.Contains(done)
        select $"{placeOf("Skill", row.mID)}: {nameof(row.mSkillDesLocParameter)} is \"{row.mSkillDesLocParameter}\", but the skill does \"{effect}\"";

    private IEnumerable<string> Differences<TCopy, TOriginal>(IEnumerable<int> keys, string copy, string original)
        where TCopy : class, new()
        where TOriginal : class, new() =>
        from key in keys
        let row = tables.Find<TCopy>(key)
        where row is not null
        let cell = typeof(TCopy).GetProperty(copy)!.GetValue(row)
        let other = typeof(TOriginal).GetProperty(original)!.GetValue(tables.Find<TOriginal>(key))
        where !Equals(cell, other)
        select $"{placeOf(NameOf<TCopy>(), key)}: {copy} is \"{cell}\", but {original} at {placeOf(NameOf<TOriginal>(), key)} is \"{other}\"";

    private static string NameOf<TRow>() => TableInfo.All.Values.Single(table => table.RowType == typeof(TRow)).Name;

    private IEnumerable<TRow> Rows<TRow>()
        where TRow : class, new() => tables.Rows<TRow>().Values;

    /// <summary>Battles look values up by their name.</summary>
    private IEnumerable<(string Table, string What)> Names() =>
        from rows in Rows<GlobalItem>().GroupBy(row => row.mName)
        where rows.Key.Length == 0 || rows.Count() > 1 || rows.First().mValue != rows.First().mValue1
        select ("Global", $"row {rows.Last().mID} needs a name of its own, and the same value twice");

    private IEnumerable<(string Table, string What)> HighestLevels()
    {
        (enGlobal Key, string Table, IEnumerable<int> Levels)[] ends = [
            (enGlobal.KEY_PLAYERMAXLEVEL, "Exp", Rows<ExpItem>().Select(row => row.mID)),
            (enGlobal.KEY_CARD_MAX_PROPLEVEL, "PropLvUp", Rows<PropLvUpItem>().Select(row => row.mID)),
            (enGlobal.KEY_SKIN_LVMAX, "SkinLvup", Rows<SkinLvupItem>().Select(row => row.mLevel + 1)),
            (enGlobal.KEY_HERO_QULITY, "QualityLvUp", Rows<QualityLvUpItem>().Select(row => row.mID)),
            (enGlobal.KEY_PIMM_QULITY, "Element", Rows<ElementItem>().Where(row => row.mBlockID is >= FirstPimm and <= LastPimm).Select(row => row.mQulity)),
        ];
        return from end in ends
               let last = end.Levels.DefaultIfEmpty().Max()
               where last > 0 && last != Cells.Int(tables.Global(end.Key))
               select (end.Table, $"ends at {last}, but table Global says {tables.Global(end.Key)} in row {(int)end.Key}");
    }

    /// <summary>A hero rises by taking in others of some quality, and nobody has a quality below that with which it is found.</summary>
    private IEnumerable<(string Table, string What)> Advances()
    {
        var heroes = Rows<TankItem>().Where(row => row.mIsHero == 1).ToList();
        return from rule in Rows<QualityLvUpItem>()
               where rule.mIDNum > 0 || rule.mQualityNum > 0
               from hero in heroes
               where hero.mQuilty <= rule.mID && !heroes.Exists(other =>
                   other.mQuilty <= rule.mQualityUse && (rule.mIDNum > 0 ? other == hero : other.mRaceType == hero.mRaceType))
               select ("QualityLvUp", $"hero {hero.mID} can't rise from quality {rule.mID}: there are no heroes of quality {rule.mQualityUse} for it");
    }

    /// <summary>A hero whom one of these tables lacks fights all the same, but dully, or without upgrades.</summary>
    private IEnumerable<(string Table, string What)> Heroes()
    {
        var minds = Rows<MiscAILevelItem>().SelectMany(row => Cells.Ints(row.mTankID)).ToHashSet();
        return from hero in Rows<TankItem>()
               where hero.mIsHero == 1
               from place in new (string Table, bool HasHim)[]
               {
                   ("AILevelUp", tables.Find<AILevelUpItem>(hero.mID) is not null),
                   ("MiscAILevel", minds.Contains(hero.mID)),
                   ("PropertyUpgrade", tables.Find<PropertyUpgradeItem>(hero.mID) is not null),
                   ("SkinEquip", tables.Find<SkinEquipItem>(hero.mTankDefaultSkinID) is not null),
               }
               where !place.HasHim
               select (place.Table, $"says nothing of hero {hero.mID}");
    }

    /// <summary>What is sold stands in another table for each kind of offer. Chests are shown as items.</summary>
    private IEnumerable<(string Table, string What)> Goods() =>
        from offer in Rows<ShopItem>()
        where offer.mItemID > 0 && !((enShopItemType)offer.mItemType switch
        {
            enShopItemType.enShopItemType_Tank or enShopItemType.enShopItemType_SuperTank => tables.Find<TankItem>(offer.mItemID) is not null,
            enShopItemType.enShopItemType_Skin => tables.Find<TankSkinItem>(offer.mItemID) is not null,
            enShopItemType.enShopItemType_Shell => tables.Find<TankShellItem>(offer.mItemID) is not null,
            enShopItemType.enShopItemType_Element or enShopItemType.enShopItemType_EveryDayGift => tables.Find<ElementItem>(offer.mItemID) is not null,
            enShopItemType.enShopItemType_Equip when tables.Find<RuneItem>(offer.mItemID) is not null => true,
            _ => tables.Find<ItemItem>(offer.mItemID) is not null || tables.Find<EquipItem>(offer.mItemID) is not null,
        })
        select ("Shop", $"offer {offer.mID} sells {offer.mItemID}, which doesn't exist");

    private IEnumerable<(string Table, string What)> Skills()
    {
        foreach (var skill in Rows<SkillItem>().Where(skill => skill.mSkillType != 1 && (skill.mSkillDrive.Length == 0 || skill.mSelectTarget.Length == 0)))
        {
            yield return ("Skill", $"skill {skill.mID} can't be used without mSkillDrive and mSelectTarget");
        }

        foreach (var hero in Rows<TankItem>())
        {
            foreach (var cell in new[] { hero.mSuperSkill, hero.mSkill1, hero.mSkill2, hero.mNewPassiveSkill1 })
            {
                var next = 1;
                foreach (var stage in Cells.Groups(cell).Select(Cells.Ints))
                {
                    if (stage is not [_, var from, var to] || from != next || to < from)
                    {
                        yield return ("Tank", $"the levels in \"{cell}\" of hero {hero.mID} have a gap");
                        break;
                    }

                    next = to + 1;
                }
            }
        }
    }

    /// <summary>Effects that name a property or a state which isn't there do nothing.</summary>
    private IEnumerable<(string Table, string What)> Words()
    {
        var properties = Rows<EntityPropertyItem>().Select(row => row.mKey).ToHashSet();
        return from table in new[] { "Skill", "Buff" }
               from object row in tables.Rows(TableInfo.All[table].RowType).Values
               from column in TableInfo.All[table].Columns
               where column.Name.Contains("Effect", StringComparison.Ordinal) && column.PropertyType == typeof(string)
               let parts = Cells.List((string)column.GetValue(row)!)
               where parts.Length > 1
                   && ((parts[0].EndsWith("属性", StringComparison.Ordinal) && !properties.Contains(parts[1]))
                       || (parts[0] is "添加状态" or "删除状态" && tables.Find<BuffItem>(Cells.Int(parts[1])) is null))
               select (table, $"{string.Join('#', parts)} names what doesn't exist");
    }

    private IEnumerable<(string Table, string What)> Counts()
    {
        var homes = Rows<BuildingLvUpItem>().Count(row => row.mBuildingType == Home && row.mTotalCards.Length > 0);
        if (homes != Rows<AchievementItem>().Count(row => row.mAchievementKind == CardAchievement))
        {
            yield return ("Achievement", $"needs a row of kind {CardAchievement} for each of the {homes} levels of the home");
        }

        foreach (var building in Rows<BuildingBuildItem>().Where(row => tables.Find<ShopItem>(row.mShopId)?.mShopCost != row.mBuildNeed))
        {
            yield return ("BuildingBuild", $"building {building.mBuildingId} has another price in row {building.mShopId} of table Shop");
        }

        // Players hear of what opens when they reach the level.
        foreach (var function in Rows<FunctionOpenItem>())
        {
            if (Cells.Ints(function.mOpenCondition) is [3, var level] && tables.Find<ExpItem>(level)?.mOpenFuncID != function.mID)
            {
                yield return ("Exp", $"level {level} doesn't name function {function.mID}, which it opens");
            }
        }

        var land = Rows<IslandItem>().SelectMany(row => row.mClouds.Split(' ')).Select(cloud => Cells.Int(cloud) - IslandRules.FirstCloud).ToHashSet();
        foreach (var level in Rows<ExpItem>().Where(row => row.mOpenAreaNum > 0 != land.Contains(row.mID)))
        {
            yield return ("Exp", $"level {level.mID} has to say in mOpenAreaNum whether it opens land, as table Island does");
        }

        if (tables.Global(enGlobal.KEY_FIGHTTEAM_NEED) is { Length: > 0 } price
            && (price != $"1#1#{tables.Global(enGlobal.KEY_FIGHTTEAM_NEEDGOLD)}"
                || tables.Global(enGlobal.KEY_FIGHTTEAM_NEEDGOLD) != tables.Global(enGlobal.KEY_CREATE_FIGHTTEAM_COST)))
        {
            yield return ("Global", "rows 34, 75 and 351 are one price");
        }
    }
}

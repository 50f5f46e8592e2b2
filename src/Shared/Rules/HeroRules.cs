using Pimm.Shared.Protocol;
using Pimm.Shared.Tables;

namespace Pimm.Shared.Rules;

/// <summary>How heroes grow, for client and server alike.</summary>
public static class HeroRules
{
    /// <summary>Levels of one quality in the table of levels, and the top level where it says nothing else.</summary>
    private const int LevelsOfQuality = 300;

    private const int CardNpc = 9;

    /// <summary>Some heroes are cards with a spell, which calls helpers instead of fighting itself.</summary>
    public static bool IsCard(TankItem hero) => hero.mNPCType == CardNpc;

    /// <summary>
    /// Whom a player means who names a hero for a battle: he may own several with the same number. The one of his line-up, or the best.
    /// </summary>
    /// <returns>The place in the list of his heroes; -1 without one.</returns>
    public static int PlaceOf(int hero, IEnumerable<TankInfoCommander> lineUp, List<TankInfo> heroes) =>
        lineUp.FirstOrDefault(position => position.iTankID == hero) is { iTankUUID: var known }
            ? known >> 16
            : heroes.Index().Where(own => own.Item.iTankID == hero && !own.Item.bisLock)
                .OrderByDescending(own => own.Item.iQuality).ThenByDescending(own => own.Item.iHealthLv).Select(own => own.Index).DefaultIfEmpty(-1).First();

    /// <summary>The level that a hero is shown with.</summary>
    public static int LevelOf(TankInfo hero) => Math.Max(hero.iHealthLv, Math.Max(hero.iCommonAttackLv, hero.iSuperSkillLv));

    /// <summary>The step from a level to the next.</summary>
    public static PropLvUpItem? Level(GameTables tables, int level, int quality)
    {
        return tables.Find<PropLvUpItem>(level + (quality - 1) * LevelsOfQuality);
    }

    /// <summary>The top level of a hero that has reached a quality.</summary>
    public static int TopLevel(GameTables tables, TankItem hero, int quality)
    {
        var top = tables.Rows<PropLvUpItem>().Values.LastOrDefault(row => row.mQuality == hero.mQuilty && row.mNeedQuality == quality);
        return top?.mID ?? LevelsOfQuality;
    }

    /// <summary>The level at which resonating heroes fight: that of the fifth strongest; -1 without heroes.</summary>
    public static int ResonanceLevel(List<TankInfo> heroes)
    {
        return heroes.Count == 0 ? -1 : heroes.Select(hero => hero.iHealthLv).OrderDescending().Take(5).Last();
    }

    /// <summary>The step from a skin's level to the next.</summary>
    public static SkinLvupItem? Skin(GameTables tables, int quality, int level, int tendency)
    {
        return tables.Rows<SkinLvupItem>().Values
            .FirstOrDefault(row => row.mQuality == quality && row.mLevel == level && row.mTendency == tendency);
    }

    public static TalentLvupItem? Talent(GameTables tables, int hero, int talent)
    {
        return tables.Find<TalentLvupItem>(talent | hero << 8);
    }
}

using Pimm.Shared.Protocol;
using Pimm.Shared.Tables;

namespace Pimm.Shared.Rules;

/// <summary>What heroes are worth in battle, as one number that players see and the server judges by.</summary>
public static class FightValue
{
    /// <param name="hero">For what its skills add.</param>
    public static int Of(IReadOnlyDictionary<Pimm_Role_Property, int> properties, TankItem? hero = null, int level = 0)
    {
        // In single precision and in this order, so that the last digit is the same everywhere.
        var value = 0.05f * Property(Pimm_Role_Property.Pimm_Role_Property_Hp);
        value += 0.75f * Property(Pimm_Role_Property.Pimm_Role_Property_Damage);
        value += 0.75f * Property(Pimm_Role_Property.Pimm_Role_Property_MagicDamage);
        value += 0.5f * Property(Pimm_Role_Property.Pimm_Role_Property_Armor);
        value += 0.5f * Property(Pimm_Role_Property.Pimm_Role_Property_MagicArmor);
        value += 0.5f * Property(Pimm_Role_Property.Pimm_Role_Property_IgnoreArmor);
        value += 0.5f * Property(Pimm_Role_Property.Pimm_Role_Property_IgnoreMagicArmor);
        value += 0.5f * Property(Pimm_Role_Property.Pimm_Role_Property_LifeBack);
        value *= 1 + 0.0001f * Property(Pimm_Role_Property.Pimm_Role_Property_Dodge);
        value *= 1 + 0.0001f * Property(Pimm_Role_Property.Pimm_Role_Property_Crit);
        if (hero is null)
        {
            return (int)value;
        }

        var (open, stages) = (0, 0);
        foreach (var skill in new[] { hero.mSuperSkill, hero.mSkill1, hero.mSkill2, hero.mNewPassiveSkill1 })
        {
            CountSkill(skill, level, ref open, ref stages);
        }

        return (int)(value * (1 + (0.2f * open + 0.05f * (stages - open))));

        int Property(Pimm_Role_Property property) => properties.GetValueOrDefault(property);
    }

    /// <summary>Counts a skill that is open at a hero's level, and its stage. The stages are skill#from#to, with '|' between them.</summary>
    public static void CountSkill(string skill, int heroLevel, ref int open, ref int stages)
    {
        var stage = Array.FindIndex(
            Cells.Groups(skill),
            group => Cells.Ints(group) is [_, var from, var to, ..] && from <= heroLevel && heroLevel <= to);
        if (stage >= 0)
        {
            open++;
            stages += stage + 1;
        }
    }

    /// <summary>One hero, by its place among all heroes of its owner. Whoever isn't there is worth nothing.</summary>
    /// <param name="robot">The owner, unless it is a player.</param>
    public static int Of(GameTables tables, AccountAssets owner, int place, PvERobotItem? robot = null)
    {
        if (owner.szTankList.ElementAtOrDefault(place) is not { bisLock: false } hero || tables.Find<TankItem>(hero.iTankID) is not { } row)
        {
            return 0;
        }

        var state = HeroState.Of(tables, owner, place, robot);
        var properties = new HeroProperties();
        properties.Reckon(tables, state);
        return Of(properties.All, row, state.Level);
    }

    /// <summary>A line-up, whose heroes must be among those of its owner.</summary>
    /// <inheritdoc cref="Of(GameTables, AccountAssets, int, PvERobotItem?)"/>
    public static int Of(GameTables tables, AccountAssets owner, IEnumerable<TankInfoCommander> lineUp, PvERobotItem? robot = null) =>
        lineUp.Where(position => position.iTankUUID > 0).Sum(position => Of(tables, owner, EntryId.Place(position.iTankUUID), robot));
}

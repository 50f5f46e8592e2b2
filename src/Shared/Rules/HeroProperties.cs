using Pimm.Shared.Tables;

namespace Pimm.Shared.Rules;

/// <summary>The properties of a hero, for client and server alike.</summary>
public sealed class HeroProperties
{
    /// <summary>What equipment, skin and talents add, before the hero's own values.</summary>
    private readonly Dictionary<Pimm_Role_Property, int> mAdded = [];

    /// <summary>All properties above 0.</summary>
    public Dictionary<Pimm_Role_Property, int> All { get; } = [];

    /// <summary>The number at a place of a list, from 0; 0 when there is none.</summary>
    public static int NumberAt(string text, int place)
    {
        // Without the array of all numbers, of which new assets would make tens of thousands.
        foreach (var part in text.AsSpan().Split('#'))
        {
            if (place-- == 0)
            {
                return Cells.Int(text.AsSpan(part));
            }
        }

        return 0;
    }

    /// <summary>What each level of a skin adds to power, agility and intelligence.</summary>
    public static (int Power, int Agile, int Intelligence) OfSkin(SkinEquipItem? skin)
    {
        var (power, agile, intelligence) = (0, 0, 0);
        string[] cells = skin is null
            ? []
            : [skin.mEquipProperty1, skin.mEquipProperty2, skin.mEquipProperty3, skin.mEquipProperty4, skin.mEquipProperty5];
        foreach (var cell in cells)
        {
            if (!PropertyCells.TryRead(cell, out var property, out var value))
            {
                continue;
            }

            switch (property)
            {
                case Pimm_Role_Property.Pimm_Role_Property_Hp:
                    power += (int)(value * 0.025);
                    break;
                case Pimm_Role_Property.Pimm_Role_Property_Armor:
                    agile += value;
                    break;
                case Pimm_Role_Property.Pimm_Role_Property_MagicArmor:
                    intelligence += value;
                    break;
            }
        }

        return (power, agile, intelligence);
    }

    /// <summary>Reckons all properties anew.</summary>
    public void Reckon(GameTables tables, in HeroState hero)
    {
        mAdded.Clear();
        All.Clear();
        foreach (var (id, level) in hero.Equipment ?? [])
        {
            if (tables.Find<EquipItem>(id) is { } piece)
            {
                PropertyCells.AddEquipment(mAdded, piece, level);
            }
        }

        if (hero.SkinLevel > 0)
        {
            var (power, agile, intelligence) = OfSkin(tables.Find<SkinEquipItem>(hero.Skin));
            Add(Pimm_Role_Property.Pimm_Role_Property_Power, power * hero.SkinLevel);
            Add(Pimm_Role_Property.Pimm_Role_Property_Agile, agile * hero.SkinLevel);
            Add(Pimm_Role_Property.Pimm_Role_Property_Intelligence, intelligence * hero.SkinLevel);
        }

        // The talent reached comes from a server: the table says where it ends.
        for (var talent = 1; talent <= hero.Talent && HeroRules.Talent(tables, hero.Hero, talent) is { } learnt; talent++)
        {
            if (Cells.List(learnt.mEquipProperty1) is [var word, var value, ..])
            {
                Add(PropertyCells.Find(word, Pimm_Role_Property.Pimm_Role_Property_Hp), Cells.Int(value));
            }
        }

        if (hero.Robot is { } robot)
        {
            foreach (var cell in new[]
            {
                robot.mEquipProperty1, robot.mEquipProperty2, robot.mEquipProperty3, robot.mEquipProperty4, robot.mEquipProperty5,
                robot.mEquipProperty6, robot.mEquipProperty7, robot.mEquipProperty8, robot.mEquipProperty9, robot.mEquipProperty10,
            })
            {
                PropertyCells.Add(mAdded, cell);
            }
        }

        Sum(tables, hero);
    }

    /// <summary>Adds to a property until all are reckoned anew. It counts from the next <see cref="Sum"/> on.</summary>
    public void Add(Pimm_Role_Property property, int value) => mAdded[property] = mAdded.GetValueOrDefault(property) + value;

    /// <summary>Puts together what the hero has by itself and what was added.</summary>
    public void Sum(GameTables tables, in HeroState hero)
    {
        var row = tables.Find<TankItem>(hero.Hero);
        var creature = hero.Creature > 0 ? tables.Find<ElementItem>(hero.Creature) : null;
        // In this order: later ones build upon earlier ones.
        for (var property = Pimm_Role_Property.Pimm_Role_Property_Power; property < Pimm_Role_Property.Pimm_Role_Property_Max; property++)
        {
            var added = mAdded.GetValueOrDefault(property);
            Store(property, row is null ? added : added + Own(property, row, creature, hero));
            if (property >= Pimm_Role_Property.Pimm_Role_Property_Hp_Percentage && row is not null)
            {
                var raised = property - Pimm_Role_Property.Pimm_Role_Property_Hp_Percentage + Pimm_Role_Property.Pimm_Role_Property_Hp;
                Store(raised, (int)(Of(raised) * (1 + added * 0.0001f)));
            }
        }
    }

    public int Of(Pimm_Role_Property property) => All.GetValueOrDefault(property);

    /// <summary>What the hero has by itself, with the creature that it carries.</summary>
    private int Own(Pimm_Role_Property property, TankItem row, ElementItem? creature, in HeroState hero)
    {
        var (power, agile, intelligence) = (
            Of(Pimm_Role_Property.Pimm_Role_Property_Power),
            Of(Pimm_Role_Property.Pimm_Role_Property_Agile),
            Of(Pimm_Role_Property.Pimm_Role_Property_Intelligence));
        return property switch
        {
            Pimm_Role_Property.Pimm_Role_Property_Power => Grown(row.mPower + (creature?.mPower ?? 0), row.mPowerUp, 0, hero),
            Pimm_Role_Property.Pimm_Role_Property_Agile => Grown(row.mAgile + (creature?.mAgile ?? 0), row.mAgileUp, 1, hero),
            Pimm_Role_Property.Pimm_Role_Property_Intelligence =>
                Grown(row.mIntelligence + (creature?.mIntelligence ?? 0), row.mIntelligenceUp, 2, hero),
            Pimm_Role_Property.Pimm_Role_Property_Hp when row.mTendency is >= 1 and <= 3 => 40 * power + row.mHp,
            Pimm_Role_Property.Pimm_Role_Property_Damage => (Pimm_Role_Tendency)row.mTendency switch
            {
                Pimm_Role_Tendency.Pimm_Role_Property_Power => power + 2 * agile + row.mAttack,
                Pimm_Role_Tendency.Pimm_Role_Property_Agile => 3 * agile + row.mAttack,
                Pimm_Role_Tendency.Pimm_Role_Property_Intelligence => intelligence + 2 * agile + row.mAttack,
                _ => 0,
            },
            Pimm_Role_Property.Pimm_Role_Property_MagicDamage => 3 * intelligence + row.mMagic,
            Pimm_Role_Property.Pimm_Role_Property_Armor => agile + row.mArmor,
            Pimm_Role_Property.Pimm_Role_Property_MagicArmor => intelligence + row.mMagicArmor,
            _ => 0,
        };

        int Grown(int value, string perLevel, int place, in HeroState hero) =>
            value + NumberAt(perLevel, hero.Quality - 1) * (hero.Level - 1) + NumberAt(row.mAdvancedUp, place) * (hero.Quality - row.mQuilty);
    }

    private void Store(Pimm_Role_Property property, int value)
    {
        if (value > 0)
        {
            All[property] = value;
        }
        else
        {
            All.Remove(property);
        }
    }
}

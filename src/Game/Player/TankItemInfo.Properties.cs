using Pimm.Game.Config;
using Properties = System.Collections.Generic.Dictionary<Pimm.Game.Config.Pimm_Role_Property, int>;

namespace Pimm.Game.Player;

public sealed partial class TankItemInfo
{
    private readonly Properties mPimm_Role_Property = [];

    /// <summary>What equipment, skin and talents add, before the hero's own values.</summary>
    private readonly Properties mPimm_Role_AddProperty = [];

    /// <summary>Reckons all properties anew. To be called whenever something has changed on which they depend.</summary>
    public void CalculateProperties()
    {
        mPimm_Role_AddProperty.Clear();
        mPimm_Role_Property.Clear();
        AddEquipment();
        AddSkin();
        AddTalents();
        AddRobot();

        CalculateSums();
    }

    public void CalculateProperty(Pimm_Role_Property p)
    {
        var added = mPimm_Role_AddProperty.GetValueOrDefault(p);
        Store(p, Row is { } row ? added + Own(p, row) : added);
        if (p >= Pimm_Role_Property.Pimm_Role_Property_Hp_Percentage && Row is not null)
        {
            var raised = p - Pimm_Role_Property.Pimm_Role_Property_Hp_Percentage + Pimm_Role_Property.Pimm_Role_Property_Hp;
            Store(raised, (int)(GetPimm_Role_Property(raised) * (1 + added * 0.0001f)));
        }
    }

    /// <summary>The number for a quality out of a list that begins with quality 1; 0 when there is none.</summary>
    public static int GetUpgrageValueByQuality(string text, int iQuality) => GetAdvancedValue(text, iQuality - 1);

    /// <summary>The number at a place of a list, from 0; 0 when there is none.</summary>
    public static int GetAdvancedValue(string text, int k)
    {
        // Without the array of all numbers, of which new assets would make tens of thousands.
        foreach (var part in text.AsSpan().Split('#'))
        {
            if (k-- == 0)
            {
                return Cells.Int(text.AsSpan(part));
            }
        }

        return 0;
    }

    /// <summary>Adds to a property until all are reckoned anew.</summary>
    public void AddPimmRoleProperty(Pimm_Role_Property p, int value)
    {
        Add(p, value);
        CalculateSums();
    }

    public int GetPimm_Role_Property(Pimm_Role_Property p) => mPimm_Role_Property.GetValueOrDefault(p);

    /// <summary>All properties above 0.</summary>
    public Properties GetRole_Property_List() => mPimm_Role_Property;

    /// <summary>What has changed from one set of properties to another, percentages aside.</summary>
    public static Properties CompareRole_Property_List(Properties old, Properties now) =>
        old.Keys.Union(now.Keys)
            .Where(property => property < Pimm_Role_Property.Pimm_Role_Property_Hp_Percentage)
            .Select(property => (Property: property, Change: now.GetValueOrDefault(property) - old.GetValueOrDefault(property)))
            .Where(difference => difference.Change != 0)
            .ToDictionary(difference => difference.Property, difference => difference.Change);

    /// <summary>Leaves only power, agility and intelligence.</summary>
    public static void Property_ListBaseFiltrate(Properties m)
    {
        foreach (var property in m.Keys.Where(property => property > Pimm_Role_Property.Pimm_Role_Property_Intelligence).ToArray())
        {
            m.Remove(property);
        }
    }

    /// <summary>What each level of a skin adds to power, agility and intelligence.</summary>
    public static void ParsingSkinProperty(int iSkinID, int[] properties)
    {
        if (TankFactory.GetInstance().GetSkinEuqipItemByID(iSkinID) is not { } row)
        {
            return;
        }

        string[] cells = [row.mEquipProperty1, row.mEquipProperty2, row.mEquipProperty3, row.mEquipProperty4, row.mEquipProperty5];
        foreach (var cell in cells)
        {
            var parts = Cells.List(cell);
            var value = parts.Length > 1 ? Cells.Int(parts[1]) : 0;
            switch (parts.FirstOrDefault())
            {
                case "MAXHP增加值":
                    properties[0] += (int)(value * 0.025);
                    break;

                case "物理防御增加值":
                    properties[1] += value;
                    break;

                case "魔法防御增加值":
                    properties[2] += value;
                    break;
            }
        }
    }

    private void CalculateSums()
    {
        // In this order: later ones build upon earlier ones.
        for (var property = Pimm_Role_Property.Pimm_Role_Property_Power; property < Pimm_Role_Property.Pimm_Role_Property_Max; property++)
        {
            CalculateProperty(property);
        }
    }

    /// <summary>What the hero has by itself, with the creature that it carries.</summary>
    private int Own(Pimm_Role_Property p, Rows.TankItem row)
    {
        var (power, agile, intelligence) = (
            GetPimm_Role_Property(Pimm_Role_Property.Pimm_Role_Property_Power),
            GetPimm_Role_Property(Pimm_Role_Property.Pimm_Role_Property_Agile),
            GetPimm_Role_Property(Pimm_Role_Property.Pimm_Role_Property_Intelligence));
        var creature = mPimmList is [var sprite, ..] ? ElementFactory.GetInstance().ElementItem(sprite.iSpriteID) : null;
        return p switch
        {
            Pimm_Role_Property.Pimm_Role_Property_Power => Grown(row.mPower + (creature?.mPower ?? 0), row.mPowerUp, 0),
            Pimm_Role_Property.Pimm_Role_Property_Agile => Grown(row.mAgile + (creature?.mAgile ?? 0), row.mAgileUp, 1),
            Pimm_Role_Property.Pimm_Role_Property_Intelligence =>
                Grown(row.mIntelligence + (creature?.mIntelligence ?? 0), row.mIntelligenceUp, 2),
            Pimm_Role_Property.Pimm_Role_Property_Hp when row.mTendency is >= 1 and <= 3 => 40 * power + row.mHp,
            Pimm_Role_Property.Pimm_Role_Property_Damage => GetPimm_Role_Tendency() switch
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

        int Grown(int value, string perLevel, int place) =>
            value + GetUpgrageValueByQuality(perLevel, iCurQuilty) * (iFightLv - 1)
                + GetAdvancedValue(row.mAdvancedUp, place) * (iCurQuilty - row.mQuilty);
    }

    private void AddEquipment()
    {
        foreach (var equip in mTankEntity?.GetSubSystem<EquipSystem>()?.GetEquipContainer() ?? [])
        {
            foreach (var (property, value) in ItemFactory.GetEquipPropertyDic(equip.mEquipID, equip.mLevel))
            {
                Add(property, value);
            }
        }
    }

    private void AddSkin()
    {
        if (mSkinList.Find(skin => skin.iSkinID == iCurSkin) is { } worn)
        {
            var perLevel = new int[3];
            ParsingSkinProperty(iCurSkin, perLevel);
            Add(Pimm_Role_Property.Pimm_Role_Property_Power, perLevel[0] * worn.iLevel);
            Add(Pimm_Role_Property.Pimm_Role_Property_Agile, perLevel[1] * worn.iLevel);
            Add(Pimm_Role_Property.Pimm_Role_Property_Intelligence, perLevel[2] * worn.iLevel);
        }
    }

    private void AddTalents()
    {
        // The talent reached comes from a server: the table says where it ends.
        for (var talent = 1; talent <= iTalentID && TankFactory.GetInstance().GetTalentLvupItemByHIDAndOID(talent, mTankID) is { } row; talent++)
        {
            if (Cells.List(row.mEquipProperty1) is [var word, var value, ..])
            {
                Add(ItemFactory.GetPropertyEnumByStr(word), Cells.Int(value));
            }
        }
    }

    private void AddRobot()
    {
        if (strPlayerUUID.Length > 0 && PVEFactory.GetInstance().PveRobotItem(strPlayerUUID.ToLowerInvariant()) is { } robot)
        {
            foreach (var cell in new[]
            {
                robot.mEquipProperty1, robot.mEquipProperty2, robot.mEquipProperty3, robot.mEquipProperty4, robot.mEquipProperty5,
                robot.mEquipProperty6, robot.mEquipProperty7, robot.mEquipProperty8, robot.mEquipProperty9, robot.mEquipProperty10,
            })
            {
                ItemFactory.addProperty(mPimm_Role_AddProperty, cell);
            }
        }
    }

    private void Add(Pimm_Role_Property property, int value) =>
        mPimm_Role_AddProperty[property] = mPimm_Role_AddProperty.GetValueOrDefault(property) + value;

    private void Store(Pimm_Role_Property property, int value)
    {
        if (value > 0)
        {
            mPimm_Role_Property[property] = value;
        }
        else
        {
            mPimm_Role_Property.Remove(property);
        }
    }
}

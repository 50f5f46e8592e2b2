using System.Collections.Frozen;
using Pimm.Shared.Tables;

namespace Pimm.Shared.Rules;

/// <summary>Reads the cells that give heroes something, such as "力量#10" in the rows of equipment, talents and robots.</summary>
public static class PropertyCells
{
    private static readonly FrozenDictionary<string, Pimm_Role_Property> Words = new Dictionary<string, Pimm_Role_Property>
    {
        ["物理攻击增加值"] = Pimm_Role_Property.Pimm_Role_Property_Damage,
        ["MAXHP增加值"] = Pimm_Role_Property.Pimm_Role_Property_Hp,
        ["魔法攻击增加值"] = Pimm_Role_Property.Pimm_Role_Property_MagicDamage,
        ["闪避等级增加值"] = Pimm_Role_Property.Pimm_Role_Property_Dodge,
        ["护甲穿透增加值"] = Pimm_Role_Property.Pimm_Role_Property_IgnoreArmor,
        ["生命恢复增加值"] = Pimm_Role_Property.Pimm_Role_Property_LifeBack,
        ["物理防御增加值"] = Pimm_Role_Property.Pimm_Role_Property_Armor,
        ["魔抗穿透增加值"] = Pimm_Role_Property.Pimm_Role_Property_IgnoreMagicArmor,
        ["魔法防御增加值"] = Pimm_Role_Property.Pimm_Role_Property_MagicArmor,
        ["暴击等级增加值"] = Pimm_Role_Property.Pimm_Role_Property_Crit,
        ["MAXHP增加万分比"] = Pimm_Role_Property.Pimm_Role_Property_Hp_Percentage,
        ["物理攻击增加万分比"] = Pimm_Role_Property.Pimm_Role_Property_Damage_Percentage,
        ["魔法攻击增加万分比"] = Pimm_Role_Property.Pimm_Role_Property_Magic_Percentage,
        ["物理防御增加万分比"] = Pimm_Role_Property.Pimm_Role_Property_Armor_Percentage,
        ["魔法防御增加万分比"] = Pimm_Role_Property.Pimm_Role_Property_MagicArmor_Percentage,
        ["力量"] = Pimm_Role_Property.Pimm_Role_Property_Power,
        ["智力"] = Pimm_Role_Property.Pimm_Role_Property_Intelligence,
        ["敏捷"] = Pimm_Role_Property.Pimm_Role_Property_Agile,
    }.ToFrozenDictionary();

    public static Pimm_Role_Property Find(string word, Pimm_Role_Property fallback) => Words.GetValueOrDefault(word, fallback);

    public static bool TryRead(string cell, out Pimm_Role_Property property, out int value)
    {
        var parts = Cells.List(cell);
        value = parts.Length > 1 ? Cells.Int(parts[1]) : 0;
        return Words.TryGetValue(parts is [var word, _, ..] ? word : "", out property);
    }

    /// <summary>Adds what a cell gives, if it names something.</summary>
    public static void Add(Dictionary<Pimm_Role_Property, int> properties, string cell)
    {
        if (TryRead(cell, out var property, out var value))
        {
            properties[property] = properties.GetValueOrDefault(property) + value;
        }
    }

    /// <summary>Adds a cell of equipment, which grows by a tenth a level.</summary>
    /// <param name="level">From 0.</param>
    public static void AddEquipment(Dictionary<Pimm_Role_Property, int> properties, string cell, int level)
    {
        // In single precision, as clients have always shown it: 90 at level 3 give 116, not 117.
        if (TryRead(cell, out var property, out var value))
        {
            properties[property] = properties.GetValueOrDefault(property) + (int)((level * 0.1f + 1) * value);
        }
    }

    /// <summary>Adds what a piece of equipment gives its hero.</summary>
    /// <param name="level">From 0.</param>
    public static void AddEquipment(Dictionary<Pimm_Role_Property, int> properties, EquipItem piece, int level)
    {
        AddEquipment(properties, piece.mEquipProperty1, level);
        AddEquipment(properties, piece.mEquipProperty2, level);
        AddEquipment(properties, piece.mEquipProperty3, level);
        AddEquipment(properties, piece.mEquipProperty4, level);
    }
}

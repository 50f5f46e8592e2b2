namespace Pimm.Shared.Rules;

/// <summary>What heroes and creatures can have. The percentages count in ten-thousandths.</summary>
public enum Pimm_Role_Property
{
    Pimm_Role_Property_Power = 0,
    Pimm_Role_Property_Agile = 1,
    Pimm_Role_Property_Intelligence = 2,
    Pimm_Role_Property_Hp = 3,
    Pimm_Role_Property_Damage = 4,
    Pimm_Role_Property_MagicDamage = 5,
    Pimm_Role_Property_Armor = 6,
    Pimm_Role_Property_MagicArmor = 7,
    Pimm_Role_Property_IgnoreArmor = 8,
    Pimm_Role_Property_IgnoreMagicArmor = 9,
    Pimm_Role_Property_Dodge = 10,
    Pimm_Role_Property_Crit = 11,
    Pimm_Role_Property_LifeBack = 12,
    Pimm_Role_Property_Hp_Percentage = 13,
    Pimm_Role_Property_Damage_Percentage = 14,
    Pimm_Role_Property_Magic_Percentage = 15,
    Pimm_Role_Property_Armor_Percentage = 16,
    Pimm_Role_Property_MagicArmor_Percentage = 17,
    Pimm_Role_Property_Max = 18,
}

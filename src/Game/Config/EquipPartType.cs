namespace Pimm.Game.Config;

/// <summary>The places of a hero's equipment.</summary>
public enum EquipPartType
{
    EquipPartType_Weapon = 0,
    EquipPartType_Helmet = 1,
    EquipPartType_Clothes = 2,
    EquipPartType_Shoes = 3,
    EquipPartType_Decoration = 4,
    EquipPartType_Treasure = 5,
}

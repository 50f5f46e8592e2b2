namespace Pimm.Game.Screens.Heroes;

/// <summary>The pages of the hero screen.</summary>
public enum enTypeDraskRoleDetailTap
{
    enTypeDraskRoleDetailTap_Equip,
    enTypeDraskRoleDetailTap_Skill,
    enTypeDraskRoleDetailTap_Talent,
    enTypeDraskRoleDetailTap_Skin,
}

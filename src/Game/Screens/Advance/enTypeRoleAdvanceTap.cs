namespace Pimm.Game.Screens.Advance;

/// <summary>The pages of the screen where heroes and creatures rise.</summary>
public enum enTypeRoleAdvanceTap
{
    enTypeDraskRoleDetailTap_Hero,
    enTypeDraskRoleDetailTap_Spirit,
    enTypeDraskRoleDetailTap_Reset,
}

namespace Pimm.Shared.Rules;

/// <summary>What a hero relies on; for equipment, whom it fits.</summary>
public enum Pimm_Role_Tendency
{
    Pimm_Role_Property_Power = 1,
    Pimm_Role_Property_Agile = 2,
    Pimm_Role_Property_Intelligence = 3,
    Pimm_Role_Property_All = 4,
}

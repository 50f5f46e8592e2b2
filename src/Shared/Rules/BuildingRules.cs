namespace Pimm.Shared.Rules;

/// <summary>What client and server agree on about buildings.</summary>
public static class BuildingRules
{
    /// <summary>Levels of a building follow each other, and the first two digits are the building.</summary>
    public static bool IsSameOrBetter(int element, int building) => element >= building && element / 100 == building / 100;
}

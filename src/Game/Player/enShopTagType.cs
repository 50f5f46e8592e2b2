namespace Pimm.Game.Player;

/// <summary>The label on goods.</summary>
public enum enShopTagType
{
    enShopTagType_Default = 0,
    enShopTagType_New = 1,
    enShopTagType_TimeLimit = 2,
    enShopTagType_Reduction = 3,
}

namespace Pimm.Game.Screens.Shared;

/// <summary>What flies to its counter.</summary>
public enum enTypeCommonGoldAnimation
{
    enTypeCommonGoldAnimation_Gold,
    enTypeCommonGoldAnimation_Diamond,
    enTypeCommonGoldAnimation_Chip,
    enTypeCommonGoldAnimation_Winpoint,
    enTypeCommonGoldAnimation_FristWinpoint,
    enTypeCommonGoldAnimation_Stone,
    enTypeCommonGoldAnimation_Wood,
    enTypeCommonGoldAnimation_Activity,
    enTypeCommonGoldAnimation_Item,
}

namespace Pimm.Game.Player;

/// <summary>What another player is doing.</summary>
public enum enTypePlayerState
{
    enTypePlayerState_Null = 0,
    enTypePlayerState_OnLine = 1,
    enTypePlayerState_InFight = 2,
    enTypePlayerState_OffLine = 3,
}

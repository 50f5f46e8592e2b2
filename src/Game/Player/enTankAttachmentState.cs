namespace Pimm.Game.Player;

/// <summary>Whether the player has a skin or shells.</summary>
public enum enTankAttachmentState
{
    enTankAttachmentState_Get,
    enTankAttachmentState_Wear,

    /// <summary>There is no such thing, or no hero for it.</summary>
    enTankAttachmentState_NoTank,

    /// <summary>It is still to be had.</summary>
    enTankAttachmentState_NoGet,
}

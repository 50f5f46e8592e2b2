namespace Pimm.Game.Screens.Creatures;

/// <summary>What can be done with the equipment that is shown.</summary>
public enum EquipOperation
{
    /// <summary>What the player can do with what is his.</summary>
    EquipOperation_None,

    EquipOperation_Buy,
}

namespace Pimm.Game.Hud;

/// <summary>What lies in a slot of the hand.</summary>
public enum Type_CommanderItem
{
    Type_Tank = 0,
    Type_Skill = 1,

    /// <summary>A card that only waits, or none.</summary>
    Type_Null = 2,
}

public enum eMapEditDragState
{
    eMEDS_Start = 0,
    eMEDS_Drag = 1,
    eMEDS_End = 2,
}

public enum eCommanderOperationMode
{
    eCommanderOperationMode_None = 0,
    eCommanderOperationMode_Drag = 1,
    eCommanderOperationMode_Click = 2,
}

/// <summary>A card is being dragged over the field.</summary>
/// <param name="itemId">The tank that it brings.</param>
/// <param name="position">Where the finger is, in pixels from the lower left.</param>
public readonly record struct EventArgs_CommanderDrag(
    int itemId,
    eMapEditDragState state,
    Type_CommanderItem type,
    eCommanderOperationMode operaionMode,
    int iIndex,
    Vector3 position);

/// <summary>A card has cast its skill.</summary>
/// <param name="energy">What is left.</param>
public readonly record struct EventArgs_CommanderUseSkill(int skillId, int energy, bool isScusess);

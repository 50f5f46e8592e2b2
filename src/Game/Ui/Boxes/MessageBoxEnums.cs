namespace Pimm.Game.Ui;

/// <summary>The buttons of a message box.</summary>
public enum enMessageBoxType
{
    enType_YES_NO,
    enType_OK_CANCEL,
    enType_OK,
    enType_CANCEL,

    /// <summary>No, or yes for a price.</summary>
    enType_COST_CANCEL,
}

/// <summary>The content of a message box.</summary>
public enum enMessageBoxShowType
{
    enType_Common,

    /// <summary>The card of another player.</summary>
    enType_Player,

    /// <summary>A text, and what it costs.</summary>
    enType_Cost,

    enType_MapEdit,
    enType_Arena,
}

/// <summary>What the player has too little of.</summary>
public enum enMessageGetMoreType
{
    enType_Null,
    enType_Piece,
    enType_SkillPiece,
    enType_Chest,
    enType_Gold,
    enType_Diamond,
}

public enum enClickType
{
    enType_NO,
    enType_YES,
}

/// <summary>Told what the player has chosen. The box stays open: the callback closes it.</summary>
public delegate void OnEventCallBack(enClickType enType);

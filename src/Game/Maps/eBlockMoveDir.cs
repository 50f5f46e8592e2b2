namespace Pimm.Game.Maps;

/// <summary>Ways across a map, as its rows and columns are counted: up is the row before.</summary>
public enum eBlockMoveDir
{
    eBMD_Left = 0,
    eBMD_Right = 1,
    eBMD_Up = 2,
    eBMD_Down = 3,
    eBMD_LeftUp = 4,
    eBMD_LeftDown = 5,
    eBMD_RightUp = 6,
    eBMD_RightDown = 7,
    eBMD_Num = 8,
}

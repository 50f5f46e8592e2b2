namespace Pimm.Game.Ui;

/// <summary>The colours of coloured texts: <see cref="GameTool.GetColorStr"/>.</summary>
public enum enGameColor
{
    enGameColor_Default = 0,
    enGameColor_1 = 1,
    enGameColor_2 = 2,
    enGameColor_3 = 3,
    enGameColor_4 = 4,
    enGameColor_5 = 5,
    enGameColor_6 = 6,
    enGameColor_7 = 7,
    enGameColor_8 = 8,
    enGameColor_9 = 9,
    enGameColor_10 = 10,
    enGameColor_11 = 11,
    enGameColor_12 = 12,
    enGameColor_13 = 13,
    enGameColor_14 = 14,
    enGameColor_15 = 15,
    enGameColor_16 = 16,
    enGameColor_17 = 17,
}

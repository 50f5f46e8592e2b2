namespace Pimm.Game.Ui;

/// <summary>The colours of texts: <see cref="TextColors"/>.</summary>
public enum enColorIndex
{
    enColor_Default = 0,
    enColor_1 = 1,
    enColor_2 = 2,
    enColor_3 = 3,
    enColor_4 = 4,
    enColor_5 = 5,
    enColor_6 = 6,
    enColor_7 = 7,
    enColor_8 = 8,
    enColor_9 = 9,
    enColor_10 = 10,
    enColor_Func = 11,
}

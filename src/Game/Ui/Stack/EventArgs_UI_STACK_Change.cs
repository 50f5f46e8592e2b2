namespace Pimm.Game.Ui;

/// <summary>A screen came or went. What is to be seen of the others changes only after this.</summary>
/// <param name="mOldTopFunc">Null when there was none, and when several screens went at once.</param>
/// <param name="NowTopFunc">Null when no screen is left.</param>
public readonly record struct EventArgs_UI_STACK_Change(Func? mOldTopFunc, Func? NowTopFunc, bool bIsPush);

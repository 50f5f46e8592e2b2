namespace Pimm.Game.Ui;

/// <summary>Says what an opener opens.</summary>
/// <param name="template">The window's template.</param>
/// <param name="func">The screen, if it goes on the stack.</param>
/// <param name="hidesBottom">The screen fills the window: what lies below it isn't shown.</param>
/// <param name="isPopUp">The screen lies above all others.</param>
/// <param name="goesWithScreens">A window that isn't on the stack closes when the player is led away from the screens below it.</param>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ScreenAttribute(
    string template, enFuncName func = enFuncName.enFuncName_Defalut, bool hidesBottom = false, bool isPopUp = false, bool goesWithScreens = false) : Attribute
{
    public string Template { get; } = template;

    public enFuncName Func { get; } = func;

    public bool HidesBottom { get; } = hidesBottom;

    public bool IsPopUp { get; } = isPopUp;

    public bool GoesWithScreens { get; } = goesWithScreens;
}

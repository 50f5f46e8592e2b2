using Pimm.Engine.Ui;
using Pimm.Game.Languages;

namespace Pimm.Game.Screens.Shared;

/// <summary>A panel that explains something in three lines.</summary>
public sealed class UIInfoScript : Component
{
    public Label? Label1;
    public Label? Label2;
    public Label? Label3;

    /// <param name="a">The number of the first text, like those that follow.</param>
    public void Open(int a, int b, int c)
    {
        Show(Label1, a);
        Show(Label2, b);
        Show(Label3, c);
        Object.Active = true;
    }

    public void Hide() => Object.Active = false;

    private static void Show(Label? label, int text) => label.IfExists()?.Text = LocManager.GetInstance().GetText(text) ?? "";
}

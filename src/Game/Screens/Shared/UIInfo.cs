using Pimm.Game.Languages;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shared;

/// <summary>On a button: explains something in three lines.</summary>
public sealed class UIInfo : Component
{
    /// <summary>The text above the lines.</summary>
    public int TitleID;

    public int InfoText1ID;
    public int InfoText2ID;
    public int InfoText3ID;

    public void ShowInfoObj()
    {
        var texts = LocManager.GetInstance();
        HelpInforSgl.GetInstance().Open(
            texts.GetText(TitleID) ?? "",
            string.Join("\n\n", texts.GetText(InfoText1ID), texts.GetText(InfoText2ID), texts.GetText(InfoText3ID)));
    }
}

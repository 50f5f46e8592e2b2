using Pimm.Game.Languages;
using Pimm.Game.Player;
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

    /// <summary>The battles that it explains; null for anything else.</summary>
    public enGuideOpen? Battles;

    /// <summary>Calls for the player until he has read of these battles.</summary>
    public SceneObject? mDot;

    private bool IsDue => Battles is { } battles && !GameManager.GetInstance().GetGuideOpen(battles);

    public void ShowInfoObj()
    {
        if (Battles is { } battles)
        {
            GameManager.GetInstance().SetGuideOpen(battles);
            mDot.IfExists()?.Active = false;
        }

        var texts = LocManager.GetInstance();
        HelpInforSgl.GetInstance().Open(
            texts.GetText(TitleID) ?? "",
            string.Join("\n\n", texts.GetText(InfoText1ID), texts.GetText(InfoText2ID), texts.GetText(InfoText3ID)));
    }

    protected override void SwitchedOn() => mDot.IfExists()?.Active = IsDue;
}

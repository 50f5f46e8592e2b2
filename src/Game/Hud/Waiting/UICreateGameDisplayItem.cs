using Pimm.Engine.Ui;
using Pimm.Game.Languages;

namespace Pimm.Game.Hud;

/// <summary>Asks the player to wait until the game is there.</summary>
public sealed class UICreateGameDisplayItem : Component
{
    public Label? mLabel;

    protected override void FirstFrame() => mLabel.IfExists()?.Text = LocManager.GetInstance().GetText(enLanguage.KEY_INVITE_WAIT_CREATE);
}

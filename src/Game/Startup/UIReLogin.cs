using Pimm.Engine.Ui;
using Pimm.Game.Languages;

namespace Pimm.Game.Startup;

/// <summary>Says in a battle that the connection is gone, and gets it back when the player wants.</summary>
public sealed class UIReLogin : Component
{
    public Label? mContent;

    public void OnReLoginEvent() => LoginManager.GetInstance().ReConnect();

    protected override void FirstFrame() => mContent.IfExists()?.Text = LocManager.GetInstance().GetText(enLanguage.KEY_DISCONECT_TIPS);
}

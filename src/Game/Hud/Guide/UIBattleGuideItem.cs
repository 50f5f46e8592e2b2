using Pimm.Engine.Ui;

namespace Pimm.Game.Hud;

/// <summary>One step of the lesson: what to do, and a hand that shows where.</summary>
public sealed class UIBattleGuideItem : Component
{
    public Label? mLabel;

    /// <summary>The hand.</summary>
    public SceneObject? mPoint;

    /// <param name="msg">Null leaves the words of the template.</param>
    public void SetDisplay(string? msg)
    {
        if (msg is not null)
        {
            mLabel.IfExists()?.Text = msg;
        }
    }

    public void SetPoint(bool bShow) => mPoint.IfExists()?.Active = bShow;
}

using Pimm.Engine.Ui;

namespace Pimm.Game.Core;

public sealed partial class GameTool
{
    /// <summary>The title of the chosen one among tabs.</summary>
    public void SetClickLabel(Label label) => SetLabel(label, Color.White, Color.FromBytes(32, 32, 32));

    /// <summary>The titles of the other tabs.</summary>
    public void SetNormalLabel(Label label) => SetLabel(label, Color.FromBytes(214, 214, 214), Color.FromBytes(21, 21, 21));

    private static void SetLabel(Label label, Color color, Color outline) =>
        (label.Color, label.Effect, label.EffectColor) = (color, TextEffect.Outline8, outline);
}

namespace Pimm.Game.Ui;

/// <summary>Layers of the screen stack. Smaller ones lie nearer the top.</summary>
public enum UIPriority
{
    Top = 18,
    High = 19,
    Default = 20,
    Low = 21,
    Bottom = 22,
}

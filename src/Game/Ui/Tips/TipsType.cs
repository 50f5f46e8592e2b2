namespace Pimm.Game.Ui;

public enum TipsType
{
    Good,
    Normal,
    Warn,
}

namespace Pimm.Game.Languages;

/// <summary>The languages, as rows of the table Localization.</summary>
public enum enLocalization
{
    KEY_CN = 1,
    KEY_EN = 2,
    KEY_PT = 7,
    KEY_SP = 8,
}

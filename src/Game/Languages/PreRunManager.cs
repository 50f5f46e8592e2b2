namespace Pimm.Game.Languages;

/// <summary>The texts of the screens that show before the bundles are open.</summary>
public sealed class PreRunManager : LanguageTexts<PreRunManager>
{
    public void Init() => Load();

    public Rows.LocalizationItem? GetLocalizationItem(enLocalization id) => mLocDic[(int)id];
}

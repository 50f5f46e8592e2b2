using Pimm.Core;
using Pimm.Core.Events;

namespace Pimm.Game.Languages;

public readonly record struct EventArgs_LanguageConfigChangeInfo(int iSrc, int iDst);

/// <summary>The texts of the game, once its bundles are open.</summary>
public sealed class LocManager : LanguageTexts<LocManager>
{
    public void Initlize() => Load();

    public void SetLanguage(enLocalization enType) => Preferences.Set(LocalConstKey.LanguageType, (int)enType);

    /// <summary>Shows everything in the new language.</summary>
    public void LanguageConfigChange(int iSrc, int iDst)
    {
        ShowTexts();
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_LANGUAGE_CONFIG_CHANGE, new EventArgs_LanguageConfigChangeInfo(iSrc, iDst));
    }

    public List<Rows.LocalizationItem> GetAllLanguageList() => [.. mLocDic];

    /// <summary>The current language as servers know it.</summary>
    public string GetCurLangStr() => (mLocDic[(int)GetLanguage()] ?? mLocDic[(int)enLocalization.KEY_EN])?.mLanguage ?? "KEY_EN";
}

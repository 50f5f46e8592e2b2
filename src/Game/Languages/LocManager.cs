using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Languages;

/// <summary>The texts of the game, once its bundles are open, and their colours.</summary>
public sealed class LocManager : LanguageTexts<LocManager>
{
    public static Color GetColor(enColorIndex colorIndex) => IsColor(colorIndex) ? GameTool.ColorOf((int)colorIndex) : Color.White;

    /// <summary>The tag that begins a text of this colour, or null.</summary>
    public static string? GetColorStr(enColorIndex colorIndex) => IsColor(colorIndex) ? GameTool.TagOf((int)colorIndex) : null;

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

    private static bool IsColor(enColorIndex colorIndex) => colorIndex is >= enColorIndex.enColor_1 and <= enColorIndex.enColor_10;
}

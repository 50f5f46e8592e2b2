using System.Globalization;
using Pimm.Game.Config;

namespace Pimm.Game.Core;

/// <summary>Texts in the player's language.</summary>
public sealed class LocManager : ZqSingleton<LocManager>
{
    private const int English = 2;

    private readonly Table<Rows.LocalizationItem> mLocDic = new();
    private readonly Dictionary<int, IReadOnlyDictionary<int, Rows.LanguageItem>> mLanguageDic = [];

    public void Initlize()
    {
        mLocDic.Load();
        mLanguageDic.Clear();
        foreach (var language in mLocDic)
        {
            if (GameRes.GetData<Rows.LanguageItem>(language.mLanguage) is { Count: > 0 } texts)
            {
                mLanguageDic[language.mID] = texts;
            }
        }
    }

    /// <summary>The text, or null when there is none.</summary>
    public string? GetText(int i, bool isUseLocalLanguage = true)
    {
        var language = isUseLocalLanguage ? Preferences.GetInt("LanguageType") : English;
        var texts = mLanguageDic.GetValueOrDefault(language) ?? mLanguageDic.GetValueOrDefault(English);
        return texts?.GetValueOrDefault(i)?.mValue;
    }

    /// <summary>A text with values in its places {0}, {1} and so on.</summary>
    public string Format(int i, params ReadOnlySpan<object?> values) =>
        string.Format(CultureInfo.InvariantCulture, GetText(i) ?? "", values);
}

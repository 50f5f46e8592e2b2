using System.Globalization;
using Pimm.Core;
using Pimm.Engine.Text;
using Pimm.Game.Config;

namespace Pimm.Game.Languages;

/// <summary>The texts of <c>content/texts</c> by number, in the language that the player chose or the system speaks.</summary>
public abstract class LanguageTexts<T> : ZqSingleton<T>
    where T : LanguageTexts<T>, new()
{
    private protected readonly Table<Rows.LocalizationItem> mLocDic = new();
    private readonly Dictionary<int, IReadOnlyDictionary<int, Rows.LanguageItem>> mLanguageDic = [];

    /// <summary>What a language of the system, such as "pt-BR", is for the game.</summary>
    public static enLocalization GetLanguageAB(string language) => language.Split('-') switch
    {
        ["zh", "TW" or "HK" or "MO" or "Hant", ..] => enLocalization.KEY_EN,
        ["zh", ..] => enLocalization.KEY_CN,
        ["pt", ..] => enLocalization.KEY_PT,
        ["es", ..] => enLocalization.KEY_SP,
        _ => enLocalization.KEY_EN,
    };

    public enLocalization GetLanguage() =>
        Preferences.GetInt(LocalConstKey.LanguageType) is > 0 and var chosen ? (enLocalization)chosen : GetLanguageAB(Device.Language);

    /// <summary>The text, in English as long as nobody has translated it, or null when there is none.</summary>
    /// <param name="isUseLocalLanguage">False asks for the English text.</param>
    public string? GetText(int i, bool isUseLocalLanguage = true) =>
        (isUseLocalLanguage ? TextIn(GetLanguage(), i) : null) ?? TextIn(enLocalization.KEY_EN, i);

    /// <inheritdoc cref="GetText(int, bool)"/>
    public string? GetText(enLanguage type, bool isUseLocalLanguage = true) => GetText((int)type, isUseLocalLanguage);

    /// <summary>
    /// A text with values in its places {0}, {1} and so on. Never fails: a missing text shows its number, and one that
    /// asks for other values shows as it is written.
    /// </summary>
    public string Format(int i, params ReadOnlySpan<object?> values) =>
        GetText(i) is { } text ? Fill(text, values) : i.ToString(CultureInfo.InvariantCulture);

    /// <inheritdoc cref="Format(int, ReadOnlySpan{object?})"/>
    public string Format(enLanguage type, params ReadOnlySpan<object?> values) => Format((int)type, values);

    /// <summary>Fills the places of a text that comes from elsewhere, such as a server or a table.</summary>
    public static string Fill(string text, params ReadOnlySpan<object?> values)
    {
        try
        {
            return string.Format(CultureInfo.InvariantCulture, text, values);
        }
        catch (FormatException)
        {
            return text;
        }
    }

    private protected void Load()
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

        ShowTexts();
    }

    /// <summary>Gives the labels of templates their texts, again whenever the language has changed.</summary>
    private protected void ShowTexts() => Texts.Source = id => GetText(id);

    private string? TextIn(enLocalization language, int i) => mLanguageDic.GetValueOrDefault((int)language)?.GetValueOrDefault(i)?.mValue;
}

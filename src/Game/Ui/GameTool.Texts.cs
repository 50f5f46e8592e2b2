using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Shared.Tables;

namespace Pimm.Game.Ui;

public sealed partial class GameTool
{
    private const int Hour = 3600;
    private const int Level = 95700;

    [OutlivesGame]
    private static readonly NumberFormatInfo Dots = new() { NumberGroupSeparator = ".", NumberDecimalSeparator = "," };

    public static string CalcStringMd5(string strText) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(strText)));

    /// <summary>A number as players read it: 12,400, or 12.400 in Portuguese and Spanish.</summary>
    public static string Grouped(long number) => number.ToString("N0", Marks);

    /// <summary>A value that somebody else has written: a number as players read it, and words, or what has a sign, as they are.</summary>
    public static string Grouped(string value) =>
        long.TryParse(value, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? Grouped(number) : value;

    /// <summary>How much there is of what is needed, such as 1,200/40; in red when that is too little.</summary>
    public static string OfNeeded(int owned, int needed) =>
        $"{(owned < needed ? $"[FF6A5A]{Grouped(owned)}[-]" : Grouped(owned))}/{Grouped(needed)}";

    /// <summary>A number with up to two places: 2.5, or 2,5 in Portuguese and Spanish.</summary>
    public static string WithPlaces(double number) => number.ToString("0.##", Marks);

    private static NumberFormatInfo Marks =>
        LocManager.GetInstance().GetLanguage() is enLocalization.KEY_PT or enLocalization.KEY_SP ? Dots : NumberFormatInfo.InvariantInfo;

    /// <summary>"Lv.7". Nobody has a level below 1.</summary>
    public static string ShortLevel(int level) => LocManager.GetInstance().Format(Level, Math.Max(level, 1));

    /// <summary>How wide a text is, where Chinese characters count twice.</summary>
    public int CalculateString(string strContent) => TextWidth.Of(strContent);

    /// <summary>As much of the beginning of a text as has room in this width.</summary>
    public string SubInputString(string strContent, int MaxplacesNum)
    {
        var end = 0;
        foreach (var rune in strContent.EnumerateRunes())
        {
            // A character outside the first plane has two units, which stay together.
            MaxplacesNum -= rune.IsBmp ? TextWidth.Of((char)rune.Value) : rune.Utf16SequenceLength;
            if (MaxplacesNum < 0)
            {
                break;
            }

            end += rune.Utf16SequenceLength;
        }

        return strContent[..end];
    }

    /// <summary>The beginning of a name that is too long for its place.</summary>
    public static string Shorten(string name, int longest, int kept) =>
        new StringInfo(name) is var letters && letters.LengthInTextElements > longest ? letters.SubstringByTextElements(0, kept) : name;

    /// <summary>For children, and for whoever learns the language: ten letters a second. A Chinese sign takes as long as three, which are its bytes.</summary>
    public static float SecondsToRead(string text) => Encoding.UTF8.GetByteCount(text) / 10f;

    public int GetHourBySecond(int iSecond) => iSecond / Hour;

    /// <summary>Days and hours, at least one hour.</summary>
    public string GetDscTimeByHour(int iHour)
    {
        var days = Math.Max(iHour, 0) / 24;
        var hours = days == 0 ? Math.Max(iHour, 1) : iHour % 24;
        return (days > 0 ? Part(days, enLanguage.KEY_GAMEMODEL_DSC_DAY) : "") + (hours > 0 ? Part(hours, enLanguage.KEY_GAMEMODEL_DSC_HOUR) : "");
    }

    /// <summary>Days and hours, on the last day hours and minutes.</summary>
    public string GetDscTimeLeft(int iSecond) => (iSecond >= 24 * Hour ? GetDscTimeByHour(iSecond / Hour) : GetDscTimeBySecond(iSecond)).Trim();

    /// <summary>Hours and minutes, at least one minute, with a blank before the minutes; empty when no time is left.</summary>
    public string GetDscTimeBySecond(int iSecond)
    {
        if (iSecond < 1)
        {
            return "";
        }

        var (hours, minutes) = (iSecond / Hour, iSecond % Hour / 60);
        var text = (hours > 0 ? Part(hours, enLanguage.KEY_GAMEMODEL_DSC_HOUR) : "")
            + (minutes > 0 ? " " + Part(minutes, enLanguage.KEY_GAMEMODEL_DSC_MINTUTE) : "");
        return text.Length > 0 ? text : Part(1, enLanguage.KEY_GAMEMODEL_DSC_MINTUTE);
    }

    /// <summary>A clock, such as 1:02:05; empty when no time is left.</summary>
    public string GetFreeChestDscTimeBySecond(int iSecond) => iSecond < 1
        ? ""
        : string.Create(CultureInfo.InvariantCulture, $"{iSecond / Hour}:{iSecond / 60 % 60:00}:{iSecond % 60:00}");

    /// <summary>Diamonds for skipping a wait: each hour that has begun costs the same.</summary>
    public int GetResetTimeNeedDiamond(int leftTime)
    {
        var hours = Prices.Diamonds(Math.Max(leftTime, 0), Hour);
        var price = PlayerFactory.GetInstance().GetGlobalInt(enGlobal.KEY_COST_CRYSTALL);
        return price > 0 ? price * hours : hours == 0 ? 0 : Prices.Unpayable;
    }

    /// <summary>The look of a chosen tab's text.</summary>
    public void SetClickLabel(Label label) => SetLook(label, letters: 255, outline: 32);

    /// <summary>The look of the other tabs' texts.</summary>
    public void SetNormalLabel(Label label) => SetLook(label, letters: 214, outline: 21);

    private static void SetLook(Label label, byte letters, byte outline)
    {
        label.Color = Color.FromBytes(letters, letters, letters);
        label.Effect = TextEffect.Outline8;
        label.EffectColor = Color.FromBytes(outline, outline, outline);
    }

    private static string Part(int count, enLanguage unit) => count.ToString(CultureInfo.InvariantCulture) + LocManager.GetInstance().GetText(unit);
}

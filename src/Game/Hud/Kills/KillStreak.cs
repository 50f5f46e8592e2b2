using Pimm.Game.Audio;
using Pimm.Game.Config;
using Pimm.Game.Languages;

namespace Pimm.Game.Hud;

/// <summary>Words, voices and colours for those who beat several in a row.</summary>
internal static class KillStreak
{
    private static readonly enLanguage[] Words =
    [
        enLanguage.KEY_MULTIKILL_1, enLanguage.KEY_MULTIKILL_1, enLanguage.KEY_MULTIKILL_2, enLanguage.KEY_MULTIKILL_3, enLanguage.KEY_MULTIKILL_4,
        enLanguage.KEY_MULTIKILL_5, enLanguage.KEY_MULTIKILL_6, enLanguage.KEY_MULTIKILL_7, enLanguage.KEY_MULTIKILL_8,
    ];

    public static string GetKillContent(int iKillCount) =>
        iKillCount < 0 ? "" : LocManager.GetInstance().GetText(Words[Math.Min(iKillCount, Words.Length - 1)]) ?? "";

    public static void PlayKillSound(int iKillCount)
    {
        enSound? voice = iKillCount switch
        {
            3 => enSound.KEY_WAR_F_TRIPLEKILL,
            4 => enSound.KEY_WAR_F_QUODRAKILL,
            5 => enSound.KEY_WAR_F_PENTAKILL,
            6 => enSound.KEY_WAR_F_DOMINATING,
            7 => enSound.KEY_WAR_F_GODLIKE,
            8 => enSound.KEY_WAR_F_LENGENDARY,
            _ => null,
        };
        if (voice is { } sound)
        {
            ZqAudioSgl.GetInstance().PlayUISoundEffect(sound);
        }
    }

    /// <summary>Behind notices that everybody gets.</summary>
    public static Color GetRadioKillBgColor(int iKillCount) => ColorOf(iKillCount switch
    {
        >= 0 and <= 3 => enGlobal.KEY_GLOBAL_MULTIRADIOKILLCOLOR_1,
        4 or 5 => enGlobal.KEY_GLOBAL_MULTIRADIOKILLCOLOR_2,
        6 or 7 => enGlobal.KEY_GLOBAL_MULTIRADIOKILLCOLOR_3,
        _ => enGlobal.KEY_GLOBAL_MULTIRADIOKILLCOLOR_4,
    });

    /// <summary>Behind what the player's own side has done.</summary>
    public static Color GetKillBgColor(int iKillCount) => ColorOf(iKillCount switch
    {
        >= 0 and <= 2 => enGlobal.KEY_GLOBAL_MULTIKILLCOLOR_1,
        >= 3 and <= 7 => enGlobal.KEY_GLOBAL_MULTIKILLCOLOR_2,
        _ => enGlobal.KEY_GLOBAL_MULTIKILLCOLOR_3,
    });

    /// <summary>Around the portrait of who has done it.</summary>
    public static Color GetKillHeadBorderColor(int iKillCount) => ColorOf(iKillCount switch
    {
        >= 0 and <= 2 => enGlobal.KEY_GLOBAL_MULTIKILLHEADBG_1,
        >= 3 and <= 7 => enGlobal.KEY_GLOBAL_MULTIKILLHEADBG_2,
        _ => enGlobal.KEY_GLOBAL_MULTIKILLHEADBG_3,
    });

    private static Color ColorOf(enGlobal key) => Color.TryParse(PlayerFactory.GetInstance().GetGlobalValue(key), out var color) ? color : Color.White;
}

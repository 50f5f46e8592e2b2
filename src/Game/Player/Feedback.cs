using Pimm.Game.Languages;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <summary>What the player sees of a request: a wait tip until its reply is there, and what came of it.</summary>
internal static class Feedback
{
    /// <summary>Who shows what came of it. The game sets it at its start; player data works without.</summary>
    [field: OutlivesGame]
    public static IOutcomes? Outcomes { get; set; }

    /// <summary>Refused by the server, without a reason that a player would understand.</summary>
    public const int Refused = 558;

    private const int ErrorTexts = 10000;

    public static void Wait() => UINetTipsSgl.Show();

    public static void EndWait() => UINetTipsSgl.Hidden();

    /// <summary>As <see cref="Wait"/>, but only while the main hall is there: the login has a tip of its own.</summary>
    public static void WaitInHall() => Outcomes?.WaitInHall();

    public static void EndWaitInHall() => Outcomes?.EndWaitInHall();

    public static void Warn(int text = Refused, int subtitle = 0, float seconds = 3) =>
        SampleTipsSgl.GetInstance().Open(Text(text), null, seconds, TipsType.Warn, subtitle == 0 ? "" : Text(subtitle));

    /// <summary>Says why the server has refused something.</summary>
    /// <param name="reason">An <see cref="ErrorCode"/>, as replies carry it.</param>
    public static void Refuse(int reason) =>
        Warn(Text(ErrorTexts + reason) is { Length: > 0 } text ? text : LocManager.GetInstance().Format(enLanguage.KEY_SYS_ERROR, reason));

    public static void Warn(enLanguage text) => Warn((int)text);

    public static void Warn(string text) => SampleTipsSgl.GetInstance().Open(text);

    public static void GoodNews(int text) => GoodNews(Text(text));

    public static void GoodNews(string text) => SampleTipsSgl.GetInstance().OpenGoodNews(text);

    public static void CloseMessageBox() => Outcomes?.CloseMessageBox();

    public static void ShowRewards(List<AwardUnit> awards) => Outcomes?.ShowRewards(awards);

    /// <summary>Opens a chest before the player's eyes.</summary>
    /// <param name="shop">The row of the shop table that it is.</param>
    public static void ShowChest(int shop, List<AwardUnit> awards) => Outcomes?.ShowChest(shop, awards);

    public static void ShowRewards(List<OpenChestResult> runes) => Outcomes?.ShowRewards(runes);

    public static void ShowRewards(List<ItemInfo> items)
    {
        if (items.Count > 0)
        {
            Outcomes?.ShowRewards(items);
        }
    }

    public static void ShowNewHero(int uuid) => Outcomes?.ShowNewHero(uuid);

    /// <summary>Celebrates a hero with a new quality.</summary>
    public static void ShowRise(stSeniorTankUpgrade hero, List<ItemInfo> rewards) => Outcomes?.ShowRise(hero, rewards);

    /// <summary>The pages, the bag or the lottery of runes, by the server's answer.</summary>
    /// <param name="isWanted">The player waits for it. Otherwise only what is open is drawn anew.</param>
    public static void ShowRunes(object data, bool isWanted) => Outcomes?.ShowRunes(data, isWanted);

    /// <summary>What a rune that was placed or taken out has changed.</summary>
    public static void ShowRuneChange(int rune, bool isOn) => Outcomes?.ShowRuneChange(rune, isOn);

    /// <summary>Shows the goods, then the items that came with them.</summary>
    public static void ShowRewards(List<ShopItemInfo> goods, List<ItemInfo> items) =>
        Outcomes?.ShowRewards(goods, items);

    private static string Text(int id) => LocManager.GetInstance().GetText(id) ?? "";
}

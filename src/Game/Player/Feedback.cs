using Pimm.Game.Languages;
using Pimm.Game.Screens.Advance;
using Pimm.Game.Screens.Hall;
using Pimm.Game.Screens.Heroes;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <summary>What the player sees of a request: a wait tip until its reply is there, and what came of it.</summary>
internal static class Feedback
{
    /// <summary>Refused by the server, without a reason that a player would understand.</summary>
    private const int Refused = 558;

    public static void Wait() => UINetTipsSgl.Show();

    public static void EndWait() => UINetTipsSgl.Hidden();

    /// <summary>As <see cref="Wait"/>, but only while the main hall is there: the login has a tip of its own.</summary>
    public static void WaitInHall() => UILogin.GetInstanceWithoutCreate()?.ShowNetTips();

    public static void EndWaitInHall() => UILogin.GetInstanceWithoutCreate()?.HiddenNetTips();

    public static void Warn(int text = Refused, int subtitle = 0, float seconds = 3) =>
        SampleTipsSgl.GetInstance().Open(Text(text), null, seconds, TipsType.Warn, subtitle == 0 ? "" : Text(subtitle));

    public static void Warn(enLanguage text) => Warn((int)text);

    public static void Warn(string text) => SampleTipsSgl.GetInstance().Open(text);

    public static void GoodNews(int text) => SampleTipsSgl.GetInstance().OpenGoodNews(Text(text));

    public static void CloseMessageBox() => UIMessageBoxSgl.PopHidden();

    public static void ShowRewards(List<AwardUnit> awards) => UIRewardsShowSgl.GetInstance().Open(awards);

    public static void ShowRewards(List<OpenChestResult> runes) => UIRewardsShowSgl.GetInstance().Open(runes);

    public static void ShowRewards(List<ItemInfo> items)
    {
        if (items.Count > 0)
        {
            UIRewardsShowSgl.GetInstance().Open(items);
        }
    }

    /// <summary>Has a hero greeted as soon as the player is in the hall.</summary>
    public static void QueueNewHero(int hero) => DraskRoleUnLockScript.UnLockTankList.Add(hero);

    public static void ShowNewHero(int uuid) => NewRoleComeOnSgl.GetInstance().Push(uuid);

    /// <summary>Celebrates a hero with a new quality.</summary>
    public static void ShowRise(stSeniorTankUpgrade hero, List<ItemInfo> rewards) => Pimm_RoleAdvanceShowSgl.GetInstance().Open(hero, rewards);

    /// <summary>Shows the goods, then the items that came with them.</summary>
    public static void ShowRewards(List<ShopItemInfo> goods, List<ItemInfo> items) =>
        UIRewardsShowSgl.GetInstance().Open(goods, next: items.Count > 0 ? items : null);

    private static string Text(int id) => LocManager.GetInstance().GetText(id) ?? "";
}

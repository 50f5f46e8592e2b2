using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Startup;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Teams;

/// <summary>Texts that players type about clans, and what founding one takes.</summary>
internal static class ClanForm
{
    private const int NameNeeded = 755, OtherName = 1513, OtherWords = 1514;

    /// <summary>The price of a new clan.</summary>
    public static ShopItemInfo? Price =>
        ItemFactory.GetInstance().CSVStringToShopItemList(PlayerFactory.GetInstance().GetGlobalValue(enGlobal.KEY_FIGHTTEAM_NEED)).FirstOrDefault();

    /// <summary>As much of a typed text as there is room for, which its field then shows. Null, with a tip, when it may not be said.</summary>
    public static string? Take(InputField? field, int widest, int tip)
    {
        var text = GameTool.GetInstance().SubInputString((field.IfExists()?.Value ?? "").Trim(), widest).Trim();
        if (ReservedWordsManager.GetInstance().HasKey(text) || (tip == OtherName && ReservedWordsManager.GetInstance().IsReservedName(text)))
        {
            Feedback.Warn(tip);
            return null;
        }

        field.IfExists()?.Value = text;
        return text;
    }

    /// <summary>The name to look for; null when there is nothing to ask.</summary>
    public static string? TakeSearch(InputField? field)
    {
        const int WordsTip = 625;
        var name = Take(field, ClanRules.WidestName, WordsTip);
        if (name is "")
        {
            Feedback.Warn(NameNeeded);
        }

        return name is "" ? null : name;
    }

    /// <summary>Founds a clan, or changes the player's own. False, with a tip, when something is missing.</summary>
    public static bool Send(InputField? nameField, InputField? noticeField, int flag, em_team_type type, int cups)
    {
        if (!MyClan.Exists && !Joining.AreOpen)
        {
            Feedback.Warn(Joining.OpensLater);
            return false;
        }

        if (!MyClan.Exists && (Price is not { } price || !CoinInfoPanelSgl.isEnoughShopItem(price, isShowCoinInfo: true)))
        {
            return false;
        }

        if (Take(nameField, ClanRules.WidestName, OtherName) is not { } name || Take(noticeField, ClanRules.WidestNotice, OtherWords) is not { } notice)
        {
            return false;
        }

        if (name.Length == 0)
        {
            Feedback.Warn(NameNeeded);
            return false;
        }

        if (MyClan.Exists)
        {
            Own.Clan?.SendChangeFightTeamRequest(name, flag, notice, MyClan.UUID, type, cups);
        }
        else
        {
            Own.Clan?.SendCreateFightTeamRequest(name, flag, notice, type, cups);
        }

        return true;
    }

    /// <summary>The price, red for whoever can't pay it.</summary>
    public static void ShowPrice(Label? label)
    {
        if (label.Exists() && Price is { } price)
        {
            label.Text = GameTool.Grouped(price.mOwnCount);
            label.Color = CoinInfoPanelSgl.isEnoughShopItem(price, isShowCoinInfo: false) ? Color.White : GameTool.Missing;
        }
    }
}

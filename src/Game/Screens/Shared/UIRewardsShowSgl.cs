using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Shared;

/// <summary>Told once the player has seen the rewards, with the awards that were shown, if they were awards.</summary>
public delegate void RewardsOperaEvent(List<AwardUnit>? rewards);

/// <summary>Shows what the player has got.</summary>
[Screen("RewardsShow", enFuncName.enFuncName_RewardsShow)]
public sealed class UIRewardsShowSgl : ScreenSgl<UIRewardsShowSgl, UIRewardsShowScript>
{
    /// <param name="strTitle">Anything but "" says that they were bought.</param>
    public void Open(List<AwardUnit> rewards, string strTitle = "", string strDes = "", RewardsOperaEvent? e = null) =>
        Show()?.Open(rewards, strTitle, e);

    /// <inheritdoc cref="Open(List{AwardUnit}, string, string, RewardsOperaEvent?)"/>
    public void Open(List<ItemInfo> rewards, string strTitle = "", string strDes = "", RewardsOperaEvent? e = null) =>
        Show()?.Open(rewards, strTitle, e);

    /// <summary>Runes from a chest.</summary>
    public void Open(List<OpenChestResult> rewards, string strTitle = "", string strDes = "", RewardsOperaEvent? e = null) =>
        Open(
            rewards.ConvertAll(rune => new AwardUnit { iType = enAwardType.enAwardType_Rune, iId = rune.iRuneItemID, iVal = rune.iRuneItemCount }),
            strTitle,
            strDes,
            e);

    /// <param name="next">Shown after these.</param>
    public void Open(List<ShopItemInfo> rewards, string strTitle = "", string strDes = "", RewardsOperaEvent? e = null, List<ItemInfo>? next = null)
    {
        if (Show() is { } window)
        {
            window.Open(rewards, strTitle, e);
            if (next is not null)
            {
                window.SetRewardData(next);
            }
        }
    }
}

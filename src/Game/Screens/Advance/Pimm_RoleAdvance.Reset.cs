using System.Globalization;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Advance;

/// <content>Heroes who start over, for what their levels have cost.</content>
public sealed partial class Pimm_RoleAdvance
{
    private const int HarmonyFalls = 98313;

    private static int ResetPrice => Cells.Ints(PlayerFactory.GetInstance().GetGlobalValue(enGlobal.KEY_EXPEDTTION_GIFT114)).ElementAtOrDefault(2);

    public void OnReset()
    {
        if (Main is AdvanceHero { Hero: var hero }
            && CoinInfoPanelSgl.isEnoughItem(ItemFactory.GetInstance().GetItem(Currencies.Diamonds), ResetPrice, isShowCoinInfo: true))
        {
            void Send() => Own.Heroes?.SendHeroReset(hero.mTankUUID);
            if (HarmonyTower.FallsWith(hero))
            {
                Question.Ask(LocManager.GetInstance().GetText(HarmonyFalls), Send, isLoss: true);
            }
            else
            {
                Send();
            }
        }
    }

    private static bool CanStartOver(TankItemInfo hero) => hero is { iHealthLv: > 1, mIsResonate: false };

    private void ShowReset()
    {
        mResetBtn.IfExists()?.Object.Active = IsReset;
        mResetBtn.IfExists()?.Usable = Main is not null;
        mResetCost.IfExists()?.Text = ResetPrice.ToString(CultureInfo.InvariantCulture);
        mResetRoot.IfExists()?.DestroyChildren();
        var refund = IsReset && Main is AdvanceHero { Hero: var hero } ? Refund(hero).ToList() : [];
        refund.ForEach(item => mRestItemobj?.Create(mResetRoot).Get<DraskBagItemScript>()?.SetDisPlay(item));
        mReset.IfExists()?.Active = refund.Count > 0;
    }

    /// <summary>What the hero wears, and what its levels have cost.</summary>
    private static IEnumerable<ShopItemInfo> Refund(TankItemInfo hero)
    {
        foreach (var piece in hero.mTankEntity?.GetSubSystem<EquipSystem>()?.GetEquipContainer().Where(piece => piece.mEquipID > 0) ?? [])
        {
            yield return GameTool.GetShopItemInfo(enShopItemType.enShopItemType_Equip, piece.mEquipID, 1, piece.mLevel);
        }

        foreach (var (item, count) in HeroLevels.CostsSoFar(hero))
        {
            yield return GameTool.GetShopItemInfo(enShopItemType.enShopItemType_Item, item, count, 0);
        }
    }
}

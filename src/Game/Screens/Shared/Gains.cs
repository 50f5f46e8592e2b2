using Pimm.Game.Audio;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Shared;

/// <summary>What becomes of something that the player has just got.</summary>
internal static class Gains
{
    private const int Coins = 10;
    private const int YourReward = 2333;

    /// <summary>How a currency flies to its counter, and how that sounds. Others are just there.</summary>
    public static (enTypeCommonGoldAnimation Kind, enSound Sound)? FlightOf(enPropId currency) => currency switch
    {
        enPropId.enPropId_Gold => (enTypeCommonGoldAnimation.enTypeCommonGoldAnimation_Gold, enSound.KEY_COIN),
        enPropId.enPropId_Diamond => (enTypeCommonGoldAnimation.enTypeCommonGoldAnimation_Diamond, enSound.KEY_GEM),
        enPropId.enPropId_CostIron => (enTypeCommonGoldAnimation.enTypeCommonGoldAnimation_Wood, enSound.KEY_STONE),

        // The flight that is called so shows the activity of clans.
        enPropId.enPropId_HuoYueDu => (enTypeCommonGoldAnimation.enTypeCommonGoldAnimation_Item, enSound.KEY_Click_tune),
        _ => null,
    };

    /// <summary>Where a screen counts a currency; null if it doesn't.</summary>
    public static SceneObject? CounterOf(this PimmCurrencyPropertyScript? bar, enPropId currency) =>
        bar.IfExists()?.Object.GetAllBelow<PimmCurrencyPropertyItemScript>()
            .FirstOrDefault(counter => counter.mItemID == Currencies.Item(currency))?.mIcon.IfExists()?.Object;

    /// <summary>Has currencies fly to where they are counted.</summary>
    /// <param name="counterOf">Null for a currency that isn't counted on this screen.</param>
    /// <returns>Whether all of it is on its way. The rest wants to be shown in another way.</returns>
    public static bool Fly(IEnumerable<AwardUnit> gains, SceneObject from, Func<enPropId, SceneObject?> counterOf)
    {
        var isAll = true;
        foreach (var gain in gains)
        {
            if (gain.iType == enAwardType.enAwardType_Prop && FlightOf((enPropId)gain.iId) is { } flight
                && counterOf((enPropId)gain.iId).IfExists() is { } counter)
            {
                ZqAudioSgl.GetInstance().PlayUISoundEffect(flight.Sound);
                UICommonGoldAnimationSgl.GetInstance().Open(
                    flight.Kind, Coins, from.Position, counter.Position, artName: ItemFactory.GetInstance().GetItem(gain.iId, gain.iType, 0)?.mSmallArtID);
            }
            else
            {
                isAll = false;
            }
        }

        return isAll;
    }

    /// <summary>Puts elements onto the island and has heroes greeted that the player didn't have. Only for who got them, and once.</summary>
    public static void Bring(IReadOnlyCollection<AwardUnit> gains)
    {
        ElementFactory.SendElementsToMap(gains);
        var owned = Own.Heroes?.GetOwnedHeroes() ?? [];
        foreach (var hero in gains.Where(gain => gain.iType == enAwardType.enAwardType_Tank && owned.Count(hero => hero.mTankID == gain.iId) == 1))
        {
            PlayerNews.Now.Greet(hero.iId);
        }
    }

    /// <summary>Shows what a task or a gift has brought. Pieces of a hero come last, in a box where they fly to the others.</summary>
    public static void Show(List<AwardUnit> gains, string title = "")
    {
        var pieces = gains.Find(static gain => HeroOf(gain) is not null);
        var others = gains.FindAll(gain => gain != pieces);
        if (others.Count > 0)
        {
            UIRewardsShowSgl.GetInstance().Open(others, title, e: _ => ShowPieces(pieces));
        }
        else
        {
            ShowPieces(pieces);
        }
    }

    /// <summary>
    /// Opens the chests among what the player has looked at: in the bag they would be forgotten. Each by itself: what was in them is shown
    /// one after the other.
    /// </summary>
    public static void OpenChests(List<AwardUnit> gains)
    {
        foreach (var chest in gains.Where(static gain => gain.iType == enAwardType.enAwardType_Item
            && ItemFactory.GetInstance().GetItem(gain.iId)?.mItemType == (int)enItemType.enItemType_Chest))
        {
            for (var i = 0; i < chest.iVal; i++)
            {
                Own.Bag?.SendBagItemInfo(chest.iId, 1, enITEMBAGType.enITEMBAGType_Use);
            }
        }
    }

    private static void ShowPieces(AwardUnit? pieces)
    {
        if (pieces is not null && HeroOf(pieces) is { } hero)
        {
            DraskBuyChipMessageSgl.GetInstance().Open(hero.mID, pieces.iVal, iShopID: -1, LocManager.GetInstance().GetText(YourReward), BoxType.TankBox);
        }
    }

    /// <summary>Whose pieces these are; null for all else.</summary>
    private static Rows.TankItem? HeroOf(AwardUnit gain) =>
        gain.iType == enAwardType.enAwardType_Item && TankFactory.GetInstance().GetTankItem(gain.iId) is { mIsHero: 1 } hero && hero.mItemID == gain.iId
            ? hero
            : null;
}

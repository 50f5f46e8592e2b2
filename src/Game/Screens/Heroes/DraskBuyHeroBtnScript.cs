using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Heroes;

/// <summary>Puts a hero together from its pieces, and shows how many of them are there.</summary>
public sealed class DraskBuyHeroBtnScript : Component
{
    private const int Recruited = 1393;

    public ProgressBar? mBarChips;
    public Label? mLabelChips;

    /// <summary>Grey as long as pieces are missing: then a touch says where there are more.</summary>
    public Widget? mBtnUnlock;

    private Rows.TankItem? _hero;

    public void SetDisplay(TankItemInfo hero)
    {
        _hero = TankFactory.GetInstance().GetTankItem(hero.mTankID);
        var (pieces, need) = (Holdings.Of(_hero?.mItemID ?? 0), _hero?.mBuyChips ?? 0);
        mLabelChips.IfExists()?.Text = $"{GameTool.Grouped(pieces)}/{need}";
        mBarChips.IfExists()?.Value = need > 0 ? Math.Min((float)pieces / need, 1) : 1;
        mBtnUnlock.IfExists()?.Grey = pieces < need;
    }

    public void OnBuyHeroBtnClick()
    {
        if (_hero is not { } hero || ShopFactory.GetInstance().GetShopItem(hero.mBuyHeroShopID) is not { } offer)
        {
            return;
        }

        if (!GameTool.IsCanAddHero())
        {
            MorePlaces.Offer(KnownNumbers.HeroPlace);
        }
        else if (CoinInfoPanelSgl.isEnoughItem(ItemFactory.GetInstance().GetItem(hero.mItemID), hero.mBuyChips, isShowCoinInfo: true))
        {
            Own.Shop?.SendBuyShopItemRequest(offer.mID, onEnd: purchase =>
            {
                if (purchase is not null && Own.Heroes?.GetOwnedHeroes().FindLast(other => other.mTankID == hero.mID) is { } joined)
                {
                    Feedback.GoodNews(Recruited);
                    NewRoleComeOnSgl.GetInstance().Push(joined.mTankUUID);
                }
            });
        }
    }
}

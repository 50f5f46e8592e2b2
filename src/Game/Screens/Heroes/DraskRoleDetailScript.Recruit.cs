using System.Globalization;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Heroes;

/// <content>How a hero of the album joins the player: enough pieces make one.</content>
public sealed partial class DraskRoleDetailScript
{
    private const int Recruited = 1393;

    public SceneObject? mRecruitObj;
    public Label? mLabelWhere;
    public ProgressBar? mPieces;
    public Label? mLabelPieces;
    public Widget? mRecruitBtn;

    public void OnRecruit()
    {
        if (mHeroItemInfo is not { } hero || RowOf(hero) is not { } row
            || ShopFactory.GetInstance().GetShopItemByItemID(hero.mTankID, enShopItemType.enShopItemType_Tank) is not { } offer)
        {
            return;
        }

        if (!GameTool.IsCanAddHero())
        {
            MorePlaces.Offer(MorePlaces.ForHeroes);
        }
        else if (CoinInfoPanelSgl.isEnoughItem(ItemFactory.GetInstance().GetItem(row.mItemID), row.mBuyChips, isShowCoinInfo: true))
        {
            Own.Shop?.SendBuyShopItemRequest(offer.mID, 0, 0, "", purchase =>
            {
                if (purchase is not null && Own.Heroes?.GetOwnedHeroes().FindLast(other => other.mTankID == row.mID) is { } joined)
                {
                    Feedback.GoodNews(Recruited);
                    NewRoleComeOnSgl.GetInstance().Push(joined.mTankUUID);
                }
            });
        }
    }

    private void ShowRecruiting(TankItemInfo hero)
    {
        mRecruitObj.IfExists()?.Active = !hero.mIsGet;
        if (hero.mIsGet || RowOf(hero) is not { } row)
        {
            return;
        }

        var pieces = Holdings.Of(row.mItemID);
        mLabelWhere.IfExists()?.Text = LocManager.GetInstance().GetText(row.mUnLockHeroDes);
        mLabelPieces.IfExists()?.Text = string.Create(CultureInfo.InvariantCulture, $"{pieces}/{row.mBuyChips}");
        mPieces.IfExists()?.Value = row.mBuyChips > 0 ? Math.Min((float)pieces / row.mBuyChips, 1) : 1;
        mRecruitBtn.IfExists()?.Grey = pieces < row.mBuyChips;
    }
}

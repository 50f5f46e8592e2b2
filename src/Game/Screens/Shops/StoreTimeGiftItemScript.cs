using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shops;

/// <summary>Several things for one price, some only for a while.</summary>
public sealed class StoreTimeGiftItemScript : Component
{
    public Label? mLabelName;
    public Label? mLabelTime;
    public Label? mLabelDes;
    public UITextureInfo? mTexture;
    public RewardRow? mGoods;
    public PriceTag? mPrice;

    /// <summary>The player has bought it.</summary>
    public SceneObject? mGetObj;

    /// <summary>Praises it in a corner.</summary>
    public Sprite? mTopLeftSprite;
    public Label? mLabelTopLeft;

    private double _end;

    public int m_ShopID { get; private set; }

    [NotAValue]
    public bool m_bCanClick { get; private set; }

    /// <summary>Told when the time of an offer that can be seen has run out.</summary>
    [NotAValue]
    public Action? Ended { get; set; }

    /// <param name="shop">A row of the table Shop.</param>
    public void SetDisPlay(int shop)
    {
        m_ShopID = shop;
        if (ShopFactory.GetInstance().GetShopItem(shop) is not { } row || Purchases.PriceOf(shop) is not { } price)
        {
            Log.Warning($"Offer {shop} has no row or no price");
            Object.Active = false;
            return;
        }

        var texts = LocManager.GetInstance();
        m_bCanClick = row.mBuyCount == 0 || Own.Info?.CountBought(row.mID) < row.mBuyCount;
        mLabelName.IfExists()?.Text = texts.GetText(row.mNameLocID);
        mLabelDes.IfExists()?.Text = texts.GetText(row.mDesLocID);
        mTexture.IfExists()?.SetDisplay(row.mIcon);
        mTopLeftSprite.IfExists()?.Image = row.mIconName;
        mTopLeftSprite.IfExists()?.Object.Active = row.mTipName != 0;
        mLabelTopLeft.IfExists()?.Text = texts.GetText(row.mTipName);
        mGoods.IfExists()?.SetDisPlay(row.mGiftDisplay);
        mPrice.IfExists()?.SetDisplay(m_bCanClick ? price : null);
        mGetObj.IfExists()?.Active = !m_bCanClick;
    }

    /// <param name="iRemaindSec">0 for an offer that stays.</param>
    public void SetLeftTime(int iRemaindSec)
    {
        _end = iRemaindSec > 0 ? Clock.RealNow + iRemaindSec : 0;
        mLabelTime.IfExists()?.Object.Active = _end > 0;
        Restart();
    }

    /// <summary>The whole card is the button, and who touches it may only want to know more.</summary>
    public void OnBuyClick()
    {
        if (m_bCanClick && Purchases.PriceOf(m_ShopID) is { } price)
        {
            Purchases.Ask(mLabelName.IfExists()?.Text, price.Count, () => Purchases.Buy(m_ShopID));
        }
    }

    protected override void SwitchedOn() => Restart();

    protected override void SwitchedOff() => Cancel(ShowTime);

    private void Restart()
    {
        Cancel(ShowTime);
        if (_end > 0 && Object.IsShown)
        {
            Every(0, 1, ShowTime, realTime: true);
        }
    }

    private void ShowTime()
    {
        var left = (int)Math.Ceiling(_end - Clock.RealNow);
        mLabelTime.IfExists()?.Text = GameTool.GetInstance().GetDscTimeBySecond(left);
        if (left < 1)
        {
            Object.Active = false;
            Ended?.Invoke();
        }
    }
}

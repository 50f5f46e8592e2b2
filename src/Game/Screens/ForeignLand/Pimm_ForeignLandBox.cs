using System.Globalization;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;

namespace Pimm.Game.Screens.ForeignLand;

/// <summary>Boxes from foreign lands: a key opens one, diamonds buy one or ten.</summary>
public sealed class Pimm_ForeignLandBox : Component
{
    private const int RedPaint = 2010, GreenPaint = 2011, BluePaint = 2012;
    private const int Ten = 10;

    public Label? mLabelDiamond;
    public Label? mLabelKey;
    public Label? mLabelDiamond2;

    /// <summary>What stands around the two labels of the button for one box.</summary>
    public SceneObject? mKeyObj;
    public SceneObject? mDiamondObj;

    public PimmCurrencyPropertyScript? mCurrencyProperty;
    public ChestContentsScript? mContents;

    /// <summary>Once the last key has opened a box, its button sells for diamonds.</summary>
    private readonly NewPrice _price = new();
    private bool _hadKey;

    private static int PriceOfOne => PriceOf(1);

    private static int PriceOfTen => PriceOf(Ten);

    public void SetDisplay()
    {
        Object.Active = true;
        mCurrencyProperty.IfExists()?.SetDisplay(Currencies.Diamonds, Currencies.TravelCoins, BluePaint, GreenPaint, RedPaint);
        mContents.IfExists()?.SetDisplay(ShopFactory.GetInstance().GetShopItem(KnownNumbers.BoxForKey)?.mChestDetail ?? "");
        SetBtnValue();
    }

    public void OnBuyBtn()
    {
        if (Own.Bag?.GetSameItemCount(KnownNumbers.HarbourKey) > 0)
        {
            _hadKey = true;
            Buy(KnownNumbers.BoxForKey, 0);
        }
        else if ((!_hadKey || _price.IsSeen()) && CanPay(PriceOfOne))
        {
            _hadKey = false;
            Buy(KnownNumbers.BoxForDiamonds, 0);
        }
    }

    public void OnBuyBtn2()
    {
        if (CanPay(PriceOfTen))
        {
            Buy(KnownNumbers.BoxForDiamonds, Ten);
        }
    }

    /// <summary>Also when the cards of a box have been looked at.</summary>
    protected override void SwitchedOn() => _price.Begin();

    private static int PriceOf(int count) => ShopFactory.GetInstance().PriceOf(KnownNumbers.BoxForDiamonds, count: count)?.Count ?? 0;

    private static bool CanPay(int price) =>
        CoinInfoPanelSgl.isEnoughItem(ItemFactory.GetInstance().GetItem(Currencies.Diamonds), price, isShowCoinInfo: true);

    private void Buy(int row, int count) =>
        Own.Shop?.SendBuyShopItemRequest(row, iBuyCount: count, onEnd: _ =>
        {
            if (this.Exists())
            {
                SetBtnValue();
            }
        });

    private void SetBtnValue()
    {
        var keys = Own.Bag?.GetSameItemCount(KnownNumbers.HarbourKey) ?? 0;
        mKeyObj.IfExists()?.Active = keys > 0;
        mDiamondObj.IfExists()?.Active = keys == 0;
        mLabelKey.IfExists()?.Text = string.Create(CultureInfo.InvariantCulture, $"{keys}/1");
        mLabelDiamond2.IfExists()?.Text = PriceOfOne.ToString(CultureInfo.InvariantCulture);
        mLabelDiamond.IfExists()?.Text = PriceOfTen.ToString(CultureInfo.InvariantCulture);
    }
}

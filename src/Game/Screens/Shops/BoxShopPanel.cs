using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Maps;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shops;

/// <summary>A box of the island that doesn't stay closed for ever: what it is, what it costs, and how long it is there.</summary>
public sealed class BoxShopPanel : Component
{
    public Label? mLabelName;
    public Label? mLabelDes;
    public Label? mLabelTime;
    public PriceTag? mLabelCost;
    public Button? mBtnPay;

    /// <summary>Where the box stands as on the island.</summary>
    public SceneObject? mTexture;

    private int mCurTime;
    private Action? _pay;

    /// <param name="time">Seconds left.</param>
    /// <param name="pay">The player wants it and has the diamonds.</param>
    public void Open(int blockid, int time, Action pay)
    {
        (mCurTime, _pay) = (time, pay);
        if (mTexture.Exists())
        {
            ElementDisplay.ShowModel(blockid, mTexture);
        }

        var box = ElementFactory.GetInstance().ElementItem(TileMap.KindOf(blockid));
        mLabelName.IfExists()?.Text = ElementFactory.NameOf(box);
        mLabelDes.IfExists()?.Text = ElementFactory.DescriptionOf(box);
        mLabelCost.IfExists()?.SetDisplay(
            ItemFactory.GetInstance().GetItem(Currencies.Diamonds) is { } diamonds && box is not null ? (diamonds, box.mBoxCost) : null);
        ShowTime();
        Cancel(SetTime);
        Every(1, 1, SetTime, realTime: true);
    }

    public void Cost()
    {
        var price = mLabelCost.IfExists()?.Price;
        BoxShopPanelSgl.PopHidden();
        if (mCurTime > 0 && price is { } cost && CoinInfoPanelSgl.isEnoughItem(cost.Currency, cost.Count, isShowCoinInfo: true))
        {
            _pay?.Invoke();
        }
    }

    public void Close() => BoxShopPanelSgl.PopHidden();

    /// <summary>What lies on top stays there; the panel goes as soon as it can be seen again.</summary>
    private void SetTime()
    {
        if (mCurTime < 1)
        {
            Close();
            return;
        }

        mCurTime--;
        ShowTime();
    }

    private void ShowTime()
    {
        mLabelTime.IfExists()?.Text = BuildingLvUpFactory.GetInstance().GetTimeStr(mCurTime);
        mBtnPay.IfExists()?.Usable = mCurTime > 0;
    }
}

[Screen("BoxShopPanel", enFuncName.enFuncName_Pimm_BoxShopPanel)]
public sealed class BoxShopPanelSgl : ScreenSgl<BoxShopPanelSgl, BoxShopPanel>
{
    /// <inheritdoc cref="BoxShopPanel.Open"/>
    public void Open(int blockid, int time, Action pay) => Show()?.Open(blockid, time, pay);
}

using Pimm.Core.Events;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Startup;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Hall;

/// <summary>A button over a house in which creatures sleep: it wakes all for diamonds, or one for an advert.</summary>
public sealed class SpeedUpOperation : Component
{
    private const int Title = 2369, WakesWith = 2370, Question = 722, Yes = 724;

    private const float Minute = 60;

    /// <summary>The house whose creatures the player is paying for.</summary>
    private SceneObject? _paidFor;

    private int _shownPrice;

    public bool isAdOperation { get; set; }

    private BlockProgress? Bar => Object.GetAbove<BlockProgress>();

    private static Rows.ItemItem? Diamonds => ItemFactory.GetInstance().GetItem(Currencies.Item(enPropId.enPropId_Diamond) ?? 0);

    /// <summary>Diamonds for a time of sleep. A minute that has begun counts.</summary>
    public static int PriceOf(float seconds) => PlayerFactory.GetInstance().GetGlobalInt(enGlobal.KEY_SLEEP_DIAMOND) * (int)MathF.Ceiling(seconds / Minute);

    public void OnClick()
    {
        if (_paidFor.Exists() || Bar.IfExists() is not { Target: { } house } bar)
        {
            return;
        }

        if (!isAdOperation)
        {
            Ask(house);
            return;
        }

        var sleeper = bar.m_firstPimm.IfExists()?.m_BlockId ?? 0;
        var energy = ElementFactory.GetInstance().ElementItem(sleeper)?.mPimmEnergy;
        var texts = LocManager.GetInstance();
        PimmShowMessageSgl.GetInstance().Open(
            texts.GetText(Title) ?? "", energy is null ? "" : texts.Format(WakesWith, energy), sleeper, HandleSpeedUpCallBack);
    }

    protected override void Created() => this.Listen(GlobalEventDef.EVENT_GLOBAL_AD_WATCHED, HandleAdWatchedEvent);

    private static float SleepIn(SceneObject house) => TileMapEditorManager.GetInstance().m_freeLayer.GetTotalSleepTime(house);

    private void Ask(SceneObject house)
    {
        _shownPrice = PriceOf(SleepIn(house));
        var texts = LocManager.GetInstance();
        UIMessageBoxSgl.GetInstance().Open(
            new MessageBoxData
            {
                mMessageBoxType = enMessageBoxType.enType_COST_CANCEL,
                mTitle = texts.GetText(Title),
                mContent = texts.Format(Question, _shownPrice),
                mRightBtnDes = texts.GetText(Yes),
                mCost = _shownPrice,
            },
            HandleSpeedUpCallBack);
    }

    private void HandleSpeedUpCallBack(enClickType answer)
    {
        UIMessageBoxSgl.PopHidden();
        PimmShowMessageSgl.Hidden();
        if (answer != enClickType.enType_YES || !this.Exists() || Bar.IfExists() is not { Target: { } house })
        {
            return;
        }

        if (isAdOperation)
        {
            // Whoever waits for an advert that never began would be woken by somebody else's.
            _paidFor = AdManager.GetInstance().ShowAd() ? house : null;
            return;
        }

        var price = PriceOf(SleepIn(house));
        if (price > _shownPrice)
        {
            // Somebody has lain down since.
            Ask(house);
        }
        else if (price > 0 && CoinInfoPanelSgl.isEnoughItem(Diamonds, price, isShowCoinInfo: true) && Own.Shop is { } shop)
        {
            _paidFor = house;
            shop.SendElementChangeItemRequest(
                price,
                enExchangeCommand.enExchange_DiamondConsume,
                0,
                HandleExchange,
                payment => payment.lstPimmUID.AddRange(TileMapEditorManager.GetInstance().m_freeLayer.SleepersIn(house)));
        }
    }

    /// <summary>The end of this button's own payment, and of no other.</summary>
    private void HandleExchange(EventArgs_Buy_ShopItem_Finish? purchase)
    {
        if (purchase is not null)
        {
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_SLEEP_SPEED_UP_DIAMOND, _paidFor);
        }

        _paidFor = null;
    }

    private void HandleAdWatchedEvent(int iEventID, object? args)
    {
        if (isAdOperation && _paidFor.IfExists() is { } house)
        {
            _paidFor = null;
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_SLEEP_SPEED_UP_AD, house);
        }
    }
}

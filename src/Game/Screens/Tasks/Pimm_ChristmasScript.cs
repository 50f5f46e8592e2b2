using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Screens.Island;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Tasks;

/// <summary>The stall of the feast: things for lanterns, and presents for diamonds.</summary>
public sealed class Pimm_ChristmasScript : Component
{
    /// <summary>What is left of the feast, as the assets say it.</summary>
    private const int HolidayCountdown = 4;

    private const int ForLanterns = 93324, Presents = 93325, EndsIn = 2198;
    private const int Lanterns = 2014, SecondsOfHour = 3600;

    public UITabList? mTabList;
    public ChristmasItem[] mOffers = [];
    public PimmCurrencyPropertyScript? mCurrencyProperty;
    public Label? mLabelTime;

    private int mTypeIndex;

    /// <param name="index">A page; below 0 the first.</param>
    public void SetDisplay(int index)
    {
        mTypeIndex = Math.Max(index, 0);
        mCurrencyProperty.IfExists()?.SetDisplay(Currencies.Diamonds, Lanterns);
        if (mTabList.Exists())
        {
            mTabList.SetTabList([ForLanterns, Presents]);
            mTabList.onTabDelegate = RefreshDataByType;
            mTabList.SetDisplay(mTypeIndex, null);
        }

        var left = TimeManager.GetInstance().GetLeftTimeByUUID(HolidayCountdown);
        mLabelTime.IfExists()?.Text = LocManager.GetInstance().Format(EndsIn, GameTool.GetInstance().GetDscTimeByHour(left / SecondsOfHour));
        RefreshDataByType(mTypeIndex);
    }

    public void OnBack() => Pimm_ChristmasSgl.PopHidden();

    protected override void Created() => this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => RefreshDataByType(mTypeIndex));

    private void RefreshDataByType(int page)
    {
        mTypeIndex = page;
        var offers = Cells.Ints(PlayerFactory.GetInstance().GetGlobalValue(page == 0 ? enGlobal.KEY_CHIRSMAS_ITME2 : enGlobal.KEY_CHIRSMAS_ITME3))
            .Select(ShopFactory.GetInstance().GetShopItem).OfType<Rows.ShopItem>().ToList();
        foreach (var (place, cell) in mOffers.Index())
        {
            cell.Object.Active = place < offers.Count;
            if (place < offers.Count)
            {
                cell.SetDisplay(offers[place]);
                cell.Bought = () => RefreshDataByType(mTypeIndex);
            }
        }
    }
}

[Screen("PimmChristmas", enFuncName.enFuncName_Pimm_Christmas)]
public sealed class Pimm_ChristmasSgl : OverIslandSgl<Pimm_ChristmasSgl, Pimm_ChristmasScript>
{
    public void Open(int index) => Show()?.SetDisplay(index);

    [Door(enFunctionOpen.KEY_PLACE_HOLIDAY)]
    private static void Enter(enFunctionOpen function) => GetInstance().Open(-1);
}

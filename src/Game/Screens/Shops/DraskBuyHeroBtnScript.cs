using System.Globalization;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Shops;

/// <summary>Puts a hero together once there are enough pieces, and shows how many are still missing.</summary>
public sealed class DraskBuyHeroBtnScript : Component
{
    public Button? mBtnUnlock;
    public Label? mLabelCost;
    public Label? mLabelUnlockHero;
    public ProgressBar? mBarChips;
    public Label? mLabelChips;

    private Rows.TankItem? _hero;
    private int mHeroChips;

    public void SetDisplay(TankItemInfo tankItemInfo)
    {
        _hero = TankFactory.GetInstance().GetTankItem(tankItemInfo.mTankID);
        mLabelUnlockHero.IfExists()?.Text = LocManager.GetInstance().GetText(enLanguage.KEY_HERO_BUY_DES);
        if (_hero is not { } hero)
        {
            return;
        }

        mHeroChips = Own.Bag?.GetSameItemCount(hero.mItemID) ?? 0;
        mLabelCost.IfExists()?.Text = hero.mBuyChips.ToString(CultureInfo.InvariantCulture);
        mLabelCost.IfExists()?.Color = mHeroChips < hero.mBuyChips ? GameTool.Missing : Color.White;
        mBtnUnlock.IfExists()?.Usable = mHeroChips >= hero.mBuyChips;
        mBarChips.IfExists()?.Value = (float)mHeroChips / Math.Max(hero.mBuyChips, 1);
        mLabelChips.IfExists()?.Text = string.Create(CultureInfo.InvariantCulture, $"{mHeroChips}/{hero.mBuyChips}");
    }

    public void OnBuyHeroBtnClick()
    {
        if (_hero is { } hero && ShopFactory.GetInstance().GetShopItem(hero.mBuyHeroShopID) is { } row)
        {
            if (mHeroChips < hero.mBuyChips)
            {
                UIMessageBoxSgl.GetInstance().Open(enMessageGetMoreType.enType_Piece);
            }
            else
            {
                Own.Shop?.SendBuyShopItemRequest(row.mID, 0, 0, "", Purchases.Welcome);
            }
        }
    }
}

/// <summary>Name and level below the picture of a hero.</summary>
public sealed class DraskCardInfoScript : Component
{
    public Label? mName;
    public Label? mLevel;

    public void SetDisplay(string name, int level)
    {
        mName.IfExists()?.Text = name;
        mLevel.IfExists()?.Text = LocManager.GetInstance().Format(enLanguage.KEY_RESULTV2_LEVELDES, level);
    }
}

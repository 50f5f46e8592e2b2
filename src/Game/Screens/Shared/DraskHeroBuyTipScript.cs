using System.Globalization;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Shared;

/// <summary>Offers a hero for pieces.</summary>
public sealed class DraskHeroBuyTipScript : Component
{
    public Sprite? mSpriteQuilty;
    public UITextureInfo? mTextureInfo;
    public Label? mLabelCost;
    public SceneObject? mRoot;

    private int mTankID;

    public void Open(int iHeroID)
    {
        if (Own.Info is { } profile && TankFactory.GetInstance().GetTankItem(iHeroID) is { } hero)
        {
            mTankID = iHeroID;
            mSpriteQuilty.IfExists()?.Image = GameTool.GetHeroQualityBg(hero.mQuilty);
            mTextureInfo.IfExists()?.SetDisplay(hero.mUIArtName);
            mLabelCost.IfExists()?.Text = hero.mBuyChips.ToString(CultureInfo.InvariantCulture);
            mLabelCost.IfExists()?.Color = profile.mPieces < hero.mBuyChips ? GameTool.Missing : Color.White;
        }

        mRoot.IfExists()?.Active = true;
    }

    public void OnBuyHeroBtnClick()
    {
        if (ShopFactory.GetInstance().GetShopItemByItemID(mTankID, enShopItemType.enShopItemType_Tank) is not { } offer
            || TankFactory.GetInstance().GetTankItem(mTankID) is not { } hero || Own.Info is not { } profile)
        {
            return;
        }

        if (profile.mPieces < hero.mBuyChips)
        {
            UIMessageBoxSgl.GetInstance().Open(enMessageGetMoreType.enType_Piece);
        }
        else
        {
            Own.Shop?.SendBuyShopItemRequest(offer.mID);
        }
    }

    public void OnCloseClick()
    {
        SampleTipsSgl.Hidden();
        mRoot.IfExists()?.Active = false;
    }
}

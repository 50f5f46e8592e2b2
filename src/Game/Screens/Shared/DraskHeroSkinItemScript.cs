using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Shared;

public enum enTypeSkinItemState
{
    enTypeSkinItemState_Normal,
    enTypeSkinItemState_Select,
    enTypeSkinItemState_Using,
}

/// <summary>A skin in a hero's list: what it costs, that it is chosen, or that the hero wears it.</summary>
public sealed class DraskHeroSkinItemScript : Component
{
    private const string Lit = "btn_normal1", Unlit = "btn_normal10";

    public Label? mLabelTitle;
    public Sprite? mSpriteSkinQuilty;
    public UITextureInfo? mTextureHero;
    public PriceTag? mCost;
    public SceneObject? mUseObj;
    public Sprite? mSkinItemBg;
    public SceneObject? mSkinContainerObj;
    public SceneObject? mNoSkinContainerObj;

    /// <summary>Told of the skin when it is touched.</summary>
    [NotAValue]
    public Action<int>? mSelectSkin { get; set; }

    public int iHeroSkinID { get; private set; }

    public enTypeSkinItemState mEnType { get; private set; }

    /// <param name="iHeroID">The hero's uuid.</param>
    public void SetDisplay(int iSkinID, int iHeroID)
    {
        iHeroSkinID = iSkinID;
        if (Own.Heroes is not { } heroes)
        {
            return;
        }

        var row = TankFactory.GetInstance().GetTankSkinItemByID(iSkinID);
        mSkinContainerObj.IfExists()?.Active = row is not null;
        mNoSkinContainerObj.IfExists()?.Active = row is null;
        if (row is null)
        {
            return;
        }

        mLabelTitle.IfExists()?.Text = LocManager.GetInstance().GetText(row.mNameLocID);
        mSpriteSkinQuilty.IfExists()?.Image = GameTool.GetTitleQualityBg(row.mQuilty);
        mTextureHero.IfExists()?.SetDisplay(row.mUIArtName);
        if (heroes.GetTankItemInfo(iHeroID) is { } hero)
        {
            var isOwned = hero.mSkinList.Exists(skin => skin.iSkinID == iSkinID);
            var offer = ShopFactory.GetInstance().GetShopItemByItemID(iSkinID, enShopItemType.enShopItemType_Skin);
            mCost.IfExists()?.SetDisplay(isOwned || offer is null ? null : Purchases.PriceOf(offer.mID));
            mUseObj.IfExists()?.Active = hero.iCurSkin == iSkinID;
            Set(
                hero.iCurSkin == iSkinID ? enTypeSkinItemState.enTypeSkinItemState_Using : enTypeSkinItemState.enTypeSkinItemState_Normal,
                hero.iCurSkin == iSkinID);
        }
    }

    /// <summary>The first press chooses it, the second puts it on.</summary>
    public void OnSelectClick()
    {
        Set(
            mEnType == enTypeSkinItemState.enTypeSkinItemState_Normal
                ? enTypeSkinItemState.enTypeSkinItemState_Select
                : enTypeSkinItemState.enTypeSkinItemState_Using,
            isLit: true);
        mSelectSkin?.Invoke(iHeroSkinID);
    }

    /// <summary>For the list that holds it, when another skin is chosen.</summary>
    public void UnSelectClick() => Set(enTypeSkinItemState.enTypeSkinItemState_Normal, isLit: false);

    private void Set(enTypeSkinItemState state, bool isLit)
    {
        mEnType = state;
        mSkinItemBg.IfExists()?.Image = isLit ? Lit : Unlit;
    }
}

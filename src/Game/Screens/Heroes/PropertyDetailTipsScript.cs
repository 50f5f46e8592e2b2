using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;

namespace Pimm.Game.Screens.Heroes;

/// <summary>Explains a property of a <see cref="PropertyListScript"/>, by words or by what a skin is good at.</summary>
public sealed class PropertyDetailTipsScript : Component
{
    private const int iDefalutHeight = 160;
    private const int RowHeight = 60;

    public Label? mPropertyName;
    public Label? mPropertyDes;

    /// <summary>What the skin is good at.</summary>
    public PropertyListScript? mPropertyList;

    public Widget? mbg;
    public Motion? mAnimator;

    /// <param name="iPropertySkinID">Counts where there is no description.</param>
    public void SetDisplay(string strPropertyTitle, string strPropertyDes, int iPropertySkinID)
    {
        mAnimator.IfExists()?.Play("OpenWindow");
        var skin = strPropertyDes.Length == 0 ? TankFactory.GetInstance().GetTankSkinItemByID(iPropertySkinID) : null;
        var isList = skin?.mTankProperty.Length > 0;
        mPropertyName.IfExists()?.Text = LocManager.GetInstance().GetText(skin?.mNameLocID ?? 0) is { Length: > 0 } name ? name : strPropertyTitle;
        mPropertyDes.IfExists()?.Text = skin is null ? strPropertyDes : LocManager.GetInstance().GetText(skin.mDesLocID);
        mPropertyDes.IfExists()?.Object.Active = !isList;
        mPropertyList.IfExists()?.Object.Active = isList;
        if (isList)
        {
            mPropertyList.IfExists()?.SetDisplay(skin!.mTankProperty, "", "", new TankItemInfo(), bIsUpProperty: false, 0);
        }

        mbg.IfExists()?.Height = iDefalutHeight + (isList ? (mPropertyList.IfExists()?.GetRows() ?? 1) - 1 : 0) * RowHeight;
    }

    public void OnHidePropertyTipsClick() => Object.Active = false;
}

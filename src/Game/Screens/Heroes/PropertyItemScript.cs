using System.Globalization;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;

namespace Pimm.Game.Screens;

/// <summary>A property of a <see cref="PropertyListScript"/>. Some explain themselves.</summary>
public sealed class PropertyItemScript : Component
{
    public Label? mLabelName;
    public Label? mLabelValue;
    public Label? mLabelAddValue;
    public Sprite? mSpriteIcon;
    public Sprite? mSpriteBg;
    public SceneObject? mInfoButton;

    private string mStrText = "";

    /// <param name="next">What the next level adds; 0 for nothing.</param>
    public void SetDisplay(int iPropertyIndex, TankProperty property, string strValue, float next)
    {
        var skin = TankFactory.GetInstance().GetTankSkinItemByID(property.iSkinID);
        mStrText = property.strText.Length > 0 ? property.strText : LocManager.GetInstance().GetText(skin?.mDesLocID ?? 0) ?? "";
        mLabelName.IfExists()?.Text = property.strName;
        mLabelValue.IfExists()?.Text = strValue;
        mSpriteIcon.IfExists()?.Image = property.strIcon;
        mLabelAddValue.IfExists()?.Text = string.Create(CultureInfo.InvariantCulture, $"+{next}");
        mLabelAddValue.IfExists()?.Object.Active = next != 0;
        mInfoButton.IfExists()?.Active = mStrText.Length > 0;

        // Two stand beside each other, and rows alternate.
        mSpriteBg.IfExists()?.Image = iPropertyIndex / 2 % 2 == 0 ? "bg_moreinfo_list_2" : "bg_moreinfo_list_1";
    }

    public void OnInfoShowClick() => InfoShowSgl.GetInstance().Open(mStrText, (mInfoButton.IfExists() ?? Object).Position);
}

using System.Globalization;
using Pimm.Engine.Ui;
using Pimm.Game.Config;

namespace Pimm.Game.Screens.Heroes;

/// <summary>A property of a <see cref="PropertyListScript"/>. Some explain themselves.</summary>
public sealed class PropertyItemScript : Component
{
    public Label? mLabelName;
    public Label? mLabelValue;
    public Label? mLabelAddValue;
    public Sprite? mSpriteIcon;
    public Sprite? mSpriteBg;
    public SceneObject? mInfoButton;

    /// <summary>The explanation, if there is one.</summary>
    [NotAValue]
    public string mStrText { get; private set; } = "";

    /// <summary>The skin that explains it; 0 for none.</summary>
    [NotAValue]
    public int mSkinID { get; private set; }

    [NotAValue]
    public Action<PropertyItemScript>? InfoClicked { get; set; }

    /// <param name="next">What the next level adds; 0 for nothing.</param>
    public void SetDisplay(int iPropertyIndex, TankProperty property, string strValue, float next)
    {
        (mStrText, mSkinID) = (property.strText, property.iSkinID);
        mLabelName.IfExists()?.Text = property.strName;
        mLabelValue.IfExists()?.Text = strValue;
        mSpriteIcon.IfExists()?.Image = property.strIcon;
        mLabelAddValue.IfExists()?.Text = string.Create(CultureInfo.InvariantCulture, $"+{next}");
        mLabelAddValue.IfExists()?.Object.Active = next != 0;
        mInfoButton.IfExists()?.Active = mSkinID > 0 || mStrText.Length > 0;

        // Two stand beside each other, and rows alternate.
        mSpriteBg.IfExists()?.Image = iPropertyIndex / 2 % 2 == 0 ? "bg_moreinfo_list_2" : "bg_moreinfo_list_1";
    }

    public void OnInfoShowClick() => InfoClicked?.Invoke(this);
}

using System.Globalization;
using Pimm.Engine.Ui;
using Pimm.Game.Ui;

namespace Pimm.Game.Hud;

public sealed class UIBuffItem : Component
{
    public UITextureInfo? mTextureInfo;
    public Label? mLabelEffect;

    /// <summary>What is left of its time.</summary>
    public Sprite? mSpriteCD;
    public Label? mLabelTime;

    /// <param name="iTimeDsc">Milliseconds left.</param>
    /// <param name="iEffect">How many of them lie on each other.</param>
    /// <param name="iMaxTime">0 for a buff without an end.</param>
    public void SetDisplay(string strBuffIcon, int iTimeDsc, int iEffect, int iMaxTime)
    {
        var hasEnd = iMaxTime > 0;
        if (mLabelEffect.Exists())
        {
            mLabelEffect.Object.Active = !hasEnd;
            mLabelEffect.Text = string.Create(CultureInfo.InvariantCulture, $"+{iEffect}");
        }

        if (mSpriteCD.Exists())
        {
            mSpriteCD.Object.Active = hasEnd;
            mSpriteCD.Fill = hasEnd ? Math.Clamp(iTimeDsc / (float)iMaxTime, 0, 1) : 0;
        }

        if (mLabelTime.Exists())
        {
            mLabelTime.Object.Active = hasEnd;
            mLabelTime.Text = (iTimeDsc / 1000).ToString(CultureInfo.InvariantCulture);
        }

        mTextureInfo.IfExists()?.SetDisplay(strBuffIcon);
    }
}

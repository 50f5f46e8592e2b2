/*
 * Hands the asset name to a UITextureInfo, which keeps the old picture if nothing matches.
 */
using Pimm.Engine.Ui;

namespace Pimm.Game.Ui;

/// <summary>The portrait of a player.</summary>
public sealed class UIHeadPortrait : Component
{
    public Sprite? mSpriteBorder;
    public UITextureInfo? mTexterHeadPortrait;

    public void SetDisplay(string strAssetsName) => mTexterHeadPortrait.IfExists()?.SetDisplay(strAssetsName);
}

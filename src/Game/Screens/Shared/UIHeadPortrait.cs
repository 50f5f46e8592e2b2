using Pimm.Engine.Ui;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shared;

/// <summary>The portrait of a player.</summary>
public sealed class UIHeadPortrait : Component
{
    public Sprite? mSpriteBorder;
    public UITextureInfo? mTexterHeadPortrait;

    public void SetDisplay(string strAssetsName) => mTexterHeadPortrait.IfExists()?.SetDisplay(strAssetsName);
}

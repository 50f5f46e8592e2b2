using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shared;

/// <summary>The picture of a hero or a creature in the frame of its quality.</summary>
public sealed class DraskHeroItemScript : Component
{
    public Sprite? mSpriteQuality;
    public UITextureInfo? mTextureInfo;

    /// <param name="iCurQuilty">Below 1 the hero's own.</param>
    public void SetDisPlay(TankItemInfo hero, int iCurQuilty)
    {
        mSpriteQuality.IfExists()?.Image = GameTool.GetHeroQualityBg(iCurQuilty < 1 ? hero.iCurQuilty : iCurQuilty);
        Show(TankFactory.GetInstance().GetKnownSkin(hero.mTankID, hero.iCurSkin)?.mUIArtName);
    }

    public void SetDisPlay(Rows.ElementItem creature)
    {
        mSpriteQuality.IfExists()?.Image = GameTool.GetHeroQualityBg(creature.mQulity);
        Show(creature.mElementIcon);
    }

    /// <summary>Shows that the player doesn't have it.</summary>
    public void SetNoGot()
    {
        mSpriteQuality.IfExists()?.Color = Color.Black;
        mTextureInfo.IfExists()?.mTexture.IfExists()?.Color = Color.Black;
    }

    private void Show(string? art)
    {
        mSpriteQuality.IfExists()?.Color = Color.White;
        mTextureInfo.IfExists()?.SetDisplay(art, usePrefabAlpha: true);
    }
}

using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Stages;

/// <summary>A hero who waits in a stage.</summary>
public sealed class MapStageCardItem : Component
{
    public UITextureInfo? mTextureIcon;
    public Sprite? mSpriteBg;
    public Sprite? mSpriteRaceBg;
    public Label? mLabelLevel;
    public Sprite? mSpritePos;

    /// <summary>The hero's row, if there is one.</summary>
    public Rows.TankItem? heroItem { get; private set; }

    public void SetDisPlay(int id, int level)
    {
        heroItem = TankFactory.GetInstance().GetTankItem(id);
        if (heroItem is { } hero)
        {
            mTextureIcon.IfExists()?.SetDisplay(hero.mUIArtName);
            mSpriteBg.IfExists()?.Image = GameTool.GetHeroQualityBg(hero.mQuilty);
            mSpriteRaceBg.IfExists()?.Image = GameTool.GetRaceIcon(hero.mRaceType);
            mLabelLevel.IfExists()?.Text = LocManager.GetInstance().Format(enLanguage.KEY_LEVELUP_WORD35, level);
            mSpritePos.IfExists()?.Image = $"cardclass_{hero.mPositioningShow}";
        }
    }
}

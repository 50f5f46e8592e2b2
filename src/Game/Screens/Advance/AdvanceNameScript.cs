using Pimm.Engine.Ui;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Advance;

/// <summary>Says who somebody is, and how high: kit element AdvanceName.</summary>
public sealed class AdvanceNameScript : Component
{
    public Label? mLabelHeroName;
    public Sprite? mSpriteQuality;
    public Label? mLabelQuality;
    public List<SceneObject> mStarObj = [];

    public void SetDisplay(AdvanceRole role)
    {
        var color = GameTool.GetQualityColor(role.Quality);
        if (mLabelHeroName.Exists())
        {
            (mLabelHeroName.Text, mLabelHeroName.Color) = (role.Name, color);
        }

        if (mLabelQuality.Exists())
        {
            (mLabelQuality.Text, mLabelQuality.Color) = (role.Rank, color);
        }

        mSpriteQuality.IfExists()?.Image = GameTool.GetQualityGemIcon(role.Quality);
        for (var i = 0; i < mStarObj.Count; i++)
        {
            mStarObj[i].Active = i < GameTool.GetHeroStarNum(role.Quality);
        }
    }
}

using Pimm.Engine.Ui;
using Pimm.Game.Config;

namespace Pimm.Game.Screens.Shared;

/// <summary>The season's badge: level, stars, and the way to the next level.</summary>
public sealed class DraskSeasonLevelScript : Component
{
    public Label? mLabelSeasonPointLevel;
    public Sprite? mSpriteSeasonPointLevel;

    /// <summary>Leaves out stars that aren't reached instead of showing them dark.</summary>
    public bool mHideStar;

    public List<Sprite> mSpriteSeasonStars = [];
    public ProgressBar? mProgressBar;
    public Label? mLabelPoint;

    public void SetDisplay(int iSeasonPoints, bool bIsAnimation, int isUpLevel)
    {
        var seasons = PlayerFactory.GetInstance();
        var level = seasons.GetPlayerSeasonPointLevelByNum(iSeasonPoints);
        mLabelSeasonPointLevel.IfExists()?.Text = $"{level}";
        if (seasons.GetSeasonPointLevelItemByLevel(level) is not { } row)
        {
            return;
        }

        if (seasons.GetSeasonPointLevelItemByLevel(level + 1) is { } next && next.mSeasonPointLevel != level)
        {
            ShowWay(iSeasonPoints - row.mSeasonPointNum, next.mSeasonPointNum - row.mSeasonPointNum);
        }
        else
        {
            mLabelPoint.IfExists()?.Text = "Max";
            mProgressBar.IfExists()?.Value = 1;
        }

        mSpriteSeasonPointLevel.IfExists()?.Image = row.mSeasonIcon;
        foreach (var (index, star) in mSpriteSeasonStars.Index())
        {
            var isReached = index < row.mStarLevel;
            star.Image = isReached ? "achieve_star_on" : "achieve_star_off";
            star.Object.Active = isReached || !mHideStar;
        }
    }

    private void ShowWay(int done, int all)
    {
        mLabelPoint.IfExists()?.Text = $"{done}/{all}";
        mProgressBar.IfExists()?.Value = all > 0 ? (float)done / all : 0;
    }
}

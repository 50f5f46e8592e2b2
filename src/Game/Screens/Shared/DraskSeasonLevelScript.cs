using Pimm.Engine.Ui;
using Pimm.Game.Config;

namespace Pimm.Game.Screens.Shared;

/// <summary>The season's badge: level, stars, and the way to the next level.</summary>
public sealed class DraskSeasonLevelScript : Component
{
    /// <summary>What the tier is called.</summary>
    public Label? mLabelSeasonName;
    public Label? mLabelSeasonPointLevel;
    public Sprite? mSpriteSeasonPointLevel;

    /// <summary>Leaves out stars that aren't reached instead of showing them dark.</summary>
    public bool mHideStar;

    public List<Sprite> mSpriteSeasonStars = [];

    /// <summary>Over the others, for a badge that shows how a star is won. Each has a motion with the state "SkillTree".</summary>
    public List<Sprite> mSpriteSeasonGoldStars = [];
    public ProgressBar? mProgressBar;
    public Label? mLabelPoint;

    private const float UntilStar = 1;

    private Sprite? _changingStar;

    /// <param name="bIsAnimation">The level has just changed: its last star lights up after a moment.</param>
    /// <param name="isUpLevel">1 for a rise, 0 for a fall.</param>
    public void SetDisplay(int iSeasonPoints, bool bIsAnimation, int isUpLevel)
    {
        var seasons = PlayerFactory.GetInstance();
        var level = seasons.GetPlayerSeasonPointLevelByNum(iSeasonPoints);
        mLabelSeasonPointLevel.IfExists()?.Text = $"{level}";
        if (seasons.GetSeasonPointLevelItemByLevel(level) is not { } row)
        {
            return;
        }

        mLabelSeasonName.IfExists()?.TextId = row.mSeasonLevelNameLoc;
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
        Cancel(OnPlayStarAnimation);
        if (bIsAnimation && mSpriteSeasonGoldStars.Count > 0)
        {
            ShowChange(row.mStarLevel, isUpLevel == 1);
            return;
        }

        var places = SegmentManager.GetInstance().PlacesForStars(row.mSeasonIcon);
        foreach (var (index, star) in mSpriteSeasonStars.Index())
        {
            var isReached = index < row.mStarLevel;
            star.Image = isReached ? "achieve_star_on" : "achieve_star_off";
            star.Object.Active = isReached || (!mHideStar && index < places);
        }
    }

    private void ShowChange(int stars, bool isRise)
    {
        for (var star = 0; star < mSpriteSeasonGoldStars.Count; star++)
        {
            mSpriteSeasonStars[star].Object.Active = star < stars;
            mSpriteSeasonGoldStars[star].Object.Active = star < stars - 1 || !isRise;
        }

        _changingStar = isRise ? mSpriteSeasonGoldStars.ElementAtOrDefault(stars - 1) : null;
        After(UntilStar, OnPlayStarAnimation, realTime: true);
    }

    private void OnPlayStarAnimation()
    {
        if (_changingStar.Exists())
        {
            _changingStar.Object.Active = true;
            _changingStar.Object.Get<Motion>()?.Play("SkillTree");
        }
    }

    private void ShowWay(int done, int all)
    {
        mLabelPoint.IfExists()?.Text = $"{done}/{all}";
        mProgressBar.IfExists()?.Value = all > 0 ? (float)done / all : 0;
    }
}

using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Rankings;

/// <summary>How a ranking shows what it counts.</summary>
public enum PlayerRankingMode
{
    /// <summary>The badge of the season's level.</summary>
    GradingRankingMode,
    CupRankingMode,

    /// <summary>The number alone.</summary>
    ActivityMode,
}

/// <summary>A player in a ranking.</summary>
public sealed class DraskPlayerItemScript : ZqBaseCellScript
{
    public UITextureInfo? mTexturePlayer;
    public Label? mLabelPlayerName;
    public LabelAmbilightScript? labelLeftAmbilight;
    public Label? mLabelTeamName;
    public Label? mLabelCapNum;
    public Sprite? mSpriteCup;
    public RankSign? mLabelRankNum;
    public Sprite? mSpriteRankBg;
    public DraskSeasonLevelScript? mSeasonLevelScript;

    /// <summary>How many places the player has gained or lost.</summary>
    public SceneObject? mChangeObj;
    public Sprite? mSpriteChange;
    public Label? mLabelRankUp;
    public SceneObject? mEqualObj;

    /// <param name="index">The row of the list.</param>
    /// <param name="upNum">Places gained since the period before, if that is to be seen.</param>
    public void SetDisPlay(int index, RankPlayerInfo data, PlayerRankingMode mode, int? upNum = null)
    {
        ShowChange(upNum);
        mTexturePlayer.IfExists()?.SetDisplay(PlayerFactory.GetInstance().GetHeadPortraitIcon(data.iHeadID == 0 ? 1 : data.iHeadID));
        mLabelPlayerName.IfExists()?.Text = data.strName;
        labelLeftAmbilight.IfExists()?.SetAmbilight(data.bTokenChestValue);
        mLabelTeamName.IfExists()?.Text = data.sTeamName;
        mLabelTeamName.IfExists()?.Object.Active = data.sTeamName.Length > 0;
        mLabelCapNum.IfExists()?.Text = GameTool.Grouped(data.iRankData);
        mLabelCapNum.IfExists()?.Object.Active = mode != PlayerRankingMode.GradingRankingMode;
        mSpriteCup.IfExists()?.Object.Active = mode == PlayerRankingMode.CupRankingMode;
        if (mSeasonLevelScript.Exists())
        {
            mSeasonLevelScript.Object.Active = mode == PlayerRankingMode.GradingRankingMode;
            mSeasonLevelScript.SetDisplay(data.iValiant, false, 1);
        }

        mLabelRankNum.IfExists()?.SetDisplay(data.iRankPos);
        mSpriteRankBg.IfExists()?.Image = RankingRows.BandOf(data.strUUID, index);
    }

    private void ShowChange(int? places)
    {
        mChangeObj.IfExists()?.Active = places is not (null or 0);
        mEqualObj.IfExists()?.Active = places == 0;
        mSpriteChange.IfExists()?.Image = places > 0 ? "arrow_up" : "arrow_down";
        mLabelRankUp.IfExists()?.Text = $"{Math.Abs(places ?? 0)}";
        mLabelRankUp.IfExists()?.Color = places > 0 ? GameTool.Gained : GameTool.Missing;
    }
}

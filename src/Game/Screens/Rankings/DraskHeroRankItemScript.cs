using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Rankings;

/// <summary>A player in the ranking of a hero.</summary>
public sealed class DraskHeroRankItemScript : ZqBaseCellScript
{
    public UITextureInfo? mTexturePlayer;
    public Label? mLabelPlayerName;
    public Label? mLabelCapNum;
    public RankSign? mLabelRankNum;
    public Sprite? mSpriteBg;

    public void SetDisPlay(RankPlayerInfo data)
    {
        mTexturePlayer.IfExists()?.SetDisplay(PlayerFactory.GetInstance().GetHeadPortraitIcon(data.iHeadID == 0 ? 1 : data.iHeadID));
        mLabelPlayerName.IfExists()?.Text = data.strName;
        mLabelCapNum.IfExists()?.Text = GameTool.Grouped(data.iRankData);
        mLabelRankNum.IfExists()?.SetDisplay(data.iRankPos);
        mSpriteBg.IfExists()?.Image = RankingRows.BandOf(data.strUUID, data.iRankPos);
    }
}

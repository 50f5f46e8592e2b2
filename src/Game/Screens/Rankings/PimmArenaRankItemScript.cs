using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Rankings;

/// <summary>One of the best of the arena.</summary>
public sealed class PimmArenaRankItemScript : ZqBaseCellScript
{
    public Sprite? mSpriteBg;
    public RankSign? mRank;
    public UITextureInfo? mTextureInfoHead;
    public Label? mLabelName;
    public Label? mLabelValiant;
    public Label? mLabelFightValue;

    public string strUUID { get; private set; } = "";

    public void SetDisplay(RankPlayerInfo data)
    {
        strUUID = data.strUUID;
        mSpriteBg.IfExists()?.Image = RankingRows.BandOf(strUUID, data.iRankPos);
        mRank.IfExists()?.SetDisplay(data.iRankPos);
        mTextureInfoHead.IfExists()?.SetDisplay(PlayerFactory.GetInstance().GetHeadPortraitIcon(data.iHeadID));
        mLabelName.IfExists()?.Text = data.strName;
        mLabelValiant.IfExists()?.Text = GameTool.Grouped(data.iValiant);
        mLabelFightValue.IfExists()?.Text = GameTool.Grouped(data.iSecondRankData);
    }
}

using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Rankings;

/// <summary>A player or a clan in one of the rankings with tabs.</summary>
public sealed class RankingListItemScript : ZqBaseCellScript
{
    public Sprite? mSpriteBg;
    public RankSign? mSpriteRankingIcon;

    /// <summary>Players have a portrait, clans a flag.</summary>
    public SceneObject? mPlayerObj;
    public UITextureInfo? mHeadPortrait;
    public UITextureInfo? mFightTeamFlag;
    public Sprite? mSpriteSex;
    public Label? mLabelName;

    /// <summary>Cups of a player, members of a clan.</summary>
    public Sprite? mXuanZhang;
    public Label? mLabelCapNum;

    /// <summary>What the ranking counts.</summary>
    public Sprite? mSpriteSegmentIcon;
    public Label? mLabelSegment;

    private int mIndex;

    public void SetDisPlay(enRankingTab enType, int iIndex, RankPlayerInfo data)
    {
        mIndex = iIndex;
        mSpriteRankingIcon.IfExists()?.SetDisplay(data.iRankPos);
        SetSelect(false);

        var isClan = enType == enRankingTab.enRankingTab_FightTeam;
        mPlayerObj.IfExists()?.Active = !isClan;
        mFightTeamFlag.IfExists()?.Object.Active = isClan;
        mSpriteSex.IfExists()?.Object.Active = !isClan;
        mXuanZhang.IfExists()?.Image = isClan ? "friends" : "trophy";
        if (isClan)
        {
            mFightTeamFlag.IfExists()?.SetDisplay(FightTeamFactory.GetInstance().GetTeamFlagItem(data.iTeamFlagID)?.mIcon);
        }
        else
        {
            mHeadPortrait.IfExists()?.SetDisplay(PlayerFactory.GetInstance().GetHeadPortraitIcon(data.iHeadID));
            mSpriteSex.IfExists()?.Image = data.iSex == 0 ? "ico_nan" : "ico_nv";
        }

        mLabelName.IfExists()?.Text = isClan ? data.sTeamName : data.strName;
        mLabelCapNum.IfExists()?.Text = isClan ? $"{data.iNowMemberNum}/{data.iMaxMemberNum}" : GameTool.Grouped(data.iCupNum);
        var (icon, value) = Describe(enType, data.iRankData);
        mSpriteSegmentIcon.IfExists()?.Image = icon;
        mLabelSegment.IfExists()?.Text = value;
    }

    protected override void Created()
    {
        base.Created();
        var area = Object.Ensure<HitArea>();
        area.Press.Add(_ => SetSelect(true));
        area.Release.Add(_ => SetSelect(false));
    }

    private static (string? Icon, string? Text) Describe(enRankingTab type, int value)
    {
        var texts = LocManager.GetInstance();
        return type switch
        {
            enRankingTab.enRankingTab_Segment when SegmentManager.GetInstance().GetSegmentItem(value) is { } tier =>
                (tier.mSegmentIcon, texts.GetText(tier.mName)),
            enRankingTab.enRankingTab_TeamSegment when TeamSegmentManager.GetInstance().GetSegmentItem(value) is { } tier =>
                (tier.mSegmentIcon, $"{texts.GetText(tier.mName)} {texts.GetText(tier.mNameDes)}"),
            enRankingTab.enRankingTab_Sentiment => ("follow_on", GameTool.Grouped(value)),
            enRankingTab.enRankingTab_FightTeam => ("trophy", GameTool.Grouped(value)),
            _ => (null, ""),
        };
    }

    private void SetSelect(bool isSelected) =>
        mSpriteBg.IfExists()?.Image = isSelected ? "diban_8" : mIndex % 2 == 1 ? "diban_7" : "diban_6";
}

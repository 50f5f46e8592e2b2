using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Heroes;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Teams;

/// <summary>A member of a clan, with the orders that the player may give him.</summary>
public sealed class DraskFightTeamPlayerItemScript : ZqBaseCellScript
{
    private const int HandOver = 1533, SendAway = 569, CaptainNamesMates = 93275, NoRankBelow = 1837;

    public UITextureInfo? mTextureHead;
    public Label? mLabelName;
    public Label? mLabelJob;

    /// <summary>Cups, or the crowns that the member has won for the chest.</summary>
    public Label? mLabelCup;
    public SceneObject? mCupIconObj;
    public SceneObject? mCrownIconObj;

    public Label? mLabelIndex;
    public Label? mLabelContribution;

    /// <summary>Coloured for members who are here. Of other clans nobody needs to know.</summary>
    public Sprite? mSpriteOnline;

    public SceneObject? mOperationObj;

    private TeamMember mData = new();

    public void SetDisPlay(TeamMember data, int iIndex, string strFightUUID)
    {
        mData = data;
        ClanLook.Show(data, mTextureHead, mLabelName, duty: mLabelJob, contribution: mLabelContribution);
        mLabelIndex.IfExists()?.Text = $"{iIndex + 1}.";
        if (mSpriteOnline.Exists())
        {
            (mSpriteOnline.Object.Active, mSpriteOnline.Grey) = (strFightUUID == MyClan.UUID, data.bOnline != 1);
        }

        mLabelName.IfExists()?.Object.Get<LabelAmbilightScript>()?.SetAmbilight(data.bTokenChestValue);
        SetOperationState(false);
    }

    /// <param name="bIsShowContribution">False on the page of the chest, where crowns count.</param>
    public void SetShowProperty(bool bIsShowContribution)
    {
        mLabelCup.IfExists()?.Text = GameTool.Grouped(bIsShowContribution ? mData.iCupNum : mData.iCrownNum);
        mCupIconObj.IfExists()?.Active = bIsShowContribution;
        mCrownIconObj.IfExists()?.Active = !bIsShowContribution;
    }

    /// <param name="bShow">Shows the orders, or hides them if they are shown.</param>
    public void SetOperationState(bool bShow) => mOperationObj.IfExists()?.Active = bShow && !mOperationObj!.Active;

    public TeamMember GetTeamMember() => mData;

    public void OnUpPromotionClick()
    {
        var member = mData.strUUID;
        if (mData.iMemberRight == TeamMemberRight.en_Right_ViceCaptain)
        {
            Question.Ask(
                LocManager.GetInstance().Format(
                    HandOver, UIRichText.Plain(mData.strName), FightTeamFactory.GetJobNameByType(TeamMemberRight.en_Right_Captain)),
                () => Rank(member, TeamMemberRight.en_Right_Captain),
                isLoss: true);
        }
        else if (mData.iMemberRight == TeamMemberRight.en_Right_Elder && MyClan.Right == TeamMemberRight.en_Right_ViceCaptain)
        {
            Feedback.Warn(CaptainNamesMates);
        }
        else
        {
            Rank(member, mData.iMemberRight - 1);
        }
    }

    public void OnDemotionClick()
    {
        if (mData.iMemberRight == TeamMemberRight.en_Right_Member)
        {
            Feedback.Warn(NoRankBelow);
        }
        else
        {
            Rank(mData.strUUID, mData.iMemberRight + 1);
        }
    }

    public void OnForceQuitClick()
    {
        var (clan, member) = (MyClan.UUID, mData.strUUID);
        Question.Ask(
            LocManager.GetInstance().Format(SendAway, UIRichText.Plain(mData.strName)),
            () => Own.Clan?.SendForceQuitFightTeamMemberRequest(clan, member),
            isLoss: true);
    }

    public void OnPlayerDetailClick() => DraskActorSgl.GetInstance().Open(mData.strUUID);

    private static void Rank(string member, TeamMemberRight right) => Own.Clan?.SendChangeFightTeamRightRequest(right, member, MyClan.UUID);
}

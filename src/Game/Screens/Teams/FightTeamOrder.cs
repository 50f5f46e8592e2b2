using Pimm.Engine.Ui;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Teams;

/// <summary>What the player may order a member of the clan, beside his row.</summary>
public sealed class FightTeamOrder : Component
{
    private const int HandOver = 3113, NoLongerMate = 3114, SendAway = 3115, NoLongerGuide = 3108;
    private const int MakeGuideQuestion = 723, MakeMateQuestion = 726;
    private const int EnoughMates = 816, EnoughGuides = 817;

    public SceneObject? mRoot;
    public Widget? mBg;
    public SceneObject? mCaptainObj;
    public SceneObject? mViceCaptainObj;
    public SceneObject? mMemberObj;
    public SceneObject? mCommandObj;
    public SceneObject? mQuitObj;
    public Label? mLabelOrder;

    private TeamMember mData = new();

    public void Open(TeamMember data, SceneObject row)
    {
        mData = data;
        var isCaptain = MyClan.Right == TeamMemberRight.en_Right_Captain;
        var isMate = data.iMemberRight == TeamMemberRight.en_Right_ViceCaptain;
        var isBelow = ClanRules.MayExpel(MyClan.Right, data.iMemberRight);
        mCaptainObj.IfExists()?.Active = isCaptain && isMate;
        mViceCaptainObj.IfExists()?.Active = isCaptain && isBelow && !isMate;
        mMemberObj.IfExists()?.Active = isCaptain && isMate;
        mCommandObj.IfExists()?.Active = isCaptain;
        mQuitObj.IfExists()?.Active = isBelow;
        mLabelOrder.IfExists()?.Text = Text(
            data.bDirector ? (int)enLanguage.KEY_FIGHTTEAM_ORDER_NOAPPOINTCOMMAND : (int)enLanguage.KEY_FIGHTTEAM_ORDER_APPOINTCOMMAND);
        if (mRoot.Exists() && mBg.Exists())
        {
            InfoShowScript.Place(mRoot, row.Position, mBg.Extent * GrowsInTallWindows.ScaleOf(mBg));
        }
    }

    public void OnCommandClick()
    {
        var (appoint, member) = (!mData.bDirector, mData.strUUID);
        if (appoint && Own.Clan?.mPlayerTeamInfo is { } team && team.iDirectorCount >= team.iDirectorMaxCount)
        {
            Feedback.Warn(EnoughGuides);
        }
        else
        {
            Ask(appoint ? MakeGuideQuestion : NoLongerGuide, clans => clans.SendAppointCommondRequest(appoint, member, MyClan.UUID));
        }
    }

    public void OnOrderWaytoCaptain() => AskForRank(HandOver, TeamMemberRight.en_Right_Captain);

    public void OnOrderWaytoViceCaptain()
    {
        if (Own.Clan?.ViceCapNum() >= ClanRules.MostFirstMates)
        {
            Feedback.Warn(EnoughMates);
        }
        else
        {
            AskForRank(MakeMateQuestion, TeamMemberRight.en_Right_ViceCaptain);
        }
    }

    public void OnOrderNoWaytoViceCaptain() => AskForRank(NoLongerMate, TeamMemberRight.en_Right_Member);

    public void OnOrderForcedLevel()
    {
        var member = mData.strUUID;
        Ask(SendAway, clans => clans.SendForceQuitFightTeamMemberRequest(MyClan.UUID, member), isLoss: true);
    }

    public void OnCloseClick() => FightTeamOrderSgl.PopHidden();

    private static string Text(int id) => LocManager.GetInstance().GetText(id) ?? "";

    private void AskForRank(int question, TeamMemberRight rank)
    {
        var member = mData.strUUID;
        Ask(question, clans => clans.SendChangeFightTeamRightRequest(rank, member, MyClan.UUID), isLoss: rank == TeamMemberRight.en_Right_Captain);
    }

    /// <summary>Shows once more whom it is about. Any answer closes the orders.</summary>
    private void Ask(int question, Action<FightTeamSystem> send, bool isLoss = false) => UIMessageBoxSgl.GetInstance().Open(
        new MessageBoxData
        {
            mMessageBoxType = enMessageBoxType.enType_YES_NO,
            mMessageBoxShowType = enMessageBoxShowType.enType_Player,
            mTitle = Text((int)enLanguage.KEY_MESSAGEBOX_NOTICE),
            mContent = Text(question),
            mLeftBtnDes = Text((int)enLanguage.KEY_MESSAGEBOX_CANCEL),
            mRightBtnDes = Text((int)enLanguage.KEY_MESSAGEBOX_OK),
            mIsLoss = isLoss,
            mPlayerName = mData.strName,
            mHeadID = mData.iHeadID,
            mIsMan = mData.iSex == 0,
            mDanID = mData.iTeamSegment,
            mRank = mData.iSegment,
        },
        answer =>
        {
            UIMessageBoxSgl.PopHidden();
            if (answer == enClickType.enType_YES && Own.Clan is { } clans)
            {
                send(clans);
            }

            FightTeamOrderSgl.PopHidden();
        });
}

[Screen("FightTeamOrder", enFuncName.enFuncName_FightTeamOrder)]
public sealed class FightTeamOrderSgl : ScreenSgl<FightTeamOrderSgl, FightTeamOrder>
{
    /// <param name="row">The orders hang there.</param>
    public void Open(TeamMember data, SceneObject row) => Show()?.Open(data, row);
}

using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Teams;

/// <summary>How far the clan has come, who is in it, and the gifts that they give each other.</summary>
public sealed class Pimm_FightTeamDetailInfo : Component
{
    private const int GiftsToday = 2704, EnoughGiven = 2830, NobodyLeft = 2831, OfficersOnly = 1495;

    public Pimm_CampSampleInfoScript? mCampSampleInfo;
    public Label? mLabelActiveValue;
    public ProgressBar? mProgressBar;
    public Label? mLabelExpValue;
    public Label? mLabelID;
    public ZqGridScript? mGrid;
    public Pimm_FightTeamApplyScript? mFightTeamApply;
    public Label? mLabelGiftLimit;
    public SceneObject? mApplyRedObj;

    /// <summary>Shows the applications. A touch says who may see them.</summary>
    public Button? mApplyBtn;

    private readonly List<TeamMember> mTeamMember = [];

    private static bool IsOfficer => MyClan.Right <= TeamMemberRight.en_Right_ViceCaptain;

    private IEnumerable<Pimm_FightTeamMemberScript> Cells => mGrid.IfExists()?.GetListData().OfType<Pimm_FightTeamMemberScript>() ?? [];

    public void SetDisplay(string strFightTeamUUID)
    {
        Own.Clan?.SendMemberListRequest(strFightTeamUUID);
        Own.Clan?.SendApplyRedPointListRequest(strFightTeamUUID);
        HandleRefreshFightTeamInfoEvent();
    }

    public void OnQuitFightTeam() => Leaving.Ask(mTeamMember.Count);

    public void OnApplyClick()
    {
        if (IsOfficer)
        {
            mFightTeamApply.IfExists()?.SetDisplay();
        }
        else
        {
            Feedback.Warn(OfficersOnly);
        }
    }

    /// <summary>A gift for everybody who has had none today, as far as the day's gifts go.</summary>
    public void OnOnceGiftClick()
    {
        if (Own.Clan is not { mGiftPlayerRecord: not null } clans)
        {
            return;
        }

        var left = FightTeamFactory.GiftSendLimit - clans.iSendGiftCount;
        var gifts = Cells.Where(cell => cell.CanBeGiven).Take(left).Select(cell => Pimm_FightTeamMemberScript.GiftFor(cell.mTeamMember!)).ToList();
        if (gifts.Count > 0)
        {
            clans.SendPlayerGiftSendRequest(gifts);
        }
        else
        {
            Feedback.Warn(left < 1 ? EnoughGiven : NobodyLeft);
        }
    }

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_UI_REFRESH_FIGHTTEAM_DETAIL, (_, _) => HandleRefreshFightTeamInfoEvent());
        this.Listen(GlobalEventDef.EVENT_UI_REFRESH_FIGHTTEAM_MEMBERLIST, (_, _) => HandleRefreshFightTeamMemberListEvent());
        this.Listen(GlobalEventDef.EVENT_UI_REFRESH_FIGHTTEAM_APPLYREDPOINT, (_, _) => ShowApplyRed());
        this.Listen(GlobalEventDef.EVENT_PIMM_FIGHTTEAM_GIFTRECORD, (_, args) => HandleGiftRecordEvent((CMD_GET_PLAYERRECORD_SC)args!));
        this.Listen(GlobalEventDef.EVENT_PIMM_FIGHTTEAM_GIFTSEND, (_, _) => Own.Clan?.SendPlayerRecordRequest());
        this.Listen(GlobalEventDef.EVENT_PIMM_FIGHTTEAM_GIFTRECV, (_, args) => HandleGiftRecvEvent((CMD_RECV_MAGICGIFT_SC)args!));
        if (mGrid.IfExists() is { } grid)
        {
            grid.onSetCell += cell => (cell as Pimm_FightTeamMemberScript)?.SetDisplay(mTeamMember[cell.Index], isOwnClan: true);
            grid.onCellClick += (row, col, cell) => Pimm_PlayerSampleInfoSgl.GetInstance().Open(
                mTeamMember[grid.IndexOf(row, col)].strUUID, cell, PimmPlayerSampleInfoShowMode.PimmPlayerSampleInfoShowMode_FightTeam);
        }
    }

    private void HandleRefreshFightTeamInfoEvent()
    {
        if (Own.Clan?.mPlayerTeamInfo is { } team)
        {
            mCampSampleInfo.IfExists()?.SetDisplay(team);
            ClanLook.Show(team, activity: mLabelActiveValue, code: mLabelID);
            ClanLook.ShowProgress(team, mProgressBar, mLabelExpValue);
            mApplyBtn.IfExists()?.Grey = !IsOfficer;
        }

        ShowApplyRed();
    }

    private void ShowApplyRed() => mApplyRedObj.IfExists()?.Active = IsOfficer && Own.Clan?.bIsApplyRed == true;

    private void HandleRefreshFightTeamMemberListEvent()
    {
        if (Own.Clan is { } clans && clans.mMemberTeamUUID == MyClan.UUID)
        {
            mTeamMember.Clear();
            mTeamMember.AddRange(clans.mTeamMember);
            mGrid.IfExists()?.SetCount(mTeamMember.Count, bResetMode: false);
            clans.SendPlayerRecordRequest();
        }
    }

    private void HandleGiftRecordEvent(CMD_GET_PLAYERRECORD_SC record)
    {
        foreach (var cell in Cells)
        {
            if (cell.mTeamMember is { } member && !MyClan.IsMe(member.strUUID))
            {
                cell.SetSendGiftBtn(record.lstPlayerRecordInfoSend.Exists(gift => gift.strUUID == member.strUUID));
                cell.SetGetGiftBtn(record.lstPlayerRecordInfoRecv.Find(gift => gift.strUUID == member.strUUID)?.lstMagicGiftInfo.FirstOrDefault());
            }
        }

        mLabelGiftLimit.IfExists()?.Text =
            LocManager.GetInstance().Format(GiftsToday, record.lstPlayerRecordInfoSend.Count, FightTeamFactory.GiftSendLimit);
    }

    private static void HandleGiftRecvEvent(CMD_RECV_MAGICGIFT_SC reply)
    {
        Own.Clan?.SendPlayerRecordRequest();
        var awards = ItemFactory.GetInstance().CSVStringToAwardUnitList(reply.strAward);
        ElementFactory.SendElementsToMap(awards);
        UIRewardsShowSgl.GetInstance().Open(awards);
    }
}

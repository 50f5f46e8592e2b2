using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Teams;

/// <summary>The card of a clan that the player could join.</summary>
public sealed class Pimm_FightTeamSampleInfo : Component
{
    public UITextureInfo? mTextureFightTeamInfo;
    public Label? mLabelFightTeamName;
    public Label? mLabelLevel;
    public Label? mLabelActiveValue;
    public Label? mLabelNum;
    public Label? mLabelID;
    public Label? mLabelConditions;
    public Label? mLabelDeclaration;
    public SceneObject? mApplyBtnObj;

    /// <summary>Says that the player has asked already.</summary>
    public SceneObject? mApplyDesObj;
    public ZqGridScript? mGrid;

    private readonly List<TeamMember> mTeamMember = [];
    private string mStrFightTeamUUID = "";

    public void Open(string strFightTeamUUID, bool isCanApply)
    {
        mStrFightTeamUUID = strFightTeamUUID;
        Ask();
        ShowApply(isCanApply);
    }

    public void SetDisplay(CMD_TEAM_GET_TEAMINFO_SC data)
    {
        ClanLook.Show(
            data, mTextureFightTeamInfo, mLabelFightTeamName, mLabelLevel, mLabelNum,
            activity: mLabelActiveValue, code: mLabelID, notice: mLabelDeclaration, type: mLabelConditions);
        mApplyBtnObj.IfExists()?.Active &= data.iTeamType is not em_team_type.em_team_type_close;
    }

    public void OnApplyClick() => Own.Clan?.SendApplyJoinFightTeamRequest(mStrFightTeamUUID);

    public void OnCloseClick() => Pimm_FightTeamSampleInfoSgl.PopHidden();

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_UI_REFRESH_FIGHTTEAM_DETAIL, (_, _) => HandleRefreshFightTeamInfoEvent());
        this.Listen(GlobalEventDef.EVENT_UI_REFRESH_FIGHTTEAM_MEMBERLIST, (_, _) => HandleRefreshFightTeamMemberListEvent());
        this.Listen(GlobalEventDef.EVENT_UI_SEND_REFRESH_FIGHTTEAMLIST, (_, _) => ShowApply(false));
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => Ask());
        if (mGrid.IfExists() is { } grid)
        {
            grid.onSetCell += cell => (cell as Pimm_FightTeamMemberScript)?.SetDisplay(mTeamMember[cell.Index], isOwnClan: false);
            grid.onCellClick += (row, col, cell) => Pimm_PlayerSampleInfoSgl.GetInstance().Open(
                mTeamMember[grid.IndexOf(row, col)].strUUID, cell, PimmPlayerSampleInfoShowMode.PimmPlayerSampleInfoShowMode_Normal);
        }
    }

    private void Ask()
    {
        Own.Clan?.SendFightTeamDetailRequest(mStrFightTeamUUID);
        Own.Clan?.SendMemberListRequest(mStrFightTeamUUID);
    }

    private void HandleRefreshFightTeamInfoEvent()
    {
        // Other screens ask for clans, too.
        if (Own.Clan?.mOtherTeamInfo is { } team && team.strTeamUUID == mStrFightTeamUUID)
        {
            SetDisplay(team);
        }
    }

    private void HandleRefreshFightTeamMemberListEvent()
    {
        if (Own.Clan is { } clans && clans.mMemberTeamUUID == mStrFightTeamUUID)
        {
            mTeamMember.Clear();
            mTeamMember.AddRange(clans.mTeamMember);
            mGrid.IfExists()?.SetCount(mTeamMember.Count, bResetMode: false);
        }
    }

    private void ShowApply(bool isCanApply)
    {
        mApplyBtnObj.IfExists()?.Active = isCanApply;
        mApplyDesObj.IfExists()?.Active = !isCanApply;
    }
}

[Screen("FightTeamSampleInfo", enFuncName.enFuncName_Pimm_FightTeamSampleInfo)]
public sealed class Pimm_FightTeamSampleInfoSgl : ScreenSgl<Pimm_FightTeamSampleInfoSgl, Pimm_FightTeamSampleInfo>
{
    /// <param name="isCanApply">The player hasn't asked this clan yet.</param>
    public void Open(string strFightTeamUUID, bool isCanApply) => Show()?.Open(strFightTeamUUID, isCanApply);
}

using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Teams;

/// <summary>
/// A clan with its members and its chest, alone or as a part of the social screen. Whoever has none can join it here; members give
/// gold, captains run it.
/// </summary>
public sealed partial class DraskFightTeamInfoScript : Component
{
    private const int Join = 1698, Asked = 688, Leave = 1721;

    public Label? mLabelName;
    public Label? mLabelNotice;
    public Label? mLabelCup;
    public Label? mLabelCode;
    public Label? mLabelLevel;
    public Label? mLabelProgress;
    public ProgressBar? mProgressBar;
    public Label? mLabelApplyType;

    /// <summary>Only where cups are needed to join.</summary>
    public SceneObject? mNeedCupObj;
    public Label? mLabelNeedCup;
    public Label? mLabelMember;
    public UITextureInfo? mTextureFlag;

    /// <summary>All that the answer of the server fills.</summary>
    public SceneObject? mCardObj;

    /// <summary>Joins, or leaves.</summary>
    public Sprite? mSpriteJoinBtn;
    public Label? mLabelQuit;

    public SceneObject? mApplyBtnObj;
    public SceneObject? mApplyRedObj;
    public SceneObject? mContributionBtnObj;
    public SceneObject? mChangeBtnObj;

    /// <summary>Holds the form with which the captain changes the clan.</summary>
    public SceneObject? mChangeObj;
    public DraskFightTeamCreateScript? mChangeForm;
    public ZqGridScript? mGrid;
    public ZqTabControlScript? mTabControl;

    private readonly List<TeamMember> mTeamMemberList = [];
    private string mStrTeamUUID = "";
    private CMD_TEAM_GET_TEAMINFO_SC? mOtherData;
    private bool _showsChest;

    private bool IsOwn => MyClan.Exists && mStrTeamUUID == MyClan.UUID;

    public void Open(string strTeamUUID)
    {
        mStrTeamUUID = strTeamUUID;
        mCardObj.IfExists()?.Active = false;
        OnChangeCloseClick();
        OnContributionCloseClick();
        OnTabClick(0);
        Ask();
    }

    /// <summary>How many crowns the player has won for the chest.</summary>
    public int GetPlayerCrownNum() => Me?.iCrownNum ?? 0;

    /// <param name="page">0 the members, 1 the chest.</param>
    public void OnTabClick(int page)
    {
        _showsChest = page == 1;
        mTabControl.IfExists()?.OnClickTab(page);
        foreach (var cell in Cells)
        {
            cell.SetShowProperty(!_showsChest);
        }
    }

    public void OnSendApplyClick()
    {
        if (mOtherData is not { } team)
        {
            return;
        }

        if (IsOwn)
        {
            Leaving.Ask(team.iMemberCount);
        }
        else
        {
            Joining.Ask(team);
        }
    }

    public void OnApplyClick() => DraskFightTeamApplySgl.GetInstance().Open();

    public void OnChangeFightTeamInfoClick()
    {
        mChangeObj.IfExists()?.Active = true;
        mChangeForm.IfExists()?.SetDisplay();
    }

    public void OnChangeCloseClick() => mChangeObj.IfExists()?.Active = false;

    public void OnCloseClick() => DraskFightTeamInfoSgl.PopHidden();

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_UI_REFRESH_FIGHTTEAM_DETAIL, (_, _) => HandleRefreshFightTeamInfoEvent());
        this.Listen(GlobalEventDef.EVENT_UI_REFRESH_FIGHTTEAM_MEMBERLIST, (_, _) => HandleRefreshFightTeamMemberListEvent());
        this.Listen(GlobalEventDef.EVENT_UI_REFRESH_FIGHTTEAM_APPLYREDPOINT, (_, _) => ShowApplyRed());
        this.Listen(GlobalEventDef.EVENT_UI_SEND_REFRESH_FIGHTTEAMLIST, (_, _) => Ask());
        this.Listen(GlobalEventDef.EVENT_UI_CREATE_FIGHTTEAM, (_, _) => HandleChanged());
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) =>
        {
            // A hidden page may still be that of a clan which the player has left.
            if (Object.IsShown)
            {
                Ask();
            }
        });
        if (mGrid.IfExists() is { } grid)
        {
            grid.onSetCell += HandleSetCell;
            grid.onCellClick += (_, _, cell) => HandleCellClick(cell.Get<DraskFightTeamPlayerItemScript>()!);
        }
    }

    private TeamMember? Me => mTeamMemberList.Find(member => MyClan.IsMe(member.strUUID));

    private IEnumerable<DraskFightTeamPlayerItemScript> Cells => mGrid.IfExists()?.GetListData().OfType<DraskFightTeamPlayerItemScript>() ?? [];

    private void Ask()
    {
        if (mStrTeamUUID.Length > 0)
        {
            Own.Clan?.SendFightTeamDetailRequest(mStrTeamUUID);
            Own.Clan?.SendMemberListRequest(mStrTeamUUID);
        }

        if (IsOwn)
        {
            Own.Clan?.SendApplyRedPointListRequest(mStrTeamUUID);
        }
    }

    private void HandleChanged()
    {
        OnChangeCloseClick();
        Ask();
    }

    private void HandleRefreshFightTeamInfoEvent()
    {
        // Other screens ask for clans, too.
        if (Own.Clan?.mOtherTeamInfo is { } team && team.strTeamUUID == mStrTeamUUID)
        {
            mOtherData = team;
            SetDisPlay(team);
            mCardObj.IfExists()?.Active = true;
        }
    }

    private void SetDisPlay(CMD_TEAM_GET_TEAMINFO_SC team)
    {
        ClanLook.Show(
            team, mTextureFlag, mLabelName, mLabelLevel, mLabelMember, mLabelCup, code: mLabelCode, notice: mLabelNotice, type: mLabelApplyType);
        ClanLook.ShowProgress(team, mProgressBar, mLabelProgress);
        mNeedCupObj.IfExists()?.Active = team.iTeamCupNumMin > 0;
        mLabelNeedCup.IfExists()?.Text = GameTool.Grouped(team.iTeamCupNumMin);

        var reason = IsOwn ? 0 : Joining.WhyNot(team);
        mSpriteJoinBtn.IfExists()?.Image = IsOwn ? "btn_red_M" : "btn_yellow_M";
        mSpriteJoinBtn.IfExists()?.Grey = reason != 0;
        mLabelQuit.IfExists()?.Text = LocManager.GetInstance().GetText(IsOwn ? Leave : reason == Joining.AskedAlready ? Asked : Join);
        mContributionBtnObj.IfExists()?.Active = IsOwn && FightTeamFactory.GetInstance().GetTeamGroupItem(team.iTeamLevel) is { mUpCost: > 0 };
        mApplyBtnObj.IfExists()?.Active = IsOwn && MyClan.Right <= TeamMemberRight.en_Right_ViceCaptain;
        mChangeBtnObj.IfExists()?.Active = IsOwn && ClanRules.MayEdit(MyClan.Right);
        ShowApplyRed();
        ShowChest(team);
    }

    private void ShowApplyRed() => mApplyRedObj.IfExists()?.Active = Own.Clan?.bIsApplyRed == true;

    private void HandleRefreshFightTeamMemberListEvent()
    {
        if (Own.Clan is { } clans && clans.mMemberTeamUUID == mStrTeamUUID)
        {
            mTeamMemberList.Clear();
            mTeamMemberList.AddRange(clans.mTeamMember.Order(new CompareTeamMemberItem()));
            mGrid.IfExists()?.SetCount(mTeamMemberList.Count, bResetMode: false);
            UpdateChestState();
            if (mOtherData is { } team && team.strTeamUUID == mStrTeamUUID && team.iMemberCount != mTeamMemberList.Count)
            {
                // Somebody has come or gone since the clan was described.
                clans.SendFightTeamDetailRequest(mStrTeamUUID);
            }
        }
    }

    private void HandleSetCell(ZqBaseCellScript cell)
    {
        if (cell is DraskFightTeamPlayerItemScript row)
        {
            var place = cell.Index;
            row.SetDisPlay(mTeamMemberList[place], place, mStrTeamUUID);
            row.SetShowProperty(!_showsChest);
        }
    }

    /// <summary>Shows what the player may do with a member, and nothing for all others.</summary>
    private void HandleCellClick(DraskFightTeamPlayerItemScript clicked)
    {
        if (IsOwn && MyClan.Right <= TeamMemberRight.en_Right_ViceCaptain)
        {
            foreach (var cell in Cells)
            {
                cell.SetOperationState(cell == clicked && ClanRules.Outranks(MyClan.Right, clicked.GetTeamMember().iMemberRight));
            }
        }
    }
}

[Screen("FightTeamInfo", enFuncName.enFuncName_DraskFightTeamInfo, hidesBottom: true)]
public sealed class DraskFightTeamInfoSgl : ScreenSgl<DraskFightTeamInfoSgl, DraskFightTeamInfoScript>
{
    public void Open(string strUUID) => Show()?.Open(strUUID);

    protected override void Created() =>
        this.Listen(GlobalEventDef.EVENT_UI_QUIT_FIGHTTEAM, (_, _) => UIRootCacheManager.DoLeave(enFuncName.enFuncName_DraskFightTeamInfo));
}

using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Teams;

/// <summary>The pages of a clan.</summary>
public enum enTypeFightTeamDetail
{
    enTypeFightTeamDetail_Info,
    enTypeFightTeamDetail_Member,
    enTypeFightTeamDetail_Group,
    enTypeFightTeamDetail_Honor,
    enTypeFightTeamDetail_Apply,
}

/// <summary>A clan in pages. Groups and applications are for its members.</summary>
public sealed class UIFightTeamDetail : Component
{
    public UIFightTeamDetailInfo? mFightTeamDetailInfo;
    public UIFightTeamMember? mFightTeamMember;
    public UIFightTeamGroup? mFightTeamGroup;
    public UIFightTeamHonor? mFightTeamHonor;
    public UIFightTeamApply? mFightTeamApply;
    public ZqTabControlScript? mTabControl;

    /// <summary>Only for the player's own clan.</summary>
    public List<SceneObject> mOwnTabs = [];
    public SceneObject? mRedPointObj;

    private string mStrTeamUUID = "";
    private int mEnType;

    public void Open(string strTeamUUID, bool bRedPoint, enTypeFightTeamDetail enType)
    {
        mStrTeamUUID = strTeamUUID;
        var isSelf = strTeamUUID == MyClan.UUID;
        mOwnTabs.ForEach(tab => tab.Active = isSelf);
        mRedPointObj.IfExists()?.Active = bRedPoint;
        OnTabClick((int)enType);
    }

    /// <summary>Each look at a page asks for it anew.</summary>
    /// <param name="page">An <see cref="enTypeFightTeamDetail"/>.</param>
    public void OnTabClick(int page)
    {
        mEnType = page;
        mTabControl.IfExists()?.OnClickTab(page);
        switch ((enTypeFightTeamDetail)page)
        {
            case enTypeFightTeamDetail.enTypeFightTeamDetail_Info:
                mFightTeamDetailInfo.IfExists()?.Open(mStrTeamUUID);
                break;

            case enTypeFightTeamDetail.enTypeFightTeamDetail_Member:
                mFightTeamMember.IfExists()?.Open(mStrTeamUUID);
                break;

            case enTypeFightTeamDetail.enTypeFightTeamDetail_Group:
                Own.Clan?.SendGroupListRequest(mStrTeamUUID);
                break;

            case enTypeFightTeamDetail.enTypeFightTeamDetail_Honor:
                Own.Clan?.SendHonorListRequest(mStrTeamUUID);
                break;

            default:
                mFightTeamApply.IfExists()?.Open();
                break;
        }
    }

    public void OnCloseEvent() => UIFightTeamDetailSgl.PopHidden();

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_UI_QUIT_FIGHTTEAM, (_, _) => UIRootCacheManager.DoPopUntil(enFuncName.enFuncName_FightTeamDetail));
        this.Listen(GlobalEventDef.EVENT_UI_REFRESH_FIGHTTEAM_APPLYREDPOINT, (_, args) => mRedPointObj.IfExists()?.Active = ((EventArgs_FightTeamApplyRed)args!).data.bIsRed);

        // Whoever has just been taken in sees more of the clan.
        this.Listen(GlobalEventDef.EVENT_UI_CREATE_FIGHTTEAM, (_, _) => Open(mStrTeamUUID, Own.Clan?.bIsApplyRed == true, (enTypeFightTeamDetail)mEnType));
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => OnTabClick(mEnType));
        this.Listen(GlobalEventDef.EVENT_CHAMPIONSHIP_JOINMATCH, (_, _) => OnTabClick((int)enTypeFightTeamDetail.enTypeFightTeamDetail_Group));
        this.Listen(GlobalEventDef.EVENT_UI_FIGHTTEAM_INVITATION_ANSWER, (_, _) => OnTabClick((int)enTypeFightTeamDetail.enTypeFightTeamDetail_Group));
    }
}

[Screen("FightTeamDetail", enFuncName.enFuncName_FightTeamDetail, hidesBottom: true)]
public sealed class UIFightTeamDetailSgl : ScreenSgl<UIFightTeamDetailSgl, UIFightTeamDetail>
{
    [Link("clan")]
    internal static void Open(string strTeamUUID, SceneObject? anchor) =>
        GetInstance().Open(strTeamUUID, false, enTypeFightTeamDetail.enTypeFightTeamDetail_Info);

    /// <param name="bRedPoint">Somebody waits to be let in.</param>
    public void Open(string strTeamUUID, bool bRedPoint, enTypeFightTeamDetail enType) => Show()?.Open(strTeamUUID, bRedPoint, enType);
}

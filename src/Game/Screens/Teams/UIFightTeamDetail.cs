using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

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
    private const int WhatChampionshipsAre = 93295, NeedsGroup = 93296, AllRight = 724;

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

    /// <summary>Asks what there is. The answer says whether the player's group is on the list already, or called.</summary>
    public void OnChampionshipClick() => Send(
        new()
        {
            iCmd = GAMECMD.CMD_CHAMPIONSHIP_QUERY_LIST,
            csQueryChampionshipList = new() { iQueryTyep = (int)enChampionshipType.enChampionshipType_Official },
        });

    public void OnCloseEvent() => UIFightTeamDetailSgl.PopHidden();

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_UI_QUIT_FIGHTTEAM, (_, _) => UIRootCacheManager.DoLeave(enFuncName.enFuncName_FightTeamDetail));
        this.Listen(GlobalEventDef.EVENT_UI_REFRESH_FIGHTTEAM_APPLYREDPOINT, (_, _) => mRedPointObj.IfExists()?.Active = Own.Clan?.bIsApplyRed == true);

        // Whoever has just been taken in sees more of the clan.
        this.Listen(GlobalEventDef.EVENT_UI_CREATE_FIGHTTEAM, (_, _) => Open(mStrTeamUUID, Own.Clan?.bIsApplyRed == true, (enTypeFightTeamDetail)mEnType));
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => OnTabClick(mEnType));
        this.Listen(GlobalEventDef.EVENT_CHAMPIONSHIP_JOINMATCH, (_, _) => ShowGroups());
        this.Listen(GlobalEventDef.EVENT_UI_FIGHTTEAM_INVITATION_ANSWER, (_, _) => ShowGroups());
        this.Listen(message =>
        {
            if (message.scChampionshipQueryList is { szList: [var championship, ..] })
            {
                Offer(championship);
            }
            else if (message.scChampionshipQueryList is { iResult: not 0 })
            {
                // Their page says how to get into one.
                ShowGroups();
                var texts = LocManager.GetInstance();
                UIMessageBoxSgl.GetInstance().Open(new MessageBoxData
                {
                    mMessageBoxType = enMessageBoxType.enType_OK,
                    mTitle = texts.GetText(enLanguage.KEY_CHAMPIONSHIP_INVITE_TITLE),
                    mContent = texts.GetText(NeedsGroup),
                    mMidBtnDes = texts.GetText(AllRight),
                });
            }
        });
    }

    private static void Send(CSMessage message) => PBNetworkWrapper.SendData(message);

    private void ShowGroups() => OnTabClick((int)enTypeFightTeamDetail.enTypeFightTeamDetail_Group);

    private void Offer(ChampionshipUnit championship)
    {
        if (championship.iState == (int)enChampionshipState.enState_InFight)
        {
            GoingAway.AskAboutUnsaved(() => Send(new() { iCmd = GAMECMD.CMD_CHAMPIONSHIP_CLICK_ATTEND, csChampionshipClickAttend = new() }));
        }
        else if (championship.bHaveReport)
        {
            ShowGroups();
        }
        else
        {
            Question.Ask(
                LocManager.GetInstance().Format(WhatChampionshipsAre, championship.iCurGroupCount),
                () => Send(new() { iCmd = GAMECMD.CMD_TEAM_JOIN_MATCH, csTeamJoinMatch = new() { strMatchId = championship.strMatchId } }),
                title: (int)enLanguage.KEY_CHAMPIONSHIP_INVITE_TITLE,
                no: (int)enLanguage.KEY_CHAMPIONSHIP_INVITE_NO,
                yes: (int)enLanguage.KEY_CHAMPIONSHIP_INVITE_YES);
        }
    }
}

[Screen("FightTeamDetail", enFuncName.enFuncName_FightTeamDetail, hidesBottom: true)]
public sealed class UIFightTeamDetailSgl : ScreenSgl<UIFightTeamDetailSgl, UIFightTeamDetail>
{
    [Link("clan")]
    internal static void Open(string strTeamUUID, SceneObject? anchor) =>
        GetInstance().Open(strTeamUUID, false, enTypeFightTeamDetail.enTypeFightTeamDetail_Info);

    /// <summary>The groups of the player's own clan, which fight for the prizes of championships.</summary>
    public static void OpenGroups() => GetInstance().Open(MyClan.UUID, Own.Clan?.bIsApplyRed == true, enTypeFightTeamDetail.enTypeFightTeamDetail_Group);

    /// <param name="bRedPoint">Somebody waits to be let in.</param>
    public void Open(string strTeamUUID, bool bRedPoint, enTypeFightTeamDetail enType) => Show()?.Open(strTeamUUID, bRedPoint, enType);
}

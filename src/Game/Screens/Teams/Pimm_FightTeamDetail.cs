using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Base;
using Pimm.Game.Guide;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Teams;

public enum Pimm_FightTeamDetailType
{
    /// <summary>Opens with the bosses.</summary>
    Pimm_FightTeamDetailType_Boss,

    /// <summary>Opens with the members.</summary>
    Pimm_FightTeamDetailType_Info,
}

/// <summary>The player's clan: its people on their stage, and the ways to all that they do together.</summary>
public sealed class Pimm_FightTeamDetail : Component
{
    private const int CaptainOnly = 10038, CaptainsWord = 2602, NoWord = 2989;
    private const int Continue = 8;

    public Pimm_FightTeamBoss? mBossObj;
    public Pimm_FightTeamDetailInfo? mFightTeamObj;

    /// <summary>Holds the info panel, which it shows and hides.</summary>
    public SceneObject? mFightTeamObjParent;

    public PimmCurrencyPropertyScript? mCurrencyProperty;

    /// <summary>All of the screen. Visitors of an island don't see it.</summary>
    public SceneObject? mFightTeamRoot;

    /// <summary>The members on their stage, which make room for the bosses.</summary>
    public SceneObject? mMembersObj;
    public SceneObject? mWaysObj;

    /// <summary>The captain's place is the first.</summary>
    public List<Pimm_RoleAnimationScript> mRoleAnimations = [];
    public Pimm_CampSampleInfoScript? mCampSampleInfo;
    public Label? mLabelActivityVlaue;
    public SceneObject? mApplyRed;
    public SceneObject? mChatRed;

    /// <summary>Changes the clan. A touch says who may.</summary>
    public Button? mModifyBtn;

    private bool _cameFromMembers;

    public void Open(Pimm_FightTeamDetailType type)
    {
        // Whoever has a clan already learns no less.
        GuideManager.GuideStepFinish(enGuide.GuideFightTeam, 2);
        _cameFromMembers = false;
        ShowBosses(type == Pimm_FightTeamDetailType.Pimm_FightTeamDetailType_Boss);
        Ask();
        mCurrencyProperty.IfExists()?.SetDisplay(Currencies.Gold, Currencies.Diamonds);
        ShowRedDots();
    }

    public void OnBossClick()
    {
        if (CoinInfoPanel.isFuncitonOpen((int)enFunctionOpen.KEY_FUNCTION_TEAMBOSS, isTips: true))
        {
            _cameFromMembers = true;
            ShowBosses(true);
        }
    }

    public void OnBossCloseClick()
    {
        _cameFromMembers = false;
        ShowBosses(false);
    }

    public void OnFightTeamInfoClick()
    {
        mFightTeamObjParent.IfExists()?.Active = true;
        mFightTeamObj.IfExists()?.SetDisplay(MyClan.UUID);
    }

    /// <summary>Groups, honours and more room are on the clan's pages.</summary>
    public void OnGroupsClick() => UIFightTeamDetailSgl.OpenGroups();

    public void OnFightTeamInfoCloseClick() => mFightTeamObjParent.IfExists()?.Active = false;

    public void OnModifyClick()
    {
        if (ClanRules.MayEdit(MyClan.Right))
        {
            Pimm_JoinFightTeamSgl.GetInstance().Open(Pimm_JoinFightTeam.Pimm_JoinFightTeam_ModifyFightTeam);
        }
        else
        {
            Feedback.Warn(CaptainOnly);
        }
    }

    public void OnLogClick() => Pimm_FightTeamLogSgl.GetInstance().Open();

    public void OnFightTeamAnnouncementClick()
    {
        var texts = LocManager.GetInstance();
        var notice = Own.Clan?.mPlayerTeamInfo?.strTeamNotice;
        UIMessageBoxSgl.GetInstance().Open(new MessageBoxData
        {
            mMessageBoxType = enMessageBoxType.enType_OK,
            mTitle = texts.GetText(CaptainsWord),
            mContent = string.IsNullOrEmpty(notice) ? texts.GetText(NoWord) : UIRichText.Plain(notice),
            mMidBtnDes = texts.GetText(Continue),
        });
    }

    /// <summary>It belongs to the clan: nobody has it in his bag.</summary>
    public void OnActivityClick() => CoinInfoPanelSgl.GetInstance().Open(KnownNumbers.ActivityItem, curNum: Own.Clan?.mPlayerTeamInfo?.iTeamActivity ?? 0);

    /// <summary>The way back leads to the members for whoever has come to the bosses from them.</summary>
    public void OnCloseClick()
    {
        if (_cameFromMembers)
        {
            OnBossCloseClick();
        }
        else
        {
            Pimm_FightTeamDetailSgl.PopHidden();
        }
    }

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_UI_REFRESH_FIGHTTEAM_DETAIL, (_, _) => HandleRefreshFightTeamInfoEvent());
        this.Listen(GlobalEventDef.EVENT_UI_REFRESH_FIGHTTEAM_MEMBERLIST, (_, _) => HandleRefreshFightTeamMemberListEvent());
        this.Listen(GlobalEventDef.EVENT_PIMM_SPEC_TANK, (_, args) => HandleSpecTankEvent((CMD_GET_SPEC_TANK_SC)args!));
        this.Listen(GlobalEventDef.EVENT_UI_REFRESH_FIGHTTEAM_APPLYREDPOINT, (_, _) => ShowRedDots());
        this.Listen(GlobalEventDef.EVENT_UI_CHAT_RED, (_, _) => ShowRedDots());
        this.Listen(GlobalEventDef.EVENT_UI_QUIT_FIGHTTEAM, (_, _) => UIRootCacheManager.DoLeave(enFuncName.enFuncName_Pimm_FightTeamDetail));
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => Ask());
        TileMapEditorManager.GetInstanceWithoutCreate()?.MapShown.Add(LoadVisitOtherMapFinish, this);
    }

    private void Ask()
    {
        Own.Clan?.SendFightTeamDetailRequest("");
        mFightTeamObj.IfExists()?.SetDisplay(MyClan.UUID);
    }

    /// <summary>On somebody's island there is nothing of this to be seen, and the island below it is. All other screens would lie over it.</summary>
    private void LoadVisitOtherMapFinish(bool isVisit, string owner)
    {
        var screens = UIRootCacheManager.GetInstance();
        if (isVisit)
        {
            screens.KeepOnly(enFuncName.enFuncName_Pimm_FightTeamDetail);
        }

        mFightTeamRoot.IfExists()?.Active = !isVisit;
        screens.SetHidesBottom(enFuncName.enFuncName_Pimm_FightTeamDetail, !isVisit);
    }

    private void ShowBosses(bool isBosses)
    {
        mBossObj.IfExists()?.Object.Active = isBosses;
        mMembersObj.IfExists()?.Active = !isBosses;
        mWaysObj.IfExists()?.Active = !isBosses;
    }

    private void HandleRefreshFightTeamInfoEvent()
    {
        if (Own.Clan?.mPlayerTeamInfo is { } team)
        {
            mCampSampleInfo.IfExists()?.SetDisplay(team);
            mLabelActivityVlaue.IfExists()?.Text = GameTool.Grouped(team.iTeamActivity);
            mModifyBtn.IfExists()?.Grey = !ClanRules.MayEdit(MyClan.Right);
        }
    }

    private void ShowRedDots()
    {
        mChatRed.IfExists()?.Active = Own.Profile?.bChatRed == true;
        mApplyRed.IfExists()?.Active = MyClan.Right <= TeamMemberRight.en_Right_ViceCaptain && Own.Clan?.bIsApplyRed == true;
    }

    /// <summary>The captain and the player are always there, all others by chance.</summary>
    private void HandleRefreshFightTeamMemberListEvent()
    {
        if (Own.Clan is not { } clans || clans.mMemberTeamUUID != MyClan.UUID || mRoleAnimations.Count == 0)
        {
            return;
        }

        var places = new TeamMember?[mRoleAnimations.Count];
        var others = clans.mTeamMember.ToList();
        places[0] = Take(member => member.iMemberRight == TeamMemberRight.en_Right_Captain);
        if (places.Length > 1 && Take(member => MyClan.IsMe(member.strUUID)) is { } player)
        {
            places[Chance.Range(1, places.Length)] = player;
        }

        for (var i = 1; i < places.Length; i++)
        {
            var next = Chance.Range(0, others.Count);
            places[i] ??= Take(member => member == others.ElementAtOrDefault(next));
        }

        foreach (var (figure, member) in mRoleAnimations.Zip(places))
        {
            figure.mTeamMember = member;
            figure.Object.Active &= member is not null;
        }

        clans.SendFightTeamSpecTankListRequest([.. places.OfType<TeamMember>().Select(member => member.strUUID)]);

        TeamMember? Take(Predicate<TeamMember> which)
        {
            var found = others.Find(which);
            if (found is not null)
            {
                others.Remove(found);
            }

            return found;
        }
    }

    private void HandleSpecTankEvent(CMD_GET_SPEC_TANK_SC reply)
    {
        foreach (var tank in reply.lstTank)
        {
            if (mRoleAnimations.Find(figure => figure.mTeamMember?.strUUID == tank.strUUID) is { } place)
            {
                place.SetDisplay(tank);
                place.Object.Active = true;
            }
        }
    }
}

/// <summary>A clan in a few words.</summary>
public sealed class Pimm_CampSampleInfoScript : Component
{
    public UITextureInfo? mTextureFlag;
    public Label? mLabelCampName;
    public Label? mLabelLevel;
    public Label? mLabelMemberCount;

    public void SetDisplay(ITeamFacts data) => ClanLook.Show(data, mTextureFlag, mLabelCampName, mLabelLevel, mLabelMemberCount);
}

[Screen("PimmFightTeamDetail", enFuncName.enFuncName_Pimm_FightTeamDetail, hidesBottom: true)]
public sealed class Pimm_FightTeamDetailSgl : ScreenSgl<Pimm_FightTeamDetailSgl, Pimm_FightTeamDetail>
{
    public void Open(Pimm_FightTeamDetailType type) => Show()?.Open(type);

    /// <summary>Whoever has no clan comes to those that there are.</summary>
    [Door(enFunctionOpen.KEY_FUNCTION_UNION)]
    [Door(enFunctionOpen.KEY_FUNCTION_TEAMBOSS)]
    private static void Enter(enFunctionOpen function)
    {
        if (Pimm_FightTeamLogSgl.HasInstance())
        {
            // One of its lines has led here, and it lies over this screen.
            Pimm_FightTeamLogSgl.PopHidden();
        }

        if (!MyClan.Exists)
        {
            Pimm_JoinFightTeamSgl.GetInstance().Open(Pimm_JoinFightTeam.Pimm_JoinFightTeam_SearchFightTeam);
        }
        else
        {
            GetInstance().Open(function == enFunctionOpen.KEY_FUNCTION_TEAMBOSS
                ? Pimm_FightTeamDetailType.Pimm_FightTeamDetailType_Boss
                : Pimm_FightTeamDetailType.Pimm_FightTeamDetailType_Info);
        }
    }
}

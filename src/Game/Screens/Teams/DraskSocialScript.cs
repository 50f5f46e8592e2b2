using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Screens.Social;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Teams;

/// <summary>Clans all at once: whoever has none finds or founds one, the others talk and run theirs.</summary>
public sealed class DraskSocialScript : Component
{
    private const int SearchPage = 0, MyClanPage = 1, InfoPage = 2;
    private const int FoundClan = 1651, OwnClan = 1682;

    public ZqTabControlScript? mTabControl;
    public Label? mMyClanLabel;

    /// <summary>Whoever has a clan looks for no other one.</summary>
    public SceneObject? mSearchTabObj;
    public DraskFightTeamSearchScript? mSearchObj;

    /// <summary>In turns on the page of the own clan.</summary>
    public DraskFightTeamCreateScript? mFightCreateObj;
    public DraskFightTeamDetailScript? mFightTeamObj;

    /// <summary>Only for players with a clan.</summary>
    public SceneObject? mFightTeamInfoTabObj;
    public DraskFightTeamInfoScript? mFightTeamInfoObj;

    private string _clan = "";

    public void OnClickTabSearchClan()
    {
        mTabControl.IfExists()?.OnClickTab(SearchPage);
        mSearchObj.IfExists()?.SendFightTeamSearchRequest();
    }

    public void OnClickTabMyClan()
    {
        mTabControl.IfExists()?.OnClickTab(MyClanPage);
        mFightTeamObj.IfExists()?.Object.Active = MyClan.Exists;
        mFightCreateObj.IfExists()?.Object.Active = !MyClan.Exists;
        if (MyClan.Exists)
        {
            mFightTeamObj.IfExists()?.OpenFightTeamInfo();
        }
        else
        {
            mFightCreateObj.IfExists()?.SetDisplay();
        }
    }

    public void OnFightTeamInfoClick()
    {
        mTabControl.IfExists()?.OnClickTab(InfoPage);
        mFightTeamInfoObj.IfExists()?.Open(MyClan.UUID);
    }

    public void HiddenClick() => DraskSocialSgl.PopHidden();

    /// <summary>Friends are as near as the clan.</summary>
    public void OnFriendsClick() => DraskSocial2Sgl.GetInstance().Open();

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_UI_FIGHTTEAM_UUID_QUEUE, (_, args) => HandleFihgtTeamQueueUUIDEvent(((EventArgs_FightTeamQUEUEUUID)args!).data));
        this.Listen(GlobalEventDef.EVENT_UI_CREATE_FIGHTTEAM, (_, args) =>
        {
            // The same event tells of a clan that was only changed.
            if (((EventArgs_CreatTeam)args!).bIsCreatTeam)
            {
                ShowClan();
            }
        });
        this.Listen(GlobalEventDef.EVENT_UI_QUIT_FIGHTTEAM, (_, _) => ShowClan());
    }

    protected override void FirstFrame()
    {
        ShowClan();
        Own.Clan?.SendTeamQueueUUIDRequest(Own.Info?.mUUID ?? "", enFightTeamOperation.enFightTeamOperation_OpenFightTeam);
    }

    private void HandleFihgtTeamQueueUUIDEvent(CMD_TEAM_QUEUE_UUID_SC reply)
    {
        // The player may have been let in, or sent away, since the last news.
        if (reply.iOperaID == enFightTeamOperation.enFightTeamOperation_OpenFightTeam && _clan != MyClan.UUID)
        {
            ShowClan();
        }
    }

    private void ShowClan()
    {
        _clan = MyClan.UUID;
        mMyClanLabel.IfExists()?.Text = LocManager.GetInstance().GetText(MyClan.Exists ? OwnClan : FoundClan);
        mSearchTabObj.IfExists()?.Active = !MyClan.Exists;
        mFightTeamInfoTabObj.IfExists()?.Active = MyClan.Exists;
        if (MyClan.Exists)
        {
            OnClickTabMyClan();
        }
        else
        {
            OnClickTabSearchClan();
        }
    }
}

[Screen("Social", enFuncName.enFuncName_DraskSocial, hidesBottom: true)]
public sealed class DraskSocialSgl : ScreenSgl<DraskSocialSgl, DraskSocialScript>
{
    public void Open() => Show();

    [Door(enFunctionOpen.KEY_PLACE_SOCIAL)]
    private static void Enter(enFunctionOpen function)
    {
        if (!CoinInfoPanel.isFuncitonOpen((int)enFunctionOpen.KEY_FUNCTION_UNION, isTips: false))
        {
            // Friends come long before clans.
            DraskSocial2Sgl.GetInstance().Open();
        }
        else if (!MyClan.Exists)
        {
            Doors.Ask(enFunctionOpen.KEY_FUNCTION_UNION);
        }
        else if (CoinInfoPanel.isFuncitonOpen((int)enFunctionOpen.KEY_FUNCTION_UNION, isTips: true))
        {
            GetInstance().Open();
        }
    }
}

using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Game.Player;
using Pimm.Game.Screens.Settings;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Screens.Social;
using Pimm.Game.Screens.Tasks;
using Pimm.Game.Startup;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Heroes;

/// <summary>A player's card: who it is, how far, and with which heroes. One's own leads on to settings, news and name.</summary>
public sealed class DraskActorInfoScript : Component
{
    public DraskActorScript? InfoObj;

    /// <summary>Only on one's own card.</summary>
    public List<SceneObject> mOwnObjs = [];

    /// <summary>Only on the cards of others.</summary>
    public List<SceneObject> mOthersObjs = [];

    /// <summary>The strongest heroes.</summary>
    public SceneObject? mHeroListObj;
    public Template? mHeroItemPrefab;

    public SceneObject? mMailRedObj;
    public SceneObject? mNewsRedObj;
    public SceneObject? mInviteRedObj;

    /// <summary>Somebody has written, follows the player, or has attacked him.</summary>
    public SceneObject? mFriendsRedObj;

    /// <summary>A reward waits for a level that the player has reached.</summary>
    public SceneObject? mLevelLineRedObj;

    private string _uuid = "";
    private List<TankItemInfo> _heroes = [];

    public void SetDisplay(string uuid)
    {
        _uuid = uuid;
        var isOwn = uuid == Own.Info?.mUUID;
        mOwnObjs.ForEach(item => item.Active = isOwn);
        mOthersObjs.ForEach(item => item.Active = !isOwn);
        ShowSocialNews();
        Own.Profile?.SendQueryPlayerInfoRequest(uuid);
        if (isOwn)
        {
            mNewsRedObj.IfExists()?.Active = PlayerNews.Now.mNewsRed;
            mInviteRedObj.IfExists()?.Active = PlayerNews.Now.mInvitationRed;
            PBNetworkWrapper.SendData(new() { iCmd = GAMECMD.CMD_MAIL_RED_NOTICE });
            Own.Profile?.SendAchievementRedRequest(enAchievementItemType.enAchievementItemType_LevelLine);
        }
    }

    public void HandleCloseEvent() => DraskActorSgl.PopHidden();

    public void OnModifyName() => UIReNameMessageBoxSgl.GetInstance().Open(false);

    public void OnSettingClick() => DraskSettingSgl.GetInstance().Open();

    /// <summary>The rewards for one's own levels.</summary>
    public void OnLevelLineClick()
    {
        if (_uuid == Own.Info?.mUUID)
        {
            DraskLevelLineSgl.GetInstance().Open();
        }
    }

    public void OnNewsClick()
    {
        PlayerNews.Now.mNewsRed = false;
        mNewsRedObj.IfExists()?.Active = false;
        Doors.Ask(enFunctionOpen.KEY_PLACE_NEWS);
    }

    public void OnInviteClick() => Doors.Ask(enFunctionOpen.KEY_PLACE_INVITATION);

    /// <summary>The list shows the cards of friends, and there is only one card at a time.</summary>
    public void OnFriendsClick()
    {
        DraskActorSgl.PopHidden();
        DraskSocial2Sgl.GetInstance().Open();
    }

    /// <summary>All else that there is to say of a player.</summary>
    public void OnPageClick()
    {
        DraskActorSgl.PopHidden();
        UIPlayerInfoSgl.GetInstance().Open(_uuid, IsFightTeam: false);
    }

    /// <summary>Shows the others, too.</summary>
    public void OnHeroesClick() => HeroesOfPlayerSgl.Open(_uuid, _heroes);

    public void OnMailClick() => UIMailSgl.GetInstance().Open();

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_PLAYERINFOREFRESH, (_, args) => HandleFocusRefreshEvent((EventArgs_PlayerInfoRefreshInfo)args!));

        // Since the card was opened the player may have taken another name or face, too.
        this.Listen(GlobalEventDef.EVENT_LANGUAGE_CONFIG_CHANGE, (_, _) => Own.Profile?.SendQueryPlayerInfoRequest(_uuid));
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_FOCUSREFRESH, (_, _) => Own.Profile?.SendQueryPlayerInfoRequest(_uuid));
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => Own.Profile?.SendQueryPlayerInfoRequest(_uuid));
        this.Listen(GlobalEventDef.EVENT_GLOBAL_REDNOTICE, (_, _) => ShowSocialNews());
        this.Listen(GlobalEventDef.EVENT_MAIL_REDPOINT, (_, args) => mMailRedObj.IfExists()?.Active = args is EventArgs_Mail_RedNotice { b: true });
        this.Listen(GlobalEventDef.EVENT_PLAYERINFO_ACHIEVEMENTRED, (_, args) => HandleAchievementRedEvent(((EventArgs_AchievementeRed)args!).data));
    }

    private void ShowSocialNews() =>
        mFriendsRedObj.IfExists()?.Active = Own.Profile?.HasSocialNews == true;

    private void HandleAchievementRedEvent(CMD_PLAYERINFO_ACHIEVEMENT_RED_SC reply)
    {
        switch (reply.iAchievementItemType)
        {
            case enAchievementItemType.enAchievementItemType_LevelLine:
                mLevelLineRedObj.IfExists()?.Active = reply.bIsRed;
                break;
            case enAchievementItemType.enAchievementItemType_Invitation:
                mInviteRedObj.IfExists()?.Active = reply.bIsRed;
                break;
        }
    }

    private void HandleFocusRefreshEvent(EventArgs_PlayerInfoRefreshInfo reply)
    {
        // Other screens ask for players, too.
        if (DraskActorInfo.Of(reply.mPlayerInfoRes) is not { } info || info.strUUID != _uuid)
        {
            return;
        }

        _heroes = info.mHeroList;
        InfoObj.IfExists()?.RealSetDisplay(info);
        if (mHeroListObj.Exists())
        {
            mHeroListObj.DestroyChildren();
            foreach (var hero in info.mHeroList.Take(KnownNumbers.LineUpHeroes))
            {
                var cell = mHeroItemPrefab?.Create(mHeroListObj).Get<PrepareHeroItemScript>();
                cell?.SetDisPlay(hero, -1, isResonate: true);
                cell?.onCellSelect = (_, _, _) => OnHeroesClick();
            }
        }
    }
}

[Screen("RoleInfo", enFuncName.enFuncName_DraskActor)]
public sealed class DraskActorSgl : ScreenSgl<DraskActorSgl, DraskActorInfoScript>
{
    public void Open(string uuid) => ShowOnTop()?.SetDisplay(uuid);

    [Door(enFunctionOpen.KEY_FUNCTION_GOOGLE)]
    private static void Enter(enFunctionOpen function) => GetInstance().Open(Own.Info?.mUUID ?? "");
}

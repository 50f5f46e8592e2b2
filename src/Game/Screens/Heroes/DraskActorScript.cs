using System.Globalization;
using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Screens.Tasks;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Heroes;

/// <summary>The profile on a player's card.</summary>
public sealed class DraskActorScript : Component
{
    private const int Clan = 1874, NoClan = 751, Follow = 469, Following = 470, Code = 94810;
    private const int YourCode = 93140, Copied = 93103, Copy = 95681;

    public UITextureInfo? mHeadUITextureInfo;
    public Label? mNameUILabel;
    public Label? mTeamNameUILabel;
    public SceneObject? mClanBtnObj;

    /// <summary>By which friends find the player.</summary>
    public Label? mLabelCode;
    public Label? mPlayerLevelUILabel;
    public Label? mPlayerLevelDesUILabel;
    public ProgressBar? mPlayerLevelUISprite;
    public DraskSeasonLevelScript? mSeasonLevel;
    public Label? mLabelSeasonLevel;
    public Label? mCubNumUILabel;
    public Label? mMaxCubCntUILabel;
    public Label? mSuccUILabel;
    public Label? mASuccUILabel;
    public Label? mBattleUILabel;
    public Label? mMVPUILabel;
    public Label? mChijiUILabel;
    public Label? mKDAUILabel;
    public Label? mUpHeroUILabel;
    public Label? mFollowUILabel;
    public SceneObject? mIc_setup02Obj;
    public FriendWays? mWays;

    private DraskActorInfo _shown = new();

    /// <summary>Whoever gets to know it becomes a friend, so only the player himself gives it away.</summary>
    private string OwnCode => _shown.bLocal ? Own.Info?.mInvitationCode ?? "" : "";

    public void RealSetDisplay(DraskActorInfo info)
    {
        _shown = info;
        var texts = LocManager.GetInstance();
        mNameUILabel.IfExists()?.Text = info.strActorName;
        mNameUILabel.IfExists()?.Object.Get<LabelAmbilightScript>()?.SetAmbilight(info.bTokenChest);
        mTeamNameUILabel.IfExists()?.Text = info.strTeamName.Length > 0 ? $"{texts.GetText(Clan)}: {info.strTeamName}" : texts.GetText(NoClan);
        mClanBtnObj.IfExists()?.Active = info.bLocal || info.strTeamUUID.Length > 0;
        mLabelCode.IfExists()?.Text = OwnCode is { Length: > 0 } code ? texts.Format(Code, code) : "";
        ShowHead(info.iHeadID);
        ShowLevel(Math.Max(info.iActorLevel, 1), info.iExp);

        mSeasonLevel.IfExists()?.SetDisplay(info.iSeasonPoints, false, 1);
        var seasons = PlayerFactory.GetInstance();
        mLabelSeasonLevel.IfExists()?.Text =
            texts.GetText(seasons.GetSeasonPointLevelItemByLevel(seasons.GetPlayerSeasonPointLevelByNum(info.iSeasonPoints))?.mSeasonLevelNameLoc ?? 0);

        Show(mCubNumUILabel, info.iCubNum);
        Show(mMaxCubCntUILabel, info.iMaxCubCount);
        Show(mSuccUILabel, info.iSuccessCount);
        Show(mBattleUILabel, info.iBattleCount);
        Show(mMVPUILabel, info.iMVPCount);
        Show(mChijiUILabel, info.iChijiCount);
        Show(mUpHeroUILabel, info.iUPHeroCount);
        mKDAUILabel.IfExists()?.Text = GameTool.WithPlaces(info.iKDA);
        mASuccUILabel.IfExists()?.Text = (info.iSuccessCount / (float)Math.Max(info.iBattleCount, 1)).ToString("0%", CultureInfo.InvariantCulture);
        mFollowUILabel.IfExists()?.Text = texts.GetText(info.bFollow ? Following : Follow);
        mIc_setup02Obj.IfExists()?.Active = info.bLocal;
        mWays.IfExists()?.Show(info.strUUID, info.strActorName, info.bCanWatch);
    }

    public void HandlePlayerHeadSettingEvent()
    {
        if (_shown.bLocal)
        {
            DraskActorHeadSelectSgl.GetInstance().Open();
        }
    }

    public void OnFlagsClick() => DraskCollectionFlagSgl.GetInstance().Open(_shown);

    /// <summary>The player's own code, to be copied for friends.</summary>
    public void OnCodeClick()
    {
        if (OwnCode is not { Length: > 0 } code)
        {
            return;
        }

        var texts = LocManager.GetInstance();
        var box = new MessageBoxData
        {
            mMessageBoxType = enMessageBoxType.enType_OK,
            mTitle = texts.GetText(YourCode),
            mContent = code,
            mTipIcon = "key",
            mMidBtnDes = texts.GetText(Copy),
        };
        UIMessageAuthInput.GetInstance().Open(box, _ =>
        {
            UIMessageAuthInput.PopHidden();
            Device.Clipboard = code;
            Feedback.GoodNews(Copied);
        });
    }

    /// <summary>Leads to the player's clan. Whoever has none comes from the own card to those that there are.</summary>
    public void OnClanClick()
    {
        if (_shown.bLocal)
        {
            CoinInfoPanel.JumpToFunction((int)enFunctionOpen.KEY_FUNCTION_UNION);
        }
        else
        {
            RichLink.Show("clan", _shown.strTeamUUID);
        }
    }

    /// <summary>Follows the player, or follows him no more.</summary>
    public void HandleFollowEvent() => Own.Profile?.SendFollowRequest(_shown.strUUID, !_shown.bFollow);

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_HEADITEM_SELECT, (_, args) => HandleHeadItemSelectEvent((EventArgs_PlayerHeadSelect)args!));
        this.Listen(GlobalEventDef.EVENT_GLOBAL_REFRESH_HOMEUI, (_, _) => HandleRefreshHomeUIEvent());
    }

    private static void Show(Label? label, int number) => label.IfExists()?.Text = GameTool.Grouped(number);

    private void ShowHead(int id) => mHeadUITextureInfo.IfExists()?.SetDisplay(PlayerFactory.GetInstance().GetHeadPortraitIcon(id == 0 ? 1 : id));

    private void ShowLevel(int level, int experience)
    {
        Show(mPlayerLevelUILabel, level);
        Experience.Show(level, experience, mPlayerLevelDesUILabel, mPlayerLevelUISprite);
    }

    private void HandleHeadItemSelectEvent(EventArgs_PlayerHeadSelect chosen)
    {
        if (_shown.bLocal)
        {
            _shown.iHeadID = chosen.iHeadIconID;
            ShowHead(chosen.iHeadIconID);
        }
    }

    private void HandleRefreshHomeUIEvent()
    {
        if (_shown.bLocal)
        {
            mNameUILabel.IfExists()?.Text = Preferences.GetString(LocalConstKey.NickName);
        }
    }
}

using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Audio;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Screens.Social;
using Pimm.Game.Startup;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Settings;

/// <summary>Sound, language, name and account.</summary>
public sealed partial class DraskSettingScript : Component
{
    private const int Copied = 93103;

    public Toggle? mSoundSwitch;
    public Toggle? mMusicSwitch;

    /// <summary>What a merge on the island has made may merge again.</summary>
    public Toggle? mContinuousMerge;

    /// <summary>Things merge only when one is put down on another.</summary>
    public Toggle? mOverlapMerge;

    public Label? mLabelLanguage;
    public Label? mLabelVersion;

    /// <summary>The flag that others see, or the sign of one while there is none.</summary>
    public Sprite? mFlagSprite;
    public SceneObject? mNoFlagObj;

    public FlagChoiceScript? mFlagChoice;
    public GiftCodeScript? mGiftCode;

    /// <summary>Switches that only those see who test the game.</summary>
    public SceneObject? mPvEBtnObj;

    public void SetDisplay()
    {
        mSoundSwitch.IfExists()?.On = Preferences.GetInt(LocalConstKey.BattleMute) == 0;
        mMusicSwitch.IfExists()?.On = Preferences.GetInt(LocalConstKey.MusicMute) == 0;
        mContinuousMerge.IfExists()?.On = TileMapEditorManager.s_EnableComoboCombine;
        mOverlapMerge.IfExists()?.On = TileMapEditorManager.s_MustOverlapCombine;
        mLabelLanguage.IfExists()?.Text = PreRunManager.GetInstance().GetLocalizationItem(LocManager.GetInstance().GetLanguage())?.mLanguageDes;
        mLabelVersion.IfExists()?.Text = $"v{BuildSystemConfig.BUILD_VERSION}";
        mPvEBtnObj.IfExists()?.Active = BuildSystemConfig.BUILD_PHASE == "alpha";
        var flag = DraskCollectionFlagItemScript.FindPicture(Preferences.GetString(LocalConstKey.Country));
        mFlagSprite.IfExists()?.Image = flag ?? "";
        mFlagSprite.IfExists()?.Object.Active = flag is not null;
        mNoFlagObj.IfExists()?.Active = flag is null;
        ShowSignIn();
    }

    public void HandleSoundEvent() => Keep(LocalConstKey.BattleMute, mSoundSwitch);

    public void HandleMusicEvent() => Keep(LocalConstKey.MusicMute, mMusicSwitch);

    public void OnClickContinuousMerge()
    {
        TileMapEditorManager.s_EnableComoboCombine = mContinuousMerge.IfExists()?.On == true;
        TileMapEditorManager.SaveUserSetting();
    }

    public void OnClickOverlapMerge()
    {
        TileMapEditorManager.s_MustOverlapCombine = mOverlapMerge.IfExists()?.On == true;
        TileMapEditorManager.SaveUserSetting();
    }

    public void HandleLanuageEvent() => UILanguageSelectSgl.GetInstance().Open();

    public void OnHelpClick() => DraskSetDetailSgl.GetInstance().OpenHelp();

    public void OnFeedBackClick() => UIEvaluateSgl.GetInstance().Open();

    public void OnGiftCodeClick() => mGiftCode.IfExists()?.Open();

    public void OnModifyName() => UIReNameMessageBoxSgl.GetInstance().Open(false);

    public void OnFlagShowClick() => mFlagChoice.IfExists()?.Open();

    public void OnBtnExitGame() => LoginManager.GetInstance().ConfirmExitGame();

    /// <summary>Nobody types thirty signs: whoever asks for help pastes them.</summary>
    public void OnCopyAccount()
    {
        Device.Clipboard = $"{Preferences.GetString(LocalConstKey.UserUUID)}@{Preferences.GetInt(LocalConstKey.ZoneId, -1)}";
        Feedback.GoodNews(Copied);
    }

    /// <summary>Back to the first screen, where somebody else may log in.</summary>
    public void OnBtnLogout() => LoginManager.GetInstance().LogoutToStart();

    public void HandleCloseEvent() => DraskSettingSgl.PopHidden();

    protected override void FirstFrame()
    {
        this.Listen(GlobalEventDef.EVENT_LANGUAGE_CONFIG_CHANGE, (_, _) => SetDisplay());
        this.Listen(GlobalEventDef.EVENT_GLOBAL_REFRESH_HOMEUI, (_, _) => SetDisplay());
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_DO_BINDACCOUNT, HandleDoBindAccountEvent);
    }

    /// <summary>Also hears of it when a switch is set to what is kept already.</summary>
    private static void Keep(string strKey, Toggle? isHeard)
    {
        Preferences.Set(strKey, isHeard.IfExists()?.On == true ? 0 : 1);
        ZqAudioSgl.GetInstance().syncStateByPrefs();
    }
}

[Screen("Setting", enFuncName.enFuncName_DraskSetting, hidesBottom: true)]
public sealed class DraskSettingSgl : ScreenSgl<DraskSettingSgl, DraskSettingScript>
{
    public void Open() => Show()?.SetDisplay();
}

using System.Globalization;
using Pimm.Core;
using Pimm.Core.Bundles;
using Pimm.Core.Net;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Startup;

/// <summary>The lower part of the first screen: how far the resources are, and then the ways to log in.</summary>
public sealed class UIDownLoad : Component
{
    /// <summary>The login choices come back when nothing has happened for so long.</summary>
    private const float LongestLogin = 15;

    /// <summary>Tips are there to be read, so they stay for a while. Whoever has played before knows them.</summary>
    private const float mTempTime = 3;

    private const int Tips = 10;

    internal const string SocialProvider = "facebook";
    internal const string StoreProvider = "google";

    public Label? mContent;
    public Label? mTitle;
    public ProgressBar? mSlider;
    public ZqZoneList? mZoneList;
    public GuestChoice? mGuests;

    /// <summary>Whose game the button leads to that everybody presses.</summary>
    public Label? mLastGuest;

    public SceneObject? mLoginForm;
    public SceneObject? mNetObj;

    private double mStartTime;
    private bool _hasBegun;
    private float _part;
    private Task? _preparation;
    private Action? OnDownloadFinish;

    /// <summary>
    /// Prepares the resources, those of the program or newer ones from a server. The callback comes once, the
    /// first time after some seconds at the earliest.
    /// </summary>
    public void Start(Action callback)
    {
        OnDownloadFinish = callback;
        Object.Active = true;
        SetSlider(true);
        if (CommonConfig.DOWNLOAD_OPEN)
        {
            StartDownLoad();
        }
        else if (!_hasBegun)
        {
            StartDecompression();
        }
    }

    public void EndDownLoad() => OnDownloadFinish = null;

    public bool getDownloadFinishState() => _preparation is { IsCompleted: true };

    public void SetSlider(bool b) => Show(mSlider.IfExists()?.Object, b);

    public void ShowWithoutSlider()
    {
        Object.Active = true;
        SetSlider(false);
    }

    /// <summary>Logs in whoever played last. A new player is asked how.</summary>
    public void ShowLoginButtons()
    {
        Show(mContent.IfExists()?.Object, false);
        SetSlider(false);
        if (!IsLoggedInAgain())
        {
            ShowLoginForm();
            return;
        }

        Log.Info("fast auto login");
        ReportClick("auto");
        var login = LoginManager.GetInstance();
        login.RecallSignIn();
        if (login.mSSOUserID.Length == 0)
        {
            TakeGuest();
        }

        DoRealLogin();
    }

    public void ShowLoginForm()
    {
        Cancel(GiveUp);
        Show(mNetObj, false);
        Show(mLoginForm, true);
        mZoneList.IfExists()?.Open();
        mGuests.IfExists()?.Open(this);
        mLastGuest.IfExists()?.Text = Actor.GetNickNames().FirstOrDefault(static guest => guest.Account == Preferences.GetString(LocalConstKey.GuestUUID)).Name;
        UINetTipsSgl.Hidden();
    }

    public void OnLoginGuest()
    {
        ReportClick("guest");
        TakeGuest();
        DoRealLogin();
    }

    /// <summary>Logs in a guest who has played on this machine before, or with "" a new one.</summary>
    public void LogInAs(string account)
    {
        Preferences.Set(LocalConstKey.GuestUUID, account);
        Preferences.Set(LocalConstKey.UserUUID, account);
        OnLoginGuest();
    }

    public void OnLoginSocialAccount() => SignIn(SocialProvider, LocalConstKey.SSOFacebookPrefix);

    public void OnLoginChannelAccount()
    {
        if (BuildSystemConfig.BUILD_TARGET == BuildSystemConfig.TARGET_custom)
        {
            ReportClick("custom");
            HideLoginForm();
            NativeBridgeManager.GetInstance().SimpleLogin();
        }
        else
        {
            SignIn(StoreProvider, "");
        }
    }

    protected override void FirstFrame()
    {
        mContent.IfExists()?.Text = PreRunManager.GetInstance().GetText((int)enLanguage.KEY_PIMM_SSO_TIPS_0 + Chance.Range(0, Tips));

        // What the program brings along needn't wait for the configuration.
        if (!CommonConfig.DOWNLOAD_OPEN && !_hasBegun)
        {
            StartDecompression();
        }
    }

    /// <summary>What is read ahead comes from bundles that end with the game.</summary>
    protected override void Destroyed() => _preparation?.Wait();

    protected override void EachFrame()
    {
        if (OnDownloadFinish is null)
        {
            return;
        }

        // The bar reaches its end only with the work itself.
        var isReady = _preparation is { IsCompleted: true };
        var shown = (float)(Clock.RealNow - mStartTime) / mTempTime;
        mSlider.IfExists()?.Value = Math.Min(shown, isReady ? 1 : 0.9f * _part);
        if (shown >= 1 && isReady)
        {
            OnDownloadFinish();
        }
    }

    /// <summary>The last player goes home without being asked.</summary>
    private static bool IsLoggedInAgain() => Launch.Account is not null
        || (Preferences.GetInt(LocalConstKey.AutoLogin, 1) == 1
            && (Preferences.GetString(LocalConstKey.SSOUserID).Length > 0
                || Preferences.GetString(LocalConstKey.GuestUUID).Length > 0
                || Preferences.GetString(LocalConstKey.UserUUID).Length > 0));

    private static void Show(SceneObject? item, bool isShown)
    {
        if (item.Exists())
        {
            item.Active = isShown;
        }
    }

    private static void ReportClick(string button) => AnalyticsManager.GetInstance().Event("user_login_click", ("button", button));

    private static void TakeGuest()
    {
        var login = LoginManager.GetInstance();
        (login.mSSOUserID, login.mSSOType, login.mSSOToken) = ("", "", "");
        if (Preferences.GetString(LocalConstKey.GuestUUID) is { Length: > 0 } guest)
        {
            Preferences.Set(LocalConstKey.UserUUID, guest);
        }
    }

    private void StartDecompression()
    {
        Begin();
        AssetBundleMgr.InitlizeAssetBundle(OnAssetBundleInitFinish, OnAssetBundleProgress);
        if (_preparation is not null || IsLoggedInAgain())
        {
            // Everything is there already, as after a logout, or somebody goes home: nobody waits for the tip.
            mStartTime -= mTempTime;
        }
    }

    private void StartDownLoad()
    {
        Begin();
        var login = LoginManager.GetInstance();
        var configuration = login.mLoginJosnData!;
        var (lists, bundles) = login.mExperienceService
            ? (configuration.arraignment_manifest_url, configuration.arraignment_asserts_url)
            : (configuration.manifest_url, configuration.asserts_url);
        Log.Info($"manifest|{lists}|res|{bundles}");
        AssetBundleMgr.InitlizeAssetBundle(lists, bundles, OnAssetBundleInitFinish, OnAssetBundleProgress);
    }

    private void Begin()
    {
        mStartTime = Clock.RealNow;
        (_hasBegun, _preparation, _part) = (true, null, 0);
    }

    private void OnAssetBundleProgress(DownLoadProgress downLoadProgress)
    {
        _part = (float)downLoadProgress.fProgress / 100;
        var texts = PreRunManager.GetInstance();
        mTitle.IfExists()?.Text = downLoadProgress is { bDownload: true, bCompressing: false }
            ? string.Create(
                CultureInfo.InvariantCulture,
                $"{texts.GetText(enLanguage.KEY_DOWNLOAD_RES_TIPS)} {downLoadProgress.fProgress:0}% "
                + $"({downLoadProgress.fDownLoadBytes / 1024}K / {downLoadProgress.fTotalBytes / 1024}K)")
            : texts.GetText(enLanguage.KEY_DOWNLOAD_UNZIP_TIPS);
    }

    /// <summary>Without its resources the game can't go on, so the player may have it tried again.</summary>
    private void OnAssetBundleInitFinish(bool bOK, string strErrMsg)
    {
        Log.Info($"OnAssetBundleInitFinish bOK : {bOK} strErrMsg : {strErrMsg}");
        if (bOK)
        {
            _preparation = GameRes.ReadAhead();
            SeenNext.Read();
        }
        else if (OnDownloadFinish is not { } callback)
        {
            // The first screen hears of it when it asks for the resources, and has it tried again.
            _hasBegun = false;
        }
        else
        {
            (OnDownloadFinish, _hasBegun) = (null, false);
            StartUpBox.Ok(enLanguage.KEY_DOWNLOAD_FAILED, () => Start(callback));
        }
    }

    private void DoRealLogin()
    {
        var login = LoginManager.GetInstance();
        login.StopPingTick();
        Log.Info("DoRealLogin Start");
        ZqNetworkManager.Close();
        HideLoginForm();
        UINetTipsSgl.Show();
        login.Connect();
    }

    private void HideLoginForm()
    {
        Show(mNetObj, true);
        Show(mLoginForm, false);
        Cancel(GiveUp);
        After(LongestLogin, GiveUp, realTime: true);
    }

    private void GiveUp() => UILogo.GetInstanceWithoutCreate()?.ShowLoginFailed(UILogo.NoAnswer);

    /// <summary>Logs in with an account from elsewhere, once its service has said who the player is.</summary>
    private void SignIn(string button, string type)
    {
        ReportClick(button);
        HideLoginForm();
        UINetTipsSgl.Show();
        Run(WaitForSignIn(SignInServices.Current.SignIn(button), type));
    }

    private IEnumerator<Wait> WaitForSignIn(Task<SignInAnswer?> signIn, string type)
    {
        yield return Wait.For(signIn);
        if (signIn is { IsCompletedSuccessfully: true, Result: { } player })
        {
            var login = LoginManager.GetInstance();
            (login.mSSOUserID, login.mSSOType, login.mSSOToken) = (player.UserId, type, player.Token);
            DoRealLogin();
        }
        else
        {
            Feedback.Warn(UILogo.LoginFailed);
            ShowLoginForm();
        }
    }
}

using System.Globalization;
using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Game.Audio;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;
using Pimm.Shared.Tables;

namespace Pimm.Game.Startup;

/// <summary>
/// The first screen. Fetches the start-up configuration, which may end it all here, has the resources prepared, and then
/// lets the player log in.
/// </summary>
public sealed class UILogo : ZqSingleton<UILogo>
{
    public const string SceneName = "UILogo";

    /// <summary>Texts for a game server that can't be reached, and for a login that it or its service refuses.</summary>
    internal const int NoAnswer = 90044, LoginFailed = 1938;

    private const enLanguage GetIt = (enLanguage)1377;

    private const float TryPeriod = 7;

    public UIDownLoad? mUIDownLoad;
    public AudioClip? mLogoAudio;

    private string mHttpUrl = "";
    private HttpRequest? _request;
    private Routine? _try;

    /// <summary>Has other threads read what the first screen consists of, while the window opens.</summary>
    public static void ReadAhead()
    {
        _ = Task.Run(static () => Assets.Get<Template>(SceneName));

        // How to read the configuration is found out by the first one.
        _ = Task.Run(static () => LoginJosnData.Parse("""{"version":"1","ip_data":[{}]}"""));
        _ = Task.Run(static () =>
        {
            foreach (var language in GameRes.GetData<LocalizationItem>().Values)
            {
                GameRes.GetData<LanguageItem>(language.mLanguage);
            }
        });
    }

    /// <summary>Shows why the login ended, and the choices again.</summary>
    public void ShowLoginFailed(int why = LoginFailed)
    {
        UINetTipsSgl.Hidden();
        Feedback.Warn(why);
        ShowLoginForm();
    }

    public void ShowLoginForm() => mUIDownLoad.IfExists()?.ShowLoginForm();

    protected override void Created() => this.Listen(GlobalEventDef.EVENT_GLOBAL_SEGMENT_EVENT, HandleSegmentEvent);

    protected override void FirstFrame()
    {
        if (BuildSystemConfig.BUILD_TARGET == BuildSystemConfig.TARGET_custom)
        {
            NativeBridgeManager.GetInstance().SimpleInit();
        }

        logoInit();
        ZqAudioSgl.GetInstance().PlayUISoundEffect(mLogoAudio);
        Preferences.Set(LocalConstKey._3DView, 1);
        Device.FocusChanged.Add(OnFocus);
    }

    protected override void Destroyed()
    {
        Device.FocusChanged.Remove(OnFocus);
        _request?.Dispose();
    }

    private void logoInit()
    {
        var login = LoginManager.GetInstance();
        login.mLoginState = enLoginState.enLoginState_Begin;
        CurrentGame.Now.mFromLogo = true;
        Run(FindServer());
    }

    private IEnumerator<Wait> FindServer()
    {
        if (Launch.ServerStart is { } start)
        {
            yield return Wait.For(start);
        }

        mHttpUrl = NativeBridgeManager.GetInstance().GetConfigJsonUrl();
        Log.Info($"LoginHttpUrl : {mHttpUrl}");
        Every(0, TryPeriod, GotoDownLoading, realTime: true);
    }

    /// <summary>One try to get the configuration. They go on until an answer could be read.</summary>
    private void GotoDownLoading()
    {
        if (_try is { IsOver: false })
        {
            // When a picture took long, the answer is there already, and is read in a moment.
            if (_request is { IsOver: false })
            {
                badNetTip();
            }
        }
        else if (Device.Reachability == Reachability.None)
        {
            AnalyticsManager.GetInstance().Event("NotReachable");
            mUIDownLoad.IfExists()?.ShowWithoutSlider();
            badNetTip();
        }
        else
        {
            AnalyticsManager.GetInstance().Event("check_net");
            _try = Run(GetSend());
        }
    }

    private IEnumerator<Wait> GetSend()
    {
        // Each address is used once, so that no store on the way answers with something old.
        var separator = mHttpUrl.Contains('?') ? '&' : '?';
        var seconds = (DateTime.Now - DateTime.UnixEpoch).TotalSeconds.ToString(CultureInfo.InvariantCulture);
        _request?.Dispose();
        _request = HttpRequest.Get($"{mHttpUrl}{separator}time={seconds}");
        yield return _request;

        if (_request.Error is { } error)
        {
            Log.Warning($"The start-up configuration doesn't come: {error}");
            AnalyticsManager.GetInstance().Event("check_json_fail");
            badNetTip();
            yield break;
        }

        if (LoginJosnData.Parse(_request.Text) is not { } configuration)
        {
            badNetTip();
            yield break;
        }

        Cancel(GotoDownLoading);
        AnalyticsManager.GetInstance().Event("check_json_success");
        StartUpBox.Close();
        OnConfiguration(configuration);
    }

    private void OnConfiguration(LoginJosnData configuration)
    {
        var login = LoginManager.GetInstance();
        login.mLoginJsonData = configuration;
        AccountsOfServer.Choose(Launch.ConfigAddress, configuration.server_id);
        var build = new VersionData(BuildSystemConfig.BUILD_VERSION);
        if (Cells.Int(configuration.maintenance) > 0)
        {
            mUIDownLoad.IfExists()?.ShowWithoutSlider();
            StartUpBox.Ok(enLanguage.KEY_DOWNLOAD_SERVERBUSY_TIPS, Device.Quit);
        }
        else if (configuration.min_version.Length > 0 && new VersionData(configuration.min_version).largerThan(build))
        {
            mUIDownLoad.IfExists()?.ShowWithoutSlider();
            AskForUpdate();
        }
        else
        {
            login.mLoginJosnData = configuration;
            login.mVersionData = new VersionData(configuration.version);
            login.mExperienceService = build.largerThan(login.mVersionData);
            mUIDownLoad.IfExists()?.Start(HandleDownLoadFinishEvent);
        }
    }

    /// <summary>Stays until the player ends the program: this version can't play.</summary>
    private static void AskForUpdate() => StartUpBox.YesNo(
        enLanguage.KEY_DOWNLOAD_LOWVERSION_TIPS, StartUpBox.No, GetIt, isYes =>
        {
            if (isYes)
            {
                UINewVersion.OpenPage();
                AskForUpdate();
            }
            else
            {
                Device.Quit();
            }
        });

    private static void badNetTip() => StartUpBox.Ok(enLanguage.KEY_DOWNLOAD_NONETWORK_TIPS, ok: enLanguage.KEY_KEEP_TRYING);

    private void HandleDownLoadFinishEvent()
    {
        mUIDownLoad.IfExists()?.EndDownLoad();
        TableOwners.Init();
        AnalyticsManager.GetInstance().Event("check_res");
        ZqAudioSgl.GetInstance().PlayBGM(enSound.KEY_BGM_CHOOSESEVER, loop: true);
        LoginManager.GetInstance().InitZone();
        mUIDownLoad.IfExists()?.ShowWithoutSlider();
        if (Preferences.Has(LocalConstKey.ZoneId))
        {
            processLogin();
        }
        else
        {
            LoginManager.GetInstance().TestHosts(processLogin);
        }
    }

    private void processLogin()
    {
        if (this.Exists())
        {
            mUIDownLoad.IfExists()?.ShowLoginButtons();
            AnalyticsManager.GetInstance().Event("check_server");
        }
    }

    private void OnFocus(bool hasFocus)
    {
        if (hasFocus && BuildSystemConfig.BUILD_TARGET == BuildSystemConfig.TARGET_custom
            && !NativeBridgeManager.GetInstance().GetIsCallLogin() && mUIDownLoad.IfExists()?.getDownloadFinishState() == true)
        {
            processLogin();
        }
    }

    /// <summary>The player is known. Whoever comes from here needs no guide, and goes home next.</summary>
    private void HandleSegmentEvent(int iEventID, object? args) => PBNetworkWrapper.SendData(
        new CSMessage { iCmd = GAMECMD.CMD_REQ_IF_SKIP_GUID, csReqIfSkip = new() { bSkipGuid = true } });
}

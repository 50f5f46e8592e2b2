using Pimm.Core;
using Pimm.Core.Net;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Startup;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Settings;

/// <content>
/// Links the player's account with one of a sign-in service, so that it can be had again on another machine. Who the player is changes
/// only when the server has agreed: until then a new login is still that of the old account.
/// </content>
public sealed partial class DraskSettingScript
{
    private const int Continue = 8, LinkAccount = 2615;

    /// <summary>Holds both buttons. Without a sign-in service there is nothing to press.</summary>
    public SceneObject? mSignInObj;

    public Button? mSocialBtnObj;
    public Button? mPlatformBtnObj;
    public Label? mLabelSocialSignInTitle;

    /// <summary>Marks of the service that the account is linked with.</summary>
    public SceneObject? mSocialSignIn;
    public SceneObject? mChannelSignIn;

    /// <summary>Says with whom.</summary>
    public Label? mLabelChannelID;

    private BindCurrentAccountToSSOData? mBindCurrentAccountData;

    private static string SocialType =>
        BuildSystemConfig.BUILD_TARGET is BuildSystemConfig.TARGET_custom ? LocalConstKey.SSOWeChatPrefix : LocalConstKey.SSOFacebookPrefix;

    /// <summary>Links with the network of friends, or ends that.</summary>
    public void OnBtnSocialAccount()
    {
        if (SocialType != LocalConstKey.SSOFacebookPrefix)
        {
            return;
        }

        var (type, id) = (Preferences.GetString(LocalConstKey.SSOType), Preferences.GetString(LocalConstKey.SSOUserID));
        if (type != SocialType)
        {
            SignIn(UIDownLoad.SocialProvider, SocialType);
        }
        else if (Preferences.GetString(LocalConstKey.UserUUID) != $"{type}*{id}")
        {
            // An account that began there has no other owner to go back to.
            BindCurrentAccountToSSO(type, id, Secrets.Get(LocalConstKey.SSOToken) ?? "", bBind: false);
        }
    }

    /// <summary>Links with the account of the store that the game came from.</summary>
    public void OnBtnPlatformAccount()
    {
        if (Preferences.GetString(LocalConstKey.SSOUserID).Length == 0)
        {
            SignIn(UIDownLoad.StoreProvider, "");
        }
    }

    /// <summary>Ends the link at once; a new one only when the player says so.</summary>
    private void BindCurrentAccountToSSO(string ssoType, string ssoUserId, string ssoToken, bool bBind)
    {
        mBindCurrentAccountData = new(ssoType, ssoUserId, ssoToken, bBind);
        if (!bBind)
        {
            SendBinding(mBindCurrentAccountData);
            return;
        }

        var texts = LocManager.GetInstance();
        UIMessageBoxSgl.GetInstance().Open(
            new MessageBoxData
            {
                mMessageBoxType = enMessageBoxType.enType_YES_NO,
                mTitle = texts.GetText(LinkAccount),
                mContent = texts.GetText(enLanguage.KEY_MESSAGEBOX_ACCOUNT_CONTENT),
                mLeftBtnDes = texts.GetText(enLanguage.KEY_FEEDBACK_CANCEL),
                mRightBtnDes = texts.GetText(Continue),
                mIsLoss = true,
            },
            HandleBindCurrentAccountToSSOCallBack);
    }

    private void HandleBindCurrentAccountToSSOCallBack(enClickType enType)
    {
        UIMessageBoxSgl.PopHidden();
        if (enType == enClickType.enType_YES && mBindCurrentAccountData is { } binding)
        {
            SendBinding(binding);
        }
        else
        {
            mBindCurrentAccountData = null;
        }
    }

    private static void SendBinding(BindCurrentAccountToSSOData binding)
    {
        var account = new GameAccount { strUUID = binding.bBind ? Preferences.GetString(LocalConstKey.UserUUID) : "" };
        if (binding.ssoType.Length > 0)
        {
            account.iAccountType = enAccountType.enAccountType_CUSTOM;
            account.customAccount = new() { channelKey = binding.ssoType, userSid = binding.ssoUserId, userToken = binding.ssoToken };
        }
        else
        {
            account.iAccountType = enAccountType.enAccountType_GOOGLE;
            account.googleAccount = new() { strID = binding.ssoUserId, strIDToken = binding.ssoToken };
        }

        Feedback.Wait();
        PBNetworkWrapper.SendData(new() { iCmd = GAMECMD.CMD_DO_BINDACCOUNT, reqBindAccount = new() { account = account, useCurrentData = true } });
    }

    /// <summary>The server has checked with the service, or couldn't.</summary>
    private void HandleDoBindAccountEvent(int iEventID, object? args)
    {
        if (args is not EventArgs_BindAccountInfo { mDoBindAccount: { } reply } || mBindCurrentAccountData is not { } binding)
        {
            return;
        }

        Feedback.EndWait();
        mBindCurrentAccountData = null;
        if (reply.iResult != 0)
        {
            Feedback.Warn(enLanguage.KEY_SETTING_ACCOUNT_BIND_FAILED);
            return;
        }

        var login = LoginManager.GetInstance();
        if (binding.bBind)
        {
            (login.mSSOType, login.mSSOUserID, login.mSSOToken) = (binding.ssoType, binding.ssoUserId, binding.ssoToken);
            login.KeepSignIn();
        }
        else
        {
            login.SignOut();
        }

        SetDisplay();
        if (binding.bBind)
        {
            Feedback.GoodNews((int)enLanguage.KEY_CHANNEL_SIGNIN_CONNECTED);
        }
        else
        {
            Feedback.Warn(enLanguage.KEY_CHANNEL_SIGNIN_DISCONNECTED);
        }
    }

    private void SignIn(string provider, string type)
    {
        if (SignInServices.Current.Has(provider))
        {
            Feedback.Wait();
            Run(WaitForSignIn(SignInServices.Current.SignIn(provider), type));
        }
        else
        {
            Feedback.Warn(UILogo.LoginFailed);
        }
    }

    private IEnumerator<Wait> WaitForSignIn(Task<SignInAnswer?> signIn, string type)
    {
        yield return Wait.For(signIn);
        Feedback.EndWait();
        if (signIn is { IsCompletedSuccessfully: true, Result: { } player })
        {
            BindCurrentAccountToSSO(type, player.UserId, player.Token, bBind: true);
        }
        else if (!signIn.IsCompletedSuccessfully)
        {
            Feedback.Warn(UILogo.LoginFailed);
        }
    }

    private void ShowSignIn()
    {
        var services = SignInServices.Current;
        var (type, id) = (Preferences.GetString(LocalConstKey.SSOType), Preferences.GetString(LocalConstKey.SSOUserID));
        var (isSocial, isStore) = (type == SocialType, id.Length > 0 && type != SocialType);
        var (hasSocial, hasStore) = (services.Has(UIDownLoad.SocialProvider), services.Has(UIDownLoad.StoreProvider));
        mSignInObj.IfExists()?.Active = hasSocial || hasStore || id.Length > 0;
        mSocialBtnObj.IfExists()?.Object.Active = hasSocial || isSocial;
        mPlatformBtnObj.IfExists()?.Object.Active = hasStore || isStore;
        mSocialSignIn.IfExists()?.Active = isSocial;
        mChannelSignIn.IfExists()?.Active = isStore;
        mPlatformBtnObj.IfExists()?.Usable = id.Length == 0;
        mLabelSocialSignInTitle.IfExists()?.Text = LocManager.GetInstance().GetText(
            SocialType == LocalConstKey.SSOFacebookPrefix ? enLanguage.KEY_SETTING_ACCOUNT_FACEBOOK : enLanguage.KEY_SETTING_ACCOUNT_WEXIN);
        mLabelChannelID.IfExists()?.Text = id.Length == 0 ? "" : $"{(type.Length == 0 ? LocalConstKey.SSOGooglePrefix : type)}*{id}";
    }
}

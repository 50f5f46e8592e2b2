using Pimm.Core;
using Pimm.Core.Net;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Startup;

/// <summary>An account from outside that the player binds plays already: shows both tiers and asks which data to keep.</summary>
public sealed class UIRepeatAccount : Component
{
    public Label? mTitle;
    public Label? mTitleDes;
    public Label? mDropBtnLabel;
    public Label? mSaveNewBtnLabel;
    public Label? mSaveOldBtnLabel;
    public Label? mLeftTitle;
    public Label? mRightTitle;

    /// <summary>The other account, then this one; the same for the three below.</summary>
    public List<Sprite> mDuanWei = [];
    public List<Label> mDuanWei_Label = [];
    public List<Sprite> mTeamDuanWei = [];
    public List<Label> mTeamDuanWei_Label = [];

    public void Open(AccountSegment data)
    {
        if (Own.Heroes is not { } heroes)
        {
            Log.Error("Actor is Null");
            return;
        }

        heroes.mRepeatAccountData = data;
        SetDiplay();
    }

    public void SetDiplay()
    {
        if (Own.Heroes?.mRepeatAccountData is not { } other)
        {
            Log.Error("Data is Null");
            return;
        }

        SetText(mTitle, enLanguage.KEY_SETTING_ACCOUNT_SWITCH_TITLE);
        SetText(mTitleDes, enLanguage.KEY_SETTING_ACCOUNT_SWITCH_TITLE_DES);
        SetText(mDropBtnLabel, enLanguage.KEY_SETTING_ACCOUNT_SWITCH_DROP_BIND_BTN);
        SetText(mSaveNewBtnLabel, enLanguage.KEY_SETTING_ACCOUNT_SWITCH_SAVE_NEW_BTN);
        SetText(mSaveOldBtnLabel, enLanguage.KEY_SETTING_ACCOUNT_SWITCH_SAVE_OLD_BTN);
        SetText(mLeftTitle, enLanguage.KEY_SETTING_ACCOUNT_SWITCH_LEFT_TITLE);
        SetText(mRightTitle, enLanguage.KEY_SETTING_ACCOUNT_SWITCH_RIGHT_TITLE);
        if (GameManager.GetInstance().GetActor()?.GetPlayInfoData() is { mName: { Length: > 0 } name })
        {
            // The server says nothing of who plays on the other one.
            mRightTitle.IfExists()?.Text = name;
        }

        ShowTiers(0, other.iSegment, other.iTeamSegment);
        ShowTiers(1, Preferences.GetInt(LocalConstKey.CurSegmentID, 1), Preferences.GetInt(LocalConstKey.CurTeamSegmentID, 1));
        Object.Active = true;
    }

    public void OnSaveNewBtnEvent() => SendBindAccountReq(true);

    public void OnSaveOldBtnEvent() => SendBindAccountReq(false);

    public void OnDropBtnEvent() => Object.Active = false;

    public void OnBackEvent() => UIRepeatAccountSgl.PopHidden();

    /// <param name="bUseCurrentData">Keeps what this account has, and loses what the other one has.</param>
    public void SendBindAccountReq(bool bUseCurrentData)
    {
        Object.Active = false;
        StartUpBox.YesNo(enLanguage.KEY_MESSAGEBOX_ACCOUNT_CONTENT, enLanguage.KEY_MESSAGEBOX_CANCEL, enLanguage.KEY_GIVE_UP, isYes =>
        {
            if (isYes)
            {
                PBNetworkWrapper.SendData(
                    new CSMessage { iCmd = GAMECMD.CMD_DO_BINDACCOUNT, reqBindAccount = new() { account = Account(), useCurrentData = bUseCurrentData } },
                    false);
            }
        }, isLoss: true);
    }

    private static GameAccount Account()
    {
        var account = new GameAccount { strUUID = Preferences.GetString(LocalConstKey.UserUUID) };
        var (id, token) = (Preferences.GetString(LocalConstKey.SSOUserID), Secrets.Get(LocalConstKey.SSOToken) ?? "");
        switch (Preferences.GetString(LocalConstKey.SSOType))
        {
            case LocalConstKey.SSOApplePrefix:
                account.iAccountType = enAccountType.enAccountType_GAMECENTER;
                account.gameCenterAccount = new() { strPlayerID = id, strAccessToken = token };
                break;

            case LocalConstKey.SSOGooglePrefix:
                account.iAccountType = enAccountType.enAccountType_GOOGLE;
                account.googleAccount = new() { strID = id, strIDToken = token };
                break;
        }

        return account;
    }

    private static void SetText(Label? label, enLanguage text) => label.IfExists()?.Text = LocManager.GetInstance().GetText(text);

    private void ShowTiers(int column, int tier, int teamTier)
    {
        Tiers.Show(tier, mDuanWei.ElementAtOrDefault(column), mDuanWei_Label.ElementAtOrDefault(column));
        Tiers.ShowTeam(teamTier, mTeamDuanWei.ElementAtOrDefault(column), mTeamDuanWei_Label.ElementAtOrDefault(column));
    }
}

[Screen("AccountSwitch", enFuncName.enFuncName_AccountSwitch, hidesBottom: true)]
public sealed class UIRepeatAccountSgl : ScreenSgl<UIRepeatAccountSgl, UIRepeatAccount>
{
    public void Open(AccountSegment data) => Show()?.Open(data);
}

using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Guide;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Startup;

/// <summary>Asks for the player's name.</summary>
public sealed class UIReNameMessageBox : Component
{
    /// <summary>In columns: a Chinese letter has two.</summary>
    internal const int LongestName = 12;

    private const float NoticeSeconds = 3;

    public InputField? mInput;
    public Label? mNotice;
    public Label? mNickNameLabel;

    /// <summary>How wide a name may be; a Chinese letter counts twice.</summary>
    public int mNameCount = LongestName;

    public SceneObject? mCloseButton;

    /// <summary>New players say here whether they want to be led through the game.</summary>
    public SceneObject? mSkipObj;
    public Toggle? mSkip;

    private bool mIsCreate = true;
    private string _proposed = "";

    /// <param name="bIsCreate">The player never had a name of the own choice.</param>
    public void Open(bool bIsCreate)
    {
        mIsCreate = bIsCreate;
        mNickNameLabel.IfExists()?.Text = LocManager.GetInstance().GetText(enLanguage.KEY_USERNAME_TIPS);
        mCloseButton.IfExists()?.Active = !bIsCreate;
        mSkipObj.IfExists()?.Active = bIsCreate;
        if (bIsCreate)
        {
            OnRandomName();
        }
        else
        {
            mInput.IfExists()?.Value = Preferences.GetString(LocalConstKey.NickName);
        }

        mInput.IfExists()?.Focus();
    }

    public void OnRandomName()
    {
        if (NameManager.GetInstance().RandomName() is { Length: > 0 } name)
        {
            // Whoever begins to type replaces it.
            mInput.IfExists()?.Value = "";
            mInput.IfExists()?.Placeholder = name;
            _proposed = name;
        }
    }

    /// <summary>A new player can't leave without a name.</summary>
    public void OnCancel()
    {
        if (!mIsCreate)
        {
            UIReNameMessageBoxSgl.PopHidden();
        }
    }

    public void OnTyped() => HideNotice();

    public void OnOkEvent()
    {
        var typed = mInput.IfExists()?.Value is { Length: > 0 } text ? text : _proposed;
        var name = GameTool.GetInstance().SubInputString(typed.Trim(), mNameCount).Trim();
        mInput.IfExists()?.Value = name;
        if (name.Length == 0)
        {
            ShowNotice(enLanguage.KEY_INPUT_NICK_MUST);
        }
        else if (ReservedWordsManager.GetInstance().IsReservedName(name))
        {
            ShowNotice(enLanguage.KEY_INPUT_RESERVED_WORLDS);
        }
        else if (ProfileWith(name) is { } profile)
        {
            LoginManager.GetInstance().IsFirstName = mIsCreate;
            OwnProfile.Send(profile);
            if (mIsCreate && mSkip.IfExists() is { On: true })
            {
                GuideManager.GetInstance().SkipAll();
            }

            UIReNameMessageBoxSgl.PopHidden();
            UINetTipsSgl.Show();
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_SET_NAME_UI_OPEN);
            LoginManager.GetInstance().SetAnnouncement();
        }
    }

    /// <summary>Everything but the name stays as it is. Null when the player isn't known.</summary>
    private AccountProfile? ProfileWith(string name)
    {
        var profile = mIsCreate
            ? new() { iHeadId = 1, iSex = 1, strFlag = Preferences.GetString(LocalConstKey.Country) }
            : OwnProfile.Copy();
        profile?.strName = name;
        return profile;
    }

    private void ShowNotice(enLanguage text)
    {
        mNotice.IfExists()?.Text = LocManager.GetInstance().GetText(text);
        mNotice.IfExists()?.Object.Active = true;
        Cancel(HideNotice);
        After(NoticeSeconds, HideNotice);
    }

    private void HideNotice() => mNotice.IfExists()?.Object.Active = false;
}

[Screen("SetNameMessageBox", enFuncName.enFuncName_ReName)]
public sealed class UIReNameMessageBoxSgl : ScreenSgl<UIReNameMessageBoxSgl, UIReNameMessageBox>
{
    public void Open(bool bIsCreate) => Show()?.Open(bIsCreate);
}

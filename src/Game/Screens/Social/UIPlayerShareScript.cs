using System.Globalization;
using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Startup;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Social;

/// <summary>Told how a box with a text was left, and with what.</summary>
public delegate void OnInputEventCallBack(enClickType click, string text);

/// <summary>How to tell others of the game, and what that has earned in cocoa beans.</summary>
public sealed class UIPlayerShareScript : Component
{
    private const int DefaultMessage = 609, Kept = 626, MyCode = 95405;
    private const float SecondsBetweenQueries = 5;

    public Label? mLabelMyLinks;
    public Label? mLabelMessage;
    public Label? mTodayGet;
    public Label? mTatolGet;

    /// <summary>By what others can come: the player's code, and the address if the configuration has one.</summary>
    private string mStrShareLink = "";
    private string mStrEditContext = "";

    public void Open()
    {
        SetMessage(LocManager.GetInstance().GetText(DefaultMessage) ?? "");
        if (Own.Info is { } own)
        {
            var (code, template) = (LocManager.GetInstance().Format(MyCode, own.mInvitationCode), LoginManager.GetInstance().GetShareUrl());
            mLabelMyLinks.IfExists()?.Text = $"{code} {Fill(template, own.mUUID, own.mName)}".Trim();
            mStrShareLink = $"{code} {Fill(template, Uri.EscapeDataString(own.mUUID), Uri.EscapeDataString(own.mName))}".Trim();
        }
    }

    public void OnCloseEvent() => UIPlayerShareSgl.PopHidden();

    public void OnEditBtn() => UIShareMessageSgl.GetInstance().Open(HandleShareMessageEvent, mStrEditContext);

    public void OnPlayerShareBtn() => Sharing.Share(mStrEditContext, mStrShareLink);

    public void OnPictureBtn() => Sharing.SharePicture();

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, args) =>
        {
            var earned = (args as EventArgs_QueryAssetsInfo?)?.data?.assets?.shareAwardCocoa;
            mTodayGet.IfExists()?.Text = $"{earned?.iDayGetVal ?? 0}";
            mTatolGet.IfExists()?.Text = $"{earned?.iHisGetVal ?? 0}";
        });
        Every(0, SecondsBetweenQueries, () => Own.Heroes?.SendQueryAssetsRequest());
    }

    /// <summary>The address comes from the configuration: what is wrong with its places must not stop the player.</summary>
    private static string Fill(string template, string uuid, string name)
    {
        try
        {
            return string.Format(CultureInfo.InvariantCulture, template, uuid, name);
        }
        catch (FormatException)
        {
            return template;
        }
    }

    private void SetMessage(string text)
    {
        mStrEditContext = text;
        mLabelMessage.IfExists()?.Text = text;
    }

    private void HandleShareMessageEvent(enClickType click, string text)
    {
        if (click == enClickType.enType_YES)
        {
            SetMessage(text);
            Feedback.GoodNews(Kept);
        }

        UIShareMessageSgl.PopHidden();
    }
}

/// <summary>Edits what the player says to others.</summary>
public sealed class UIShareMessageScript : Component
{
    private const int mInputNum = 100;
    private const int DefaultMessage = 609, OtherWords = 625;

    public InputField? mInput;

    /// <summary>Brings back what stood there at first.</summary>
    public Button? mLeftBtn;

    private OnInputEventCallBack? onEventCallBack;

    private static string Default => LocManager.GetInstance().GetText(DefaultMessage) ?? "";

    private string Typed => mInput.IfExists()?.Value ?? "";

    public void Open(OnInputEventCallBack? callback, string strDes)
    {
        onEventCallBack = callback;
        mInput.IfExists()?.Value = strDes;
        mInput.IfExists()?.Focus(goesOn: true);
        ChangeInputValue();
    }

    public void ChangeInputValue() => mLeftBtn.IfExists()?.Usable = Typed != Default;

    public void OnLeftBtnClick() => mInput.IfExists()?.Value = Default;

    public void OnRightBtnClick()
    {
        if (ReservedWordsManager.GetInstance().HasKey(Typed))
        {
            Feedback.Warn(OtherWords);
            return;
        }

        onEventCallBack?.Invoke(enClickType.enType_YES, GameTool.GetInstance().SubInputString(Typed, mInputNum));
    }

    public void OnClickEvent() => UIShareMessageSgl.PopHidden();
}

[Screen("PlayerShare", enFuncName.enFuncName_PlayerShare, hidesBottom: true)]
public sealed class UIPlayerShareSgl : ScreenSgl<UIPlayerShareSgl, UIPlayerShareScript>
{
    /// <summary>The configuration can switch sharing off.</summary>
    public void Open()
    {
        if (Cells.Int(LoginManager.GetInstance().mLoginJosnData?.disable_share) <= 0)
        {
            Show()?.Open();
        }
    }

    [Door(enFunctionOpen.KEY_PLACE_SHARING)]
    private static void Enter(enFunctionOpen function) => GetInstance().Open();
}

[Screen("ShareMessageBox", enFuncName.enFuncName_ShareMessage)]
public sealed class UIShareMessageSgl : ScreenSgl<UIShareMessageSgl, UIShareMessageScript>
{
    public void Open(OnInputEventCallBack? callback, string strDes) => Show()?.Open(callback, strDes);
}

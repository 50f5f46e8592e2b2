using Pimm.Core.Events;
using Pimm.Engine.Drawing;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using QRCoder;

namespace Pimm.Game.Screens.Social;

/// <summary>Finds a player by his code, and shows one's own for others.</summary>
public sealed class UIQRCodeBoxScript : Component
{
    private const int PixelsOfModule = 8;
    private const int Search = 0, Found = 1, NotFound = 2;
    private const int NoCode = 98680;

    /// <summary>One's own code, to be read by a camera or told to others.</summary>
    public Picture? mQRCodeTexture;
    public Label? mLabelCode;
    public Sprite? mSpriteSex;
    public Label? mLabelName;

    /// <summary>To search, found, and not found.</summary>
    public List<SceneObject> mLeftWidgets = [];
    public InputField? mInputAccount;

    public UITextureInfo? mHeadPortrait;
    public Label? mLeftLabelName;
    public Sprite? mLeftSpriteSex;
    public Label? mLabelAge;
    public Label? mLabelAccount1;
    public Sprite? mSpriteFocusBtn;
    public Label? mLabelFocus;

    public Label? mLabelAccount2;

    private string _searched = "";
    private PlayInfoData? _found;

    public void Open()
    {
        Show(Search);
        if (Own.Info is not { } own)
        {
            Log.Error("playInfoData is null");
            return;
        }

        mSpriteSex.IfExists()?.Image = own.mSex ? "ico_nan" : "ico_nv";
        mLabelName.IfExists()?.Text = own.mName;
        mLabelCode.IfExists()?.Text = own.mInvitationCode;
        if (own.mInvitationCode.Length > 0)
        {
            using var code = QRCodeGenerator.GenerateQrCode(own.mInvitationCode, QRCodeGenerator.ECCLevel.M);
            mQRCodeTexture.IfExists()?.Texture = Texture.FromDownload("QR code", new PngByteQRCode(code).GetGraphic(PixelsOfModule));
        }
    }

    public void OnSearchPlayerByUUIDClick()
    {
        _searched = (mInputAccount.IfExists()?.Value ?? "").Trim();
        if (_searched.Length == 0)
        {
            Feedback.Warn(NoCode);
            return;
        }

        if (_searched == Own.Info?.mUUID || _searched.Equals(Own.Info?.mInvitationCode, StringComparison.OrdinalIgnoreCase))
        {
            Feedback.Warn(enLanguage.KEY_NO_FOCUS_ON_SELF);
            return;
        }

        Own.Profile?.SendQueryPlayerInfoRequest(_searched);
    }

    /// <summary>Follows the player who was found, or follows him no more.</summary>
    public void OnFocusClick()
    {
        if (_found is { } player)
        {
            Own.Profile?.SendFollowRequest(player.mUUID, !player.mIsFocus, _searched);
        }
    }

    public void OnBackSearchClick() => Show(Search);

    public void OnQRScanClick() => UIQRScanSgl.GetInstance().Open();

    public void OnCloseClick() => UIQRCodeBoxScriptSgl.PopHidden();

    /// <summary>Also back from where a camera would read the code.</summary>
    protected override void SwitchedOn() => AwaitCode();

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_PLAYERINFOREFRESH, (_, args) => HandlePlayerInfoRefreshEvent((EventArgs_PlayerInfoRefreshInfo)args!));
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_FOCUSREFRESH, (_, _) => Own.Profile?.SendQueryPlayerInfoRequest(_found?.mUUID ?? ""));
    }

    private void Show(int panel)
    {
        foreach (var (place, widget) in mLeftWidgets.Index())
        {
            widget.Active = place == panel;
        }

        _found = panel == Found ? _found : null;
        AwaitCode();
    }

    private void AwaitCode()
    {
        if (mInputAccount.IfExists() is { Object.IsShown: true } code)
        {
            code.Focus();
        }
    }

    private void HandlePlayerInfoRefreshEvent(EventArgs_PlayerInfoRefreshInfo reply)
    {
        // The hall asks for the own profile now and then.
        if (_searched.Length == 0 || reply.mPlayerInfo?.mUUID == Own.Info?.mUUID)
        {
            return;
        }

        if (reply is not { isSuccess: 0, mPlayerInfo: { } player })
        {
            mLabelAccount2.IfExists()?.Text = _searched;
            Show(NotFound);
            return;
        }

        _found = player;
        mHeadPortrait.IfExists()?.SetDisplay(PlayerFactory.GetInstance().GetHeadPortraitIcon(player.mPortraitID));
        mLeftLabelName.IfExists()?.Text = player.mName;
        mLeftSpriteSex.IfExists()?.Image = player.mSex ? "ico_nan" : "ico_nv";
        mLabelAge.IfExists()?.Text = player.mAge > 0 ? $"{player.mAge}" : "";
        mLabelAccount1.IfExists()?.Text = _searched;
        mSpriteFocusBtn.IfExists()?.Image = player.mIsFocus ? "anniu_5" : "anniu_1";
        mLabelFocus.IfExists()?.Text = LocManager.GetInstance().GetText(
            player.mIsFocus ? enLanguage.KEY_PLAYERINFO_FOCUSBTNDES : enLanguage.KEY_PLAYERINFO_NEEDFOCUSBTNDES);
        Show(Found);
    }
}

[Screen("QRCodeBox", enFuncName.enFuncName_QRCodeBox)]
public sealed class UIQRCodeBoxScriptSgl : ScreenSgl<UIQRCodeBoxScriptSgl, UIQRCodeBoxScript>
{
    public void Open() => Show()?.Open();
}

/// <summary>Would read a code with a camera. Computers mostly have none, so it leads back to typing.</summary>
public sealed class UIQRScanScript : Component
{
    public void OnCloseClick() => UIQRScanSgl.PopHidden();
}

[Screen("QRScan", enFuncName.enFuncName_QRScan, hidesBottom: true)]
public sealed class UIQRScanSgl : ScreenSgl<UIQRScanSgl, UIQRScanScript>
{
    public void Open() => Show();
}

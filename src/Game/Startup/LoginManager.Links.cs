using System.Globalization;
using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens.Hall;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Startup;

/// <content>Links to rooms, links of the configuration, and what a channel's own login says.</content>
public sealed partial class LoginManager
{
    private const int FriendDoesNotAnswer = 94815;

    /// <summary>A friend's server is small and near, and the player waits for it.</summary>
    private const float SecondsToAnswer = 8;

    private readonly URLParam mURLParam = new();

    /// <summary>A link to a room of another server, until the player has time for it.</summary>
    private (Uri Server, string Link)? _elsewhere;

    /// <summary>Takes a link to a room: zone, room and perhaps a password, with &amp; between them.</summary>
    public void HandleOpenURL(string? urlMsg)
    {
        var parts = (urlMsg ?? "").Split('&');
        if (parts.Length < 2 || !IsNumber(parts[1]) || (parts.Length > 2 && parts[2].Length > 0 && !IsNumber(parts[2])))
        {
            mURLParam.Clear();
            return;
        }

        mURLParam.mNeed = parts[0] == Preferences.GetInt(LocalConstKey.ZoneId, -1).ToString(CultureInfo.InvariantCulture);
        (mURLParam.mZoneID, mURLParam.mRoomID) = (parts[0], parts[1]);
        if (parts.Length > 2)
        {
            mURLParam.mRoomPW = parts[2];
        }

        GlobalEventManager.GetInstance().SetEvent(
            GlobalEventDef.EVENT_GLOBAL_CMD_LINK_PARAM, new EventArgs_LinkParamInfo(mURLParam.mRoomID, mURLParam.mRoomPW ?? ""));
    }

    /// <summary>The player has started the program once more, to come into a room.</summary>
    /// <param name="wish">A link, and behind a space the start-up configuration of its server; without that, it is the one where he plays.</param>
    public void Follow(string wish)
    {
        if (wish.Split(' ') is [{ Length: > 0 } link, .. var rest])
        {
            _elsewhere = rest is [{ Length: > 0 } address] && Uri.TryCreate(address, UriKind.Absolute, out var server) && server != Launch.ConfigAddress
                ? (server, link)
                : null;
            HandleOpenURL(_elsewhere is null ? link : null);
        }
    }

    public URLParam GetURLParam() => mURLParam;

    /// <summary>What starts the game in a room of this zone, or null when only this computer could come: its own server lets nobody else in.</summary>
    /// <param name="code">0 for none.</param>
    public static string? LinkTo(int room, int code) => Launch.ConfigAddress is not { IsLoopback: false } server
        ? null
        : string.Create(
            CultureInfo.InvariantCulture, $"--config {server} --room \"{Preferences.GetInt(LocalConstKey.ZoneId, -1)}&{room}{(code > 0 ? $"&{code}" : "")}\"");

    /// <summary>The game's home page, without a slash at its end.</summary>
    public string GetHomeSiteUrl() => mLoginJosnData?.homesite_url is { Length: > 0 } url ? url.EndsWith('/') ? url[..^1] : url : "";

    public string GetUrl(string strUrl) => GetHomeSiteUrl() + strUrl;

    public string GetFeedbackUrl() => mLoginJosnData?.user_feedback_url ?? "";

    public string GetShareUrl() => mLoginJosnData?.user_config_share_url ?? "";

    public string? GetBannerContent() => mBannerList.FirstOrDefault();

    public void RemoveBannerContent()
    {
        if (mBannerList.Count > 0)
        {
            mBannerList.RemoveAt(0);
        }
    }

    /// <summary>The kind of client as the server knows it.</summary>
    public string GetPlat() => "android";

    public string GetDeviceInfo() => Device.Model;

    private static bool IsNumber(string text) => int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out _);

    /// <summary>Joins the room of a link, if there is one. Once: the next login goes home.</summary>
    internal void FollowLink()
    {
        if (_elsewhere is { } other)
        {
            _elsewhere = null;
            Run(GoTo(other.Server, other.Link));
            return;
        }

        if (!mURLParam.mNeed)
        {
            return;
        }

        UINetTipsSgl.Show();
        Send(new CSMessage
        {
            iCmd = GAMECMD.CMD_JOIN_ROOM,
            joinRoom = new() { iRoomID = Cells.Int(mURLParam.mRoomID), iPassWD = Cells.Int(mURLParam.mRoomPW) },
        });
        mURLParam.Clear();
    }

    /// <summary>Leads into a room of another server, if that one is there: the first screen would wait for it for ever.</summary>
    private IEnumerator<Wait> GoTo(Uri server, string link)
    {
        UINetTipsSgl.Show();
        using var question = HttpRequest.Get(server.AbsoluteUri, SecondsToAnswer);
        yield return question;
        UINetTipsSgl.Hidden();
        // Where a network wants to be paid first, or the address is another computer's by now, some page answers. It names no server to play on.
        if (question.Error is not null || LoginJosnData.Parse(question.Text) is not { ip_data: [_, ..] })
        {
            Feedback.Warn(FriendDoesNotAnswer);
            yield break;
        }

        if (!UILogin.GetInstanceWithoutCreate().Exists())
        {
            // A battle has begun meanwhile. The hall comes back to it.
            _elsewhere ??= (server, link);
            yield break;
        }

        (Launch.ConfigAddress, Launch.Link) = (server, link);
        RestartGame();
    }

    /// <summary>Asks the server for any battle: one for which somebody waits, or one with neighbours, which begins at once.</summary>
    public void SendJoinGame()
    {
        Send(new CSMessage
        {
            iCmd = GAMECMD.CMD_FAST_JOINGAME,
            fastJoinGame = new()
            {
                strName = Preferences.GetString(LocalConstKey.NickName),
                strUserUUID = Preferences.GetString(LocalConstKey.UserUUID),
                iVersion = BuildSystemConfig.IDENTITY_VERSION,
            },
        });
        mLoginState = enLoginState.enLoginState_SendingFastJoin;
    }

    private void HandleSDKMsgEvent(int iEventID, object? args)
    {
        if (args is not EventArgs_SDK_Msg { mSDKMessage: var message })
        {
            return;
        }

        switch (message.mMsgType)
        {
            case enMessageType.enMessageType_Exit:
                if (message.mSucc)
                {
                    Device.Quit();
                }

                StartUpBox.Close();
                break;

            case enMessageType.enMessageType_Logout:
                RestartGame();
                break;

            case enMessageType.enMessageType_Login when message.mSucc:
                if (BuildSystemConfig.BUILD_TARGET == BuildSystemConfig.TARGET_custom)
                {
                    mSSOType = NativeBridgeManager.GetInstance().GetChannel();
                    (mSSOUserID, mSSOToken) = (message.userSid, message.userToken);
                }

                SendAuthentication();
                UINetTipsSgl.Show();
                break;

            case enMessageType.enMessageType_Login:
                UILogo.GetInstanceWithoutCreate()?.ShowLoginFailed();
                break;
        }
    }
}

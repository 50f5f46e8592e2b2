using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Game.Config;
using Pimm.Game.Ui;

namespace Pimm.Game.Startup;

/// <summary>Talks to the login service of a sales channel, in builds made for one.</summary>
public sealed class NativeBridgeManager : ZqSingleton<NativeBridgeManager>
{
    private bool isCallLogin;

    /// <summary>The program around the game, or null without one.</summary>
    [NotAValue]
    public IChannelHost? Host { get; set; }

    private static bool IsForChannel => BuildSystemConfig.BUILD_TARGET == BuildSystemConfig.TARGET_custom;

    public string GetChannel() => IsForChannel ? Call("e_channel") ?? "mock" : BuildSystemConfig.BUILD_TARGET;

    /// <summary>The address of the start-up configuration.</summary>
    public string GetConfigJsonUrl() =>
        IsForChannel && Call("e_config") is { Length: > 0 } url ? url : Launch.ConfigAddress?.AbsoluteUri ?? BuildSystemConfig.GAME_SERVER_HOST;

    public void SendGameData(string strUUID, string sreService, string strRoleName, string strGrade, string strDiamond)
    {
        if (IsForChannel)
        {
            Call("e_gamedata", strUUID, sreService, strRoleName, strGrade, strDiamond);
        }
    }

    public void WeChatShare()
    {
        if (IsForChannel)
        {
            Call("e_share");
        }
    }

    public void SimpleInit()
    {
        Call("e_init");
        isCallLogin = false;
    }

    /// <summary>Asks the channel who plays. The answer comes as a message.</summary>
    public void SimpleLogin()
    {
        UINetTipsSgl.Show();
        isCallLogin = true;
        Call("e_login");
    }

    public void SimpleLoginDone(bool isOk, string strUUID, string strToken)
    {
        // Ids of accounts that came from the channel begin with its name.
        var userId = strUUID.Split('*') is [var channel, var own, ..] && channel == GetChannel() ? own : strUUID;
        Call("e_logindone", isOk ? "1" : "0", userId, strToken);
    }

    public void SimpleLogout() => Call("e_logout");

    public void SimpleExit() => Call("e_exit");

    public bool GetIsCallLogin() => isCallLogin;

    /// <summary>Takes a message of the channel: its kind, then its fields, with # between them.</summary>
    public void OnSimpleRecvMsg(string msg)
    {
        var message = msg.Split('#') switch
        {
            ["Login", "1", var channelKey, var userSid, var userToken, ..] =>
                new SDKMessage(enMessageType.enMessageType_Login, true, channelKey, userSid, userToken),
            ["Login", ..] => new SDKMessage(enMessageType.enMessageType_Login, false),
            ["Logout", ..] => new SDKMessage(enMessageType.enMessageType_Logout, true),
            ["Exit", ..] => new SDKMessage(enMessageType.enMessageType_Exit, true),
            _ => null,
        };
        if (message is null)
        {
            return;
        }

        if (message.mMsgType == enMessageType.enMessageType_Login)
        {
            UINetTipsSgl.Hidden();
        }

        Log.Info($"The channel says {message.mMsgType}, success {message.mSucc}");
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_GLOBAL_SDK_MSG, new EventArgs_SDK_Msg(message));
    }

    /// <returns>Null when the channel isn't there.</returns>
    private string? Call(string method, params string[] arguments)
    {
        try
        {
            if (Host is not null)
            {
                return Host.Call(method, arguments);
            }
        }
        catch (Exception exception)
        {
            Log.Error($"The channel fails: {exception.GetType().Name}");
        }

        Log.Error($"fail to call {method}");
        return null;
    }
}

/// <summary>The program of a sales channel around the game. It answers later, through <see cref="NativeBridgeManager.OnSimpleRecvMsg"/>.</summary>
public interface IChannelHost
{
    string Call(string method, IReadOnlyList<string> arguments);
}

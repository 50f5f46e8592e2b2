namespace Pimm.Game.Startup;

/// <summary>What a sales channel says.</summary>
/// <param name="userToken">Proves the login. Never to be logged.</param>
public sealed class SDKMessage(enMessageType mMsgType, bool mSucc, string channelKey = "", string userSid = "", string userToken = "")
{
    public enMessageType mMsgType { get; } = mMsgType;

    public bool mSucc { get; } = mSucc;

    public string channelKey { get; } = channelKey;

    public string userSid { get; } = userSid;

    public string userToken { get; } = userToken;
}

public enum enMessageType
{
    enMessageType_Default = 0,
    enMessageType_Init = 1,
    enMessageType_Login = 2,
    enMessageType_Logout = 3,
    enMessageType_Exit = 4,
}

public readonly record struct EventArgs_SDK_Msg(SDKMessage mSDKMessage);

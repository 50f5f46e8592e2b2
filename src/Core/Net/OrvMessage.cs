using Pimm.Shared.Protocol;

namespace Pimm.Core.Net;

/// <summary>A request on its way to the battle room inside the client.</summary>
public struct OrvMessage
{
    public string? strRsAddress;
    public long ddCon;

    /// <summary>The account that asks.</summary>
    public string strAccount;

    /// <summary>The command, a value of <see cref="GAMECMD"/>.</summary>
    public int dwMsgID;

    /// <summary>The sender's own object, not a copy.</summary>
    public CSMessage pMsgDataBuff;

    public int dwMsgLen;
    public int iWorldID;
}

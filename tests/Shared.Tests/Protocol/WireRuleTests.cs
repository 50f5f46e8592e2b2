using Pimm.Shared.Protocol;

namespace Pimm.Shared.Tests.Protocol;

public class WireRuleTests
{
    public static TheoryData<string, object, string> Bytes => new()
    {
        { "a bare envelope is its command", new CSMessage { iCmd = GAMECMD.CMD_PING }, "089C4E" },
        { "the command comes first, the body under its own tag", new SCMessage { scPing = new() { iTimeMilliseconds = 5 }, iCmd = GAMECMD.CMD_PING }, "089C4E F20F02 0805" },
        { "required members are written also at 0, false and empty", new CM_SET_ACCOUNT_PROFILE_CS { profile = new() }, "0A0A 0A00 1000 1800 2000 2A00 1000" },
        { "optional members are left out at their default, also where it isn't 0", new AccountAssets(), "0800 1000 1800" },
        { "an optional member with a default of its own is written at 0", new AccountAssets { iAssetVersion = 0 }, "0800 1000 1800 D00200" },
        { "a negative number takes ten bytes", new AccountAssets { iGold = -1 }, "08FFFFFFFFFFFFFFFFFF01 1000 1800" },
        { "repeated numbers are not packed", new AccountSegment { alreadyFuncOpenList = { 1, 300 } }, "0800 1000 1800 2000 C80101 C801AC02" },
    };

    [Theory]
    [MemberData(nameof(Bytes))]
    public void Writes(string rule, object message, string hex)
    {
        var stream = new MemoryStream();
        MessageCodec.Write(stream, (dynamic)message);
        Assert.True(hex.Replace(" ", "") == Convert.ToHexString(stream.ToArray()), $"{rule}: {Convert.ToHexString(stream.ToArray())}");
    }
}

namespace Pimm.LocalServer.Tests;

/// <summary>Codes that bring gifts: to whom, how often, and when.</summary>
public sealed class GiftCodeTests
{
    [Fact]
    public async Task A_code_brings_its_gift_as_often_as_its_row_says()
    {
        await using var server = new TestServer(SmallTables.Open(_ => { }));
        using var client = server.Connect();
        using var other = server.Connect();
        client.Login();
        other.Login();
        const ErrorCode Wrong = ErrorCode.en_ErrorCode_CDKEY, Used = ErrorCode.en_ErrorCode_CDKEY_HAVEUSED;
        (TestClient Player, string Code, int Gold, ErrorCode Refusal)[] tries =
        [
            (client, " free ", 10, 0), (client, "FREE", 0, Used), (other, "FREE", 10, 0),
            (client, "ONE", 20, 0), (other, "ONE", 0, Used),
            (client, "AGAIN", 30, 0), (client, "AGAIN", 30, 0), (client, "AGAIN", 0, Used),
            (client, "HIS", 0, ErrorCode.en_ErrorCode_Permission), (client, "OLD", 0, ErrorCode.en_ErrorCode_OverTime),
            (client, "SOON", 0, Wrong), (client, "FREEE", 0, Wrong), (client, "", 0, Wrong),
        ];
        foreach (var (player, code, gold, refusal) in tries)
        {
            var before = player.Assets().iGold;
            var reply = player.Ask(new CSMessage { iCmd = GAMECMD.CMD_CDKEY_COVERT, csConvertCDKey = new() { strCDKey = code } });
            if (refusal == 0)
            {
                // The player's things come first.
                Assert.Equal(before + gold, reply.scPushAsset!.updateAssets!.iGold);
                Assert.Equal(gold, player.Receive().scConvertCDKey!.szAwardList.Single().iVal);
            }
            else
            {
                Assert.Equal((code, refusal), (code, reply.scErrorMsg!.iErrorCode));
            }

            Assert.Equal(before + gold, player.Assets().iGold);
        }
    }
}

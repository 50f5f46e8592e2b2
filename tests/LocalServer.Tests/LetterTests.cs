namespace Pimm.LocalServer.Tests;

/// <summary>Letters from the game, and the gifts in them.</summary>
public sealed class LetterTests
{
    [Fact]
    public async Task A_new_player_is_greeted_and_takes_the_gifts_once()
    {
        await using var server = new TestServer();
        using var client = server.Connect();
        client.Login();
        var before = client.Assets();
        var (code, letter) = (List(client)[0], List(client)[1]);
        Assert.Equal((1, false, 3, 30 * 24 * 3600), (letter.iMailId, letter.bHaveRead, letter.szAttachment.Count, letter.iRemaindSec));

        // Read, it still has something to give.
        foreach (var read in new[] { letter, code })
        {
            client.Ask(new CSMessage { iCmd = GAMECMD.CMD_MAIL_READ, csReadMail = new() { strMailUUID = read.strMailUUID } });
        }

        Assert.True(List(client).TrueForAll(read => read.bHaveRead));
        Assert.True(HasDot(client));

        // The client asks again when the line broke before the answer.
        client.Send(Take(letter.strMailUUID));
        var after = client.Receive().scPushAsset!.updateAssets!;
        Assert.Equal(3, client.Receive().scMailGetAttachment!.szAwardList.Count);
        Assert.Equal((before.iGold + 500, before.iDiamond + 20), (after.iGold, after.iDiamond));
        Assert.True(client.Ask(Take(letter.strMailUUID)).scMailGetAttachment is { iResult: 0, szAwardList.Count: 0 });
        Assert.Equal(after.iGold, client.Assets().iGold);
        Assert.Equal(code.strMailUUID, Assert.Single(List(client)).strMailUUID);
        Assert.False(HasDot(client));
    }

    [Fact]
    public async Task Letters_are_deleted_by_their_player_and_by_time()
    {
        await using var server = new TestServer();
        using var client = server.Connect();
        using var other = server.Connect();
        client.Login();
        other.Login();
        var letter = List(client)[0].strMailUUID;

        other.Ask(Delete(letter));
        Assert.Equal(2, List(client).Count);
        Assert.Equal([letter], client.Ask(Delete(letter)).scMailDelete!.mailList);
        Assert.Single(List(client));

        // The one that holds gifts waits for its player.
        server.Time.Ahead += TimeSpan.FromDays(31);
        Assert.NotEmpty(Assert.Single(List(other)).szAttachment);
    }

    [Fact]
    public async Task A_clock_that_was_far_behind_makes_no_letter_old()
    {
        await using var server = new TestServer();
        using var client = server.Connect();
        client.Login();
        server.Time.Ahead -= TimeSpan.FromDays(60);
        client.Assets();

        server.Time.Ahead += TimeSpan.FromDays(60);
        Assert.Equal(2, List(client).Count);
    }

    [Fact]
    public void A_full_box_loses_old_letters_and_gifts_last()
    {
        var account = new Account();
        var holding = new Holding(account, new GameTables(_ => null, _ => { }), now: 1000);
        Award[] gift = [Holding.Money(enPropId.enPropId_Gold, 5)];
        holding.AddLetter(2, gift);
        holding.AddLetter(11, [], "1");
        for (var i = 0; i < 49; i++)
        {
            holding.AddLetter(2, i < 48 ? gift : []);
        }

        Assert.Equal(50, account.Letters.Count);
        Assert.DoesNotContain(account.Letters, letter => letter.iMailId == 11);
        Assert.Empty(account.Letters[^1].szAttachment);
    }

    [Fact]
    public async Task A_hero_stays_in_the_letter_until_there_is_room()
    {
        await using var server = new TestServer(SmallTables.Open(_ => { }));
        using var client = server.Connect();
        client.Login();
        // The letter holds a hero, and there are places for six.
        var letter = List(client)[^1].strMailUUID;
        for (var i = 0; i < 3; i++)
        {
            client.Ask(new CSMessage { iCmd = GAMECMD.CMD_BUY_SHOPITEM, buyShopItem = new() { iShopID = 55 } });
        }

        var before = client.Assets();
        Assert.Equal(1, client.Ask(Take(letter)).scMailGetAttachment!.iResult);
        Assert.Equal((before.iGold, 2), (client.Assets().iGold, List(client).Count));

        client.Ask(new CSMessage { iCmd = GAMECMD.CMD_BUY_SHOPITEM, buyShopItem = new() { iShopID = 1006 } });
        Assert.Equal(before.szTankList.Count + 1, client.Ask(Take(letter)).scPushAsset!.updateAssets!.szTankList.Count);
    }

    private static List<MailUnit> List(TestClient client) => client.Ask(GAMECMD.CMD_MAIL_LIST).scMailList!.mailList;

    private static bool HasDot(TestClient client) => client.Ask(GAMECMD.CMD_MAIL_RED_NOTICE).scMailNotice!.bNeedNotice;

    private static CSMessage Take(string letter) => new()
    {
        iCmd = GAMECMD.CMD_MAIL_GET_ATTACHMENT,
        csMailGetAttachment = new() { strMailUUID = letter },
    };

    private static CSMessage Delete(string letter) => new() { iCmd = GAMECMD.CMD_MAIL_DELETE, csMailDelete = new() { mailList = { letter } } };
}

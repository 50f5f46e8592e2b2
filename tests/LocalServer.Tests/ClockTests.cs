using ShopItem = Pimm.Shared.Tables.ShopItem;

namespace Pimm.LocalServer.Tests;

/// <summary>The clock of the server's machine was wrong once. Nobody loses by it, and nobody gains.</summary>
public sealed class ClockTests : IAsyncDisposable
{
    private const int Expedition = 5007;

    /// <summary>Far from midnight and from the end of the month, and a year later it isn't Sunday.</summary>
    private static readonly DateTimeOffset Monday = new(2026, 3, 2, 12, 0, 0, TimeSpan.Zero);

    private static readonly string[] Subjects = ["island", "clan", "season", "chat", "offers", "expedition"];

    private readonly TestTime _time = new(Monday);
    private readonly TestServer _server;
    private TestClient _player, _friend;

    public ClockTests()
    {
        _server = new(GrownPlayers.Tables(), options => options with { Time = _time });
        (_player, _friend) = (_server.Connect("Ada"), _server.Connect("Bo"));
    }

    public static TheoryData<string, int> WrongClocks => new(from subject in Subjects from days in new[] { 1, 365 } select (subject, days));

    public async ValueTask DisposeAsync()
    {
        _player.Dispose();
        _friend.Dispose();
        await _server.DisposeAsync();
    }

    [Theory]
    [MemberData(nameof(WrongClocks))]
    public async Task After_a_clock_that_was_ahead_everything_goes_on(string subject, int days)
    {
        await using var honest = new ClockTests();
        var expected = await honest.Live(subject, TimeSpan.Zero);
        Assert.NotEqual(0, expected);
        Assert.Equal(expected, await Live(subject, TimeSpan.FromDays(days)));
    }

    [Fact]
    public async Task Nothing_is_paid_twice_however_often_a_clock_crosses_midnight()
    {
        const int Weekly = 3;
        await FightInArena();
        var (signedIn, weekly, diamonds) = (0, 0, new HashSet<int>());
        for (var i = 0; i < 10; i++)
        {
            _time.Ahead = i % 2 == 0 ? TimeSpan.Zero : TimeSpan.FromDays(31);
            signedIn += Ask(new() { iCmd = GAMECMD.CMD_SIGNIN_GETAWARD }).scSignInGetAward is null ? 0 : 1;
            weekly += Ask(new() { iCmd = GAMECMD.CMD_GET_ACTIVITY, getActivity = new() { iID = Weekly } }).scGetActivity!.iResult == 0 ? 1 : 0;
            diamonds.Add(i < 2 ? 0 : Assets().iDiamond);
        }

        Assert.Equal((2, 2), (signedIn, weekly));
        Assert.Equal(2, diamonds.Count);
        Assert.Equal(2, Ask(new() { iCmd = GAMECMD.CMD_QUERY_SEVEN_DAYAWARD }).scQuerySevenDayAward!.iHaveLoginDays);
    }

    [Fact]
    public void A_clock_that_goes_forth_and_back_fills_no_more_chests_than_a_day_has_time_for()
    {
        var opened = 0;
        for (var i = 0; i < 9; i++)
        {
            While(TimeSpan.FromHours(5), () =>
                opened += Ask(new() { iCmd = GAMECMD.CMD_BUY_SHOPITEM, buyShopItem = new() { iShopID = 25 } }).scBuyShopItem!.iResult == 0 ? 1 : 0);
        }

        Assert.Equal(6, opened);
    }

    /// <summary>What an hour or so brings after something was done, with a clock that is right by then.</summary>
    private async Task<int> Live(string subject, TimeSpan ahead)
    {
        const int Workshop = 1401, Gold = 311, Plenty = 400;
        switch (subject)
        {
            case "island":
                await Change(_player.Account, holding =>
                {
                    holding.Island.Give(Workshop, 1);
                    holding.Island.Stored.Blocks[Array.IndexOf(holding.Island.Stored.Blocks, 0, 12 * 34)] = Workshop;
                });
                While(ahead, () => IslandTests.Open(_player));
                _time.Ahead += TimeSpan.FromHours(1);
                IslandTests.SaveBubbles(
                    _player, [.. Enumerable.Range(1, Plenty).Select(uid => new stBubble { iBlockID = Gold, iUID = uid, fPosX = 9, fPosZ = 9 })]);
                return IslandTests.Open(_player).Count(Gold);

            case "clan":
                var clan = Ask(new() { iCmd = GAMECMD.CMD_TEAM_SEARCH, csTeamsearch = new() }).scTeamsearch!.lstTeamInfo
                    .Find(clan => clan.iTeamType is em_team_type.em_team_type_open)!;
                Ask(new() { iCmd = GAMECMD.CMD_REQ_JOIN_TEAM, csReqJoinTeam = new() { strTeamUUID = clan.strTeamUUID } });
                While(ahead, () => Crowns());
                var before = Crowns();
                _time.Ahead += TimeSpan.FromHours(6);
                return Crowns() - before;

            case "season":
                await FightInArena();
                var poor = Assets().iDiamond;
                While(ahead, () => Assets());
                _time.Ahead += TimeSpan.FromDays(31);
                return Assets().iDiamond - poor;

            case "chat":
                _friend.Dispose();

                // The server doesn't see at once that she has gone.
                var look = new CSMessage { iCmd = GAMECMD.CMD_QUERY_PLAYERINFO, csPlayerInfo = new() { strUUID = _friend.Account } };
                Assert.True(SpinWait.SpinUntil(() => Ask(look).scPlayerInfo!.actorBaseInfo!.iLastLoginSec != 0, LongWait.Time));

                While(ahead, () => Ask(new() { iCmd = GAMECMD.CMD_CHAT, csChat = new() { strRecvUUID = _friend.Account, strContent = "Hello" } }));
                _friend = Return(_friend);
                _friend.Assets();
                return _friend.Ask(GAMECMD.CMD_PING).scChat?.strContent.Length ?? 0;

            case "offers":
                var chest = _server.Options.Tables.Rows<ShopItem>().Values.First(row => row.mItemType == (int)enShopItemType.enShopItemType_Chest_Online).mID;
                While(ahead, () => Ask(new() { iCmd = GAMECMD.CMD_BUY_SHOPITEM, buyShopItem = new() { iShopID = chest } }));
                _time.Ahead += TimeSpan.FromMinutes(10);
                return Assets().iOnlineChestLeftTime;

            default:
                IslandTests.Open(_player);
                var team = IslandTests.GatherTeam(_player);
                While(ahead, () => IslandTests.SetOut(_player, IslandTests.Expedition(Expedition, team)));
                _time.Ahead += TimeSpan.FromHours(1);
                return Ask(new()
                {
                    iCmd = GAMECMD.CMD_PLAYERINFO_ACHIEVEMENT,
                    csPlayerInfoAchievement = new() { iAchievementItemType = enAchievementItemType.enAchievementItemType_Conquer },
                }).scPlayerInfoAchievement!.szAchievementList.Single(entry => entry.iAchievementID == Expedition).iCurProgress;
        }
    }

    private void While(TimeSpan ahead, Action act)
    {
        _time.Ahead += ahead;
        act();
        _time.Ahead -= ahead;
        // The server sees that when somebody plays.
        Ask(new() { iCmd = GAMECMD.CMD_PING });
    }

    private int Crowns() => Ask(new() { iCmd = GAMECMD.CMD_TEAM_GET_PLAYER_TEAM_INFO }).scReqPlayerTeamInfo!.iChestCrownNum;

    private Task FightInArena() =>
        Change(_player.Account, holding => Scores.SetPoints(holding.Account, _server.Options.Tables, 1500, _time.GetLocalNow(), hasFought: true));

    private async Task Change(string account, Action<Holding> change)
    {
        await _server.Restart(accounts => accounts.Try(account, holding =>
        {
            change(holding);
            return true;
        }));
        (_player, _friend) = (Return(_player), Return(_friend));
    }

    private AccountAssets Assets() => Ask(new() { iCmd = GAMECMD.CMD_QUERY_ASSETS }).scQueryAssets!.assets!;

    /// <summary>News come before the answer.</summary>
    private SCMessage Ask(CSMessage request)
    {
        for (var reply = _player.Ask(request); ; reply = _player.Receive())
        {
            if (reply.iCmd == request.iCmd)
            {
                return reply;
            }
        }
    }

    private TestClient Return(TestClient player)
    {
        player.Dispose();
        var client = _server.Connect();
        client.Login(player.Account, player.Token);
        return client;
    }
}

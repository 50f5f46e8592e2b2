using System.Diagnostics;
using Pimm.Core;
using Pimm.Core.Net;
using Pimm.Engine;
using Pimm.Game.Player;
using Pimm.Game.Startup;
using Pimm.Game;

namespace Pimm.LocalServer.Tests;

/// <summary>The game's own systems against the server, without a window.</summary>
public sealed class ClientJourneyTests : IAsyncDisposable
{
    private const int Rusty = 1;

    private readonly Host _host = new();
    private readonly TestServer _server = new(SmallTables.Open(_ => { }));
    private readonly List<string> _faults = [];

    public async ValueTask DisposeAsync()
    {
        _host.Dispose();
        await _server.DisposeAsync();
    }

    [Fact]
    public void A_player_raises_equips_and_lines_up_a_hero_and_goes_shopping()
    {
        LogIn();
        var actor = GameManager.GetInstance().GetActor()!;
        var heroes = actor.GetSubSystem<TankSystem>()!;
        var bag = actor.GetSubSystem<BagSystem>()!;
        var shop = actor.GetSubSystem<ShopSystem>()!;
        Assert.Equal((10000, 1000, 6), (actor.GetGold(), actor.GetDiamond(), actor.GetPlayInfoData()!.mHeroBagNum));

        heroes.SendPropUpgradeRequest(Rusty, Rusty, enTankProp.enTankProp_All);
        Until(() => actor.GetGold() == 9900);
        Assert.Equal((2, 19), (heroes.GetTankItemInfo(Rusty)!.iHealthLv, bag.GetSameItemCount(2001)));

        var best = new List<stEquipmentActionData>();
        Assert.True(EquipSystem.GetWearStrongerEquipList(heroes.GetTankItemInfo(Rusty)!, new EquipInfo(), 0, best));
        EquipSystem.SendWearEquipListRequest(best);
        Until(() => EquipSystem.GetEquipByPos(0, Rusty)?.mEquipID == EntryId.Id(best[0].iNewUUID));

        heroes.SendSaveTankReq([new() { iTankID = Rusty, iTankUUID = Rusty }], enSaveCommanderType.enSaveCommanderType_Normal);
        Until(() => heroes.GetFightArmyInfoList(enSaveCommanderType.enSaveCommanderType_Normal) is [{ mTankID: Rusty }]);

        var ends = new List<string>();
        shop.SendBuyShopItemRequest(50, 0, 0, "", end => ends.Add(end == null ? "refused" : "bought"));
        shop.SendBuyShopItemRequest(54, 0, 0, "1#1#1", end => ends.Add(end == null ? "refused" : "bought"));
        Until(() => ends.Count == 2);
        Assert.Equal(["bought", "refused"], ends);
        Assert.Equal((9850, 7), (actor.GetGold(), bag.GetSameItemCount(100)));

        // Using it buys what it stands for.
        bag.SendBagItemInfo(100, 1, enITEMBAGType.enITEMBAGType_Use);
        Until(() => actor.GetGold() == 10350);
        bag.SendBagItemInfo(100, 2, enITEMBAGType.enITEMBAGType_Sell);
        Until(() => actor.GetGold() == 10364 && bag.GetSameItemCount(100) == 4);
        shop.SendElementChangeItemRequest(1, enExchangeCommand.enExchange_DiamondToGold, 0);
        Until(() => (actor.GetGold(), actor.GetDiamond()) == (11364, 990));
    }

    [Fact]
    public void A_purchase_that_gets_no_answer_ends_with_the_next_login()
    {
        LogIn();
        var actor = GameManager.GetInstance().GetActor()!;
        var shop = actor.GetSubSystem<ShopSystem>()!;
        var ends = new List<string>();
        var restart = _server.Restart();
        Until(() => restart.IsCompleted && PBNetworkWrapper.GetSocketState() == SocketState.Lost);
        shop.SendBuyShopItemRequest(50, 0, 0, "", end => ends.Add(end == null ? "lost" : "bought"));

        LoginManager.GetInstance().Connect();
        shop.SendBuyShopItemRequest(50, 0, 0, "", end => ends.Add(end == null ? "too early" : "bought"));
        Until(() => ends.Count == 2);
        shop.SendBuyShopItemRequest(50, 0, 0, "", end => ends.Add(end == null ? "refused" : "bought"));
        Until(() => ends.Count == 3);
        Assert.Equal(["lost", "too early", "bought"], ends);
        Assert.Equal(9950, actor.GetGold());
    }

    [Fact]
    public void Whoever_plays_while_a_month_ends_sees_the_new_season()
    {
        LogIn();
        Until(() => Profile().mSeasonFinishLeftTime > 0);
        var (season, left) = (Profile().mCurSeason, Profile().mSeasonFinishLeftTime);
        _server.Time.Ahead += TimeSpan.FromSeconds(left + 60);
        Own.Heroes!.SendQueryAssetsRequest();
        Until(() => Profile().mCurSeason == season + 1);
        Assert.True(Profile().mSeasonFinishLeftTime > TimeSpan.FromDays(27).TotalSeconds);

        static PlayInfoData Profile() => GameManager.GetInstance().GetActor()!.GetPlayInfoData()!;
    }

    /// <summary>The line may come back in the middle of a battle in this program, which takes most requests.</summary>
    [Fact]
    public async Task What_is_written_while_there_is_no_line_arrives_after_the_next_login()
    {
        LogIn();
        var friend = _server.Connect("Rosie");
        friend.Assets();
        Own.Profile!.SendChatRequest(friend.Account, "One");
        Until(() => friend.Socket.Available > 0);
        Assert.Equal("One", friend.Receive().scChat!.strContent);

        await _server.Restart();
        Until(() => PBNetworkWrapper.GetSocketState() == SocketState.Lost);
        Own.Profile!.SendChatRequest(friend.Account, "Two");
        PBNetworkWrapper.FindLocalRoom = static () => new DeafRoom();
        CurrentGame.Now.m_bClientGame = true;
        LoginManager.GetInstance().Connect();

        using var back = _server.Connect();
        back.Login(friend.Account, friend.Token);
        friend.Dispose();
        back.Assets();
        var heard = new List<string>();
        Until(() =>
        {
            for (var said = back.Ask(GAMECMD.CMD_PING); said.scChat is { } line; said = back.Receive())
            {
                heard.Add(line.strContent);
            }

            return heard.Contains("Two");
        });
        Assert.Equal(["One", "Two"], heard);
    }

    private void LogIn()
    {
        Log.ConsoleLevel = LogLevel.None;
        Assets.Open(new SmallTables.Bundle());
        TableOwners.Init();
        new SceneObject("Network").Add<NetworkRunner>();
        var login = LoginManager.GetInstance();
        login.mLoginJosnData = new()
        {
            build_mode = "debug",
            ip_data = [new() { ip = $"{_server.GameAddress.Address}", port = $"{_server.GameAddress.Port}", zoneId = "1" }],
        };
        login.InitZone();
        login.Connect();
        Until(() => GameManager.GetInstance().GetActor()?.GetGold() > 0);
        Log.AddReader((level, text) =>
        {
            if (level != LogLevel.Info)
            {
                _faults.Add(text);
            }
        });
    }

    private void Until(Func<bool> isTrue)
    {
        var watch = Stopwatch.StartNew();
        while (!isTrue())
        {
            Assert.True(watch.Elapsed < LongWait.Time, string.Join('\n', _faults));
            _host.Frame();
            Thread.Sleep(1);
        }
    }

    private sealed class DeafRoom : ILocalRoom
    {
        public void onMessage(OrvMessage pMessage)
        {
        }
    }
}

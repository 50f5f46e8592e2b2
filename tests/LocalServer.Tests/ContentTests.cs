using Rows = Pimm.Shared.Tables;

namespace Pimm.LocalServer.Tests;

/// <summary>Whether the server can give what the game's own tables promise.</summary>
public sealed class ContentTests : IDisposable
{
    private readonly ServerOptions _options = new(
        Directory.CreateTempSubdirectory("pimm").FullName, GameTables.FromCsv(TestServer.TablesFolder, line => Assert.Fail(line)));

    public void Dispose()
    {
        Directory.Delete(_options.DataFolder, true);
    }

    [Fact]
    public void Each_kind_of_battle_has_a_map_and_an_entry_that_calls_it_the_same()
    {
        var scenes = _options.Tables.Rows<Rows.SceneItem>().Values;
        Assert.All(BattleKinds.All, kind =>
        {
            Assert.Contains(scenes, scene => scene.mRule == (int)kind.Rule && BattleKinds.Of(kind.Rule, scene.mID) == kind);
            Assert.Equal(kind.Name, _options.Tables.Find<Rows.GameEntryItem>(kind.Entry)?.mModeNameID);
        });
    }

    [Fact]
    public void Signing_in_brings_something_on_each_day_of_a_month()
    {
        var rewards = _options.Tables.Rows<Rows.SignInItem>().Values.CountBy(row => row.mMonth).ToDictionary();
        Assert.All(Enumerable.Range(1, 12), month => Assert.Equal(DateTime.DaysInMonth(2028, month), rewards[month]));
    }

    [Fact]
    public void Everything_that_can_be_had_exists()
    {
        using var accounts = new Accounts(_options);
        var id = accounts.Create(out _).Id;
        var faults = new List<string>();
        foreach (var row in _options.Tables.Rows<Rows.ShopItem>().Values)
        {
            Try($"shop {row.mID}", () => Goods.Of(_options.Tables, row, 1));
            Try($"price of shop {row.mID}", () => Rows.Prices.Goods(row, 0));
        }

        foreach (var row in _options.Tables.Rows<Rows.EquipItem>().Values)
        {
            Try($"forge {row.mID}", () => Rows.Cells.Awards(row.mNeedMaterial));
        }

        foreach (var row in _options.Tables.Rows<Rows.SignInItem>().Values)
        {
            Try($"sign-in {row.mMonth}/{row.mDay}", () => Rows.Cells.Awards(row.mAward));
        }

        foreach (var row in _options.Tables.Rows<Rows.SevenDayAwardItem>().Values)
        {
            Try($"day {row.mDayID}", () => Rows.Cells.Awards(row.mLoginRewared));
        }

        foreach (var row in _options.Tables.Rows<Rows.SeasonPointlevelItem>().Values)
        {
            Try($"season level {row.mSeasonPointLevel}", () => [.. Rows.Cells.Awards(row.mSeasonReward), .. Rows.Cells.Awards(row.mDayReward)]);
        }

        foreach (var row in _options.Tables.Rows<Rows.Model_EventItem>().Values)
        {
            Try($"event {row.mID}", () =>
                [.. Rows.Cells.Awards(row.mMinReward), .. Rows.Cells.Awards(row.mMaxReward), .. Rows.Cells.Awards(row.mParticipateReward)]);
        }

        foreach (var row in _options.Tables.Rows<Rows.AchievementItem>().Values.Where(row =>
            row.mAchievementKind == (int)enAchievementItemType.enAchievementItemType_TokenChest))
        {
            Try($"track {row.mAchievementID}", () => [.. Rows.Cells.Awards(row.mReward), .. Rows.Cells.Awards(row.mTokenReward)]);
        }

        Assert.Empty(faults);

        void Try(string what, Func<List<Award>> awards)
        {
            try
            {
                accounts.Try(id, holding =>
                {
                    holding.Give(awards());
                    return true;
                });
            }
            catch (Exception error) when (error is InvalidDataException or NotSupportedException)
            {
                faults.Add($"{what}: {error.Message}");
            }
        }
    }

    [Fact]
    public async Task A_new_player_can_raise_and_equip_the_first_hero_and_buy_something()
    {
        await using var server = new TestServer();
        using var client = server.Connect();
        client.Login();
        var assets = client.Assets();

        var raise = new CSMessage
        {
            iCmd = GAMECMD.CMD_TANK_PROP_UPGRADE,
            csTankPropUpgrade = new()
            {
                iTankID = assets.iCurrentTank,
                iTankUUID = assets.iCurrentTank,
                iUpgradeType = enTankProp.enTankProp_All,
            },
        };
        Assert.Equal(0, client.Ask(raise).scTankPropUpgrade!.iResult);
        assets = client.Receive().scPushAsset!.updateAssets!;
        Assert.NotEmpty(assets.sEveryDayGift!.lstShopID);
        Assert.NotEmpty(assets.szChestList);
        var gift = new CSMessage
        {
            iCmd = GAMECMD.CMD_BUY_SHOPITEM,
            buyShopItem = new() { iShopID = assets.sEveryDayGift.lstShopID[0].iProductID },
        };
        Assert.Equal([0, 1], new[] { gift, gift }.Select(request => client.Ask(request).scBuyShopItem!.iResult));
        for (var shop = enShopType.enShopType_Main; shop <= enShopType.enShopType_Exotic; shop++)
        {
            var query = new CSMessage { iCmd = GAMECMD.CMD_QUERY_SPECIAL_SHOP, csQuerySpecialShop = new() { iShopType = shop } };
            Assert.NotEmpty(client.Ask(query).scQuerySpecialShop!.szShopList);
        }

        Assert.Empty(server.Log);
    }
}

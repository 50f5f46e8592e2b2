/*
 * Checks when tables reach the objects that own them, what those owners answer without tables, and
 * that reading ahead replaces the data held by GameRes. Some owners are filled before the first
 * frame and others only during it, so the place of Host.Frame matters in these tests.
 */
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Startup;
using Pimm.Shared.Tables;

namespace Pimm.Game.Tests.Config;

public sealed class GameResTests : TableTest
{
    [Fact]
    public void Owners_have_their_tables_when_the_start_returns()
    {
        Load(("HeadPortrait", "mID,mIcon\n7,cat"), ("Flag", "mID,mFlag\n3,flag_xx\n1,flag_yy"), ("Texts", "mID,mValue\n5,five"));

        Assert.Equal("cat", PlayerFactory.GetInstance().GetHeadPortraitIcon(7));
        Assert.Equal("five", LocManager.GetInstance().GetText(5));
        Assert.False(AdManager.HasInstance());

        Host.Frame();
        Assert.True(AdManager.GetInstance().mEnabled);
        // Keys come in the order of the rows, 3 before 1, not sorted.
        Assert.Equal([3, 1], GameRes.GetData(typeof(FlagItem)).Keys.Cast<int>());
        Assert.Empty(Faults);
    }

    [Fact]
    public void Missing_tables_are_named_once_and_answer_like_empty_ones()
    {
        TableOwners.Init();
        // The second Init must add no further fault, as the list below holds each missing table
        // once.
        TableOwners.Init();
        Host.Frame();

        Assert.Null(TankFactory.GetInstance().GetTankItem(1));
        Assert.Empty(ShopFactory.GetInstance().GetAllShopItemList());
        Assert.Equal("wanjia_1", PlayerFactory.GetInstance().GetHeadPortraitIcon(7));
        Assert.Equal(TableInfo.All.Keys.Except(["Language"]).Select(name => $"Table {name} is missing").Order(), Faults.Order());
    }

    [Fact]
    public async Task Tables_can_be_read_ahead()
    {
        Load(("Flag", "mID\n3"));
        var before = GameRes.GetData<FlagItem>();
        await GameRes.ReadAhead();
        // Reading ahead puts a new collection in place, so a reference taken earlier is no longer
        // the one GameRes serves.
        Assert.NotSame(before, GameRes.GetData<FlagItem>());
        Assert.Equal([3], GameRes.GetData<FlagItem>().Keys);
    }
}

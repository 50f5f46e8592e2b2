/*
 * Checks what raising a building to its next level takes: elements on the base, materials of the
 * player, waiting time and its price in diamonds. The cases share the table text in Levels, and
 * LoadBase puts a base of level 701 with chosen element numbers into the TileMapEditorManager
 * singleton. Costs and times also depend on the static TileMapEditorManager.m_MapMode, so a test
 * that asks for them sets it first.
 */
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Maps;
using Pimm.Game.Player;
using Pimm.Shared.Tables;

namespace Pimm.Game.Tests.Config;

public sealed class BuildingLvUpFactoryTests : TableTest
{
    /// <summary>
    /// A '|' parts values by kind of map: the first serves eMM_DiyChampionship, the second
    /// eBMD_Commander, so 701 takes 60 or 120 seconds. A cell with one value serves eBMD_Commander
    /// too, as the 61 of 2101 shows.
    /// </summary>
    private const string Levels = """
        mBuildingId,mBuildingType,mNextBuildingId,mLevelUpNeed,mBuildingLvUpNeed,mBuildingLvUpTime
        701,7,702,2101#2101#2201,1#9#100|1#9#50#1#10#5,60|120
        702,7,0,,1#9#0,0
        703,7,-1,,1#9#0,0
        2101,2,2102,702,1#9#70,61
        2102,2,2103,,1#9#70,
        """;

    /// <summary>
    /// Needs use up the stock entry by entry: 701 asks for 2101 twice, so a single 2101 satisfies
    /// the first entry and leaves the second lacking. Once nothing is lacking the list is empty,
    /// not full of satisfied entries.
    /// </summary>
    [Theory]
    [InlineData(701, "", "2101- 2101- 2201-")]
    [InlineData(701, "2101:1 2201:1", "2101+ 2101- 2201+")]
    [InlineData(701, "2101:2 2201:9", "")]
    [InlineData(2101, "", "702-")]
    [InlineData(2102, "", "")]
    [InlineData(9, "", "")]
    public void The_next_level_names_what_the_base_lacks(int building, string tiles, string needs)
    {
        Load(("BuildingLvUp", Levels));
        LoadBase(tiles);
        var list = BuildingLvUpFactory.GetInstance().LevelNeedList(building);
        Assert.Equal(needs, string.Join(' ', list.Select(need => need.blockId + (need.isEnough ? "+" : "-"))));
    }

    [Theory]
    [InlineData(eMapMode.eMM_DiyChampionship, 99, 9, false)]
    [InlineData(eMapMode.eMM_DiyChampionship, 100, 0, true)]
    [InlineData(eMapMode.eBMD_Commander, 50, 4, false)]
    [InlineData(eMapMode.eBMD_Commander, 50, 5, true)]
    public void Each_kind_of_map_has_its_own_cost(eMapMode map, int iron, int source, bool enough)
    {
        Load(("BuildingLvUp", Levels));
        LoadBase("2101:2 2201:1");
        TileMapEditorManager.m_MapMode = map;
        var profile = LogIn().GetPlayInfoData()!;
        (profile.mIron, profile.mSource) = (iron, source);
        var factory = BuildingLvUpFactory.GetInstance();
        Assert.Equal(enough, factory.IsCanUpgrade(701));
        // 702 and 703 cost 0 and need no elements, so only their next ids 0 and -1 can refuse
        // them; 9 has no row.
        Assert.Equal([false, false, false], new[] { 702, 703, 9 }.Select(factory.IsCanUpgrade));
    }

    [Fact]
    public void Diamonds_save_the_time_of_a_level()
    {
        Load(("BuildingLvUp", Levels), ("Global", "mID,mValue1\n117,60"));
        var factory = BuildingLvUpFactory.GetInstance();
        TileMapEditorManager.m_MapMode = eMapMode.eBMD_Commander;
        // At 60 seconds a diamond the result is rounded up: 120 and 61 both give 2, an empty time
        // gives 0, and a building without a row is Unpayable rather than free.
        Assert.Equal([2, 2, 0, Prices.Unpayable], new[] { 701, 2101, 2102, 9 }.Select(factory.GetUpgradeNeedDiamondById));
        TileMapEditorManager.m_MapMode = eMapMode.eMM_DiyChampionship;
        Assert.Equal(1, factory.GetUpgradeNeedDiamondById(701));
        Assert.Equal(Prices.Unpayable, factory.GetNeedDiamondByType(5, eChangeDiamondType.eTYPY_Icon));
    }

    [Theory]
    [InlineData(59, "59s")]
    [InlineData(60, "1m")]
    [InlineData(61, "1m 1s")]
    [InlineData(3600, "1h")]
    [InlineData(3661, "1h 1m")]
    [InlineData(90000, "25h")]
    public void Durations_have_two_parts_at_most(int seconds, string text)
    {
        // Hours are followed by minutes only, so 3661 loses its last second, and 90000 stays 25h
        // instead of turning into days.
        Load(("Texts", "mID,mValue\n386,{0}m {1}s\n387,{0}s\n388,{0}h {1}m\n389,{0}h\n390,{0}m"));
        Assert.Equal(text, BuildingLvUpFactory.GetInstance().GetTimeStr(seconds));
    }

    /// <summary>A base of level 701 with these elements and their numbers.</summary>
    private static void LoadBase(string tiles)
    {
        var editor = TileMapEditorManager.GetInstance();
        editor.OriginAvailableTiles = [];
        editor.BaseHandler = editor.Object.Add<BaseHandler>();
        editor.BaseHandler!.BaseParam = new EventArgs_LoadBase(eMapMode.eBMD_Commander, 701, 1);
        // An empty text must give no cells; without RemoveEmptyEntries it would yield one empty
        // part, and int.Parse would throw.
        foreach (var tile in tiles.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(tile => tile.Split(':')))
        {
            editor.UsedAvailableTiles[int.Parse(tile[0])] = new TileMapCell { m_type = int.Parse(tile[0]), m_num = int.Parse(tile[1]) };
        }
    }
}

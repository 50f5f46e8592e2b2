using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Engine.Ui;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Maps;
using Pimm.Game.Player;
using Pimm.Game.Startup;
using Pimm.Game.Tests.Startup;
using Pimm.Shared.Tables;

namespace Pimm.Game.Tests.Base;

/// <summary>
/// Whatever players do, and however the game ends, nothing of their island may get lost. Somebody plays at random against a
/// server of its own, and after each new start the island is worth what it was before.
/// </summary>
public sealed class IslandWorthTests : JourneyTest
{
    /// <summary>
    /// How many blocks one of the next level is worth: with the first no merge makes a line worth more, with the second none makes it worth less.
    /// </summary>
    private const double Least = 2.5, Most = 3;

    private static readonly GlobalEventDef[] Wishes =
    [
        GlobalEventDef.EVENT_MAP_EDIT_SEND_UPGRADE_BEGIN, GlobalEventDef.EVENT_MAP_EDIT_SEND_UPGRADE_CANCEL,
        GlobalEventDef.EVENT_MAP_EDIT_SEND_UPGRADE_IMMEDIATE,
    ];

    private const int House = 1301, HouseRow = 513, PriceOfHouse = 120;

    /// <summary>Elements that merge into each other, by the lowest of them, and how many steps above it each is.</summary>
    private Dictionary<int, (int Line, int Level)> _places = [];

    private readonly QuickTime _time = new();
    private string _neighbour = "";

    public IslandWorthTests() => StartServer(options => options with { Time = _time });

    private static TileMapEditorManager Island => TileMapEditorManager.GetInstance();

    private static TileMapEdit Map => Island.m_tileMapEdit;

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Nothing_is_lost_whatever_happens(int seed) => PlayAtRandom(seed, days: Days, moves: 25);

    private static int Days => int.TryParse(Environment.GetEnvironmentVariable("PIMM_ISLAND_DAYS"), out var days) ? days : 6;

    private void PlayAtRandom(int seed, int days, int moves)
    {
        Arrive("Neighbour");
        _neighbour = Preferences.GetString(LocalConstKey.UserUUID);
        RestartGame(isKilled: false);
        Arrive("Rosie");
        FindPlaces();

        var random = new Random(seed);
        for (var day = 0; day < days; day++)
        {
            Rest();
            var (treasure, diary) = (Treasure(), new List<string>());
            var found = Found();
            var last = (Least: Worth(Least), Most: Worth(Most));
            var saved = last;
            for (var move = 0; move <= moves; move++)
            {
                var loads = Island.Loads;
                diary.Add(move < moves ? PlaySomething(random) : EndDay(random));
                Host.Frames(random.Next(25));
                Until(IsOpen);
                var now = (Least: Worth(Least), Most: Worth(Most));
                var isNew = move == moves || Island.Loads != loads;
                foreach (var line in last.Most.Keys.Union(now.Most.Keys))
                {
                    // What was made in the last moment may be gone with it, and what merged in it may lie there again.
                    var isLess = isNew
                        ? Of(now.Least) < Math.Min(Of(last.Least), Of(saved.Least)) && Of(now.Most) < Math.Min(Of(last.Most), Of(saved.Most))
                        : Of(now.Most) < Of(last.Most);
                    var isMore = isNew && Of(now.Least) > Math.Max(Of(last.Least), Of(saved.Least)) + 4;
                    Assert.False(isLess || isMore, $"Line {line}: {Of(saved.Most)}, then {Of(last.Most)}, and now {Of(now.Most)}. {Story()}");

                    double Of(Dictionary<int, double> worth) => worth.GetValueOrDefault(line);
                }

                last = now;
                saved = IsSaved() ? now : saved;
            }

            Rest();
            var left = Treasure();
            Assert.All(treasure, kind =>
                Assert.True(left[kind.Key] >= kind.Value, $"Of {kind.Key} there were {kind.Value}, and {left[kind.Key]} are left. {Story()}"));

            Assert.True(Found().IsSupersetOf(found), $"Nobody remembers that {string.Join(", ", found.Except(Found()))} was found. {Story()}");

            string Story() => $"Seed {seed}, day {day}: {string.Join(", ", diary)}";
        }
    }

    private string EndDay(Random random)
    {
        switch (random.Next(5))
        {
            case 0:
                StartGame();
                Host.Frames(2);
                Until(IsOpen);
                return "begin anew";

            case 1:
                var isKilled = random.Next(2) == 0;
                RestartGame(isKilled);
                if (random.Next(2) == 0)
                {
                    // The game's own server goes with it.
                    StartServer(options => options with { Time = _time });
                }

                StartGame();
                Until(IsOpen);
                return isKilled ? "kill" : "close the window";

            case 2:
                var loads = Island.Loads;
                StopServer();
                for (var i = random.Next(4); i > 0; i--)
                {
                    PlaySomething(random);
                    Host.Frames(random.Next(30));
                }

                StartServer(options => options with { Time = _time });
                Until(() => Island.Loads > loads && IsOpen());
                return "lost connection";

            case 3:
                Fetch(() => TileMapEditorManager.QueryPlayerMap(_neighbour), () => Island.IsGuest);
                Host.Frames(random.Next(30));
                Fetch(() => TileMapEditorManager.QueryMyDiyMap(eMapMode.eBMD_Commander), IsOpen);
                return "visit";

            default:
                Fetch(() => TileMapEditorManager.QueryMyDiyMap(eMapMode.eBMD_Commander), IsOpen);
                return "fetch";
        }
    }

    /// <summary>Lets everything arrive that is on its way to or from the server.</summary>
    private void Rest()
    {
        Host.Frames(20);
        Fetch(() => TileMapEditorManager.QueryMyDiyMap(eMapMode.eBMD_Commander), IsOpen);
        Until(IsSaved);
    }

    /// <summary>Frames fly by faster than answers, so the game may think the line dead and log in again. Then it asks for its own map.</summary>
    private void Fetch(Action query, Func<bool> isThere)
    {
        for (var loads = Island.Loads; Island.Loads == loads || !isThere();)
        {
            var before = Island.Loads;
            query();
            Until(() => Island.Loads > before);
            Host.Frames(15);
        }
    }

    private string PlaySomething(Random random)
    {
        var blocks = Island.AllBlocks.Values.Where(block => !block.IsMerging && Map.IsBlockMoveable(block.Object)).ToArray();
        var block = blocks[random.Next(blocks.Length)];
        var name = $"{block.BlockId} at {block.Object.Name}";
        switch (random.Next(15))
        {
            case 0:
                Map.TryMoveSelectedBlockTo(block.Object, random.Next(34), random.Next(24));
                return $"send {name}";

            case 1:
                var many = Island.AllBlocks.Values.Select(other => other.m_blockID).CountBy(id => id).Where(entry => entry.Value >= 3).ToArray();
                return many.Length > 0 && many[random.Next(many.Length)].Key is var kind && Island.UICombine(kind, 3) ? $"merge {kind}" : "";

            case 2 when Island.m_freeLayer.m_Bubbles.Count > 0:
                var bubble = Island.m_freeLayer.m_Bubbles.Values.ElementAt(random.Next(Island.m_freeLayer.m_Bubbles.Count));
                bubble.ReleaseBubble();
                return $"release {bubble.m_BlockId}";

            case 3:
                PBNetworkWrapper.OnRecvLocalPackage(new()
                {
                    iCmd = GAMECMD.CMD_SAVE_PLAYER_DIY_MAP,
                    scSavePlayerDIYMap = new() { iIndex = 1, iResult = 1 },
                });
                return "refuse";

            case 4 when blocks.FirstOrDefault(
                other => ElementFactory.GetInstance().ElementItem(other.m_blockID) is { mClickEffect.Length: > 0, mBoxCost: 0 }) is { } coin:
                GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_CLICK_BLOCK, coin.Object);
                return $"tap {coin.BlockId}";

            case 6:
                Own.Shop!.SendBuyShopItemRequest(
                    HouseRow,
                    0,
                    1,
                    "",
                    purchase => GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_BUILD_BLOCK, purchase is null ? null : House));
                return "buy";

            case 7 when Array.FindAll(blocks, other => NextLevelOf(other.BlockId) > 0) is { Length: > 0 } buildings:
                var building = buildings[random.Next(buildings.Length)];
                var wish = Wishes[random.Next(Wishes.Length)];
                GlobalEventManager.GetInstance().SetEvent(wish, building.BlockId);
                return $"{wish} of {building.BlockId}";

            case 5:
                GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_EDIT_MOVEALL, (eBlockMoveDir)random.Next(4));
                return "move all";

            // A button above it might sell it.
            default:
                if (Island.EditCamera?.WorldToScreen(block.Object.Position) is not { } point || Interface.AreaAt(new Vector2(point.X, point.Y)) is not null)
                {
                    return "";
                }

                var to = FarFrom(block, blocks, random);
                Play($"drag TileMapEdit/{block.Object.Name} by {to.X:0} {to.Y:0}");
                return $"drag {name} by {to.X:0} {to.Y:0}";
        }
    }

    /// <summary>Half of the time onto something alike, as players do.</summary>
    private static Vector2 FarFrom(OrientedBlock block, OrientedBlock[] blocks, Random random)
    {
        var alike = blocks.Where(other => other != block && other.m_blockID == block.m_blockID).ToArray();
        if (alike.Length == 0 || random.Next(2) == 0 || Island.EditCamera is not { } camera)
        {
            return new Vector2(random.Next(30, 300) * (random.Next(2) == 0 ? 1 : -1), random.Next(-200, 200));
        }

        var way = camera.WorldToScreen(alike[random.Next(alike.Length)].Object.Position) - camera.WorldToScreen(block.Object.Position);

        // Less would be a tap, which uses some blocks up.
        return way.Length() < 40 ? new Vector2(60, 0) : new Vector2(way.X, way.Y) / Interface.PixelsPerUnit;
    }

    private static HashSet<int> Found() =>
        [.. ElementFactory.GetInstance().GetDiscoveries().Where(static element => !TileMapEditorManager.IsElementLocked(element))];

    private void Arrive(string name)
    {
        Folders.Data = Path.Combine(ServerData, name);
        Launch.Account = name;
        StartGame();
        Until(IsOpen);
    }

    private static bool IsOpen() => TileMapEditorManager.GetInstanceWithoutCreate() is { IsOpen: true, IsGuest: false };

    private static bool IsSaved() => (Island.m_SaveMapFlag, Island.m_CurSaveMapStat) == (0, 0);

    private static IEnumerable<int> Things() => Island.AllBlocks.Values.Select(block => block.BlockId)
        .Concat(Island.m_freeLayer.m_Bubbles.Values.Select(bubble => bubble.m_BlockId))
        .Concat(Island.m_freeLayer.m_Pimms.Values.SelectMany(creature => new[] { creature.m_BlockId, creature.m_CollectedItemID }))
        .Where(id => id > 0);

    /// <summary>What each line of elements is worth.</summary>
    private Dictionary<int, double> Worth(double step) => Things().Select(TileMap.KindOf).Where(_places.ContainsKey)
        .GroupBy(id => _places[id].Line).ToDictionary(line => line.Key, line => line.Sum(id => Math.Pow(step, _places[id].Level)));

    private static int NextLevelOf(int building) => BuildingLvUpFactory.GetInstance().BuildingLvUpItem(building)?.mNextBuildingId ?? 0;

    /// <summary>The wood that a building has cost, with all its levels.</summary>
    private static int WoodIn(int building)
    {
        var before = building - 1;
        return building == House ? PriceOfHouse : NextLevelOf(before) == building ? WoodIn(before) + PriceOfNext(before) : 0;
    }

    private static int PriceOfNext(int building)
    {
        var levels = BuildingLvUpFactory.GetInstance();
        return levels.GetAddSource(BuildingLvUpFactory.OfMapMode(levels.BuildingLvUpItem(building)?.mBuildingLvUpNeed ?? "")).IronNeeded;
    }

    /// <summary>Gems and the heroes that three of them become; gold and wood, lying about, stored or spent on buildings.</summary>
    private static Dictionary<int, double> Treasure()
    {
        var elements = ElementFactory.GetInstance();
        var heroes = Own.Heroes!.GetOwnedHeroes().Count();
        var treasure = new Dictionary<int, double>
        {
            [-1] = 3 * heroes + Things().Count(id => elements.GetShopItemId(id) > 0),
            [(int)enPropId.enPropId_Gold] = TileMapEditorManager.GetGold(),
            [(int)enPropId.enPropId_CostIron] = TileMapEditorManager.GetWood() + PriceOfNext(Island.GetUpgradingBlockId()),
        };
        foreach (var id in Things())
        {
            treasure[(int)enPropId.enPropId_CostIron] += WoodIn(id);
            if (Cells.Ints(elements.ElementItem(TileMap.KindOf(id))?.mClickEffect ?? "") is [1, var currency, var amount])
            {
                treasure[currency] += amount > 0 ? amount : TileMap.AmountOf(id);
            }
        }

        return treasure;
    }

    private void FindPlaces()
    {
        var elements = ElementFactory.GetInstance();
        _places = Enumerable.Range(1, 3000).Where(id => elements.ElementItem(id) is not null).ToDictionary(id => id, id => (id, 0));
        for (var changed = true; changed;)
        {
            changed = false;
            foreach (var id in _places.Keys.ToArray())
            {
                var row = elements.ElementItem(id)!;
                foreach (var next in row.mPimmEggNextId.Split('|').Select(entry => Cells.Int(entry.Split('#')[0])).Append(row.mNextId))
                {
                    if (next != id && _places.TryGetValue(next, out var high))
                    {
                        var low = _places[id];
                        var line = Math.Min(low.Line, high.Line);
                        (_places[id], _places[next]) = ((line, low.Level), (line, Math.Max(high.Level, low.Level + 1)));
                        changed |= _places[id] != low || _places[next] != high;
                    }
                }
            }
        }

        // The server or creatures make something else of these, and houses are for sale.
        var changing = _places.Where(place => elements.ElementItem(place.Key) is not { mShopItemId: <= 0, mClickEffect: "" } row
            || (row.mNeedActionPoint > 0 && row.mAfterCollectId != place.Key)).Select(place => place.Value.Line).ToHashSet();
        changing.UnionWith(_places.Where(place => BuildingLvUpFactory.GetInstance().BuildingLvUpItem(place.Key) is not null).Select(place => place.Value.Line));
        _places = _places.Where(place => !changing.Contains(place.Value.Line)).ToDictionary();
    }

    /// <summary>Frames fly by here. A server with a slower clock would take what creatures bring for invented.</summary>
    private sealed class QuickTime : TimeProvider
    {
        private readonly DateTimeOffset _start = Noon.GetUtcNow();

        public override DateTimeOffset GetUtcNow() => _start + 100 * (Noon.GetUtcNow() - _start);
    }
}

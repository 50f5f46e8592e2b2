using System.Runtime.CompilerServices;

namespace Pimm.LocalServer;

/// <summary>
/// What the elements of islands are worth against each other. Those that merge into each other make a line. The lowest of
/// it is worth 1 and each step up 2.5 times more: three make one and five at best two, so no merge makes a line worth more.
/// </summary>
internal sealed class Elements
{
    private const double Step = 2.5;

    private static readonly ConditionalWeakTable<GameTables, Elements> Known = [];

    private readonly Dictionary<int, (int Line, double Worth)> _places = [];
    private readonly Dictionary<int, List<(int Line, double Worth)>> _makers = [];
    private readonly Dictionary<int, List<(int Line, double Ratio)>> _becomes = [];
    private readonly Dictionary<int, int> _smaller = [];

    /// <summary>What merging an element, and all that comes out of it, brings on top at best.</summary>
    private readonly Dictionary<int, List<(int Line, double Worth)>> _extras = [];

    /// <summary>How many things a block brings forth in a second by itself, how much work it needs for each, and how much a creature does.</summary>
    private readonly Dictionary<int, double> _pieces = [], _work = [], _speeds = [];

    /// <summary>How much creatures do in a second, for what they are worth in their line, and how much all that have room at a block do at best.</summary>
    private readonly Dictionary<int, double> _quickest = [], _hands = [];

    private Elements(GameTables tables)
    {
        var rows = tables.Rows<Rows.ElementItem>();
        var steps = (
            from row in rows.Values
            from next in Weighted(row.mPimmEggNextId).SelectMany(ids => ids).Append(row.mNextId)
            where next != row.mBlockID && rows.ContainsKey(next)
            select (From: row.mBlockID, To: next)).ToList();
        FindLines(rows.Keys, steps);
        foreach (var row in rows.Values.Where(row => row.mNextId != row.mBlockID))
        {
            _smaller.TryAdd(row.mNextId, row.mBlockID);
        }

        FindExtras(rows.Values);
        FindMakers(rows.Values);
        var hash = new HashCode32();
        foreach (var row in rows.Values)
        {
            hash.Add($"{row.mBlockID} {_places[row.mBlockID]} {row.mCollectId} {row.mAfterCollectId} {row.mBuildBlockId} {row.mNextAdd}");
        }

        Table = hash.Value;
    }

    /// <summary>Another number when lines or what they yield have changed.</summary>
    public uint Table { get; }

    public static Elements Of(GameTables tables) => Known.GetValue(tables, tables => new Elements(tables));

    public bool Exists(int element) => _places.ContainsKey(IslandRules.KindOf(element));

    /// <summary>Whether the server keeps count of it.</summary>
    public static bool IsCounted(int element) => element != KnownNumbers.WaterDrop;

    /// <summary>The line that an element stands in, and its worth there: nothing for one that the tables don't know.</summary>
    public (int Line, double Worth) Place(int element)
    {
        var (line, worth) = _places.GetValueOrDefault(IslandRules.KindOf(element));
        return (line, worth > 0 && element >= KnownNumbers.FirstPile ? IslandRules.AmountOf(element) : worth);
    }

    /// <summary>An element's worth in its line, and that of what it can still turn into or bring in others.</summary>
    public IEnumerable<(int Line, double Worth)> Worths(int element)
    {
        var place = Place(element);
        yield return place;
        foreach (var (line, ratio) in _becomes.GetValueOrDefault(place.Line, []))
        {
            yield return (line, ratio * place.Worth);
        }

        foreach (var extra in _extras.GetValueOrDefault(element, []))
        {
            yield return extra;
        }
    }

    /// <summary>The highest level of an element, up to its own, that isn't worth more than this; 0 when there is none.</summary>
    public int Shrink(int element, double worth)
    {
        if (element >= KnownNumbers.FirstPile)
        {
            return worth >= 1 ? IslandRules.KindOf(element) + (int)Math.Min(worth, IslandRules.AmountOf(element)) : 0;
        }

        while (element > 0 && Place(element).Worth > worth)
        {
            element = _smaller.GetValueOrDefault(element);
        }

        return element;
    }

    /// <summary>What all these blocks bring forth in a second at best.</summary>
    public IEnumerable<(int Line, double Worth)> Yield(int element, int count)
    {
        return _makers.GetValueOrDefault(element, []).Select(made => (made.Line, made.Worth * count));
    }

    /// <summary>How much work the creatures do in a second that are worth so much in their lines.</summary>
    public double Work(Func<int, double> worth) => _quickest.Sum(line => worth(line.Key) * line.Value);

    /// <summary>How many such blocks bring forth all that they can when so much work is done in a second. Some need none.</summary>
    public double Busy(int element, double work) => _hands.TryGetValue(element, out var hands) ? work / hands : double.PositiveInfinity;

    /// <summary>How many things come in a second at best, whatever they are worth.</summary>
    public double Pieces(IReadOnlyCollection<int> blocks, IEnumerable<int> creatures)
    {
        var easiest = blocks.Select(block => _work.GetValueOrDefault(block)).Where(work => work > 0).DefaultIfEmpty().Min();
        return blocks.Sum(block => _pieces.GetValueOrDefault(block))
            + (easiest > 0 ? creatures.Sum(creature => _speeds.GetValueOrDefault(creature)) / easiest : 0);
    }

    /// <summary>Groups of ids that come together, from a cell such as "301#30|302,303#70".</summary>
    private static IEnumerable<int[]> Weighted(string cell)
    {
        return Cells.Groups(cell).Select(group => Array.ConvertAll(group.Split('#')[0].Split(','), id => Cells.Int(id)));
    }

    private void FindLines(IEnumerable<int> elements, List<(int From, int To)> steps)
    {
        foreach (var element in elements)
        {
            _places[element] = (element, 1);
        }

        // Lines join and grow from step to step; a table whose steps go round in a circle would never end.
        for (var round = 0; round < 50; round++)
        {
            var changed = false;
            foreach (var (from, to) in steps)
            {
                var (low, high) = (_places[from], _places[to]);
                var line = Math.Min(low.Line, high.Line);
                var worth = Math.Max(high.Worth, low.Worth * Step);
                changed |= low.Line != line || high != (line, worth);
                _places[from] = (line, low.Worth);
                _places[to] = (line, worth);
            }

            if (!changed)
            {
                return;
            }
        }
    }

    /// <summary>From the best of each line down, as whatever is merged brings a part of what its next one can bring.</summary>
    private void FindExtras(IEnumerable<Rows.ElementItem> rows)
    {
        foreach (var row in rows.OrderByDescending(row => _places[row.mBlockID].Worth))
        {
            var own = Weighted(row.mNextAdd).SelectMany(ids => ids).Where(_places.ContainsKey).Select(id => _places[id]);
            var later = row.mNextId == row.mBlockID ? [] : _extras.GetValueOrDefault(row.mNextId, []);
            var extras = own.Concat(later).GroupBy(extra => extra.Line).Select(line => (line.Key, line.Sum(extra => extra.Worth) / Step)).ToList();
            if (extras.Count > 0)
            {
                _extras[row.mBlockID] = extras;
            }
        }
    }

    private void FindMakers(IEnumerable<Rows.ElementItem> rows)
    {
        var fastest = rows.Max(row => (int?)row.mPimmActionSpeed) ?? 0;
        foreach (var row in rows)
        {
            _speeds[row.mBlockID] = row.mPimmActionSpeed;
            if (row.mPimmActionSpeed > 0)
            {
                var (own, value) = _places[row.mBlockID];
                _quickest[own] = Math.Max(_quickest.GetValueOrDefault(own), row.mPimmActionSpeed / value);
            }

            var made = new Dictionary<int, double>();
            // What heals the ground hangs on the block as "1#...".
            if (row.mElementClickGetInterval > 0 && !row.mMountId.StartsWith("1#", StringComparison.Ordinal))
            {
                AddBest(made, row.mElementClickGet, 1000.0 / row.mElementClickGetInterval);
                _pieces[row.mBlockID] = Most(row.mElementClickGet) * 1000.0 / row.mElementClickGetInterval;
            }

            if (row.mElementAutoOutputTimer > 0)
            {
                AddBest(made, row.mElementAutoOutput, 1000.0 / row.mElementAutoOutputTimer);
                _pieces[row.mBlockID] = _pieces.GetValueOrDefault(row.mBlockID) + Most(row.mElementAutoOutput) * 1000.0 / row.mElementAutoOutputTimer;
            }

            if (row.mNeedActionPoint > 0 && row.mAfterCollectId == row.mBlockID)
            {
                var hands = _hands[row.mBlockID] = (double)fastest * Math.Max(row.mActionPimmsLimit, 1);
                AddBest(made, row.mCollectId, hands / row.mNeedActionPoint);
                _work[row.mBlockID] = row.mNeedActionPoint / Most(row.mCollectId);
            }

            if (made.Count > 0)
            {
                _makers[row.mBlockID] = [.. made.Select(yield => (yield.Key, yield.Value))];
            }

            // A building site is used up by what is built there.
            if (row.mNeedActionPoint > 0 && _places.TryGetValue(row.mBuildBlockId, out var built))
            {
                var (line, worth) = _places[row.mBlockID];
                (_becomes.TryGetValue(line, out var list) ? list : _becomes[line] = []).Add((built.Line, built.Worth / worth));
            }

            // Others are used up by it: what they yield is counted from the start, as a part of their own worth.
            else if (row.mNeedActionPoint > 0 && row.mAfterCollectId != row.mBlockID)
            {
                var (line, worth) = _places[row.mBlockID];
                var left = _places.GetValueOrDefault(row.mAfterCollectId);
                var used = worth - (left.Line == line ? left.Worth : 0);
                var yields = new Dictionary<int, double>();
                AddBest(yields, row.mCollectId, 1 / Math.Max(used, 0.1));
                foreach (var (target, ratio) in yields)
                {
                    var known = _becomes.TryGetValue(line, out var list) ? list : _becomes[line] = [];
                    var before = known.Find(entry => entry.Line == target).Ratio;
                    known.RemoveAll(entry => entry.Line == target);
                    known.Add((target, Math.Max(before, ratio)));
                }
            }
        }
    }

    /// <summary>How many things come at once at best, with those that merging them brings on top.</summary>
    private double Most(string cell) =>
        Weighted(cell).Select(ids => ids.Sum(id => 1 + _extras.GetValueOrDefault(id, []).Sum(extra => extra.Worth))).DefaultIfEmpty(1).Max();

    /// <summary>Of several things that can come, the best counts, for each line by itself. So does what merging them brings on top.</summary>
    private void AddBest(Dictionary<int, double> made, string cell, double times)
    {
        var best = new Dictionary<int, double>();
        foreach (var ids in Weighted(cell))
        {
            foreach (var line in ids.Where(_places.ContainsKey)
                .SelectMany(id => _extras.GetValueOrDefault(id, []).Prepend(_places[id])).GroupBy(part => part.Line))
            {
                best[line.Key] = Math.Max(best.GetValueOrDefault(line.Key), line.Sum(part => part.Worth));
            }
        }

        foreach (var (line, worth) in best)
        {
            made[line] = made.GetValueOrDefault(line) + worth * times;
        }
    }

    /// <summary>The same in every run, as it is stored.</summary>
    private struct HashCode32()
    {
        public uint Value { get; private set; } = 2166136261;

        public void Add(string text)
        {
            foreach (var character in text)
            {
                Value = (Value ^ character) * 16777619;
            }
        }
    }
}

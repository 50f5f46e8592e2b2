using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>
/// Keeps players from making things out of nothing, although their own computers run their islands. It never judges what
/// is merged, moved or hatched, only how much there can be of each line of elements. What is too much goes when the island
/// is fetched the next time, and what was given comes with it each time, until the client has saved an island that has it.
/// </summary>
internal sealed class Ledger(Island island, GameTables tables, int now)
{
    /// <summary>A player's clock may be ahead by so many seconds.</summary>
    private const int Ahead = 10;

    /// <summary>How many bonuses may be tapped before the save that shows their merges.</summary>
    private const int EarlyBonuses = 20;

    /// <summary>Three things or more become one, five or more two: each merge leaves so many fewer at least.</summary>
    private const int LostByMerge = 2;

    /// <summary>Clients name no more kinds of gifts.</summary>
    private const int MostKinds = 1000;

    private const double Tiny = 1e-6;

    private readonly Elements _elements = Elements.Of(tables);

    public Island Stored => island;

    private double Pieces
    {
        get => island.Pieces ??= CountPieces();
        set => island.Pieces = value;
    }

    /// <summary>The island of a new player.</summary>
    public static Island Begin(GameTables tables, int now)
    {
        var island = new Island { Blocks = Tiles.OfTable(tables, row => row.mBlocks), Counted = now, CreaturesSaved = now };
        var ledger = new Ledger(island, tables, now);
        foreach (var gift in Cells.Triples(tables.Global(IslandRules.Start)).Where(gift => IslandRules.IsCreature(gift.Id)))
        {
            for (var i = 0; i < gift.Count; i++)
            {
                ledger.Bring(island, gift.Id);
            }
        }

        foreach (var element in island.Blocks.Where(element => element is > 0 and < KnownNumbers.FirstPile)
            .Concat(island.Creatures.Select(creature => creature.iBlockID)))
        {
            ledger.Find(element);
        }

        ledger.Count();
        return island;
    }

    /// <summary>Gives an element. The client puts it onto the island; what it can't tell of any more comes the next time.</summary>
    /// <param name="instead">What it takes the place of.</param>
    public void Give(int element, int count, int instead = 0)
    {
        Allow(element, count);
        if (island.Due.Find(gift => gift.Element == element && gift.Instead == instead) is { } same)
        {
            same.Count += count;
        }
        else
        {
            island.Due.Add(new() { Element = element, Count = count, Instead = instead });
        }
    }

    /// <summary>The client has saved all parts of an island that has these gifts.</summary>
    public void Arrive(stMapGifts? gifts)
    {
        if (gifts is null || gifts.lstGift.Count > MostKinds)
        {
            return;
        }

        // It names them with each save, as it can't know which one was heard.
        var known = island.Arrived?.iLoadID == gifts.iLoadID ? island.Arrived.lstGift : [];
        foreach (var gift in gifts.lstGift)
        {
            var more = gift.iCount - (known.Find(before => before.iBlockID == gift.iBlockID)?.iCount ?? 0);
            foreach (var due in island.Due.Where(due => IslandRules.KindOf(due.Element) == gift.iBlockID && more > 0))
            {
                var count = Math.Min(due.Count, more);
                (due.Count, more) = (due.Count - count, more - count);
            }
        }

        island.Due.RemoveAll(gift => gift.Count == 0);
        island.Arrived = gifts;
    }

    /// <summary>Takes elements from the island. What was merged a moment ago is there too, though no save has told of it.</summary>
    /// <param name="tile">Where it stands, if that is known.</param>
    /// <param name="successor">What stands there afterwards.</param>
    /// <returns>False when the player can't have so many.</returns>
    public bool Take(int element, int count = 1, int tile = -1, int successor = 0)
    {
        Grow(island.Blocks);
        var (line, worth) = _elements.Place(element);
        if (!_elements.Exists(element) || !CanTake(line, worth * count))
        {
            return false;
        }

        if (element < KnownNumbers.FirstPile)
        {
            // The client may tell of it only when it is gone.
            Find(element);
        }

        Allow(element, -count);
        for (var i = 0; i < count; i++)
        {
            Remove(element, tile, successor);
        }

        return true;
    }

    /// <summary>Puts something into the place of an element.</summary>
    /// <returns>False when the player can't have the old one.</returns>
    public bool Replace(int element, int successor, int tile = -1)
    {
        if (!Take(element, 1, tile, successor))
        {
            return false;
        }

        // An older save that is still on its way may bring the old one back, so the new one is due all the same.
        Give(successor, 1, instead: element);
        return true;
    }

    /// <summary>Whether the player can have so many of an element.</summary>
    public bool Has(int element, int count = 1)
    {
        Grow(island.Blocks);
        var (line, worth) = _elements.Place(element);
        return _elements.Exists(element) && CanTake(line, worth * count);
    }

    /// <summary>Whether the player can have all these at once.</summary>
    public bool Has(IEnumerable<int> elements)
    {
        Grow(island.Blocks);
        return elements.Select(_elements.Place).GroupBy(place => place.Line).All(line => CanTake(line.Key, line.Sum(place => place.Worth)));
    }

    /// <summary>The player has arranged the blocks anew.</summary>
    public void Save(int[] blocks)
    {
        Grow(blocks);
        Renew(blocks);
        island.Blocks = blocks;
        // Whoever hides things to have merged them owes it: nothing brings more than all there ever was.
        if (Math.Floor((Pieces - CountPieces()) / LostByMerge) is > 0 and var merges)
        {
            Pieces -= merges * LostByMerge;
            Allow(KnownNumbers.MergeBonus, (int)merges);
        }
    }

    /// <summary>
    /// The player has found elements, which brings rewards. What was found once stays found, and what can't be there wasn't found yet:
    /// the client names all of them each time.
    /// </summary>
    /// <param name="flags">One bit for each element.</param>
    public void Find(IReadOnlyList<uint> flags)
    {
        for (var element = 0; element < flags.Count * 32; element++)
        {
            if ((flags[element / 32] & 1u << element % 32) != 0 && !Discoveries.IsFound(island, element)
                && _elements.Exists(element) && (!Elements.IsCounted(element) || Has(element)))
            {
                Find(element);
            }
        }
    }

    /// <summary>Older islands began without a building site. Whoever has one knows it, so nobody gets a second.</summary>
    public void GiveSites()
    {
        foreach (var site in Cells.Triples(tables.Global(IslandRules.Start)).Where(gift =>
            tables.Find<Rows.ElementItem>(gift.Id) is { mBuildBlockId: > 0 } && !Discoveries.IsFound(island, gift.Id)))
        {
            Give(site.Id, site.Count);
            Find(site.Id);
        }
    }

    /// <summary>Brings the stored island in order, before it is shown to its owner. Doing so twice changes nothing.</summary>
    public void Settle()
    {
        Grow(island.Blocks);
        if (island.Table != _elements.Table)
        {
            // Lines were cut anew, so what is there is right.
            Count();
            island.Due.ForEach(gift => Allow(gift.Element, gift.Count));
        }

        DropExcess();
        // Merges cost something, and makers work at their best only here. What was taken too early stays taken.
        var there = Sum();
        foreach (var (line, worth) in island.Due.SelectMany(gift => _elements.Worths(gift.Element).Select(part => (part.Line, part.Worth * gift.Count))))
        {
            there[line] = there.GetValueOrDefault(line) + worth;
        }

        foreach (var (line, worth) in island.Allowed.ToList())
        {
            island.Allowed[line] = Math.Min(worth, there.GetValueOrDefault(line));
        }
    }

    /// <summary>
    /// The island as its owner is to see it, with all that was given and hasn't arrived. Nothing is changed by that: the answer may get
    /// lost, and the client save the island that it has.
    /// </summary>
    /// <param name="brought">Hears what the client has to name when it saves this island.</param>
    public Island Deliver(List<stMapGift> brought)
    {
        var seen = new Island { Blocks = island.Blocks, Health = island.Health, CreaturesSaved = island.CreaturesSaved, Upgrade = island.Upgrade };
        seen.Bubbles.AddRange(island.Bubbles);
        seen.Creatures.AddRange(island.Creatures);
        seen.Found.AddRange(island.Found);
        var room = Early();
        foreach (var (line, worth) in island.Allowed)
        {
            room[line] = room.GetValueOrDefault(line) + worth;
        }

        foreach (var (line, worth) in Sum())
        {
            room[line] = room.GetValueOrDefault(line) - worth;
        }

        foreach (var gift in island.Due)
        {
            var (line, worth) = _elements.Place(gift.Element);
            var left = gift.Count;
            for (; left > 0 && room.GetValueOrDefault(line) + Tiny >= worth && seen.Bubbles.Count < IslandRules.ManyBubbles; left--)
            {
                room[line] = room.GetValueOrDefault(line) - worth;
                Bring(seen, gift.Element);
            }

            // Without room for it, it is there: it has taken the place of something, or the client never names what it has got.
            var count = room.GetValueOrDefault(line) + Tiny < worth ? gift.Count : gift.Count - left;
            if (count > 0)
            {
                brought.Add(new() { iBlockID = IslandRules.KindOf(gift.Element), iCount = count });
            }
        }

        return seen;
    }

    /// <summary>Puts into a map what has taken the place of something there, if the client doesn't know of it yet.</summary>
    private void Renew(int[] blocks)
    {
        foreach (var gift in island.Due.Where(gift => gift.Instead > 0))
        {
            var old = blocks.Count(element => element == gift.Instead);
            for (var i = Math.Min(gift.Count, old); i > 0 && !Has(gift.Instead, old); i--, old--)
            {
                var tile = Enumerable.Range(0, blocks.Length).FirstOrDefault(
                    tile => blocks[tile] == gift.Instead && island.Blocks[tile] == gift.Element, Array.IndexOf(blocks, gift.Instead));
                blocks[tile] = gift.Element;
            }
        }
    }

    private bool CanTake(int line, double worth)
    {
        return island.Allowed.GetValueOrDefault(line) + Early().GetValueOrDefault(line) + Tiny >= worth;
    }

    /// <summary>Allows what is there.</summary>
    private void Count()
    {
        island.Allowed.Clear();
        foreach (var (line, worth) in Sum())
        {
            island.Allowed[line] = worth;
        }

        (island.Table, island.Counted, island.Pieces) = (_elements.Table, now, null);
    }

    /// <summary>How many things there are or can still come out of them, wherever they are.</summary>
    private double CountPieces() => Everything().Sum(PiecesOf) + island.Due.Sum(gift => PiecesOf(gift.Element) * gift.Count);

    private double PiecesOf(int element) =>
        element <= 0 || element == KnownNumbers.MergeBonus || !Elements.IsCounted(element) ? 0 : 1 + _elements.Worths(element).Skip(1).Sum(part => part.Worth);

    private IEnumerable<int> Everything() => island.Blocks.Concat(island.Bubbles.Select(bubble => bubble.iBlockID))
        .Concat(island.Creatures.SelectMany(creature => new[] { creature.iBlockID, creature.iCollectedItemID }));

    private Dictionary<int, double> Sum()
    {
        var sum = new Dictionary<int, double>();
        foreach (var (line, worth) in Everything().Where(element => element > 0 && Elements.IsCounted(element)).SelectMany(_elements.Worths))
        {
            sum[line] = sum.GetValueOrDefault(line) + worth;
        }

        return sum;
    }

    private void Allow(int element, int count)
    {
        Pieces += PiecesOf(element) * count;
        foreach (var (line, worth) in _elements.Worths(element))
        {
            island.Allowed[line] = island.Allowed.GetValueOrDefault(line) + worth * count;
        }
    }

    /// <summary>Makers of the old and the new blocks have worked since the last time, whichever are more.</summary>
    private void Grow(int[] blocks)
    {
        var seconds = Math.Max(now - island.Counted, 0);
        if (seconds > 0)
        {
            var made = MadeIn(seconds, blocks);
            var creatures = island.Creatures.ConvertAll(creature => creature.iBlockID);
            Pieces += Math.Min(made.Values.Sum(), seconds * Math.Max(_elements.Pieces(island.Blocks, creatures), _elements.Pieces(blocks, creatures)));
            foreach (var (line, worth) in made)
            {
                island.Allowed[line] = island.Allowed.GetValueOrDefault(line) + worth;
            }

            island.Counted = now;
        }
    }

    /// <summary>What may be there though no save has told of it, as the player's clock may be ahead.</summary>
    private Dictionary<int, double> Early()
    {
        var early = MadeIn(Ahead, island.Blocks);
        early[_elements.Place(KnownNumbers.MergeBonus).Line] = EarlyBonuses;
        return early;
    }

    /// <summary>What makers have brought forth at best.</summary>
    /// <param name="blocks">What the player says to have now. It counts as far as there can be so many.</param>
    private Dictionary<int, double> MadeIn(int seconds, int[] blocks)
    {
        var makers = island.Blocks.CountBy(element => element).Concat(blocks.CountBy(element => element))
            .Where(maker => _elements.Yield(maker.Key, 1).Any())
            .GroupBy(maker => maker.Key, maker => maker.Value).Select(counts => (Element: counts.Key, Count: counts.Max()))
            .GroupBy(maker => _elements.Place(maker.Element).Line).ToList();

        // Makers can come out of others in that time.
        var made = Yield([]);
        return makers.Count > 0 ? Yield(made) : made;

        Dictionary<int, double> Yield(Dictionary<int, double> before)
        {
            var sum = new Dictionary<int, double>();
            var work = _elements.Work(Owned);
            foreach (var line in makers)
            {
                var owned = Owned(line.Key) + Tiny;
                var yields = line.SelectMany(maker => _elements.Yield(maker.Element, 1).Select(yield =>
                {
                    var most = owned / _elements.Place(maker.Element).Worth;
                    return (
                        yield.Line,
                        Worth: yield.Worth * Math.Min(maker.Count, Math.Floor(most)),
                        Most: yield.Worth * Math.Min(most, _elements.Busy(maker.Element, work)));
                }));
                foreach (var yield in yields.GroupBy(yield => yield.Line))
                {
                    // Whoever has one level of a maker hasn't the others for the same worth.
                    var best = Math.Min(yield.Sum(maker => maker.Worth), yield.Max(maker => maker.Most));
                    sum[yield.Key] = sum.GetValueOrDefault(yield.Key) + best * seconds;
                }
            }

            return sum;

            // What was taken too early is missing here, but makes nothing disappear.
            double Owned(int line) => Math.Max(island.Allowed.GetValueOrDefault(line) + before.GetValueOrDefault(line), 0);
        }
    }

    private void Remove(int element, int tile, int successor)
    {
        if (tile < 0 || island.Blocks[tile] != element)
        {
            tile = Array.IndexOf(island.Blocks, element);
        }

        if (tile >= 0)
        {
            island.Blocks[tile] = successor;
        }
        else if (island.Bubbles.Find(bubble => bubble.iBlockID == element) is { } bubble)
        {
            island.Bubbles.Remove(bubble);
        }
        else if (island.Due.Find(gift => gift.Element == element) is { } gift && --gift.Count == 0)
        {
            island.Due.Remove(gift);
        }
    }

    /// <summary>
    /// Takes away what can't be there: first what lies about, last who lives here. What is worth more than that shrinks, the smallest
    /// first. As much as makers bring forth in a moment may stay, as the player's clock may be ahead.
    /// </summary>
    private void DropExcess()
    {
        var excess = Sum();
        foreach (var line in excess.Keys)
        {
            excess[line] -= island.Allowed.GetValueOrDefault(line);
        }

        foreach (var (line, worth) in Early())
        {
            excess[line] = excess.GetValueOrDefault(line) - worth;
        }

        if (excess.Values.All(most => most <= Tiny))
        {
            return;
        }

        foreach (var (element, become) in Things())
        {
            if (excess.GetValueOrDefault(_elements.Place(element).Line) + Tiny >= _elements.Place(element).Worth)
            {
                Shrink(element, become);
            }
        }

        foreach (var (element, become) in Things().OrderBy(thing => _elements.Place(thing.Element).Worth))
        {
            Shrink(element, become);
        }

        void Shrink(int element, Action<int> become)
        {
            var (line, worth) = _elements.Place(element);
            if (excess.GetValueOrDefault(line) is var most && most > Tiny)
            {
                var rest = _elements.Shrink(element, worth - most + Tiny);
                Count(element, -1);
                Count(rest, 1);
                become(rest);
            }
        }

        void Count(int element, int count)
        {
            foreach (var (line, worth) in element > 0 ? _elements.Worths(element) : [])
            {
                excess[line] = excess.GetValueOrDefault(line) + worth * count;
            }
        }
    }

    /// <summary>All that the server keeps count of, each with a way to make it something else; 0 takes it away.</summary>
    private List<(int Element, Action<int> Become)> Things()
    {
        var things = new List<(int Element, Action<int> Become)>();
        things.AddRange(island.Bubbles.Select(bubble => (bubble.iBlockID, (Action<int>)(next =>
        {
            bubble.iBlockID = next;
            island.Bubbles.RemoveAll(other => other.iBlockID == 0);
        }))));
        things.AddRange(island.Creatures.Select(creature => (creature.iCollectedItemID, (Action<int>)(next => creature.iCollectedItemID = next))));
        things.AddRange(island.Blocks.Select((element, tile) => (element, (Action<int>)(next => island.Blocks[tile] = next))));
        things.AddRange(island.Creatures.Select(creature => (creature.iBlockID, (Action<int>)(next =>
        {
            // Whoever took the better one along has lost it.
            (creature.iBlockID, creature.iUID) = (next, NewUid(island));
            island.Creatures.RemoveAll(other => other.iBlockID == 0);
        }))));
        things.RemoveAll(thing => thing.Element <= 0 || !Elements.IsCounted(thing.Element));
        return things;
    }

    /// <summary>Puts something onto an island: a creature on its feet, all else as a bubble.</summary>
    private void Bring(Island there, int element)
    {
        // Around the middle, so that they don't hide each other.
        var place = there.Bubbles.Count + there.Creatures.Count;
        var (x, z) = (Tiles.Width / 2 - 3 + place % 7, Tiles.Height / 2 - 3 + place / 7 % 7);
        if (IslandRules.IsCreature(element))
        {
            there.Creatures.Add(new()
            {
                iBlockID = element,
                iUID = NewUid(there),
                fPosX = x,
                fPosZ = z,
                iCurEnergy = tables.Find<Rows.ElementItem>(element)?.mPimmInitEnergy ?? 0,
            });
        }
        else
        {
            there.Bubbles.Add(new() { iBlockID = element, iUID = NewUid(there), fPosX = x, fPosZ = z });
        }
    }

    private static int NewUid(Island island)
    {
        int uid;
        do
        {
            uid = Random.Shared.Next(1, int.MaxValue);
        }
        while (island.Bubbles.Exists(bubble => bubble.iUID == uid) || island.Creatures.Exists(creature => creature.iUID == uid));
        return uid;
    }

    private void Find(int element)
    {
        while (island.Found.Count <= element / 32)
        {
            island.Found.Add(0);
        }

        island.Found[element / 32] |= 1u << element % 32;
    }
}

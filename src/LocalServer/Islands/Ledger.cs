using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>
/// Keeps players from making things out of nothing, although their own computers run their islands. It never judges what
/// is merged, moved or hatched, only how much there can be of each line of elements. What is too much goes when the island
/// is fetched the next time, and what was given but got lost on the way comes then.
/// </summary>
internal sealed class Ledger(Island island, GameTables tables, int now)
{
    /// <summary>A player's clock may be ahead by so many seconds.</summary>
    private const int Ahead = 10;

    /// <summary>What comes by itself comes only while somebody plays, and then the island is saved at least this often, in seconds.</summary>
    private const int LongestPause = 300;

    /// <summary>
    /// A gift has arrived when the blocks were saved so often since: the second time began after the player had it. Only who leaves the
    /// island saves twice in a row, so some seconds have to pass as well.
    /// </summary>
    private const int SavesOfGift = 2, LongestWay = 20;

    /// <summary>With so many bubbles, gifts wait until some are gone: nobody finds anything among thousands, and they don't fit into an answer.</summary>
    private const int ManyBubbles = 200;

    private const double Tiny = 1e-6;

    private readonly Elements _elements = Elements.Of(tables);

    public Island Stored => island;

    /// <summary>The island of a new player.</summary>
    public static Island Begin(GameTables tables, int now)
    {
        var island = new Island { Blocks = Tiles.OfTable(tables, row => row.mBlocks), Counted = now, CreaturesSaved = now };
        var ledger = new Ledger(island, tables, now);
        foreach (var gift in Cells.Triples(tables.Global(IslandRules.Start)).Where(gift => Elements.IsCreature(gift.Id)))
        {
            for (var i = 0; i < gift.Count; i++)
            {
                ledger.Bring(gift.Id);
            }
        }
        foreach (var element in island.Blocks.Where(element => element is > 0 and < Elements.Pile).Concat(island.Creatures.Select(creature => creature.iBlockID)))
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
        if (island.Due.Find(gift => gift.Element == element && gift.Instead == instead && gift is { Saves: 0, IsWaiting: false }) is { } same)
        {
            (same.Count, same.Time) = (same.Count + count, now);
        }
        else
        {
            island.Due.Add(new() { Element = element, Count = count, Time = now, Instead = instead });
        }
        Allow(element, count);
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
        if (element < Elements.Pile)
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

    /// <summary>The player has arranged the blocks anew.</summary>
    public void Save(int[] blocks)
    {
        Grow(blocks);
        Renew(blocks);
        island.Blocks = blocks;
        foreach (var gift in island.Due.Where(gift => !gift.IsWaiting))
        {
            gift.Saves++;
        }
        island.Due.RemoveAll(gift => gift.Saves >= SavesOfGift && now - gift.Time >= LongestWay);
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

    /// <summary>Saves over another connection say nothing about what came over this one.</summary>
    public void Reconnect() => island.Due.ForEach(gift => gift.Saves = 0);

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
        var room = island.Allowed.ToDictionary();
        foreach (var (line, worth) in Sum())
        {
            room[line] = room.GetValueOrDefault(line) - worth;
        }
        foreach (var gift in island.Due)
        {
            var (line, worth) = _elements.Place(gift.Element);
            for (; gift.Count > 0 && room.GetValueOrDefault(line) + Tiny >= worth && island.Bubbles.Count < ManyBubbles; gift.Count--)
            {
                room[line] -= worth;
                Bring(gift.Element);
            }
            gift.Count = Math.Min(gift.Count, worth > 0 ? (int)((room.GetValueOrDefault(line) + Tiny) / worth) : 0);
            room[line] = room.GetValueOrDefault(line) - worth * gift.Count;
            gift.IsWaiting = true;
        }
        island.Due.RemoveAll(gift => gift.Count == 0);
        Count();
        island.Due.ForEach(gift => Allow(gift.Element, gift.Count));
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
        return island.Allowed.GetValueOrDefault(line) + MadeIn(Ahead, island.Blocks).GetValueOrDefault(line) + Tiny >= worth;
    }

    /// <summary>Allows what is there.</summary>
    private void Count()
    {
        island.Allowed.Clear();
        foreach (var (line, worth) in Sum())
        {
            island.Allowed[line] = worth;
        }
        (island.Table, island.Counted) = (_elements.Table, now);
    }

    private Dictionary<int, double> Sum()
    {
        var sum = new Dictionary<int, double>();
        var all = island.Blocks.Concat(island.Bubbles.Select(bubble => bubble.iBlockID))
            .Concat(island.Creatures.SelectMany(creature => new[] { creature.iBlockID, creature.iCollectedItemID }));
        foreach (var (line, worth) in all.Where(element => element > 0 && Elements.IsCounted(element)).SelectMany(_elements.Worths))
        {
            sum[line] = sum.GetValueOrDefault(line) + worth;
        }
        return sum;
    }

    private void Allow(int element, int count)
    {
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
            foreach (var (line, worth) in MadeIn(seconds, blocks))
            {
                island.Allowed[line] = island.Allowed.GetValueOrDefault(line) + worth;
            }
            island.Counted = now;
        }
    }

    /// <summary>What makers have brought forth at best.</summary>
    /// <param name="blocks">What the player says to have now. It counts as far as there can be so many.</param>
    private Dictionary<int, double> MadeIn(int seconds, int[] blocks)
    {
        var makers = island.Blocks.CountBy(element => element).Concat(blocks.CountBy(element => element))
            .Where(maker => maker.Key != Elements.Sky && _elements.Yield(maker.Key, 1).Any())
            .GroupBy(maker => maker.Key, maker => maker.Value).Select(counts => (Element: counts.Key, Count: counts.Max()))
            .GroupBy(maker => _elements.Place(maker.Element).Line).ToList();

        // Makers can come out of others in that time.
        var made = Yield([]);
        return makers.Count > 0 ? Yield(made) : made;

        Dictionary<int, double> Yield(Dictionary<int, double> before)
        {
            var sum = _elements.Yield(Elements.Sky, Math.Min(seconds, LongestPause)).ToDictionary(yield => yield.Line, yield => yield.Worth);
            foreach (var line in makers)
            {
                var owned = island.Allowed.GetValueOrDefault(line.Key) + before.GetValueOrDefault(line.Key) + Tiny;
                var yields = line.SelectMany(maker => _elements.Yield(maker.Element, 1).Select(yield =>
                {
                    var most = owned / _elements.Place(maker.Element).Worth;
                    return (yield.Line, Worth: yield.Worth * Math.Min(maker.Count, Math.Floor(most)), Most: yield.Worth * most);
                }));
                foreach (var yield in yields.GroupBy(yield => yield.Line))
                {
                    // Whoever has one level of a maker hasn't the others for the same worth.
                    var best = Math.Min(yield.Sum(maker => maker.Worth), yield.Max(maker => maker.Most));
                    sum[yield.Key] = sum.GetValueOrDefault(yield.Key) + best * seconds;
                }
            }
            return sum;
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

    /// <summary>Whole elements go where there are more than there can be: first what lies about, last who lives here.</summary>
    private void DropExcess()
    {
        var excess = Sum();
        foreach (var line in excess.Keys)
        {
            excess[line] -= island.Allowed.GetValueOrDefault(line);
        }
        if (excess.Values.All(most => most <= Tiny))
        {
            return;
        }
        island.Bubbles.RemoveAll(bubble => Drop(bubble.iBlockID));
        foreach (var creature in island.Creatures.Where(creature => creature.iCollectedItemID > 0 && Drop(creature.iCollectedItemID)))
        {
            creature.iCollectedItemID = 0;
        }
        for (var tile = 0; tile < island.Blocks.Length; tile++)
        {
            if (island.Blocks[tile] > 0 && Drop(island.Blocks[tile]))
            {
                island.Blocks[tile] = 0;
            }
        }
        island.Creatures.RemoveAll(creature => Drop(creature.iBlockID));

        bool Drop(int element)
        {
            var (line, worth) = _elements.Place(element);
            if (!Elements.IsCounted(element) || worth <= 0 || excess.GetValueOrDefault(line) + Tiny < worth)
            {
                return false;
            }
            foreach (var (other, part) in _elements.Worths(element))
            {
                excess[other] -= part;
            }
            return true;
        }
    }

    /// <summary>Puts something onto the stored island: a creature on its feet, all else as a bubble.</summary>
    private void Bring(int element)
    {
        // Around the middle, so that they don't hide each other.
        var place = island.Bubbles.Count + island.Creatures.Count;
        var (x, z) = (Tiles.Width / 2 - 3 + place % 7, Tiles.Height / 2 - 3 + place / 7 % 7);
        if (Elements.IsCreature(element))
        {
            island.Creatures.Add(new()
            {
                iBlockID = element,
                iUID = NewUid(),
                fPosX = x,
                fPosZ = z,
                iCurEnergy = tables.Find<Rows.ElementItem>(element)?.mPimmInitEnergy ?? 0,
            });
        }
        else
        {
            island.Bubbles.Add(new() { iBlockID = element, iUID = NewUid(), fPosX = x, fPosZ = z });
        }
    }

    private int NewUid()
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

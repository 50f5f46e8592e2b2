using System.Globalization;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;

namespace Pimm.Benchmarks;

/// <summary>Notes what the player gets and spends, and what has brought it.</summary>
internal sealed class Ledger
{
    public static readonly string[] Names = ["gold", "wood", "energy", "diamonds", "pieces"];

    private readonly Dictionary<string, long[]> _gains = [];
    private readonly long[] _spent = new long[Names.Length];
    private readonly Dictionary<(int Row, int Money), (int Count, long Paid)> _purchases = [];
    private readonly Dictionary<string, double> _minutes = [];
    private string _source = "";
    private int[]? _had;

    /// <summary>What the player has now, in the order of the names.</summary>
    public static int[] Holdings => [PlayedGame.Profile.mGold, PlayedGame.Profile.mIron, PlayedGame.Profile.mSource, PlayedGame.Profile.mDiamond, Pieces];

    /// <summary>All that has ever come in.</summary>
    public long[] Income => [.. Names.Select((_, place) => _gains.Values.Sum(gains => gains[place]))];

    /// <summary>What comes in meanwhile is put down to the source.</summary>
    public void During(string source, Action action)
    {
        Look();
        var (before, begin) = (_source, Clock.RealNow);
        _source = source;
        action();
        Look();
        _source = before;
        _minutes[source] = _minutes.GetValueOrDefault(source) + ((Clock.RealNow - begin) / 60);
    }

    /// <summary>Compares what there is with what there was.</summary>
    public void Look()
    {
        if (GameManager.GetInstance().GetActor()?.GetPlayInfoData() is not { mPlayerLevel: > 0 })
        {
            return;
        }

        var has = Holdings;
        for (var i = 0; i < has.Length && _had is not null; i++)
        {
            var change = has[i] - _had[i];
            if (change > 0)
            {
                (_gains.TryGetValue(_source, out var gains) ? gains : _gains[_source] = new long[Names.Length])[i] += change;
            }
            else
            {
                _spent[i] -= change;
            }
        }

        _had = has;
    }

    public void Bought(int row, Cost price)
    {
        if (price.Need > 0)
        {
            var (count, paid) = _purchases.GetValueOrDefault((row, price.Item));
            _purchases[(row, price.Item)] = (count + 1, paid + price.Need);
        }
    }

    public void Report()
    {
        Console.WriteLine($"  {"came from",-18}minutes{string.Concat(Names.Select(static name => $"{name,17}"))}");
        foreach (var (source, minutes) in _minutes.OrderByDescending(source => _gains.GetValueOrDefault(source.Key)?[0]))
        {
            Console.WriteLine(string.Create(
                CultureInfo.InvariantCulture,
                $"  {source,-18}{minutes,7:0}{string.Concat((_gains.GetValueOrDefault(source) ?? new long[Names.Length]).Select(Share))}"));
        }

        Console.WriteLine($"  {"spent",-25}{string.Concat(_spent.Select(static count => string.Create(CultureInfo.InvariantCulture, $"{count,10}       ")))}");
        Console.WriteLine($"  bought: {string.Join(", ", _purchases.OrderByDescending(static sale => sale.Value.Paid).Select(Describe))}");
    }

    private static string Describe(KeyValuePair<(int Row, int Money), (int Count, long Paid)> sale) => string.Create(
        CultureInfo.InvariantCulture,
        $"{sale.Value.Count} x {NameOf(sale.Key.Row)} for {sale.Value.Paid} {ItemFactory.NameOf(ItemFactory.GetInstance().GetItem(sale.Key.Money))}");

    private static string NameOf(int row)
    {
        var (texts, goods) = (LocManager.GetInstance(), ShopFactory.GetInstance().GetShopItem(row));
        if (goods?.mItemType == (int)enShopItemType.enShopItemType_Element)
        {
            return ElementFactory.NameOf(ElementFactory.GetInstance().ElementItem(goods.mItemID));
        }

        return ItemFactory.NameOf(ItemFactory.GetInstance().GetItem(goods?.mItemID ?? 0)) is { Length: > 0 } name ? name
            : texts.GetText(ItemFactory.GetInstance().GetEquipItemByID(goods?.mItemID ?? 0)?.mEquipNameLoc ?? goods?.mNameLocID ?? 0) ?? "";
    }

    private static int Pieces => TankFactory.GetInstance().GetTankItemList()
        .Where(static row => row.mIsDisplay == 1).Sum(static row => Game.Player.Holdings.Of(row.mItemID));

    private string Share(long count, int place) => string.Create(
        CultureInfo.InvariantCulture, $"{count,10} {100 * count / Math.Max(_gains.Values.Sum(gains => gains[place]), 1),4} %");
}

using System.Globalization;
using Pimm.Shared.Protocol;
using ProtoBuf;

namespace Pimm.LocalServer;

/// <summary>
/// The gifts of the bazaar: rows of the shop table with several things for one price. Two are for sale each day, on every third day
/// one more for two hours, and one for those who are new here.
/// </summary>
internal static class Bazaar
{
    /// <summary>The cell that lists all other gifts.</summary>
    private const enGlobal Gifts = (enGlobal)453;

    private const int ADay = 2, DaysBetweenShortOnes = 3;
    private const int SecondsOfShortOne = 2 * 3600, SecondsOfWelcome = 3 * 24 * 3600;

    /// <summary>Whether a row is a gift that may be offered, and bought, on many days.</summary>
    public static bool IsForDay(GameTables tables, int row) => Cells.Ints(tables.Global(Gifts)).Contains(row);

    /// <summary>Draws the gifts of a day. None of the last day is among them.</summary>
    public static void BeginDay(Account account, GameTables tables, int now)
    {
        var last = account.BazaarGifts.ConvertAll(gift => gift.Row);
        var drawn = Cells.Ints(tables.Global(Gifts)).Except(last).Where(row => tables.Find<Rows.ShopItem>(row) != null).Shuffle()
            .Take(account.Days % DaysBetweenShortOnes == 0 ? ADay + 1 : ADay).ToList();
        account.BazaarGifts.Clear();
        account.BazaarGifts.AddRange(drawn.Select((row, place) => new BazaarGift { Row = row, End = place < ADay ? 0 : now + SecondsOfShortOne }));
    }

    /// <summary>What is on offer now. What the player has bought today is still there, to be seen as sold.</summary>
    public static IEnumerable<StoreItem> Offers(Holding holding, GameTables tables, int now)
    {
        var left = Math.Min(holding.Account.CreateTime + SecondsOfWelcome - now, SecondsOfWelcome);
        if (left > 0 && holding.Bought(KnownNumbers.WelcomeGift) == 0 && tables.Find<Rows.ShopItem>(KnownNumbers.WelcomeGift) != null)
        {
            yield return Offer(KnownNumbers.WelcomeGift, enStoreType.enStoreType_NewPlayerGift, left);
        }

        foreach (var gift in holding.Account.BazaarGifts.Where(gift => gift.End == 0 || gift.End > now))
        {
            yield return gift.End == 0
                ? Offer(gift.Row, enStoreType.enStoreType_LimitCount, 0)
                : Offer(gift.Row, enStoreType.enStoreType_LimitTimeGift, Math.Min(gift.End - now, SecondsOfShortOne));
        }
    }

    public static bool Sells(Holding holding, GameTables tables, int row, int now) =>
        Offers(holding, tables, now).Any(offer => offer.strProductID == Name(row));

    private static StoreItem Offer(int row, enStoreType type, int left) => new() { strProductID = Name(row), iType = type, iRemaindSec = left };

    private static string Name(int row) => row.ToString(CultureInfo.InvariantCulture);
}

/// <summary>A gift on offer.</summary>
[ProtoContract]
internal sealed class BazaarGift
{
    [ProtoMember(1)] public int Row { get; set; }

    /// <summary>Until when, in seconds since 1970; 0 for the whole day.</summary>
    [ProtoMember(2)] public int End { get; set; }
}

namespace Pimm.Shared.Tables;

/// <summary>Prices that client and server must reckon alike.</summary>
public static class Prices
{
    /// <summary>The price of what can't be bought: nobody has so much.</summary>
    public const int Unpayable = 1_000_000;

    /// <summary>Diamonds for an amount of seconds or goods; a part of a diamond costs a whole one.</summary>
    /// <param name="rate">What one diamond buys. Without a rate above 0 nothing is for sale.</param>
    public static int Diamonds(int amount, int rate)
    {
        return rate <= 0 ? Unpayable : amount / rate + (amount % rate > 0 ? 1 : 0);
    }

    /// <summary>Diamonds for medals that are missing.</summary>
    /// <param name="rate">How many a diamond buys, which may be a part of one.</param>
    public static int Medals(int missing, string? rate) =>
        float.TryParse(rate, System.Globalization.CultureInfo.InvariantCulture, out var medals) && medals > 0
            ? (int)Math.Ceiling(Math.Max(missing, 0) / (double)medals) : Unpayable;

    /// <summary>What is left of a price when goods are sold for less.</summary>
    public static int Reduced(int price, float factor) => (int)(price * factor);

    /// <summary>What goods cost when so many were bought before; the price may rise with each.</summary>
    /// <param name="count">How many at once. Ten can have a price of their own.</param>
    public static List<Award> Goods(ShopItem row, int bought, int count = 1)
    {
        if (count == 10 && Cells.Groups(row.mMultiplePurchases) is [_, var ten, ..])
        {
            return Cells.Awards(ten);
        }

        var rises = (long)bought * count + (long)count * (count - 1) / 2;
        return Cells.Awards(row.mShopCost).ConvertAll(price => price with
        {
            Count = (int)Math.Clamp((long)price.Count * count + rises * row.mBuyAdd, 0, int.MaxValue),
        });
    }
}

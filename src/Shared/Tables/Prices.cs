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
}

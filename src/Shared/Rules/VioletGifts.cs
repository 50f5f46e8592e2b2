using Pimm.Shared.Tables;

namespace Pimm.Shared.Rules;

/// <summary>Gifts with pieces of a violet hero. Which one the hall's shop shows depends on the violet heroes whom the player has.</summary>
public static class VioletGifts
{
    private const int Violet = 3;

    /// <summary>Marks a row for who has none, as 1 does.</summary>
    private const int ForBeginners = -1;

    /// <param name="heroes">All heroes of the player, with their quality.</param>
    public static bool IsFor(ShopItem gift, IEnumerable<(int Hero, int Quality)> heroes)
    {
        var match = heroes.Where(hero => hero.Quality == Violet).Aggregate(1, (product, hero) => unchecked(product * hero.Hero));
        return gift.mHavdePurpleBox == match || (match == 1 && gift.mHavdePurpleBox == ForBeginners);
    }
}

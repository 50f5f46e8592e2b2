namespace Pimm.Shared.Rules;

/// <summary>
/// Rows that code asks for by their number, and other numbers on which client and server agree. What belongs to one subject stands in
/// the rules of that subject, such as <see cref="Currencies"/> and <see cref="ClanRules"/>.
/// </summary>
public static class KnownNumbers
{
    // Rows of Shop.

    /// <summary>The chest that is free from time to time.</summary>
    public const int FreeChest = 25;

    /// <summary>Doubles the gold that is found.</summary>
    public const int GoldDoubler = 44;

    /// <summary>The chest for medals that everybody begins with. It stands in for the goods of a locked one, too.</summary>
    public const int MedalChest = 157;

    /// <summary>One more fight in the arena. Owners of the season token pay half.</summary>
    public const int ArenaFight = 553, ArenaFightWithToken = 554;

    /// <summary>The season token, and the gift that it brings every day.</summary>
    public const int SeasonToken = 1008, TokenGift = 1004;

    /// <summary>A present for everybody who has ever paid with diamonds.</summary>
    public const int FirstReward = 1005;

    /// <summary>Room for one more hero or creature.</summary>
    public const int HeroPlace = 1006, CreaturePlace = 1007;

    /// <summary>A box from foreign lands, for a key or for diamonds.</summary>
    public const int BoxForKey = 1021, BoxForDiamonds = 1022;

    /// <summary>The gift of the bazaar for new players, who get it once.</summary>
    public const int WelcomeGift = 1530;

    // Rows of Item. Those of currencies are in Currencies.

    /// <summary>Lets a player fight in the arena when the free fights of the day are used up.</summary>
    public const int ArenaTicket = 2008;

    /// <summary>With the activity of its members a clan wakes bosses.</summary>
    public const int ActivityItem = 1502;

    // Rows of PvELevel.

    /// <summary>
    /// Stands for all fights in the arena. The server fights them; players watch, or skip them. Levels of the world map have smaller
    /// numbers, those of foreign lands and clans higher ones.
    /// </summary>
    public const int ArenaLevel = 2001;
}

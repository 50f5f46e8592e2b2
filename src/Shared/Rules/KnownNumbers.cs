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

    /// <summary>Doubles the gold of the next battles.</summary>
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

    /// <summary>Fills chests.</summary>
    public const int Medal = 2003;

    /// <summary>Talents are paid for with it.</summary>
    public const int TalentSpark = 2009;

    /// <summary>Opens a box from foreign lands.</summary>
    public const int HarbourKey = 2013;

    // Rows of Equip.

    /// <summary>In the player's bag, what has one of these numbers is a piece of equipment.</summary>
    public const int FirstEquip = 3001, LastEquip = 3999;

    /// <summary>What the smith makes of burnt equipment.</summary>
    public const int ScrapIron = 3905, SilverIngot = 3906;

    // Rows of Tank.

    /// <summary>The crystals of both sides.</summary>
    public const int RedCrystal = 150, BlueCrystal = 160;

    /// <summary>For battles in which the player has one hero.</summary>
    public const int Mine = 1301;

    // Rows of PvELevel.

    /// <summary>
    /// Stands for all fights in the arena. The server fights them; players watch, or skip them. Levels of the world map have smaller
    /// numbers, those of foreign lands and clans higher ones.
    /// </summary>
    public const int ArenaLevel = 2001;

    /// <summary>
    /// The foreign lands. The levels of each begin behind a number of its own, and each lets a player in so often a day.
    /// </summary>
    public const int FirstLand = 3000, NextLand = 1000, Lands = 2, FightsInLand = 3;

    // Rows of Element.

    /// <summary>A drop that heals the ground.</summary>
    public const int WaterDrop = 381;

    /// <summary>Holds a little gold. A merge on the tile where the last one was brings it.</summary>
    public const int MergeBonus = 422;

    /// <summary>Elements before it stand on tiles, creatures walk about.</summary>
    public const int FirstCreature = 2000;

    /// <summary>Elements from here on carry an amount in their last six digits.</summary>
    public const int FirstPile = 1_000_000;

    /// <summary>Piles without their amounts: 450000250 is one of 250 gold.</summary>
    public const int GoldPile = 450_000_000, WoodPile = 470_000_000;

    // Kinds of rows.

    /// <summary>Kinds of DayTask.</summary>
    public const int TaskOfDay = 0, TaskOfWeek = 3;

    /// <summary>The series of Achievement with the goals of the arena.</summary>
    public const int ArenaLadder = 63;

    /// <summary>The kind of Model_Event that is about a hero.</summary>
    public const int EventOfHero = 1;

    // The layers of an island or a drawn field, in the order in which they are sent.

    /// <summary>What the ground asks for, and what it has been given.</summary>
    public const int HealthLayer = 0, GivenHealthLayer = 3;

    public const int BlockLayer = 1, CloudLayer = 2;

    // Limits.

    /// <summary>A line-up has three rows of three places, for so many heroes.</summary>
    public const int LineUpHeroes = 5, LineUpPlaces = 9;

    /// <summary>How many of the best heroes lend their level to others.</summary>
    public const int LendingHeroes = 5;

    /// <summary>The shop fills special shells and mines up to so many.</summary>
    public const int FullShells = 100;

    /// <summary>How many mines a player can take to a battle.</summary>
    public const int MinesInBattle = 3;

    /// <summary>Lines of a chat that are kept.</summary>
    public const int ChatLines = 50;

    /// <summary>The server hears one line to another player in so many seconds, and some more at once.</summary>
    public const int SecondsForLine = 1;

    /// <summary>Only players below this level can still be invited.</summary>
    public const int LevelOfTheKnown = 10;

    /// <summary>Each reward for invitations is paid for so many friends.</summary>
    public const int PaidFriends = 25;
}

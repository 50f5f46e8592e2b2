using Pimm.Shared.Protocol;

namespace Pimm.Shared.Rules;

/// <summary>All kinds of battles. Whoever has to know how one is fought, asks here: client, server and room.</summary>
public static class BattleKinds
{
    /// <summary>The map with two crystals.</summary>
    public const int CardMap = 21;

    /// <summary>Where one hit ends a tank.</summary>
    private const int OneHitMap = 32;

    private const int ThreeTogether = 1956;
    private const int MostTanks = 1718, EightFruits = 93761, HoldPosts = 1603;

    /// <summary>An array, as battles ask many times in each frame.</summary>
    private static readonly BattleKind[] Kinds =
    [
        new(RoomGameRule.enRoomGameRule_Misc) { HasSides = false, CountsTanks = true, Name = 105, Goal = MostTanks },
        new(RoomGameRule.enRoomGameRule_Misc) { Map = OneHitMap, HasSides = false, CountsTanks = true, Name = 94710, Goal = 94711, Entry = OneHitMap },
        new(RoomGameRule.enRoomGameRule_Survive) { HasSides = false, WorthOfNeighbours = 0.92, Clock = BattleClock.Nothing, Name = 1961, Goal = 1602 },
        new(RoomGameRule.enRoomGameRule_StarFight) { HasSides = false, CountsTanks = true, ShellsStopShells = true, Name = 1962, Goal = MostTanks },
        new(RoomGameRule.enRoomGameRule_MoveEat) { HasSides = false, Name = 94611, Goal = 94641 },

        new(RoomGameRule.enRoomGameRule_Team) { DrivesForSide = true, IsHarvest = true, Name = 1960, NameForFriends = 1957, Goal = EightFruits },
        new(RoomGameRule.enRoomGameRule_Defense) { DrivesForSide = true, HasPosts = true, Name = 1958, NameForFriends = ThreeTogether, Goal = HoldPosts },
        new(RoomGameRule.enRoomGameRule_Soccer) { DrivesForSide = true, Name = 1995, NameForFriends = 93288, Goal = 94251 },
        new(RoomGameRule.enRoomGameRule_BossFight) { Clock = BattleClock.TimeGone, Name = 1959, Goal = 1830, GoalOfBlue = 1860 },
        new(RoomGameRule.enRoomGameRule_DIYChampionship)
        {
            IsDrawn = true, DrivesForSide = true, IsHarvest = true, HasCrystals = true,
            Name = 94609, NameForFriends = ThreeTogether, Goal = EightFruits,
        },
        new(RoomGameRule.enRoomGameRule_Championship) { HasPosts = true, Name = 94603, Goal = HoldPosts },
        new(RoomGameRule.enRoomGameRule_WarOfDeath) { ShellsStopShells = true, Name = 94612, Goal = 94642 },

        new(RoomGameRule.enRoomGameRule_Commander)
        {
            Map = CardMap, BringsLineUp = true, PlaysCards = true, HasCrystals = true,
            Seats = 2, Name = 95100, NameForFriends = 95100, Goal = 1395, Entry = CardMap,
        },
        new(RoomGameRule.enRoomGameRule_OnePKOne) { HasSides = false, CountsTanks = true, Seats = 2, Name = 94602, Goal = MostTanks },
        new(RoomGameRule.enRoomGameRule_Commander)
        {
            BringsLineUp = true, HasCrystals = true, Seats = 2, Name = 433, NameForFriends = ThreeTogether, Goal = 1400,
        },
    ];

    /// <summary>In the order in which players choose among them.</summary>
    public static IReadOnlyList<BattleKind> All => Kinds;

    /// <param name="map">The row of the map, if it is known.</param>
    /// <returns>Null for a rule that there isn't.</returns>
    public static BattleKind? Of(RoomGameRule rule, int map = 0)
    {
        BattleKind? general = null;
        foreach (var kind in Kinds)
        {
            if (kind.Rule == rule)
            {
                if (kind.Map == map && map > 0)
                {
                    return kind;
                }

                general = kind.Map == 0 ? kind : general;
            }
        }

        return general;
    }
}

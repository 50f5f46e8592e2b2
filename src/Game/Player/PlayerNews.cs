namespace Pimm.Game.Player;

/// <summary>What the hall and its screens point out to the player with red dots, until it was looked at.</summary>
public sealed class PlayerNews
{
    private static readonly OfPlayer<PlayerNews> Current = new(() => new PlayerNews());

    public static PlayerNews Now => Current.Value;

    /// <summary>Elements of the base that were found and not yet shown.</summary>
    public List<int> mNewBlockList { get; } = [];

    /// <summary>Heroes who have joined the player and wait to show their card.</summary>
    public List<int> NewHeroes { get; } = [];

    /// <summary>How many buttons lay under the hall's arrow when the player last was there.</summary>
    public int KnownButtons { get; set; }

    /// <summary>Something can be done for a hero or a creature, and whether the player has seen so.</summary>
    public bool mRoleHeroRed { get; set; }

    public bool mRolePimmRed { get; set; }

    public bool mRoleHeroRedRead { get; set; }

    public bool mRolePimmRedRead { get; set; }

    /// <summary>The rewards of the first seven days: one is ready, all have been taken.</summary>
    public bool mSevenDayRed { get; set; }

    public bool mSevenDayHide { get; set; }

    /// <summary>The server has news that the player hasn't opened.</summary>
    public bool mNewsRed { get; set; }

    /// <summary>Friends who were invited have earned the player a reward.</summary>
    public bool mInvitationRed { get; set; }

    /// <summary>The player has reached a level whose reward is still there.</summary>
    public bool mLevelLineRed { get; set; }

    /// <summary>The player can have other tasks for free.</summary>
    public bool mfreeRefrshTask { get; set; }

    /// <summary>Has a hero show its card soon. Both the server and whoever has brought the hero may say so.</summary>
    public void Greet(int hero)
    {
        if (!NewHeroes.Contains(hero))
        {
            NewHeroes.Add(hero);
        }
    }
}

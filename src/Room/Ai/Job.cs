namespace Pimm.Room.Ai;

/// <summary>How heroes of a job fight, as players expect it of them when they place them in a line-up.</summary>
/// <param name="Distance">Where they like to stand, as a part of how far they shoot.</param>
/// <param name="Fear">They draw back from enemies who come nearer than this part of it.</param>
/// <param name="Behind">How far they stay behind the friend in front.</param>
/// <param name="Likes">Whom they shoot at, of those whom they reach about as well.</param>
internal sealed record Job(float Distance, float Fear, float Behind, Job.Prey Likes)
{
    // In the order of the numbers that the tables give to jobs.
    private static readonly Job[] All =
    [
        new(0.55f, 0, 0, Prey.Nearest), // guards
        new(0.6f, 0, 0, Prey.Soft), // fighters
        new(0.95f, 0.5f, 1, Prey.Weakest), // snipers
        new(0.9f, 0.45f, 1, Prey.Crowd), // mages
        new(0.9f, 0.5f, 2.5f, Prey.Nearest), // healers
    ];

    /// <summary>Where all shoot the same shell, nobody is better from afar.</summary>
    public static Job OfPlainShells => All[0];

    public enum Prey
    {
        Nearest,

        /// <summary>Those who fight from afar.</summary>
        Soft,

        Weakest,

        /// <summary>Those who stand close together.</summary>
        Crowd,
    }

    public bool KeepsAway => Fear > 0;

    public static Job Of(int number) => All[number >= 0 && number < All.Length ? number : 0];
}

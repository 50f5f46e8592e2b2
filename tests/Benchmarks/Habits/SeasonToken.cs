namespace Pimm.Benchmarks.Habits;

/// <summary>Buys the season's token as soon as there are diamonds for it, unless the season is nearly over.</summary>
internal sealed class SeasonToken(PlayedGame game) : Habit(game, "token")
{
    private const int Row = 1008, WorthItBefore = 20;

    /// <summary>Whether the player still saves for it.</summary>
    public static bool IsWanted => !PlayedGame.Profile.mTokenChestEnable && Clock.WallTime.Day < WorthItBefore;

    public static int Price => PlayedGame.PriceOf(Row).Need;

    protected override void Do()
    {
        if (IsWanted && PlayedGame.Profile.mDiamond >= Price && Game.Buy(Row))
        {
            PlayedGame.Tell($"buys the season token for {Price} diamonds");
        }
    }
}

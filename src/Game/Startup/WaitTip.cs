namespace Pimm.Game.Startup;

/// <summary>Tells the player that an answer is awaited.</summary>
internal static class WaitTip
{
    public static void Show()
    {
    }

    public static void Hide()
    {
    }
}

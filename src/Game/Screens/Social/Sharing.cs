using Pimm.Core.Net;
using Pimm.Game.Startup;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Social;

/// <summary>Has the player tell others of the game, which is a task of the day.</summary>
internal static class Sharing
{
    /// <param name="link">May be missing.</param>
    public static void Share(string text, string link)
    {
        ShareManager.GetInstance().ShareScreenshotWithText($"{text} {link}".Trim());
        PBNetworkWrapper.SendData(new() { iCmd = GAMECMD.CMD_DAY_TASK_SHARE }, false);
    }
}

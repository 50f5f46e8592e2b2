using Pimm.Core.Net;
using Pimm.Engine.Ui;
using Pimm.Game.Startup;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Social;

/// <summary>Has the player tell others of the game, which is a task of the day.</summary>
internal static class Sharing
{
    /// <param name="link">May be missing.</param>
    public static void Share(string text, string link)
    {
        ShareManager.GetInstance().ShareScreenshotWithText($"{text} {link}".Trim());
        PBNetworkWrapper.SendData(new() { iCmd = GAMECMD.CMD_DAY_TASK_SHARE });
    }

    /// <summary>Takes a picture of the player's island, which lies behind all screens.</summary>
    public static void SharePicture()
    {
        SetScreensSeen(false);
        ShareManager.GetInstance().Screenshot(static () => SetScreensSeen(true));
    }

    private static void SetScreensSeen(bool areSeen)
    {
        World.Find(UIRoots.Screens)?.Get<UIRoot>()?.Alpha = areSeen ? 1 : 0;
        if (areSeen)
        {
            UIRootCacheManager.GetInstance().SetFuncActiveState();
        }
        else
        {
            UIRootCacheManager.GetInstance().setMainUIState(true);
        }
    }
}

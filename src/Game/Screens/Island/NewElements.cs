using Pimm.Core.Events;
using Pimm.Game.Player;

namespace Pimm.Game.Screens;

/// <summary>Elements that the player has found, until the reward for that was taken.</summary>
internal static class NewElements
{
    public static void Found(int element)
    {
        if (!PlayerNews.Now.mNewBlockList.Contains(element))
        {
            PlayerNews.Now.mNewBlockList.Add(element);
            Preferences.Set(Key(element), "true");
        }
    }

    public static bool IsWaiting(int element) => Preferences.GetString(Key(element), "false") == "true";

    /// <summary>Has the hall point out the next one, if there is one.</summary>
    public static void Claimed(int element)
    {
        var waiting = PlayerNews.Now.mNewBlockList;
        Preferences.Set(Key(element), "false");
        waiting.Remove(element);
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_FOUND_NEW_BLOCK, waiting is [var next, ..] ? next : null);
    }

    private static string Key(int element) => $"Element{element}";
}

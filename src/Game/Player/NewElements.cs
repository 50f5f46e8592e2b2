using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Game.Config;

namespace Pimm.Game.Player;

/// <summary>Elements that the player has found, until the reward for that was taken. This machine remembers them for each player.</summary>
internal static class NewElements
{
    private static List<int> Waiting => PlayerNews.Now.mNewBlockList;

    public static void Found(int element)
    {
        if (!Waiting.Contains(element) && ElementFactory.GetInstance().ElementItem(element) is { mClickShopId: > 0 })
        {
            Waiting.Add(element);
            Preferences.Set(Key(element), "true");
        }
    }

    public static bool IsWaiting(int element) => Preferences.GetString(Key(element), "false") == "true";

    /// <summary>Looks for those of earlier days.</summary>
    /// <returns>Whether there are any.</returns>
    public static bool Recall()
    {
        foreach (var element in ElementFactory.GetInstance().GetDiscoveries().Where(element => !Waiting.Contains(element) && IsWaiting(element)))
        {
            Waiting.Add(element);
        }

        return Waiting.Count > 0;
    }

    /// <summary>Has the hall point out the next one, if there is one.</summary>
    public static void Claimed(int element)
    {
        Preferences.Set(Key(element), "false");
        Waiting.Remove(element);
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_FOUND_NEW_BLOCK, Waiting is [var next, ..] ? next : null);
    }

    private static string Key(int element) => $"Element{element}{Preferences.GetString(LocalConstKey.UserUUID)}";
}

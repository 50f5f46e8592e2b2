namespace Pimm.LocalServer;

/// <summary>
/// Puts an account right that was played with a clock far ahead. Whatever was done then counts as done now: nothing can be had
/// twice, and nothing waits for a day that is years away.
/// </summary>
internal static class WrongClock
{
    /// <param name="now">Seconds since 1970.</param>
    /// <param name="day">Of the month.</param>
    public static void Correct(Account account, int now, int day)
    {
        var assets = account.Assets;
        assets.iShopedItemListLastTime = now;
        assets.iOnlineChestLastTime = Math.Min(assets.iOnlineChestLastTime, now);
        foreach (var activity in assets.activityInfo?.szActivityList ?? [])
        {
            activity.iGetTime = Math.Min(activity.iGetTime, now);
        }
        foreach (var slot in assets.lstTankResonate)
        {
            slot.iBeginTime = Math.Min(slot.iBeginTime, (uint)now);
        }
        foreach (var expedition in account.Expeditions)
        {
            expedition.Begin = Math.Min(expedition.Begin, now);
        }
        if (assets.playerAction is { } smithy)
        {
            smithy.iComposeEquipmentBegin = Math.Min(smithy.iComposeEquipmentBegin, now);
        }
        if (account.Island?.Upgrade is { } upgrade)
        {
            upgrade.iBeginTime = Math.Min(upgrade.iBeginTime, now);
        }
        if (account.SignInTime > now)
        {
            // Of this month, the player may have had all rewards until today.
            (account.SignInTime, account.SignInCount) = (now, Math.Max(account.SignInCount, day));
        }
    }
}

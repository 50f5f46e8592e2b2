namespace Pimm.LocalServer;

/// <summary>
/// Puts an account right that was played with a clock that was ahead. Whatever was done then counts as done now: nothing can be had
/// twice, and nothing waits for a day that is years away.
/// </summary>
internal static class WrongClock
{
    /// <summary>Whether the account may know times that are still to come. Older ones have never been asked.</summary>
    public static bool HasTouched(Account account, int now) => account.Changed == 0 || account.Changed > now;

    public static void Correct(Account account, TimeProvider time)
    {
        var now = time.GetLocalNow();
        var (dayBegun, signedIn, second) = (account.Assets.iShopedItemListLastTime, account.SignInTime, (int)now.ToUnixTimeSeconds());
        Past.Correct(account, second);
        if (dayBegun > second)
        {
            account.Enter(Period.Day(TimeZoneInfo.ConvertTime(DateTimeOffset.FromUnixTimeSeconds(dayBegun), time.LocalTimeZone)));
            Seasons.Show(account, now);
        }

        if (signedIn > second)
        {
            // Of this month, the player may have had all rewards until today.
            account.SignInCount = Math.Max(account.SignInCount, now.Day);
        }

        account.ClanChestWeek = Math.Min(account.ClanChestWeek, ClanCalendar.WeekOf(now.Date));
    }
}

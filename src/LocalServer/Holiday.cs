namespace Pimm.LocalServer;

/// <summary>The lantern feast, from the first of December to the sixth of January.</summary>
internal static class Holiday
{
    private const int FirstMonth = 12, LastDay = 6;

    /// <summary>What is left of it; nothing for most of the year.</summary>
    public static TimeSpan Left(DateTime now) =>
        now.Month == FirstMonth ? new DateTime(now.Year + 1, 1, LastDay) - now
        : now.Month == 1 && now.Day < LastDay ? new DateTime(now.Year, 1, LastDay) - now
        : TimeSpan.Zero;

    /// <summary>Whether a row of the shop table is for sale only then.</summary>
    public static bool Sells(GameTables tables, int row) =>
        new[] { enGlobal.KEY_CHIRSMAS_ITME1, enGlobal.KEY_CHIRSMAS_ITME2, enGlobal.KEY_CHIRSMAS_ITME3 }
            .Any(key => Cells.Ints(tables.Global(key)).Contains(row));

    /// <summary>What was bought counts for one feast, or the next one would find everything sold.</summary>
    public static void BeginDay(Account account, GameTables tables, DateTime last, DateTime today)
    {
        if (YearOf(last) != YearOf(today))
        {
            account.Assets.szShopedItemList.RemoveAll(item => Sells(tables, item.iProductID));
        }
    }

    /// <summary>The year in which the feast of a day began; 0 for other days.</summary>
    private static int YearOf(DateTime day) => Left(day) == TimeSpan.Zero ? 0 : day.Month == FirstMonth ? day.Year : day.Year - 1;
}

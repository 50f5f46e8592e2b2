namespace Pimm.LocalServer;

/// <summary>The chest of the hall that is ready again every few hours, or at once for diamonds.</summary>
internal static class FreeChest
{
    /// <summary>As many as a day has time for, or a clock that is put forward and back would bring one each time.</summary>
    private const int MostADay = 6;

    /// <summary>The player's countdown may be so many seconds ahead.</summary>
    private const int Tolerance = 5;

    /// <returns>Seconds until it is ready.</returns>
    public static int Left(Services services, Account account)
    {
        var left = services.Left(account.Assets.iOnlineChestLastTime, Cells.Int(services.Tables.Global(enGlobal.KEY_BOX_intervaltime)));
        return account.FreeChests < MostADay ? left : Math.Max(left, (int)services.LeftOfDay.TotalSeconds);
    }

    /// <summary>The next one has to be waited for.</summary>
    /// <returns>Diamonds for not having waited for this one.</returns>
    public static int Open(Services services, Account account)
    {
        var price = Prices.Diamonds(Math.Max(Left(services, account) - Tolerance, 0), Cells.Int(services.Tables.Global(enGlobal.KEY_DIAMOND_TIME)));
        account.FreeChests += price == 0 ? 1 : 0;
        account.Assets.iOnlineChestLastTime = services.Now;
        return price;
    }
}

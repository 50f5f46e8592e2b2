using Pimm.Shared.Protocol;
using ProtoBuf;

namespace Pimm.LocalServer;

/// <summary>What all features work with. One request is answered at a time, so none of this needs a lock.</summary>
internal sealed record Services(GameTables Tables, Accounts Accounts, Players Players, TimeProvider Time, Action<string> Log)
{
    /// <summary>The only clock that counts: seconds since 1970.</summary>
    public int Now => (int)Time.GetUtcNow().ToUnixTimeSeconds();

    public TimeSpan LeftOfDay => TimeSpan.FromDays(1) - Time.GetLocalNow().TimeOfDay;

    public bool IsToday(int second)
    {
        return TimeZoneInfo.ConvertTime(DateTimeOffset.FromUnixTimeSeconds(second), Time.LocalTimeZone).Date == Time.GetLocalNow().Date;
    }

    public Account AccountOf(Connection connection) => Accounts.Find(connection.AccountId)!;

    /// <summary>All that the player owns, as replies carry it: with the limits and waiting times of this moment.</summary>
    public AccountAssets AssetsOf(Connection connection)
    {
        var account = AccountOf(connection);
        var assets = Serializer.DeepClone(account.Assets);
        var level = Tables.Find<Rows.ExpItem>(account.Segment.iPlayerLevel) ?? new();
        assets.iPlayerLevel = account.Segment.iPlayerLevel;
        assets.iMaxTank = level.mHeroBagLimit;
        assets.iMaxSprite = level.mPimmBagLimit;
        // The client's countdown ends two hours before the time it is given.
        assets.iRemainTimeOfDay = (int)(LeftOfDay + TimeSpan.FromHours(2)).TotalSeconds;
        return assets;
    }
}

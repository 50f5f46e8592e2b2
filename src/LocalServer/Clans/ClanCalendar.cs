namespace Pimm.LocalServer;

/// <summary>
/// What ends in a clan with a day, a week or a season. Nobody waits for midnight: it ends when somebody looks at the clan again.
/// </summary>
internal sealed class ClanCalendar(Services services)
{
    /// <summary>Rows of Mail.</summary>
    private const int BossLetter = 14, ChestLetter = 15;

    private static readonly TimeSpan Week = TimeSpan.FromDays(7);

    private GameTables Tables => services.Tables;

    /// <summary>Members open the chest of their clan on Sundays. On all other days they win crowns for it.</summary>
    public bool IsClaiming => IsForClaiming(Today);

    /// <summary>Seconds until the chest can be opened, or until the next one.</summary>
    public int LeftOfChest => (int)((IsClaiming ? 1 : 7 - (int)Today.DayOfWeek) * TimeSpan.FromDays(1) - services.Time.GetLocalNow().TimeOfDay).TotalSeconds;

    /// <summary>Numbers the weeks, which begin on Mondays.</summary>
    public int ThisWeek => WeekOf(Today);

    private DateTime Today => services.Time.GetLocalNow().Date;

    /// <summary>Ends the day of a moment in the past, and its week and season where they are over, too.</summary>
    public void Close(Clan clan, int moment)
    {
        var day = services.DayOf(moment);
        EndDay(clan);
        if (WeekOf(day) < ThisWeek)
        {
            EndWeek(clan, WeekOf(day));
        }

        if (Seasons.NumberOf(day) < Seasons.NumberOf(Today))
        {
            EndSeason(clan, Seasons.NumberOf(day));
        }
    }

    public static bool IsForClaiming(DateTime day) => day.DayOfWeek is DayOfWeek.Sunday;

    /// <summary>Whether a clan's members have won enough to open its chest.</summary>
    public static bool IsChestFull(Clan clan) => clan.Crowns >= clan.Level.mChestOpenNeedCrown;

    /// <summary>A chest a week, whatever clans the player goes through.</summary>
    /// <returns>False when it was taken, or there is nothing to take.</returns>
    public bool TakeChest(Holding holding)
    {
        var clan = services.Clans.Of(holding.Account.Id);
        if (!IsClaiming || clan is null || !IsChestFull(clan) || clan.Member(holding.Account.Id)!.iCrownNum == 0 || holding.Account.ClanChestWeek >= ThisWeek)
        {
            return false;
        }

        holding.Account.ClanChestWeek = ThisWeek;
        return true;
    }

    /// <summary>The honour that belongs to the cups of a season; none for none.</summary>
    public Rows.FightTeamCapItem? Reached(int cups) =>
        cups == 0 ? null : Tables.Rows<Rows.FightTeamCapItem>().Values.FirstOrDefault(row => cups >= row.mFamilyMinCup && cups <= row.mFamilyMaxCup);

    public static int WeekOf(DateTime day) => (int)((day - DateTime.MinValue).Ticks / Week.Ticks);

    /// <summary>The bosses go back to sleep, and whoever has hit one hardest gets its prize.</summary>
    private void EndDay(Clan clan)
    {
        foreach (var ranking in clan.Stored.lstSortInfo)
        {
            var best = ranking.lstPlayerInfo.Where(place => clan.Has(place.strUUID)).MaxBy(place => place.iDamageValue);
            if (best is not null && Tables.Find<Rows.Model_EventItem>(ranking.iPVEID) is { } prize)
            {
                Write(best.strUUID, BossLetter, Cells.Awards(prize.mMaxReward), "1");
            }
        }

        clan.Stored.lstSortInfo.Clear();
        clan.Stored.lstBossInfo.Clear();
    }

    /// <summary>Who hasn't opened the chest gets its content all the same.</summary>
    private void EndWeek(Clan clan, int week)
    {
        var row = Tables.Find<Rows.ShopItem>(clan.Level.mChestShopItemID);
        foreach (var member in clan.Members)
        {
            if (IsChestFull(clan) && member.iCrownNum > 0 && row is not null
                && services.Accounts.Find(member.strUUID) is { } account && account.ClanChestWeek < week)
            {
                services.Accounts.Change(account.Id, changed => changed.ClanChestWeek = week);
                Write(account.Id, ChestLetter, Goods.Of(Tables, row, 1));
            }
        }

        clan.Members.ForEach(member => (member.iCrownNum, member.iWeekContribution) = (0, 0));
    }

    /// <summary>A season pays once, though the clock may come back to it.</summary>
    private void EndSeason(Clan clan, int season)
    {
        if (Reached(clan.Cups) is { } reached && !clan.Stored.stHonorList.Exists(honour => honour.iSeasonID == season))
        {
            clan.Stored.stHonorList.Add(new() { iSeasonID = season, iHonorLevel = reached.mID });
            clan.Members.ForEach(member => Write(member.strUUID, reached.mMailID, Cells.Awards(reached.mReward1)));
        }

        clan.Members.ForEach(member => member.iCupNum = 0);
    }

    private void Write(string player, int letter, List<Award> gifts, params string[] values)
    {
        if (services.Accounts.Find(player) is not null)
        {
            services.Accounts.Try(player, holding =>
            {
                services.SendLetter(holding, letter, gifts, values);
                return true;
            });
        }
    }
}

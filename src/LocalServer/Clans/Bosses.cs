using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>The bosses that a clan can wake. One is awake until midnight, and all members share what they do to it.</summary>
internal sealed class Bosses(GameTables tables)
{
    /// <summary>The player's own machine says how much damage was done. An honest team was never this much better than expected.</summary>
    private const int Luck = 3;

    /// <summary>Measured: so steeply the damage falls for teams that are weaker than the boss.</summary>
    private const double Steepness = 3.5;

    public IEnumerable<Rows.PvELevelItem> All => tables.Rows<Rows.PvELevelItem>().Values.Where(level => level.Kind == enPVEType.emPVETeamBoss);

    /// <summary>What a team does to a boss on average.</summary>
    /// <param name="value">Its fight value.</param>
    public static int UsualDamage(Rows.PvELevelItem boss, int value) =>
        (int)(ClanRules.ChestsOfBoss * boss.mFightTeamHp * Math.Min(Math.Pow((double)value / Math.Max(boss.mLevelFightValue, 1), Steepness), 1));

    /// <summary>As much of a reported damage as a player's team can have done.</summary>
    public int Credible(Rows.PvELevelItem boss, AccountAssets team, int reported)
    {
        var usual = UsualDamage(boss, FightValue.Of(tables, team, team.lstBossTankListCommander));
        return Math.Clamp(reported, 0, (int)Math.Min((long)Luck * usual + boss.mFightTeamHp, (long)ClanRules.ChestsOfBoss * boss.mFightTeamHp));
    }

    /// <summary>Adds to what somebody has done to a boss today.</summary>
    public static void Hit(Clan clan, int boss, string player, int damage, int now)
    {
        var ranking = RankingOf(clan, boss);
        if (ranking.Find(place => place.strUUID == player) is not { } place)
        {
            ranking.Add(place = new() { strUUID = player });
        }

        place.iDamageValue += damage;
        place.iBattleTime = (uint)now;
    }

    /// <summary>Who has done how much to a boss.</summary>
    public static List<RankPlayerInfo> RankingOf(Clan clan, int boss)
    {
        if (clan.Stored.lstSortInfo.Find(known => known.iPVEID == boss) is not { } ranking)
        {
            clan.Stored.lstSortInfo.Add(ranking = new() { iPVEID = boss });
        }

        return ranking.lstPlayerInfo;
    }

    public static bool IsAwake(Clan clan, int boss) => clan.Stored.lstBossInfo.Exists(known => known.iPVEID == boss && known.bEnable);

    /// <summary>The clan pays with its activity.</summary>
    /// <returns>False when it hasn't enough, or the boss is awake.</returns>
    public static bool Wake(Clan clan, Rows.PvELevelItem boss)
    {
        if (IsAwake(clan, boss.mID) || clan.Stored.iTeamActivity < boss.mOpenCost)
        {
            return false;
        }

        clan.Stored.iTeamActivity -= boss.mOpenCost;
        clan.Stored.lstBossInfo.Add(new() { iPVEID = boss.mID, bEnable = true });
        return true;
    }
}

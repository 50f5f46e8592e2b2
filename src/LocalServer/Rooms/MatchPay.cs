using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>
/// What a battle that players have arranged brings. A stage that is won again brings more in the same time, and each kind brings only so
/// much a day, so nobody gains anything by fighting himself.
/// </summary>
internal static class MatchPay
{
    /// <summary>After how many free-for-alls which hero comes along.</summary>
    private const enGlobal HeroesOfFirstFights = (enGlobal)375;

    /// <summary>How far the player is today with a kind of battle. All begins anew with the player's day.</summary>
    public static RuleGold Today(AccountAssets assets, int entry) =>
        assets.szRuleGold.Find(rule => rule.iRuleId == (RoomGameRule)entry) ?? new() { iRuleId = (RoomGameRule)entry };

    /// <summary>Books it, and writes it into the result.</summary>
    /// <param name="seconds">How long they have fought.</param>
    /// <param name="things">What is to be handed over.</param>
    public static void Book(Services services, Holding holding, BattleKind kind, PlayerGameResult result, int seconds, List<Award> things)
    {
        if (services.Tables.Find<Rows.GameEntryItem>(kind.Entry) is not { } entry)
        {
            return;
        }

        var today = Today(holding.Assets, entry.mID);
        var (gold, experience, medals) = Of(services.Tables, kind, result, seconds);
        gold += services.Tables.Rows<Rows.KillAwardItem>().Values.LastOrDefault(row => row.mSkill <= result.iMaxContinueKill)?.mGold ?? 0;
        (gold, medals) = (Math.Clamp(entry.mGoldLimit - today.iGoldNum, 0, gold), Math.Clamp(entry.mMedalLimit - today.iMedalNum, 0, medals));
        if (gold == 0)
        {
            experience = 0;
        }

        (today.iGoldNum, today.iMedalNum, today.iLastGetSec) = (today.iGoldNum + gold, today.iMedalNum + medals, services.Now);
        if (result.iGameResult == enGameResule.enGameResule_Win && entry.mShipOrder != 0 && !today.bFirstWin)
        {
            (today.bFirstWin, result.iFirstWin) = (true, 1);
            gold += entry.mFirstGoldReward;
            holding.Assets.iMedalCountFirstWin++;
        }

        holding.Assets.szRuleGold.RemoveAll(rule => rule.iRuleId == today.iRuleId);
        holding.Assets.szRuleGold.Add(today);
        holding.Assets.iMedalCount += medals;
        (result.iGetGold, result.iAddExp, result.iMedalCount) = (gold, experience, medals);
        foreach (var (currency, count) in new[] { (enPropId.enPropId_Gold, gold), (enPropId.enPropId_Exp, experience) })
        {
            if (count > 0)
            {
                holding.Give(Holding.Money(currency, count));
            }
        }

        if (kind is { HasSides: false, IsDuel: false })
        {
            BringHero(services.Tables, holding, result, things);
        }
    }

    private static void BringHero(GameTables tables, Holding holding, PlayerGameResult result, List<Award> things)
    {
        var fought = ++holding.Account.Segment.iJoinMiscGamesCount;
        if (Cells.Ints(tables.Global(HeroesOfFirstFights)).Chunk(2).FirstOrDefault(gift => gift[0] == fought) is [_, var hero])
        {
            result.strAward = $"{hero}";
            things.Add(new((int)enAwardType.enAwardType_Tank, hero, 1));
        }
    }

    /// <summary>By place where several fight each for himself, else by who has won.</summary>
    private static (int Gold, int Experience, int Medals) Of(GameTables tables, BattleKind kind, PlayerGameResult result, int seconds) => kind switch
    {
        { HasSides: false, IsDuel: false } => tables.Find<Rows.RankAwardItem>(result.iRank) is { } row ? (row.mGold, row.mExp, row.mMedalNum) : default,
        { BringsLineUp: true } => tables.Find<Rows.CommanderAwardItem>((int)result.iGameResult) is { } row ? (row.mGold, row.mExp, row.mGetMedalNum) : default,
        { Rule: RoomGameRule.enRoomGameRule_BossFight } => OfHunt(tables, result.iSelfSide, seconds),
        _ => tables.Find<Rows.TeamAwardItem>((int)result.iGameResult) is { } row ? (row.mGold, row.mExp, row.mGetMedalNum) : default,
    };

    /// <summary>Hunters are paid for beating the boss quickly, and those on its side for each while that it lasts.</summary>
    private static (int Gold, int Experience, int Medals) OfHunt(GameTables tables, RoomSide side, int seconds)
    {
        var rows = tables.Rows<Rows.BossAwardItem>().Values;
        var row = rows.FirstOrDefault(row => Cells.Ints(row.mGameTime) is [_, var end] && seconds <= end) ?? rows.LastOrDefault();
        return row is null ? default
            : side == RoomSide.enRoomSide_Blue ? (row.mBossGold, row.mBossExp, row.mBossGetMedal)
            : (row.mPlayerGold, row.mPlayerExp, row.mPlayerGetMedal);
    }
}

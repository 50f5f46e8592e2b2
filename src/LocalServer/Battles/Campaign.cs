using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>How far a player has come: over the world map, with its bosses, and in the foreign lands.</summary>
internal static class Campaign
{
    /// <summary>Whether the player may fight a level now, with the line-up for it.</summary>
    public static bool MayFight(GameTables tables, Account account, Rows.PvELevelItem level)
    {
        var progress = account.Segment;
        if (level.mOpenLevel > progress.iPlayerLevel || !LineUpFor(account, level).Exists(position => position.iTankID > 0))
        {
            return false;
        }

        if (level.Kind == enPVEType.emPVEExoticBoss)
        {
            var peoples = Cells.Ints(level.mFightRace);
            var land = account.Segment.lstGameExoticData.ElementAtOrDefault(PlaceOf(level)) ?? NewLand(PlaceOf(level));
            return land.iExoticNodeID + 1 == level.mID && land.iBattleCount < KnownNumbers.FightsInLand
                && LineUpFor(account, level).TrueForAll(position => position.iTankID <= 0
                    || peoples.Contains(tables.Find<Rows.TankItem>(position.iTankID)?.mRaceType ?? 0));
        }

        if (level.Kind == enPVEType.emPVETeamBoss)
        {
            // Whether it is awake is a matter of the clan.
            return RecordOf(account, level.mID) is not { iLeftCount: < 1 };
        }

        return level.mID < KnownNumbers.ArenaLevel && level.mID <= progress.iGamePVENodeID
            && (level.Kind != enPVEType.emPVEBoss || IsFirst(account, level) || RecordOf(account, level.mID) is not { iLeftCount: < 1 });
    }

    /// <summary>Whether a win would be the first one, which brings the most.</summary>
    public static bool IsFirst(Account account, Rows.PvELevelItem level) =>
        level.Kind == enPVEType.emPVEExoticBoss || level.mID == account.Segment.iGamePVENodeID;

    /// <summary>Notes a battle that is over.</summary>
    /// <param name="isTrue">It can have ended so. Otherwise it is no deed that tasks would pay for.</param>
    public static void Note(GameTables tables, Account account, Rows.PvELevelItem level, bool isWin, int now, bool isTrue = true)
    {
        var progress = account.Segment;
        if (isTrue)
        {
            Deeds.Count(account, DayTaskType.en_DayTaskType_JoinSenior_PVE);
            if (level.Kind == enPVEType.emPVEBoss)
            {
                Deeds.Count(account, DayTaskType.en_DayTaskType_JoinSenior_PVEBoss);
            }
        }

        if (level.Kind == enPVEType.emPVEExoticBoss)
        {
            var land = LandOf(account, level);
            land.iBattleCount++;
            land.iExoticNodeID += isWin ? 1 : 0;
            StayAshore(tables, account);
            return;
        }

        if (level.Kind == enPVEType.emPVETeamBoss)
        {
            if (RecordOf(account, level.mID) is null)
            {
                Remember(account, level.mID).iLeftCount = level.mFightCount;
            }

            var boss = Remember(account, level.mID);
            boss.iLeftCount--;
            boss.iChests = account.BossChests.GetValueOrDefault(level.mID);
            return;
        }

        if (level.Kind == enPVEType.emPVEBoss && level.mID < progress.iGamePVENodeID)
        {
            Remember(account, level.mID).iLeftCount--;
        }

        if (isWin && level.mID == progress.iGamePVENodeID)
        {
            progress.iGamePVENodeID++;
            if (level.Kind == enPVEType.emPVEBoss)
            {
                Remember(account, level.mID).iBeginTime = now;
            }
        }
    }

    /// <summary>Whoever has won a land comes back to its last level, which can be fought again and again.</summary>
    public static void StayAshore(GameTables tables, Account account)
    {
        foreach (var (place, land) in account.Segment.lstGameExoticData.Index())
        {
            while (land.iExoticNodeID > NewLand(place).iExoticNodeID && tables.Find<Rows.PvELevelItem>(land.iExoticNodeID + 1) is null)
            {
                land.iExoticNodeID--;
            }
        }
    }

    /// <summary>One more fight against a boss. Each further one of a day is dearer.</summary>
    /// <returns>The fights that are left then; -1 when there is none to be had.</returns>
    public static int BuyFight(Holding holding, Rows.PvELevelItem? level)
    {
        if (level is not { Kind: enPVEType.emPVEBoss } || Cells.Ints(level.mFightCost) is not { Length: > 0 } prices)
        {
            return -1;
        }

        var boss = Remember(holding.Account, level.mID);
        if (boss.iLeftCount >= level.mFightCount
            || !holding.Take(Holding.Money(enPropId.enPropId_Diamond, prices[Math.Min(boss.iCostIndex, prices.Length - 1)])))
        {
            return -1;
        }

        boss.iCostIndex++;
        return ++boss.iLeftCount;
    }

    /// <summary>Bosses are rested, and foreign lands let everybody in again.</summary>
    public static void BeginDay(Account account)
    {
        account.Segment.lstGamePVEData.RemoveAll(boss => boss.iGamePVENodeID >= KnownNumbers.ArenaLevel);
        account.BossChests.Clear();
        account.Segment.lstGamePVEData.ForEach(boss => (boss.iLeftCount, boss.iCostIndex) = (Math.Max(boss.iLeftCount, 1), 0));
        account.Segment.lstGameExoticData.ForEach(land => land.iBattleCount = 0);
    }

    public static List<TankInfoCommander> LineUpFor(Account account, Rows.PvELevelItem level) =>
        level.Kind == enPVEType.emPVETeamBoss ? account.Assets.lstBossTankListCommander :
        level.Kind == enPVEType.emPVEExoticBoss
            ? account.Assets.lstTankInfoCommanderCollection.ElementAtOrDefault(PlaceOf(level))?.lstTankListCommanderEx ?? []
            : account.Assets.lstTankListCommander;

    private static stGameExoticData NewLand(int place) => new() { iExoticNodeID = KnownNumbers.FirstLand + place * KnownNumbers.NextLand };

    private static int PlaceOf(Rows.PvELevelItem level) => (level.mID - KnownNumbers.FirstLand) / KnownNumbers.NextLand;

    private static stGamePVEData? RecordOf(Account account, int level) => account.Segment.lstGamePVEData.Find(boss => boss.iGamePVENodeID == level);

    private static stGamePVEData Remember(Account account, int level)
    {
        if (RecordOf(account, level) is not { } boss)
        {
            account.Segment.lstGamePVEData.Add(boss = new() { iGamePVENodeID = level });
        }

        return boss;
    }

    private static stGameExoticData LandOf(Account account, Rows.PvELevelItem level)
    {
        var lands = account.Segment.lstGameExoticData;
        while (lands.Count < KnownNumbers.Lands)
        {
            lands.Add(NewLand(lands.Count));
        }

        return lands[PlaceOf(level)];
    }
}

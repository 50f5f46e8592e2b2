using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>
/// The track of a season: wins fill its levels, one a day, and whoever comes late catches up. Each level has a reward for everybody and
/// one for those with the season token.
/// </summary>
internal static class TokenTrack
{
    private const enAchievementItemType Kind = enAchievementItemType.enAchievementItemType_TokenChest;

    /// <summary>Seconds until wins count again. A season is a month, so on its third day the first three levels can be filled.</summary>
    public static int Left(Services services, Account account) =>
        account.Assets.iTokenChestLevel < services.DayOf(services.Now).Day || IsDone(services.Tables, account)
            ? 0
            : (int)services.LeftOfDay.TotalSeconds;

    /// <summary>The player has won a battle.</summary>
    public static void Win(Services services, Account account)
    {
        if (!IsDone(services.Tables, account) && Left(services, account) == 0)
        {
            var assets = account.Assets;
            assets.iTokenChestLevel = ++assets.iTokenChestCount / Math.Max(Cells.Int(services.Tables.Global(enGlobal.KEY_PASSREWARD_VICTORYSESSION)), 1);
        }
    }

    /// <summary>How far the player is. Clients hear it after each change, and can't ask.</summary>
    public static SCMessage Notice(Services services, Account account) => new()
    {
        iCmd = GAMECMD.CMD_QUERY_TOKENCHEST,
        scQueryTokenchest = new()
        {
            bTokenChestEnable = account.Assets.bTokenChestEnable,
            iTokenChestLevel = account.Assets.iTokenChestLevel,
            iTokenChestLeftTime = Left(services, account),
            iTokenChestCount = account.Assets.iTokenChestCount,
        },
    };

    /// <summary>The season is over: the track begins anew, and the token ends with it.</summary>
    /// <returns>What the player had reached and not taken.</returns>
    public static List<Award> Close(GameTables tables, Account account)
    {
        var assets = account.Assets;
        var left = new List<Award>();
        foreach (var row in Levels(tables).Where(row => row.mMaxProgress <= assets.iTokenChestLevel))
        {
            left.AddRange(account.Achievements.Contains(row.mAchievementID) ? [] : Cells.Awards(row.mReward));
            left.AddRange(!assets.bTokenChestEnable || account.TokenRewards.Contains(row.mAchievementID) ? [] : Cells.Awards(row.mTokenReward));
        }

        account.Achievements.RemoveAll(id => tables.Find<Rows.AchievementItem>(id)?.mAchievementKind == (int)Kind);
        account.TokenRewards.Clear();
        (assets.iTokenChestCount, assets.iTokenChestLevel, assets.bTokenChestEnable) = (0, 0, false);
        assets.szShopedItemList.RemoveAll(item => item.iProductID == KnownNumbers.SeasonToken);
        return [.. Goods.Unpack(tables, left)];
    }

    private static bool IsDone(GameTables tables, Account account) => account.Assets.iTokenChestLevel >= Last(tables);

    private static int Last(GameTables tables) => Levels(tables).Select(row => row.mMaxProgress).DefaultIfEmpty().Max();

    private static IEnumerable<Rows.AchievementItem> Levels(GameTables tables) =>
        tables.Rows<Rows.AchievementItem>().Values.Where(row => row.mAchievementKind == (int)Kind);
}

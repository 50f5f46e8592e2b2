using Pimm.Shared.Protocol;
using ProtoBuf;

namespace Pimm.LocalServer;

/// <summary>An expedition that has set out, and until the next day one of this day whose finds were taken.</summary>
[ProtoContract]
internal sealed class Expedition
{
    /// <summary>Kinds of expeditions: for players with a season token, and for diamonds.</summary>
    private const int ForToken = 1006, ForDiamonds = 1007;

    private const enAchievementItemType Kind = enAchievementItemType.enAchievementItemType_Conquer;

    /// <summary>A row of the table Achievement.</summary>
    [ProtoMember(1)] public int Id { get; set; }

    /// <summary>Seconds since 1970.</summary>
    [ProtoMember(2), Past] public int Begin { get; set; }

    [ProtoMember(3)] public List<int> Heroes { get; } = [];

    [ProtoMember(4)] public bool IsTaken { get; set; }

    /// <summary>All of them, also those that were taken: how much strength each asks for depends on its place in the list.</summary>
    public static IEnumerable<AchievementItem> All(Services services, Account account)
    {
        return services.Tables.Rows<Rows.AchievementItem>().Values.Where(IsOne).Select(row =>
        {
            var found = account.Expeditions.Find(expedition => expedition.Id == row.mAchievementID);
            var entry = new AchievementItem
            {
                iAchievementID = row.mAchievementID,
                iAchievementItemType = Kind,
                iAchievementType = row.mAchievementType,
                iMaxProgress = row.mMaxProgress,
                iCurProgress = found == null ? 0 : row.mMaxProgress - services.Left(found.Begin, row.mMaxProgress),
                strReward = row.mReward,
                bNoActive = found == null,
                bGetReward = found is { IsTaken: true },
            };
            entry.lstTankUUID.AddRange(found?.Heroes ?? []);
            return entry;
        });
    }

    public static bool IsAnyBack(Services services, Account account)
    {
        return All(services, account).Any(entry => entry is { bNoActive: false, bGetReward: false } && entry.iCurProgress >= entry.iMaxProgress);
    }

    /// <summary>Sends five heroes of five kinds who are strong enough and aren't away. Says why it doesn't; 0 when it does.</summary>
    public static ErrorCode Start(Services services, Holding holding, int id, IReadOnlyCollection<int> team)
    {
        return services.Tables.Find<Rows.AchievementItem>(id)?.mAchievementType switch
        {
            // It has set out with its payment, and clients ask for it when they hear of that.
            ForDiamonds => holding.Account.Expeditions.Exists(paid => paid.Id == id && !paid.IsTaken && paid.Heroes.SequenceEqual(team))
                ? 0
                : ErrorCode.en_ErrorCode_SYSERROR,
            ForToken when !holding.Assets.bTokenChestEnable => ErrorCode.en_ErrorCode_TokenMissing,
            _ => SetOut(services, holding, id, team),
        };
    }

    /// <summary>Payment and start are one, so that a lost line or the end of a program can't come between them.</summary>
    public static ErrorCode Pay(Services services, Holding holding, int id, IReadOnlyCollection<int> team)
    {
        var island = holding.Island.Stored;
        var isPaid = island.ExpeditionPaid;
        island.ExpeditionPaid = false;
        if (services.Tables.Find<Rows.AchievementItem>(id)?.mAchievementType != ForDiamonds
            || Cells.Awards(services.Tables.Global(enGlobal.KEY_EXPEDTTION_GIFT113)) is not { Count: > 0 } price)
        {
            return ErrorCode.en_ErrorCode_SYSERROR;
        }

        return isPaid || holding.Take(price) ? SetOut(services, holding, id, team) : ErrorCode.en_ErrorCode_NoEngoughDiamond;
    }

    /// <summary>Takes what an expedition has found.</summary>
    public static bool Take(Services services, Holding holding, int id)
    {
        if (services.Tables.Find<Rows.AchievementItem>(id) is not { } row
            || holding.Account.Expeditions.Find(expedition => expedition.Id == id) is not { IsTaken: false } back
            || services.Left(back.Begin, row.mMaxProgress) > 0)
        {
            return false;
        }

        back.IsTaken = true;
        if (services.IsNewDaySince(back.Begin))
        {
            // It was that of another day, and can set out again on this one.
            holding.Account.Expeditions.Remove(back);
        }

        holding.Give(Cells.Ints(row.mReward)
            .Select(services.Tables.Find<Rows.ShopItem>).OfType<Rows.ShopItem>()
            .SelectMany(goods => Goods.Of(services.Tables, goods, 1)));
        return true;
    }

    /// <summary>Those that were taken can set out again, and ask for as much as the player's level says now.</summary>
    public static void BeginDay(Account account)
    {
        account.Expeditions.RemoveAll(expedition => expedition.IsTaken);
        account.LevelOfDay = account.Segment.iPlayerLevel;
    }

    public static bool IsOne(Rows.AchievementItem row) => row.mAchievementKind == (int)Kind;

    private static ErrorCode SetOut(Services services, Holding holding, int id, IReadOnlyCollection<int> team)
    {
        var account = holding.Account;
        if (services.Tables.Find<Rows.AchievementItem>(id) is not { } row || !IsOne(row) || account.Expeditions.Exists(expedition => expedition.Id == id))
        {
            return ErrorCode.en_ErrorCode_SYSERROR;
        }

        if (team.Any(hero => holding.Hero(hero) is not { bisLock: false }))
        {
            return ErrorCode.en_ErrorCode_HeroMissing;
        }

        if (All(services, account).Any(entry => entry.iCurProgress < entry.iMaxProgress && entry.lstTankUUID.Intersect(team).Any()))
        {
            return ErrorCode.en_ErrorCode_HeroIsAway;
        }

        var kinds = team.Select(EntryId.Id).Distinct().Count();
        var worth = team.Sum(hero => FightValue.Of(services.Tables, account.Assets, EntryId.Place(hero)));
        if (ExpeditionRules.RefusalFor(kinds == team.Count ? kinds : 0, worth, NeedOf(services, account, id)) is not 0 and var refusal)
        {
            return refusal;
        }

        var started = new Expedition { Id = id, Begin = services.Now };
        started.Heroes.AddRange(team);
        account.Expeditions.Add(started);
        Deeds.Count(account, DayTaskType.en_DayTaskType_Play_Comquer);
        return 0;
    }

    /// <summary>
    /// Players see the same numbers all day, from their first look on. That can't have been at a lower level than they began the day
    /// with, nor at one that asks for nothing.
    /// </summary>
    private static int NeedOf(Services services, Account account, int id)
    {
        var level = Math.Min(account.Segment.iPlayerLevel, Math.Max(account.LevelOfDay, ExpeditionRules.FirstLevel));
        var place = services.Tables.Rows<Rows.AchievementItem>().Values.Count(row => IsOne(row) && row.mAchievementID > id);
        return ExpeditionRules.Need(ExpeditionRules.Needs(services.Tables, level), place);
    }
}

using Pimm.Shared.Protocol;
using ProtoBuf;

namespace Pimm.LocalServer;

/// <summary>An expedition that has set out, and until the next day one whose finds were taken.</summary>
[ProtoContract]
internal sealed class Expedition
{
    /// <summary>How many heroes it takes.</summary>
    private const int Team = 5;

    /// <summary>Kinds of expeditions: for players with a season token, and for diamonds.</summary>
    private const int ForToken = 1006, ForDiamonds = 1007;

    private const enAchievementItemType Kind = enAchievementItemType.enAchievementItemType_Conquer;

    /// <summary>A row of the table Achievement.</summary>
    [ProtoMember(1)] public int Id { get; set; }

    /// <summary>Seconds since 1970.</summary>
    [ProtoMember(2)] public int Begin { get; set; }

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

    /// <summary>Sends five heroes of five kinds who aren't away.</summary>
    public static bool Start(Services services, Holding holding, int id, IReadOnlyCollection<int> team)
    {
        return services.Tables.Find<Rows.AchievementItem>(id)?.mAchievementType switch
        {
            // It has set out with its payment, and clients ask for it when they hear of that.
            ForDiamonds => holding.Account.Expeditions.Exists(paid => paid.Id == id && !paid.IsTaken && paid.Heroes.SequenceEqual(team)),
            ForToken when !holding.Assets.bTokenChestEnable => false,
            _ => SetOut(services, holding, id, team),
        };
    }

    /// <summary>Payment and start are one, so that a lost line or the end of a program can't come between them.</summary>
    public static bool Pay(Services services, Holding holding, int id, IReadOnlyCollection<int> team)
    {
        var island = holding.Island.Stored;
        var isPaid = island.ExpeditionPaid;
        island.ExpeditionPaid = false;
        return services.Tables.Find<Rows.AchievementItem>(id)?.mAchievementType == ForDiamonds
            && Cells.Awards(services.Tables.Global(enGlobal.KEY_EXPEDTTION_GIFT113)) is { Count: > 0 } price
            && (isPaid || holding.Take(price))
            && SetOut(services, holding, id, team);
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
        holding.Give(Cells.Ints(row.mReward)
            .Select(services.Tables.Find<Rows.ShopItem>).OfType<Rows.ShopItem>()
            .SelectMany(goods => Goods.Of(services.Tables, goods, 1)));
        return true;
    }

    /// <summary>Those that were taken can set out again.</summary>
    public static void BeginDay(Account account) => account.Expeditions.RemoveAll(expedition => expedition.IsTaken);

    public static bool IsOne(Rows.AchievementItem row) => row.mAchievementKind == (int)Kind;

    private static bool SetOut(Services services, Holding holding, int id, IReadOnlyCollection<int> team)
    {
        var account = holding.Account;
        if (services.Tables.Find<Rows.AchievementItem>(id) is not { } row || !IsOne(row) || account.Expeditions.Exists(expedition => expedition.Id == id))
        {
            return false;
        }

        var away = All(services, account).Where(entry => entry.iCurProgress < entry.iMaxProgress).SelectMany(entry => entry.lstTankUUID);
        var kinds = team.Where(hero => holding.Hero(hero) is { bisLock: false }).Select(EntryId.Id).Distinct();
        if (team.Count != Team || kinds.Count() != Team || team.Intersect(away).Any())
        {
            return false;
        }

        var started = new Expedition { Id = id, Begin = services.Now };
        started.Heroes.AddRange(team);
        account.Expeditions.Add(started);
        Deeds.Count(account, DayTaskType.en_DayTaskType_Play_Comquer);
        return true;
    }
}

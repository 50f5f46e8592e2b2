using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>
/// New players tell by whose code they came. Whoever invited them is rewarded when they reach certain levels: little at first, or new
/// accounts would be a mint.
/// </summary>
internal sealed class Invitations(Services services)
{
    private const enAchievementItemType Friends = enAchievementItemType.enAchievementItemType_Invitation;

    private const int MostFriends = 50;

    /// <summary>
    /// How fast a list of friends grows, as each one who comes is worth some gold. Whoever comes in vain gets in as soon as he has reached
    /// something (<see cref="Rise"/>).
    /// </summary>
    private readonly Pace _coming = new(services.Time, 5, TimeSpan.FromDays(1) / 5);

    /// <summary>What a friend has to reach, by the series of the reward.</summary>
    private static readonly Dictionary<ArchiveType, int> Levels = new()
    {
        [ArchiveType.en_ArchiveType_InvitedPlayerReach1levels] = 1,
        [ArchiveType.en_ArchiveType_InvitedPlayerReach10levels] = 10,
        [ArchiveType.en_ArchiveType_InvitedPlayerReach40levels] = 40,
        [ArchiveType.en_ArchiveType_InvitedPlayerReach80levels] = 80,
    };

    /// <summary>What the invited player gets, in the table Global.</summary>
    private const int GiftForComing = 410;

    [Answers(GAMECMD.CMD_SAVE_INVITATIONCODE)]
    public SCMessage? Enter(Connection connection, CSMessage request)
    {
        var own = services.AccountOf(connection);
        var host = services.FindTyped(request.csSaveInvitationCode?.strCode ?? "");
        var refusal = own.Segment.lstInvitationListOwner.Count > 0 || own.Segment.iPlayerLevel >= KnownNumbers.LevelOfTheKnown
                ? ErrorCode.en_ErrorCode_DuplicateInvitationCode
            : host?.Profile is null || own.Profile is null || host.Id == own.Id || services.Neighbours.NumberOf(host.Id) > 0
                ? ErrorCode.en_ErrorCode_IncorrectInvitationCode
            : 0;
        if (refusal != 0)
        {
            connection.Refuse(refusal);
            return new() { scInvitationCode = new() { iResult = (int)refusal } };
        }

        var gifts = Cells.Awards(services.Tables.Find<Rows.GlobalItem>(GiftForComing)?.mValue1 ?? "");
        services.Accounts.Try(own.Id, holding =>
        {
            holding.Account.Segment.lstInvitationListOwner.Add(Describe(host!));
            holding.Give(gifts);
            return true;
        });
        services.Accounts.Change(host!.Id, account =>
        {
            if (account.Segment.lstInvitationList.Count < MostFriends && _coming.Take(account.Id))
            {
                account.Segment.lstInvitationList.Add(Describe(own));
            }
        });
        connection.Send(services.NewAssets(connection));
        var reply = new CMD_SAVE_INVITATIONCODE_SC();
        reply.szAwardList.AddRange(Goods.Show(gifts));
        return new() { scInvitationCode = reply };
    }

    /// <summary>Friends who have got far enough, without those for whom the reward was taken.</summary>
    public static IEnumerable<AchievementItem> All(Services services, Account account)
    {
        var levels = account.Segment.lstInvitationList.Select(friend => services.Accounts.Find(friend.strUUID)?.Segment.iPlayerLevel ?? 0).ToList();
        return services.Tables.Rows<Rows.AchievementItem>().Values.Where(row => row.mAchievementKind == (int)Friends).Select(row =>
        {
            var taken = account.FriendRewards.GetValueOrDefault(row.mAchievementID);
            return new AchievementItem
            {
                iAchievementID = row.mAchievementID,
                iAchievementItemType = Friends,
                iCurProgress = Math.Min(levels.Count(level => level >= Levels[(ArchiveType)row.mAchievementType]), KnownNumbers.PaidFriends) - taken,
                iMaxProgress = row.mMaxProgress,
                iGetRewardCount = taken,
                bGetReward = taken >= KnownNumbers.PaidFriends,
            };
        });
    }

    /// <summary>
    /// The player has risen. Whoever has invited him may have a list full of others who never got anywhere: then he takes the place of the
    /// lowest, as soon as he has reached what brings something.
    /// </summary>
    public static void Rise(Services services, Account friend)
    {
        var reached = Levels.Values.Where(level => level > 1 && level <= friend.Segment.iPlayerLevel).DefaultIfEmpty().Max();
        foreach (var host in friend.Segment.lstInvitationListOwner.Select(owner => services.Accounts.Find(owner.strUUID)).OfType<Account>())
        {
            var known = host.Segment.lstInvitationList;
            if (reached == 0 || known.Exists(other => other.strUUID == friend.Id))
            {
                continue;
            }

            var (place, lowest) = known.Select((other, place) => (place, Level: services.Accounts.Find(other.strUUID)?.Segment.iPlayerLevel ?? 0))
                .DefaultIfEmpty().MinBy(other => other.Level);
            if (known.Count < MostFriends || lowest < reached)
            {
                services.Accounts.Change(host.Id, account =>
                {
                    var list = account.Segment.lstInvitationList;
                    if (list.Count >= MostFriends)
                    {
                        list.RemoveAt(place);
                    }

                    list.Add(Describe(friend));
                });
            }
        }
    }

    public static bool IsReady(AchievementItem reward) => reward.iCurProgress >= reward.iMaxProgress && !reward.bGetReward;

    public static bool Take(Services services, Holding holding, int id)
    {
        if (All(services, holding.Account).FirstOrDefault(reward => reward.iAchievementID == id) is not { } found || !IsReady(found))
        {
            return false;
        }

        holding.Account.FriendRewards[id] = found.iGetRewardCount + 1;
        holding.Give(Cells.Awards(services.Tables.Find<Rows.AchievementItem>(id)!.mReward));
        return true;
    }

    private static InvitationInfo Describe(Account account) =>
        new() { strUUID = account.Id, strNickName = account.Name, iHead = account.Head };
}

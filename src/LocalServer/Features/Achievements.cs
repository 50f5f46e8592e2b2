using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>Rewards for what players have achieved. So far these are the collections of heroes.</summary>
internal sealed class Achievements(Services services)
{
    private const enAchievementItemType Collections = enAchievementItemType.enAchievementItemType_BuildingRoad;

    [Answers(GAMECMD.CMD_PLAYERINFO_ACHIEVEMENT)]
    public SCMessage? Query(Connection connection, CSMessage request)
    {
        var kind = request.csPlayerInfoAchievement?.iAchievementItemType ?? 0;
        var reply = new CMD_PLAYERINFO_ACHIEVEMENT_SC { iAchievementItemType = kind };
        if (kind == Collections)
        {
            var account = services.AccountOf(connection);
            reply.szAchievementList.AddRange(CollectionRules.All(services.Tables).Select(collection => new AchievementItem
            {
                iAchievementID = collection.Reward.mAchievementID,
                iAchievementItemType = Collections,
                iCurProgress = collection.Heroes.Count(hero => Owns(account, hero)),
                iMaxProgress = collection.Heroes.Count(),
                bGetReward = account.Achievements.Contains(collection.Reward.mAchievementID),
            }));
        }
        return new() { scPlayerInfoAchievement = reply };
    }

    [Answers(GAMECMD.CMD_PLAYERINFO_ACHIEVEMENT_RECEIVE)]
    public SCMessage? Take(Connection connection, CSMessage request)
    {
        var id = request.csPlayerInfoAchievementReceive?.iAchievementID ?? 0;
        var reply = new CMD_PLAYERINFO_ACHIEVEMENT_RECEIVE_SC { iResult = 1, iAchievementID = id };
        if (CollectionRules.All(services.Tables).FirstOrDefault(collection => collection.Reward.mAchievementID == id) is { } found
            && services.Accounts.Try(connection.AccountId, holding =>
            {
                if (!IsReady(holding.Account, found))
                {
                    return false;
                }
                holding.Account.Achievements.Add(id);
                holding.Give(Cells.Awards(found.Reward.mReward));
                return true;
            }))
        {
            reply.iResult = 0;
            connection.Send(services.NewAssets(connection));
        }
        return new() { scPlayerInfoAchievementReceive = reply };
    }

    [Answers(GAMECMD.CMD_PLAYERINFO_ACHIEVEMENT_RED)]
    public SCMessage? QueryRedDot(Connection connection, CSMessage request)
    {
        var kind = request.csPlayerInfoAchievementRed?.iAchievementItemType ?? 0;
        var account = services.AccountOf(connection);
        return new()
        {
            scPlayerInfoAchievementRed = new()
            {
                iAchievementItemType = kind,
                bIsRed = kind == Collections && CollectionRules.All(services.Tables).Any(collection => IsReady(account, collection)),
            },
        };
    }

    private static bool IsReady(Account account, HeroCollection collection)
    {
        return !account.Achievements.Contains(collection.Reward.mAchievementID) && collection.Heroes.All(hero => Owns(account, hero));
    }

    private static bool Owns(Account account, int hero)
    {
        return account.Assets.szTankList.Exists(owned => owned.iTankID == hero && !owned.bisLock);
    }
}

using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>Rewards for what players have achieved: goals, levels, collections of heroes, and expeditions.</summary>
internal sealed class Achievements(Services services)
{
    private const enAchievementItemType Collections = enAchievementItemType.enAchievementItemType_BuildingRoad;
    private const enAchievementItemType Expeditions = enAchievementItemType.enAchievementItemType_Conquer;
    private const enAchievementItemType Friends = enAchievementItemType.enAchievementItemType_Invitation;

    /// <summary>Also shows what others have achieved.</summary>
    [Answers(GAMECMD.CMD_PLAYERINFO_ACHIEVEMENT)]
    public SCMessage? Query(Connection connection, CSMessage request)
    {
        var asked = request.csPlayerInfoAchievement ?? new();
        var kind = asked.iAchievementItemType;
        var account = services.Find(asked.strPlayerUUID) ?? services.AccountOf(connection);
        var reply = new CMD_PLAYERINFO_ACHIEVEMENT_SC { iAchievementItemType = kind, strPlayerUUID = account.Id };
        reply.szAchievementList.AddRange(kind switch
        {
            Expeditions => Expedition.All(services, account),
            Friends => Invitations.All(services, account),
            Collections => CollectionRules.All(services.Tables).Select(collection => new AchievementItem
            {
                iAchievementID = collection.Reward.mAchievementID,
                iAchievementItemType = Collections,
                iCurProgress = collection.Heroes.Count(hero => Owns(account, hero)),
                iMaxProgress = collection.Heroes.Count(),
                bGetReward = account.Achievements.Contains(collection.Reward.mAchievementID),
            }),
            _ => Feats.All(services.HoldingOf(account), services.Tables, kind),
        });
        return new() { scPlayerInfoAchievement = reply };
    }

    [Answers(GAMECMD.CMD_PLAYERINFO_ACHIEVEMENT_RECEIVE)]
    public SCMessage? Take(Connection connection, CSMessage request)
    {
        var asked = request.csPlayerInfoAchievementReceive ?? new();
        var reply = new CMD_PLAYERINFO_ACHIEVEMENT_RECEIVE_SC { iResult = 1, iAchievementID = asked.iAchievementID, bTokenChest = asked.bTokenChest };
        var kind = (enAchievementItemType?)services.Tables.Find<Rows.AchievementItem>(asked.iAchievementID)?.mAchievementKind;
        if (services.Accounts.Try(connection.AccountId, holding => kind switch
        {
            null => false,
            Expeditions => Expedition.Take(services, holding, asked.iAchievementID),
            Friends => Invitations.Take(services, holding, asked.iAchievementID),
            Collections => Take(holding, CollectionRules.All(services.Tables).FirstOrDefault(one => one.Reward.mAchievementID == asked.iAchievementID)),
            _ => Feats.Take(holding, services.Tables, asked.iAchievementID, asked.bTokenChest),
        }))
        {
            reply.iResult = 0;
            reply.iGetRewardCount = services.AccountOf(connection).FriendRewards.GetValueOrDefault(asked.iAchievementID);
            if (kind != Expeditions)
            {
                // Finds of an expedition are for the island, where the client puts them.
                connection.Send(services.NewAssets(connection));
            }
        }

        return new() { scPlayerInfoAchievementReceive = reply };
    }

    /// <summary>The player is in the hall. Days are counted as they begin, so there is nothing to note, and no answer to it.</summary>
    [Answers(GAMECMD.CMD_PLAYERINFO_ACHIVEMENT_LOGIN)]
    public SCMessage? HearOfLogin(Connection connection, CSMessage request) => null;

    /// <summary>Heroes set out on an expedition.</summary>
    [Answers(GAMECMD.CMD_ACTIVE_ARCHIVE)]
    public SCMessage? SetOut(Connection connection, CSMessage request)
    {
        var asked = request.csActiveArchive ?? new();
        var reply = new CMD_ACTIVE_ARCHIVE_SC { iResult = 1, iArchiveID = asked.iArchiveID, iArchiveType = asked.iArchiveType };
        if (asked.iArchiveType == (int)Expeditions && services.Accounts.Try(
            connection.AccountId,
            holding => (reply.iResult = (int)Expedition.Start(services, holding, asked.iArchiveID, asked.lstTankUUID)) == 0))
        {
            reply.szAchievementList.AddRange(Expedition.All(services, services.AccountOf(connection)));
        }

        return new() { scActiveArchive = reply };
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
                bIsRed = kind switch
                {
                    Collections => CollectionRules.All(services.Tables).Any(collection => IsReady(account, collection)),
                    Expeditions => Expedition.IsAnyBack(services, account),
                    Friends => Invitations.All(services, account).Any(Invitations.IsReady),
                    _ => Feats.IsAnyReady(services.HoldingOf(account), services.Tables, kind),
                },
            },
        };
    }

    /// <summary>Gives what waits for whole collections, and names it. Whoever gives heroes up keeps what they have earned.</summary>
    internal static List<Award> TakeCollections(Holding holding, GameTables tables)
    {
        return [.. CollectionRules.All(tables).Where(collection => Take(holding, collection))
            .SelectMany(collection => Cells.Awards(collection.Reward.mReward))];
    }

    private static bool Take(Holding holding, HeroCollection? collection)
    {
        if (collection == null || !IsReady(holding.Account, collection))
        {
            return false;
        }

        holding.Account.Achievements.Add(collection.Reward.mAchievementID);
        holding.Give(Cells.Awards(collection.Reward.mReward));
        return true;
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

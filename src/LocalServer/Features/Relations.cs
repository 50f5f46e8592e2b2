using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>Whom players follow, who follows them, and whom they have met in the arena.</summary>
internal sealed class Relations(Services services)
{
    private const int OfPage = 100;

    /// <summary>The client fills its tabs in this order.</summary>
    private static readonly RelationType[] Shown = [RelationType.en_RelationType_Follow, RelationType.en_RelationType_Follower, RelationType.en_RelationType_Rival];

    [Answers(GAMECMD.CMD_QUERY_FOLLOW)]
    public SCMessage? List(Connection connection, CSMessage request)
    {
        var asked = request.csQueryFollow ?? new();
        var all = Shown.ToDictionary(type => type, type => Find(connection.AccountId, type));
        var found = all.GetValueOrDefault(asked.iType) ?? [];
        var pages = Math.Max((found.Count + OfPage - 1) / OfPage, 1);
        var page = Math.Clamp(asked.iPage, 0, pages - 1);
        Remember(connection, asked.iType);
        var reply = new CMD_QUERY_FOLLOW_SC { iType = asked.iType, iCurBeginPage = page, iTotalPage = pages };
        reply.szNavList.AddRange(Shown.Select(type => new NavUnit { iType = type, iNum = all[type].Count }));
        reply.szList.AddRange(found.Skip(page * OfPage).Take(OfPage).Select(services.Find).OfType<Account>().Select(Describe));
        return new() { scFollowInfo = reply };
    }

    /// <summary>Whether there is somebody new in the lists. To the one of those whom the player follows only he adds anybody.</summary>
    [Answers(GAMECMD.CMD_RED_NOTICE)]
    public SCMessage? QueryDots(Connection connection, CSMessage request)
    {
        var account = services.AccountOf(connection);
        return new() { scRedNotice = new() { bNoticeFollower = HasNews(RelationType.en_RelationType_Follower), bNoticeRival = HasNews(RelationType.en_RelationType_Rival) } };

        bool HasNews(RelationType type) => ComersTo(account.Id, type).Except(SeenBy(account, type)).Any();
    }

    [Answers(GAMECMD.CMD_FOLLOW)]
    public SCMessage? Follow(Connection connection, CSMessage request)
    {
        var asked = request.csFollow ?? new();
        var (own, other) = (connection.AccountId, asked.strUUID);
        if (!asked.bIsFollow)
        {
            services.Follows.Remove(own, other);
        }
        else if (!services.Follows.Has(own, other))
        {
            var refusal = other == own || services.Find(other)?.Profile is null ? ErrorCode.en_ErrorCode_FollowError
                : services.Follows.FollowedBy(own).Count >= Follows.Most ? ErrorCode.en_ErrorCode_FollowCountLimit
                : 0;
            if (refusal != 0)
            {
                connection.Refuse(refusal);
                return new() { scFollowRes = new() { iResult = (int)refusal } };
            }
            services.Follows.Add(own, other);
            Tell(other, services.AccountOf(connection));
        }
        return new() { scFollowRes = new() };
    }

    /// <summary>The player has seen the list.</summary>
    private void Remember(Connection connection, RelationType type)
    {
        var people = ComersTo(connection.AccountId, type).ToList();
        if (!people.SequenceEqual(SeenBy(services.AccountOf(connection), type)))
        {
            services.Accounts.Change(connection.AccountId, account =>
            {
                SeenBy(account, type).Clear();
                SeenBy(account, type).AddRange(people);
            });
        }
    }

    /// <summary>Who has come into a list without the player's doing.</summary>
    private IEnumerable<int> ComersTo(string player, RelationType type) => type switch
    {
        RelationType.en_RelationType_Follower => services.Follows.FollowersOf(player).Select(services.Follows.NumberOf),
        RelationType.en_RelationType_Rival => services.Follows.AttackersOf(player).Select(services.Follows.NumberOf),
        _ => [],
    };

    private static List<int> SeenBy(Account account, RelationType type) => type switch
    {
        RelationType.en_RelationType_Follower => account.SeenFollowers,
        RelationType.en_RelationType_Rival => account.SeenRivals,
        _ => [],
    };

    private void Tell(string player, Account fan) => services.Players.Find(player)?.Send(new()
    {
        iCmd = GAMECMD.CMD_SYSTEMMESSAGE_NOTICE,
        scSystemMessage = new()
        {
            SystemMessageType = SystemMessageType.en_SystemMessageType_Fans,
            strUserUUID = fan.Id,
            strUserName = fan.Profile?.strName ?? "",
        },
    });

    private List<string> Find(string player, RelationType type) => type switch
    {
        RelationType.en_RelationType_Follow => services.Follows.FollowedBy(player),
        RelationType.en_RelationType_Follower => services.Follows.FollowersOf(player),
        // Some of the first opponents were nobody.
        _ => [.. services.Follows.MetBy(player).Where(other => services.Find(other) is not null)],
    };

    private RelationUnit Describe(Account account) => new()
    {
        strUUID = account.Id,
        strName = account.Profile?.strName ?? "",
        iHeadId = account.Profile?.iHeadId ?? 0,
        iSex = (enSex)(account.Profile?.iSex ?? 0),
        iState = (int)(services.Players.IsOnline(account.Id) ? ActorState.enActorState_ONLINE : ActorState.enActorState_OUTLINE),
        accountSegmentInfo = ShownOf(account),
    };

    /// <summary>What lists tell others of a player's progress.</summary>
    internal static AccountSegment ShownOf(Account account) => new()
    {
        iSegment = account.Segment.iSegment,
        iTeamSegment = account.Segment.iTeamSegment,
        iStar = account.Segment.iStar,
        iCup = account.Segment.iCup,
        iPlayerLevel = account.Segment.iPlayerLevel,
        iValiantPoint = account.Segment.iValiantPoint,
    };
}

using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>Whom players follow, who follows them, and whom they have met in the arena.</summary>
internal sealed class Relations(Services services)
{
    private const int OfPage = 100;

    /// <summary>The client fills its tabs in this order.</summary>
    private static readonly RelationType[] Shown =
        [RelationType.en_RelationType_Follow, RelationType.en_RelationType_Follower, RelationType.en_RelationType_Rival];

    /// <summary>Who has told whom today that he follows him.</summary>
    private readonly HashSet<(string Fan, string Player)> _told = [];

    private DateTime _day;

    [Answers(GAMECMD.CMD_QUERY_FOLLOW)]
    public SCMessage? List(Connection connection, CSMessage request)
    {
        var asked = request.csQueryFollow ?? new();
        var player = connection.AccountId;
        var counts = Shown.ToDictionary(type => type, type =>
            type == RelationType.en_RelationType_Follower ? services.Follows.CountShownFollowersOf(player) : Find(player, type).Count);
        var pages = Math.Max((counts.GetValueOrDefault(asked.iType) + OfPage - 1) / OfPage, 1);
        var page = Math.Clamp(asked.iPage, 0, pages - 1);
        var found = !counts.ContainsKey(asked.iType) ? []
            : asked.iType == RelationType.en_RelationType_Follower ? services.Follows.FollowersOf(player, page * OfPage, OfPage)
            : Find(player, asked.iType).Skip(page * OfPage).Take(OfPage);
        Remember(connection, asked.iType);
        var reply = new CMD_QUERY_FOLLOW_SC { iType = asked.iType, iCurBeginPage = page, iTotalPage = pages };
        reply.szNavList.AddRange(Shown.Select(type => new NavUnit { iType = type, iNum = counts[type] }));
        reply.szList.AddRange(found.Select(services.Find).OfType<Account>().Select(other => Describe(player, other)));
        return new() { scFollowInfo = reply };
    }

    /// <summary>Whether there is somebody new in the lists. To the one of those whom the player follows only he adds anybody.</summary>
    [Answers(GAMECMD.CMD_RED_NOTICE)]
    public SCMessage? QueryDots(Connection connection, CSMessage request)
    {
        var account = services.AccountOf(connection);
        return new()
        {
            scRedNotice = new()
            {
                bNoticeFollower = services.Follows.HasNewFollower(account.Id, account.SeenFollowers),
                bNoticeRival = Attackers(account.Id).Except(account.SeenRivals).Any(),
            },
        };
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

        if (asked is { bIsFollow: true, strCode.Length: > 0 } && services.FindByCode(asked.strCode)?.Id == other && !services.Neighbours.Has(other)
            && !services.Follows.Has(other, own) && services.Follows.FollowedBy(other).Count < Follows.Most / 2)
        {
            // He has given out his code. Half of the list is his own: whoever knows the code may have a hundred accounts.
            services.Follows.Add(other, own);
        }

        return new() { scFollowRes = new() };
    }

    /// <summary>Whom a player liked best in the battle that he has just seen.</summary>
    [Answers(GAMECMD.CMD_GAME_FINISH_VOTE)]
    public SCMessage? Vote(Connection connection, CSMessage request)
    {
        if (!services.Votes.Cast(connection.AccountId, request.csGameFinishVote?.strUUID ?? ""))
        {
            connection.Refuse(ErrorCode.en_ErrorCode_SYSERROR);
        }

        return null;
    }

    /// <summary>The player has seen the list.</summary>
    private void Remember(Connection connection, RelationType type)
    {
        var account = services.AccountOf(connection);
        if (type == RelationType.en_RelationType_Follower && services.Follows.HasNewFollower(account.Id, account.SeenFollowers))
        {
            services.Accounts.Change(account.Id, changed => changed.SeenFollowers = services.Now);
        }

        if (type == RelationType.en_RelationType_Rival && Attackers(account.Id).ToList() is var attackers && !attackers.SequenceEqual(account.SeenRivals))
        {
            services.Accounts.Change(account.Id, changed =>
            {
                changed.SeenRivals.Clear();
                changed.SeenRivals.AddRange(attackers);
            });
        }
    }

    /// <summary>Who has come to fight the player or has written to him, and whom he has met in rooms.</summary>
    private IEnumerable<int> Attackers(string player) => services.Follows.AttackersOf(player).Concat(services.Follows.WritersTo(player))
        .Concat(services.Accounts.Find(player)?.Companions ?? []).Distinct().Select(services.Follows.NumberOf);

    /// <summary>A player hears of each new follower once a day, however often that one leaves and comes back.</summary>
    private void Tell(string player, Account fan)
    {
        if (_day != services.DayOf(services.Now))
        {
            _day = services.DayOf(services.Now);
            _told.Clear();
        }

        if (services.Players.Find(player) is { } connection && _told.Add((fan.Id, player)))
        {
            connection.Send(new()
            {
                iCmd = GAMECMD.CMD_SYSTEMMESSAGE_NOTICE,
                scSystemMessage = new()
                {
                    SystemMessageType = SystemMessageType.en_SystemMessageType_Fans,
                    strUserUUID = fan.Id,
                    strUserName = fan.Name,
                },
            });
        }
    }

    private List<string> Find(string player, RelationType type) => type switch
    {
        RelationType.en_RelationType_Follow => services.Follows.FollowedBy(player),
        // Some of the first opponents were nobody.
        _ => [.. services.Follows.MetBy(player).Where(other => services.Find(other) is not null)],
    };

    /// <summary>Of a battle hears only who may watch it.</summary>
    private RelationUnit Describe(string player, Account account) => new()
    {
        strUUID = account.Id,
        strName = account.Name,
        iHeadId = account.Head,
        iSex = account.Sex,
        iState = (int)(services.Hosts.CanWatch(player, account.Id) ? ActorState.enActorState_INGAME
            : services.Players.IsOnline(account.Id) ? ActorState.enActorState_ONLINE
            : ActorState.enActorState_OUTLINE),
        accountSegmentInfo = ShownOf(account),
    };

    /// <summary>What lists tell others of a player's progress.</summary>
    internal static AccountSegment ShownOf(Account account) => new()
    {
        iSegment = account.Segment.iSegment,
        iTeamSegment = account.Segment.iTeamSegment,
        iTeamStar = account.Segment.iTeamStar,
        iStar = account.Segment.iStar,
        iCup = account.Segment.iCup,
        iPlayerLevel = account.Segment.iPlayerLevel,
        iValiantPoint = account.Segment.iValiantPoint,
    };
}

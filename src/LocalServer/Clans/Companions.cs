namespace Pimm.LocalServer;

/// <summary>What the neighbours in a player's clan do for him while he plays: they give, invite and answer.</summary>
internal sealed class Companions(Services services)
{
    /// <summary>When gifts come, in seconds after midnight. On the day that somebody joins, it is from then on.</summary>
    private static readonly int[] GiftTimes = [60, 3600, 3 * 3600];

    private const int Week = 7 * 24 * 3600;

    /// <summary>Looks after a player who is here, at most once a minute.</summary>
    public void LookAfter(Connection connection)
    {
        var minute = services.Now / 60;
        if (connection.LookedAfter == minute)
        {
            return;
        }

        connection.LookedAfter = minute;
        var player = connection.AccountId;
        // Whoever has been asked may have decided.
        services.AccountOf(connection).ClansAsked.ForEach(clan => services.Clans.Find(clan));
        services.Championships.Award(player);
        if (services.Clans.Of(player) is { } own)
        {
            BringActivity(own, player);
            Give(own, player);
            if (connection.IsListening)
            {
                Invite(own, connection);
            }
        }
    }

    /// <summary>Prizes put activity into the bag, where no boss can be woken with it.</summary>
    private void BringActivity(Clan clan, string player)
    {
        if (services.Accounts.Find(player)!.Assets.szItemList.Find(item => item.iItemID == KnownNumbers.ActivityItem) is { iCount: > 0 and var count }
            && services.Accounts.Try(player, holding => holding.Take(Holding.Item(KnownNumbers.ActivityItem, count))))
        {
            clan.Stored.iTeamActivity += count;
            services.Clans.Save(clan);
            services.Players.Find(player)?.Send(services.NewAssets(services.Players.Find(player)!));
        }
    }

    /// <summary>A player gets as much a day in whatever clans he is.</summary>
    private void Give(Clan clan, string player)
    {
        var had = services.Accounts.Find(player)!.NeighbourGifts;
        var midnight = services.Now - (int)services.Time.GetLocalNow().TimeOfDay.TotalSeconds;
        var begin = Math.Max(midnight, clan.Member(player)!.iJoinTeamTime);
        var givers = clan.Members.Select(member => member.strUUID).Where(id => services.Neighbours.NumberOf(id) > 0).ToList();
        if (had >= GiftTimes.Length || services.Now < begin + GiftTimes[had] || givers.Count == 0)
        {
            return;
        }

        var first = Fate.Choose(givers.Count, services.DayOf(services.Now).DayOfYear, clan.Members.Count);
        services.Accounts.Change(player, account =>
        {
            while (account.NeighbourGifts < GiftTimes.Length && services.Now >= begin + GiftTimes[account.NeighbourGifts])
            {
                var giver = services.Find(givers[(first + account.NeighbourGifts++) % givers.Count])!;
                Gifts.Receive(account, giver, services.Tables.Global(enGlobal.KEY_GUILDGIFT_ITEM));
            }
        });
    }

    /// <summary>Tells the player who has wanted him in a group while he was away. Once a week a neighbour who leads one wants that, too.</summary>
    private void Invite(Clan clan, Connection connection)
    {
        var member = clan.Member(connection.AccountId)!;
        if (member.strGroupUUID.Length > 0)
        {
            return;
        }

        var leaders = clan.Members.FindAll(other => other.bDirector && !clan.IsFullGroup(other.strGroupUUID));
        var leader = leaders.Find(other => other.strGroupUUID == member.strMissedGroup);
        if (leader is null && services.Now >= Math.Max(member.iInvitedTime + Week, member.iJoinTeamTime + GiftTimes[0]))
        {
            member.iInvitedTime = services.Now;
            leader = leaders.Find(other => services.Neighbours.NumberOf(other.strUUID) > 0);
        }

        if (leader is not null)
        {
            member.strMissedGroup = "";
            member.lstInvitation.Remove(leader.strGroupUUID);
            member.lstInvitation.Add(leader.strGroupUUID);
            services.Clans.Save(clan);
            connection.Send(services.Clans.Cards.Invitation(clan, leader));
        }
    }
}

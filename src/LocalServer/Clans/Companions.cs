using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>What the neighbours in a player's clan do for him while he plays: they give, invite and answer.</summary>
internal sealed class Companions(Services services)
{
    /// <summary>When gifts come, in seconds after midnight. On the day that somebody joins, it is from then on.</summary>
    private static readonly int[] Gifts = [60, 3600, 3 * 3600];

    private const int ActivityItem = 1502;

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
        if (services.Clans.Of(player) is { } own)
        {
            BringActivity(own, player);
            Give(own, player);
            Invite(own, player);
        }
    }

    /// <summary>Prizes put activity into the bag, where no boss can be woken with it.</summary>
    private void BringActivity(Clan clan, string player)
    {
        if (services.Accounts.Find(player)!.Assets.szItemList.Find(item => item.iItemID == ActivityItem) is { iCount: > 0 and var count }
            && services.Accounts.Try(player, holding => holding.Take(Holding.Item(ActivityItem, count))))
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
        if (had >= Gifts.Length || services.Now < begin + Gifts[had] || givers.Count == 0)
        {
            return;
        }
        var first = Fate.Choose(givers.Count, services.DayOf(services.Now).DayOfYear, clan.Members.Count);
        services.Accounts.Change(player, account =>
        {
            while (account.NeighbourGifts < Gifts.Length && services.Now >= begin + Gifts[account.NeighbourGifts])
            {
                var giver = services.Find(givers[(first + account.NeighbourGifts++) % givers.Count])!;
                LocalServer.Gifts.Receive(account, giver, services.Tables.Global(enGlobal.KEY_GUILDGIFT_ITEM));
            }
        });
    }

    /// <summary>A neighbour who leads a group wants to have the player in it, and asks once a day.</summary>
    private void Invite(Clan clan, string player)
    {
        var member = clan.Member(player)!;
        if (member.strGroupUUID.Length == 0 && !services.IsToday(member.iInvitedTime) && services.Now >= member.iJoinTeamTime + Gifts[0]
            && clan.Members.Find(other => other.bDirector && services.Neighbours.NumberOf(other.strUUID) > 0 && !clan.IsFullGroup(other.strGroupUUID)) is { } leader)
        {
            member.iInvitedTime = services.Now;
            member.lstInvitation.Add(leader.strGroupUUID);
            services.Clans.Save(clan);
            services.Players.Find(player)?.Send(services.Clans.Cards.Invitation(clan, leader));
        }
    }
}

using System.Globalization;
using Pimm.Shared.Protocol;
using Pimm.Shared.Rules;

namespace Pimm.LocalServer;

/// <summary>
/// Championships go on while the server runs. Groups of players never meet in one, or somebody with two accounts would win by
/// giving up. The place that is certain stands in the accounts, so whoever closes the game has it all the same.
/// </summary>
internal sealed class Championships(Services services)
{
    private const int InGroup = 3;

    private readonly List<Championship> _open = [];

    /// <summary>The one that there is.</summary>
    public Rows.ChampionshipItem? Row => services.Tables.Rows<Rows.ChampionshipItem>().Values.FirstOrDefault();

    public Championship? OfGroup(string group) => group.Length > 0 ? _open.Find(known => known.Group == group) : null;

    public Championship? Of(string player) => OfGroup(services.Clans.Of(player)?.Member(player)?.strGroupUUID ?? "");

    public int GroupsIn(Rows.ChampionshipItem row) => (services.Tables.Find<Rows.ChampionshipSizeItem>(row.mSizeID)?.mMaxPeople ?? 0) / InGroup;

    /// <summary>Puts the group of a player on the list.</summary>
    public ErrorCode SignUp(string player)
    {
        var clan = services.Clans.Of(player);
        var group = clan?.Member(player)?.strGroupUUID ?? "";
        if (Row is not { } row || group.Length == 0)
        {
            return ErrorCode.en_ErrorCode_TeamOrGroup_NotExist;
        }
        if (OfGroup(group) is not null)
        {
            return ErrorCode.en_ErrorCode_HaveReport;
        }
        if (!MayFight(player, row))
        {
            return ErrorCode.en_ErrorCode_ActorChampionshipLimit;
        }
        var own = new Championship(row, GroupsIn(row), clan!.Id, group, player, services.Now + row.mSignUpTime);
        _open.Add(own);
        // The others see the time run down, too.
        services.Clans.Tell(clan, Features.TeamGroups.Describe(services, clan), member => member.strUUID != player);
        services.After(TimeSpan.FromSeconds(row.mSignUpTime), () => Call(own));
        return 0;
    }

    /// <summary>A player is in the hall again. If his group is called, he hears it now.</summary>
    public void GoHome(string player)
    {
        if (Of(player) is { IsCalled: true } own)
        {
            Invite(own, player);
        }
    }

    /// <summary>A player comes to the next battle of his group, or back to the one that goes on.</summary>
    public SCMessage? Attend(Connection connection)
    {
        var player = connection.AccountId;
        if (services.Hosts.Of(player) is RoomBattle { Room.Championship: { } fought } && services.Hosts.Return(connection))
        {
            return Describe(fought);
        }
        var own = Of(player);
        var refusal = own is null ? ErrorCode.en_ErrorCode_OverTime
            : !own.IsCalled ? ErrorCode.en_ErrorCode_StartGame
            : !own.Fighters.Contains(player) && !MayFight(player, own.Row) ? ErrorCode.en_ErrorCode_ActorChampionshipLimit
            : services.Rooms.RefusalFor(services.Accounts.Find(player)!);
        if (refusal != 0)
        {
            connection.Refuse(refusal);
            return null;
        }
        services.Rooms.Leave(player);
        own!.Ready.Add(player);
        var others = Missing(own).ToList();
        connection.Send(Describe(own));
        foreach (var ready in own.Ready)
        {
            services.Players.Find(ready)?.Send(new() { iCmd = GAMECMD.CMD_TEAM_QUEUE, scTeamQueue = StateOf(ready) });
        }
        services.After(others.Count == 0 ? TimeSpan.Zero : TimeSpan.FromSeconds(own.Row.mPreTime), () => Begin(own));
        return null;
    }

    /// <summary>For whom a player waits before the next battle; null for somebody who doesn't.</summary>
    public CMD_TEAM_QUEUE_SC? StateOf(string player) => _open.Find(known => known.Ready.Contains(player)) is { } own
        ? new() { strWaitsFor = string.Join(", ", Missing(own).Select(other => services.Find(other)?.Profile?.strName)) }
        : null;

    /// <summary>A player doesn't wait any longer. He can come again.</summary>
    public void Leave(string player) => _open.ForEach(known => known.Ready.Remove(player));

    /// <summary>A battle is over. Only a defeat ends the championship for a group.</summary>
    /// <param name="result">Null for a battle that broke off: it is fought again.</param>
    /// <param name="deserters">Who has given up has no part in what the others reach.</param>
    public void End(Championship own, enGameResule? result, List<string> deserters)
    {
        own.Fighters.ExceptWith(deserters);
        if (result is not null)
        {
            own.Score += services.Tables.Find<Rows.ChampionshiprAwardItem>((int)result)?.mPlayerScore ?? 0;
        }
        if (result is enGameResule.enGameResule_Win or enGameResule.enGameResule_Draw)
        {
            own.GoOn();
        }
        if (result is not null)
        {
            foreach (var player in own.Fighters)
            {
                services.Accounts.Change(player, account => account.ChampionshipPlace = own.Place);
            }
        }
        if (result is enGameResule.enGameResule_Fail || own.GroupsLeft == 1)
        {
            Close(own);
        }
        else
        {
            Call(own);
        }
    }

    /// <summary>What the battle has brought to one of the group, by its result.</summary>
    public void Pay(Holding holding, PlayerGameResult result)
    {
        if (services.Tables.Find<Rows.ChampionshiprAwardItem>((int)result.iGameResult) is { } row)
        {
            holding.Give(
            [
                Holding.Money(enPropId.enPropId_Gold, row.mGold), Holding.Money(enPropId.enPropId_CostSource, row.mEnergyReward),
                Holding.Money(enPropId.enPropId_CostIron, row.mSteelReward), Holding.Money(enPropId.enPropId_Exp, row.mExp),
            ]);
            holding.Assets.iMedalCount += row.mGetMedalNum;
            (result.iGetGold, result.iSource, result.iIron, result.iAddExp, result.iMedalCount) = (row.mGold, row.mEnergyReward, row.mSteelReward, row.mExp, row.mGetMedalNum);
        }
    }

    /// <summary>The award of a championship that is over for a player, also when the server has ended in the middle of it.</summary>
    public void Award(string player)
    {
        if (services.Accounts.Find(player) is not { ChampionshipPlace: > 0 and var place } || _open.Exists(known => known.Fighters.Contains(player)) || Row is not { } row)
        {
            return;
        }
        services.Accounts.Try(player, holding =>
        {
            holding.Account.ChampionshipPlace = 0;
            if (services.Tables.Rows<Rows.ChampionshipAwardItem>().Values.FirstOrDefault(award => award.mSizeID == row.mSizeID && award.mRank == place) is { } award)
            {
                services.SendLetter(holding, award.mMailID, Cells.Awards(award.mAward), place.ToString(CultureInfo.InvariantCulture));
            }
            return true;
        });
    }

    public SCMessage Standing(Championship own, enGameResule result, int place) => new()
    {
        iCmd = GAMECMD.CMD_CHAMPIONSHIP_RESULT,
        scChampionshipResult = new() { iResult = (int)result, iCurScore = own.Score, iCurRank = place, iId = own.Row.mID },
    };

    private bool MayFight(string player, Rows.ChampionshipItem row) => services.Accounts.Find(player) is { } account && account.ChampionshipsToday < row.mLimit;

    /// <summary>The players of the group who could come.</summary>
    private IEnumerable<string> Players(Championship own) => (services.Clans.Find(own.Clan)?.Group(own.Group) ?? []).Select(member => member.strUUID)
        .Where(id => !services.Neighbours.Has(id) && (own.Fighters.Contains(id) || MayFight(id, own.Row)));

    private IEnumerable<string> Missing(Championship own) => Players(own).Where(id => services.Players.IsOnline(id) && !own.Ready.Contains(id));

    /// <summary>Calls the group to its next battle, and doesn't wait for ever.</summary>
    private void Call(Championship own)
    {
        if (!Players(own).Any())
        {
            // The group is no more.
            Close(own);
            return;
        }
        own.IsCalled = true;
        own.Ready.Clear();
        var first = services.Accounts.Find(own.Signer)!;
        own.Opponent = Opponents.MatchFor(services, first, [.. services.Clans.Find(own.Clan)?.Members.Select(member => member.strUUID) ?? [], own.Opponent]).Id;
        foreach (var player in Players(own).ToList())
        {
            Invite(own, player);
        }
        var left = own.GroupsLeft;
        services.After(TimeSpan.FromSeconds(own.Row.mFinishTime), () =>
        {
            if (own.IsCalled && own.GroupsLeft == left)
            {
                Close(own);
            }
        });
    }

    /// <summary>Who has signed up the group calls the others. Himself he hears from his opponents.</summary>
    private void Invite(Championship own, string player)
    {
        if (services.Hosts.Of(player) is null && services.Find(player == own.Signer ? own.Opponent : own.Signer) is { } host)
        {
            services.Players.Find(player)?.Send(new()
            {
                iCmd = GAMECMD.CMD_CHAMPIONSHIP_INVITE,
                scChampionshipInvite = new() { strMatchId = own.Id, strActorName = host.Profile?.strName ?? "", iHeadId = host.Profile?.iHeadId ?? 0, iTeamSegment = host.Segment.iTeamSegment },
            });
        }
    }

    /// <summary>The next battle, with who has come. Clan mates and neighbours take the free places.</summary>
    private void Begin(Championship own)
    {
        if (!own.IsCalled || own.Ready.Count == 0 || !int.TryParse(own.Row.mGameID, out var map) || services.Tables.Find<Rows.SceneItem>(map) is not { } scene)
        {
            return;
        }
        var room = new Room(services.Rooms.NextId(), BattleKinds.Of((RoomGameRule)scene.mRule, map)!, map) { Championship = own };
        foreach (var player in own.Ready.OrderByDescending(Worth))
        {
            room.Add(player).Side = RoomSide.enRoomSide_Blue;
        }
        room.Invited.AddRange((services.Clans.Find(own.Clan)?.Group(own.Group) ?? []).Where(mate => services.Neighbours.Has(mate.strUUID)).Select(mate => (mate.strUUID, RoomSide.enRoomSide_Blue)));
        room.Invited.Add((own.Opponent, RoomSide.enRoomSide_Red));
        if (services.Rooms.Begin(room) is not 0 and var refusal)
        {
            foreach (var player in own.Ready.Select(services.Players.Find).OfType<Connection>().ToList())
            {
                player.Send(new() { iCmd = GAMECMD.CMD_QUIT_TEAMQUEUE, scQuitTeamQueue = new() });
                player.Refuse(refusal);
            }
            own.Ready.Clear();
            return;
        }
        own.IsCalled = false;
        foreach (var player in own.Ready.Where(own.Fighters.Add))
        {
            services.Accounts.Change(player, account => account.ChampionshipsToday++);
        }
        own.Ready.Clear();

        int Worth(string player) => services.Accounts.Find(player) is { } account ? FightValue.Of(services.Tables, account.Assets, OpenRooms.LineUpOf(account)) : 0;
    }

    private void Close(Championship own)
    {
        own.IsCalled = false;
        _open.Remove(own);
        own.Fighters.ToList().ForEach(Award);
    }

    private SCMessage Describe(Championship own)
    {
        var shown = new CMD_CHAMPIONSHIP_CLICK_ATTEND_SC
        {
            iRemaindTeam = own.GroupsLeft, iCurRank = own.Place, iScore = own.Score, strMatchId = own.Id, iId = own.Row.mID,
            strTeamId = own.Group, strLeaderUUID = own.Group, bPrepare = own.IsCalled, iRemaindSec = own.Row.mPreTime,
        };
        return new() { iCmd = GAMECMD.CMD_CHAMPIONSHIP_CLICK_ATTEND, scClickAttendSc = shown };
    }
}

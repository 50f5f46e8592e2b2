using System.Globalization;
using Pimm.Shared.Protocol;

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
        ShowGroups(own, player);
        services.After(TimeSpan.FromSeconds(row.mSignUpTime), () => Call(own));
        return 0;
    }

    /// <summary>A player is in the hall again. If his group was called meanwhile, he hears it now.</summary>
    public void GoHome(string player)
    {
        if (Of(player) is { IsCalled: true } own && !own.Declined.Contains(player) && Players(own).Contains(player))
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
        var refusal = own is null ? ErrorCode.en_ErrorCode_Chamapionship_GameOver
            : own.Gone.Contains(player) ? ErrorCode.en_ErrorCode_WeedOut
            : !own.IsCalled ? ErrorCode.en_ErrorCode_StartGame
            : !Players(own).Contains(player) ? ErrorCode.en_ErrorCode_ActorChampionshipLimit
            : services.Rooms.RefusalFor(services.Accounts.Find(player)!);
        if (refusal != 0)
        {
            connection.Refuse(refusal);
            return null;
        }

        services.Rooms.Leave(player);
        own!.Declined.Remove(player);
        var visit = (player, services.Now);
        own.Ready.Add(visit);
        connection.Send(Describe(own));
        ShowWait(own);
        services.After(TimeSpan.FromSeconds(own.Row.mPreTime), () =>
        {
            if (own.Ready.Contains(visit))
            {
                Begin(own);
            }
        });
        Review();
        return null;
    }

    /// <summary>A player doesn't come to the next battle of his group, so those who have come don't wait for him.</summary>
    public void Decline(string player)
    {
        if (Of(player) is { IsCalled: true } own && !IsReady(own, player) && own.Declined.Add(player))
        {
            ShowWait(own);
            Review();
        }
    }

    /// <summary>Begins where nobody is left to wait for.</summary>
    public void Review()
    {
        foreach (var own in _open.FindAll(known => known.Ready.Count > 0 && !Missing(known).Any()))
        {
            Begin(own);
        }
    }

    /// <summary>How the neighbours of a group are while it is in a championship: they have come for it. Null for other groups.</summary>
    public int? StateOfNeighbours(string group) => OfGroup(group) is not { } own ? null
        : own.IsCalled || own.Begins > services.Now ? ClanRules.MemberIsHere
        : ClanRules.MemberFights;

    /// <summary>For whom a player waits before the next battle, and since when; null for somebody who doesn't.</summary>
    public CMD_TEAM_QUEUE_SC? StateOf(string player)
    {
        if (_open.Find(known => IsReady(known, player)) is not { } own)
        {
            return null;
        }

        var state = new CMD_TEAM_QUEUE_SC
        {
            iWaitedSecond = Math.Max(services.Now - own.Ready.Find(comer => comer.Player == player).Since, 0),
            strWaitsFor = string.Join(", ", Missing(own).Select(services.NameOf)),
        };
        state.szActorList.AddRange(FightersOf(own));
        return state;
    }

    /// <summary>A player doesn't wait any longer. He can come again.</summary>
    public void Leave(string player)
    {
        if (_open.Find(known => IsReady(known, player)) is { } own)
        {
            own.Ready.RemoveAll(comer => comer.Player == player);
            ShowWait(own);
        }
    }

    /// <summary>A battle is over. Only a defeat ends the championship for a group.</summary>
    /// <param name="result">Null for a battle that broke off: it is fought again.</param>
    /// <param name="deserters">Who has given up has no part in what the others reach.</param>
    public void End(Championship own, enGameResule? result, IEnumerable<string> deserters)
    {
        own.Dismiss(deserters);
        if (result is { } known)
        {
            own.Count(known, ScoreOf(known));
            KeepPlace(own, own.Fighters);
        }

        if (result is enGameResule.enGameResule_Fail || own.GroupsLeft == 1)
        {
            Close(own);
        }
        else
        {
            // Who is still in the battle can't be called.
            services.After(TimeSpan.Zero, () => Call(own));
        }
    }

    /// <summary>What the battle has brought to one of the group, by its result. Cups count for the clan, too.</summary>
    /// <param name="hasGivenUp">Then he loses cups like the others, and gets nothing.</param>
    public void Pay(Holding holding, PlayerGameResult result, int hero, bool hasGivenUp)
    {
        if (services.Tables.Find<Rows.ChampionshiprAwardItem>((int)result.iGameResult) is { } row)
        {
            Scores.AddCups(holding.Account, row.mCup, services.Time.GetLocalNow(), [hero]);
            if (hasGivenUp)
            {
                return;
            }

            holding.Give(
            [
                Holding.Money(enPropId.enPropId_Gold, row.mGold), Holding.Money(enPropId.enPropId_CostSource, row.mEnergyReward),
                Holding.Money(enPropId.enPropId_CostIron, row.mSteelReward), Holding.Money(enPropId.enPropId_Exp, row.mExp),
            ]);
            holding.Assets.iMedalCount += row.mGetMedalNum;
            (result.iGetGold, result.iSource, result.iIron, result.iAddExp, result.iMedalCount) =
                (row.mGold, row.mEnergyReward, row.mSteelReward, row.mExp, row.mGetMedalNum);
        }
    }

    /// <summary>The award of a championship that is over for a player, also when the server has ended in the middle of it.</summary>
    public void Award(string player)
    {
        if (!_open.Exists(known => known.HasFought(player)))
        {
            PayPlace(player);
        }
    }

    /// <summary>The group of a championship, first who has signed it up. Neighbours are always ready.</summary>
    private IEnumerable<FightActor> FightersOf(Championship own) =>
        from member in GroupOf(own).OrderByDescending(member => member.strUUID == own.Signer)
        let isReady = IsReady(own, member.strUUID) || services.Neighbours.Has(member.strUUID)
        select services.Clans.Cards.InChampionship(member, isReady);

    /// <summary>Says how the group stands after a battle, for who has fought it.</summary>
    /// <param name="result">Null for a battle that broke off.</param>
    /// <param name="goesOn">The others still fight, without him.</param>
    public SCMessage Standing(Championship own, enGameResule? result, bool goesOn = false)
    {
        var standing = new CMD_CHAMPIONSHIP_RESULT_SC { iCurScore = own.Score, iCurRank = own.Place, iId = own.Row.mID, bIsAgain = result is null };
        if (result is { } known)
        {
            (standing.iResult, standing.iCurScore, standing.iCurRank) = ((int)known, own.Score + ScoreOf(known), goesOn ? 0 : own.PlaceAfter(known));
        }

        return new() { iCmd = GAMECMD.CMD_CHAMPIONSHIP_RESULT, scChampionshipResult = standing };
    }

    private static bool IsReady(Championship own, string player) => own.Ready.Exists(comer => comer.Player == player);

    private int ScoreOf(enGameResule result) => services.Tables.Find<Rows.ChampionshiprAwardItem>((int)result)?.mPlayerScore ?? 0;

    private bool MayFight(string player, Rows.ChampionshipItem row) => services.Accounts.Find(player) is { } account && account.ChampionshipsToday < row.mLimit;

    private IEnumerable<TeamMemberDbData> GroupOf(Championship own) => services.Clans.Find(own.Clan)?.Group(own.Group) ?? [];

    /// <summary>The players of the group who can come to the next battle.</summary>
    private IEnumerable<string> Players(Championship own) => GroupOf(own).Select(member => member.strUUID)
        .Where(id => !services.Neighbours.Has(id) && !own.Gone.Contains(id) && (own.Fighters.Contains(id) || MayFight(id, own.Row)));

    private IEnumerable<string> Missing(Championship own) =>
        Players(own).Where(id => services.Players.IsOnline(id) && !IsReady(own, id) && !own.Declined.Contains(id));

    /// <summary>Calls the group to its next battle, and doesn't wait for ever.</summary>
    private void Call(Championship own)
    {
        var players = Players(own).ToList();
        if (players.Count == 0)
        {
            // The group is no more, or nobody of it is left.
            Close(own);
            return;
        }

        var call = ++own.Calls;
        own.IsCalled = true;
        own.Declined.Clear();
        own.Opponent = Opponents.MatchFor(
            services,
            Opponents.WorthOfFive(Opponents.BestOf(services, services.Accounts.Find(own.Signer)!)),
            [.. services.Clans.Find(own.Clan)!.Members.Select(member => member.strUUID), own.Opponent]).Id;
        players.ForEach(player => Invite(own, player));
        services.After(TimeSpan.FromSeconds(own.Row.mFinishTime), () =>
        {
            if (own.IsCalled && own.Calls == call)
            {
                if (own.Ready.Count > 0)
                {
                    Begin(own);
                }
                else
                {
                    Close(own);
                }
            }
        });
    }

    /// <summary>Who has signed up the group calls the others. Himself he hears from his opponents. In a battle nobody is called.</summary>
    private void Invite(Championship own, string player)
    {
        if (!IsReady(own, player) && services.Hosts.Of(player) is null && services.Find(player == own.Signer ? own.Opponent : own.Signer) is { } host)
        {
            services.Players.Find(player)?.Send(new()
            {
                iCmd = GAMECMD.CMD_CHAMPIONSHIP_INVITE,
                scChampionshipInvite = new()
                {
                    strMatchId = own.Id,
                    strActorName = host.Name,
                    iHeadId = host.Head,
                    iTeamSegment = host.Segment.iTeamSegment,
                },
            });
        }
    }

    /// <summary>Whoever hasn't come can't any more.</summary>
    /// <param name="nobodyCame">So the group is out.</param>
    private void EndCall(Championship own, bool nobodyCame)
    {
        own.IsCalled = false;
        foreach (var player in GroupOf(own).Select(member => member.strUUID).Where(id => services.Hosts.Of(id) is null))
        {
            services.Players.Find(player)?.Send(new()
            {
                iCmd = GAMECMD.CMD_CHAMPIONSHIP_INVITE,
                scChampionshipInvite = new() { strMatchId = own.Id, bIsOver = true, bNobodyCame = nobodyCame },
            });
        }
    }

    /// <summary>Those who wait see for whom.</summary>
    private void ShowWait(Championship own)
    {
        foreach (var (player, _) in own.Ready)
        {
            services.Players.Find(player)?.Send(new() { iCmd = GAMECMD.CMD_TEAM_QUEUE, scTeamQueue = StateOf(player) });
        }
    }

    /// <summary>The clan sees which of its groups are in a championship.</summary>
    /// <param name="except">Asks for it himself.</param>
    private void ShowGroups(Championship own, string except = "")
    {
        if (services.Clans.Find(own.Clan) is { } clan)
        {
            services.Clans.Tell(clan, Features.TeamGroups.Describe(services, clan), member => member.strUUID != except);
        }
    }

    /// <summary>The next battle, with who has come. Clan mates and neighbours take the free places.</summary>
    private void Begin(Championship own)
    {
        var map = Cells.Int(own.Row.mGameID);
        var room = new Room(
            services.Rooms.NextId(), BattleKinds.Of((RoomGameRule)services.Tables.Find<Rows.SceneItem>(map)!.mRule, map)!, map) { Championship = own };
        // All bring their best heroes. The best of them comes first: by that one the neighbours are chosen.
        foreach (var account in own.Ready.Select(comer => services.Accounts.Find(comer.Player)!)
            .OrderByDescending(account => Opponents.BestOf(services, account)))
        {
            room.Add(account.Id).Side = RoomSide.enRoomSide_Blue;
        }

        room.Invited.AddRange(GroupOf(own).Where(mate => services.Neighbours.Has(mate.strUUID)).Select(mate => (mate.strUUID, RoomSide.enRoomSide_Blue)));
        room.Invited.Add((own.Opponent, RoomSide.enRoomSide_Red));
        own.Ready.Clear();
        if (!services.Rooms.BeginOrRefuse(room))
        {
            Call(own);
            return;
        }

        var fighters = room.Members.ConvertAll(member => member.Account);
        own.Dismiss(own.Fighters.Except(fighters).ToList());
        foreach (var player in fighters.Where(own.Fighters.Add))
        {
            PayPlace(player);
            services.Accounts.Change(player, account => account.ChampionshipsToday++);
        }

        KeepPlace(own, fighters);
        EndCall(own, nobodyCame: false);
    }

    private void Close(Championship own)
    {
        EndCall(own, nobodyCame: own.IsCalled);
        _open.Remove(own);
        foreach (var player in own.Fighters.Concat(own.Gone))
        {
            Award(player);
        }

        ShowGroups(own);
    }

    /// <summary>It is theirs from now on, whatever becomes of the championship.</summary>
    private void KeepPlace(Championship own, IEnumerable<string> players)
    {
        foreach (var player in players)
        {
            services.Accounts.Change(player, account => account.ChampionshipPlace = own.Place);
        }
    }

    private void PayPlace(string player)
    {
        if (services.Accounts.Find(player) is { ChampionshipPlace: > 0 and var place } && Row is { } row)
        {
            services.Accounts.Try(player, holding =>
            {
                holding.Account.ChampionshipPlace = 0;
                if (AwardFor(row, place) is { } award)
                {
                    services.SendLetter(holding, award.mMailID, Cells.Awards(award.mAward), place.ToString(CultureInfo.InvariantCulture));
                }

                return true;
            });
        }
    }

    private Rows.ChampionshipAwardItem? AwardFor(Rows.ChampionshipItem row, int place) =>
        services.Tables.Rows<Rows.ChampionshipAwardItem>().Values.FirstOrDefault(award => award.mSizeID == row.mSizeID && award.mRank == place);

    /// <summary>How far the group is, who is in it, and what is certain by now.</summary>
    private SCMessage Describe(Championship own)
    {
        var standing = new CMD_CHAMPIONSHIP_CLICK_ATTEND_SC
        {
            iRemaindTeam = own.GroupsLeft,
            iCurRank = own.Place,
            iScore = own.Score,
            strMatchId = own.Id,
            iId = own.Row.mID,
            strTeamId = own.Group,
            strLeaderUUID = own.Group,
            bPrepare = own.IsCalled,
            iRemaindSec = own.Row.mPreTime,
        };
        standing.awardList.AddRange(Goods.Show(Cells.Awards(AwardFor(own.Row, own.Place)?.mAward ?? "")));
        standing.szActorList.AddRange(FightersOf(own));
        return new() { iCmd = GAMECMD.CMD_CHAMPIONSHIP_CLICK_ATTEND, scClickAttendSc = standing };
    }
}

using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>
/// Clans: finding one, founding one, joining and leaving. The clan meant is always the one that the sender belongs to, whatever a message
/// says. A refusal carries an <see cref="ErrorCode"/>, and then nothing has changed.
/// </summary>
internal sealed class Team(Services services)
{
    private const int OfPage = 10, Recommended = 12, MostFound = 50;

    private Clans Clans => services.Clans;

    [Answers(GAMECMD.CMD_TEAM_LOGIN)]
    public SCMessage? Login(Connection connection, CSMessage request)
    {
        var clan = Clans.Return(connection.AccountId);
        return new()
        {
            scTeamLogin = new()
            {
                strTeamUUID = clan?.Id ?? "",
                strTeamName = clan?.Stored.strTeamName ?? "",
                iRight = clan?.Member(connection.AccountId)?.iRight ?? TeamMemberRight.en_Right_Member,
            },
        };
    }

    [Answers(GAMECMD.CMD_GET_TEAMLIST)]
    public SCMessage? List(Connection connection, CSMessage request)
    {
        var clans = Clans.All();
        var pages = Math.Max((clans.Count + OfPage - 1) / OfPage, 1);
        var page = Math.Clamp(request.csGetTeamList?.iPageIndex ?? 1, 1, pages);
        var reply = new CMD_GET_TEAMLIST_SC { iPageIndex = page, iTotalPageNum = pages };
        reply.szTeamList.AddRange(clans.Skip((page - 1) * OfPage).Take(OfPage).Select(clan => ClanCards.Row(clan, connection.AccountId)));
        return new() { scGetTeamList = reply };
    }

    /// <summary>Without a name it shows clans that the player can join.</summary>
    [Answers(GAMECMD.CMD_TEAM_SEARCH)]
    public SCMessage? Search(Connection connection, CSMessage request)
    {
        var name = (request.csTeamsearch?.strTeamName ?? "").Trim();
        var found = name.Length == 0
            ? Recommend(services.AccountOf(connection)).Take(Recommended)
            : Clans.All().Where(clan => clan.Stored.strTeamName.Contains(name, StringComparison.InvariantCultureIgnoreCase)
                || clan.Stored.strTeamUIDCode.Equals(name, StringComparison.OrdinalIgnoreCase)).Take(MostFound);
        var reply = new CMD_TEAM_SEARCH_SC();
        reply.lstTeamInfo.AddRange(found.Select(clan => ClanCards.Row(clan, connection.AccountId)));
        return new() { scTeamsearch = reply };
    }

    [Answers(GAMECMD.CMD_CREATE_TEAM)]
    public SCMessage? Found(Connection connection, CSMessage request)
    {
        var asked = request.csCreateTeam ?? new();
        var wanted = new TeamInfoDbData
        {
            strTeamName = asked.strTeamName.Trim(),
            strTeamNotice = asked.strTeamNotice,
            iTeamFlagID = asked.iTeamFlagID,
            iTeamType = asked.iTeamType,
            iTeamCupNumMin = asked.iTeamCupNumMin,
        };
        var refusal = Refusal(connection);
        refusal = refusal == 0 ? RefusalOf(wanted, own: null) : refusal;
        if (refusal == 0 && !services.Accounts.Try(connection.AccountId, holding =>
            holding.Take(Cells.Awards(services.Tables.Global(enGlobal.KEY_FIGHTTEAM_NEED)))))
        {
            refusal = ErrorCode.en_ErrorCode_NoEngoughGold;
        }

        if (refusal != 0)
        {
            return new() { scCreateTeam = new() { iResult = (int)refusal } };
        }

        var clan = Clans.Found(connection.AccountId, wanted);
        connection.Send(new() { iCmd = request.iCmd, scCreateTeam = new() { stTeamInfo = Clans.Cards.Founded(clan) } });
        return services.NewAssets(connection);
    }

    [Answers(GAMECMD.CMD_TEAM_CHANGE_INFO)]
    public SCMessage? Edit(Connection connection, CSMessage request)
    {
        var asked = request.csChangeFightTeamInfo ?? new();
        var wanted = new TeamInfoDbData
        {
            strTeamName = asked.strFightTeamName.Trim(),
            strTeamNotice = asked.strDeclaration,
            iTeamFlagID = asked.iFlag,
            iTeamType = asked.iTeamType,
            iTeamCupNumMin = asked.iTeamCupNumMin,
        };
        var clan = Clans.Of(connection.AccountId);
        var refusal = clan is null ? ErrorCode.en_ErrorCode_SYSERROR
            : !ClanRules.MayEdit(clan.Member(connection.AccountId)!.iRight) ? ErrorCode.en_ErrorCode_NotTeamLeader
            : RefusalOf(wanted, clan);
        if (refusal == 0)
        {
            var stored = clan!.Stored;
            (stored.strTeamName, stored.strTeamNotice, stored.iTeamFlagID) = (wanted.strTeamName, wanted.strTeamNotice, wanted.iTeamFlagID);
            (stored.iTeamType, stored.iTeamCupNumMin) = (wanted.iTeamType, wanted.iTeamCupNumMin);
            Clans.SaveForAll(clan);
        }

        return new() { scChangeFightTeamInfo = new() { iResult = (int)refusal } };
    }

    /// <summary>Into an open clan the player comes at once, others hear that somebody asks to be let in.</summary>
    [Answers(GAMECMD.CMD_REQ_JOIN_TEAM)]
    public SCMessage? Join(Connection connection, CSMessage request)
    {
        var clan = Clans.Find(request.csReqJoinTeam?.strTeamUUID ?? "");
        var refusal = Refusal(connection);
        refusal = refusal != 0 ? refusal
            : clan is null || services.AccountOf(connection).Segment.iTeamSegment <= Cells.Int(services.Tables.Global(enGlobal.KEY_FIGHTTEAM_OPENFUNCTION))
                ? ErrorCode.en_ErrorCode_SYSERROR
            : Clans.Cards.MayJoin(clan, services.AccountOf(connection));
        connection.Send(new() { iCmd = request.iCmd, scReqJoinTeam = new() { iResult = (int)refusal } });
        if (refusal != 0)
        {
            return null;
        }

        if (clan!.Stored.iTeamType is em_team_type.em_team_type_open)
        {
            Clans.Enter(clan, connection.AccountId);
        }
        else
        {
            clan.Apply(connection.AccountId, services.Now);
            services.Accounts.Change(connection.AccountId, account =>
            {
                account.ClansAsked.Remove(clan.Id);
                account.ClansAsked.Add(clan.Id);
            });
            Clans.Save(clan);
            Clans.Tell(clan, ClanCards.Welcome(clan), member => member.iRight <= TeamMemberRight.en_Right_ViceCaptain);
        }

        return null;
    }

    /// <summary>A captain can't leave the others alone.</summary>
    [Answers(GAMECMD.CMD_QUIT_TEAM)]
    public SCMessage? Leave(Connection connection, CSMessage request)
    {
        var clan = Clans.Of(connection.AccountId);
        var canLeave = clan is not null && (clan.Captain.strUUID != connection.AccountId || clan.Members.Count == 1);
        if (canLeave)
        {
            Clans.Leave(clan!, connection.AccountId);
        }

        return new() { scQuitTeam = new() { iResult = canLeave ? 0 : (int)ErrorCode.en_ErrorCode_SYSERROR } };
    }

    [Answers(GAMECMD.CMD_TEAM_GET_PLAYER_TEAM_INFO)]
    public SCMessage? Own(Connection connection, CSMessage request) => Clans.Cards.Own(Clans.Of(connection.AccountId), connection.AccountId);

    [Answers(GAMECMD.CMD_TEAM_GET_TEAMINFO)]
    public SCMessage? Any(Connection connection, CSMessage request) =>
        Clans.Cards.Any(Clans.Find(request.csGetTeamInfo?.strTeamUUID ?? ""), services.AccountOf(connection));

    /// <summary>The clan of any player.</summary>
    [Answers(GAMECMD.CMD_TEAM_QUEUE_UUID)]
    public SCMessage? OfPlayer(Connection connection, CSMessage request)
    {
        var asked = request.csTeamQueueUUID ?? new();
        var clan = Clans.Of(asked.strPlayerUUID);
        return new()
        {
            scTeamQueueUUID = new()
            {
                iResult = clan is null ? 1 : 0,
                strFightTeamUUID = clan?.Id ?? "",
                strFightTeamName = clan?.Stored.strTeamName ?? "",
                strReqUUID = asked.strPlayerUUID,
                iOperaID = asked.iOperaID,
            },
        };
    }

    [Answers(GAMECMD.CMD_OPEN_TEAMBOSS)]
    public SCMessage? WakeBoss(Connection connection, CSMessage request)
    {
        var id = request.csOpenTeamboss?.iPVEID ?? 0;
        var clan = Clans.Of(connection.AccountId);
        var done = clan is not null && ClanRules.MayWakeBoss(clan.Member(connection.AccountId)!.iRight)
            && Clans.Bosses.All.FirstOrDefault(level => level.mID == id) is { } boss && Bosses.Wake(clan, boss);
        if (done)
        {
            var line = clan!.Say(connection.AccountId, ClanCards.BossLine, services.Now);
            Clans.Save(clan);
            Clans.Tell(clan, Clans.Cards.Line(line));
            Clans.Cards.TellState(clan);
        }

        return new() { scOpenTeamboss = new() { iResult = done ? 0 : (int)ErrorCode.en_ErrorCode_SYSERROR, strTeamUUID = clan?.Id ?? "", iPVEID = id } };
    }

    /// <summary>What members have done to a boss today, the best first.</summary>
    [Answers(GAMECMD.CMD_RANK_TEAM)]
    public SCMessage? RankBoss(Connection connection, CSMessage request)
    {
        var id = request.csRankTeam?.iPVEID ?? 0;
        var clan = Clans.Of(connection.AccountId);
        var reply = new CMD_RANK_TEAM_SC { iResult = clan is null ? (int)ErrorCode.en_ErrorCode_SYSERROR : 0, strTeamUUID = clan?.Id ?? "", iPVEID = id };
        reply.szRankList.AddRange(clan is null ? [] : Clans.Cards.Ranking(clan, id));
        return new() { scRankTeam = reply };
    }

    /// <summary>How high a clan stood in earlier seasons.</summary>
    [Answers(GAMECMD.CMD_TEAM_HONOR_QUEUE)]
    public SCMessage? Honours(Connection connection, CSMessage request)
    {
        var reply = new CMD_TEAM_HONOR_QUEUE_SC();
        var clan = request.csTeamHonorQueue is { strTeamUUID: { Length: > 0 } id } ? Clans.Find(id) : Clans.Of(connection.AccountId);
        reply.szHonorList.AddRange(clan?.Stored.stHonorList ?? []);
        return new() { scTeamHonorQueue = reply };
    }

    /// <summary>Clans with room: first those of players, then those whose captain stands nearest to the player in the arena.</summary>
    private IEnumerable<Clan> Recommend(Account player)
    {
        var place = SeasonRules.PlaceAt(services.Tables, player.Segment.iValiantPoint, services.DayOf(services.Now).Day);
        return Clans.All().Where(clan => !clan.IsFull && clan.Stored.iTeamType is not em_team_type.em_team_type_close)
            .OrderByDescending(clan => clan.Members.Exists(member => services.Neighbours.NumberOf(member.strUUID) == 0))
            .ThenBy(clan => Math.Abs(services.Neighbours.NumberOf(clan.Captain.strUUID) - place));
    }

    /// <summary>Why somebody can't have a clan now; 0 for whoever can.</summary>
    private ErrorCode Refusal(Connection connection) =>
        Clans.HasClan(connection.AccountId) ? ErrorCode.en_ErrorCode_AlreadyInTeam
        : services.AccountOf(connection).Segment.iPlayerLevel < ClanRules.OpenLevel(services.Tables) ? ErrorCode.en_ErrorCode_SYSERROR
        : 0;

    /// <summary>Why a clan can't look like this; 0 when it can.</summary>
    /// <param name="own">The clan that is to change, if there is one.</param>
    private ErrorCode RefusalOf(TeamInfoDbData wanted, Clan? own)
    {
        var isAllowed = (wanted.strTeamName == own?.Stored.strTeamName || !services.IsReserved(wanted.strTeamName))
            && TypedText.IsName(wanted.strTeamName) && TextWidth.Of(wanted.strTeamName) is > 0 and <= ClanRules.WidestName
            && TypedText.IsVisible(wanted.strTeamNotice) && TextWidth.Of(wanted.strTeamNotice) <= ClanRules.WidestNotice
            && services.Tables.Find<Rows.TeamFlagItem>(wanted.iTeamFlagID) is not null
            && Enum.IsDefined(wanted.iTeamType)
            && Cells.Ints(services.Tables.Global(enGlobal.KEY_FIGHTTEAM_JOIN_NEEDCUP)).Contains(wanted.iTeamCupNumMin);
        return !isAllowed ? ErrorCode.en_ErrorCode_SYSERROR
            : Clans.Named(wanted.strTeamName) is { } other && other != own?.Id ? ErrorCode.en_ErrorCode_TeamNameRepeated
            : 0;
    }
}

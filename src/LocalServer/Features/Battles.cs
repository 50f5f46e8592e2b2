using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>
/// Levels of the world map. The client runs these battles itself and says how they ended, so a result counts only for a
/// battle that was begun here, and only once. A battle outlives the connection: who lost it tells the result with the next login, and
/// hears again what it has brought. Attacks on other players begin and end here too, but the server plays them.
/// </summary>
internal sealed class Battles(Services services)
{
    /// <summary>No battle is over sooner, in milliseconds, and one between equals takes much longer.</summary>
    private const int ShortestBattle = 1500, ShortestOfEquals = 8000;

    /// <summary>From here on nobody wins who is worth less than half of the opponents. Before, a few heroes can do so by their jobs.</summary>
    private const int FirstHardLevel = 5;

    /// <summary>Who waits in this level teaches cards, too.</summary>
    private const int OpponentOfLesson = 1;

    private readonly Fighters _fighters = new(services.Tables);

    private long Milliseconds => services.Time.GetUtcNow().ToUnixTimeMilliseconds();

    [Answers(GAMECMD.CMD_ROOM_START)]
    public SCMessage? Start(Connection connection, CSMessage request)
    {
        var asked = request.startRoom ?? new();
        var account = services.AccountOf(connection);
        if (asked is { bGuideBattle: false, iGamePVENodeID: 0 })
        {
            return BeginRoom(connection);
        }

        if (services.Rooms.RefusalFor(account) is not 0 and var refusal)
        {
            // One battle at a time, or both would pay.
            return new() { scStartRoom = new() { iResult = 1, iErrorCode = refusal, bClientGame = asked.bClientGame } };
        }

        // Nobody waits for others while he fights.
        services.Rooms.Leave(account.Id);
        if (asked.bGuideBattle)
        {
            connection.Send(new() { iCmd = GAMECMD.CMD_ROOM_START, scStartRoom = new() { bClientGame = true } });
            return new() { iCmd = GAMECMD.CMD_CREATE_GAME, scCreateGame = Lesson(account, connection.ClientVersion) };
        }

        var level = services.Tables.Find<Rows.PvELevelItem>(asked.iGamePVENodeID);
        if (level?.mID == KnownNumbers.ArenaLevel)
        {
            return services.Arena.Begin(connection, level, asked.strActorUUID);
        }

        var battle = new OpenBattle
        {
            GameUUID = Guid.NewGuid().ToString("N"),
            Level = level?.mID ?? 0,
            Begun = Milliseconds,
            Worth = level is null ? 0 : FightValue.Of(services.Tables, account.Assets, Campaign.LineUpFor(account, level)),
        };
        if (level?.Kind == enPVEType.emPVETeamBoss)
        {
            battle.Clan = services.Clans.Of(account.Id) is { } clan && Bosses.IsAwake(clan, level.mID) ? clan.Id : "";
        }

        if (!asked.bClientGame || level is null
            || !Campaign.MayFight(services.Tables, account, level) || (level.Kind == enPVEType.emPVETeamBoss && battle.Clan.Length == 0)
            || !services.Accounts.Try(account.Id, holding =>
            {
                holding.Account.Battle = battle;
                return holding.Take(Cells.Triples(level.mCost));
            }))
        {
            return new() { scStartRoom = new() { iResult = 1, bClientGame = asked.bClientGame } };
        }

        connection.Send(new() { iCmd = GAMECMD.CMD_ROOM_START, scStartRoom = new() { bClientGame = true } });
        var order = _fighters.Order(level, _fighters.Robot(level), _fighters.Player(account, connection.ClientVersion));
        order.strGameUUID = battle.GameUUID;
        return new() { iCmd = GAMECMD.CMD_CREATE_GAME, scCreateGame = order };
    }

    [Answers(GAMECMD.CMD_FINISH_GAME)]
    public SCMessage? Finish(Connection connection, CSMessage request)
    {
        var said = request.csFinishGame ?? new();
        // Whoever plays an attack knows how it stands; the player can only give up.
        if (said.strGameUUID.Length == 0 && services.Hosts.GiveUp(connection))
        {
            return null;
        }

        var battle = services.AccountOf(connection).Battle;
        var isKnown = battle?.GameUUID == said.strGameUUID;
        if (said.strGameUUID.Length > 0 && (!isKnown || battle?.Result is not null))
        {
            // The line broke before the player heard it, or a later battle has taken its place.
            return new() { iCmd = GAMECMD.CMD_GAME_FINISH, scGameResult = isKnown ? battle!.Result : new() { strGameUUID = said.strGameUUID } };
        }

        if (battle is not { Result: null } || services.Tables.Find<Rows.PvELevelItem>(battle.Level) is not { } level)
        {
            return null;
        }

        var hasWon = !said.bForcedefeat && ScoreOf(RoomSide.enRoomSide_Blue) > ScoreOf(RoomSide.enRoomSide_Red);
        // The client is its own judge, so what can't be true is a defeat that brings nothing.
        var isTrue = IsPossible(battle, level, hasWon);
        var isWin = hasWon && isTrue;
        var before = services.AccountOf(connection).Segment;
        var result = new PlayerGameResult();
        var isFirst = Campaign.IsFirst(services.AccountOf(connection), level);
        var damage = isTrue && level.Kind == enPVEType.emPVETeamBoss
            ? services.Clans.Bosses.Credible(level, services.AccountOf(connection).Assets, DamageIn(said))
            : 0;
        // The chests of a clan's boss are won once a day.
        var comesOnce = isFirst || level.Kind == enPVEType.emPVETeamBoss;
        Spoils.Bring(services, connection.AccountId, Book, comesOnce, result);
        if (isWin)
        {
            Passes.List(services.Accounts, services.AccountOf(connection), level.mID);
        }

        if (!said.bForcedefeat)
        {
            services.Clans.Fought(connection.AccountId, isWin);
            services.Clans.Hit(connection.AccountId, battle, damage);
        }

        var account = services.AccountOf(connection);
        (result.oldSegment, result.segment) = (before, account.Segment);
        result.iGameResult = isWin ? enGameResule.enGameResule_Win : enGameResule.enGameResule_Fail;
        result.iGameRule = RoomGameRule.enRoomGameRule_Commander;
        result.iSelfSide = RoomSide.enRoomSide_Blue;
        (result.iRank, result.iBossDamage) = (1, damage);
        (result.iRedScore, result.iBlueScore) = (ScoreOf(RoomSide.enRoomSide_Red), ScoreOf(RoomSide.enRoomSide_Blue));
        var finish = new CMD_GAME_FINISH_SC { result = result, strGameUUID = battle.GameUUID };
        finish.memberList.Add(MemberOf(services, account));
        services.Accounts.Change(account.Id, changed => changed.Battle!.Result = finish);
        if (isWin)
        {
            connection.Send(TokenTrack.Notice(services, account));
        }

        return new() { iCmd = GAMECMD.CMD_GAME_FINISH, scGameResult = finish };

        void Book(Holding holding, List<Award> things)
        {
            holding.Account.Segment.iGuideStep |= said.iGuideStep;
            if (!said.bForcedefeat)
            {
                if (isTrue && level.Kind == enPVEType.emPVETeamBoss)
                {
                    Spoils.BookBoss(holding, level, isWin, damage, result, things);
                }
                else if (isTrue)
                {
                    Spoils.Book(holding, level, isWin, isFirst, services.Now, result, things);
                }

                var lineUp = Campaign.LineUpFor(holding.Account, level);
                if (isWin && isFirst)
                {
                    Scores.AddCups(holding.Account, services.Tables, isWin, services.Time.GetLocalNow(), lineUp);
                }

                var opponents = isTrue ? Cells.Triples(level.mCards).Count(card => card.Type > 0) : 0;
                HeroWeeks.Count(holding.Account, lineUp, Math.Min(ScoreOf(RoomSide.enRoomSide_Blue), opponents), services.Time.GetLocalNow());
                Campaign.Note(services.Tables, holding.Account, level, isWin, services.Now, isTrue);
                FightRecords.Count(holding.Account.Segment, (int)RoomGameRule.enRoomGameRule_Commander, isWin);
                if (isWin && level.Kind == enPVEType.emPVEBoss)
                {
                    HeroWeeks.Count(holding.Account, RankType.enKillBossCount, 1, services.Time.GetLocalNow());
                }

                if (isWin && level.Kind != enPVEType.emPVETeamBoss)
                {
                    TokenTrack.Win(services, holding.Account);
                    Passes.Note(holding.Account, level, (Milliseconds - battle.Begun) / 1000);
                }
            }
            else if (level.Kind != enPVEType.emPVETeamBoss)
            {
                // Bosses and foreign lands let everybody in only so often a day, also those who leave before they are beaten.
                Campaign.Note(services.Tables, holding.Account, level, isWin: false, services.Now, isTrue: false);
            }
        }

        static int DamageIn(CMD_FINISH_GAME_CS said) =>
            said.lstPlayerProperty.Find(value => value.key == (int)enPlayerProperty.enPlayerProperty_BossDamageHP)?.value ?? 0;

        int ScoreOf(RoomSide side) => said.gameResult.Find(score => score.iSide == side)?.iScore ?? 0;
    }

    /// <summary>
    /// The lesson in cards, and practice with them. The client fights it like a level, but nothing is noted, and so nothing can be won.
    /// </summary>
    private CMD_CREATE_GAME_SC Lesson(Account account, int version)
    {
        var decks = new CardDecks(services.Tables);
        var opponent = _fighters.Robot(services.Tables.Find<Rows.PvELevelItem>(OpponentOfLesson)!);
        var lesson = Fighters.Order(RoomGameRule.enRoomGameRule_Commander, BattleKinds.CardMap,
        [
            decks.Deal(opponent, null, CardDecks.HelpersOfLesson),
            decks.Deal(_fighters.Player(account, version), null, CardDecks.HelpersOfLesson),
        ]);
        (lesson.gameContext!.bGuideBattle, lesson.strGameUUID) = (true, Guid.NewGuid().ToString("N"));
        return lesson;
    }

    /// <summary>The maker of a room begins its battle. The answer goes first, then the battle speaks.</summary>
    private SCMessage BeginRoom(Connection connection)
    {
        var room = services.Rooms.Of(connection.AccountId);
        var refusal = room is null ? ErrorCode.en_ErrorCode_NotInRoom
            : room.Maker.Account != connection.AccountId ? ErrorCode.en_ErrorCode_NotRoomOwner
            : services.Rooms.Begin(room);
        var answer = new SCMessage { iCmd = GAMECMD.CMD_ROOM_START, scStartRoom = new() { iResult = refusal == 0 ? 0 : 1, iErrorCode = refusal } };
        if (refusal is 0 or ErrorCode.en_ErrorCode_NoBattlefield)
        {
            // The others would see nothing until the battle speaks, or wait without knowing why.
            services.Rooms.Tell(room!, answer, room!.Maker);
        }

        return answer;
    }

    /// <summary>How a result lists the player whom it is for.</summary>
    internal static GameMemberList MemberOf(Services services, Account account) => new()
    {
        strUUID = account.Id,
        strPlayerName = account.Name,
        strTeamName = services.Clans.Of(account.Id)?.Stored.strTeamName ?? "",
        iHeadID = account.Head,
        iSide = RoomSide.enRoomSide_Blue,
        iTankID = account.Assets.iCurrentTank,
        iRank = 1,
        iPlayerLV = account.Segment.iPlayerLevel,
        iPlayerEXP = account.Segment.iPlayerExp,
    };

    /// <summary>Whether a battle can have ended so by now. The stronger the winner, the sooner it is over.</summary>
    private bool IsPossible(OpenBattle battle, Rows.PvELevelItem level, bool isWin)
    {
        var (winner, loser) = isWin ? (battle.Worth, level.mLevelFightValue) : (level.mLevelFightValue, battle.Worth);
        var shortest = Math.Max(ShortestBattle, (double)ShortestOfEquals * loser / Math.Max(winner, 1));
        // A clock that was set back proves nothing.
        var lasted = Milliseconds - battle.Begun;
        return (lasted < 0 || lasted >= shortest) && (!isWin || level.mID < FirstHardLevel || battle.Worth >= level.mLevelFightValue / 2);
    }
}

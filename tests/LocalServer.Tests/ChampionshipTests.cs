using Pimm.Shared.Wire;

namespace Pimm.LocalServer.Tests;

/// <summary>Two friends of one group in championships, with a stand-in for the process that plays the battles.</summary>
public sealed class ChampionshipTests : IAsyncDisposable
{
    private static readonly CSMessage SigningUp = new() { iCmd = GAMECMD.CMD_TEAM_JOIN_MATCH, csTeamJoinMatch = new() };
    private static readonly CSMessage Coming = new() { iCmd = GAMECMD.CMD_CHAMPIONSHIP_CLICK_ATTEND, csChampionshipClickAttend = new() };
    private static readonly CSMessage GivingUp = new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = new() { bForcedefeat = true } };
    private static readonly CSMessage Home = new() { iCmd = GAMECMD.CMD_QUERY_ROOM, csQueryRoom = new() { bIsHome = true } };

    private readonly StandIns _battles = new();
    private readonly TestServer _server;
    private readonly TestClient _ann, _ben;

    public ChampionshipTests()
    {
        _server = new(GrownPlayers.Tables(), options => options with { StartBattle = _battles.Begin });
        (_ann, _ben) = (_server.Connect("Ann"), _server.Connect("Ben"));
        var clan = _ann.Ask(
            new() { iCmd = GAMECMD.CMD_CREATE_TEAM, csCreateTeam = new() { strTeamName = "Otters", iTeamFlagID = 1 } },
            heard => heard.scCreateTeam).stTeamInfo!.strTeamUUID;
        _ben.Ask(new() { iCmd = GAMECMD.CMD_REQ_JOIN_TEAM, csReqJoinTeam = new() { strTeamUUID = clan } }, heard => heard.scReqJoinTeam);
        Appoint(true);
        _ann.Send(new()
        {
            iCmd = GAMECMD.CMD_TEAM_GROUP_INVITE,
            csTeamGroupInvite = new() { strUUID = _ben.Account, strTeamUUID = clan, strGroupUUID = _ann.Account },
        });
        var asked = _ben.Hear(heard => heard.scTeamNotifyGroupInvite);
        var accepted = _ben.Ask(
            new() { iCmd = GAMECMD.CMD_TEAM_GROUP_INVITE_ANSWER, csTeamGroupInviteAnswer = new() { strGoupUUID = asked.strGroupUUID, strTeamUUID = clan } },
            heard => heard.scTeamGroupInviteAnswer);
        Assert.Equal(0, accepted.iResult);
    }

    public async ValueTask DisposeAsync()
    {
        _ann.Dispose();
        _ben.Dispose();
        await _server.DisposeAsync();
    }

    [Fact]
    public void Friends_wait_for_each_other_and_each_keeps_the_place_up_to_which_he_has_fought()
    {
        LineUp(_ann, 0, 1);
        LineUp(_ben, 1, 0);
        SignUp();
        Assert.Equal("Ann", _ben.Hear(Call).strActorName);
        _ann.Hear(Call);
        var wait = _ann.Ask(Coming, heard => heard.scTeamQueue);
        Assert.Equal("Ben", wait.strWaitsFor);
        Assert.Equal(
            [("Ann", ClanRules.FighterIsReady), ("Ben", ClanRules.MemberIsHere)],
            wait.szActorList.Select(fighter => (fighter.strName, fighter.iState)));
        Assert.Equal("", _ben.Ask(Coming, heard => heard.scTeamQueue).strWaitsFor);
        var battle = _battles.Take();
        var game = MessageCodec.Read<CMD_CREATE_GAME_SC>(battle.Hear()!.Value.Body).gameContext!;
        Assert.Equal((RoomGameRule.enRoomGameRule_Championship, 3, 3), (game.iRuleID, game.blueSideList.Count, game.redSideList.Count));
        Assert.Equal(
            [_ann.Account, _ben.Account],
            game.blueSideList.Where(player => !player.bLocalRobot).Select(player => player.strUUID).OrderBy(player => player != _ann.Account));

        // Whatever the order of their line-ups, both send their best hero, and who waits sees that one.
        Assert.All(game.blueSideList.Where(player => !player.bLocalRobot), player =>
            Assert.Equal(wait.szActorList.Find(fighter => fighter.strActorUUID == player.strUUID)!.iTankId, player.gameTank!.iTankID));
        battle.Report(blue: 30, red: 7);
        foreach (var player in new[] { _ann, _ben })
        {
            Assert.Equal(2, player.Hear(heard => heard.scChampionshipResult).iCurRank);
            Assert.Equal(enGameResule.enGameResule_Win, player.Hear(heard => heard.scGameResult).result!.iGameResult);
        }

        battle.End();

        // Ben stays at home. He is called until the final begins, and it is Ann's.
        _ben.Send(Home);
        Assert.False(_ben.Hear(Call).bIsOver);
        _ann.Ask(new()
        {
            iCmd = GAMECMD.CMD_CREATE_ROOM,
            createRoom = new() { iRule = game.iRuleID, iRoomType = RoomType.RoomType_MatchRoom },
        }, heard => heard.scTeamQueue);
        Assert.Empty(_battles);
        _server.Time.Ahead += TimeSpan.FromSeconds(20);
        battle = _battles.Take();
        while (!_ben.Hear(Call).bIsOver)
        {
        }

        Assert.Equal(ErrorCode.en_ErrorCode_WeedOut, _ben.Ask(Coming, heard => heard.scErrorMsg).iErrorCode);
        battle.Report(blue: 30, red: 7);
        Assert.Equal(1, _ann.Hear(heard => heard.scChampionshipResult).iCurRank);
        _ann.Hear(heard => heard.scGameResult);
        battle.End();
        Assert.Equal(["1", "2"], PlacesOf(_ann).Concat(PlacesOf(_ben)));
    }

    [Fact]
    public void Nobody_waits_for_who_stays_away_and_a_win_brings_cups_to_player_and_clan()
    {
        SignUp();
        _ben.Hear(Call);
        _ann.Hear(Call);
        _ben.Send(new() { iCmd = GAMECMD.CMD_CHAMPIONSHIP_CLICK_ATTEND, csChampionshipClickAttend = new() { bDeclines = true } });
        _ben.Ask(new() { iCmd = GAMECMD.CMD_TEAM_GET_PLAYER_TEAM_INFO }, heard => heard.scReqPlayerTeamInfo);
        _ann.Send(Coming);
        var battle = _battles.Take();
        Assert.False(_ben.Hear(Call).bNobodyCame);
        var report = new CMD_FINISH_GAME_CS
        {
            memberList = { new() { strUUID = _ann.Account } },
            gameResult = { new() { iSide = RoomSide.enRoomSide_Blue, iScore = 30 } },
        };
        battle.Report(new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = report });
        var result = _ann.Hear(heard => heard.scGameResult).result!;
        Assert.Equal(10, result.segment!.iCup - result.oldSegment!.iCup);
        Assert.Equal(10, _ann.Ask(new() { iCmd = GAMECMD.CMD_TEAM_GET_PLAYER_TEAM_INFO }, heard => heard.scReqPlayerTeamInfo).iTeamCupNum);
    }

    [Fact]
    public void Whoever_leaves_a_lost_battle_loses_as_many_cups_as_who_stays()
    {
        FightOut(Begin(), blue: 30);
        var battle = Come();
        _ben.Send(GivingUp);
        Assert.Equal("Ben", _ann.Hear(heard => heard.scErrorMsg).strErrorMsg);
        FightOut(battle, red: 30);
        Assert.All([_ann, _ben], player =>
            Assert.Equal(5, player.Ask(new() { iCmd = GAMECMD.CMD_QUERY_SEGMENT }, heard => heard.scSegment).segmentInfo!.iCup));

        void FightOut(StandIn battle, int blue = 0, int red = 0)
        {
            var report = new CMD_FINISH_GAME_CS { memberList = { new() { strUUID = _ann.Account }, new() { strUUID = _ben.Account } } };
            report.gameResult.Add(new() { iSide = RoomSide.enRoomSide_Blue, iScore = blue });
            report.gameResult.Add(new() { iSide = RoomSide.enRoomSide_Red, iScore = red });
            battle.Report(new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = report });
            _ann.Hear(heard => heard.scGameResult);
            battle.End();
        }
    }

    [Fact]
    public void A_group_of_which_nobody_comes_hears_that_it_is_out()
    {
        SignUp();
        _ann.Hear(Call);
        _server.Time.Ahead += TimeSpan.FromMinutes(10);
        Assert.True(_ann.Hear(Call).bNobodyCame);
    }

    [Fact]
    public void A_group_that_was_dissolved_before_its_call_can_sign_up_again()
    {
        Assert.Equal(0, _ann.Ask(SigningUp, heard => heard.scTeamJoinMatch).iResult);
        Appoint(false);
        _server.Time.Ahead += TimeSpan.FromSeconds(30);
        Appoint(true);
        SignUp();
    }

    [Fact]
    public void When_all_lines_break_at_once_the_battle_is_lost_and_no_other_one_is_called()
    {
        var battle = Begin();

        // Only a battle of which something is heard notices who leaves.
        Assert.NotNull(battle.Hear());
        _server.Leave(_ann, _ben);
        _server.Time.Ahead += _server.Options.DesertionPatience;
        Assert.True(battle.IsEnded);
        using var ann = _server.Connect();
        ann.Login(_ann.Account, _ann.Token);
        Assert.True(SpinWait.SpinUntil(() => PlacesOf(ann).SequenceEqual(["3"]), LongWait.Time));
        Assert.Equal(ErrorCode.en_ErrorCode_Chamapionship_GameOver, ann.Ask(Coming, heard => heard.scErrorMsg).iErrorCode);
        Assert.Empty(_battles);
    }

    [Fact]
    public void Who_closes_the_game_in_a_battle_is_back_in_it_after_a_new_start()
    {
        var battle = Begin();
        Assert.Equal(BattleWord.Create, battle.Hear()!.Value.Word);
        _server.Leave(_ann, _ben);
        using var ben = _server.Connect();
        ben.Login(_ben.Account, _ben.Token);
        Assert.Equal(PlayerState.enPlayerState_InChampionship, ben.Ask(new() { iCmd = GAMECMD.CMD_QUERY_CURSTATE }, heard => heard.scCurState).iPlayerState);
        var standing = ben.Ask(new() { iCmd = GAMECMD.CMD_CHAMPIONSHIP_CLICK_ATTEND }, heard => heard.scClickAttendSc);
        Assert.Equal((3, 150), (standing.iCurRank, standing.awardList.Single().iVal));
        Assert.Equal(["Ann", "Ben"], standing.szActorList.Select(fighter => fighter.strName).Order());
        Assert.Equal((BattleWord.Join, _ben.Account), battle.Hear() is { } line ? (line.Word, MessageCodec.Read<stGamePlayer>(line.Body).strUUID) : default);
        _server.Time.Ahead += _server.Options.DesertionPatience;
        Assert.False(battle.IsEnded);
    }

    [Fact]
    public void Whoever_loses_his_line_while_he_waits_comes_again_unless_the_others_have_begun()
    {
        SignUp();
        _ann.Hear(Call);
        _ann.Ask(Coming, heard => heard.scTeamQueue);
        _server.Leave(_ann);
        using var back = _server.Connect();
        back.Login(_ann.Account, _ann.Token);
        Assert.Equal("Ben", back.Ask(Coming, heard => heard.scTeamQueue).strWaitsFor);

        _server.Leave(back);
        _ben.Send(Coming);
        _battles.Take();
        using var late = _server.Connect();
        late.Login(_ann.Account, _ann.Token);
        Assert.Equal(ErrorCode.en_ErrorCode_StartGame, late.Ask(Coming, heard => heard.scErrorMsg).iErrorCode);
        Assert.NotNull(late.Ask(new() { iCmd = GAMECMD.CMD_TEAM_QUEUE }, heard => heard.scQuitTeamQueue));
    }

    [Fact]
    public async Task What_was_certain_is_paid_also_when_the_server_ends_in_between()
    {
        var battle = Begin();
        battle.Report(blue: 30, red: 7);
        _ann.Hear(heard => heard.scGameResult);
        await _server.Restart();
        using var ann = _server.Connect();
        ann.Login(_ann.Account, _ann.Token);
        Assert.True(SpinWait.SpinUntil(() => PlacesOf(ann).SequenceEqual(["2"]), LongWait.Time));
    }

    [Fact]
    public void A_battle_that_breaks_off_is_fought_again_and_a_fourth_championship_is_refused()
    {
        var battle = Begin();
        battle.End();
        Assert.True(_ann.Hear(heard => heard.scChampionshipResult).bIsAgain);
        for (var championship = 1; ; championship++)
        {
            battle = Come();
            foreach (var player in new[] { _ann, _ben })
            {
                player.Send(GivingUp);
                player.Ask(new() { iCmd = GAMECMD.CMD_PING }, heard => heard.scPing);
            }

            battle.Report(new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = new() { bForcedefeat = true } });
            Assert.True(SpinWait.SpinUntil(() => PlacesOf(_ann).Count == championship, LongWait.Time));
            if (championship == 3)
            {
                break;
            }

            SignUp();
        }

        Assert.Equal((int)ErrorCode.en_ErrorCode_ActorChampionshipLimit, _ann.Ask(SigningUp, heard => heard.scTeamJoinMatch).iResult);
    }

    private static CMD_CHAMPIONSHIP_INVITE_SC? Call(SCMessage heard) => heard.scChampionshipInvite;

    /// <summary>For which letters have brought the awards.</summary>
    private static List<string> PlacesOf(TestClient client) =>
        client.Ask(new() { iCmd = GAMECMD.CMD_MAIL_LIST }, heard => heard.scMailList).mailList
            .FindAll(letter => letter.iMailId == 17).ConvertAll(letter => letter.paramList[0].strVal);

    /// <summary>Saves a line-up.</summary>
    /// <param name="places">Those of the heroes in the list of all that the player has, from the front.</param>
    private static void LineUp(TestClient client, params int[] places)
    {
        var heroes = client.Ask(new() { iCmd = GAMECMD.CMD_QUERY_ASSETS }, heard => heard.scQueryAssets).assets!.szTankList
            .Index().Where(hero => !hero.Item.bisLock).ToList();
        var save = new CMD_SAVE_COMMANDER_TANK_CS { iCommanderType = enSaveCommanderType.enSaveCommanderType_Normal };
        save.lstTankListCommander.AddRange(places.Select(place =>
            new TankInfoCommander { iTankID = heroes[place].Item.iTankID, iTankUUID = EntryId.Of(heroes[place].Index, heroes[place].Item.iTankID) }));
        Assert.Equal(0, client.Ask(new() { iCmd = GAMECMD.CMD_SAVE_COMMANDER_TANK, csSaveCommanderTank = save }, heard => heard.scSaveCommanderTank).iResult);
    }

    /// <summary>Ann leads a group, or none any more.</summary>
    private void Appoint(bool isLeader) => Assert.Equal(0, _ann.Ask(
        new() { iCmd = GAMECMD.CMD_TEAM_APPOINT_COMMANDER, csAppointCommander = new() { strUUID = _ann.Account, bIsAppoint = isLeader } },
        heard => heard.scAppointCommander).iResult);

    private void SignUp()
    {
        Assert.Equal(0, _ann.Ask(SigningUp, heard => heard.scTeamJoinMatch).iResult);
        _server.Time.Ahead += TimeSpan.FromSeconds(30);
    }

    private StandIn Begin()
    {
        SignUp();
        return Come();
    }

    private StandIn Come()
    {
        _ann.Hear(Call);
        _ben.Hear(Call);
        _ann.Send(Coming);
        _ben.Send(Coming);
        return _battles.Take();
    }
}

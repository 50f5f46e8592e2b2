namespace Pimm.LocalServer.Tests;

/// <summary>Clans, as two players of one server live in them.</summary>
public sealed class ClanTests : IAsyncDisposable
{
    private const int Price = 2000;

    private readonly TestServer _server;
    private readonly TestClient _ada;
    private readonly TestClient _bo;

    public ClanTests()
    {
        _server = new(GrownPlayers.Tables());
        (_ada, _bo) = (_server.Connect("Ada"), _server.Connect("Bo"));
    }

    public async ValueTask DisposeAsync()
    {
        _ada.Dispose();
        _bo.Dispose();
        await _server.DisposeAsync();
    }

    [Fact]
    public async Task A_clan_is_founded_asked_and_left()
    {
        var gold = _ada.Assets().iGold;
        var founded = _ada.Ask(Founding("Otters", em_team_type.em_team_type_aprove)).scCreateTeam!;
        Assert.Equal((0, "Otters", 10), (founded.iResult, founded.stTeamInfo!.strTeamName, founded.stTeamInfo.iTeamMaxMemberCount));
        Assert.Equal(gold - Price, _ada.Receive().scPushAsset!.updateAssets!.iGold);
        var id = founded.stTeamInfo.strTeamUUID;

        // Whoever asks is let in by the captain, and both hear of it.
        Assert.Equal(id, Search(_bo, "tter").Single().strTeamUUID);
        Assert.Equal(0, _bo.Ask(Joining(id)).scReqJoinTeam!.iResult);
        Assert.Equal(id, _ada.Receive().scJoinFightTeamNotice!.strTeamUUID);
        Assert.True(Search(_bo, founded.stTeamInfo.strTeamUIDCode).Single().iApplyTime > 0);
        Assert.True(_ada.Ask(GAMECMD.CMD_TEAM_APPLY_RED).scApplyRed!.bIsRed);
        Assert.Equal("Bo", _ada.Ask(GAMECMD.CMD_TEAM_GET_APPLY_LIST).scGetApplyList!.stApplyList.Single().strName);
        _ada.Send(Answering(_bo));
        Assert.Equal("Bo", _ada.Receive().scTeamMsgNotice!.strPlayerName);
        Assert.Equal(0, _ada.Receive().scApplyProcess!.iResult);
        Assert.Equal(id, _bo.Receive().scJoinFightTeamNotice!.strTeamUUID);
        Assert.Equal(NoticeTeamMsgType.en_TeamMsgType_PlayerJoin, _bo.Receive().scTeamMsgNotice!.iType);
        Assert.Equal(["Ada", "Bo"], Members(_bo, id).Select(member => member.strName));

        // The captain can't go before somebody else is captain.
        Assert.NotEqual(0, _ada.Ask(GAMECMD.CMD_QUIT_TEAM).scQuitTeam!.iResult);
        Assert.Equal(0, Rank(_ada, _bo, TeamMemberRight.en_Right_Captain));
        Assert.Equal(TeamMemberRight.en_Right_Captain, _bo.Receive().scReqPlayerTeamInfo!.iSelfRight);
        Assert.Equal(TeamMemberRight.en_Right_ViceCaptain, _ada.Ask(GAMECMD.CMD_TEAM_GET_PLAYER_TEAM_INFO).scReqPlayerTeamInfo!.iSelfRight);
        await _server.Restart();
        using var back = Return(_ada);
        Assert.Equal((id, "Otters"), back.Ask(GAMECMD.CMD_TEAM_LOGIN).scTeamLogin is { } login ? (login.strTeamUUID, login.strTeamName) : default);
        Assert.Equal(0, back.Ask(GAMECMD.CMD_QUIT_TEAM).scQuitTeam!.iResult);
        Assert.Equal("", back.Ask(GAMECMD.CMD_TEAM_LOGIN).scTeamLogin!.strTeamUUID);
        Assert.Single(Members(back, id));
    }

    [Fact]
    public void Only_those_who_may_change_a_clan()
    {
        var id = Together();
        using var cy = _server.Connect("Cy");
        var (expelling, editing) = (Expelling(_ada), Editing("Newts"));
        (string What, TestClient Who, CSMessage Request, int Error)[] refused =
        [
            ("a second clan", _bo, Founding("Newts"), 32),
            ("a name that is taken", cy, Founding("OTTERS"), 27),
            ("a name of blanks", cy, Founding("  "), 12),
            ("a name too wide", cy, Founding("水水水水水水水"), 12),
            ("a flag that isn't there", cy, Founding("Newts", flag: 99), 12),
            ("rank above one's own", _bo, Ranking(_ada, TeamMemberRight.en_Right_Member), 12),
            ("rank by others", cy, Ranking(_bo, TeamMemberRight.en_Right_Elder), 12),
            ("expel the captain", _bo, expelling, 12),
            ("edit as a member", _bo, editing, 38),
            ("edit from outside", cy, editing, 12),
            ("enlarge as a member", _bo, Enlarging(15), 38),
            ("enlarge by too much", _ada, Enlarging(20), 12),
            ("give nothing", _bo, Giving(0), 12),
            ("take gold", _bo, Giving(-50), 12),
            ("more gold than there is", _bo, Giving(2_000_000), 28),
            ("answer a question that nobody asked", _ada, Answering(cy), 12),
            ("join twice", _bo, Joining(id), 32),
            ("join nothing", cy, Joining("x"), 12),
        ];
        var before = State();
        foreach (var (what, who, request, error) in refused)
        {
            Assert.True(error == Result(who.Ask(request)), what);
            Assert.True(before == State(), $"{what}: changed something");
        }

        string State() => string.Join(' ', Members(cy, id).Select(member => $"{member.strName}{member.iMemberRight}{member.iTotalContribution}"))
            + $"{Search(cy, "").Count} {_ada.Assets().iGold} {_bo.Assets().iGold} {cy.Assets().iGold}";
    }

    [Fact]
    public void Gold_lets_a_clan_grow()
    {
        var id = Found("Otters");
        var gold = _ada.Assets().iGold;
        Assert.Equal(300, _ada.Ask(Giving(300)).scContributionTeam!.iGolds);
        Assert.Equal(gold - 300, _ada.Receive().scPushAsset!.updateAssets!.iGold);
        Assert.Equal(0, _ada.Ask(Enlarging(15)).scExpandCapacity!.iResult);
        _ada.Receive();
        var own = _ada.Ask(GAMECMD.CMD_TEAM_GET_PLAYER_TEAM_INFO).scReqPlayerTeamInfo!;
        Assert.Equal((2, 15, 5000), (own.iTeamLevel, own.iMemberMaxCount, own.iTeamLevelProcess));
        Assert.Equal(500, Members(_bo, id).Single().iTotalContribution);
    }

    [Fact]
    public void Whoever_is_expelled_hears_it_and_can_join_others()
    {
        Together();
        Assert.Equal(NoticeTeamMsgType.en_TeamMsgType_PlayerLeave, _ada.Ask(Expelling(_bo)).scTeamMsgNotice!.iType);
        Assert.Equal(0, _ada.Receive().scQuitForceFightTeam!.iResult);
        Assert.Equal(0, _bo.Receive().scQuitTeam!.iResult);
        Assert.Equal(0, _bo.Ask(Founding("Newts")).scCreateTeam!.iResult);
    }

    [Fact]
    public void Members_talk_to_each_other()
    {
        Together();
        _ada.Send(Saying("System_System_ ahoy "));
        Assert.Equal(("ahoy", "Ada"), _bo.Receive().scTeamChatNotice is { } line ? (line.strChatSend, line.iSendName) : default);
        Assert.Equal("ahoy", _ada.Receive().scTeamChatNotice!.strChatSend);

        // A slow network brings some lines together. So many are too much, and nothing at all is no line.
        _ada.SendAll(Enumerable.Range(1, 30).Select(static number => Saying($"{number}")));
        Assert.Equal(["1", "2"], [_bo.Receive().scTeamChatNotice!.strChatSend, _bo.Receive().scTeamChatNotice!.strChatSend]);
        Drain(_ada, _bo);
        _bo.Send(Saying("System_"));
        Assert.InRange(_bo.Ask(GAMECMD.CMD_TEAM_CHATHISTORY_QUEUE).scTeamChatHistoryQueue!.szChatHistoryList.Count, 3, 30);
    }

    [Fact]
    public async Task A_gift_waits_until_it_is_taken_once()
    {
        Together();
        // Whoever came today gives nothing, or new accounts would come, give and go.
        Assert.Equal((int)ErrorCode.en_ErrorCode_CameToday, _ada.Ask(Gift(_bo)).scSendMagicgift!.iResult);
        _server.Time.Ahead += TimeSpan.FromDays(1);
        Drain(_ada, _bo);
        Assert.Equal(0, _ada.Ask(Gift(_ada, _bo, _bo)).scSendMagicgift!.iResult);
        Assert.NotEqual(0, _ada.Ask(Gift(_bo)).scSendMagicgift!.iResult);
        _server.Time.Ahead += TimeSpan.FromDays(1);
        await _server.Restart();
        using var bo = Return(_bo);
        var record = bo.Ask(GAMECMD.CMD_GET_PLAYERRECORD).scGetPlayerrecord!.lstPlayerRecordInfoRecv.Single(record => record.strUUID == _ada.Account);
        Assert.False(record.lstMagicGiftInfo[0].bAlreadyGet);
        var taking = new CSMessage { iCmd = GAMECMD.CMD_RECV_MAGICGIFT, csRecvMagicgift = new() { strUUID = _ada.Account } };
        Assert.Equal("7#561#1", bo.Ask(taking).scRecvMagicgift!.strAward);
        Assert.NotEqual(0, bo.Ask(taking).scRecvMagicgift!.iResult);
        Assert.True(bo.Ask(GAMECMD.CMD_GET_PLAYERRECORD).scGetPlayerrecord!.lstPlayerRecordInfoRecv
            .Single(taken => taken.strUUID == _ada.Account).lstMagicGiftInfo[0].bAlreadyGet);
    }

    [Theory]
    [InlineData(99, 99, 0)]
    [InlineData(100, 0, 100)]
    public async Task Gifts_that_nobody_takes_come_by_themselves_before_they_are_too_many(int given, int waiting, int come)
    {
        const int Egg = 561;
        Together();
        await _server.Restart(accounts => accounts.Change(_bo.Account, account =>
        {
            for (var gift = 0; gift < given; gift++)
            {
                Gifts.Receive(account, accounts.Find(_ada.Account)!, $"7#{Egg}#1");
            }
        }));
        _server.Time.Ahead += TimeSpan.FromDays(1);
        using var bo = Return(_bo);
        // Neighbours may have given something, too.
        Assert.Equal(waiting, bo.Ask(GAMECMD.CMD_GET_PLAYERRECORD).scGetPlayerrecord!.lstPlayerRecordInfoRecv
            .Where(record => record.strUUID == _ada.Account).Sum(record => record.lstMagicGiftInfo.Count));
        await _server.Restart(accounts =>
            Assert.Equal(come, accounts.Find(_bo.Account)!.Island?.Due.Where(gift => gift.Element == Egg).Sum(gift => gift.Count) ?? 0));
    }

    [Fact]
    public void A_leader_has_a_group_of_those_who_accept()
    {
        var id = Together();
        Assert.Equal(38, _bo.Ask(Appointing(_bo)).scAppointCommander!.iResult);
        _ada.Ask(Appointing(_ada));
        Drain(_ada, _bo);
        Assert.Equal(30, _ada.Ask(Appointing(_bo)).scAppointCommander!.iResult);
        var group = Groups(_bo).Single().strGroupID;
        var accepting = new CSMessage { iCmd = GAMECMD.CMD_TEAM_GROUP_INVITE_ANSWER, csTeamGroupInviteAnswer = new() { strGoupUUID = group } };
        Assert.NotEqual(0, _bo.Ask(accepting).scTeamGroupInviteAnswer!.iResult);
        // Whoever isn't in it can't be sent away by its leader.
        var removing = new CSMessage { iCmd = GAMECMD.CMD_TEAM_GROUP_FORCE_LEAVE, csTeamGroupForceLeave = new() { strPlayerUUID = _bo.Account } };
        Assert.NotEqual(0, _ada.Ask(removing).scTeamGroupForceLeave!.iResult);
        _ada.Send(new CSMessage { iCmd = GAMECMD.CMD_TEAM_GROUP_INVITE, csTeamGroupInvite = new() { strUUID = _bo.Account } });
        Assert.Equal(("Ada", group), _bo.Receive().scTeamNotifyGroupInvite is { } asked ? (asked.strInviteName, asked.strGroupUUID) : default);
        _bo.Send(accepting);
        Assert.True(_bo.Receive().scGroupChange!.isAdd);
        Assert.Equal((0, "Ada", id), _bo.Receive().scTeamGroupInviteAnswer is { } reply ? (reply.iResult, reply.strPlayerName, reply.strTeamUUID) : default);
        Assert.Equal(["Ada", "Bo"], Groups(_bo).Single().stTeamGroupMember.Select(member => member.strName));

        // With its leader goes the group.
        _ada.Ask(Appointing(_ada, isAppointed: false));
        Drain(_ada);
        Assert.Empty(Groups(_ada));
    }

    [Fact]
    public void Whoever_was_away_hears_later_that_a_group_wants_him()
    {
        var id = Together();
        _ada.Ask(Appointing(_ada));
        Drain(_ada);
        _bo.Dispose();
        Assert.True(SpinWait.SpinUntil(() => Members(_ada, id).Find(member => member.strUUID == _bo.Account)!.bOnline != 1, LongWait.Time));

        _ada.Send(new CSMessage { iCmd = GAMECMD.CMD_TEAM_GROUP_INVITE, csTeamGroupInvite = new() { strUUID = _bo.Account } });
        Drain(_ada);
        using var bo = Return(_bo);
        bo.Assets();
        Assert.Equal(_ada.Account, Hear()?.strGroupUUID);
        Assert.Null(Hear());

        CMD_TEAM_NOTIFY_GROUP_INVITE_SC? Hear()
        {
            _server.Time.Ahead += TimeSpan.FromMinutes(1);
            bo.Send(new CSMessage { iCmd = GAMECMD.CMD_PING });
            CMD_TEAM_NOTIFY_GROUP_INVITE_SC? heard = null;
            for (var message = bo.Receive(); message.iCmd != GAMECMD.CMD_PING; message = bo.Receive())
            {
                heard = message.scTeamNotifyGroupInvite ?? heard;
            }

            return heard;
        }
    }

    [Fact]
    public void Whoever_is_back_after_his_game_was_ended_in_a_battle_fights_no_longer()
    {
        var id = Together();
        LineUp(enSaveCommanderType.enSaveCommanderType_Normal);
        Drain(_ada);
        Assert.NotNull(Start(level: 1));
        Assert.Equal(ClanRules.MemberFights, StateOfAda());
        _server.Time.Ahead += TimeSpan.FromSeconds(10);
        using var back = Return(_ada);
        Assert.Equal(ClanRules.MemberIsHere, StateOfAda());

        int StateOfAda() => Members(_bo, id).Find(member => member.strUUID == _ada.Account)!.bOnline;
    }

    [Fact]
    public async Task Activity_that_somebody_has_won_is_his_clans()
    {
        const int Won = 30;
        Found("Otters");
        await _server.Restart(accounts => accounts.Change(
            _ada.Account, account => new Holding(account, _server.Options.Tables).Give(Holding.Item(KnownNumbers.ActivityItem, Won))));
        Return(_ada).Dispose();
        await _server.Restart();
        using var back = Return(_ada);
        Assert.Equal(Won, back.Ask(GAMECMD.CMD_TEAM_GET_PLAYER_TEAM_INFO).scReqPlayerTeamInfo!.iTeamActivity);
        Assert.DoesNotContain(back.Assets().szItemList, item => item.iItemID == KnownNumbers.ActivityItem);
    }

    [Fact]
    public void Whoever_is_alone_finds_a_clan_full_of_life()
    {
        var clans = Search(_ada, "");
        Assert.Equal(12, clans.Count);
        Assert.True(clans.TrueForAll(clan => clan.iTeamMemberCount + 5 <= clan.iTeamMaxMemberCount));
        var open = clans.Find(clan => clan.iTeamType is em_team_type.em_team_type_open)!;
        Assert.Equal(0, _ada.Ask(Joining(open.strTeamUUID)).scReqJoinTeam!.iResult);
        Drain(_ada);

        var own = _ada.Ask(GAMECMD.CMD_TEAM_GET_PLAYER_TEAM_INFO).scReqPlayerTeamInfo!;
        var awake = Assert.Single(own.lstBossInfo, boss => boss.bEnable);
        Assert.Equal((open.strTeamUUID, open.iTeamMemberCount + 1, 5001), (own.strTeamUUID, own.iMemberCount, awake.iPVEID));
        Assert.Equal(own.iMemberCount, Members(_ada, own.strTeamUUID).DistinctBy(member => member.strName).Count());
        // All players find the same.
        Assert.Equal(
            Members(_ada, clans[^1].strTeamUUID).Select(member => member.strUUID),
            Members(_bo, clans[^1].strTeamUUID).Select(member => member.strUUID));
        Assert.NotEmpty(_bo.Ask(new CSMessage
        {
            iCmd = GAMECMD.CMD_TEAM_HONOR_QUEUE,
            csTeamHonorQueue = new() { strTeamUUID = clans[0].strTeamUUID },
        }).scTeamHonorQueue!.szHonorList);

        // At noon all gifts of a day have come.
        _server.Time.Ahead += TimeSpan.FromHours(36) - _server.Time.GetLocalNow().TimeOfDay;
        Drain(_ada);
        Assert.Equal(3, _ada.Ask(GAMECMD.CMD_GET_PLAYERRECORD).scGetPlayerrecord!.lstPlayerRecordInfoRecv.Count);
        Assert.NotEmpty(_ada.Ask(Ranking(5001)).scRankTeam!.szRankList);

        // Neighbours like gifts, too.
        var giving = new CMD_SEND_MAGICGIFT_CS();
        giving.lstPlayerGift.AddRange(Members(_ada, own.strTeamUUID).Select(member => new stGift { strUUID = member.strUUID }));
        var sent = _ada.Ask(new CSMessage { iCmd = GAMECMD.CMD_SEND_MAGICGIFT, csSendMagicgift = giving }).scSendMagicgift!;
        Assert.Equal((0, giving.lstPlayerGift.Count - 1), (sent.iResult, sent.lstPlayerGift.Count));

        // Whoever looks at somebody's card reads his clan there, and can visit his island.
        var other = Members(_ada, own.strTeamUUID)[0];
        var card = CardOf(other);
        Assert.Equal((other.strName, own.strTeamName), (card.actorBaseInfo!.strActorName, card.accountSegmentInfo!.strTeamName));
        Assert.NotEmpty(_ada.Ask(new CSMessage
        {
            iCmd = GAMECMD.CMD_QUERY_PLAYER_DIY_MAP,
            csQueryPlayerDIYMap = new() { iGameRule = RoomGameRule.enRoomGameRule_Commander, strQueryUUID = other.strUUID },
        }).scQueryPlayerDIYMap!.lstPlayerMap);

        // Nobody can be watched who was here hours ago.
        var others = Members(_ada, own.strTeamUUID).FindAll(member => member.strUUID != _ada.Account);
        Assert.Contains(others, member => member.bOnline == ClanRules.MemberFights);
        Assert.All(others, member => Assert.Equal(member.bOnline == ClanRules.MemberFights, CardOf(member).bCanWatch));

        CMD_QUERY_PLAYERINFO_SC CardOf(TeamMember member) =>
            _ada.Ask(new CSMessage { iCmd = GAMECMD.CMD_QUERY_PLAYERINFO, csPlayerInfo = new() { strUUID = member.strUUID } }).scPlayerInfo!;
    }

    [Fact]
    public async Task A_clan_keeps_up_with_its_best_player()
    {
        var id = Search(_ada, "").Find(clan => clan.iTeamType is em_team_type.em_team_type_open)!.strTeamUUID;
        _ada.Ask(Joining(id));
        Drain(_ada);
        var before = Members(_ada, id).Where(member => member.strUUID != _ada.Account).OrderBy(member => member.iPlayerLevel).ToList();
        var friend = before[0].strUUID;
        _ada.Ask(new CSMessage { iCmd = GAMECMD.CMD_FOLLOW, csFollow = new() { strUUID = friend, bIsFollow = true } });
        using var ada = await GrowStrong();
        Assert.Equal(before.Count, Others().Count(member => before.Exists(known => known.strUUID == member.strUUID)));

        // Whom she follows stays, though he may be the weakest.
        _server.Time.Ahead += TimeSpan.FromDays(7);
        Drain(ada);
        var newcomers = Newcomers();
        Assert.Equal(2, newcomers.Count);
        Assert.All(newcomers, newcomer => Assert.True(newcomer.iPlayerLevel > before[^1].iPlayerLevel));
        Assert.Equal((before.Count, true), (Others().Count, Others().Exists(member => member.strUUID == friend)));
        Drain(ada);
        Assert.Equal(2, Newcomers().Count);

        List<TeamMember> Newcomers() => Others().FindAll(member => !before.Exists(known => known.strUUID == member.strUUID));

        List<TeamMember> Others() => Members(ada, id).FindAll(member => member.strUUID != _ada.Account);
    }

    [Fact]
    public void Two_friends_in_a_clan_of_neighbours_both_find_a_place_in_a_group()
    {
        var id = Search(_ada, "").Find(clan => clan.iTeamType is em_team_type.em_team_type_open)!.strTeamUUID;
        TestClient[] friends = [_ada, _bo];
        foreach (var friend in friends)
        {
            friend.Assets();
            friend.Ask(Joining(id));
        }

        var gone = new List<string>();
        for (var day = 0; day < 9; day++)
        {
            _server.Time.Ahead += TimeSpan.FromDays(1);
            Array.ForEach(friends, Accept);
        }

        var group = Assert.Single(Groups(_ada));
        Assert.Equal(3, group.stTeamGroupMember.Count);
        Assert.Equal(["Ada", "Bo"], group.stTeamGroupMember.Select(member => member.strName).Intersect(["Ada", "Bo"]).Order());

        // Whoever has the group open sees who has made way.
        Assert.NotEmpty(gone);
        Assert.DoesNotContain(group.stTeamGroupMember, member => gone.Contains(member.strUUID));

        void Accept(TestClient friend)
        {
            friend.Send(new CSMessage { iCmd = GAMECMD.CMD_PING });
            for (var message = friend.Receive(); message.iCmd != GAMECMD.CMD_PING; message = friend.Receive())
            {
                if (message.scTeamNotifyGroupInvite is { } invitation)
                {
                    friend.Send(
                        new() { iCmd = GAMECMD.CMD_TEAM_GROUP_INVITE_ANSWER, csTeamGroupInviteAnswer = new() { strGoupUUID = invitation.strGroupUUID } });
                }

                if (message.scGroupChange is { isAdd: false } change)
                {
                    gone.Add(change.groupMember!.strUUID);
                }
            }
        }
    }

    [Fact]
    public async Task A_clan_of_neighbours_always_has_a_group_and_first_mates()
    {
        const int Weeks = 15;
        var id = Search(_ada, "").Find(clan => clan.iTeamType is em_team_type.em_team_type_open)!.strTeamUUID;
        _ada.Ask(Joining(id));
        Drain(_ada);
        using var ada = await GrowStrong();
        var (ranks, mates) = (Ranks(), FirstMates());
        var leaders = new HashSet<string>();
        for (var week = 0; week < Weeks; week++)
        {
            _server.Time.Ahead += TimeSpan.FromDays(7);
            Drain(ada);
            leaders.Add(Assert.Single(Groups(ada)).strDirectorUUID);
        }

        Assert.True(leaders.Count > 1);
        Assert.Equal(ranks, Ranks());
        Assert.Empty(mates.Intersect(FirstMates()));

        List<TeamMemberRight> Ranks() => [.. Members(ada, id).Select(member => member.iMemberRight).Order()];

        List<string> FirstMates() =>
            [.. Members(ada, id).Where(member => member.iMemberRight is TeamMemberRight.en_Right_ViceCaptain).Select(member => member.strUUID)];
    }

    [Fact]
    public async Task A_captain_who_answers_nobody_keeps_a_clan()
    {
        const int Weeks = 5;
        var id = Found("Otters");
        Live(1);
        Assert.Equal(0, _ada.Ask(Editing("Otters", em_team_type.em_team_type_aprove)).scChangeFightTeamInfo!.iResult);
        var before = Members(_ada, id).Count;
        using var ada = await GrowStrong();
        for (var week = 0; week < Weeks; week++)
        {
            _server.Time.Ahead += TimeSpan.FromDays(7);
            Drain(ada);
        }

        // Two have gone for those who still wait for an answer.
        Assert.InRange(Members(ada, id).Count, before - 2, before);
        Assert.True(before > 3);
    }

    [Fact]
    public void A_boss_pays_for_the_damage_that_a_team_can_have_done()
    {
        const int Boss = 5001;
        LineUp(enSaveCommanderType.enSaveCommanderType_TeamBoss);
        Assert.Null(Start(Boss));
        var id = Search(_ada, "").Find(clan => clan.iTeamType is em_team_type.em_team_type_open)!.strTeamUUID;
        _ada.Ask(Joining(id));
        Drain(_ada);

        // One small hero can't have done more than a chest's worth, whatever is said. The fourth fight has to wait until tomorrow.
        var coins = _ada.Assets().iUnionMoney;
        foreach (var (said, chests) in ((int, int)[])[(9_000, 0), (90_000_000, 1), (int.MaxValue, 2)])
        {
            Assert.NotEmpty(Start(Boss)!.gameContext!.blueSideList[0].AssetsData!.lstBossTankListCommander);
            _server.Time.Ahead += TimeSpan.FromSeconds(30);
            var result = Finish(damage: said);
            Assert.Equal(
                (said < 10_000 ? "" : "1#14#4", chests),
                (result.strAwardItem, result.segment!.lstGamePVEData.Single(boss => boss.iGamePVENodeID == Boss).iChests));
        }

        Assert.Null(Start(Boss));
        Assert.InRange(_ada.Ask(Ranking(Boss)).scRankTeam!.szRankList.Single(place => place.strUUID == _ada.Account).iDamageValue, 29_000, 29_100);
        Assert.Equal(coins + 2 * 4, _ada.Assets().iUnionMoney);
    }

    [Fact]
    public void The_chest_of_a_clan_is_opened_on_sundays_or_comes_by_letter()
    {
        const int Chest = 1201;
        GoTo(DayOfWeek.Monday);
        Found("Otters");
        LineUp(enSaveCommanderType.enSaveCommanderType_Normal);
        Assert.NotNull(Start(1));
        _server.Time.Ahead += TimeSpan.FromSeconds(30);
        Finish(isWin: true);
        var own = Live(5);
        Assert.True(own is { iChestID: Chest, iChestCrownNum: >= 20, iChestLeftEndSec: > 0, iChestLeftBeginSec: 0 });
        Assert.NotEqual(0, Buy().iResult);
        own = Live(1);
        Assert.True(own is { iChestLeftEndSec: 0, iChestLeftBeginSec: > 0 });
        Assert.Equal([0, 1], new[] { Buy(), Buy() }.Select(reply => reply.iResult));

        // Next week nobody opens it.
        GoTo(DayOfWeek.Monday);
        Start(1);
        _server.Time.Ahead += TimeSpan.FromSeconds(30);
        Finish(isWin: true);
        Live(7);
        Assert.Contains(_ada.Ask(GAMECMD.CMD_MAIL_LIST).scMailList!.mailList, letter => letter is { iMailId: 15, szAttachment.Count: > 0 });

        CMD_BUY_SHOPITEM_SC Buy() => _ada.Ask(new CSMessage { iCmd = GAMECMD.CMD_BUY_SHOPITEM, buyShopItem = new() { iShopID = Chest } }).scBuyShopItem!;
    }

    /// <summary>That pays prizes. Neighbours begin the next season with few cups.</summary>
    [Fact]
    public void A_clan_is_honoured_once_a_season_for_the_cups_that_it_had_in_it()
    {
        var id = Search(_ada, "").Find(clan => clan.iTeamType is em_team_type.em_team_type_open)!.strTeamUUID;
        _ada.Ask(Joining(id));
        Drain(_ada);
        Live(1);
        var before = Honours().Count;
        _server.Time.Ahead += Period.Season(_server.Time.GetLocalNow()).Left(_server.Time.GetLocalNow()) - TimeSpan.FromHours(1);
        Drain(_ada);
        var cups = Live(0).iTeamCupNum;
        Live(1);
        Assert.Equal((before + 1, _server.Services.Clans.Calendar.Reached(cups)!.mID), (Honours().Count, Honours()[^1].iHonorLevel));

        List<HonorList> Honours() =>
            _ada.Ask(new CSMessage { iCmd = GAMECMD.CMD_TEAM_HONOR_QUEUE, csTeamHonorQueue = new() { strTeamUUID = id } }).scTeamHonorQueue!.szHonorList;
    }

    [Fact]
    public void A_clan_is_called_into_a_room_and_talks_there()
    {
        Together();
        var room = _ada.Ask(Creating(code: 0)).scCreateRoom!.iRoomID;
        var call = new CSMessage { iCmd = GAMECMD.CMD_TEAM_FIGHTTEAM_INVITE, csTeamFightTeamInvite = new() { iRoomTypeText = 800 } };
        _ada.Send(call);
        Assert.Equal((0, 1), _ada.Receive().scTeamFightTeamInvite is { } sent ? (sent.iResult, sent.iHeard) : default);
        var heard = _bo.Receive().scTeamFightTeamInviteNotice!;
        Assert.Equal((room, "Ada", 1, 800), (heard.iRoomID, heard.iSendName, heard.iNowMember, heard.iRoomTypeText));

        // Not again within ten seconds, and nobody talks into a room from outside.
        _ada.Send(call);
        _bo.Send(Saying("Let me in!"));
        Assert.Equal(0, _bo.Ask(new CSMessage { iCmd = GAMECMD.CMD_JOIN_ROOM, joinRoom = new() { iRoomID = room } }).scJoinRoom!.iResult);
        Assert.NotNull(_ada.Receive().scRoomOtherJoin);
        _bo.Send(Saying("Here I am"));
        Assert.All([_ada, _bo], player =>
            Assert.Equal(("Bo", "Here I am"), player.Receive().scRoomChatNotice is { } line ? (line.iSendName, line.strChatSend) : default));

        // Nobody is called into a full room, and one with a code is only for those who know it.
        _server.Time.Ahead += TimeSpan.FromSeconds(11);
        room = _ada.Ask(Creating(code: 0, RoomGameRule.enRoomGameRule_Commander, map: 14)).scCreateRoom!.iRoomID;
        Drain(_bo);
        Assert.Equal(0, _bo.Ask(new CSMessage { iCmd = GAMECMD.CMD_JOIN_ROOM, joinRoom = new() { iRoomID = room } }).scJoinRoom!.iResult);
        Assert.NotNull(_ada.Receive().scRoomOtherJoin);
        Assert.Equal((int)ErrorCode.en_ErrorCode_RoomFull, _ada.Ask(call).scTeamFightTeamInvite!.iResult);
        _ada.Ask(Creating(code: 5));
        Drain(_bo);
        _ada.Send(call);
        Assert.NotNull(_ada.Ask(new CSMessage { iCmd = GAMECMD.CMD_PING }).scPing);
        Assert.NotNull(_bo.Ask(new CSMessage { iCmd = GAMECMD.CMD_PING }).scPing);

        static CSMessage Saying(string line) => new() { iCmd = GAMECMD.CMD_ROOM_CHAT_SEND, csRoomChatSend = new() { strChatSend = line } };

        static CSMessage Creating(int code, RoomGameRule rule = RoomGameRule.enRoomGameRule_Team, int map = 2) => new()
        {
            iCmd = GAMECMD.CMD_CREATE_ROOM,
            createRoom = new() { iRule = rule, iMap = map, iPasswd = code, bRequirePassWD = code > 0, iRoomType = RoomType.RoomType_PlayerRoom },
        };
    }

    private static CSMessage Joining(string clan) => new() { iCmd = GAMECMD.CMD_REQ_JOIN_TEAM, csReqJoinTeam = new() { strTeamUUID = clan } };

    private static CSMessage Founding(string name, em_team_type type = em_team_type.em_team_type_open, int flag = 1) =>
        new() { iCmd = GAMECMD.CMD_CREATE_TEAM, csCreateTeam = new() { strTeamName = name, iTeamFlagID = flag, iTeamType = type } };

    private static CSMessage Editing(string name, em_team_type type = em_team_type.em_team_type_open) =>
        new() { iCmd = GAMECMD.CMD_TEAM_CHANGE_INFO, csChangeFightTeamInfo = new() { strFightTeamName = name, iFlag = 1, iTeamType = type } };

    private static CSMessage Answering(TestClient whom) => new()
    {
        iCmd = GAMECMD.CMD_TEAM_APPLY_PROCESS,
        csApplyProcess = new() { strPlayerUUID = whom.Account, iOpType = TeamApplyOpType.en_TeamApplyOpType_Access },
    };

    private static CSMessage Ranking(TestClient whom, TeamMemberRight right) =>
        new() { iCmd = GAMECMD.CMD_TEAM_CHANGE_RIGHT, csTeamChangeRight = new() { strUUID = whom.Account, iRight = right } };

    private static CSMessage Expelling(TestClient whom) =>
        new() { iCmd = GAMECMD.CMD_QUIT_FORCE_TEAM, csQuitForceFightTeam = new() { strUUID = whom.Account } };

    private static CSMessage Giving(int gold) => new() { iCmd = GAMECMD.CMD_CONTRIBUTION_TEAM, csContributionTeam = new() { iGolds = gold } };

    private static CSMessage Enlarging(int members) => new() { iCmd = GAMECMD.CMD_TEAM_EXPANDCAPACITY, csExpandCapacity = new() { iID = members } };

    private static CSMessage Ranking(int boss) => new() { iCmd = GAMECMD.CMD_RANK_TEAM, csRankTeam = new() { iPVEID = boss } };

    private static CSMessage Saying(string text) => new() { iCmd = GAMECMD.CMD_TEAM_CHAT_SEND, csTeamChatSend = new() { strChatSend = text } };

    private static CSMessage Appointing(TestClient whom, bool isAppointed = true) =>
        new() { iCmd = GAMECMD.CMD_TEAM_APPOINT_COMMANDER, csAppointCommander = new() { strUUID = whom.Account, bIsAppoint = isAppointed } };

    private static CSMessage Gift(params TestClient[] whom)
    {
        var gifts = new CMD_SEND_MAGICGIFT_CS();
        gifts.lstPlayerGift.AddRange(whom.Select(player => new stGift { strUUID = player.Account, strAward = "1#2#99999" }));
        return new() { iCmd = GAMECMD.CMD_SEND_MAGICGIFT, csSendMagicgift = gifts };
    }

    private static List<TeamGroup> Groups(TestClient who) => who.Ask(GAMECMD.CMD_TEAM_GET_GROUPLIST).scGetTeamGroupList!.stTeamGroup;

    private static int Rank(TestClient who, TestClient whom, TeamMemberRight right)
    {
        who.Send(Ranking(whom, right));
        // First come the news for all.
        Assert.Equal(right, who.Receive().scTeamMsgNotice!.iNewRight);
        whom.Receive();
        return who.Receive().scTeamChangeRight!.iResult;
    }

    private static List<TeamListInfo> Search(TestClient who, string name) =>
        who.Ask(new CSMessage { iCmd = GAMECMD.CMD_TEAM_SEARCH, csTeamsearch = new() { strTeamName = name } }).scTeamsearch!.lstTeamInfo;

    private static List<TeamMember> Members(TestClient who, string clan) =>
        who.Ask(new CSMessage { iCmd = GAMECMD.CMD_TEAM_GET_MEMBER_LIST, csGetMemberList = new() { strTeamUUID = clan } }).scGetMemberList!.stTeamMembetList;

    /// <summary>What a reply of any command says about its success.</summary>
    private static int Result(SCMessage reply) => typeof(SCMessage).GetProperties().Where(member => member.Name.StartsWith("sc", StringComparison.Ordinal))
        .Select(member => member.GetValue(reply)).OfType<object>().Select(body => (int)body.GetType().GetProperty("iResult")!.GetValue(body)!).Single();

    private static void Drain(params TestClient[] clients)
    {
        foreach (var client in clients)
        {
            client.Send(new CSMessage { iCmd = GAMECMD.CMD_PING });
            client.Hear(GAMECMD.CMD_PING);
        }
    }

    private string Found(string name)
    {
        var id = _ada.Ask(Founding(name)).scCreateTeam!.stTeamInfo!.strTeamUUID;
        _ada.Receive();
        return id;
    }

    /// <summary>Both are in one clan, with Ada as its captain.</summary>
    private string Together()
    {
        var id = Found("Otters");
        _bo.Ask(Joining(id));
        Drain(_ada, _bo);
        return id;
    }

    private TestClient Return(TestClient player)
    {
        var client = _server.Connect();
        client.Login(player.Account, player.Token);
        Drain(client);
        return client;
    }

    /// <summary>Ada comes back with heroes who are better than those of most neighbours.</summary>
    private async Task<TestClient> GrowStrong()
    {
        await _server.Restart(accounts => accounts.Change(_ada.Account, account => account.Assets.szTankList.ForEach(
            hero => (hero.iQuality, hero.iLevel, hero.iHealthLv, hero.iCommonAttackLv, hero.iSuperSkillLv) = (9, 150, 150, 150, 150))));
        return Return(_ada);
    }

    /// <summary>Lets days go by, on each of which somebody looks at the clan.</summary>
    private CMD_TEAM_GET_PLAYER_TEAM_INFO_SC Live(int days)
    {
        for (; days > 0; days--)
        {
            _server.Time.Ahead += TimeSpan.FromDays(1);
            Drain(_ada);
        }

        return _ada.Ask(GAMECMD.CMD_TEAM_GET_PLAYER_TEAM_INFO).scReqPlayerTeamInfo!;
    }

    /// <summary>Noon of the next such day.</summary>
    private void GoTo(DayOfWeek day)
    {
        var now = _server.Time.GetLocalNow();
        _server.Time.Ahead += TimeSpan.FromDays((day - now.DayOfWeek + 7) % 7) + TimeSpan.FromHours(12) - now.TimeOfDay;
        Drain(_ada);
    }

    private void LineUp(enSaveCommanderType type)
    {
        const int Rusty = 1;
        var request = new CMD_SAVE_COMMANDER_TANK_CS { iCommanderType = type };
        request.lstTankListCommander.Add(new() { iTankID = Rusty, iTankUUID = Rusty });
        Assert.Equal(0, _ada.Ask(new CSMessage { iCmd = GAMECMD.CMD_SAVE_COMMANDER_TANK, csSaveCommanderTank = request }).scSaveCommanderTank!.iResult);
    }

    private CMD_CREATE_GAME_SC? Start(int level)
    {
        var reply = _ada.Ask(new CSMessage { iCmd = GAMECMD.CMD_ROOM_START, startRoom = new() { iGamePVENodeID = level, bClientGame = true } });
        return reply.scStartRoom!.iResult == 0 ? _ada.Receive().scCreateGame : null;
    }

    private PlayerGameResult Finish(int damage = 0, bool isWin = false)
    {
        var said = new CMD_FINISH_GAME_CS();
        said.gameResult.Add(new() { iSide = RoomSide.enRoomSide_Blue, iScore = isWin ? 3 : 0 });
        said.lstPlayerProperty.Add(new() { key = (int)enPlayerProperty.enPlayerProperty_BossDamageHP, value = damage });
        Drain(_ada);
        return _ada.Ask(new CSMessage { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = said }).scGameResult!.result!;
    }
}

using Pimm.Core.Events;
using Pimm.Game.Player;

namespace Pimm.Game.Tests.Player;

public sealed class SocialTests : PlayerTest
{
    private PlayerSystem Players => Me.GetSubSystem<PlayerSystem>()!;

    [Fact]
    public void Profiles_are_the_players_own_or_anothers()
    {
        Begin();
        ReceiveProfile("me", new() { iKillCount = 10, iDeathCount = 4, iPlayerLevel = 7, strInvitationCode = "abc" });
        Assert.Equal((2.5f, 7, "abc"), (Profile.mSurvival, Profile.mPlayerLevel, Profile.mInvitationCode));
        Assert.Same(Profile, Event<EventArgs_PlayerInfoRefreshInfo>(GlobalEventDef.EVENT_GLOBAL_CMD_PLAYERINFOREFRESH).mPlayerInfo);
        Assert.Equal(7, Preferences.GetInt("PlayerLevel"));

        ReceiveProfile("other", new() { iKillCount = 10, strTeamName = "Team", iPlayerLevel = 9 });
        var other = Event<EventArgs_PlayerInfoRefreshInfo>(GlobalEventDef.EVENT_GLOBAL_CMD_PLAYERINFOREFRESH).mPlayerInfo!;
        Assert.Equal(("other", 0f, "Team", 7), (other.mUUID, other.mSurvival, other.mFightTeam, Profile.mPlayerLevel));
    }

    [Fact]
    public void A_missing_profile_is_a_failure()
    {
        Begin();
        foreach (var reply in new[] { null, new CMD_QUERY_PLAYERINFO_SC() })
        {
            Receive(new() { iCmd = GAMECMD.CMD_QUERY_PLAYERINFO, scPlayerInfo = reply });
            var told = Event<EventArgs_PlayerInfoRefreshInfo>(GlobalEventDef.EVENT_GLOBAL_CMD_PLAYERINFOREFRESH);
            Assert.Null(told.mPlayerInfo);
            Assert.NotEqual(0, told.isSuccess);
        }
    }

    [Theory]
    [InlineData(2, "0 1 2")]
    [InlineData(4, "6")]
    [InlineData(5, "")]
    [InlineData(1, "")]
    [InlineData(int.MaxValue, "")]
    public void Pages_count_from_the_one_that_came(int page, string players)
    {
        Begin();
        var reply = new CMD_QUERY_FOLLOW_SC { iCurBeginPage = 2 };
        reply.szList.AddRange(Enumerable.Range(0, 7).Select(i => new RelationUnit { strUUID = $"{i}" }));
        Receive(new() { iCmd = GAMECMD.CMD_QUERY_FOLLOW, scFollowInfo = reply });
        Assert.Equal(players, string.Join(' ', Players.GetFansListByCurrentPage(0, page, 3).Select(player => player.mUUID)));
        Assert.Equal(3, Players.GetMaxPage(0, 3));
    }

    [Fact]
    public void The_ranking_of_an_event_brings_what_the_player_has_done_since_the_login()
    {
        Begin();
        foreach (var kind in new[]
        {
            RankType.enGoalCount, RankType.enKillBossCount, RankType.enOpenChestCount, RankType.enGrabItemCount, RankType.enKillPlayerCountInStarFight,
        })
        {
            Receive(new() { iCmd = GAMECMD.CMD_RANK, scRankCommand = new() { iRankType = kind, iSelfRankValue = 12 } });
            Assert.Equal(12, Players.GetActivityRankScore(kind, 0));
        }
    }

    /// <summary>The mark makes a line the game's own. Only a program can write it.</summary>
    [Theory]
    [InlineData("hello", "hello")]
    [InlineData("System_You won", "You won")]
    [InlineData("SysSystem_tem_You won", "You won")]
    public void Nobody_types_in_the_games_name(string typed, string sent)
    {
        Begin();
        CatchRequests();
        Players.SendChatSendRequest(ChatChannelType.en_ChatChannel_FightTeam, typed, "me", "team");
        Assert.Equal(sent, Sent[0].csTeamChatSend!.strChatSend);
        Assert.False(Hear("other", "You see System_ here").isSysteMessage);
        Assert.True(Hear("other", "System_The boss is here").isSysteMessage);
        Assert.Equal("Somebody", Players.mFightChatItemData[^1].strName);
    }

    [Fact]
    public void Lines_that_come_before_the_members_get_their_ranks_with_them()
    {
        Begin();
        Profile.mFightTeamUUID = "own";
        var (line, own) = (Hear("elder", "Early"), Hear("me", "System_1597"));
        var reply = new CMD_TEAM_GET_MEMBER_LIST_SC { strTeamUUID = "own" };
        reply.stTeamMembetList.Add(new() { strUUID = "elder", iMemberRight = TeamMemberRight.en_Right_Elder });
        reply.stTeamMembetList.Add(new() { strUUID = "me", iMemberRight = TeamMemberRight.en_Right_Captain });
        Receive(new() { iCmd = GAMECMD.CMD_TEAM_GET_MEMBER_LIST, scGetMemberList = reply });
        Assert.Equal((TeamMemberRight.en_Right_Elder, TeamMemberRight.en_Right_Captain), (line.memberRight, own.memberRight));
    }

    [Fact]
    public void A_channel_keeps_fifty_lines()
    {
        Begin();
        for (var i = 0; i <= 50; i++)
        {
            Hear("other", $"{i}");
        }

        Assert.Equal((50, "1", "50"), (
            Players.mFightChatItemData.Count, Players.mFightChatItemData[0].strChatItemContext, Players.mFightChatItemData[^1].strChatItemContext));
    }

    /// <summary>All times are the server's, so the player's clock may be wrong.</summary>
    [Fact]
    public void Lines_of_the_team_are_news_until_they_were_seen_and_own_ones_never()
    {
        Begin();
        Assert.True(IsNews(("other", 10)));
        Hear("other", 11);
        Players.MarkTeamChatRead();
        Hear("me", 11);
        Assert.False(Players.bChatRed);
        Assert.False(IsNews(("other", 10), ("other", 11), ("me", 12)));
        Assert.True(IsNews(("other", 11), ("other", 12)));

        void Hear(string writer, int time) => Receive(new()
        {
            iCmd = GAMECMD.CMD_TEAM_CHAT_NOTICE,
            scTeamChatNotice = new()
            {
                iChatChannel = ChatChannelType.en_ChatChannel_FightTeam,
                strSendUserUUID = writer,
                strChatSend = "hi",
                iSendTime = time,
            },
        });

        bool IsNews(params (string Writer, int Time)[] lines)
        {
            var history = new CMD_TEAM_CHATHISTORY_QUEUE_SC();
            history.szChatHistoryList.AddRange(lines.Select(line =>
                new TeamChatMessage { strSendUserUUID = line.Writer, iSendTime = line.Time, strChatSend = "hi" }));
            Receive(new() { iCmd = GAMECMD.CMD_TEAM_CHATHISTORY_QUEUE, scTeamChatHistoryQueue = history });
            return Players.bChatRed;
        }
    }

    [Fact]
    public void Private_lines_make_conversations()
    {
        Begin();
        foreach (var sender in new[] { "a", "me", "b", "a" })
        {
            Receive(new() { iCmd = GAMECMD.CMD_CHAT, scChat = new() { strSendUserUUID = sender, strContent = "hi" } });
            Assert.Equal(sender == "me", Events.Count == 0);
        }

        Assert.Equal(enChatTab.enChatTab_Friend, Event<EventArgs_ChatAdd>(GlobalEventDef.EVENT_UI_CHAT_ADD).enChatChannelType);
        Assert.Equal((2, 1), (Players.GetChatItemDataList("a")?.Count, Players.GetChatItemDataList("b")?.Count));
    }

    [Fact]
    public void Conversations_outlive_the_program_and_hold_each_line_once()
    {
        Begin();
        Hear("Tea?", 10);
        Players.MarkRead("moss");
        Hear("Tea?", 10);
        Assert.False(Players.HasUnreadLines);
        Hear("Tea!", 11);
        Players.AddOwnLine("rosie", new() { strChatItemContext = "Hello", isSelf = true });
        Preferences.Set("me talk broken", "{");

        var next = new PlayerSystem().mFightFriendItemDic;
        Assert.Equal(["Hello", "Tea? Tea!"], next.Values.Select(talk => string.Join(' ', talk.chatItemList.Select(line => line.strChatItemContext))).Order());
        Assert.Equal((false, true), (next["moss"].bIsRead, next["rosie"].bIsRead));
        Assert.Equal(Players.mFightFriendItemDic["moss"].chatItemList[1].iTime, next["moss"].chatItemList[1].iTime);
        Preferences.Set("UserUUID", "another");
        Assert.Empty(new PlayerSystem().mFightFriendItemDic);

        void Hear(string text, int time) => Receive(new()
        {
            iCmd = GAMECMD.CMD_CHAT,
            scChat = new() { strSendUserUUID = "moss", strContent = text, iSendTimestamp = time },
        });
    }

    [Fact]
    public void One_invitation_waits_until_its_room_has_gone()
    {
        Begin();
        Hear(1, isOver: false);
        Hear(2, isOver: false);
        Hear(2, isOver: true);
        Assert.Equal(1, Players.mNotifyFriendInvatateData?.iRoomID);
        Hear(1, isOver: true);
        Assert.Null(Players.mNotifyFriendInvatateData);

        void Hear(int room, bool isOver) =>
            Receive(new() { iCmd = GAMECMD.CMD_NOTIFY_FRIEND_INVIATE, scNotifyFriendInvate = new() { iRoomID = room, bIsOver = isOver } });
    }

    [Theory]
    [InlineData(0, "")]
    [InlineData(1, "team")]
    public void Only_a_granted_request_leaves_the_team(int result, string team)
    {
        Begin();
        (Profile.mFightTeamUUID, Profile.mFightMemberRight) = ("team", TeamMemberRight.en_Right_Captain);
        Hear("other", "hello");
        Receive(new() { iCmd = GAMECMD.CMD_QUIT_TEAM, scQuitTeam = new() { iResult = result } });
        Assert.Equal((team, result, result > 0), (Profile.mFightTeamUUID, Players.mFightChatItemData.Count, Players.bChatRed));
        Assert.Equal(result == 0, Fired(GlobalEventDef.EVENT_UI_QUIT_FIGHTTEAM));
    }

    [Fact]
    public void Members_stand_by_rank_and_gifts()
    {
        Begin();
        var reply = new CMD_TEAM_GET_MEMBER_LIST_SC();
        reply.stTeamMembetList.AddRange(
        [
            Member("d", TeamMemberRight.en_Right_Member, 5), Member("c", TeamMemberRight.en_Right_Elder, 9),
            Member("b", TeamMemberRight.en_Right_ViceCaptain, 1), Member("a", TeamMemberRight.en_Right_Captain, 0),
        ]);
        Receive(new() { iCmd = GAMECMD.CMD_TEAM_GET_MEMBER_LIST, scGetMemberList = reply });
        Assert.Equal("abcd", string.Concat(Me.GetSubSystem<FightTeamSystem>()!.mTeamMember.Select(member => member.strUUID)));

        static TeamMember Member(string uuid, TeamMemberRight right, int gold) =>
            new() { strUUID = uuid, iMemberRight = right, iTotalContribution = gold };
    }

    [Fact]
    public void Members_of_another_team_do_not_take_the_place_of_the_own()
    {
        Begin();
        Profile.mFightTeamUUID = "own";
        var clans = Me.GetSubSystem<FightTeamSystem>()!;
        foreach (var team in new[] { "own", "other" })
        {
            var reply = new CMD_TEAM_GET_MEMBER_LIST_SC { strTeamUUID = team };
            reply.stTeamMembetList.Add(new() { strUUID = $"one of the {team}" });
            Receive(new() { iCmd = GAMECMD.CMD_TEAM_GET_MEMBER_LIST, scGetMemberList = reply });
            Assert.Equal(team, clans.mMemberTeamUUID);
            Assert.Equal("one of the own", Assert.Single(clans.mMates).strUUID);
        }
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(27, false)]
    public void Only_a_saved_change_closes_the_form(int result, bool closes)
    {
        Begin();
        Receive(new() { iCmd = GAMECMD.CMD_TEAM_CHANGE_INFO, scChangeFightTeamInfo = new() { iResult = result } });
        Assert.Equal(closes, Fired(GlobalEventDef.EVENT_UI_CREATE_FIGHTTEAM));
    }

    [Theory]
    [InlineData(null, TeamMemberRight.en_Right_Member, "")]
    [InlineData("own", TeamMemberRight.en_Right_Captain, "11107 11098")]
    [InlineData("own", TeamMemberRight.en_Right_Elder, "")]
    public void Joining_means_the_player_or_another(string? team, TeamMemberRight right, string requests)
    {
        Begin();
        CatchRequests();
        (Profile.mFightTeamUUID, Profile.mFightMemberRight) = (team, right);
        Receive(new() { iCmd = GAMECMD.CMD_TEAM_JOIN_TEAM_NOTICE, scJoinFightTeamNotice = new() { strTeamUUID = "new" } });
        Assert.Equal((team ?? "new", requests), (Profile.mFightTeamUUID, SentCommands()));
    }

    [Fact]
    public void Played_cards_make_room_for_the_next_one()
    {
        Begin();
        var hand = Me.GetSubSystem<CommanderSystem>()!;
        hand.tankCommanderList.AddRange([Card(1), Card(2)]);
        hand.nextTankCommander = Card(3);
        Play(new() { iIndex = 1, nextTankCommander = Card(4), iEnergy = 6 });
        Assert.Equal((3, 4, 6), (hand.tankCommanderList[1].iTankID, hand.nextTankCommander.iTankID, hand.copyEnergy));
        Play(new() { iResult = 1, iIndex = 0 });
        Play(new() { iIndex = 9 });
        Assert.Equal([1, 3], hand.tankCommanderList.Select(card => card.iTankID));

        CatchRequests();
        Receive(new() { iCmd = GAMECMD.CMD_TANK_GAMECTRL, scTankGamectrl = new() { bAutoUseBigSkill = true } });
        hand.SendStoredGameCtrlReq();
        Assert.Equal((true, false), (Sent[0].csTankGamectrl!.bAutoUseBigSkill, Sent[0].csTankGamectrl!.bDoubleGameSpeed));

        void Play(CMD_USE_COMMANDER_TANK_SC reply) => Receive(new() { iCmd = GAMECMD.CMD_USE_COMMANDER_TANK, scUseCommanderTank = reply });

        static TankInfoCommander Card(int tank) => new() { iTankID = tank };
    }

    private void ReceiveProfile(string uuid, AccountSegment segment) => Receive(new()
    {
        iCmd = GAMECMD.CMD_QUERY_PLAYERINFO,
        scPlayerInfo = new() { actorBaseInfo = new() { strUUID = uuid }, accountSegmentInfo = segment },
    });

    private ChatItemData Hear(string sender, string text)
    {
        Receive(new()
        {
            iCmd = GAMECMD.CMD_TEAM_CHAT_NOTICE,
            scTeamChatNotice = new()
            {
                iChatChannel = ChatChannelType.en_ChatChannel_FightTeam,
                strSendUserUUID = sender,
                iSendName = "Somebody",
                strChatSend = text,
            },
        });
        return Players.mFightChatItemData[^1];
    }
}

using Pimm.Engine.Ui;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Screens.Social;
using Pimm.Game.Screens.Teams;
using Pimm.Game.Tests.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Tests.Screens;

/// <summary>What the screens of letters and friends make of what the server says, in whatever order it comes.</summary>
public sealed class SocialScreenTests : PlayerTest
{
    private const string Texts = """
        mID,mValue
        1,Title
        2,Place {0}
        3,{0} and {1}
        1902,From the clan
        1903,{0} sends you {1}
        """;

    [Theory]
    [InlineData(11, "7", "Title", "Place 7")]
    [InlineData(11, "144000", "Title", "Place 144,000")]
    [InlineData(11, "", "Title", "Place {0}")]
    [InlineData(105, "", "Title", "Place 5")]
    [InlineData(301, "", "Title", "8 and 9")]
    [InlineData(99, "Rosie#tea", "From the clan", "Rosie sends you tea")]
    [InlineData(99, "Rosie", "From the clan", "{0} sends you {1}")]
    [InlineData(1000, "Hello", "Hello", "")]
    [InlineData(7777, "", "Need To Update Data", "Need To Update Data")]
    public void Letters_say_as_much_as_they_know(int id, string value, string title, string text)
    {
        Begin(("Texts", Texts), ("Mail", "mID,mTitle,mDes,mLocParam,mLocParam2\n11,1,2,,\n105,1,2,,\n301,1,3,8,9"));
        var letter = new MailUnit { iMailId = id };
        if (value.Length > 0)
        {
            letter.paramList.Add(new() { strVal = value });
        }

        Assert.Equal((title, text), (MailText.Title(letter), MailText.Body(letter)));
    }

    [Fact]
    public void Taking_all_goes_from_gift_to_gift_until_there_is_no_room()
    {
        Begin();
        CatchRequests();
        var letters = new SceneObject("Letters").Add<MailMainScript>();
        letters.Open(Letters(("read", 0), ("first", 2), ("second", 1)));
        Sent.Clear();

        letters.OnGeAllAwards();
        Assert.Equal("first", Sent.Single().csMailGetAttachment!.strMailUUID);
        // It was taken before, and only the answer had got lost.
        Receive(new() { iCmd = GAMECMD.CMD_MAIL_GET_ATTACHMENT, scMailGetAttachment = new() { strMailUUID = "first" } });
        Assert.Equal("second", Sent.Single(request => request.csMailGetAttachment is not null).csMailGetAttachment!.strMailUUID);
        Receive(new() { iCmd = GAMECMD.CMD_MAIL_GET_ATTACHMENT, scMailGetAttachment = new() { iResult = 1, strMailUUID = "second" } });
        Assert.Empty(Sent);

        // The letter without a gift is shown now, and taking it takes nothing.
        letters.OnSelectMail("read");
        letters.OnGetAwards();
        Assert.DoesNotContain(Sent, request => request.csMailGetAttachment is not null);
    }

    [Fact]
    public void A_second_click_deletes_no_other_letter()
    {
        Begin();
        CatchRequests();
        var letters = new SceneObject("Letters").Add<MailMainScript>();
        letters.Open(Letters(("first", 0), ("second", 0), ("third", 0)));
        letters.OnSelectMail("second");
        Delete("first");
        letters.OnDel();
        Assert.Equal(["second"], Sent.Single().csMailDelete!.mailList);

        // A letter that comes meanwhile moves the others on, and not what is being read.
        letters.Open(Letters(("new", 0), ("first", 0), ("second", 0), ("third", 0)));
        letters.OnDel();
        Assert.Equal(["second"], Sent[^1].csMailDelete!.mailList);

        Delete("second");
        letters.OnDel();
        Assert.Empty(Sent);

        // Nor does whoever taps on when he has taken a gift: he hasn't seen that the next letter lies there.
        letters.Open(Letters(("gift", 1), ("next", 0)));
        letters.OnSelectMail("gift");
        Receive(new() { iCmd = GAMECMD.CMD_MAIL_GET_ATTACHMENT, scMailGetAttachment = new() { strMailUUID = "gift" } });
        letters.OnDel();
        Assert.Empty(Sent);
        Host.Frames(Clock.FramesPerSecond);
        letters.OnDel();
        Assert.Equal(["next"], Sent.Single(static message => message.csMailDelete is not null).csMailDelete!.mailList);

        void Delete(string id) => Receive(new() { iCmd = GAMECMD.CMD_MAIL_DELETE, scMailDelete = new() { mailList = { id } } });
    }

    [Fact]
    public void Friends_are_shown_once_each_when_all_have_been_heard_of()
    {
        Begin();
        CatchRequests();
        Profile.mInvitationList = [new() { strUUID = "a" }, new() { strUUID = "" }, new() { strUUID = "b" }, new() { strUUID = "a" }];
        var screen = new SceneObject("Invitation").Add<DraskInvitationScript>();
        screen.mGrid = new SceneObject("Grid").Add<ZqGridScript>();
        screen.Open();
        screen.Open();
        Assert.Equal(2, screen.mGrid.mCnt);

        ReceivePlayer("somebody");
        ReceivePlayer("a");
        Assert.Equal(2, screen.mGrid.mCnt);
        Receive(new() { iCmd = GAMECMD.CMD_QUERY_PLAYERINFO, scPlayerInfo = new() { iResult = 1 } });
        Assert.Equal(3, screen.mGrid.mCnt);
    }

    [Theory]
    [InlineData("page", GAMECMD.CMD_QUERY_PLAYERINFO)]
    [InlineData("card", GAMECMD.CMD_QUERY_PLAYERINFO)]
    [InlineData("friends", GAMECMD.CMD_QUERY_PLAYERINFO)]
    [InlineData("applications", GAMECMD.CMD_TEAM_GET_APPLY_LIST)]
    public void What_got_lost_with_the_line_is_asked_again_after_the_next_login(string screen, GAMECMD question)
    {
        Begin();
        CatchRequests();
        var window = new SceneObject("Window");
        switch (screen)
        {
            case "page":
                window.Add<UIPlayerInfo>().Open("moss", IsFightTeam: false);
                break;

            case "card":
                window.Add<Pimm_PlayerSampleInfoScript>().Open("moss", window, PimmPlayerSampleInfoShowMode.PimmPlayerSampleInfoShowMode_Normal);
                break;

            case "friends":
                Profile.mInvitationList = [new() { strUUID = "moss" }];
                window.Add<DraskInvitationScript>().Open();
                break;

            default:
                window.Add<DraskFightTeamApplyScript>().Open();
                break;
        }

        ReceiveAssets(Assets());
        Assert.Single(Sent, request => request.iCmd == question);
    }

    [Fact]
    public void A_card_waits_for_its_player_while_ranks_change()
    {
        Begin();
        CatchRequests();
        var card = new SceneObject("Card").Add<Pimm_PlayerSampleInfoScript>();
        card.mLabelName = new SceneObject("Name").Add<Label>();
        card.Open("moss", card.Object, PimmPlayerSampleInfoShowMode.PimmPlayerSampleInfoShowMode_FightTeam);

        // The answer to an order that the player gave in the card before.
        Receive(new() { iCmd = GAMECMD.CMD_TEAM_CHANGE_RIGHT, scTeamChangeRight = new() });
        ReceivePlayer("moss");
        Assert.Equal("moss", card.mLabelName.Text);
    }

    [Fact]
    public void Long_lists_of_followers_are_seen_page_by_page()
    {
        Begin();
        CatchRequests();
        var friends = new SceneObject("Friends").Add<DraskSocial2Script>();
        (friends.mGrid, friends.mPageShow) = (new SceneObject("Grid").Add<ZqGridScript>(), new SceneObject("Page").Add<Label>());
        friends.SendReq((int)RelationType.en_RelationType_Follower);
        Answer(page: 0, pages: 3);

        friends.OnPageRight();
        Assert.Equal(1, Sent.Single().csQueryFollow!.iPage);
        // This one was on its way already.
        Answer(page: 0, pages: 3);
        Assert.Equal("1/3", friends.mPageShow.Text);
        Answer(page: 1, pages: 3);
        Assert.Equal("2/3", friends.mPageShow.Text);

        friends.OnPageRight();
        Answer(page: 1, pages: 2);
        Assert.Equal("2/2", friends.mPageShow.Text);
        friends.OnPageRight();
        Assert.Equal(1, Sent.Single().csQueryFollow!.iPage);
        friends.SendReq((int)RelationType.en_RelationType_Follow);
        Assert.Equal(0, Sent[^1].csQueryFollow!.iPage);

        void Answer(int page, int pages) => Receive(new()
        {
            iCmd = GAMECMD.CMD_QUERY_FOLLOW,
            scFollowInfo = new() { iType = RelationType.en_RelationType_Follower, iCurBeginPage = page, iTotalPage = pages },
        });
    }

    [Fact]
    public void A_page_shows_only_what_was_asked_for_it()
    {
        Begin(("Texts", Texts));
        CatchRequests();
        Profile.mFightTeam = "Mine";
        var page = new SceneObject("Page").Add<UIPlayerInfo>();
        (page.mLabelFightTeam, page.mLabelName) = (new SceneObject("Clan").Add<Label>(), new SceneObject("Name").Add<Label>());
        page.Open("moss", IsFightTeam: false);
        ReceivePlayer("moss");
        ReceivePlayer("rosie");
        Assert.Equal("moss", page.mLabelName.Text);

        Receive(Clan("rosie", "Hers"));
        Assert.NotEqual("Hers", page.mLabelFightTeam.Text);
        Receive(Clan("moss", "His"));
        Assert.Equal("His", page.mLabelFightTeam.Text);
        Assert.Equal("Mine", Profile.mFightTeam);

        static SCMessage Clan(string player, string name) => new()
        {
            iCmd = GAMECMD.CMD_TEAM_QUEUE_UUID,
            scTeamQueueUUID = new()
            {
                strReqUUID = player,
                strFightTeamUUID = "clan",
                strFightTeamName = name,
                iOperaID = enFightTeamOperation.enFightTeamOperation_OpenPlayerInfo,
            },
        };
    }

    [Fact]
    public void A_motto_stands_once_the_server_has_taken_it()
    {
        Begin();
        CatchRequests();
        Profile.mSignature = "Old";
        var page = new SceneObject("Page").Add<UIPlayerInfo>();
        page.mSignInput = new SceneObject("Motto").Add<InputField>();
        page.Open("me", IsFightTeam: false);

        // The same answer comes to a new portrait.
        Receive(new() { iCmd = GAMECMD.CMD_CHG_PLAYERINFO, scChgPlayerInfo = new() });
        Assert.Equal("Old", Profile.mSignature);

        page.mSignInput.Value = "New";
        page.OnSaveSign();
        Receive(new() { iCmd = GAMECMD.CMD_CHG_PLAYERINFO, scChgPlayerInfo = new() { iResult = 1 } });
        Assert.Equal(("Old", "Old"), (Profile.mSignature, page.mSignInput.Value));

        // An error comes, perhaps of a full disk, and then a new portrait is taken.
        page.mSignInput.Value = "New";
        page.OnSaveSign();
        Receive(new() { iCmd = GAMECMD.CMD_CHG_PLAYERINFO });
        Receive(new() { iCmd = GAMECMD.CMD_CHG_PLAYERINFO, scChgPlayerInfo = new() });
        Assert.Equal(("Old", "Old"), (Profile.mSignature, page.mSignInput.Value));

        page.mSignInput.Value = "New";
        page.OnSaveSign();
        Receive(new() { iCmd = GAMECMD.CMD_CHG_PLAYERINFO, scChgPlayerInfo = new() });
        Assert.Equal("New", Profile.mSignature);

        // The page is closed and another portrait chosen before the answer comes.
        page.mSignInput.Value = "Newer";
        page.OnSaveSign();
        page.Object.Destroy();
        Host.Frame();
        Own.Profile!.SendChangeHeadRequest(2);
        Assert.Equal("Newer", Sent[^1].csChgPlayerInfo!.strSignature);
        Receive(new() { iCmd = GAMECMD.CMD_CHG_PLAYERINFO, scChgPlayerInfo = new() });
        Assert.Equal("Newer", Profile.mSignature);
    }

    [Fact]
    public void Whoever_joins_a_group_leaves_the_list_of_those_to_be_asked()
    {
        Begin();
        CatchRequests();
        new SceneObject("List").Add<UIFightGroupInvitation>().Open("group");
        Sent.Clear();
        Receive(new() { iCmd = GAMECMD.CMD_TEAM_GROUP_CHG, scGroupChange = new() { strGroupID = "group", isAdd = true } });
        Assert.Equal("group", Sent.Single().csGetGroupInviteList!.strGroupUUID);
    }

    [Fact]
    public void What_the_clan_says_behind_another_screen_is_read_once_the_chat_is_seen_again()
    {
        Begin();
        CatchRequests();
        Profile.mFightTeamUUID = "clan";
        Say("Tea?");
        Assert.True(Own.Profile!.bChatRed);
        var chat = new SceneObject("Chat").Add<UIChat>();
        chat.Open("");
        Assert.False(Own.Profile.bChatRed);

        chat.Object.Active = false;
        Say("Biscuits?");
        Assert.True(Own.Profile.bChatRed);
        chat.Object.Active = true;
        Assert.False(Own.Profile.bChatRed);

        void Say(string text) => Receive(new()
        {
            iCmd = GAMECMD.CMD_TEAM_CHAT_NOTICE,
            scTeamChatNotice = new() { iChatChannel = ChatChannelType.en_ChatChannel_FightTeam, strChatSend = text, strSendUserUUID = "moss" },
        });
    }

    [Fact]
    public void A_line_that_is_refused_goes_back_to_where_it_was_typed()
    {
        Begin();
        CatchRequests();
        var chat = new SceneObject("Chat").Add<UIChat>();
        chat.mInput = new SceneObject("Line").Add<InputField>();
        chat.Open("moss");
        chat.mInput.Value = "Tea?";
        chat.OnSendChatInfoClick();
        Assert.Equal("Tea?", Own.Profile!.GetChatItemDataList("moss")!.Single().strChatItemContext);

        Refuse("Tea?");
        Assert.Equal(("Tea?", false), (chat.mInput.Value, Own.Profile.mFightFriendItemDic.ContainsKey("moss")));
        chat.mInput.Value = "Biscuits?";
        Refuse("Tea?");
        Assert.Equal("Biscuits?", chat.mInput.Value);

        void Refuse(string text) => Receive(new()
        {
            iCmd = GAMECMD.CMD_CHAT, scChat = new() { iResult = 1, strSendUserUUID = "me", strRecvUUID = "moss", strContent = text },
        });
    }

    [Fact]
    public void Nobody_is_looked_for_without_a_code()
    {
        Begin();
        CatchRequests();
        var box = new SceneObject("Search").Add<UIQRCodeBoxScript>();
        box.mInputAccount = new SceneObject("Code").Add<InputField>();
        box.mInputAccount.Value = " ";
        box.OnSearchPlayerByUUIDClick();
        Assert.Empty(Sent);
        box.mInputAccount.Value = "MOSS";
        box.OnSearchPlayerByUUIDClick();
        Assert.Single(Sent);
    }

    private void ReceivePlayer(string id) => Receive(new()
    {
        iCmd = GAMECMD.CMD_QUERY_PLAYERINFO,
        scPlayerInfo = new() { actorBaseInfo = new() { strUUID = id, strActorName = id }, accountSegmentInfo = new() },
    });

    private static CMD_MAIL_LIST_SC Letters(params (string Id, int Gifts)[] letters)
    {
        var list = new CMD_MAIL_LIST_SC();
        foreach (var (place, (id, gifts)) in letters.Index())
        {
            var letter = new MailUnit { strMailUUID = id, iMailId = 1, bHaveRead = true, iSendSec = 100 - place };
            letter.szAttachment.AddRange(Enumerable.Range(0, gifts).Select(_ => new AwardUnit { iType = enAwardType.enAwardType_Prop, iId = 1, iVal = 5 }));
            list.mailList.Add(letter);
        }

        return list;
    }
}

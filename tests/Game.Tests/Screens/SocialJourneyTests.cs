using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Engine.Ui;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Startup;
using Pimm.Game.Tests.Startup;
using Pimm.LocalServer;
using Pimm.Shared.Rules;

namespace Pimm.Game.Tests.Screens;

/// <summary>Letters and friends in the real game, on a server of its own.</summary>
public sealed class SocialJourneyTests : JourneyTest
{
    [Fact]
    public void A_new_player_finds_a_letter_and_takes_what_is_in_it()
    {
        StartNew();
        Play("""
            wait MailRed
            click BtnMail
            expect LetterTitle "Welcome"
            click BtnTake
            wait RewardsShow
            wait 1
            click "All right"
            # Whoever taps on throws nothing away.
            click BtnDel
            wait 1
            expect LetterTitle "Biscuits"
            # What isn't ticked any more stays.
            click Tick
            click Tick
            click BtnDelTicked
            expect SampleTips "Tick some letters first"
            key Escape
            wait no MailNew
            wait no MailRed
            """);
        Assert.DoesNotContain(Faults, fault => fault.Contains("Exception"));
    }

    [Fact]
    public void A_player_finds_a_neighbour_follows_him_and_gets_a_smile()
    {
        StartServer(options => options with { Time = new GameTime() });
        StartNew();
        Play($"""
            click Player
            wait 0.5
            wait no NetTips
            wait 0.5
            click BtnFriends
            wait Social2
            click BtnSearch
            wait Code
            # Whoever touches the bare ground of a window goes on typing.
            click at "Type the eight-letter code that your friend sees here on the right."
            """);
        Assert.Equal("Code", InputField.Focused?.Object.Name);
        Play($"""
            type Code " {Neighbours.IdOf(7)} "
            click BtnFind
            click BtnFollowFound
            expect BtnFollowFound "Following"
            key Escape
            wait SocialItem
            click BtnChat
            wait SocialChat
            """);
        Assert.Equal("Line", InputField.Focused?.Object.Name);
        Play("""
            type Line "Hello #smile#"
            key Enter
            wait 21
            wait FriendChatItem
            """);
        var players = Own.Profile!;
        Until(() => players.mFightFriendItemDic.Values.Single().chatItemList.Exists(line => !line.isSelf));

        // What somebody else writes belongs to another conversation.
        PBNetworkWrapper.OnRecvLocalPackage(new() { iCmd = GAMECMD.CMD_CHAT, scChat = new() { strSendUserUUID = "somebody", strContent = "Psst" } });
        Assert.Equal(2, World.FindAll<UIChatItem>().Count());
        Assert.True(players.HasUnreadLines);
        Play("""
            wait ChatNotice
            key Escape
            wait no SocialChat
            click BtnGuest
            wait VisitBar/Visit
            click BtnHome
            wait BtnBattle
            wait no NetTips
            click Player
            wait 0.5
            click BtnFriends
            click SocialItem
            wait RoleInfo
            expect BtnFollow "Following"
            click BtnFollow
            expect BtnFollow "Follow"
            wait no NetTips
            key Escape
            wait no RoleInfo
            wait no SocialItem
            key Escape
            wait no Social2
            wait Player
            """);
        Assert.DoesNotContain(Faults, fault => fault.Contains("Exception"));
    }

    [Fact]
    public void A_new_follower_shows_a_dot_until_he_is_seen()
    {
        StartNew();
        var players = Own.Profile!;
        players.SendRedNoticeRequest();
        Play("""
            click BtnMail
            click BtnTake
            click "All right"
            key Escape
            wait no MailRed
            wait no HeadRed
            """);

        // Every second neighbour likes it to be followed. Which ones depends on the account, so ask enough of them.
        for (var neighbour = 1; neighbour <= 30; neighbour++)
        {
            PBNetworkWrapper.SendData(new() { iCmd = GAMECMD.CMD_FOLLOW, csFollow = new() { strUUID = Neighbours.IdOf(neighbour), bIsFollow = true } });
        }

        Play("""
            wait HeadRed
            click Player
            wait 0.5
            wait FriendsRed
            click BtnFriends
            wait FollowerRed
            wait no RivalRed
            click TabFollower
            wait no FollowerRed
            wait SocialItem
            key Escape
            wait no Social2
            wait no HeadRed
            """);

        // The server has noted it, too.
        players.SendRedNoticeRequest();
        Host.Frames(30);
        Assert.False(players.HasSocialNews);
        Assert.DoesNotContain(Faults, fault => fault.Contains("Exception"));
    }

    [Fact]
    public void Without_a_clan_the_player_reads_the_games_news_and_finds_a_strangers_line_after_a_new_start()
    {
        Folders.Data = ServerData;
        StartNew();
        PBNetworkWrapper.OnRecvLocalPackage(
            new() { iCmd = GAMECMD.CMD_NOTIFY_BUYBULLET, scNotifyBuyBullet = new() { iTankID = Own.Heroes!.GetOwnedHeroes()[0].mTankID } });
        Play("""
            expect ChatNotice "Mines left: 0. Get more here!"
            click ChatNotice
            wait SelectTank
            wait 0.5
            key Escape
            wait no SelectTank
            """);
        var own = Preferences.GetString(LocalConstKey.UserUUID);
        using (var fan = Meet("Moss"))
        {
            fan.Ask(new CSMessage { iCmd = GAMECMD.CMD_FOLLOW, csFollow = new() { strUUID = own, bIsFollow = true } });
        }

        Play("expect ChatNotice \"Moss follows you now\"");
        PBNetworkWrapper.OnRecvLocalPackage(new()
        {
            iCmd = GAMECMD.CMD_SYSTEMMESSAGE_NOTICE,
            scSystemMessage = new() { SystemMessageType = SystemMessageType.en_SystemMessageType_ThumbUp, strUserUUID = own, strUserName = "Moss" },
        });
        Play("expect ChatNotice \"Moss likes you\"");
        using (var stranger = Meet("Fern"))
        {
            stranger.Ask(new CSMessage { iCmd = GAMECMD.CMD_CHAT, csChat = new() { strRecvUUID = own, strContent = "Tea?" } });
        }

        Play("""
            wait ChatNotice
            click Player
            wait 0.5
            click BtnFriends
            wait ChatRed
            click BtnNews
            wait "Moss follows you now"
            wait no TabTeam
            key Escape
            wait no ChatRed
            """);
        Assert.True(Own.Profile!.HasUnreadLines);
        RestartGame(isKilled: true);
        StartGame();
        Play("""
            wait Player
            wait no NetTips
            wait 0.5
            click Player
            wait 0.5
            click BtnFriends
            wait Social2
            click TabRecent
            wait 0.5
            click BtnChat
            wait SocialChat
            wait "Tea?"
            """);
        Assert.False(Own.Profile!.HasUnreadLines);
    }

    [Fact]
    public void What_was_written_without_a_server_is_read_once_after_both_have_started_again()
    {
        Folders.Data = ServerData;
        StartServer(options => options with { Time = new GameTime() });
        StartNew();
        using var friend = Meet("Moss");
        StopServer();
        var lines = Enumerable.Range(1, 12).Select(number => $"Line {number}").ToList();
        foreach (var line in lines)
        {
            Own.Profile!.SendChatRequest(friend.Account, line);
            Own.Profile.AddOwnLine(friend.Account, new() { strChatItemContext = line, isSelf = true });
            Play("wait 1");
        }

        RestartGame(isKilled: false);
        StartServer(options => options with { Time = new GameTime() });
        StartGame();
        using var back = MeetAgain(friend);
        var read = new List<string>();
        back.Assets();
        Until(() =>
        {
            for (var said = back.Ask(GAMECMD.CMD_PING); said.scChat is { } line; said = back.Receive())
            {
                read.Add(line.strContent);
            }

            return read.Count >= lines.Count;
        });
        Play("wait 3");
        Assert.Equal(lines, read);
        Assert.Equal(lines, Own.Profile!.GetChatItemDataList(friend.Account)!.Select(line => line.strChatItemContext));
    }

    [Fact]
    public void News_keep_their_dot_until_they_are_read()
    {
        File.WriteAllText(Path.Combine(ServerData, "news.txt"), "There is tea.");
        StartNew();
        Unlock(enFunctionOpen.KEY_PLACE_NEWS);

        // The hall fetches them each time it opens, such as after a battle.
        var fetched = 0;
        GlobalEventManager.GetInstance().Listen(GlobalEventDef.EVENT_NEWS_RED, (_, _) => fetched++);
        LoginManager.GetInstance().SetAnnouncement();
        LoginManager.GetInstance().SetAnnouncement();
        Until(() => fetched >= 2);
        Play("""
            click Player
            wait NewsRed
            wait 0.5
            click BtnNews
            wait "There is tea."
            """);

        fetched = 0;
        LoginManager.GetInstance().SetAnnouncement();
        Until(() => fetched > 0);
        Assert.False(PlayerNews.Now.mNewsRed);
    }

    [Fact]
    public void Feedback_and_invitations_have_their_doors()
    {
        StartNew();
        Play("""
            click Player
            wait BtnSetting
            wait no NetTips
            wait no BtnInvite
            """);
        Unlock(enFunctionOpen.KEY_PLACE_INVITATION);
        Play("""
            wait 0.5
            click BtnInvite
            type FriendCode "aaaaaaah"
            click BtnEnter
            expect SampleTips "There is no such code. Check every letter."
            click BtnShare
            wait SampleTips
            """);
        Assert.Contains("My code: ", Device.Clipboard);
        (Device.Desktop, Folders.Data) = (new Camera(), ServerData);
        Play("""
            wait no SampleTips
            click BtnPicture
            expect SampleTips "The picture is saved. The way to it is copied."
            """);
        Assert.Equal(Camera.Picture, File.ReadAllBytes(Device.Clipboard));
        Device.Desktop = null;
        Play("""
            key Escape
            click BtnSetting
            click BtnFeedback
            click Star4
            type Comment "More tea"
            click BtnSubmit
            expect Thanks "Thank you! It is written down."
            """);
        Assert.Contains("comment=More+tea", File.ReadAllText(Path.Combine(ServerData, "feedback.txt")));
        Assert.DoesNotContain(Faults, fault => fault.Contains("Exception"));
    }

    private sealed class Camera : IDesktop
    {
        public static readonly byte[] Picture = [1, 2, 3];

        public string Clipboard { get; set; } = "";

        public byte[] TakePicture() => Picture;
    }
}

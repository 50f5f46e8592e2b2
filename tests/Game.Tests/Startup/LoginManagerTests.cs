using Pimm.Client;
using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Game.Startup;

namespace Pimm.Game.Tests.Startup;

public sealed class LoginManagerTests : GameTest
{
    private static LoginManager Login => LoginManager.GetInstance();

    [Theory]
    [InlineData("1.2.0.0", "1.1.9.9", true)]
    [InlineData("1.1.7.3", "1.1.7.3", false)]
    [InlineData("1.1.7.4", "1.1.7.3", true)]
    [InlineData("9.9.9", "0.0.0.1", false)]
    [InlineData("9.9.x.9", "0.0.0.1", false)]
    [InlineData("", "0.0.0.1", false)]
    public void Versions_compare_by_their_four_numbers(string version, string other, bool isLarger) =>
        Assert.Equal(isLarger, new VersionData(version).largerThan(new VersionData(other)));

    [Fact]
    public void A_player_whose_name_is_no_folder_hears_of_no_open_game()
    {
        var folder = Path.Combine(Path.GetTempPath(), new string('a', 300));
        Assert.DoesNotContain("open already", Assert.ThrowsAny<IOException>(() => OnlyWindow.Open(folder)).Message);
    }

    [Fact]
    public void The_configuration_is_read_with_whatever_it_holds()
    {
        var read = LoginJosnData.Parse("""{"maintenance": 1, "version": null, "else": [], "ip_data": [null, {"zoneId": "7", "port": 5}]}""")!;
        Assert.Equal(("1", "", "7", "5"), (read.maintenance, read.version, read.ip_data![1]!.zoneId, read.ip_data[1]!.port));
        Assert.Null(LoginJosnData.Parse("<html>"));
        Assert.Null(LoginJosnData.Parse("null"));
        Assert.Null(LoginJosnData.Parse(""));
    }

    [Fact]
    public void Builds_under_review_have_zones_of_their_own()
    {
        Login.mLoginJosnData = new()
        {
            ip_data =
            [
                new() { zoneId = "1", arraignment = "0", ip = "a", port = "1000" },
                null,
                new() { zoneId = "2", arraignment = "1", ip = "b", port = "not a port" },
                new() { zoneId = "2", arraignment = "0", ip = "c", port = "70000" },
            ],
        };
        Login.InitZone();
        Assert.Equal(["a", "c"], Login.mZones.Select(zone => zone.mServerIP));
        Assert.Equal([1000, 22322], Login.mZones.Select(zone => Login.GetRSPort(zone)));

        Preferences.Set(LocalConstKey.ZoneId, 1);
        Assert.Equal(1000, Login.GetRSPort(null));
        Login.mExperienceService = true;
        Assert.Equal(22322, Login.GetRSPort(null));
        Login.InitZone();
        Login.SetZoneID();
        Assert.Equal(2, Preferences.GetInt(LocalConstKey.ZoneId));

        Login.mLoginJosnData.build_mode = "debug";
        Login.InitZone();
        Assert.Equal(3, Login.mZones.Count);
    }

    [Fact]
    public void Zones_are_sorted_by_exchange()
    {
        List<NetZone> zones = [Zone("A", 5), Zone("B", 5), Zone("C", 3), Zone("D", -1)];
        LoginManager.SortByDelay(zones);
        Assert.Equal("CBAD", string.Concat(zones.Select(zone => zone.mName)));

        static NetZone Zone(string name, int delay) => new(0, name, "", 0) { mDelay = delay };
    }

    [Theory]
    [InlineData("", "", enAccountType.enAccountType_Guest)]
    [InlineData("", "fb", enAccountType.enAccountType_Guest)]
    [InlineData("123", "", enAccountType.enAccountType_GOOGLE)]
    [InlineData("123", "fb", enAccountType.enAccountType_CUSTOM)]
    public void The_account_says_which_service_knows_it(string userId, string type, enAccountType expected)
    {
        (Login.mSSOUserID, Login.mSSOType, Login.mSSOToken) = (userId, type, "proof");
        var account = Login.GetGameAccount();
        Assert.Equal(expected, account.iAccountType);
        Assert.Equal(expected == enAccountType.enAccountType_GOOGLE ? "proof" : null, account.googleAccount?.strIDToken);
        Assert.Equal(expected == enAccountType.enAccountType_CUSTOM ? "proof" : null, account.customAccount?.userToken);
    }

    [Theory]
    [InlineData("3&1234&88", true, "1234", "88")]
    [InlineData("4&1234", false, "1234", "55")]
    [InlineData("3", false, null, null)]
    [InlineData("3&room", false, null, null)]
    [InlineData("3&1&secret", false, null, null)]
    [InlineData("", false, null, null)]
    public void Only_whole_links_to_the_own_zone_are_followed(string link, bool isNeeded, string? room, string? password)
    {
        Preferences.Set(LocalConstKey.ZoneId, 3);
        Login.HandleOpenURL("3&77&55");
        Login.HandleOpenURL(link);
        var kept = Login.GetURLParam();
        Assert.Equal((isNeeded, room, password), (kept.mNeed, kept.mRoomID, kept.mRoomPW));
    }

    [Theory]
    [InlineData("Login#1#ch#42#tok#more", enMessageType.enMessageType_Login, true, "42")]
    [InlineData("Login#1#ch", enMessageType.enMessageType_Login, false, "")]
    [InlineData("Login#0", enMessageType.enMessageType_Login, false, "")]
    [InlineData("Exit#x", enMessageType.enMessageType_Exit, true, "")]
    [InlineData("Hello#1", null, false, "")]
    [InlineData("", null, false, "")]
    public void A_channel_speaks_in_fields(string text, enMessageType? type, bool succeeded, string userId)
    {
        SDKMessage? heard = null;
        var bridge = NativeBridgeManager.GetInstance();
        GlobalEventManager.GetInstance().SubscribeEvent(GlobalEventDef.EVENT_GLOBAL_SDK_MSG, (_, args) => heard = ((EventArgs_SDK_Msg)args!).mSDKMessage);
        bridge.OnSimpleRecvMsg(text);
        Assert.Equal((type, succeeded, userId), (heard?.mMsgType, heard?.mSucc ?? false, heard?.userSid ?? ""));
    }
}

using Pimm.Engine;
using Pimm.Game.Core;

namespace Pimm.Game.Tests.Startup;

public sealed class LoginJourneyTests : JourneyTest
{
    [Fact]
    public void A_new_player_chooses_a_login_and_a_name_and_is_known_from_then_on()
    {
        StartGame();
        Play("""
            click Guest
            wait SetNameMessageBox
            type Name "Rosie"
            click Ok
            wait no SetNameMessageBox
            expect NickName "Rosie"
            expect Gold "1,000"
            wait no NetTips
            """);
        var account = Preferences.GetString(LocalConstKey.UserUUID);

        StartGame();
        Play("""
            wait Slider
            expect NickName "Rosie"
            """);
        Assert.Equal(account, Preferences.GetString(LocalConstKey.UserUUID));
    }
}

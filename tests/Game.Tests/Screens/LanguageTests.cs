using Pimm.Game.Startup;
using Pimm.Game.Tests.Startup;

namespace Pimm.Game.Tests.Screens;

public sealed class LanguageTests : JourneyTest
{
    [Fact]
    public void The_hall_speaks_a_newly_chosen_language_and_still_knows_the_player()
    {
        Launch.Account = "Rusty";
        StartGame();
        Play("""
            expect NickName "Rusty"
            wait no NetTips
            click Player
            wait 0.5
            click BtnSetting
            click Language
            click "Español"
            expect LanguageSelect "Idioma"
            wait no NetTips
            key Escape
            wait no LanguageSelect
            key Escape
            wait no Setting
            expect NickName "Rusty"
            expect Level "Nivel 1"
            expect Gold "1.000"
            """);
    }
}

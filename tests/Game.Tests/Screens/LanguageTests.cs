using Pimm.Core.Net;
using Pimm.Game.Player;
using Pimm.Game.Tests.Startup;

namespace Pimm.Game.Tests.Screens;

public sealed class LanguageTests : JourneyTest
{
    [Fact]
    public void The_hall_speaks_a_newly_chosen_language_and_still_knows_the_player()
    {
        EnterHall();
        PBNetworkWrapper.OnRecvLocalPackage(
            new() { iCmd = GAMECMD.CMD_TEAM_MSG_NOTICE, scTeamMsgNotice = new() { iType = NoticeTeamMsgType.en_TeamMsgType_PlayerJoin } });
        Assert.Equal("joined the clan", Own.Profile!.mFightChatItemData[^1].strChatItemContext);
        Play("""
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
        Assert.Equal("se unió al clan", Own.Profile!.mFightChatItemData[^1].strChatItemContext);
    }
}

using Pimm.Engine;
using Pimm.Game.Tests.Startup;

namespace Pimm.Game.Tests.Screens;

/// <summary>Letters and friends in the real game, on a server of its own.</summary>
public sealed class SocialJourneyTests : JourneyTest
{
    [Fact]
    public void A_new_player_finds_a_letter_and_takes_what_is_in_it()
    {
        EnterHall();
        Play("""
            wait MailRed
            click BtnMail
            expect LetterTitle "Welcome"
            click BtnTake
            wait RewardsShow
            click "All right"
            wait no MailItem
            key Escape
            wait no MailNew
            wait no MailRed
            """);
    }

    private void EnterHall()
    {
        StartGame();
        Play("""
            click Guest
            wait SetNameMessageBox
            type Name "Rusty"
            click Ok
            wait no SetNameMessageBox
            wait no NetTips
            """);
    }
}

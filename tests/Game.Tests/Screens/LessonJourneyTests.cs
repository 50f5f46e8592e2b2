using Pimm.Game.Screens.Lessons;
using Pimm.Game.Tests.Startup;

namespace Pimm.Game.Tests.Screens;

/// <summary>What explains the game, in the real hall.</summary>
public sealed class LessonJourneyTests : JourneyTest
{
    [Fact]
    public void Whoever_asks_for_help_reads_the_first_steps_and_is_back_where_he_was()
    {
        StartRich();
        Play("""
            click Player
            wait 0.5
            click BtnSetting
            click BtnHelp
            click BtnControls
            wait Guide
            key Escape
            wait no Guide
            click BtnFirstSteps
            wait LoginGuide/Merging
            click BtnNext until LoginGuide/OwnBattle
            click BtnUnderstood
            wait no LoginGuide
            click BtnFirstSteps
            wait LoginGuide/Merging
            key Escape
            wait no LoginGuide
            wait SetDetail
            """);

        // The server has no battle for whoever wants to be shown around.
        UILoginGuideSgl.GetInstance().Open(1);
        Play("""
            click BtnShow
            wait 3
            click BtnNext
            wait LoginGuide/LineUp
            """);
    }
}

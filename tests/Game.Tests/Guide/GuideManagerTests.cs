using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Game.Guide;
using Pimm.Game.Tests.Player;
using Pimm.Shared.Rules;
using static Pimm.Game.Guide.enGuide;

namespace Pimm.Game.Tests.Guide;

/// <summary>How the guide goes from step to step, whoever shows the steps.</summary>
public sealed class GuideManagerTests : PlayerTest
{
    private static GuideManager Guides => GuideManager.GetInstance();

    private static (enGuide, int) Place => (Guides.mCurrentGuide, Guides.mGuideStep);

    [Fact]
    public void Only_what_was_asked_for_leads_on_and_one_touch_leads_one_step()
    {
        Begin();
        Guides.CheckGuide();
        Assert.Equal((GuideComposeHero, 1), Place);
        Assert.Equal(0, GuideManager.GuideStepFinish(GuideComposeHero, 2) + GuideManager.GuideStepFinish(GuideBattle1, 1));
        GuideManager.GuideStepFinish(GuideComposeHero, 1);
        Assert.Equal((GuideComposeHero, 2), Place);
        GuideManager.GuideJumpStep(GuideBattle1, 4);
        GuideManager.GuideJumpStep(GuideComposeHero, 1);
        Assert.Equal((GuideComposeHero, 3), Place);
        GuideManager.GuideJumpStep(GuideComposeHero, 2);
        Assert.Equal((GuideComposeHero, 2), Place);
    }

    [Fact]
    public void A_guide_comes_once_and_after_the_last_one_the_player_is_left_alone()
    {
        Begin();
        Profile.mGuideStep = GuideManager.AllGuides & ~(1 << (int)GuideShop | 1 << (int)GuideTemple | 1 << (int)GuideBlackSmith | 1 << (int)GuideBattle2);
        Guides.CheckGuide();
        Leave(GuideBattle2, goesOn: false);
        Assert.False(GuideManager.IsRunning(GuideBattle2));

        // The shop opens only now.
        Guides.IsFunctionOpen = function => function is enFunctionOpen.KEY_FUNCTION_PIMM_SHOP or enFunctionOpen.KEY_FUNCTION_IRON_SMITHY;
        Guides.CheckGuide();
        Assert.Equal((GuideShop, 1, false), (Guides.mCurrentGuide, Guides.mGuideStep, Guides.IsIdle));
        Leave(GuideShop, goesOn: true);

        // That one waits for as long as the player likes, and holds up nobody.
        Assert.Equal((GuideBlackSmith, 1), Place);
        Leave(GuideBlackSmith, goesOn: true);
        Assert.Equal((GuideTemple, 1, true), (Guides.mCurrentGuide, Guides.mGuideStep, Guides.IsIdle));
        Leave(GuideTemple, goesOn: true);
        GuideManager.GuideJumpStep(GuideTemple, 3);
        Assert.Equal((GuideTemple, 0), Place);
        Assert.Equal(GuideManager.AllGuides, Profile.mGuideStep);
    }

    [Fact]
    public void Who_has_been_overtaken_leads_nobody_on()
    {
        Begin();
        Guides.CheckGuide();
        Guides.DoStepLater(2, 0.5f);
        Host.Frames(5);
        GuideManager.GuideStepFinish(GuideComposeHero, 1);
        Host.Frames(60);
        Assert.Equal((GuideComposeHero, 2), Place);
    }

    [Fact]
    public void The_game_never_stands_still_without_its_guide()
    {
        Begin();
        foreach (var end in (Action[])[Guides.Init, Guides.Clear, Guides.CheckGuide])
        {
            Guides.CheckGuide();
            Guides.Pause();
            Assert.Equal(0, Clock.Scale);
            end();
            Assert.Equal(1, Clock.Scale);
        }
    }

    [Fact]
    public void Lessons_in_battles_go_to_the_server_with_the_result()
    {
        Begin();
        Profile.mGuideStep = 1;
        Guides.StepBegan.Add((guide, step) =>
        {
            if ((guide, step) is (GuideBattle1, 9))
            {
                Guides.ReMoveGuide(guide);
            }
        });
        Guides.CheckGuide();
        Assert.Equal(0, CurrentGame.Now.GuideBattleGuideFinish());
        GuideManager.GuideJumpStep(GuideBattle1, 8);
        Assert.Equal(0b11, CurrentGame.Now.GuideBattleGuideFinish());
    }

    [Fact]
    public void What_the_server_knows_is_added_and_what_it_refuses_changes_nothing()
    {
        Begin();
        Guides.Init();
        Profile.mGuideStep = 1;
        Receive(Reply(result: 1, progress: 4));
        Assert.Equal(1, Profile.mGuideStep);
        Receive(Reply(result: 0, progress: 4));
        Assert.Equal(5, Profile.mGuideStep);
        Assert.True(Fired(GlobalEventDef.EVENT_GLOBAL_REFRESH_PROPRERTY));
    }

    private static SCMessage Reply(int result, int progress) =>
        new() { iCmd = GAMECMD.CMD_UPDATE_GUIDESTEP, scUpdateGuideStep = new() { iResult = result, iGuideStep = progress } };

    private static void Leave(enGuide guide, bool goesOn)
    {
        Guides.ReMoveGuide(guide);
        Guides.ReMoveGuideClient(guide, goesOn);
    }
}

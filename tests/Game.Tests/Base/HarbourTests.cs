using Pimm.Core.Events;
using Pimm.Game.Base;

namespace Pimm.Game.Tests.Base;

/// <summary>The buildings outside the player's tiles.</summary>
public sealed class HarbourTests : IslandJourney
{
    [Fact]
    public void A_tap_opens_a_building_and_a_swipe_moves_the_view()
    {
        Arrive();
        Assert.Equal(3, Engine.World.FindAll<ArenaRoleAnimation>().Count(place => place.Object.Children.Count == 1));
        Play("""
            drag ArenaRole by 0 200
            wait 0.5
            drag ArenaRole by 0 200
            wait 0.5
            drag ArenaRole by 0 150
            wait 0.5
            drag ShopDoor by -300 100
            wait 0.5
            drag ClanDoor to ArenaDoor
            wait 0.5
            wait no FunctionLockPanel
            """);
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_EDIT_MOVEALL_ON_OFF, true);
        Play("""
            click ClanDoor
            wait 0.5
            wait no FunctionLockPanel
            """);
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_EDIT_MOVEALL_ON_OFF, false);
        Play("""
            click ClanDoor
            wait FunctionLockPanel
            """);
    }
}

using Pimm.Game.Player;
using Pimm.Game.Screens.Teams;
using Pimm.Game.Tests.Ui;

namespace Pimm.Game.Tests.Screens.Teams;

public sealed class GroupTests : ContentTest
{
    /// <summary>Somebody else joins a group, and the page shows all of them anew.</summary>
    [Fact]
    public void The_time_until_a_championship_goes_on_when_groups_are_drawn_anew()
    {
        GameManager.GetInstance().CreateActorFromNet("me");
        var cell = Templates.Create("FightTeamGroupItem", Root)!.Get<UIFightTeamGroupItem>()!;
        var group = new TeamGroup { strGroupID = "me", bIsChampionship = true, iChampionshipTime = 30 };
        cell.SetDisPlay(group, 0);
        Host.Frames((5 * Clock.FramesPerSecond) + 2);
        var left = cell.mLabelChampionShip!.Text;
        cell.SetDisPlay(group, 0);
        Host.Frame();
        Assert.Equal(("Begins in 0:24", "Begins in 0:24"), (left, cell.mLabelChampionShip.Text));
    }
}

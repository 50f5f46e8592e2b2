using System.Xml.Linq;
using Pimm.Core;
using Pimm.Engine.Drawing;
using Pimm.Engine.Ui;
using Pimm.Game.Hud;
using Pimm.Game.Tests.Actors;

namespace Pimm.Game.Tests.Hud;

public sealed class GivesWayTests : BattleTest
{
    [Fact]
    public void The_own_tank_is_seen_through_what_lies_over_it()
    {
        CurrentGame.Now.mFightRule = RoomGameRule.enRoomGameRule_Team;
        _ = new SceneObject("MainCamera", new SceneObject("CommanderManager")) { LocalPosition = new(0, 20, 0), LocalAngles = new(90, 0, 0) }.Add<Camera>();
        var battle = new SceneObject("UIBattle", Root).Add<UIBattle>();
        (battle.mRoot, battle.mHeadName) = (new SceneObject("Plates", Root), Assets.Get<Template>("HeadName"));
        Player.mRotationBody!.Active = true;
        Player.SetHP(9, enClientAtt.enClientAtt_HP);

        var box = XElement.Parse("""<Stack><GivesWay/><Sprite image="plain" width="200" height="200"/></Stack>""");
        var shown = Template.Read("Box", box, Templates.Kit, (_, fault) => Assert.Fail(fault)).Create(Root).Get<Widget>()!;
        Host.Frames(2 * Clock.FramesPerSecond);
        Assert.InRange(shown.Alpha, 0.1f, 0.5f);

        shown.Object.LocalPosition = new(400, 0, 0);
        Host.Frames(2 * Clock.FramesPerSecond);
        Assert.Equal(1, shown.Alpha);
    }
}

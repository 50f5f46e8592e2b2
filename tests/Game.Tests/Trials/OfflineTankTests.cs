using System.Text;
using Pimm.Engine.Input;
using Pimm.Engine.Ui;
using Pimm.Game.Trials;

namespace Pimm.Game.Tests.Trials;

public sealed class OfflineTankTests : GameTest
{
    private readonly SceneObject _tank;
    private readonly Joystick _stick;

    public OfflineTankTests()
    {
        GameCode.NameComponents();
        var root = new SceneObject("UIRootCache") { Layer = Layers.UI };
        root.Add<UIRoot>();
        _stick = Stick("Joystick_Move", root);
        var text = """
            <Object name="Tank">
              <CapsuleCollider radius="0.5"/>
              <OfflineTankController mRigidBody="Tank" mRigidBodyGun="Gun" mEmitObj="Gun"/>
              <Object name="Gun"/>
            </Object>
            """;
        _tank = Template.Read(
            "Tank", Template.Parse("Tank", Encoding.UTF8.GetBytes(text)), new TemplateKit(_ => null), (_, fault) => Faults.Add(fault)).Create();
        Assert.Empty(Faults);
    }

    [Fact]
    public void The_tank_drives_where_the_stick_points_and_stops_at_bricks()
    {
        var brick = new SceneObject("Brick") { Layer = Layers.Brick, Position = new Vector3(0, 0, 2) };
        brick.Add<BoxCollider>();
        var gun = _tank.Child("Gun")!;
        Drag(new Vector2(0, 40));
        Host.Frames(60);
        Assert.Equal(1, _tank.Position.Z, 0.15f);
        Assert.True(Vector3.Distance(_tank.Front, Vector3.UnitZ) < 0.01f);
        Assert.True(Vector3.Distance(gun.Front, Vector3.UnitX) < 0.01f);

        Devices.Release(Interface.ToScreen(_stick.Object.Position) + new Vector2(0, 40));
        Host.Frame();
        var rest = _tank.Position;
        Host.Frames(10);
        Assert.Equal(rest, _tank.Position);
    }

    [Fact]
    public void A_bullet_bounces_once_and_bursts_at_the_second_brick()
    {
        foreach (var x in new[] { -3f, 3f })
        {
            new SceneObject("Brick") { Layer = Layers.Brick, Position = new Vector3(x, 0, 0) }.Add<BoxCollider>();
        }

        var shell = new SceneObject("Bullet");
        shell.Add<SphereCollider>().Radius = 0.15f;
        shell.Add<OfflineTankBullet>().EmitBullet(Quaternion.Identity, Vector3.Zero);
        Host.Frames(12);
        Assert.True(shell.Exists());
        Assert.True(Vector3.Distance(shell.Front, -Vector3.UnitX) < 0.01f);
        Host.Frames(25);
        Assert.False(shell.Exists());
    }

    private static Joystick Stick(string name, SceneObject root)
    {
        var item = new SceneObject(name, root);
        var area = item.Add<Sprite>();
        (area.Width, area.Height) = (100, 100);
        var stick = item.Add<Joystick>();
        stick.Fixed = true;
        return stick;
    }

    private void Drag(Vector2 by)
    {
        Host.Frame();
        var start = Interface.ToScreen(_stick.Object.Position);
        Devices.Press(start);
        Host.Frame();
        Devices.Move(start + by);
        Host.Frame();
    }
}

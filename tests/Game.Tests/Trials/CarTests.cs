using Pimm.Core.Bundles;
using Pimm.Game.Tests.Startup;
using Pimm.Game.Trials;

namespace Pimm.Game.Tests.Trials;

/// <summary>The car of the trial scene, on its own ground.</summary>
public sealed class CarTests : JourneyTest
{
    private readonly SimpleCarController _car;

    public CarTests()
    {
        var isReady = false;
        AssetBundleMgr.InitlizeAssetBundle((_, _) => isReady = true, _ => { });
        Until(() => isReady);
        Scenes.Load("car-demo");
        Until(() => World.First<SimpleCarController>().Exists());
        _car = World.First<SimpleCarController>()!;
    }

    [Fact]
    public void The_car_speeds_up_along_the_road_and_backs_out_of_the_wall()
    {
        Host.Frames(90);
        Assert.InRange(_car.CurrentSpeed, 5, 60);
        Assert.Equal(0, _car.Object.Position.X, 2f);

        var fastestBack = 0f;
        for (var i = 0; i < 900 && fastestBack > -2; i++)
        {
            Host.Frame();
            fastestBack = Math.Min(fastestBack, _car.CurrentSpeed);
        }

        Assert.True(fastestBack <= -2, $"{_car.Object.Position} at {_car.CurrentSpeed}");
    }

    [Fact]
    public void The_view_runs_ahead_of_the_car()
    {
        var view = World.First<GameCamera>()!;
        view.oldEffect = false;
        Host.Frames(150);
        Assert.Equal(_car.Object.Position.X, view.Object.Position.X, 3f);
    }

    [Fact]
    public void A_car_on_its_roof_rights_itself()
    {
        _car.Object.JumpTo(new Vector3(30, 3, 30), Angles3.ToRotation(new Vector3(180, 0, 0)));
        Host.Frames(30);
        Assert.True(_car.Object.AxisY.Y < 0);
        for (var i = 0; i < 900 && _car.Object.AxisY.Y < 0.9f; i++)
        {
            Host.Frame();
        }

        Assert.InRange(_car.Object.AxisY.Y, 0.9f, 1.01f);
    }
}

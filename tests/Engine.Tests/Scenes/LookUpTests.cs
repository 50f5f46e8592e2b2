using Pimm.Engine.Drawing;
using Pimm.Engine.Ui;

namespace Pimm.Engine.Tests.Scenes;

public sealed class LookUpTests : HostTest
{
    private static readonly string[] Names = ["a", "b", "c"];

    /// <summary>Look-ups remember where things are. Whatever happens in between, they answer like a walk through all scenes.</summary>
    [Fact]
    public void Look_ups_in_the_whole_world_follow_every_change()
    {
        var random = new Random(5);
        var all = new List<SceneObject>();
        for (var turn = 0; turn < 3000; turn++)
        {
            var some = all.Count > 0 ? all[random.Next(all.Count)] : null;
            var other = all.Count > 0 ? all[random.Next(all.Count)] : null;
            switch (random.Next(10))
            {
                case < 4 when all.Count < 40:
                    var made = random.Next(3) > 0 && some.Exists() ? new SceneObject(Pick(), some) : new SceneObject(Pick());
                    made.Add<Mark>();
                    _ = random.Next(4) == 0 ? made.Add<Lamp>() : random.Next(3) == 0 ? made.Add<RedLamp>() : null;
                    all.Add(made);
                    break;
                case 4:
                    some?.Active ^= true;
                    break;
                case 5:
                    some?.Name = Pick();
                    break;
                case 6 when some is not null && other?.IsBelow(some) == false:
                    some.SetParent(random.Next(3) == 0 ? null : other, keepWorld: false);
                    break;
                case 7 when random.Next(4) == 0:
                    some?.Destroy();
                    all.RemoveAll(item => !item.Exists());
                    break;
                case 8:
                    some?.Get<Lamp>()?.Destroy();
                    break;
                case 9 when some is not null && all.Count < 40:
                    all.Add(some.Clone());
                    some.Index = random.Next(3);
                    break;
            }

            var shown = World.FindAll<Mark>().ConvertAll(mark => mark.Object);
            Assert.Same(shown.FirstOrDefault(item => item.Name == "a"), World.Find("a"));
            Assert.Same(shown.FirstOrDefault(item => item.Name == "b" && item.Child("c") is { IsShown: true })?.Child("c"), World.Find("b/c"));
            Assert.Same(shown.Find(item => item is { Parent: null, Name: "c" }), World.Find("/c"));
            Assert.Same(shown.Select(item => item.Get<Lamp>()).FirstOrDefault(lamp => lamp is not null), World.First<Lamp>());
            Assert.Same(shown.Select(item => item.Get<RedLamp>()).FirstOrDefault(lamp => lamp is not null), World.First<RedLamp>());
        }

        NoFaults();

        string Pick() => Names[random.Next(Names.Length)];
    }

    [Fact]
    public void The_first_camera_is_one_that_sees_the_world()
    {
        new SceneObject("UIRootCache").Add<UIRoot>();
        Assert.Null(World.First<Camera>());
        var camera = new SceneObject("MainCamera").Add<Camera>();
        Assert.Same(camera, World.First<Camera>());
    }

    private sealed class Mark : Component;

    private class Lamp : Component;

    private sealed class RedLamp : Lamp;
}

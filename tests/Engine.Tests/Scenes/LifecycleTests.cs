namespace Pimm.Engine.Tests.Scenes;

public sealed class LifecycleTests : HostTest
{
    private static readonly List<string> Calls = [];

    public LifecycleTests() => Calls.Clear();

    [Fact]
    public void Hooks_come_in_order_and_wait_for_the_first_showing()
    {
        var screen = new SceneObject("screen") { Active = false };
        var script = screen.Add<Recorder>();
        Host.Frame();
        Assert.Empty(Calls);

        screen.Active = true;
        Calls.Add("open");
        Host.Frame();
        screen.Destroy();
        Assert.False(script.Exists());
        Host.Frame();
        Assert.Equal(["created", "on", "open", "first", "frame", "end", "off", "destroyed"], Calls);
        NoFaults();
    }

    [Fact]
    public void Destroyed_runs_for_what_was_never_shown()
    {
        new SceneObject("hidden") { Active = false }.Add<Recorder>().Object.DestroyNow();
        Assert.Equal(["destroyed"], Calls);
    }

    [Fact]
    public void A_list_can_be_emptied_and_refilled_in_one_call()
    {
        var list = new SceneObject("list");
        for (var i = 0; i < 20; i++)
        {
            _ = new SceneObject("cell", list) { Tag = "old" };
        }

        foreach (var cell in list.Children)
        {
            cell.Destroy();
        }

        Assert.Equal(0, list.Children.Count);
        Assert.Null(list.Child("cell"));
        var first = new SceneObject("cell", list);
        Assert.Same(first, list.Child("cell"));
    }

    [Fact]
    public void Names_are_found_in_child_order_whatever_happens_to_them()
    {
        var map = new SceneObject("map");
        var tiles = Enumerable.Range(0, 40).Select(i => new SceneObject($"{i % 20}_0", map)).ToArray();
        Assert.Same(tiles[3], map.Child("3_0"));
        tiles[3].Destroy();
        Assert.Same(tiles[23], map.Child("3_0"));
        tiles[30].Name = "3_0";
        Assert.Same(tiles[23], map.Child("3_0"));
        tiles[30].Index = 0;
        Assert.Same(tiles[30], map.Child("3_0"));
        tiles[30].SetParent(null, keepWorld: true);
        Assert.Same(tiles[23], map.Child("3_0"));
    }

    [Fact]
    public void What_comes_to_a_destroyed_object_is_gone_with_it()
    {
        var screen = new SceneObject("screen");
        var cells = Enumerable.Range(0, 20).Select(i => new SceneObject($"{i}", screen)).ToArray();
        Assert.Same(cells[3], screen.Child("3"));
        cells[3].Destroy();
        cells[3].Name = "new";
        cells[3].Index = 0;
        cells[3].SetParent(null, keepWorld: false);
        Assert.Equal((19, null, null), (screen.Children.Count, screen.Child("new"), World.Find("new")));

        screen.Destroy();
        var late = new SceneObject("late", screen).Add<Counter>();
        var later = screen.Add<Counter>();
        Host.Frame();
        Assert.Empty(Calls);
        Assert.False(late.Exists() || later.Exists());
    }

    [Fact]
    public void A_scene_that_isnt_there_leaves_the_others_alone()
    {
        var old = new SceneObject("old");
        var load = Engine.Scenes.Load("nothing");
        Host.Frame();
        Assert.True(load is { IsOver: true, Succeeded: false });
        Assert.True(old.Exists());
        Assert.Single(Faults);
    }

    [Fact]
    public void A_clone_points_into_itself_and_begins_anew()
    {
        var original = new SceneObject("cell");
        var label = new SceneObject("label", original).Add<Recorder>();
        var pointer = original.Add<Pointer>();
        (pointer.Target, pointer.Many, pointer.Outside) = (label, [label.Object, null], Host.GetType().Name);
        original.Active = false;

        var copy = original.Clone().Get<Pointer>()!;
        Assert.Equal("cell", copy.Object.Name);
        Assert.False(copy.Object.Active);
        Assert.Same(copy.Object.Child("label"), copy.Target!.Object);
        Assert.Same(copy.Object.Child("label"), copy.Many[0]);
        Assert.NotSame(pointer.Many, copy.Many);
        Assert.Equal("Host", copy.Outside);
    }

    [Fact]
    public void Components_keep_their_place_when_they_leave_and_come_back()
    {
        var components = Enumerable.Range(0, 6).Select(i => new SceneObject($"{i}").Add<Counter>()).ToArray();
        var early = new SceneObject("early").Add<EarlyCounter>();
        Host.Frame();
        components[2].Enabled = false;
        components[4].Object.Destroy();
        Host.Frame();
        components[2].Enabled = true;
        components[2].Enabled = false;
        components[2].Enabled = true;
        Calls.Clear();
        Host.Frame();
        Assert.Equal(["early", "0", "1", "2", "3", "5"], Calls);
        Assert.True(early.Exists());
    }

    private sealed class Pointer : Component
    {
        public Recorder? Target;
        public SceneObject?[] Many = [];
        public string Outside = "";
    }

    private class Counter : Component
    {
        protected override void EachFrame() => Calls.Add(Object.Name);
    }

    [Order(-5)]
    private sealed class EarlyCounter : Counter;

    private sealed class Recorder : Component
    {
        private int _frames;

        protected override void Created() => Calls.Add("created");

        protected override void SwitchedOn() => Calls.Add("on");

        protected override void SwitchedOff() => Calls.Add("off");

        protected override void FirstFrame() => Calls.Add("first");

        protected override void EachFrame()
        {
            if (_frames++ == 0)
            {
                Calls.Add("frame");
            }
        }

        protected override void FrameEnd()
        {
            if (_frames == 1)
            {
                Calls.Add("end");
            }
        }

        protected override void Destroyed() => Calls.Add("destroyed");
    }
}

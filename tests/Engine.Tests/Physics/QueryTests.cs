namespace Pimm.Engine.Tests.Queries;

public sealed class QueryTests : HostTest
{
    [Fact]
    public void What_moved_hid_or_went_is_known_to_the_next_question()
    {
        var near = Ball("near", new Vector3(3, 0, 0));
        var far = Ball("far", new Vector3(6, 0, 0));
        Assert.Equal("near", First()?.Name);
        near.Position = new Vector3(9, 0, 0);
        Assert.Equal("far", First()?.Name);
        far.Active = false;
        Assert.Equal("near", First()?.Name);
        far.Active = true;
        far.SetParent(near, keepWorld: false);
        near.Position = new Vector3(-5, 0, 0);
        Assert.Equal("far", First()?.Name);
        far.Destroy();
        Assert.Null(First());
        near.Position = new Vector3(2, 0, 0);
        near.Layer = Layers.ColBrick;
        Assert.Null(First(Layers.Mask(Layers.ColPlayer)));
        Assert.Equal("near", First(Layers.Mask(Layers.ColBrick))?.Name);
        near.Get<SphereCollider>()!.Destroy();
        Assert.Null(First());
    }

    [Fact]
    public void Steps_and_frames_find_colliders_at_their_exact_places()
    {
        var mover = Ball("mover", Vector3.Zero).Add<Roller>();
        var watcher = new SceneObject("watcher").Add<RollerWatcher>();
        watcher.Watched = mover;
        Host.Frames(20);
        Assert.Equal(20, watcher.Right);

        // Frame code may place again what steps have moved.
        watcher.Places = true;
        Host.Frames(5);
        Assert.Equal(25, watcher.Right);
    }

    [Fact]
    public void What_touches_at_the_start_is_left_out_of_the_nearest_and_part_of_all()
    {
        var tank = Solid.Capsule(new Vector3(0, 0.5f, 0), new Vector3(0, 1, 0), 0.5f);
        Wall("beside", new Vector3(1, 0, 0));
        Wall("ahead", new Vector3(4, 0, 0));
        Assert.False(PhysicsSpace.Shared.OverlapsAny(tank));
        Assert.True(PhysicsSpace.Shared.Cast(tank, Vector3.UnitX, out var hit));
        Assert.Equal(("ahead", 3f, -Vector3.UnitX), (hit.Collider.Object.Name, hit.Distance, hit.Normal));
        Assert.Equal(3.5f, hit.Point.X, 4);

        var hits = PhysicsSpace.Shared.CastAll(tank, Vector3.UnitX);
        Assert.Equal([("beside", 0f, -Vector3.UnitX), ("ahead", 3f, -Vector3.UnitX)], hits.Select(hit => (hit.Collider.Object.Name, hit.Distance, hit.Normal)));

        // Along the wall and away from it the way is free.
        Assert.Empty(PhysicsSpace.Shared.CastAll(tank, Vector3.UnitZ));
        Assert.Empty(PhysicsSpace.Shared.CastAll(tank, -Vector3.UnitX));
    }

    [Fact]
    public void Overlaps_come_in_order_of_creation_the_asker_included()
    {
        var colliders = Enumerable.Range(0, 30).Select(i => Ball($"{i}", new Vector3(i % 7 * 0.1f, 0, 0)).Get<SphereCollider>()!).ToArray();
        colliders[4].Object.Position = new Vector3(50, 0, 0);
        var found = PhysicsSpace.Shared.Overlap(colliders[20].Solid);
        Assert.Equal(colliders.Where(collider => collider != colliders[4]), found);
        Assert.Equal([colliders[4]], PhysicsSpace.Shared.Overlap(colliders[20].SolidAt(new Vector3(50, 0.2f, 0))));
    }

    [Fact]
    public void Flat_boxes_are_hit_by_rays()
    {
        var root = new SceneObject("root") { LocalScale = new Vector3(2 / 640f) };
        var area = new SceneObject("area", root) { LocalPosition = new Vector3(100, 50, 0) }.Add<BoxCollider>();
        area.Size = new Vector3(40, 20, 0);
        Assert.True(PhysicsSpace.Shared.Cast(new Ray(new Vector3(119 / 320f, 59 / 320f, -1), Vector3.UnitZ), out var hit));
        Assert.Equal((1f, -Vector3.UnitZ), (hit.Distance, hit.Normal));
        Assert.False(PhysicsSpace.Shared.Cast(new Ray(new Vector3(121 / 320f, 59 / 320f, -1), Vector3.UnitZ), out _));
    }

    [Fact]
    public void A_trigger_tells_once_of_who_enters()
    {
        var heard = new List<string>();
        var trigger = Ball("mine", Vector3.Zero).Add<Trigger>();
        trigger.Entered.Add(other => heard.Add(other.Object.Name));
        var tank = Ball("tank", new Vector3(5, 0, 0));
        Host.Frames(4);
        tank.Position = new Vector3(0.5f, 0, 0);
        Host.Frames(10);
        Assert.Equal(["tank"], heard);
        tank.Position = new Vector3(5, 0, 0);
        Host.Frames(2);
        tank.Position = Vector3.Zero;
        Host.Frames(2);
        Assert.Equal(["tank", "tank"], heard);
    }

    [Fact]
    public void A_space_of_its_own_is_found_only_from_inside()
    {
        var outside = Ball("outside", Vector3.Zero);
        var room = new SceneObject("room");
        var early = Ball("early", Vector3.Zero);
        early.SetParent(room, keepWorld: true);
        var space = room.Add<OwnSpace>();
        var late = new SceneObject("late", new SceneObject("group", room)).Add<SphereCollider>().Object;
        Assert.Equal("outside", Found(outside));
        Assert.Equal("early late", Found(late));

        // Who changes sides is found on the other one, and only there.
        late.SetParent(outside, keepWorld: true);
        late.Position = new Vector3(0.1f, 0, 0);
        outside.SetParent(room, keepWorld: true);
        Assert.Equal(("outside early late", ""), (Found(late), Found(World.Find("/room")!.Parent)));
        late.SetParent(null, keepWorld: true);
        Assert.Equal(("late", "outside early"), (Found(late), Found(early)));

        // A trigger in there hears of nothing else, whatever stands at the same place.
        var heard = new List<string>();
        early.Add<Trigger>().Entered.Add(other => heard.Add(other.Object.Name));
        Host.Frames(3);
        Assert.Equal(["outside"], heard);

        space.Destroy();
        Host.Frame();
        Assert.Equal("outside early late", Found(early));
        NoFaults();

        static string Found(SceneObject? from) =>
            string.Join(' ', (from?.Space ?? PhysicsSpace.Shared).Overlap(Solid.Sphere(Vector3.Zero, 1)).Select(found => found.Object.Name));
    }

    [Fact]
    public void Questions_with_a_list_of_the_caller_allocate_nothing()
    {
        for (var i = 0; i < 30; i++)
        {
            Ball($"{i}", new Vector3(i * 0.1f, 0, 0));
        }

        var (colliders, hits, reach) = (new List<Collider>(), new List<Hit>(), Solid.Sphere(Vector3.Zero, 3));
        long before = 0;
        for (var round = 0; round < 50; round++)
        {
            before = round == 40 ? GC.GetAllocatedBytesForCurrentThread() : before;
            PhysicsSpace.Shared.Overlap(reach, colliders);
            PhysicsSpace.Shared.CastAll(reach, Vector3.UnitX, hits, 5);
        }

        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.Equal((30, 30), (colliders.Count, hits.Count));
    }

    [Fact]
    public void Layers_are_known_by_name_and_a_wrong_one_is_told()
    {
        Assert.Equal(Layers.Mask(Layers.ColBrick, Layers.ColRiverBrick), Layers.Mask("COL_BRICK", "COL_RIVERBRICK"));
        NoFaults();
        Assert.Equal(0, Layers.Mask("COL_BRIK"));
        Assert.Equal(Layers.Default, Layers.Number("COL_BRIK"));
        Assert.Equal(["There is no layer \"COL_BRIK\""], Faults);
    }

    private static SceneObject? First(int mask = Layers.All) =>
        PhysicsSpace.Shared.Cast(new Ray(Vector3.Zero, Vector3.UnitX), out var hit, mask: mask) ? hit.Collider.Object : null;

    private static SceneObject Ball(string name, Vector3 at) => new SceneObject(name) { Position = at }.Add<SphereCollider>().Object;

    private static void Wall(string name, Vector3 at) => new SceneObject(name) { Position = at }.Add<BoxCollider>().Size = new Vector3(1, 4, 8);

    private sealed class Roller : Component
    {
        public float X { get; private set; }

        protected override void EachStep()
        {
            X = Object.Position.X + 0.4f;
            Object.Position = new Vector3(X, 0, 0);
        }
    }

    private sealed class RollerWatcher : Component
    {
        public Roller Watched = null!;
        public bool Places;

        public int Right { get; private set; }

        protected override void EachFrame()
        {
            var expected = Watched.X;
            if (Places)
            {
                expected = Clock.Frame;
                Watched.Object.Position = new Vector3(-9, 0, 0);
                _ = PhysicsSpace.Shared.OverlapsAny(Solid.Sphere(Vector3.Zero, 1));
                Watched.Object.Position = new Vector3(expected, 0, 0);
            }

            Right += PhysicsSpace.Shared.OverlapsAny(Solid.Sphere(new Vector3(expected, 0.59f, 0), 0.1f))
                && !PhysicsSpace.Shared.OverlapsAny(Solid.Sphere(new Vector3(expected - 0.15f, 0.59f, 0), 0.1f)) ? 1 : 0;
        }
    }
}

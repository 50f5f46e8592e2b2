namespace Pimm.Engine.Tests.Queries;

public sealed class BodyTests : HostTest
{
    public BodyTests()
    {
        var ground = new SceneObject("ground") { Position = new Vector3(0, -0.5f, 0) }.Add<BoxCollider>();
        ground.Size = new Vector3(400, 1, 400);
    }

    [Fact]
    public void Bodies_fall_rest_and_stand_still_in_a_pause()
    {
        var (box, lower) = (Crate(new Vector3(0, 3, 0)), Crate(new Vector3(0.2f, 0.5f, 0)));
        Host.Frames(10);
        Clock.Scale = 0;
        Host.Frames(6);
        var falling = box.Object.Position;
        Assert.InRange(falling.Y, 2, 2.8f);
        Host.Frames(30);
        Assert.Equal(falling, box.Object.Position);
        Clock.Scale = 1;
        Host.Frames(120);
        Assert.Equal(1.5f, box.Object.Position.Y, 0.05f);
        Assert.Equal(0.5f, lower.Object.Position.Y, 0.05f);
        Assert.True(PhysicsSpace.Shared.OverlapsAny(Solid.Sphere(box.Object.Position, 0.1f)));

        // Code may take it away, and hold it.
        box.IsKinematic = true;
        box.Object.Position = new Vector3(9, 4, 0);
        Host.Frames(10);
        Assert.Equal(new Vector3(9, 4, 0), box.Object.Position);
        NoFaults();
    }

    [Fact]
    public void Without_a_radius_an_explosion_throws_everything_alike()
    {
        var (near, far, held) = (Crate(new Vector3(2, 0.5f, 0)), Crate(new Vector3(0, 0.5f, 20)), Crate(new Vector3(4, 0.5f, 0)));
        held.IsKinematic = true;
        foreach (var body in new[] { near, far, held })
        {
            body.Explode(200, new Vector3(0, 0.5f, 0));
        }

        Host.Frames(3);
        Assert.InRange(near.Velocity.X, 6, 8.1f);
        Assert.Equal(near.Velocity.X, far.Velocity.Z, 0.5f);
        Assert.Equal(new Vector3(4, 0.5f, 0), held.Object.Position);

        far.Explode(200, far.Object.Position + new Vector3(0, 0, 6), radius: 5);
        Host.Frames(2);
        Assert.True(far.Velocity.Z > 4);
    }

    [Fact]
    public void A_car_drives_steers_and_brakes()
    {
        var car = new SceneObject("car") { Position = new Vector3(0, 1, 0) };
        car.Add<BoxCollider>().Size = new Vector3(3, 0.6f, 1.6f);
        var body = car.Add<RigidBody>();
        (body.Mass, body.CenterOfMass) = (1200, new Vector3(0, -0.3f, 0));
        var wheels = (from x in new[] { 1.1f, -1.1f } from z in new[] { 0.8f, -0.8f } select Wheel(x, z)).ToArray();
        Host.Frames(45);
        Assert.All(wheels, wheel => Assert.True(wheel.IsGrounded));
        Assert.InRange(car.Position.Y, 0.4f, 0.7f);

        Array.ForEach(wheels, wheel => wheel.MotorTorque = 500);
        Host.Frames(60);
        Assert.True(body.Velocity.X > 4 && MathF.Abs(car.Position.Z) < 0.2f, $"{body.Velocity} at {car.Position}");

        (wheels[0].SteerAngle, wheels[1].SteerAngle) = (15, 15);
        Host.Frames(30);
        Assert.True(car.Front.Z < -0.2f && car.AxisY.Y > 0.9f, $"{car.Front}");

        Array.ForEach(wheels, wheel => (wheel.MotorTorque, wheel.BrakeTorque) = (0, 3000));
        Host.Frames(90);
        Assert.Equal(0, body.Velocity.Length(), 0.05f);

        WheelCollider Wheel(float x, float z)
        {
            var wheel = new SceneObject("wheel", car).Add<WheelCollider>();
            wheel.Center = new Vector3(x, 0, z);
            return wheel;
        }
    }

    [Fact]
    public void A_mover_slides_along_walls_and_stands_on_the_ground()
    {
        new SceneObject("wall") { Position = new Vector3(2, 1, 0) }.Add<BoxCollider>().Size = new Vector3(1, 2, 20);
        var mover = new SceneObject("mover") { Position = new Vector3(0, 0.5f, 0) }.Add<CharacterMover>();
        for (var i = 0; i < 40; i++)
        {
            mover.Move(new Vector3(0.1f, -0.1f, 0.1f));
        }

        Assert.Equal(1.1f, mover.Object.Position.X, 0.03f);
        Assert.Equal(0, mover.Object.Position.Y, 0.03f);
        Assert.Equal(4, mover.Object.Position.Z, 0.2f);
        Assert.True(mover.IsGrounded);
    }

    [Fact]
    public void A_walker_goes_round_what_stands_in_its_way()
    {
        new SceneObject("wall") { Position = new Vector3(3, 1, 0) }.Add<BoxCollider>().Size = new Vector3(1, 2, 5);
        var walker = new SceneObject("walker").Add<Walker>();
        walker.Object.Add<SphereCollider>().Center = new Vector3(0, 0.5f, 0);
        Assert.True(walker.WalkTo(new Vector3(6, 0, 0)));
        Assert.InRange(walker.RemainingDistance, 7, 10);
        for (var frame = 0; frame < 120; frame++)
        {
            Host.Frame();
            var body = Solid.Sphere(walker.Object.Position + new Vector3(0, 1, 0), 0.38f);
            Assert.DoesNotContain(PhysicsSpace.Shared.Overlap(body), collider => collider.Object.Name == "wall");
        }

        Assert.Equal((new Vector3(6, 0, 0), false), (walker.Object.Position, walker.IsWalking));
    }

    [Fact]
    public void A_tree_of_bounds_answers_like_a_list()
    {
        var random = new Random(2);
        var (tree, list) = (new BoundsTree<int>(), new Dictionary<int, Bounds>());
        for (var round = 0; round < 300; round++)
        {
            var (item, bounds) = (random.Next(60), Bounds.Around(Somewhere(), new Vector3(random.NextSingle() * 3)));
            tree.Add(item, bounds);
            list.Remove(item);
            list.Add(item, bounds);
            if (tree.Remove(round % 70))
            {
                list.Remove(round % 70);
            }

            var asked = Bounds.Around(Somewhere(), new Vector3(4));
            Assert.Equal(list.Where(known => known.Value.Overlaps(asked)).Select(known => known.Key).Order(), tree.Find(asked).Order());
            var ray = new Ray(Somewhere(), Vector3.Normalize(Somewhere()));
            Assert.Equal(
                list.Where(known => known.Value.EntryOf(ray) <= 9).Select(known => known.Key).Order(),
                tree.Find(ray, 9).Order());
        }

        Vector3 Somewhere() => new(random.NextSingle() * 20 - 10, random.NextSingle() * 20 - 10, random.NextSingle() * 20 - 10);
    }

    private static RigidBody Crate(Vector3 at)
    {
        var item = new SceneObject("crate") { Position = at };
        item.Add<BoxCollider>();
        return item.Add<RigidBody>();
    }
}

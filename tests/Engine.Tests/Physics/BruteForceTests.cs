using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Pimm.Engine.Tests.Queries;

/// <summary>Answers of the search tree and the exact formulas, compared with asking the physics library about every single collider.</summary>
public sealed class BruteForceTests : HostTest
{
    private const float Tolerance = 2e-3f;

    private readonly Random _random = new(7);
    private readonly List<Collider> _colliders = [];

    [Fact]
    public void Random_worlds_answer_like_brute_force()
    {
        Fill();
        for (var round = 0; round < 100; round++)
        {
            Stir();
            var asked = Ask();
            var found = PhysicsSpace.Shared.Overlap(asked.Solid);
            foreach (var collider in _colliders.Where(collider => collider.Object.IsShown))
            {
                var depth = Depth(asked, Shape(collider));
                if (MathF.Abs(depth) > Tolerance)
                {
                    Assert.Equal(depth > 0, found.Contains(collider));
                }
            }

            Assert.All(found, collider => Assert.True(collider.Object.IsShown));
            CheckCast(asked, found);
        }

        NoFaults();
    }

    [Fact]
    public void The_nearest_point_is_the_librarys()
    {
        Fill();
        foreach (var collider in _colliders)
        {
            var point = Somewhere(6);
            var shape = Shape(collider);
            var distance = -Depth(new Asked(default, Form.Point, default, Quaternion.Identity, point), shape);
            Assert.Equal(Math.Max(distance, 0), (collider.NearestPoint(point) - point).Length(), Tolerance);
        }
    }

    private void CheckCast(Asked asked, List<Collider> atStart)
    {
        // What it can't have met before the answer, it must have met there.
        var direction = Vector3.Normalize(Somewhere(1));
        const float Length = 8;
        var all = PhysicsSpace.Shared.CastAll(asked.Solid, direction, Length);
        var touched = all.Where(hit => hit.Distance == 0).Select(hit => hit.Collider).ToHashSet();
        var free = PhysicsSpace.Shared.Cast(asked.Solid, direction, out var first, Length) ? first.Distance : Length;
        foreach (var collider in _colliders.Where(collider => collider.Object.IsShown && !touched.Contains(collider)))
        {
            var shape = Shape(collider);
            for (var way = 0f; way < free; way += 0.1f)
            {
                Assert.False(Depth(asked.MovedBy(direction * way), shape) > Tolerance, $"{asked} passed through {collider} at {way} of {free}");
            }
        }

        Assert.Equal(all.OrderBy(hit => hit.Distance).Select(hit => hit.Distance), all.Select(hit => hit.Distance));
        Assert.Superset(atStart.ToHashSet(), touched);
        foreach (var one in all.Where(one => one.Distance > 0))
        {
            var gap = Depth(asked.MovedBy(direction * one.Distance), Shape(one.Collider));
            Assert.True(MathF.Abs(gap) < Tolerance, $"{asked} is {gap} from {Shape(one.Collider)} after {one.Distance} along {direction}, normal {one.Normal}");
            Assert.True(Vector3.Dot(one.Normal, direction) < 0);
            Assert.Equal(0, (one.Collider.NearestPoint(one.Point) - one.Point).Length(), Tolerance);
            var off = Depth(new Asked(default, Form.Point, default, Quaternion.Identity, one.Point), asked.MovedBy(direction * one.Distance));
            Assert.True(
                MathF.Abs(off) < (asked.Form == Form.Box && one.Collider is BoxCollider ? 0.01f : Tolerance),
                $"{off} {asked} and {Shape(one.Collider)} after {one.Distance} along {direction}, normal {one.Normal}");
        }
    }

    private void Fill()
    {
        for (var i = 0; i < 60; i++)
        {
            var parent = new SceneObject("parent") { Position = Somewhere(4), Rotation = Turned() };
            var item = new SceneObject("item", parent) { LocalPosition = Somewhere(1), LocalScale = new Vector3(Number(0.5f, 2)) };
            Collider collider = (i % 3) switch
            {
                0 => item.Add<BoxCollider>(),
                1 => item.Add<SphereCollider>(),
                _ => item.Add<CapsuleCollider>(),
            };
            collider.Center = Somewhere(0.5f);
            if (collider is BoxCollider box)
            {
                box.Size = new Vector3(Number(0.1f, 2), Number(0.1f, 2), Number(0.1f, 2));
            }

            _colliders.Add(collider);
        }
    }

    private void Stir()
    {
        for (var i = 0; i < 10; i++)
        {
            var item = _colliders[_random.Next(_colliders.Count)].Object;
            switch (_random.Next(4))
            {
                case 0:
                    item.Parent!.Position = Somewhere(4);
                    break;
                case 1:
                    item.LocalRotation = Turned();
                    break;
                case 2:
                    item.Active = !item.Active;
                    break;
                default:
                    item.LocalPosition = Somewhere(1);
                    break;
            }
        }
    }

    private Asked Ask()
    {
        var (at, turned, size) = (Somewhere(4), Turned(), new Vector3(Number(0.05f, 1.5f), Number(0.05f, 1.5f), Number(0.05f, 1.5f)));
        var half = Vector3.Transform(new Vector3(0, size.Y, 0), turned);
        return _random.Next(3) switch
        {
            0 => new Asked(Solid.Sphere(at, size.X), Form.Sphere, size, turned, at),
            1 => new Asked(Solid.Capsule(at - half, at + half, size.X), Form.Capsule, size, turned, at),
            _ => new Asked(Solid.Box(at, size * 2, turned), Form.Box, size, turned, at),
        };
    }

    private static Asked Shape(Collider collider)
    {
        var item = collider.Object;
        var scale = item.Scale.X;
        var at = item.ToWorld(collider.Center);
        return collider switch
        {
            BoxCollider box => new Asked(default, Form.Box, box.Size * scale / 2, item.Rotation, at),
            SphereCollider sphere => new Asked(default, Form.Sphere, new Vector3(sphere.Radius * scale), Quaternion.Identity, at),
            CapsuleCollider capsule =>
                new Asked(default, Form.Capsule, new Vector3(capsule.Radius, capsule.Height / 2 - capsule.Radius, 0) * scale, Quaternion.Identity, at),
            _ => throw new InvalidOperationException(),
        };
    }

    /// <summary>How far two shapes are in each other; below zero how far apart.</summary>
    private static float Depth(Asked a, Asked b) => b.Form switch
    {
        Form.Box => Depth(a, SupportPrimitives.CreateBox(Vector(b.Size)), b),
        Form.Sphere => Depth(a, SupportPrimitives.CreateSphere(b.Size.X), b),
        _ => Depth(a, SupportPrimitives.CreateCapsule(b.Size.X, b.Size.Y), b),
    };

    private static float Depth<T>(Asked a, T shapeB, Asked b)
        where T : ISupportMappable => a.Form switch
        {
            Form.Box => Depth(SupportPrimitives.CreateBox(Vector(a.Size)), a, shapeB, b),
            Form.Sphere => Depth(SupportPrimitives.CreateSphere(a.Size.X), a, shapeB, b),
            Form.Capsule => Depth(SupportPrimitives.CreateCapsule(a.Size.X, a.Size.Y), a, shapeB, b),
            _ => Depth(SupportPrimitives.CreatePoint(), a, shapeB, b),
        };

    private static float Depth<TA, TB>(TA shapeA, Asked a, TB shapeB, Asked b)
        where TA : ISupportMappable
        where TB : ISupportMappable
    {
        var (turnedA, turnedB, atA, atB) = (Turn(a.Turned), Turn(b.Turned), Vector(a.At), Vector(b.At));
        return NarrowPhase.Distance(shapeA, shapeB, turnedA, turnedB, atA, atB, out _, out _, out _, out var distance)
            ? -distance
            : NarrowPhase.Collision(shapeA, shapeB, turnedA, turnedB, atA, atB, out _, out _, out _, out var depth) ? depth : 0;
    }

    private static JVector Vector(Vector3 vector) => new(vector.X, vector.Y, vector.Z);

    private static JQuaternion Turn(Quaternion turn) => new(turn.X, turn.Y, turn.Z, turn.W);

    private float Number(float from, float to) => from + (to - from) * _random.NextSingle();

    private Vector3 Somewhere(float reach) => new(Number(-reach, reach), Number(-reach, reach), Number(-reach, reach));

    private Quaternion Turned() => Angles3.ToRotation(Somewhere(180));

    private enum Form
    {
        Box,
        Sphere,
        Capsule,
        Point,
    }

    private sealed record Asked(Solid Solid, Form Form, Vector3 Size, Quaternion Turned, Vector3 At)
    {
        public Asked MovedBy(Vector3 way) => this with { Solid = Solid.MovedBy(way), At = At + way };
    }
}

using System.Numerics;
using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Configs;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;
using BoxShape = Jitter2.Collision.Shapes.BoxShape;
using SphereShape = Jitter2.Collision.Shapes.SphereShape;

namespace Pimm.Benchmarks;

/// <summary>
/// Questions among 1,000 colliders on a battle field, through the engine and straight to the physics library. The engine
/// should keep 80 % of the library's own rate.
/// </summary>
[MemoryDiagnoser]
[GroupBenchmarksBy(BenchmarkLogicalGroupRule.ByCategory)]
public class PhysicsBenchmarks
{
    private const int Colliders = 1000;
    private const int Questions = 256;
    private const float Length = 12;

    private readonly (Vector3 Start, Vector3 Direction)[] _questions = new (Vector3, Vector3)[Questions];
    private Host _host = null!;
    private Jitter2.World _world = null!;

    [GlobalSetup]
    public void Fill()
    {
        _host = new Host();
        _world = new Jitter2.World();
        var random = new Random(1);
        for (var i = 0; i < Colliders; i++)
        {
            var at = Somewhere(random);
            var box = i % 2 == 0;
            var item = new SceneObject($"{i}") { Position = at };
            var body = _world.CreateRigidBody();
            if (box)
            {
                item.Add<BoxCollider>().Size = Vector3.One;
                body.AddShape(new BoxShape(1));
            }
            else
            {
                item.Add<SphereCollider>().Radius = 0.4f;
                body.AddShape(new SphereShape(0.4f));
            }

            body.Position = new JVector(at.X, at.Y, at.Z);
        }

        for (var i = 0; i < Questions; i++)
        {
            var angle = random.NextSingle() * MathF.Tau;
            _questions[i] = (Somewhere(random), new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle)));
        }
    }

    [GlobalCleanup]
    public void Empty()
    {
        _host.Dispose();
        _world.Dispose();
    }

    [Benchmark(Baseline = true, OperationsPerInvoke = Questions), BenchmarkCategory("Ray")]
    public int Library_ray() =>
        Count((start, direction) => _world.DynamicTree.RayCast(Vector(start), Vector(direction), Length, null, null, out _, out _, out _));

    [Benchmark(OperationsPerInvoke = Questions), BenchmarkCategory("Ray")]
    public int Engine_ray() => Count((start, direction) => PhysicsSpace.Shared.Cast(new Ray(start, direction), out _, Length));

    [Benchmark(Baseline = true, OperationsPerInvoke = Questions), BenchmarkCategory("Sphere cast")]
    public int Library_sphere_cast() =>
        Count((start, direction) =>
            _world.DynamicTree.SweepCastSphere(0.34f, Vector(start), Vector(direction), Length, null, null, out _, out _, out _, out _, out _));

    [Benchmark(OperationsPerInvoke = Questions), BenchmarkCategory("Sphere cast")]
    public int Engine_sphere_cast() => Count((start, direction) => PhysicsSpace.Shared.Cast(Solid.Sphere(start, 0.34f), direction, out _, Length));

    [Benchmark(Baseline = true, OperationsPerInvoke = Questions), BenchmarkCategory("Overlap")]
    public int Library_overlap() => Count((start, _) =>
    {
        var found = new Found(Vector(start));
        _world.DynamicTree.Query(ref found, new JBoundingBox(Vector(start - Vector3.One), Vector(start + Vector3.One)));
        return found.Shapes.Count > 0;
    });

    [Benchmark(OperationsPerInvoke = Questions), BenchmarkCategory("Overlap")]
    public int Engine_overlap() => Count((start, _) => PhysicsSpace.Shared.Overlap(Solid.Sphere(start, 1)).Count > 0);

    private static Vector3 Somewhere(Random random) => new(random.NextSingle() * 68, random.NextSingle() * 2, random.NextSingle() * 48);

    private int Count(Func<Vector3, Vector3, bool> ask)
    {
        var yes = 0;
        foreach (var (start, direction) in _questions)
        {
            yes += ask(start, direction) ? 1 : 0;
        }

        return yes;
    }

    private static JVector Vector(Vector3 vector) => new(vector.X, vector.Y, vector.Z);

    private readonly struct Found(JVector center) : Jitter2.DataStructures.ISink<IDynamicTreeProxy>
    {
        public readonly List<RigidBodyShape> Shapes = [];

        public void Add(in IDynamicTreeProxy item)
        {
            var shape = (RigidBodyShape)item;
            var body = shape.RigidBody!;
            var overlaps = NarrowPhase.Overlap(SupportPrimitives.CreateSphere(1), shape, JQuaternion.Identity, body.Orientation, center, body.Position);
            if (overlaps)
            {
                Shapes.Add(shape);
            }
        }
    }
}

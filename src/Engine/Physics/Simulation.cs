using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Pimm.Engine;

/// <summary>
/// Lets the moving bodies of the game move. The physics library knows only them and the resting colliders around them;
/// queries never ask it.
/// </summary>
internal sealed class Simulation
{
    // The library wants steps of at most a sixtieth of a second.
    private const int PartsOfStep = 3;

    /// <summary>Resting colliders that nobody has come near for so many steps are forgotten.</summary>
    private const int Forgotten = 25;

    private static readonly Static<Simulation> Current = new(() => new Simulation());

    private readonly Dictionary<Collider, RestingBody> _resting = [];
    private readonly List<RigidBody> _bodies = [];
    private Jitter2.World? _world;
    private long _step = -1;

    public static Simulation Now => Current.Value;

    public void Add(RigidBody body)
    {
        if (body.Moving is null)
        {
            _world ??= new Jitter2.World();
            body.Moving = new MovingBody(_world, body);
            _bodies.Add(body);
        }
    }

    public void Remove(RigidBody body)
    {
        if (body.Moving is not { } moving)
        {
            return;
        }

        moving.Leave(_world!);
        body.Moving = null;
        _bodies.Remove(body);
        if (_bodies.Count == 0)
        {
            _resting.Clear();
            _world!.Dispose();
            _world = null;
        }
    }

    /// <summary>Once a step, when the first body asks for it: by then the game's own code has run.</summary>
    public void Step()
    {
        if (_step == Clock.Step)
        {
            return;
        }

        _step = Clock.Step;
        if (_world is null || _bodies.Count == 0 || Clock.FrameTime == 0)
        {
            return;
        }

        foreach (var body in _bodies)
        {
            body.Moving!.TakeOver();
            AddSurroundings(body);
        }

        Forget();
        for (var part = 0; part < PartsOfStep; part++)
        {
            _bodies.ForEach(static body => body.Moving!.Push(1f / PartsOfStep));
            _world.Step(Clock.StepLength / PartsOfStep, multiThread: false);
        }

        foreach (var body in _bodies)
        {
            body.Moving!.Show();
        }
    }

    /// <summary>Lets the library know what a body could bump into during this step.</summary>
    private void AddSurroundings(RigidBody body)
    {
        var bounds = body.Moving!.Bounds;
        var reach = Vector3.Abs(body.Velocity) * Clock.StepLength + new Vector3(0.2f);
        foreach (var collider in body.Object.Space.Overlap(Solid.Box(bounds.Center, bounds.Size + reach * 2), body.Mask))
        {
            if (collider.Object.GetAbove<RigidBody>() is { IsKinematic: false } || collider.Object.Has<Trigger>(out _))
            {
                continue;
            }

            if (!_resting.TryGetValue(collider, out var resting))
            {
                resting = new RestingBody(_world!.CreateRigidBody());
                _resting.Add(collider, resting);
            }

            resting.SeenInStep = _step;
            resting.Put(collider.Solid);
        }
    }

    private void Forget()
    {
        foreach (var (collider, resting) in _resting)
        {
            if (resting.SeenInStep < _step - Forgotten || !collider.Exists() || !collider.IsOn)
            {
                _world!.Remove(resting.Body);
                _resting.Remove(collider);
            }
        }
    }

    private sealed class RestingBody(Jitter2.Dynamics.RigidBody body)
    {
        private Solid _solid;

        public Jitter2.Dynamics.RigidBody Body { get; } = body;

        public long SeenInStep { get; set; }

        public void Put(in Solid solid)
        {
            if (Body.Shapes.Count > 0 && solid.Equals(_solid))
            {
                return;
            }

            _solid = solid;
            Body.ClearShapes(MassInertiaUpdateMode.Preserve);
            Body.AddShape(Bodies.ShapeOf(solid, Vector3.Zero, Quaternion.Identity), MassInertiaUpdateMode.Preserve);
            Body.MotionType = MotionType.Static;
            Body.Position = JVector.Zero;
        }
    }
}

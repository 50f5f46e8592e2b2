namespace Pimm.Engine.Drawing;

/// <summary>
/// Many small things that fly off an object: sparks, smoke, splinters. They run in game time. Templates that put shapes
/// inside get little models of them, others flat spots.
/// </summary>
[Element]
public sealed class Particles : EffectRenderer, IHasMesh
{
    private readonly List<Particle> _particles = [];
    private Random _random = new();
    private float _time;
    private float _due;
    private bool _emits;
    private Vector3 _last;
    private int _jumps = -1;

    /// <summary>Seconds for which new ones come.</summary>
    public float Duration { get; set; } = 1;

    /// <summary>Begins anew when the duration is over.</summary>
    public bool Loop { get; set; }

    /// <summary>Plays whenever the object is shown.</summary>
    public bool AutoPlay { get; set; } = true;

    /// <summary>Seconds before the first one.</summary>
    public float Delay { get; set; }

    /// <summary>How many come at once at the start.</summary>
    public int Burst { get; set; }

    /// <summary>How many come in a second.</summary>
    public float Rate { get; set; }

    /// <summary>How many come for each unit that the object moves: dust behind wheels.</summary>
    public float PerUnit { get; set; }

    /// <summary>Seconds that one lives: the least and the most. So with all pairs of numbers here.</summary>
    public Vector2 Life { get; set; } = Vector2.One;

    public Vector2 Speed { get; set; } = Vector2.One;

    public Vector2 Size { get; set; } = new(0.2f);

    /// <summary>Degrees a second.</summary>
    public Vector2 Spin { get; set; }

    /// <summary>How far they leave the object's +x, in degrees: 180 for all directions.</summary>
    public float Spread { get; set; } = 180;

    /// <summary>The box around the object in which they begin.</summary>
    public Vector3 Room { get; set; }

    /// <summary>How much faster they fall each second; below 0 they rise.</summary>
    public float Gravity { get; set; }

    /// <summary>The part of their speed that they lose in a second, roughly.</summary>
    public float Drag { get; set; }

    /// <summary>Below this height they bounce; splinters lie on the ground in the end.</summary>
    public float? Floor { get; set; }

    public Color StartColor { get; set; } = Color.White;

    /// <summary>Multiply the start colour over a particle's life, evenly spaced.</summary>
    public Color[] Colors { get; set; } = [];

    /// <summary>Multiply the size over a particle's life, evenly spaced.</summary>
    public float[] Sizes { get; set; } = [];

    public ParticleLook Look { get; set; }

    /// <summary>They move with the object, as they always do among widgets. Otherwise they stay where they were left.</summary>
    public bool Attached { get; set; }

    public Mesh? Mesh { get; set; }

    /// <summary>Are new ones still coming, or old ones still flying?</summary>
    public bool IsPlaying => _emits || _particles.Count > 0;

    public int Count => _particles.Count;

    private bool MoveAlong => Attached || IsAmongWidgets;

    /// <summary>Starts anew, with all particles below this object.</summary>
    public void Play()
    {
        foreach (var particles in Object.GetAllBelow<Particles>(hidden: true))
        {
            particles.Start();
        }
    }

    /// <summary>No new ones come, here and below; those that fly go on.</summary>
    public void Stop()
    {
        foreach (var particles in Object.GetAllBelow<Particles>(hidden: true))
        {
            particles._emits = false;
        }
    }

    public void Clear() => _particles.Clear();

    /// <summary>Moves on by some seconds without starting anew.</summary>
    public void Advance(float seconds)
    {
        // In small steps, so that what is thrown falls in a curve.
        const float Step = 1f / Clock.FramesPerSecond;
        for (; seconds > 0; seconds -= Step)
        {
            Move(MathF.Min(seconds, Step));
        }
    }

    /// <summary>Where each little model stands in a picture, and its colour.</summary>
    public IEnumerable<(Matrix4x4 World, Color Color)> Pieces(float part)
    {
        var pose = MoveAlong ? Pose.At(part) : Matrix4x4.Identity;
        foreach (var particle in _particles)
        {
            var place = Matrix4x4.CreateScale(particle.SizeNow(this))
                * Matrix4x4.CreateFromAxisAngle(particle.Axis, float.DegreesToRadians(particle.Angle))
                * Matrix4x4.CreateTranslation(particle.PositionAt(part));
            yield return (place * pose, particle.ColorNow(this));
        }
    }

    public override void Build(EffectMesh mesh, float part)
    {
        var pose = MoveAlong ? Pose.At(part) : Matrix4x4.Identity;
        var scale = pose.X.Length();
        foreach (var particle in _particles)
        {
            var position = Vector3.Transform(particle.PositionAt(part), pose);
            var size = particle.SizeNow(this) * scale;
            var color = particle.ColorNow(this);
            if (Look == ParticleLook.Streak)
            {
                // Pointed behind, as long as it is fast.
                var velocity = Vector3.TransformNormal(particle.Velocity, pose);
                var way = velocity * MathF.Max(size * 2 / MathF.Max(velocity.Length(), 1e-5f), 0.06f);
                mesh.Ribbon(
                    [new RibbonPoint(position - way, 0, color), new RibbonPoint(position, size, color), new RibbonPoint(position + way * 0.2f, 0, color)]);
            }
            else
            {
                AddSpot(mesh, position, size / 2, particle.Angle, color);
            }
        }
    }

    protected internal override void SwitchedOn()
    {
        base.SwitchedOn();
        if (AutoPlay)
        {
            Start();
        }
    }

    protected internal override void SwitchedOff()
    {
        base.SwitchedOff();
        _emits = false;
        Clear();
    }

    internal override void Animate()
    {
        if (IsPlaying)
        {
            Move(Clock.FrameTime);
        }
    }

    private void Start()
    {
        Clear();
        (_emits, _time, _due, _jumps) = (true, -Delay, Burst, -1);
        _random = new Random(Chance.Range(0, int.MaxValue));

        // The first ones come at the end of this frame: many callers play an effect before they place it.
    }

    private void Move(float seconds)
    {
        for (var i = _particles.Count - 1; i >= 0; i--)
        {
            var moved = _particles[i].After(seconds, this);
            if (moved.Age < moved.Life)
            {
                _particles[i] = moved;
            }
            else
            {
                _particles[i] = _particles[^1];
                _particles.RemoveAt(_particles.Count - 1);
            }
        }

        if (!_emits)
        {
            return;
        }

        var before = _time;
        _time += seconds;
        if (_time >= 0)
        {
            _due += (_time - MathF.Max(before, 0)) * Rate;
            _due += Vector3.Distance(Object.Jumps == _jumps ? _last : Object.Position, Object.Position) * PerUnit; // A jump is no way.
            (_last, _jumps) = (Object.Position, Object.Jumps);
            Emit();
        }

        if (_time >= Duration)
        {
            _emits = Loop;
            _time -= Duration;
            _due += Loop ? Burst : 0;
        }
    }

    private void Emit()
    {
        var (position, rotation) = MoveAlong ? (Vector3.Zero, Quaternion.Identity) : (Object.Position, Object.Rotation);
        var scale = MoveAlong ? 1 : Object.Scale.X;
        for (; _due >= 1; _due--)
        {
            var place = new Vector3(Side(), Side(), Side()) * Room / 2;
            var way = Vector3.Transform(Direction(), rotation);
            _particles.Add(new Particle(
                position + Vector3.Transform(place * scale, rotation),
                way * (Between(Speed) * scale),
                Numbers.Normalize(new Vector3(Side(), Side(), Side())),
                Between(Size) * scale,
                _random.NextSingle() * 360,
                Between(Spin),
                MathF.Max(Between(Life), 0.01f),
                Age: 0));
        }

        float Side() => _random.NextSingle() * 2 - 1;

        float Between(Vector2 range) => float.Lerp(range.X, range.Y, _random.NextSingle());

        // Even over the part of a ball around +x.
        Vector3 Direction()
        {
            var least = MathF.Cos(float.DegreesToRadians(Spread));
            var x = float.Lerp(least, 1, _random.NextSingle());
            var (sin, cos) = MathF.SinCos(_random.NextSingle() * MathF.Tau);
            var away = MathF.Sqrt(MathF.Max(1 - x * x, 0));
            return new Vector3(x, away * cos, away * sin);
        }
    }

    private void AddSpot(EffectMesh mesh, Vector3 middle, float radius, float angle, Color color)
    {
        // With a texture a square, else a round spot, soft or with a sharp edge.
        var corners = Material.Texture is null ? 8 : 4;
        var rim = Look == ParticleLook.Soft && Material.Texture is null ? color.WithAlpha(0) : color;
        var reach = corners == 4 ? radius * 1.4142f : radius;
        var first = CornerAt(0);
        var last = first;
        var center = mesh.Corner(middle, color, new Vector2(0.5f));
        for (var i = 1; i <= corners; i++)
        {
            var next = i == corners ? first : CornerAt(i);
            mesh.Triangle(center, last, next);
            last = next;
        }

        MeshVertex CornerAt(int corner)
        {
            var turn = (corner + 0.5f) * MathF.Tau / corners;
            var (sin, cos) = MathF.SinCos(turn + float.DegreesToRadians(angle));
            var texel = new Vector2(0.5f) + new Vector2(MathF.Cos(turn), -MathF.Sin(turn)) * 0.7071f;
            return mesh.Corner(middle + (mesh.Right * cos + mesh.Up * sin) * reach, rim, texel);
        }
    }

    private readonly record struct Particle(
        Vector3 Position, Vector3 Velocity, Vector3 Axis, float Size, float Angle, float Spin, float Life, float Age)
    {
        public Vector3 PositionAt(float part) => Position - Velocity * ((1 - part) * Clock.FrameTime);

        public float SizeNow(Particles all) => all.Sizes.Length == 0 ? Size : Size * Over(all.Sizes, float.Lerp);

        public Color ColorNow(Particles all) => all.Colors.Length == 0 ? all.StartColor : all.StartColor.Times(Over(all.Colors, Color.Blend));

        public Particle After(float seconds, Particles all)
        {
            var velocity = (Velocity - Vector3.UnitY * (all.Gravity * seconds)) * MathF.Exp(-all.Drag * seconds);
            var (position, spin) = (Position + velocity * seconds, Spin);
            if (all.Floor is { } floor && position.Y < floor + Size / 2 && velocity.Y < 0)
            {
                position = position with { Y = floor + Size / 2 };
                velocity *= new Vector3(0.5f, -0.35f, 0.5f);
                spin *= 0.4f;
            }

            return this with { Position = position, Velocity = velocity, Angle = Angle + spin * seconds, Spin = spin, Age = Age + seconds };
        }

        /// <summary>The value for this age from a list of evenly spaced ones.</summary>
        private T Over<T>(T[] values, Func<T, T, float, T> blend)
        {
            var place = Math.Clamp(Age / Life, 0, 1) * (values.Length - 1);
            var first = Math.Min((int)place, values.Length - 1);
            return blend(values[first], values[Math.Min(first + 1, values.Length - 1)], place - first);
        }
    }
}

public enum ParticleLook
{
    /// <summary>Round, with a sharp edge; with a texture, the texture.</summary>
    Spot,

    /// <summary>Fades towards its edge: smoke, glows.</summary>
    Soft,

    /// <summary>Long in the direction of its flight: sparks.</summary>
    Streak,
}

using Pimm.Engine.Drawing;
using Pimm.Engine.Ui;

namespace Pimm.Engine;

/// <summary>
/// Gives a model in a scene a life of its own, as its behaviour says: it strolls about its place, plays clips, turns
/// parts of itself to others, throws things. For scenery and shows; what the game's rules decide is not done here.
/// </summary>
public class Performer : BehaviourAgent
{
    private Vector3 _home;
    private Vector3? _goal;
    private ClipRun? _clip;
    private float _health = 1;

    /// <summary>The behaviour that directs it.</summary>
    public string Behaviour { get; set; } = "";

    /// <summary>Units a second.</summary>
    public float Speed { get; set; } = 1.5f;

    /// <summary>Degrees a second.</summary>
    public float TurnSpeed { get; set; } = 400;

    /// <summary>At whom it likes to throw, by name.</summary>
    public string[] Opponents { get; set; } = [];

    /// <summary>Shows its health.</summary>
    public string Bar { get; set; } = "";

    /// <summary>True once others have hit it often enough; <see cref="Return"/> makes it whole.</summary>
    public bool IsBeaten() => _health <= 0;

    private Skeleton? Skeleton => Object.GetBelow<Skeleton>();

    /// <summary>Goes to some place within so many units of where it began.</summary>
    public BehaviourStatus Stroll(float reach)
    {
        if (_goal is null)
        {
            var (sin, cos) = MathF.SinCos(Chance.Range(0f, MathF.Tau));
            _goal = _home + new Vector3(cos, 0, sin) * (reach * MathF.Sqrt(Chance.Range(0f, 1f)));
        }

        return Go(_goal.Value);
    }

    /// <summary>Some number between the two.</summary>
    public float Random(float from, float to) => Chance.Range(from, to);

    /// <summary>Turns to an angle.</summary>
    public BehaviourStatus Face(float yaw) =>
        Turn(Object, yaw) ? BehaviourStatus.Success : BehaviourStatus.Running;

    /// <summary>Plays a clip once, to its end.</summary>
    public BehaviourStatus Perform(string clip)
    {
        if (Skeleton is not { } skeleton)
        {
            return BehaviourStatus.Failure;
        }

        if (_clip is null)
        {
            skeleton.Play(clip);
            _clip = skeleton.Current();
        }

        if (_clip is { IsOver: false } && skeleton.Current() == _clip)
        {
            return BehaviourStatus.Running;
        }

        _clip = null;
        return BehaviourStatus.Success;
    }

    /// <summary>Plays a clip again and again while it goes on with other things.</summary>
    public void Keep(string clip)
    {
        if (Skeleton is { } skeleton && skeleton.Clip != clip)
        {
            skeleton.Play(clip, loop: true);
        }
    }

    /// <summary>Turns a part of it, such as a turret, to the nearest opponent that still stands.</summary>
    public BehaviourStatus Aim(string part)
    {
        if (Opponent() is not { } target || Below(Object, part) is not { } turning)
        {
            return BehaviourStatus.Failure;
        }

        var direction = Object.DirectionToLocal(target.Object.Position - turning.Position);
        return Turn(turning, Yaw(direction)) ? BehaviourStatus.Success : BehaviourStatus.Running;
    }

    /// <summary>Throws something from a part of it at the nearest opponent; where it arrives, an effect takes its place.</summary>
    public BehaviourStatus Throw(string thing, string effect, string part, float speed, float damage)
    {
        if (Opponent() is not { } target || Skeleton?.Follow(part) is not { } from || Templates.Create(thing) is not { } flying)
        {
            return BehaviourStatus.Failure;
        }

        var start = from.Position;
        var end = target.Object.Position with { Y = start.Y * 0.85f };
        var way = end - start;
        end -= Numbers.Normalize(way) * 0.8f;
        flying.JumpTo(start, Numbers.Turn(Vector3.UnitX, way));
        var flight = flying.Add<TweenPosition>();
        (flight.From, flight.To, flight.World, flight.GameTime) = (start, end, true, true);
        flight.Duration = way.Length() / speed;
        flight.Finished.Add(_ =>
        {
            flying.Destroy();
            if (Templates.Create(effect) is { } burst)
            {
                burst.JumpTo(end);
                burst.DestroyAfter(2);
            }

            if (target.Exists())
            {
                target.Suffer(damage);
                ShowNumber(target.Object, damage);
            }
        });
        return BehaviourStatus.Success;
    }

    /// <summary>Is heard, as something that happens by the way.</summary>
    public void Sound(string clip) => Sounds.Play(Assets.Get<AudioClip>(clip));

    /// <summary>Shows an effect where it stands.</summary>
    public void Show(string effect)
    {
        if (Templates.Create(effect) is { } shown)
        {
            shown.JumpTo(Object.Position);
            shown.DestroyAfter(4);
        }
    }

    /// <summary>Is whole again, and back where it began.</summary>
    public void Return()
    {
        Object.JumpTo(_home);
        _health = 1;
        ShowHealth();
        Keep("stand");
    }

    protected internal override void Created()
    {
        _home = Object.Position;
        UseTree(Behaviour);
    }

    protected internal override void EachFrame()
    {
        if (Tick() is BehaviourStatus.Success or BehaviourStatus.Failure)
        {
            StartOver();
        }
    }

    private void Suffer(float damage)
    {
        if (IsBeaten())
        {
            return;
        }

        _health = Math.Max(_health - damage, 0);
        ShowHealth();
        Flash(Color.White.WithAlpha(0.5f));
        After(0.07f, EndFlash);
        if (IsBeaten())
        {
            (_goal, _clip) = (null, null);
            StartOver();
        }
    }

    private void EndFlash() => Flash(Color.Clear);

    private void Flash(Color color) => Object.GetAllBelow<Model>().ForEach(part => part.Material.Flash = color);

    /// <summary>A number flies off where something was hit. There is one only in front of scenes with an interface.</summary>
    private static void ShowNumber(SceneObject hit, float damage)
    {
        if (World.First<UIRoot>()?.Object is { } root && Templates.Create("HitNumber", root) is { } number)
        {
            number.Ensure<Pinned>().Target = hit;
            number.GetBelow<Label>(hidden: true)!.Text = $"-{damage * 200:0}";
            number.DestroyAfter(1);
        }
    }

    private void ShowHealth()
    {
        if (World.Find(Bar)?.GetBelow<ProgressBar>() is { } bar)
        {
            bar.Value = _health;
        }
    }

    private Performer? Opponent() => Opponents
        .Select(name => World.Find(name)?.Get<Performer>())
        .Where(other => other?.IsBeaten() == false)
        .MinBy(other => Vector3.DistanceSquared(other!.Object.Position, Object.Position));

    private BehaviourStatus Go(Vector3 goal)
    {
        var way = (goal - Object.Position) with { Y = 0 };
        var step = Speed * Clock.FrameTime;
        if (way.Length() <= step)
        {
            _goal = null;
            Keep("stand");
            return BehaviourStatus.Success;
        }

        Keep("run");
        if (Turn(Object, Yaw(way)))
        {
            Object.Position += Numbers.Normalize(way) * step;
        }

        return BehaviourStatus.Running;
    }

    private static SceneObject? Below(SceneObject item, string name)
    {
        foreach (var child in item.Children)
        {
            if ((child.Name == name ? child : Below(child, name)) is { } found)
            {
                return found;
            }
        }

        return null;
    }

    /// <summary>Turns towards a local yaw; true when it looks there.</summary>
    private bool Turn(SceneObject part, float yaw)
    {
        var angles = part.LocalAngles;
        var left = (((yaw - angles.Y) % 360) + 540) % 360 - 180;
        var step = TurnSpeed * Clock.FrameTime;
        part.LocalAngles = angles with { Y = angles.Y + Math.Clamp(left, -step, step) };
        return MathF.Abs(left) <= step;
    }

    private static float Yaw(Vector3 direction) => -float.RadiansToDegrees(Angles3.ToHeading(direction));
}

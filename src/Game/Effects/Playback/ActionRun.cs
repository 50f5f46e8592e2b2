using Pimm.Game.Actors;
using Pimm.Game.Audio;
using Pimm.Game.Config;
using Pimm.Game.Ui;

namespace Pimm.Game.Effects;

/// <summary>
/// One run of an action. The action itself is shared by all who use the skill, so whatever changes stands here. It is over
/// when the action says so, and at the latest when nothing of it is under way any more.
/// </summary>
public sealed class ActionRun
{
    /// <summary>How long the effect of a hit is seen.</summary>
    public const float ImpactSeconds = 2;

    /// <summary>Speed of what flies where the skill doesn't say it.</summary>
    private const float Speed = 14;

    private const float ShortestFlight = 0.01f;

    private const float HalfTank = 0.5f;

    // In the table of skills.
    private const string AroundCaster = "周围区域";

    private static readonly Static<Dictionary<string, Template?>> Templates = new(() => []);

    private readonly List<ZqObjectPoolRes?> _effects = [];
    private SkillPlayback? _playback;
    private int _underWay;

    public CActionData Data { get; private set; }

    /// <summary>The tank that uses the skill; null when it has gone.</summary>
    public SceneObject? GetCaster() => Data.mMainObj.IfExists();

    /// <summary>Where the skill goes, for what flies: it hits a tank in the middle, not at its tracks.</summary>
    public Vector3 Aim => Data.mEndPos + new Vector3(0, 0.7f, 0);

    /// <summary>Seconds that went into gathering force.</summary>
    public float Charged { get; private set; }

    public bool IsFinished { get; private set; }

    /// <summary>The targets of actions that have several, in the order in which they are served.</summary>
    public List<SceneObject> Targets { get; } = [];

    internal static void Start(SkillPlayback playback, CAction action, in CActionData data)
    {
        var run = SkillStage.GetInstance().TakeRun();
        (run._playback, run.Data, run.Charged, run.IsFinished) = (playback, data, 0, false);
        run.Hold();
        action.DoAction(run);
        run.Let();
    }

    /// <summary>Whether a tank stands where the skill takes effect. One that doesn't say how far it reaches reaches everybody.</summary>
    public bool Reaches(SceneObject tank)
    {
        if (SkillFactory.GetInstance().GetSkillItem(Data.mSKillID) is not { mDamageRange: > 0 and var range } skill)
        {
            return true;
        }

        var centre = skill.mSelectTarget.StartsWith(AroundCaster, StringComparison.Ordinal) ? GetCaster()?.Position ?? Data.mEndPos : Data.mEndPos;
        return Vector3.Distance(centre with { Y = 0 }, tank.Position with { Y = 0 }) <= range + HalfTank;
    }

    /// <summary>Goes on later; 0 seconds are the next frame.</summary>
    public void After(float seconds, RunStep step, int number = 0) => SkillStage.GetInstance().Plan(seconds, this, step, number);

    /// <summary>The skill goes on to its next action. What this one has in the air still lands.</summary>
    public void Finish()
    {
        if (!IsFinished)
        {
            IsFinished = true;
            _playback?.GoOn();
        }
    }

    /// <summary>Something of the run is under way, until <see cref="Let"/> is called as often.</summary>
    public void Hold() => _underWay++;

    public void Let()
    {
        if (--_underWay > 0)
        {
            return;
        }

        Finish();
        if (_underWay == 0)
        {
            (_playback, Data) = (null, default);
            _effects.Clear();
            Targets.Clear();
            SkillStage.GetInstanceWithoutCreate()?.GiveBack(this);
        }
    }

    /// <summary>The point of the model that an action names.</summary>
    public SceneObject HangPoint(string? strPos) => HangPointOf(Data.mMainObj!, strPos);

    public static SceneObject HangPointOf(SceneObject tank, string? strPos) => tank.Get<SkillHelper>()?.GetHangRootObj(strPos ?? "") ?? tank;

    /// <summary>An effect from its pool; null when it has no name, or there is none of that name.</summary>
    public static ZqObjectPoolRes? Take(string? strEffect)
    {
        if (string.IsNullOrEmpty(strEffect))
        {
            return null;
        }

        if (!Templates.Value.TryGetValue(strEffect, out var template))
        {
            template = Assets.Get<Template>(strEffect);
            Templates.Value.Add(strEffect, template);
        }

        return ZqObjectPoolManager.GetInstance().Aquire(template);
    }

    /// <summary>Notes the effect of one of several flights.</summary>
    public void Keep(int number, ZqObjectPoolRes? effect)
    {
        while (_effects.Count <= number)
        {
            _effects.Add(null);
        }

        _effects[number] = effect;
    }

    /// <summary>An effect that was kept; null when it has gone since.</summary>
    public ZqObjectPoolRes? Kept(int number) => number < _effects.Count && _effects[number] is { mbFree: false } effect ? effect.IfExists() : null;

    /// <summary>Gives an effect back that was kept.</summary>
    public void Release(int number)
    {
        if (Kept(number) is { } effect)
        {
            ZqObjectPoolManager.GetInstance().Release(effect);
            _effects[number] = null;
        }
    }

    /// <summary>
    /// Hangs an effect at a point, where it moves with the model; heroes whose row says so leave it where it began. It shows
    /// how far a skill reaches, so it is as large as its template has it, whatever size the model has.
    /// </summary>
    public void Hang(ZqObjectPoolRes effect, SceneObject point)
    {
        var stays = TankFactory.GetInstance().GetTankItem(Data.mTankID) is { mLanchObj: not 0 };
        effect.Object.SetParent(stays ? BattleStage.GetSceneRoot() : point, keepWorld: false);
        effect.Object.LocalScale = stays ? Vector3.One : Vector3.One / point.Scale;
        effect.Object.JumpTo(point.Position, stays ? Quaternion.Identity : point.Rotation);
        Turn(effect);
    }

    /// <summary>Puts an effect into the world, where nothing carries it along.</summary>
    public static void Put(ZqObjectPoolRes effect, Vector3 place)
    {
        effect.Object.SetParent(BattleStage.GetSceneRoot(), keepWorld: false);
        effect.Object.LocalScale = Vector3.One;
        effect.Object.JumpTo(place);

        // What flew the last time would go on to the place where it was going.
        effect.Object.Get<TweenPosition>()?.Enabled = false;
    }

    /// <summary>Has an effect look along the gun, if the skill has a direction.</summary>
    public void Turn(ZqObjectPoolRes effect)
    {
        if (Data.mNeedRotation)
        {
            effect.Object.Rotation = Data.mQuaternion;
        }
    }

    /// <summary>Gathers force, then goes on; without a time that is in the next frame.</summary>
    public void Charge(string? strEffect, string? strPos, float seconds, bool isSet, RunStep next, bool turns = true)
    {
        if (isSet && Take(strEffect) is { } effect)
        {
            Hang(effect, HangPoint(strPos));
            if (!turns)
            {
                effect.Object.LocalRotation = Quaternion.Identity;
            }

            effect.DelayRelease(seconds);
        }

        Charged = isSet ? seconds : 0;
        After(Charged, next);
    }

    /// <summary>The way to the aim in seconds, so that it ends when the room lets the skill take effect.</summary>
    public float SpeedTo(Vector3 from, Vector3 to)
    {
        var (kind, value) = SkillDrive.Of(Data.mSKillID);
        return kind switch
        {
            DriveKind.Delayed => Vector3.Distance(from, to) / MathF.Max(value - Charged, ShortestFlight),
            DriveKind.Flying when value > 0 => value,
            _ => Speed,
        };
    }

    /// <summary>Ends a flight: the hit, its sound, and what flew goes back.</summary>
    public void Impact(int number, string? strEffect, string? strSound)
    {
        var flying = Kept(number);
        if (flying is not null && Take(strEffect) is { } hit)
        {
            Put(hit, flying.Object.Position);
            Turn(hit);
            hit.DelayRelease(ImpactSeconds);
            After(ImpactSeconds, static (run, _) => run.Finish());
        }
        else
        {
            Finish();
        }

        Sound(strSound, flying?.Object);
        Release(number);
    }

    public static void Sound(string? strSound, SceneObject? place)
    {
        if (!string.IsNullOrEmpty(strSound))
        {
            BattleSounds.Play(strSound, place);
        }
    }
}

/// <summary>A later part of an action.</summary>
/// <param name="number">Which of several flights it belongs to.</param>
public delegate void RunStep(ActionRun run, int number);

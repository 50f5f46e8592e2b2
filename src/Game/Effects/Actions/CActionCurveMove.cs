using Pimm.Game.Actors;
using Pimm.Game.Config;

namespace Pimm.Game.Effects;

/// <summary>The tank itself jumps to where the skill goes.</summary>
public sealed class CActionCurveMove : CAction
{
    private const float Height = 5;
    private const float ShakeSeconds = 0.3f, Shake = 0.5f;

    private readonly RunStep _jump;
    private readonly RunStep _land;

    public CActionCurveMove() => (_jump, _land) = (Jump, Land);

    public CActionCurveMove(string strEffectName, string strEffectNameSJ, string strSoundNameSJ, string strSoundName, string strHeight)
        : this() => (mEffectName, mEffectNameSJ, mSoundNameSJ, mSoundName, mHeight) = (strEffectName, strEffectNameSJ, strSoundNameSJ, strSoundName, strHeight);

    /// <summary>Flies with the tank.</summary>
    public string? mEffectName { get; init; }

    /// <summary>Its landing.</summary>
    public string? mEffectNameSJ { get; init; }

    public string? mSoundName { get; init; }

    public string? mSoundNameSJ { get; init; }

    public string? mHeight { get; init; }

    public override enActionType GetActionType() => enActionType.enActionType_PlayCurve;

    public override string? GetActionDes() => mEffectName;

    public override void DoAction(ActionRun run)
    {
        if (run.GetCaster() is not { } caster)
        {
            return;
        }

        // The room moves the tank on the ground, perhaps within this very frame; its body takes the way through the air.
        if (ActorOf(run)?.mRotationBody.IfExists() is { } body)
        {
            caster.Ensure<JumpingBody>().Leave(body);
        }

        run.After(Clock.StepLength, _jump);
    }

    private static TankActor? ActorOf(ActionRun run) => run.GetCaster()?.Get<TankActor>();

    private void Jump(ActionRun run, int number)
    {
        if (run.GetCaster() is not { } caster)
        {
            return;
        }

        var actor = ActorOf(run);
        if (actor?.mLocalPlayer == true)
        {
            CameraShake.StopShake();
        }

        var body = actor?.mRotationBody.IfExists();
        var (from, to) = (body?.Position ?? caster.Position, run.Data.mEndPos);
        if (Vector3.Distance(caster.Position, to) < Vector3.Distance(caster.Position, from))
        {
            // The tank is there already, where it found room.
            to = caster.Position;
        }

        if (ActionRun.Take(mEffectName) is { } trail)
        {
            ActionRun.Put(trail, from);
            trail.Object.AxisX = to - from;
            run.Keep(0, trail);
        }

        var gun = Cells.List(TankFactory.GetInstance().GetTankItem(run.Data.mTankID)?.mGunPoint ?? "");
        var start = from + new Vector3(0, gun.Length > 1 ? Cells.Float(gun[1]) : 0, 0);
        var stretch = Vector3.Distance(from, to) is > 0.01f and var way ? Vector3.Distance(start, to) / way : 1;

        // A skill that doesn't say when it takes effect has the tank there at once.
        var speed = string.IsNullOrEmpty(SkillFactory.GetInstance().GetSkillItem(run.Data.mSKillID)?.mSkillDrive) ? 0 : run.SpeedTo(from, to) * stretch;
        var seconds = SkillStage.Flights<SkillCurveEffect>().DoAction(
            speed, from, to, run.Kept(0)?.Object, body, false, (int)Number(mHeight, Height), false);
        run.After(seconds, _land);
    }

    private void Land(ActionRun run, int number)
    {
        var actor = ActorOf(run);
        actor?.Object.Get<JumpingBody>()?.Return();
        if (actor is { mLocalPlayer: true } && run.Kept(0) is not null && !string.IsNullOrEmpty(mEffectNameSJ))
        {
            CameraShake.StartShake(ShakeSeconds, Shake);
        }

        run.Impact(0, mEffectNameSJ, mSoundNameSJ);
    }
}

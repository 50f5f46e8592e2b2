using Pimm.Game.Config;
using Pimm.Game.Effects;
using Pimm.Game.Player;
using Pimm.Shared.Protocol;
using Pimm.Shared.Wire;
using static Pimm.Game.Config.TankAnimtionType;

namespace Pimm.Game.Actors;

/// <summary>Drives a tank along the way that the room tells of it, and plays its clips.</summary>
public sealed class CustomCharacterController : Component
{
    /// <summary>Movement is looked at every so many steps.</summary>
    private const int SampleSteps = 4;

    private readonly MovePlayback _moves;
    private TankActor? _actor;
    private TankAnimtionType currnetAnimtionState = TankBodyAnimtionType_None;
    private Vector3 vLastPos;
    private int mFixMoveStartTime;

    public CustomCharacterController() => _moves = new MovePlayback(Show);

    /// <summary>Marches in, and hears nothing of the room's moves meanwhile.</summary>
    public bool isBattleStartPlaying { get; private set; }

    /// <summary>The last answer to a move of the player.</summary>
    [NotAValue]
    public CMD_MOVE_SC? mServerMove { get; private set; }

    /// <summary>Bases stand where they are, whatever the room says.</summary>
    private static bool IsFixed(TankActor actor) => actor is { mNPC: true, mNPCCanMoveInClient: false } or { mNPCType: (int)enNPCType.emNPCTypeCrystal };

    public void SetServerMove(CMD_MOVE_SC move) => mServerMove = move;

    public void AddReplicateMove(in ReplicateItem move)
    {
        if (!isBattleStartPlaying)
        {
            _moves.Add(move);
        }
    }

    /// <summary>Moves as the hero does when he uses the skill. Driving gives way to it, another skill too.</summary>
    public void DoSkillAnimation(int iSkillID)
    {
        if (GetActor() is not { } actor)
        {
            return;
        }

        var type = SkillFactory.GetInstance().GetSkillAnimationType(iSkillID, actor.GetTankID());
        if (IsShot(type) || (!actor.mAttackStatus && type != TankBodyAnimtionType_Move))
        {
            actor.mAttackStatus = true;
            currnetAnimtionState = type;
        }
    }

    public void DoDeathAnimation() => currnetAnimtionState = TankBodyAnimtionType_Death;

    public void PlayWinAnimation() => currnetAnimtionState = TankBodyAnimtionType_Win;

    /// <summary>Marches in to its place.</summary>
    public void PlayBattleStartAnimation(Vector3 target, float duration)
    {
        isBattleStartPlaying = true;
        _moves.Clear();
        var way = Object.Ensure<TweenPosition>();
        (way.From, way.To, way.Duration, way.World, way.GameTime, way.Easing) = (Object.Position, target, duration, true, true, Easing.Out);
        way.Restart();
        BattleStage.GetMainCamera()?.Object.GetAbove<FightCamera>()?.MarchIn(duration);
    }

    public void StopBattleStartAnimation() => isBattleStartPlaying = false;

    /// <summary>Another model has other clips.</summary>
    public void ListenToClips() => GetActor()?.GetTankAnimator()?.Completed.Add(OnAnimComplete);

    protected override void FirstFrame()
    {
        ListenToClips();
        vLastPos = Object.Position;
    }

    protected override void SwitchedOn() => _moves.Clear();

    protected override void EachStep()
    {
        if (GetActor() is not { } actor || IsFixed(actor) || actor is { mLocalPlayer: true, IsUnseenPlayer: true } || GameManager.GetInstance().mGameOver)
        {
            return;
        }

        _moves.Step(Object.Position);
        if (++mFixMoveStartTime < SampleSteps)
        {
            return;
        }

        mFixMoveStartTime = 0;
        if (!actor.mAttackStatus && currnetAnimtionState == TankBodyAnimtionType_None)
        {
            currnetAnimtionState = Object.Position != vLastPos ? TankBodyAnimtionType_Move : TankBodyAnimtionType_Stand;
        }

        vLastPos = Object.Position;
    }

    protected override void EachFrame()
    {
        var type = currnetAnimtionState;
        currnetAnimtionState = TankBodyAnimtionType_None;
        PlayAnimation(type);
        if (type is TankBodyAnimtionType_Win or TankBodyAnimtionType_Death)
        {
            Enabled = false;
        }
    }

    private static bool IsShot(TankAnimtionType type) => type
        is TankBodyAnimtionType_Attack
        or TankBodyAnimtionType_Skill
        or TankBodyAnimtionType_Skill01
        or TankBodyAnimtionType_Skill02
        or TankBodyAnimtionType_PreSkill;

    private TankActor? GetActor() => _actor.Exists() ? _actor : _actor = Object.Get<TankActor>();

    private Vector3 Show(ReplicateItem move, float part)
    {
        var actor = GetActor()!;
        var place = Vector3.Lerp(_moves.Start, new Vector3(move.posX, 0, move.posZ), part);
        if ((place - _moves.Start).LengthSquared() > 1e-10f)
        {
            actor.SetRotaion(float.DegreesToRadians(move.rotation));
        }

        actor.SetGunRotaion(float.DegreesToRadians(move.shootRotation));
        return Object.Position = place;
    }

    private void PlayAnimation(TankAnimtionType type)
    {
        if (type.ClipName() is not { } name || GetActor()?.GetTankAnimator() is not { } animator)
        {
            return;
        }

        if (animator.Clip == name && !IsShot(type))
        {
            return;
        }

        if (animator.Clips?.Clips.ContainsKey(name) == true)
        {
            animator.Play(name, loop: type is TankBodyAnimtionType_Stand or TankBodyAnimtionType_Move or TankBodyAnimtionType_Win);
        }
        else
        {
            animator.Play(TankBodyAnimtionType_Stand.ClipName()!, loop: true);
            GetActor()!.mAttackStatus = false;
        }
    }

    private void OnAnimComplete(ClipRun run)
    {
        if (IsShot(TankClips.OfClip(run.Clip.Name)))
        {
            GetActor()?.mAttackStatus = false;
        }
    }
}

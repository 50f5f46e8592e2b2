using Pimm.Game.Config;
using Pimm.Shared.Protocol;
using Pimm.Shared.Wire;

namespace Pimm.Game.Actors;

/// <summary>A thing on the field. It moves as the room says, and a player's tank picks it up when it comes near, unless somebody has laid it there.</summary>
public sealed class SceneEntity : Component
{
    internal const int LeftGoal = 65, RightGoal = 66;

    /// <summary>Of a ball that somebody dribbles: how far ahead it rolls, and when it follows.</summary>
    private const float BallAhead = 2, BallSlack = 1;

    private const float Reach = 0.9f;

    private const int Ball = 10;

    private readonly MovePlayback _moves;
    private SceneObject? mPlayerSoccerVec;

    public SceneEntity() => _moves = new MovePlayback(Show);

    [NotAValue]
    public SceneEntityBase? mSceneEntityBase { get; private set; }

    public int GetBaseID() => mSceneEntityBase?.iBaseID ?? 0;

    public int GetHandleID() => mSceneEntityBase?.iHandle ?? 0;

    public int GetMasterHandleID() => mSceneEntityBase?.iMasterHandle ?? 0;

    /// <summary>In radians.</summary>
    public float GetRotation() => mSceneEntityBase?.rotation ?? 0;

    public Vector3 GetPos() => mSceneEntityBase?.pos is { } pos ? new Vector3(pos.x, pos.y, pos.z) : Vector3.Zero;

    public void SetSceneEntity(SceneEntityBase entity) => (mSceneEntityBase, mPlayerSoccerVec) = (entity, null);

    public void AddReplicateMove(in ReplicateItem move)
    {
        if (!mPlayerSoccerVec.Exists())
        {
            _moves.Add(move);
        }
    }

    public void ClearMove() => _moves.Clear();

    /// <summary>Flies here from where its master has aimed, when its template has a tween.</summary>
    public void PlayAppearAnimtion()
    {
        if (Object.Has<TweenPosition>(out var flight))
        {
            (flight.From, flight.To) = (TankActorManager.GetPlayer(GetMasterHandleID())?.GetLastFirePos() ?? Vector3.Zero, GetPos());
            flight.Restart();
        }
    }

    /// <summary>Keeps to the tank that dribbles it, or lies free again.</summary>
    public void SetSoccerAnimation(bool bIsSoccer, SceneObject? player) => mPlayerSoccerVec = bIsSoccer ? player : null;

    protected override void EachStep()
    {
        if (mPlayerSoccerVec.Exists())
        {
            Follow(mPlayerSoccerVec);
            return;
        }

        _moves.Step(Object.Position);
        if (GetMasterHandleID() > 0 || GetBaseID() is Ball or LeftGoal or RightGoal
            || SkillFactory.GetInstance().GetSceneEntityItem(GetBaseID()) is { mTime: > 0 })
        {
            // Nobody drives off with a goal, a ball that was kicked leaves its player, and what somebody has laid stays until the room
            // says that it has gone off.
            return;
        }

        foreach (var tank in TankActorManager.GetAllTank())
        {
            if (tank is { mNPC: false, IsOnField: true } && Vector3.DistanceSquared(tank.Object.Position, Object.Position) < Reach * Reach)
            {
                // The room's word follows, and finds nothing left to remove.
                SceneEntityManager.GetInstance().RemoveSceneEntity(GetHandleID(), []);
                return;
            }
        }
    }

    private Vector3 Show(ReplicateItem move, float part) =>
        Object.Position = Vector3.Lerp(_moves.Start, new Vector3(move.posX, _moves.Start.Y, move.posZ), part);

    private void Follow(SceneObject player)
    {
        var place = (player.Position + player.Front * BallAhead) with { Y = 0 };
        Object.LocalRotation = player.LocalRotation;
        if (Vector3.Distance(place, Object.Position) is > BallSlack and var distance)
        {
            Object.Position += Numbers.Normalize(place - Object.Position) * distance * 2 * Clock.StepLength;
        }
    }
}

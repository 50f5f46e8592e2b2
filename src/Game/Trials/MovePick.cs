using Pimm.Engine.Drawing;
using Pimm.Engine.Input;

namespace Pimm.Game.Trials;

/// <summary>Walks to where the player clicks, and stands in others' way once it is there.</summary>
public sealed class MovePick : Component
{
    public Walker? agent;

    /// <summary>What others walk round while it stands.</summary>
    public Collider? obstacle;

    /// <summary>What lies under the pointer, if it was pressed in this frame.</summary>
    internal static Vector3? FindClick()
    {
        const float Farthest = 100;
        return Pointer.WasPressed && World.First<Camera>() is { } camera
            && camera.Object.Space.Cast(camera.ScreenToRay(Pointer.Position), out var hit, Farthest) ? hit.Point : null;
    }

    protected override void FirstFrame() => Stand(false);

    protected override void EachFrame()
    {
        if (!agent.Exists())
        {
            return;
        }

        if (FindClick() is { } goal)
        {
            agent.Enabled = true;
            Stand(false);
            agent.WalkTo(goal);
        }

        if (agent.Enabled && agent.RemainingDistance is < 1 and > 0.5f)
        {
            agent.Stop();
            agent.Enabled = false;
            Stand(true);
        }
    }

    private void Stand(bool stands)
    {
        if (obstacle.Exists())
        {
            obstacle.Enabled = stands;
        }
    }
}

/// <summary>Sends a walker to where the player clicks, and marks the place.</summary>
public sealed class NavMeshPlayer : Component
{
    public SceneObject? mTarget;
    public Walker? mPlayer;

    protected override void FirstFrame() => Mark(null);

    protected override void EachFrame()
    {
        if (MovePick.FindClick() is { } goal && mPlayer.Exists())
        {
            Mark(goal);
            mPlayer.Enabled = true;
            mPlayer.WalkTo(goal);
        }
    }

    private void Mark(Vector3? goal)
    {
        if (mTarget.Exists())
        {
            mTarget.Active = goal is not null;
            mTarget.JumpTo(goal ?? mTarget.Position);
        }
    }
}

/// <summary>Turns round while something is waited for.</summary>
public sealed class WaitRotationScript : Component
{
    private const float iRotationAngle = 15;

    protected override void Created() => Every(0, 0.1f, Turn);

    private void Turn() => Object.Turn(new Vector3(0, 0, -iRotationAngle));
}

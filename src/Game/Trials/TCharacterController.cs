using Pimm.Engine.Input;

namespace Pimm.Game.Trials;

/// <summary>Moves a body by the keys, in one of four ways to compare.</summary>
public sealed class TCharacterController : Component
{
    public float mKeyStrokeMoveStep = 1.5f;

    private CharacterMover? m_character;
    private RigidBody? m_rigidbody;

    public void MoveControlByTranslateGetAxis()
    {
        var step = mKeyStrokeMoveStep * Clock.FrameTime;
        Object.Position += Object.DirectionToWorld(new Vector3(Keyboard.Horizontal, 0, Keyboard.Vertical) * step);
    }

    public void MoveControlByVelocity()
    {
        if (m_rigidbody.Exists() && (Keyboard.IsHeld(Key.W) || Keyboard.IsHeld(Key.S)))
        {
            m_rigidbody.Velocity = Vector3.UnitZ * (Keyboard.Vertical * mKeyStrokeMoveStep);
        }

        if (m_rigidbody.Exists() && (Keyboard.IsHeld(Key.A) || Keyboard.IsHeld(Key.D)))
        {
            m_rigidbody.Velocity = Vector3.UnitX * (Keyboard.Horizontal * mKeyStrokeMoveStep);
        }
    }

    public void MoveControlByAddForce()
    {
        if (m_rigidbody.Exists())
        {
            m_rigidbody.AddForce(new Vector3(Keyboard.Horizontal, 0, Keyboard.Vertical) * mKeyStrokeMoveStep);
        }
    }

    public void MoveControlByMove()
    {
        if (m_character.Exists())
        {
            var way = new Vector3(Keyboard.Horizontal, -9.8f * Clock.FrameTime, Keyboard.Vertical);
            m_character.Move(way * (mKeyStrokeMoveStep * Clock.FrameTime));
        }
    }

    protected override void FirstFrame() => (m_character, m_rigidbody) = (Object.Get<CharacterMover>(), Object.Get<RigidBody>());

    protected override void EachFrame() => MoveControlByTranslateGetAxis();
}

/// <summary>Gathers speed along x.</summary>
public sealed class TestMoveScript : Component
{
    private const float Acceleration = 3;

    private RigidBody? mRigidbody;

    protected override void FirstFrame() => mRigidbody = Object.Get<RigidBody>();

    protected override void EachStep()
    {
        if (mRigidbody.Exists())
        {
            mRigidbody.Velocity += new Vector3(Clock.FrameTime * Acceleration, 0, 0);
        }
    }
}

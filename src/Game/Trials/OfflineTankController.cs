using Pimm.Engine.Input;
using Pimm.Engine.Ui;

namespace Pimm.Game.Trials;

/// <summary>
/// A tank to try out by hand, without server, room or tables: one stick drives it, the other aims and fires when it is
/// let go.
/// </summary>
public sealed class OfflineTankController : Component
{
    /// <summary>The hull, which turns to where the tank drives.</summary>
    public SceneObject? mRigidBody;

    /// <summary>The gun, which keeps its heading whatever the hull does.</summary>
    public SceneObject? mRigidBodyGun;

    public Template? mBulletPrefab;

    /// <summary>The muzzle.</summary>
    public SceneObject? mEmitObj;

    /// <summary>What is seen of the hull: it needs a moment to turn round.</summary>
    public SceneObject? mModel;

    private const float Speed = 4;
    private const float Nimbleness = 12;
    private const string MoveStick = "Joystick_Move";
    private const string AimStick = "Joystick_Attack";

    private readonly List<Joystick> _sticks = [];
    private float mTankRadius = -1;
    private float mTankMoveInput;
    private Vector2 mJoystickMovePos;
    private Vector2 mJoysticGunMovekPos;
    private Quaternion? _seen;

    public void On_JoystickMoveStart(Joystick joystick)
    {
        if (joystick.Object.Name == MoveStick)
        {
            (mTankMoveInput, mJoystickMovePos) = (0, Vector2.Zero);
        }
        else if (joystick.Object.Name == AimStick)
        {
            mJoysticGunMovekPos = Vector2.Zero;
        }
    }

    public void On_JoystickMove(Joystick joystick)
    {
        if (joystick.Object.Name == MoveStick)
        {
            (mTankMoveInput, mJoystickMovePos) = (1, joystick.Axis);
        }
        else if (joystick.Object.Name == AimStick)
        {
            mJoysticGunMovekPos = joystick.Axis;
        }
    }

    public void On_JoystickMoveEnd(Joystick joystick)
    {
        On_JoystickMoveStart(joystick);
        if (joystick.Object.Name == AimStick)
        {
            Fire();
        }
    }

    /// <summary>Drives by the keys.</summary>
    public void PCJoystick()
    {
        mJoystickMovePos = new Vector2(Keyboard.Horizontal, Keyboard.Vertical);
        mTankMoveInput = mJoystickMovePos == Vector2.Zero ? 0 : 1;
    }

    public float GetMoveSpeed() => mTankMoveInput * Speed;

    public float GetGunMoveSpeed() => mJoysticGunMovekPos.Length() * Speed;

    protected override void SwitchedOn()
    {
        if (mTankRadius < 0)
        {
            mTankRadius = Object.GetBelow<CapsuleCollider>(hidden: true)?.Radius ?? 0;
        }

        _sticks.AddRange(World.FindAll<Joystick>().Where(stick => stick.Object.Name is MoveStick or AimStick));
        foreach (var stick in _sticks)
        {
            stick.MoveStart.Add(On_JoystickMoveStart);
            stick.Move.Add(On_JoystickMove);
            stick.MoveEnd.Add(On_JoystickMoveEnd);
        }
    }

    protected override void SwitchedOff()
    {
        foreach (var stick in _sticks)
        {
            stick.MoveStart.Remove(On_JoystickMoveStart);
            stick.Move.Remove(On_JoystickMove);
            stick.MoveEnd.Remove(On_JoystickMoveEnd);
        }

        _sticks.Clear();
        Sounds.StopLoop();
    }

    protected override void EachStep()
    {
        Move(mJoystickMovePos);
        GunMove(mJoysticGunMovekPos);
        TurnModel();
    }

    private static Quaternion Heading(Vector2 stick)
    {
        // Whole degrees, as the stick has always steered.
        var degrees = (int)Numbers.Angle(Vector3.UnitX, new Vector3(stick, 0));
        return Angles3.ToRotation(new Vector3(0, stick.Y < 0 ? degrees : -degrees, 0));
    }

    private void Move(Vector2 normalizedV)
    {
        Show(GetMoveSpeed() > 0);
        if (GetMoveSpeed() <= 0 || !mRigidBody.Exists())
        {
            return;
        }

        var heading = Heading(normalizedV);
        var position = Object.Position + Vector3.Transform(Vector3.UnitX, heading) * (Clock.FrameTime * GetMoveSpeed());
        foreach (var brick in Object.Space.Overlap(Solid.Sphere(position, mTankRadius), Layers.Mask(Layers.Brick)))
        {
            if (brick.Object != mRigidBody)
            {
                position = PushOut.Move(position, PushOut.ClosestPointOn(brick, position), mTankRadius);
            }
        }

        Object.Position = position;
        var gun = mRigidBodyGun.Exists() ? mRigidBodyGun.Rotation : Quaternion.Identity;
        mRigidBody.Rotation = heading;
        if (mRigidBodyGun.Exists())
        {
            mRigidBodyGun.Rotation = gun;
        }
    }

    private void TurnModel()
    {
        if (mModel.Exists() && mRigidBody.Exists() && mRigidBodyGun.Exists())
        {
            var gun = mRigidBodyGun.Rotation;
            _seen = Quaternion.Slerp(_seen ?? mRigidBody.Rotation, mRigidBody.Rotation, MathF.Min(Nimbleness * Clock.FrameTime, 1));
            (mModel.Rotation, mRigidBodyGun.Rotation) = (_seen.Value, gun);
        }
    }

    private void GunMove(Vector2 normalizedV)
    {
        if (GetGunMoveSpeed() > 0 && mRigidBodyGun.Exists())
        {
            mRigidBodyGun.Rotation = Heading(normalizedV);
        }
    }

    private void Fire()
    {
        if (mRigidBodyGun.Exists() && mEmitObj.Exists() && mBulletPrefab?.Create().Get<OfflineTankBullet>() is { } bullet)
        {
            bullet.EmitBullet(mRigidBodyGun.Rotation, mEmitObj.Position);
            Object.GetBelow<Skeleton>()?.Play("attack", track: 1);
            Sounds.Play(Assets.Get<AudioClip>("shot"));
        }
    }

    private void Show(bool drives)
    {
        var clip = drives ? "run" : "stand";
        if (Object.GetBelow<Skeleton>() is { } skeleton && skeleton.Clip != clip)
        {
            skeleton.Clip = clip;
            Sounds.PlayLoop(drives ? Assets.Get<AudioClip>("tracks") : null);
        }
    }
}
